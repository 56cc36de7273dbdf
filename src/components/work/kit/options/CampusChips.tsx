/*
 * Shows the chosen store on a button that opens a searchable list of stores. The value stays with
 * the caller: picks and corrections both leave through `onChange`, and only whether the list is
 * open is kept here. `useStoreChoice` supplies the stores and their load state. Loading and
 * failure are told inside the list, so the button can be pressed in either case.
 */
import { useState } from 'react';
import { StyleSheet, Text } from 'react-native';

import {
  colors,
  dimmedWhenPressed,
  font,
  PickList,
  Pressable,
  radius,
  spacing,
  textStyles,
} from '@/components/ui';
import { storeMatches } from '@/lib/work/kit/storeChoice';
import { useStoreChoice } from '@/lib/work/kit/useStoreChoice';
import { useWorkStore } from '@/lib/workSession/workStore';

interface CampusChipsProps {
  /** Null: all stores with `allowAll`, otherwise nothing chosen yet. */
  value: number | null;
  /** Also gets the corrections that keep the value among the allowed stores. */
  onChange: (id: number | null) => void;
  /**
   * Also decides what null is called on the button, and gives the list its 全部门店 label for
   * clearing.
   */
  allowAll?: boolean;
  /** A chip for toolbars instead of a full row. */
  compact?: boolean;
  /** With `compact`: low, and on one line. */
  line?: boolean;
}

/**
 * For an empty list. In the sales portal the longer text below is used, which says whom to ask and
 * for what.
 */
const NO_STORE = '暂无可用门店，请联系管理员配置';
const NO_SALES_STORE =
  '你的销售岗位还没有分配负责门店，所以这里是空的。请企业管理员在电脑端「员工与权限」里给你的销售岗位添加门店，保存后重新进入即可。';

/** A line of the chip holds ten characters. A longer name is broken before its branch, not in the middle of it. */
const branchBelow = (name: string) =>
  name.length > 10 ? name.replace(/^(.{1,10})(（.{1,8}）)$/, '$1\n$2') : name;

/** Picks a store. It never switches the active store itself: the caller decides what follows. */
export function CampusChips({ value, onChange, allowAll = false, compact, line }: CampusChipsProps) {
  const [open, setOpen] = useState(false);
  // Selects a boolean and not the whole state, so other changes in the store do not render this
  // again.
  const selling = useWorkStore((s) => s.portal === 'sales');
  // Gets `value` and `onChange` because it is the one that makes the corrections.
  const { stores, mainId, loading, error, retry } = useStoreChoice(value, onChange, allowAll);
  const unnamed = allowAll && value === null ? '全部门店' : '选择门店';
  // An id that is not among the stores, for instance before they have loaded, falls back to the
  // words above. With `allowAll` and an unfound id 7 that is 选择门店, since 全部门店 is kept for null.
  const label = stores.find(({ id }) => id === value)?.name ?? unnamed;
  // Limits the growth with the system's font size to 1.15 times, as the chip has a maximum width.
  // The full row sets no limit.
  const maxScale = compact ? 1.15 : undefined;

  // Only the two-line chip breaks names: 城东体育中心校区（二号馆） has 13 characters, so （二号馆） moves to the
  // second line. With `line` a break would hide the branch, as just one line is shown. The search
  // goes back from an option's id to its store, because `storeMatches` works on the store and not
  // on the label, which may carry （主门店）.
  return (
    <>
      <Pressable
        role="button"
        aria-label={`切换门店，当前${label}`}
        hitSlop={compact ? 6 : undefined}
        onPress={() => setOpen(true)}
        style={dimmedWhenPressed([
          styles.trigger,
          compact ? [styles.chip, line ? styles.low : styles.narrow] : styles.row,
        ])}
      >
        <Text
          numberOfLines={compact && line ? 1 : 2}
          maxFontSizeMultiplier={maxScale}
          style={[styles.label, !compact && styles.rowLabel]}
        >
          {compact && !line ? branchBelow(label) : label}
        </Text>
        <Text maxFontSizeMultiplier={maxScale} style={styles.action}>
          {compact ? '▾' : '切换 ▾'}
        </Text>
      </Pressable>
      <PickList
        visible={open}
        title="切换门店"
        options={stores.map((store) => ({
          value: store.id,
          label: store.id === mainId ? `${store.name}（主门店）` : store.name,
        }))}
        value={value}
        clearLabel={allowAll ? '全部门店' : undefined}
        chosenText="已选"
        searchable
        searchLabel="搜索门店"
        searchPlaceholder="搜索门店名称"
        matches={(option, search) =>
          stores.some((store) => store.id === option.value && storeMatches(store, search))
        }
        notice={
          !!error && (
            <Text selectable role="button" onPress={retry} style={styles.error}>{`${error} · 点击重试`}</Text>
          )
        }
        note={loading ? '门店加载中…' : undefined}
        noMatchText="没有匹配的门店"
        emptyText={selling ? NO_SALES_STORE : NO_STORE}
        onPick={onChange}
        onClose={() => setOpen(false)}
      />
    </>
  );
}

/**
 * At normal font size two label lines of 16 make 32, which fits the 36 of `narrow`. `low` has 30
 * and room for a single line.
 */
const styles = StyleSheet.create({
  trigger: {
    flexDirection: 'row',
    alignItems: 'center',
    borderWidth: 1,
    borderColor: colors.border,
    borderRadius: radius.md,
    backgroundColor: colors.surface,
  },
  row: { minHeight: 42, gap: spacing.md, paddingHorizontal: spacing.md, paddingVertical: 6 },
  chip: { flexShrink: 1, gap: spacing.xs, paddingHorizontal: 10 },
  narrow: { minHeight: 36, maxWidth: 168 },
  low: { minHeight: 30, maxWidth: 240, borderRadius: radius.pill },
  label: { ...textStyles.label, flexShrink: 1, lineHeight: 16 },
  rowLabel: { flex: 1, fontSize: font.size.base, lineHeight: 20 },
  action: { ...textStyles.detail, color: colors.primary },
  error: { ...textStyles.error, paddingVertical: spacing.sm },
});
