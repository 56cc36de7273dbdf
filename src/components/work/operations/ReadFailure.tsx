/*
 * Shows the error text of a failed read with a button beside it that runs the query again.
 */
import { StyleSheet, Text, View } from 'react-native';

import { Button, spacing, textStyles } from '@/components/ui';

interface ReadFailureProps {
  /**
   * An empty `error` means no failure. While `refreshing` is true the button shows as loading, and
   * the old error stays until the query clears it.
   */
  query: { error: string; refreshing: boolean; refresh: () => unknown };
  retry?: string;
}

/** Draws nothing unless the read has failed. */
export function ReadFailure({ query, retry = '重新加载' }: ReadFailureProps) {
  if (!query.error) return null;
  return (
    <View style={styles.row}>
      <Text role="alert" style={styles.error}>
        {query.error}
      </Text>
      <Button title={retry} variant="soft" size="sm" loading={query.refreshing} onPress={query.refresh} />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.md, paddingVertical: spacing.sm },
  error: { ...textStyles.error, flex: 1 },
});
