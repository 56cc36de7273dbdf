/*
 * Shows an error with a hint to tap, on a card that calls `onRetry` wherever it is pressed.
 */
import { StyleSheet, Text } from 'react-native';

import { Card, textStyles } from '@/components/ui';

export function RetryCard({ error, onRetry }: { error: string; onRetry: () => void }) {
  return (
    <Card padded role="button" onPress={onRetry}>
      <Text style={styles.text}>{error} · 点击重试</Text>
    </Card>
  );
}

const styles = StyleSheet.create({
  text: { ...textStyles.error, textAlign: 'center' },
});
