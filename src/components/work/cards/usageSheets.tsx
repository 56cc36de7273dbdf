/*
 * Lists the consumption logs of a card in a sheet, narrows them by course, status and time, and
 * opens the details of a pressed log in a second sheet. The list sheet owns both the filters and
 * the opened log; rows only report a press, and the filter chips hand back a complete new filter
 * object. The shown rows are worked out from logs and filters on each render, so a reload of the
 * logs needs no extra step. Texts, statuses and matching come from the usage helpers, which leaves
 * layout and state here.
 */
import { useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { Chip, colors, ErrorLine, Icon, Loading, Sheet, spacing, textStyles } from '@/components/ui';
import { FilterRow, KV, Pill, STATUS_TINT, useToday } from '@/components/work/kit';
import { MemberDateRangeSheet } from '@/components/work/members/dateSheets';
import { toggleValue } from '@/lib/format/toggleValue';
import type { CardConsumeLog } from '@/lib/work/cards/types';
import {
  filterUsageLogs,
  usageCanceled,
  usageCourseOptions,
  usageDetailRows,
  usageEmptyText,
  usageFiltersInitial,
  usageMetaText,
  usageStatus,
  usageStatusOptions,
  usageTakenText,
  usageTitle,
  usageWhenText,
  type UsageFilters,
} from '@/lib/work/cards/usage';
import { rangeText } from '@/lib/work/members/filters';

interface CardUsageRowProps {
  log: CardConsumeLog;
  /**
   * One value from the list serves all its rows, so their time texts are worked out against the
   * same day.
   */
  today: Date;
  /**
   * The line is drawn above the row, so the list passes false for index 0 and true from index 1
   * on.
   */
  divider: boolean;
  onPress: () => void;
}

export function CardUsageRow({ log, today, divider, onPress }: CardUsageRowProps) {
  const { text, kind } = usageStatus(log);
  // False for a log that was not canceled, which a style array ignores. Only the title and the
  // taken amount are struck; time and meta text stay readable.
  const struck = usageCanceled(log) && styles.struck;
  return (
    <Pressable role="button" onPress={onPress} style={[styles.row, divider && styles.divided]}>
      <View style={styles.texts}>
        <View style={styles.line}>
          <Text numberOfLines={1} style={[textStyles.subtitle, styles.fill, struck]}>
            {usageTitle(log)}
          </Text>
          <Text style={[textStyles.labelBold, struck]}>{usageTakenText(log)}</Text>
        </View>
        <Text style={textStyles.captionMuted}>{usageWhenText(log, today)}</Text>
        <View style={styles.line}>
          <Pill text={text} tint={STATUS_TINT[kind]} />
          <Text numberOfLines={1} style={[textStyles.captionFaint, styles.fill]}>
            {usageMetaText(log)}
          </Text>
        </View>
      </View>
      <Icon name="chevron-forward" size={16} color={colors.inkTertiary} />
    </Pressable>
  );
}

/**
 * Shared by the list and the detail sheet so that both sit alike. Without `as const`, placement
 * would widen to a plain string.
 */
const CENTRED = { placement: 'center', maxHeightRatio: 0.88 } as const;

/**
 * The log doubles as the open flag: null renders nothing at all. Rows are keyed by label, so the
 * labels of one log must differ from each other.
 */
export function CardUsageDetailSheet({ log, onClose }: { log: CardConsumeLog | null; onClose: () => void }) {
  return (
    log && (
      <Sheet {...CENTRED} visible title="使用记录详情" onClose={onClose}>
        {usageDetailRows(log).map(({ label, value }) => (
          <KV key={label} k={label} v={value} />
        ))}
      </Sheet>
    )
  );
}

interface CardUsageSheetProps {
  visible: boolean;
  cardName: string;
  logs: readonly CardConsumeLog[];
  loading: boolean;
  error: string;
  onClose: () => void;
}

/**
 * Loading with no logs shows the spinner; loading with 12 logs keeps those rows on screen. The
 * empty text waits until there is neither loading nor an error, so a failed load does not read as
 * "no records". If 12 logs exist and the filters match none, usageEmptyText gets 12, not 0, and
 * can tell the two cases apart.
 */
export function CardUsageSheet({ visible, cardName, logs, loading, error, onClose }: CardUsageSheetProps) {
  const today = useToday();
  // Held here and not in Filters, which is unmounted whenever there are no logs; the choices
  // outlast that.
  const [filters, setFilters] = useState(usageFiltersInitial);
  // Holds the log itself, not its id, so the details stay open even if a filter or a reload takes
  // the row out of the list.
  const [opened, setOpened] = useState<CardConsumeLog | null>(null);
  const shown = filterUsageLogs(logs, filters);
  return (
    <Sheet
      {...CENTRED}
      visible={visible}
      title={cardName ? `使用记录 · ${cardName}` : '使用记录'}
      onClose={onClose}
    >
      {loading && logs.length === 0 && <Loading />}
      <ErrorLine text={error} />
      {logs.length > 0 && <Filters logs={logs} filters={filters} onChange={setFilters} />}
      {!loading && !error && shown.length === 0 && (
        <Text style={styles.empty}>{usageEmptyText(logs.length, filters)}</Text>
      )}
      {shown.map((log, index) => (
        <CardUsageRow
          key={log.id}
          log={log}
          today={today}
          divider={index > 0}
          onPress={() => setOpened(log)}
        />
      ))}
      <CardUsageDetailSheet log={opened} onClose={() => setOpened(null)} />
    </Sheet>
  );
}

interface FiltersProps {
  logs: readonly CardConsumeLog[];
  filters: UsageFilters;
  onChange: (filters: UsageFilters) => void;
}

/**
 * A course is a single choice, with null for all. Statuses are a multiple choice, with an empty
 * array for all, so taking off the last one selects the "all" chip again. A time range counts as
 * set by dateStart alone.
 */
function Filters({ logs, filters, onChange }: FiltersProps) {
  const { courseId, statuses, dateStart, dateEnd } = filters;
  const [pickingDays, setPickingDays] = useState(false);
  // Merges over the filters of this render, so a second call in the same event would undo the
  // first. Fields that change together go in one call, as both dates do.
  const change = (changes: Partial<UsageFilters>) => onChange({ ...filters, ...changes });
  // Built from all logs, not the filtered ones, so choosing one course does not remove the others
  // from the row.
  const courses = usageCourseOptions(logs);
  return (
    <View style={styles.filters}>
      {courses.length > 0 && (
        <FilterRow>
          {[{ value: null, label: '全部课程' }, ...courses].map(({ value, label }) => (
            <Chip
              key={value}
              size="sm"
              label={label}
              selected={value === courseId}
              onPress={() => change({ courseId: value })}
            />
          ))}
        </FilterRow>
      )}
      <FilterRow>
        <Chip
          size="sm"
          label="全部状态"
          selected={statuses.length === 0}
          onPress={() => change({ statuses: [] })}
        />
        {usageStatusOptions(logs).map(({ value, label }) => (
          <Chip
            key={value}
            checkbox
            size="sm"
            label={label}
            selected={statuses.includes(value)}
            onPress={() => change({ statuses: toggleValue(statuses, value) })}
          />
        ))}
        <Chip
          size="sm"
          label={dateStart ? `时间：${rangeText(dateStart, dateEnd)}` : '时间范围'}
          selected={!!dateStart}
          onPress={() => setPickingDays(true)}
        />
        {!!dateStart && (
          <Chip size="sm" label="清除时间" onPress={() => change({ dateStart: '', dateEnd: '' })} />
        )}
      </FilterRow>
      <MemberDateRangeSheet
        visible={pickingDays}
        title="选择时间范围"
        start={dateStart}
        end={dateEnd}
        onConfirm={(start, end) => change({ dateStart: start, dateEnd: end })}
        onClose={() => setPickingDays(false)}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm, paddingVertical: 10 },
  divided: { borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: colors.border },
  texts: { flex: 1, gap: spacing.xs },
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  fill: { flex: 1 },
  struck: { color: colors.inkTertiary, textDecorationLine: 'line-through' },
  filters: { gap: spacing.sm, marginBottom: spacing.xs },
  empty: { ...textStyles.detailFaint, lineHeight: 20, paddingVertical: spacing.xxl, textAlign: 'center' },
});
