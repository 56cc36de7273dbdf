/*
 * Decides what stands in the place of absent rows: the loading state comes before an error, and an
 * error before the empty notice. The same order holds for the one-line form and for the full
 * faces.
 */
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';

import {
  colors,
  Empty,
  HAS_PULL,
  LoadError,
  Loading,
  spacing,
  TextAction,
  textStyles,
} from '@/components/ui';
import { joined } from '@/lib/format/text';

import type { WorkListProps } from './types';

export interface ListState {
  loading: boolean;
  /**
   * Empty when nothing failed; otherwise shown to the user as it is.
   */
  error: string;
  reload: () => unknown;
}

interface ListFaceProps {
  /**
   * Leaves out the props that take a row, so a list of any row type can be passed.
   */
  list: Pick<WorkListProps<unknown>, 'emptyTitle' | 'emptyText' | 'emptyIcon' | 'pageJump'>;
  state: ListState;
}

/** Shown in a list without rows. A list with a jump box says it in one line. */
export function ListFace({ list, state: { loading, error, reload } }: ListFaceProps) {
  const { emptyTitle = '暂无数据', emptyText, emptyIcon = 'file-tray-outline', pageJump } = list;

  if (pageJump) {
    // A title 暂无数据 with the text 请更换条件 reads 暂无数据，请更换条件.
    const words = loading ? '加载中…' : error || joined([emptyTitle, emptyText], '，');
    return (
      <View style={styles.line}>
        {loading ? <ActivityIndicator color={colors.primary} /> : <Text style={styles.words}>ⓘ</Text>}
        <Text style={[styles.words, !!error && styles.error]}>{words}</Text>
        {!!error && <TextAction label="重试" onPress={() => reload()} />}
      </View>
    );
  }
  if (loading) return <Loading />;
  // With `HAS_PULL`, 网络超时 becomes 网络超时，下拉重试; otherwise the error stands alone beside its retry.
  if (error) return <LoadError error={HAS_PULL ? `${error}，下拉重试` : error} onRetry={reload} />;
  return <Empty icon={emptyIcon} title={emptyTitle} text={emptyText} />;
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 6, padding: spacing.lg },
  words: { ...textStyles.detailFaint, flexShrink: 1 },
  error: { color: colors.accent },
});
