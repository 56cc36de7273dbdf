/*
 * Draws the search field with its two side buttons, and below it the lead type switch and the
 * status chips. It keeps no state: the typed text and the filters come in as props, and each press
 * goes back out through a callback. A change of type or status first passes through the filter
 * helpers, so the parent receives a complete new set of filters and has to hand it back for the
 * chips to change.
 */
import { StyleSheet, Text, View } from 'react-native';

import {
  Chip,
  ChipRow,
  colors,
  Icon,
  IconButton,
  Pressable,
  radius,
  spacing,
  textStyles,
} from '@/components/ui';
import { SearchField } from '@/components/work/kit';
import { filterCountText } from '@/lib/work/kit/options';
import {
  activeFilterCount,
  applyFilters,
  otherLeadType,
  pickStatus,
  statusTabs,
  type LeadFilters,
} from '@/lib/work/leads/filters';
import { FOLLOW_STATUS, labelOf, leadTypeText } from '@/lib/work/leads/labels';

interface CustomerToolbarProps {
  /**
   * Kept apart from filters: typing reports only through onType, and the search itself is asked
   * for through onSearch.
   */
  typed: string;
  filters: LeadFilters;
  onType: (text: string) => void;
  onSearch: () => void;
  /**
   * Receives the whole set of filters, not just the changed field, so the parent can replace its
   * own.
   */
  onFilters: (filters: LeadFilters) => void;
  onOpen: (sheet: 'filter' | 'more') => void;
}

/** The search and the status chips above the list of leads. */
export function CustomerToolbar({
  typed,
  filters,
  onType,
  onSearch,
  onFilters,
  onOpen,
}: CustomerToolbarProps) {
  // One count drives the button's tint, its text and its spoken label, so the three agree. With 0
  // the label is plain "筛选客资"; with 2 it ends in "已选 2 项".
  const count = activeFilterCount(filters);
  const ink = count > 0 ? colors.primary : colors.inkSecondary;
  // The type the switch would change to. It is worked out here because both the spoken label and
  // the press need it.
  const nextType = otherLeadType(filters.leadType);

  // The undefined added after the status tabs stands for no status and becomes the last chip,
  // "全部". It is selected when followStatus is undefined, by strict equality, so a null would
  // select no chip. The label goes by truthiness, so a status of 0 would also read "全部". The tabs
  // depend on the lead type, which is why switching type can change the row of chips.
  return (
    <>
      <SearchField
        placeholder="姓名 / 手机号码"
        accessibilityLabel="请输入姓名或手机号码查询"
        value={typed}
        onChangeText={onType}
        onSearch={onSearch}
        right={
          <>
            <Pressable
              role="button"
              aria-label={count > 0 ? `筛选客资，已选 ${count} 项` : '筛选客资'}
              onPress={() => onOpen('filter')}
              style={styles.button}
            >
              <Icon name="funnel-outline" size={15} color={ink} />
              <Text style={[textStyles.detail, { color: ink }]}>{filterCountText(count)}</Text>
            </Pressable>
            <IconButton
              icon="ellipsis-horizontal"
              label="更多：批量分配、标签管理"
              size={18}
              color={colors.inkSecondary}
              onPress={() => onOpen('more')}
              style={styles.more}
            />
          </>
        }
      />
      <ChipRow>
        <Pressable
          role="button"
          aria-label={`客资类型：${leadTypeText(filters.leadType)}，点击切换为${leadTypeText(nextType)}`}
          hitSlop={8}
          onPress={() => onFilters(applyFilters({ ...filters, leadType: nextType }))}
          style={styles.type}
        >
          <Text style={textStyles.link}>{leadTypeText(filters.leadType)}</Text>
          <Icon name="swap-horizontal" size={14} color={colors.primary} />
        </Pressable>
        <View style={styles.divider} />
        {[...statusTabs(filters.leadType), undefined].map((status) => (
          <Chip
            key={status ?? 'all'}
            size="sm"
            label={status ? labelOf(FOLLOW_STATUS, status) : '全部'}
            selected={status === filters.followStatus}
            onPress={() => onFilters(pickStatus(filters, status))}
          />
        ))}
      </ChipRow>
    </>
  );
}

/**
 * Stretching works only on a box without a fixed height, so the more button sets its height to
 * auto along with alignSelf.
 */
const styles = StyleSheet.create({
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    alignSelf: 'stretch',
    gap: spacing.xs,
    paddingHorizontal: 10,
    borderRadius: radius.md,
    backgroundColor: colors.surface,
  },
  more: {
    width: 36,
    height: 'auto',
    alignSelf: 'stretch',
    borderRadius: radius.md,
    backgroundColor: colors.surface,
  },
  type: { flexDirection: 'row', alignItems: 'center', gap: 2, paddingLeft: spacing.xs },
  divider: { width: 1, height: 16, backgroundColor: colors.borderStrong },
});
