import { StyleSheet, View } from 'react-native';

import { Button, ErrorLine, spacing } from '@/components/ui';

interface FailedReadProps {
  error: string;
  title?: string;
  onRetry: () => void;
}

/** Shown in place of a list of choices that could not be read. */
export function FailedRead({ error, title = '重新加载', onRetry }: FailedReadProps) {
  return (
    <View role="alert" style={styles.box}>
      <ErrorLine text={error} />
      <Button title={title} variant="outline" size="sm" onPress={onRetry} />
    </View>
  );
}

const styles = StyleSheet.create({
  box: { alignItems: 'center', gap: spacing.sm, paddingVertical: spacing.md },
});
