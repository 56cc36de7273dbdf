/*
 * Lists the sales of each channel with a closing row for the total, and offers a switch for the
 * channels that have no figures. It keeps no state: the caller holds `showsAll`, and gets the row
 * back through `onOpen` when one is pressed. The total is taken from the reply and not summed from
 * the rows on screen, so hiding channels leaves it unchanged.
 */
import { View } from 'react-native';

import { TextAction } from '@/components/ui';
import { Hint } from '@/components/work/kit';
import { QuietLine } from '@/components/work/operations/QuietLine';
import { formatNumber } from '@/lib/format/number';
import { joined } from '@/lib/format/text';
import { formatCents } from '@/lib/work/kit/money';
import type { ChannelPerformance, ChannelPerformanceRow } from '@/lib/work/operations/dashboardTypes';
import { hasPerformance } from '@/lib/work/operations/rules';

import { AmountRow } from './AmountRow';

interface ChannelRowsProps {
  performance: ChannelPerformance;
  /** Whether channels without figures are shown too. */
  showsAll: boolean;
  onShowAll: (showsAll: boolean) => void;
  /**
   * Reached only from rows with a `cardCount` other than 0; the others get no handler and so no
   * chevron.
   */
  onOpen: (row: ChannelPerformanceRow) => void;
}

/**
 * Takes a channel's row or the total, as both carry these three fields.
 */
const soldText = ({
  cardCount,
  memberCount,
  receivedAmount,
}: ChannelPerformanceRow | ChannelPerformance['total']) =>
  `${cardCount} 单 · ${memberCount} 人 · 实收 ${formatCents(receivedAmount)}`;

export function ChannelRows({
  performance: { channels, total },
  showsAll,
  onShowAll,
  onOpen,
}: ChannelRowsProps) {
  const active = channels.filter(hasPerformance);
  const shown = showsAll ? channels : active;
  // Counted from all channels and not from `shown`, so the switch stays in place to hide them
  // again. With 10 channels of which 7 have figures this is 3 in both states; with 10 of 10 it is
  // 0 and no switch is drawn.
  const idleCount = channels.length - active.length;
  return (
    <>
      <View>
        {shown.map((row) => (
          <AmountRow
            key={row.channelId ?? 0}
            title={row.channelName}
            right={formatCents(row.salesAmount)}
            sub={joined([
              soldText(row),
              row.refundAmount !== 0 && `退款 ${formatCents(row.refundAmount)}`,
              `填报 ${formatCents(row.reportedDealAmount, { empty: '未填' })}`,
            ])}
            accessibilityLabel={`${row.channelName} 成单 ${row.cardCount} 单 ${formatCents(row.salesAmount)}`}
            onPress={row.cardCount !== 0 ? () => onOpen(row) : undefined}
          />
        ))}
        {shown.length === 0 && <QuietLine text="所选范围没有渠道业绩" />}
        <AmountRow
          strong
          title="合计"
          right={formatCents(total.salesAmount)}
          sub={`${soldText(total)} · 退款 ${formatCents(total.refundAmount)} · 净额 ${formatCents(total.netAmount)}`}
        />
      </View>
      {idleCount > 0 && (
        <TextAction
          label={
            showsAll ? '只看有数据的渠道' : `另有 ${formatNumber(idleCount)} 个渠道本期没有数据，点这里显示`
          }
          onPress={() => onShowAll(!showsAll)}
        />
      )}
      <Hint lines={0}>
        金额是成单金额（按购卡时间，和会员报表一致）；「填报」是同期每日工作里手填的成单金额，仅作对照。
      </Hint>
    </>
  );
}
