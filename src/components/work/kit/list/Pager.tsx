/*
 * Draws the controls for turning pages and, where wanted, a box for typing a page number. Buttons
 * and box both end in `turnTo`, which only hands the wanted page to `onTurn`; the number shown
 * changes when the owner passes a new `page`. The typed text is tied to `page` and starts empty on
 * a new one, while the jump error is cleared by typing or by a turn.
 */
import { useState } from 'react';
import { ActivityIndicator, Pressable, StyleSheet, Text, View } from 'react-native';

import { BareInput, colors, dimmedWhenPressed, radius, spacing, textStyles } from '@/components/ui';
import { dismissKeyboard } from '@/lib/device/keyboard';
import { formatNumber } from '@/lib/format/number';
import { useStateOf } from '@/lib/load/useStateOf';
import { pageCountOf, typedPage } from '@/lib/work/kit/paging';

interface PagerProps {
  page: number;
  pageSize: number;
  /**
   * Undefined while not known: then there is no page count, no total line and no jump box.
   */
  total: number | undefined;
  /**
   * Read only while `total` is undefined.
   */
  hasMore: boolean;
  /** Why the latest turn or renewal failed. */
  error: string;
  loading: boolean;
  /**
   * Puts a spinner in place of the position. A renewal of the same page sets `loading` alone and
   * leaves the position readable.
   */
  turning: boolean;
  withJump: boolean;
  onTurn: (page: number) => void;
}

export function Pager(pager: PagerProps) {
  const { page, pageSize, total, hasMore, error, loading, turning, withJump, onTurn } = pager;
  const [typed, setTyped] = useStateOf(page, '');
  const [jumpError, setJumpError] = useState('');
  const pageCount = total === undefined ? null : pageCountOf(total, pageSize);
  // On page 3 of 3 there is no next page, whatever `hasMore` says.
  const hasNext = pageCount === null ? hasMore : page < pageCount;
  // Locks the buttons and the box, so a second turn cannot be asked for while one is under way.
  const busy = loading || turning;

  // Jumping to 3 while on page 3 clears an old error and requests nothing.
  function turnTo(target: number) {
    setJumpError('');
    if (target !== page) onTurn(target);
  }

  // `typedPage` answers null for text it does not accept. With 12 pages the message is then 请输入
  // 1–12 之间的页码, and neither `dismissKeyboard` nor `turnTo` is reached.
  function jump(lastPage: number) {
    const target = typedPage(typed, lastPage);
    if (target === null) return setJumpError(`请输入 1–${formatNumber(lastPage)} 之间的页码`);
    dismissKeyboard();
    turnTo(target);
  }

  // The position reads 第 3 / 12 页 with a known count and 第 3 页 without one. The jump box needs the
  // count for its upper limit, so `withJump` alone does not bring it up.
  return (
    <View style={[styles.pager, withJump && styles.bar]}>
      {!!error && <Warning text={`${error}，请重新翻页或下拉刷新`} />}
      <View style={styles.turns}>
        <PageButton label="上一页" disabled={busy || page <= 1} onPress={() => turnTo(page - 1)} />
        <View style={styles.position}>
          {turning ? (
            <ActivityIndicator aria-label="正在加载目标页" color={colors.primary} />
          ) : (
            <Text style={styles.page}>
              {`第 ${formatNumber(page)}${pageCount === null ? '' : ` / ${formatNumber(pageCount)}`} 页`}
            </Text>
          )}
          {total !== undefined && <Text style={styles.total}>{`共 ${formatNumber(total)} 条`}</Text>}
        </View>
        <PageButton label="下一页" disabled={busy || !hasNext} onPress={() => turnTo(page + 1)} />
      </View>
      {withJump && pageCount !== null && (
        <>
          <View style={styles.jump}>
            <Text style={textStyles.detailMuted}>跳至</Text>
            <BareInput
              aria-label="跳转页码"
              value={typed}
              onChangeText={(text) => {
                setTyped(text);
                // The message was about the text before this change.
                setJumpError('');
              }}
              onSubmitEditing={() => jump(pageCount)}
              editable={!busy}
              placeholder={String(page)}
              keyboardType="number-pad"
              returnKeyType="go"
              style={styles.box}
            />
            <Text style={textStyles.detailMuted}>页</Text>
            <PageButton label="跳转" disabled={busy} onPress={() => jump(pageCount)} />
          </View>
          {!!jumpError && <Warning text={jumpError} />}
        </>
      )}
    </View>
  );
}

/**
 * One label serves as the visible text and as the accessible name. `disabled` both blocks the
 * press and fades the button.
 */
function PageButton({ label, disabled, onPress }: { label: string; disabled: boolean; onPress: () => void }) {
  return (
    <Pressable
      role="button"
      aria-label={label}
      disabled={disabled}
      onPress={onPress}
      style={dimmedWhenPressed([styles.button, disabled && styles.dimmed])}
    >
      <Text style={textStyles.label}>{label}</Text>
    </Pressable>
  );
}

/**
 * Appears without the focus moving to it, so it is marked as an assertive alert for screen readers
 * to announce.
 */
function Warning({ text }: { text: string }) {
  return (
    <Text role="alert" aria-live="assertive" style={styles.warning}>
      {text}
    </Text>
  );
}

/**
 * The box and the buttons share a height of 36, so they line up in the jump row.
 */
const styles = StyleSheet.create({
  pager: { gap: spacing.sm, paddingVertical: spacing.sm },
  bar: {
    paddingHorizontal: spacing.md,
    borderTopWidth: 1,
    borderTopColor: colors.border,
    backgroundColor: colors.surface,
  },
  turns: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  position: { flex: 1, alignItems: 'center' },
  page: { ...textStyles.label, lineHeight: 20 },
  total: { ...textStyles.microFaint, lineHeight: 16 },
  jump: { flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: spacing.sm },
  box: {
    ...textStyles.detail,
    width: 68,
    height: 36,
    borderRadius: radius.sm,
    backgroundColor: colors.surfaceAlt,
    textAlign: 'center',
  },
  button: {
    height: 36,
    justifyContent: 'center',
    paddingHorizontal: spacing.lg,
    borderWidth: 1,
    borderColor: colors.borderStrong,
    borderRadius: radius.pill,
    backgroundColor: colors.surface,
  },
  dimmed: { opacity: 0.4 },
  warning: { ...textStyles.caption, color: colors.accent, textAlign: 'center' },
});
