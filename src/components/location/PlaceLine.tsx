import { IconLine, textStyles } from '@/components/ui';

/** Where somebody is found, on one line. */
export function PlaceLine({ children }: { children: string }) {
  return <IconLine icon="location-outline" text={children} textStyle={textStyles.captionFaint} />;
}
