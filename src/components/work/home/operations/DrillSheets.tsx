// The first records behind a figure of the operations home.
import { StyleSheet, View } from 'react-native';

import { Sheet, spacing } from '@/components/ui';
import { Hint } from '@/components/work/kit';
import { QuietLine } from '@/components/work/operations/QuietLine';
import { ReadFailure } from '@/components/work/operations/ReadFailure';
import { formatNumber } from '@/lib/format/number';
import { joined } from '@/lib/format/text';
import type { Load } from '@/lib/load/useLoad';
import * as operationsApi from '@/lib/work/facades/operationsApi';
import { formatCents } from '@/lib/work/kit/money';
import type { ChannelPerformanceRow, OperationsMetric } from '@/lib/work/operations/dashboardTypes';
import {
  cardLine,
  conversionLine,
  leadLine,
  listedText,
  splitLines,
  trialLine,
  type DrillLine,
} from '@/lib/work/operations/drillLines';
import { spanText, type OperationsRange } from '@/lib/work/operations/ranges';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

import { AmountRow } from './AmountRow';

interface OperationsMetricSheetProps {
  metric: OperationsMetric;
  range: OperationsRange;
  /**
   * The channels chosen on the home; only the conversions query reads them from here, the other
   * two send the metric's own `drill.query`.
   */
  channelIds: number[];
  /** Empty for an unknown one. */
  channelName: (id: number | null) => string;
  onClose: () => void;
}

/**
 * Has no hidden state: the sheet is visible as long as it is mounted, so the parent closes it by
 * no longer rendering it in answer to `onClose`.
 */
export function OperationsMetricSheet({
  metric,
  range,
  channelIds,
  channelName,
  onClose,
}: OperationsMetricSheetProps) {
  const { label, count, dateBasis, drill } = metric;
  // Hooks must run in the same order on every render, so all three queries are called and this
  // enables just the one that the metric points to. For the target 'trials', `trials` loads while
  // `leads` and `sales` stay disabled.
  const only = (target: string) => ({ enabled: drill.target === target });
  const leads = useWorkQuery(operationsApi.drillCustomers, [drill.query], only('customers'));
  const trials = useWorkQuery(operationsApi.drillTrials, [drill.query], only('trials'));
  // The amount in this reply also goes into the hint at the top of the sheet, which leaves it out
  // until the data is there.
  const sales = useWorkQuery(operationsApi.conversions, [{ ...range, channelIds }], only('conversions'));

  return (
    <Sheet visible placement="center" title={`${label} · ${formatNumber(count)}`} onClose={onClose}>
      <Hint lines={0} style={styles.hint}>
        {joined([
          spanText(range.from, range.to),
          `按${dateBasis}`,
          sales.data && `成单金额 ${formatCents(sales.data.amount)}`,
        ])}
      </Hint>
      {drill.target === 'customers' ? (
        <Lines query={leads} lineOf={(lead) => leadLine(lead, channelName)} />
      ) : drill.target === 'trials' ? (
        <Lines query={trials} lineOf={trialLine} />
      ) : (
        <Lines query={sales} lineOf={conversionLine} />
      )}
    </Sheet>
  );
}

interface ChannelCardsSheetProps {
  row: ChannelPerformanceRow;
  /**
   * The range that the row's figures were counted over.
   */
  query: OperationsRange;
  onClose: () => void;
}

export function ChannelCardsSheet({ row, query, onClose }: ChannelCardsSheetProps) {
  // A row whose `channelId` is null asks for channel 0, the same number that `ChannelRows` takes
  // for its key.
  const cards = useWorkQuery(
    () => operationsApi.channelPerformanceCards({ ...query, channelIds: [row.channelId ?? 0] }),
    [row.channelId],
  );
  return (
    <Sheet visible placement="center" title={`${row.channelName} · 成单明细`} onClose={onClose}>
      {splitLines(row).map((line) => (
        <Hint key={line} lines={0} style={styles.hint}>
          {line}
        </Hint>
      ))}
      <Lines
        query={cards}
        lineOf={cardLine}
        footer={`成单金额 ${formatCents(cards.data?.salesAmount)}（按购卡时间，赠卡不计）。`}
      />
    </Sheet>
  );
}

interface LinesProps<Row> {
  /**
   * `setData` is left out so that replies with further fields fit, such as the sales with their
   * `amount` or the cards with their `salesAmount`. A setter typed for the larger reply would not
   * accept the smaller one named here.
   */
  query: Omit<Load<{ list: Row[]; total: number }>, 'setData'>;
  /**
   * Goes straight to `map`, which also hands over the index as a second argument. A function with
   * a second parameter of its own, like `leadLine`, must therefore be wrapped by the caller.
   */
  lineOf: (row: Row) => DrillLine;
  footer?: string;
}

/**
 * The checks run in order: loading, error, empty, list. The footer is seen only with a list, so
 * the caller may build it from data that has not arrived yet, as `ChannelCardsSheet` does.
 */
function Lines<Row>({ query, lineOf, footer = '' }: LinesProps<Row>) {
  const { loading, error, data } = query;
  if (loading) return <QuietLine text="正在加载…" />;
  if (error) return <ReadFailure query={query} />;
  if (!data?.list.length) return <QuietLine text="所选范围没有记录" />;
  return (
    <View>
      {/* The key includes the place, since a card that was topped up is in the list twice. */}
      {data.list.map(lineOf).map(({ key, ...line }, place) => (
        <AmountRow key={`${key} ${place}`} {...line} />
      ))}
      <Hint lines={0}>{listedText(data.total, data.list.length) + footer}</Hint>
    </View>
  );
}

const styles = StyleSheet.create({
  hint: { paddingBottom: spacing.sm },
});
