import { Text } from 'react-native';

import { textStyles } from '@/components/ui';

/** Reads that fail for one cause say it once. */
export function ErrorLines({ errors }: { errors: readonly string[] }) {
  return [...new Set(errors)].filter(Boolean).map((error) => (
    <Text key={error} role="alert" style={textStyles.error}>
      {error}
    </Text>
  ));
}
