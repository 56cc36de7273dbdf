/*
 * Draws store profit in two forms: the full breakdown of one set of figures, and a list of stores
 * ordered by profit. Both take finished figures in cents and share the loss colour and the margin
 * text, so a store reads the same way in either. The totals are displayed as given and not added
 * up here.
 */
import { StyleSheet, Text, View } from 'react-native';

import { Card, colors, font, spacing, textStyles } from '@/components/ui';
import { Figure, Hint, KV, Section } from '@/components/work/kit';
import { formatCents } from '@/lib/work/kit/money';
import {
  byProfit,
  dailyExpensesOf,
  marginText,
  type StoreProfitFigures,
  type StoreProfitReport,
} from '@/lib/work/reports/profit';

import { TitledCard } from './TitledCard';

/**
 * An ideographic space, as wide as one Chinese character. It sets the four staff groups in under
 * the labour cost, to show that they are parts of it and not further costs.
 */
const INDENT = '\u3000';

/**
 * Only a figure below zero counts as a loss: 0 keeps the colour passed in, -1 turns to the accent
 * colour.
 */
const lossOr = (color: string, figure: number) => (figure < 0 ? colors.accent : color);

/**
 * The formula in the hint is explained to the reader but not calculated: `storeProfit` and
 * `storeCost` come with the figures. Net revenue is marked as reference because it has no part in
 * that formula. Daily expenses come from `dailyExpensesOf`, not from a field read directly.
 */
export function ProfitFigures({ figures }: { figures: StoreProfitFigures }) {
  // The margin is read here just to choose a colour; its text comes from `marginText`, which gets
  // the whole set of figures.
  const { storeProfit, storeMargin } = figures;
  return (
    <>
      <Card padded role="group" aria-label="门店利润" style={styles.summary}>
        <View style={styles.row}>
          <View style={styles.profit}>
            <Text style={textStyles.captionMuted}>门店利润</Text>
            <Figure
              text={formatCents(storeProfit)}
              size={font.size.xxl}
              color={lossOr(colors.teal, storeProfit)}
            />
          </View>
          <View style={styles.fill}>
            <Text style={textStyles.captionMuted}>利润率</Text>
            <Figure text={marginText(figures)} size={font.size.xxl} color={lossOr(colors.ink, storeMargin)} />
          </View>
        </View>
        <Hint lines={0}>门店利润 = 确消 + 其他收入 − 门店成本；利润率以确消加其他收入为分母</Hint>
      </Card>
      <TitledCard title="收入">
        <KV k="确消" v={formatCents(figures.consume)} strong />
        <KV k="其他收入" v={formatCents(figures.otherIncome)} />
        <KV k="净营收（参考）" v={formatCents(figures.netRevenue)} />
      </TitledCard>
      <TitledCard title={`门店成本 ${formatCents(figures.storeCost)}`}>
        <KV k="人力成本" v={formatCents(figures.laborTotal)} strong />
        <KV k={`${INDENT}教练`} v={formatCents(figures.laborCoach)} />
        <KV k={`${INDENT}销售`} v={formatCents(figures.laborSales)} />
        <KV k={`${INDENT}店长`} v={formatCents(figures.laborManager)} />
        <KV k={`${INDENT}运营`} v={formatCents(figures.laborOperations)} />
        <KV k="房租" v={formatCents(figures.rent)} />
        <KV k="日常报销" v={formatCents(dailyExpensesOf(figures))} />
        <KV k="市场费用" v={formatCents(figures.marketing)} />
      </TitledCard>
    </>
  );
}

/**
 * `byProfit` sets the order that the section's hint promises, so the rows may arrive in any order.
 * `stadiumId` is the key and must be unique among them.
 */
export function ProfitRanking({ rows }: Pick<StoreProfitReport, 'rows'>) {
  return (
    <Section title="各门店" hint="按门店利润从高到低">
      <Card padded role="list" style={styles.stores}>
        {byProfit(rows).map((store) => (
          <View key={store.stadiumId} role="listitem" style={styles.row}>
            <Text numberOfLines={2} style={[textStyles.detail, styles.fill]}>
              {store.name}
            </Text>
            <View style={styles.figures}>
              <Text style={[textStyles.labelBold, { color: lossOr(colors.ink, store.storeProfit) }]}>
                {formatCents(store.storeProfit)}
              </Text>
              <Text style={textStyles.microFaint}>
                {`利润率 ${marginText(store)} · 确消 ${formatCents(store.consume)}`}
              </Text>
            </View>
          </View>
        ))}
      </Card>
    </Section>
  );
}

/**
 * `profit` and `fill` share the summary row two to one: of 300 points left after the gap, the
 * profit gets 200 and the margin 100. `fill` also lets a store's name take the width that its
 * figures leave.
 */
const styles = StyleSheet.create({
  summary: { gap: spacing.sm },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  profit: { flex: 2 },
  fill: { flex: 1 },
  stores: { gap: spacing.lg },
  figures: { alignItems: 'flex-end', gap: 2 },
});
