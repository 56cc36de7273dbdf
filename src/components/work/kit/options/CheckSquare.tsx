import { CheckMark, type CheckMarkProps } from '@/components/ui';

export function CheckSquare(props: Omit<CheckMarkProps, 'shape'>) {
  return <CheckMark {...props} />;
}
