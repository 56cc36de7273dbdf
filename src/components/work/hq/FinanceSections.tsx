// The sections of the finance dashboard. Each has a load of its own, and fails by itself.
import { router } from 'expo-router';
import { StyleSheet, Text, View } from 'react-native';

import { colors, ProgressBar, spacing, textStyles } from '@/components/ui';
import {
  HeldRoom,
  Hint,
  humanDateTime,
  MoneyTile,
  Section,
  StatRow,
  StatTile,
  useStadiumNames,
  ValueRow,
  type DaySpan,
} from '@/components/work/kit';
import { TitledCard } from '@/components/work/reports/TitledCard';
import { joined } from '@/lib/format/text';
import { workQs } from '@/lib/http/workClient';
import type { Load } from '@/lib/load/useLoad';
import type { FinanceDashboardTotals, MembershipFeePage, ReconcileResult } from '@/lib/work/finance/figures';
import {
  countedText,
  orderTypeShares,
  orderTypeText,
  rankedStoreName,
  receiptCountOf,
} from '@/lib/work/hq/finance';
import { symbolFirst } from '@/lib/work/kit/money';
import type { BusinessReport, HighValueOrder } from '@/lib/work/reports/types';

import { AmountCard } from './AmountCard';
import { FeeTiles } from './FeeTiles';

/**
 * The first 14 days in the order of the reply; nothing is sorted here.
 */
const MOST_DAYS = 14;
const MOST_STORES = 8;
/** The height of a month's two cards. */
const CARDS_HEIGHT = 780;

/**
 * The amounts come with their change against the span before, taken from `compare`; the number of
 * receipts has none. The tiles are drawn at once and fill in later, while the two cards below have
 * their room held.
 */
export function RangeSection({ report }: { report: Load<BusinessReport> }) {
  const { data, error } = report;
  // Called before there is data as well, so it must accept an empty report and still return a
  // list. The room below is held only while there is neither data nor an error, so a failure does
  // not leave a blank block. In the card by day, the first five characters of the date are cut
  // off: YYYY-MM-DD becomes MM-DD.
  const shares = orderTypeShares(data);
  return (
    <Section title="区间经营" hint="现金收款口径，环比上一同长区间">
      {!!error && <Hint tone="warn">{error}</Hint>}
      <StatRow>
        <MoneyTile label="收款" cents={data?.revenue} delta={data?.compare.revenue} />
        <MoneyTile label="退款" cents={data?.refund} delta={data?.compare.refund} tint={colors.accent} />
        <StatTile label="收款笔数" value={receiptCountOf(data)} unit="笔" tint={colors.inkSecondary} />
        <MoneyTile label="净收入" cents={data?.net} delta={data?.compare.net} tint={colors.teal} />
      </StatRow>
      <HeldRoom loading={!data && !error} atFirst={CARDS_HEIGHT}>
        {shares.length > 0 && (
          <TitledCard title="按业务">
            {shares.map(({ name, amount, shareText, barPercent }) => (
              <View key={name} style={styles.share}>
                <AmountLine name={name} cents={amount} after={`  ${shareText}`} />
                <ProgressBar percent={barPercent} style={styles.bar} />
              </View>
            ))}
          </TitledCard>
        )}
        {!!data?.byDate.length && (
          <TitledCard title="按日">
            {data.byDate.slice(0, MOST_DAYS).map(({ date, count, amount }) => (
              <AmountLine key={date} name={countedText(date.slice(5), count)} cents={amount} />
            ))}
          </TitledCard>
        )}
      </HeldRoom>
    </Section>
  );
}

/**
 * Takes the range only to pass it on to the list of fees, so that the page opens on the same days
 * as the sums here.
 */
export function FeeSection({ fees, range }: { fees: Load<MembershipFeePage>; range: DaySpan }) {
  const { data, error } = fees;
  const openList = () =>
    router.push(`/work/hq/membership-fees${workQs({ start: range.start, end: range.end })}`);
  // The card by store needs a count above 0 as well as rows, so a span without fees shows just the
  // tiles.
  return (
    <Section title="会籍管理费" hint="过期卡自动延期扣的储值，按卡实付折算">
      {!!error && <Hint>{error}</Hint>}
      <FeeTiles fees={data} />
      {!!data?.summary?.count && data.byStadium.length > 0 && (
        <TitledCard title="按门店" right={<Text style={textStyles.link}>查看明细 ›</Text>} onPress={openList}>
          <StoreLines stores={data.byStadium} />
        </TitledCard>
      )}
    </Section>
  );
}

interface TotalsSectionProps {
  totals: Load<FinanceDashboardTotals>;
  /**
   * A load of its own beside the totals: if it fails, only its tile changes and the sums stay.
   */
  books: Load<ReconcileResult>;
  scopeLabel: string;
}

export function TotalsSection({ totals: { data, error }, books, scopeLabel }: TotalsSectionProps) {
  const names = useStadiumNames();
  // Brings the ranking into the shape that `StoreLines` shares with the fees. The reply has only
  // ids, so the names are looked up here; before there is data the list is empty and the card is
  // left out.
  const stores = (data?.stadiumRanking ?? []).map(({ stadiumId, orderCount, revenue }) => ({
    stadiumName: rankedStoreName(stadiumId, names),
    count: orderCount,
    amount: revenue,
  }));
  return (
    <Section title="累计" hint={`${scopeLabel} · 成立以来`}>
      {!!error && <Hint>{error}</Hint>}
      <StatRow>
        <MoneyTile label="累计收款" cents={data?.totalRevenue} />
        <MoneyTile label="累计净收入" cents={data?.netRevenue} tint={colors.teal} />
        <StatTile label="已支付订单" value={data?.paidOrderCount} tint={colors.violet} />
        <BooksTile {...books} />
      </StatRow>
      {stores.length > 0 && (
        <TitledCard title="门店收款排名">
          <StoreLines stores={stores} />
        </TitledCard>
      )}
    </Section>
  );
}

/**
 * Shows every order it is given; the ten named in the hint are not enforced here.
 */
export function LargeOrderSection({ orders }: { orders: Load<HighValueOrder[]> }) {
  // In the detail, the inner `joined` ties the member's name and phone together with a space, and
  // the outer one adds the adviser with its default separator.
  return (
    <Section title="大额交易" hint="区间内已支付订单 Top 10">
      {!!orders.error && <Hint>{orders.error}</Hint>}
      {orders.data?.map((order) => (
        <AmountCard
          key={order.id}
          title={order.title}
          cents={order.amount}
          detail={joined([joined([order.memberName, order.memberPhone], ' '), order.advisorName])}
          tag={orderTypeText(order.orderType)}
          footnote={joined([order.stadiumName, humanDateTime(order.createdAt)])}
        />
      ))}
    </Section>
  );
}

function BooksTile({ data, error }: Load<ReconcileResult>) {
  // Covers two states: an error adds the hint 无权限, while a load still under way leaves the tile
  // without a value. Past this line `data` is there.
  if (error || !data) return <StatTile label="账实核对" hint={error && '无权限'} tint={colors.accent} />;
  // The result is given by `balanced`; the balance in the hint is for information and is not
  // compared here.
  return (
    <StatTile
      label="账实核对"
      value={data.balanced ? '一致' : '有差异'}
      hint={`余额 ${symbolFirst(data.merchantBalance)}`}
      tint={data.balanced ? colors.teal : colors.accent}
    />
  );
}

/**
 * Serves both the fees by store and the ranking of receipts.
 */
function StoreLines({ stores }: { stores: { stadiumName: string; count: number; amount: number }[] }) {
  // The rank is the position in the list, so the caller must pass the stores already in order.
  // Cutting to 8 keeps the top ones.
  return stores.slice(0, MOST_STORES).map(({ stadiumName, count, amount }, index) => {
    // The rank is part of the text, which also serves as the key: two stores of the same name at
    // places 1 and 2 still differ.
    const name = countedText(`${index + 1}. ${stadiumName}`, count);
    return <AmountLine key={name} name={name} cents={amount} />;
  });
}

/** A key-value line whose key, the longer of the two, takes the room. */
function AmountLine({ name, cents, after = '' }: { name: string; cents: number; after?: string }) {
  // `after` follows the amount without a separator, so a caller brings its own spacing, as the
  // shares do with two spaces.
  return (
    <ValueRow
      label={name}
      value={`${symbolFirst(cents)}${after}`}
      labelStyle={styles.name}
      valueStyle={styles.amount}
    />
  );
}

/**
 * The name may shrink and wrap while the amount keeps its natural width, so a long store name does
 * not squeeze the money. Tabular figures make the digits line up from row to row.
 */
const styles = StyleSheet.create({
  share: { marginBottom: spacing.xs },
  bar: { height: 6 },
  name: { flexShrink: 1, maxWidth: '100%' },
  // On a phone, the row's own `flex` would otherwise make the basis 0.
  amount: { flex: 0, flexShrink: 0, flexBasis: 'auto', fontVariant: ['tabular-nums'] },
});
