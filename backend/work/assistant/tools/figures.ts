// Money: the stores', an advisor's and one's own.

import { thisMonth, today } from '../../../core/clock.ts';
import { staffName } from '../../../core/staff.ts';
import type { Store } from '../../../core/stores.ts';
import { sumOf } from '../../../core/sums.ts';
import { scopeOf } from '../../../http/scope.ts';
import type { advisorReport } from '../../home/advisor/results.ts';
import type { salesToday } from '../../home/advisor/today.ts';
import type { businessReport } from '../../hq/business.ts';
import type { ownRow } from '../../payroll/wire.ts';
import { requireReport } from '../../reports/access.ts';
import type { dailyReport } from '../../reports/daily.ts';
import { netSalesByAdvisor } from '../../reports/sales.ts';
import { rateOf } from '../../targets/progress.ts';
import type { storeTargets } from '../../targets/storeRoutes.ts';
import type { Desk } from '../Desk.ts';
import { daysFrom, daysIn } from '../../../services/model/when.ts';
import { asksForOwn } from '../hearing.ts';
import type { Tool } from '../records.ts';
import { unlessRefused } from '../trying.ts';
import { branchOf, daysText, money, paragraphs, storesText, table } from '../writing.ts';

/** As the homes name them. */
const LINE_NAMES = { edu: '培训', space: '场地', play: '约球', tournament: '赛事', other: '通用及其他' };

/**
 * Words that send a question about takings straight to the daily report, without trying the
 * business report.
 */
const PAYMENT_WAY = /微信|支付宝|现金|刷卡|转账|方式/;

/**
 * Reads period and stores for both takings and sales. The caller passes the first day to use when
 * the words name no period: today for takings, the first of the month for sales.
 */
function asked(desk: Desk, words: string, usualStart: string) {
  const { dateStart, dateEnd } = daysIn(words, 'back') ?? daysFrom(usualStart, today());
  // A period that has begun but not ended stops at today: on the 10th, the 1st to the 31st becomes
  // the 1st to the 10th. One that lies wholly in the future keeps its own end.
  const days = daysFrom(dateStart, dateStart <= today() && today() < dateEnd ? today() : dateEnd);
  const some = desk.storesIn(words);
  return {
    days,
    some,
    query: { ...days, stadiumId: some.map(({ id }) => id) },
    heading: `${storesText(some)} ${daysText(days)}`,
  };
}

/**
 * Tries the business report first and falls back to the daily report. With the business report it
 * answers for one line of business if the words name it, otherwise with totals and a table.
 */
export const takings: Tool = {
  key: 'business_report',
  label: '查询营收',
  kind: 'read',
  hears: /营收|收入|营业|流水|收款|收了|实收|现金|确消|日报|经营|生意|赚|退款|退了|[里天周月]怎么样/,
  suggestion: '今天收了多少钱',
  run(desk, words) {
    const { days, some, query, heading } = asked(desk, words, today());
    // Takes the scope as a parameter because it serves twice: once for all the stores together,
    // and once for each store when they are compared.
    const reportOf = (scope: object) =>
      desk.get<ReturnType<typeof businessReport>>('/api/reports/business', scope);
    // Undefined either because the words ask about ways of payment or because the report was
    // refused; both cases go on to the daily report. That second request is not wrapped, so a
    // refusal there is not turned into an answer here.
    const report = PAYMENT_WAY.test(words) ? undefined : unlessRefused(() => reportOf(query));
    // The daily report alone goes by ways of payment, and is all that a front desk may read.
    if (!report) {
      const { totals, rows } = desk.get<ReturnType<typeof dailyReport>>('/api/finance/daily-report', query);
      const ways = rows.map(({ name, sellerName, total }) => ({
        收款方式: name,
        金额: money(total),
        收款主体: sellerName ?? '',
      }));
      return { text: paragraphs(`${heading}收款 **${money(totals.total)}**。`, table(ways)) };
    }
    const { revenue, receiptCount, refund, net, consumeTotal, byBusinessLine } = report;
    // The first line in the report's order whose Chinese name occurs in the words wins, and the
    // answer then covers that line alone.
    const named = byBusinessLine.find(({ type }) => words.includes(LINE_NAMES[type]));
    if (named) {
      const { type, amount, count } = named;
      return {
        text: `${heading}${LINE_NAMES[type]}收款 **${money(amount)}**，共 ${count} 笔；退款 ${money(named.refund)}。`,
      };
    }
    // Lines with neither takings nor refunds are left out; one with refunds only stays.
    const lines = byBusinessLine
      .filter((line) => line.amount || line.refund)
      .map((line) => ({ 业务: LINE_NAMES[line.type], 收款: money(line.amount), 退款: money(line.refund) }));
    // A function rather than a list, so that the extra request for each store is made only when
    // the words ask for a comparison. Sorting comes before money() turns the figures into text.
    const byStore = () =>
      some
        .map((store) => ({ store, ...reportOf({ ...days, stadiumId: store.id }) }))
        .sort((a, b) => b.revenue - a.revenue)
        .map((own) => ({ 门店: branchOf(own.store), 收款: money(own.revenue), 退款: money(own.refund) }));
    return {
      navigate: desk.acting.portal === 'hq' ? '/finance' : undefined,
      text: paragraphs(
        `${heading}收款 **${money(revenue)}**，共 ${receiptCount} 笔。`,
        `- 退款：${money(refund)}\n- 净收款：${money(net)}\n- 确消：${money(consumeTotal)}`,
        table(some.length > 1 && /各|每家|哪[家个]/.test(words) ? byStore() : lines),
      ),
    };
  },
};

export const sales: Tool = {
  key: 'sales_report',
  label: '查询业绩',
  kind: 'read',
  hears: /业绩|销售额|卖了多少|卖[得的]最|销冠|销售排/,
  suggestion: '本月业绩怎么样',
  run(desk, words) {
    const { days, query, heading } = asked(desk, words, `${thisMonth()}-01`);
    // In the sales portal the answer is about the asker, whatever else the words name; elsewhere
    // only if they ask for their own. The request carries the days but no stores.
    if (desk.acting.portal === 'sales' || asksForOwn(words)) {
      const [own] = desk.get<ReturnType<typeof advisorReport>>('/api/reports/advisor', days);
      return {
        text: `${daysText(days)}，你的净业绩是 **${money(own?.netSales ?? 0)}**。`,
        navigate: '/sales-console',
      };
    }
    const call = desk.call(query);
    // Managers have no advisors' report, but see the same figures beside the sales targets.
    if (desk.acting.role !== 'manager') requireReport(call, 'advisor');
    const named = desk.colleaguesIn(words);
    // Names in the words narrow the ranking, and the total in the heading is summed from what
    // remains: with two advisors named at 300 and 200, it shows 500. An id without a staff name is
    // shown as 自助 / 未分配.
    const ranking = [...netSalesByAdvisor(scopeOf(call))]
      .filter(([id]) => named.length === 0 || named.some((staff) => staff.id === id))
      .toSorted(([, a], [, b]) => b - a);
    return {
      text: paragraphs(
        `${heading}${named.map(({ name }) => name).join('、')}净业绩合计 **${money(sumOf(ranking, ([, amount]) => amount))}**。`,
        table(
          ranking.map(([id, amount]) => ({ 顾问: staffName(id) || '自助 / 未分配', 净业绩: money(amount) })),
        ),
      ),
    };
  },
};

/**
 * The common shape of a store's and an advisor's targets, so that one table can show both. The
 * amount done may exceed the goal.
 */
interface Progress {
  what: string;
  done: number;
  goal: number;
}

/**
 * Looks at the current month, whatever period the words name. A store gives up to two entries, for
 * revenue and for consumption; a goal of zero counts as not set and is dropped, which also keeps
 * it out of the rate worked out later.
 */
const storeProgress = (desk: Desk, some: Store[]): Progress[] =>
  desk
    .get<ReturnType<typeof storeTargets>>('/api/workbench/store-targets', { month: thisMonth() })
    .stores.filter(({ stadiumId }) => some.some(({ id }) => id === stadiumId))
    .flatMap((store) => [
      { what: `${branchOf(store)}营收`, done: store.revenue, goal: store.revenueTarget },
      { what: `${branchOf(store)}确消`, done: store.consume, goal: store.consumeTarget },
    ])
    .filter(({ goal }) => goal > 0);

/**
 * The sales portal's counterpart to storeProgress: one entry for each monthly target in the
 * asker's own report, labelled with its store.
 */
const ownProgress = (desk: Desk): Progress[] =>
  desk.get<ReturnType<typeof salesToday>>('/api/reports/sales-today').monthlyTargets.map((target) => ({
    what: `${branchOf({ name: target.stadiumName })}净销售`,
    done: target.completedAmount,
    goal: target.targetAmount,
  }));

export const targetProgress: Tool = {
  key: 'target_progress',
  label: '查询目标',
  kind: 'read',
  hears: /目标|达标|完成率/,
  suggestion: '本月目标完成了多少',
  run(desk, words) {
    const found =
      desk.acting.portal === 'sales' ? ownProgress(desk) : storeProgress(desk, desk.storesIn(words));
    // What is left never goes below zero: 120 done of a goal of 100 shows 0 left, while the rate
    // is still worked out from the full 120.
    const rows = found.map(({ what, done, goal }) => ({
      目标: what,
      完成率: `${rateOf(done, goal)}%`,
      已完成: money(done),
      还差: money(Math.max(0, goal - done)),
    }));
    return { text: rows.length > 0 ? paragraphs('本月目标的进度：', table(rows)) : '本月还没有设目标。' };
  },
};

/**
 * Takes no words at all, so naming a colleague changes nothing; the reply says that only one's own
 * payslips can be looked up.
 */
export const ownPay: Tool = {
  key: 'my_payslips',
  label: '查询工资条',
  kind: 'read',
  hears: /工资|薪资|薪水/,
  suggestion: '我的工资条',
  run(desk) {
    const rows = desk
      .get<ReturnType<typeof ownRow>[]>('/api/salary/records/mine')
      .map(({ period, net }) => ({ 月份: period, 实发: money(net) }));
    return {
      navigate: '/salary-records',
      text:
        rows.length > 0
          ? paragraphs(`我只能查你本人的工资条，目前有 **${rows.length}** 张。`, table(rows))
          : '我只能查你本人的工资条，你还没有工资条。',
    };
  },
};
