// The card that splits a range's revenue and consumption by line of business. Money is in cents.
import { sumOf } from '@/lib/format/number';
import { symbolFirst } from '@/lib/work/kit/money';
import type { BusinessLine, BusinessReport } from '@/lib/work/reports/types';

const LINE_NAMES: Partial<Record<string, string>> = {
  edu: '培训',
  space: '场地',
  play: '约球',
  tournament: '赛事',
  other: '通用及其他',
};

export const lineName = ({ type }: BusinessLine) => LINE_NAMES[type] ?? '其他';

/** Whether a line earns when it is consumed. The others earn when they are paid. */
export const isConsumed = ({ type }: BusinessLine) => ['edu', 'space', 'play'].includes(type);

export function lineChart({ net, consumeTotal, byBusinessLine }: BusinessReport) {
  const lines = (byBusinessLine ?? [])
    .filter(
      ({ amount, count, refund, consume }) => amount !== 0 || count > 0 || refund !== 0 || consume !== 0,
    )
    .sort((a, b) => b.net - a.net);
  const totalOf = (field: 'card' | 'retail' | 'consume') => sumOf(lines, (line) => line[field] ?? 0);
  const total = {
    net,
    card: totalOf('card'),
    retail: totalOf('retail'),
    consume: consumeTotal ?? totalOf('consume'),
  };
  return {
    lines,
    total,
    /** Whether card sales are listed apart from single sales. */
    isSplit: lines.some(({ card }) => card !== null),
    /** The value that fills a whole bar. */
    max: Math.max(1, ...[total, ...lines].flatMap((one) => [one.net, one.consume])),
  };
}

export const lineFacts = ({ amount, refund, card, retail }: BusinessLine, isSplit: boolean): string[] => [
  `收款 ${symbolFirst(amount)}`,
  ...(refund === 0 ? [] : [`退款 ${symbolFirst(refund)}`]),
  ...(isSplit ? [`会员办卡 ${symbolFirst(card ?? 0)}`, `零售 ${symbolFirst(retail)}`] : []),
];
