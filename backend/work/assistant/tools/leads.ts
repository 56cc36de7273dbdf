import { momentOf, today } from '../../../core/clock.ts';
import { refuse } from '../../../core/refusal.ts';
import { staffName } from '../../../core/staff.ts';
import { oversees } from '../../leads/finding.ts';
import { requireFollower } from '../../leads/routes.ts';
import { STATUS, type leadToWire } from '../../leads/wire.ts';
import type { Desk } from '../Desk.ts';
import { daysFrom, daysIn, personIn, PHONE } from '../hearing.ts';
import type { Answer, Tool } from '../records.ts';
import { daysText, paragraphs, table } from '../writing.ts';

const FOLLOW_UP_MINUTE = 10 * 60;

/** Those that the asker reaches and that somebody follows. */
export const followedLeads = (desk: Desk, query: object) =>
  desk
    .get<{ items: ReturnType<typeof leadToWire>[] }>('/api/crm/customers', { ...query, pageSize: 9999 })
    .items.filter(({ status }) => status === STATUS.followed);

export const whichOne = (who: string, count: number): Answer => ({
  text: `和「${who}」对得上的有 ${count} 位，请告诉我完整的手机号。`,
  awaits: PHONE,
});

export const dueLeads: Tool = {
  key: 'list_due_customers',
  label: '查询客资',
  kind: 'read',
  hears: /跟进|客资|回访/,
  suggestion: '今天有哪些客资要跟进',
  run(desk, words) {
    const { dateEnd } = daysIn(words) ?? daysFrom(today());
    const isOwn = !oversees(desk.acting) || /我/.test(words.replace(/[帮给]我/, ''));
    const scope = isOwn ? { scope: 'mine' } : { stadiumId: desk.storesIn(words).map(({ id }) => id) };
    const due = followedLeads(desk, { ...scope, nextFollowEnd: dateEnd }).toSorted(
      (a, b) => Number(a.nextFollowAt) - Number(b.nextFollowAt),
    );
    const overdue = due.filter(({ overdueDays }) => overdueDays > 0).length;
    return {
      navigate: isOwn ? '/customers?scope=mine' : '/customers',
      text: paragraphs(
        `到 ${daysText(daysFrom(dateEnd))}为止，${isOwn ? '你' : '门店'}有 **${due.length}** 条客资要跟进${overdue ? `，其中 **${overdue}** 条已逾期` : ''}。`,
        table(
          due.map((lead) => ({
            客资: lead.name,
            手机号: lead.phone,
            逾期: lead.overdueDays ? `${lead.overdueDays} 天` : '',
            顾问: isOwn ? undefined : staffName(lead.advisorId),
            上次跟进: lead.lastFollowContent ?? '',
          })),
        ),
      ),
    };
  },
};

export const noteFollowUp: Tool = {
  key: 'add_follow',
  label: '准备跟进记录',
  kind: 'write',
  hears: /[记写加](?:录|上)?一?[条个下笔]?跟进/,
  run(desk, words) {
    requireFollower(desk.call());
    const [, request = words, rest = ''] = /^(.*?跟进)(?:记录)?[:：,，\s]*(.*)$/s.exec(words) ?? [];
    const who = personIn(request, /[给为](.+?)(?:添加|[记写加])/);
    const content = rest.trim();
    if (!who || !content) {
      return { text: '请说明给谁记、记什么，比如「给 138… 记一条跟进：想带孩子来体验，周三再联系」。' };
    }
    const found = followedLeads(desk, { keyword: who });
    const [lead = refuse(`你能跟进的客资里没有「${who}」`)] = found;
    if (found.length > 1) return whichOne(who, found.length);

    // The day in the last clause is when to call again; an earlier one is part of the story.
    const named = daysIn(content.split(/[,，;；。]/).findLast(Boolean) ?? '')?.dateStart;
    const next = named && named > today() ? named : today(1);
    const body = { id: lead.id, content, nextFollowAt: momentOf(next, FOLLOW_UP_MINUTE) };
    return {
      text: `找到客资 **${lead.name}**，跟进记录如下，请确认：`,
      navigate: '/customers',
      action: {
        label: '记录跟进',
        summary: `给${lead.name}（${lead.phone}）记一条跟进「${content}」，下次跟进 ${daysText(daysFrom(next))}。`,
        carryOut: (at) => at.post('/api/crm/customers/:id/follows', body),
      },
    };
  },
};
