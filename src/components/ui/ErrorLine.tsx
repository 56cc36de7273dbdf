import { StyleSheet, Text } from 'react-native';

import { textStyles } from '@/lib/theme/textStyles';

interface ErrorLineProps {
  text: string | null | undefined;
  centered?: boolean;
}

/** An error, shown where it happened. Takes no room without a text. */
export function ErrorLine({ text, centered }: ErrorLineProps) {
  if (!text) return null;
  return (
    <Text selectable role="alert" style={[textStyles.error, centered && styles.centered]}>
      {text}
    </Text>
  );
}

const styles = StyleSheet.create({ centered: { textAlign: 'center' } });
