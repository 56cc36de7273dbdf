/*
 * Shows progress cards for the performance targets of stores or of groups in one month, quarter or
 * year. Board, period kind and offset form one choice, from which the period is worked out;
 * together with the store scope it makes up the query, so changing any of them asks for other
 * data. Sorting happens on the device over the cards already read. One card at most is open, and a
 * change of choice closes it.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import {
  Chip,
  Empty,
  ErrorLine,
  HAS_PULL,
  IconButton,
  Segmented,
  spacing,
  textStyles,
} from '@/components/ui';
import { BoardGate } from '@/components/work/core/BoardGate';
import { HqStadiumFilter } from '@/components/work/core/HqStadiumFilter';
import { FilterRow, HeaderAction, useToday, WorkScreen } from '@/components/work/kit';
import { QuietLine } from '@/components/work/operations/QuietLine';
import { ProgressCard } from '@/components/work/targets/ProgressCard';
import * as workbenchApi from '@/lib/work/facades/workbenchApi';
import {
  nextSort,
  sortedCards,
  TARGET_SORT_OPTIONS,
  targetPeriod,
  type PeriodKind,
  type TargetQuery,
  type TargetSort,
} from '@/lib/work/targets/dashboard';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';
import { useHqStadiumParam } from '@/lib/workSession/useWorkScope';
import { useWorkStore } from '@/lib/workSession/workStore';

const TITLE = '业绩目标管控';

const BOARDS = [
  { value: 'stadium', label: '门店业绩目标' },
  { value: 'group', label: '分组业绩目标' },
] as const;

/**
 * Pairs of value and label in the order of the chips; the value goes to targetPeriod as the kind.
 */
const KINDS = [
  ['month', '月'],
  ['quarter', '季'],
  ['year', '年'],
] as const;

/**
 * Kept as one state because offset counts in units of kind: -3 is three months back for 'month'
 * but three years back for 'year'. The kind chips therefore set both together, with offset 0.
 */
interface Choice {
  board: TargetQuery['board'];
  kind: PeriodKind;
  /** Periods from the present one. */
  offset: number;
}

export default function PerformanceTargetsScreen() {
  // Business and workspace are joined into one string, which compares by value, and serve as the
  // key below. Switching either remounts the content, so choice, sort and open card start afresh.
  const post = useWorkStore((s) => `${s.businessId} ${s.workspace}`);
  return (
    <BoardGate pathname="/work/performance-targets">
      <TargetsContent key={post} />
    </BoardGate>
  );
}

function TargetsContent() {
  const [choice, setChoice] = useState<Choice>({ board: 'stadium', kind: 'month', offset: 0 });
  const [sort, setSort] = useState<TargetSort>(TARGET_SORT_OPTIONS[0]);
  const [openKey, setOpenKey] = useState<string | null>(null);
  const { board, kind, offset } = choice;
  // Offset 0 is the period containing today, -1 the one before and 1 the one after. The stepper
  // sets no limit in either direction.
  const period = targetPeriod(kind, offset, useToday());
  const atHeadOffice = useWorkStore((s) => s.portal === 'hq');
  const hqStores = useHqStadiumParam();
  const ownStore = useWorkStore((s) => s.stadiumId);
  // At head office the store comes from the filter shown on this screen, elsewhere from the
  // session. Both hooks run in either case, since hooks must not be called conditionally.
  const stadiumId = atHeadOffice ? hqStores : ownStore;

  const { data, loading, error, reload, refresh, refreshing } = useWorkQuery(
    workbenchApi.targetDashboard,
    [{ board, period, stadiumId }],
    { cached: true },
  );
  // Null while nothing has been read and also after an error, so old cards do not stand beside the
  // error line. The empty state tests for length 0, which null does not meet, and so appears only
  // after a successful read.
  const cards = data && !error ? sortedCards(data, sort) : null;

  // Merges a partial change, so { offset: 1 } keeps board and kind. The open card is closed
  // because its key belongs to the list being left; sorting bypasses this function and leaves the
  // card open.
  function choose(changes: Partial<Choice>) {
    setChoice({ ...choice, ...changes });
    setOpenKey(null);
  }

  // Tapping the kind that is already selected is not idle: it also sets offset to 0 and so leads
  // back to the present period.
  return (
    <WorkScreen
      title={TITLE}
      right={<HeaderAction icon="refresh" accessibilityLabel="刷新数据" onPress={() => reload()} />}
      // Without the gesture the header would get a second refresh button.
      onRefresh={HAS_PULL ? refresh : undefined}
      refreshing={refreshing}
    >
      <Segmented options={BOARDS} value={board} onChange={(next) => choose({ board: next })} />
      <View style={styles.periods}>
        {KINDS.map(([value, label]) => (
          <Chip
            key={value}
            size="sm"
            label={label}
            selected={value === kind}
            onPress={() => choose({ kind: value, offset: 0 })}
          />
        ))}
        <View style={styles.stepper}>
          <IconButton
            size={18}
            icon="chevron-back"
            label="上一周期"
            onPress={() => choose({ offset: offset - 1 })}
          />
          <Text style={textStyles.subtitle}>{period}</Text>
          <IconButton
            size={18}
            icon="chevron-forward"
            label="下一周期"
            onPress={() => choose({ offset: offset + 1 })}
          />
        </View>
      </View>
      <FilterRow>
        {atHeadOffice && <HqStadiumFilter />}
        <Chip
          size="sm"
          label={sort.label}
          selected={sort.key !== 'default'}
          onPress={() => setSort(nextSort(sort))}
        />
      </FilterRow>
      <ErrorLine text={error} />
      {loading && <QuietLine text="正在读取目标…" />}
      {cards?.length === 0 && (
        <Empty icon="flag-outline" title={`所选周期暂无${board === 'group' ? '分组' : '门店'}业绩目标`} />
      )}
      {cards?.map((card) => (
        <ProgressCard
          key={card.key}
          card={card}
          open={card.key === openKey}
          onToggle={() => setOpenKey(card.key === openKey ? null : card.key)}
        />
      ))}
    </WorkScreen>
  );
}

const styles = StyleSheet.create({
  periods: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  stepper: { flexDirection: 'row', alignItems: 'center', marginLeft: 'auto' },
});
