import { StyleSheet, Text } from 'react-native';

import { textStyles } from '@/lib/theme/textStyles';

interface ErrorLineProps {
  text: string | null | undefined;
  centered?: boolean;
}

/** What went wrong, said where it happened; without a text it takes no room. */
export function ErrorLine({ text, centered }: ErrorLineProps) {
  if (!text) return null;
  return (
    <Text selectable role="alert" style={[textStyles.error, centered && styles.centered]}>
      {text}
    </Text>
  );
}

const styles = StyleSheet.create({ centered: { textAlign: 'center' } });
