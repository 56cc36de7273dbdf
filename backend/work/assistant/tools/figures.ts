// Money: the stores', an advisor's and one's own.

import { today } from '../../../core/clock.ts';
import { staffName } from '../../../core/staff.ts';
import { sumOf } from '../../../core/sums.ts';
import { scopeOf } from '../../../http/scope.ts';
import type { businessReport } from '../../hq/business.ts';
import type { ownRow } from '../../payroll/wire.ts';
import { requireReport } from '../../reports/access.ts';
import type { dailyReport } from '../../reports/daily.ts';
import { netSalesByAdvisor } from '../../reports/sales.ts';
import type { Desk } from '../Desk.ts';
import { daysFrom, daysIn } from '../hearing.ts';
import type { Tool } from '../records.ts';
import { unlessRefused } from '../trying.ts';
import { daysText, money, paragraphs, storesText, table } from '../writing.ts';

const LINE_NAMES = { edu: '培训', space: '订场', play: '畅打', tournament: '赛事', other: '其他' };

function asked(desk: Desk, words: string, usualStart: string) {
  const { dateStart, dateEnd } = daysIn(words, 'back') ?? daysFrom(usualStart, today());
  const days = daysFrom(dateStart, dateStart <= today() && today() < dateEnd ? today() : dateEnd);
  const some = desk.storesIn(words);
  return {
    query: { ...days, stadiumId: some.map(({ id }) => id) },
    heading: `${storesText(some)} ${daysText(days)}`,
  };
}

export const takings: Tool = {
  key: 'business_report',
  label: '查询营收',
  kind: 'read',
  hears: /营收|收入|营业|流水|收款|收了|实收|确消|日报|经营|退了多少/,
  suggestion: '今天收了多少钱',
  run(desk, words) {
    const { query, heading } = asked(desk, words, today());
    const report = unlessRefused(() =>
      desk.get<ReturnType<typeof businessReport>>('/api/reports/business', query),
    );
    // A front desk may read the daily report alone.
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
    const lines = byBusinessLine
      .filter((line) => line.amount || line.refund)
      .map((line) => ({ 业务: LINE_NAMES[line.type], 收款: money(line.amount), 退款: money(line.refund) }));
    return {
      navigate: desk.acting.portal === 'hq' ? '/finance' : undefined,
      text: paragraphs(
        `${heading}收款 **${money(revenue)}**，共 ${receiptCount} 笔。`,
        `- 退款：${money(refund)}\n- 净收款：${money(net)}\n- 确消：${money(consumeTotal)}`,
        table(lines),
      ),
    };
  },
};

export const sales: Tool = {
  key: 'sales_report',
  label: '查询业绩',
  kind: 'read',
  hears: /业绩|销售额|卖了多少|销冠/,
  suggestion: '本月业绩怎么样',
  run(desk, words) {
    const { query, heading } = asked(desk, words, `${today().slice(0, 7)}-01`);
    const isOwn = desk.acting.portal === 'sales';
    const call = desk.call(query);
    // Managers have no advisors' report, but see the same figures beside the sales targets.
    if (desk.acting.role !== 'manager') requireReport(call, isOwn ? 'card' : 'advisor');
    const net = netSalesByAdvisor(scopeOf(call));
    if (isOwn) {
      return {
        text: `${heading}，你的净业绩是 **${money(net.get(desk.acting.staff.id) ?? 0)}**。`,
        navigate: '/sales-console',
      };
    }
    const ranking = [...net].toSorted(([, a], [, b]) => b - a);
    return {
      text: paragraphs(
        `${heading}净业绩合计 **${money(sumOf(ranking, ([, amount]) => amount))}**。`,
        table(
          ranking.map(([id, amount]) => ({ 顾问: staffName(id) || '自助 / 未分配', 净业绩: money(amount) })),
        ),
      ),
    };
  },
};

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
