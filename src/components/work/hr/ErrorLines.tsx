import { ErrorLine } from '@/components/ui';

/** Reads that fail for one cause say it once. */
export function ErrorLines({ errors }: { errors: readonly string[] }) {
  return [...new Set(errors)].map((error) => <ErrorLine key={error} text={error} />);
}
