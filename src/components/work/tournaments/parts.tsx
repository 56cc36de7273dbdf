import { StyleSheet, Text, View } from 'react-native';

import {
  colors,
  Empty,
  Icon,
  LoadError,
  Loading,
  radius,
  spacing,
  textStyles,
  withAlpha,
  type IconName,
} from '@/components/ui';

export function AmberNotice({ icon, text }: { icon: IconName; text: string }) {
  return (
    <View role="note" style={styles.notice}>
      <Icon name={icon} size={16} color={colors.amber} />
      <Text style={styles.noticeText}>{text}</Text>
    </View>
  );
}

interface NotFoundProps {
  loading: boolean;
  error: string;
  onRetry: () => unknown;
}

export function TournamentNotFound({ loading, error, onRetry }: NotFoundProps) {
  if (loading) return <Loading />;
  if (error) return <LoadError error={error} onRetry={onRetry} />;
  return (
    <Empty icon="trophy-outline" title="没有找到这场赛事" text="可能已被删除，或不在你负责的门店范围内" />
  );
}

export const tournamentStyles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  pair: { flexDirection: 'row', gap: spacing.lg },
  grow: { flex: 1, minWidth: 0 },
  fields: { gap: spacing.lg },
  field: { gap: spacing.sm },
  list: { padding: spacing.md },
  listHeader: { gap: spacing.sm, marginBottom: 10 },
  rules: { minHeight: 150 },
});

const styles = StyleSheet.create({
  notice: {
    flexDirection: 'row',
    gap: spacing.sm,
    padding: spacing.md,
    borderRadius: radius.md,
    backgroundColor: withAlpha(colors.amber, 0.14),
  },
  noticeText: { ...textStyles.caption, flex: 1, lineHeight: 18 },
});
