// The figures of the operations home, and the records behind them.

import { channels, channelsOf } from '../../core/channels.ts';
import { isoText } from '../../core/clock.ts';
import { staffName } from '../../core/staff.ts';
import { sumOf, totalOf } from '../../core/sums.ts';
import { Input } from '../../http/Input.ts';
import { listPage } from '../../http/paging.ts';
import type { Acting } from '../../http/rights.ts';
import type { Call, Routes } from '../../http/subject.ts';
import { lifecycleOf, stateOf } from '../../platform/trial/trials.ts';
import { buyerOf, cardFundedBy } from '../finance/orderWire.ts';
import { findLeads } from '../leads/finding.ts';
import { FOLLOW_STATUS, LEAD_TYPE } from '../leads/records.ts';
import { storeName } from '../reports/cards.ts';
import { type Figure } from '../reports/figures.ts';
import { rowsBy } from '../reports/grouping.ts';
import { trialToWire } from '../trials/wire.ts';
import { isOnChannel, questionIn, requireOperations, type Question } from './access.ts';
import { buyersIn, cardsRefunded, cardsSold, conversions, trialsBy } from './funnel.ts';
import { blocksOf, type Block } from './records.ts';
import { findReports } from './reports.ts';

const METRICS_BASIS = '客资只算新客，体验不含已取消的；体验成单是体验后办卡，按付款日期算。';

/**
 * The right is checked before the question is read, so someone without it gets the 403 even when
 * the dates are malformed.
 */
const viewersQuestion = (call: Call) => questionIn(call, requireOperations(call, 'view'));

/**
 * A null channel, channel 0 and an id that is no longer known all fall back to the same label.
 */
const channelName = (id: number | null) => channels.get(id ?? 0)?.name ?? '未填渠道';

/** Each carries the query by which its list finds the same records. */
function metricsOf(acting: Acting, asked: Question) {
  const days = { dateStart: asked.from, dateEnd: asked.to };
  const channel = asked.channelIds.join(',');
  // The count comes from running the very query that is handed out, so the number and the list
  // behind it cannot use different filters. The stores come from acting, not from the query.
  function ofLeads(key: string, label: string, filters: object) {
    const query = { ...days, channel, leadType: LEAD_TYPE.new, ...filters };
    const count = findLeads(acting, new Input(query)).length;
    return { key, label, count, dateBasis: '登记日期', drill: { target: 'customers', query } };
  }
  // Here the count is worked out by the caller and the filters merely describe it. Whoever changes
  // one must change the other, or the list will not match the number.
  function ofTrials(key: string, label: string, dateBasis: string, count: number, filters: object) {
    return {
      key,
      label,
      count,
      dateBasis,
      drill: { target: 'trials', query: { ...days, channel, ...filters } },
    };
  }
  // Completed and failed trials are both picked from those dated by their lesson. The booked
  // figure below is dated by booking instead, and so passes dateBasis in its query to tell the
  // list.
  const held = trialsBy('lesson', asked);
  const completed = held.filter((trial) => stateOf(trial) === 'completed');
  const failed = held.filter((trial) => lifecycleOf(trial) === 'failed');
  return [
    ofLeads('leads', '新增客资', {}),
    ofLeads('toBook', '待约体验', { followStatus: FOLLOW_STATUS.toBook }),
    ofTrials('booked', '预约体验', '预约日期', trialsBy('booking', asked).length, {
      dateBasis: 'booked',
      state: 'booked,completed',
    }),
    ofTrials('completed', '体验完成', '上课日期', completed.length, { state: 'completed' }),
    ofTrials('failed', '体验失败', '上课日期', failed.length, { lifecycle: 'failed' }),
  ];
}

/** A card is paid in one sum, so what was sold was also received. */
const cardFigures = (sales: Figure[], refunds: Figure[]) => ({
  cardCount: sales.length,
  memberCount: buyersIn(sales),
  salesAmount: totalOf(sales),
  receivedAmount: totalOf(sales),
  refundAmount: totalOf(refunds),
  netAmount: totalOf(sales) - totalOf(refunds),
});

/**
 * Groups sales by an id and puts the largest amount first. Sales without an id form a group that
 * is named as 0.
 */
const splitBy = (sales: Figure[], idOf: (sale: Figure) => number | null, named: (id: number) => object) =>
  rowsBy(sales, idOf, (id, some) => ({
    ...named(id ?? 0),
    cardCount: some.length,
    salesAmount: totalOf(some),
  })).sort((a, b) => b.salesAmount - a.salesAmount);

/**
 * Tells "nobody filled this in" from "zero was reported". Blanks are dropped but 0 is kept: a
 * blank, 0 and 3 give 3, a single 0 gives 0, and blanks alone give null.
 */
function reportedIn(blocks: Block[], key: 'deals' | 'dealAmount'): number | null {
  const filled = blocks.flatMap(({ data }) => data[key] ?? []);
  return filled.length > 0 ? sumOf(filled, (value) => value) : null;
}

/**
 * Sets what the card sales say beside what staff reported for each channel. The two are never
 * mixed: reported deals stand in columns of their own and do not enter the totals.
 */
function channelPerformance(asked: Question) {
  const sales = cardsSold(asked);
  const refunds = cardsRefunded(asked);
  const blocks = findReports(asked).flatMap(({ id }) => blocksOf(id));
  const channelOf = ({ order }: Figure) => order.credit.channelId;
  const listed = channelsOf(asked.businessId)
    .map(({ id }) => id)
    .filter((id) => isOnChannel(asked, id));

  // Channels of the business come first, even those that sold nothing. Channels found just in
  // sales or refunds are added, null among them, so that the rows' amounts add up to the total.
  const rows = [...new Set([...listed, ...[...sales, ...refunds].map(channelOf)])].map((channelId) => {
    const isOwn = (figure: Figure) => channelOf(figure) === channelId;
    const sold = sales.filter(isOwn);
    const reported = blocks.filter((block) => block.channelId === channelId);
    return {
      channelId,
      channelName: channelName(channelId),
      ...cardFigures(sold, refunds.filter(isOwn)),
      reportedDeals: reportedIn(reported, 'deals'),
      reportedDealAmount: reportedIn(reported, 'dealAmount'),
      advisors: splitBy(
        sold,
        ({ order }) => order.credit.advisorId,
        (id) => ({ advisorName: staffName(id) || '未分配销售' }),
      ),
      stadiums: splitBy(
        sold,
        ({ order }) => order.credit.storeId,
        (id) => ({ stadiumName: storeName(id) }),
      ),
    };
  });
  // Figures without a channel go last however large they are: 5000 without one stands below 200
  // with one. The others go by sales, the highest first.
  rows.sort((a, b) => Number(!a.channelId) - Number(!b.channelId) || b.salesAmount - a.salesAmount);
  // Taken from all figures, not by adding up rows, since a member who bought through two channels
  // is counted in both rows.
  return { channels: rows, total: cardFigures(sales, refunds) };
}

/**
 * The part that both lists of sales share. An order that funded no card has an undefined cardName.
 */
const saleToWire = ({ order }: Figure) => ({
  memberName: buyerOf(order).memberName,
  cardName: cardFundedBy(order)?.terms.name,
  advisorName: staffName(order.credit.advisorId),
  stadiumName: storeName(order.credit.storeId),
});

export const dashboardRoutes: Routes = {
  'GET /api/workbench/operations-today'(call) {
    // The acting staff member is kept here, unlike in the other routes, because the lead counts
    // need it as well as the question.
    const acting = requireOperations(call, 'view');
    const asked = questionIn(call, acting);
    // Fetched once for both the count and the amount, so the two describe the same sales.
    const converted = conversions(asked);
    const drill = { target: 'conversions', query: {} };
    return {
      metrics: [
        ...metricsOf(acting, asked),
        { key: 'converted', label: '体验成单', count: converted.length, dateBasis: '付款日期', drill },
      ],
      convertedAmount: totalOf(converted),
      metricsBasis: METRICS_BASIS,
    };
  },

  'GET /api/operations/conversions'(call) {
    const all = conversions(viewersQuestion(call));
    const page = listPage(call, all, (sale) => ({
      ...saleToWire(sale),
      trialId: sale.trial.id,
      amount: sale.amount,
      paidAt: isoText(sale.payment.paidAt),
      channelName: channelName(sale.order.credit.channelId),
      inviterName: trialToWire(sale.trial).inviterName,
    }));
    // The amount covers every sale found, not just those on the requested page.
    return { ...page, amount: totalOf(all) };
  },

  'GET /api/operations/channel-performance': (call) => channelPerformance(viewersQuestion(call)),

  'GET /api/operations/channel-performance/cards'(call) {
    // New and returning customers are both listed; isNew tells them apart as 1 or 0.
    const all = cardsSold(viewersQuestion(call));
    const page = listPage(call, all, (sale) => ({
      ...saleToWire(sale),
      cardId: cardFundedBy(sale.order)?.id,
      salesAmount: sale.amount,
      boughtAt: isoText(sale.payment.paidAt),
      isNew: Number(sale.order.credit.isNew),
    }));
    return { ...page, salesAmount: totalOf(all) };
  },
};
