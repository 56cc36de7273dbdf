import { ErrorLine } from '@/components/ui';

/** Shows an error only once when several reads fail for the same reason. */
export function ErrorLines({ errors }: { errors: readonly string[] }) {
  return [...new Set(errors)].map((error) => <ErrorLine key={error} text={error} />);
}
