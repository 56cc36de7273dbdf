/*
 * Lists the leads entered in a period and those due for a follow-up, and prepares a follow-up note
 * for confirmation. All of them read leads through one customers request; the due list, the note
 * and the search by name keep only those with the followed status, while the count of new leads
 * takes any status. The search by name and the question for a full phone number also serve the
 * member and selling tools.
 */
import { channels } from '../../../core/channels.ts';
import { momentOf, today } from '../../../core/clock.ts';
import { refuse } from '../../../core/refusal.ts';
import { staffName } from '../../../core/staff.ts';
import { oversees } from '../../leads/finding.ts';
import { LEAD_TYPE } from '../../leads/records.ts';
import { requireFollower } from '../../leads/routes.ts';
import { STATUS, type leadToWire } from '../../leads/wire.ts';
import type { Desk } from '../Desk.ts';
import { daysFrom, daysIn } from '../../../services/model/when.ts';
import { asksForOwn, personIn, PHONE } from '../hearing.ts';
import type { Answer, Tool } from '../records.ts';
import { unlessRefused } from '../trying.ts';
import { daysText, paragraphs, storesText, table } from '../writing.ts';

/**
 * Ten hours in minutes, 600: the time of day given to the next follow-up.
 */
const FOLLOW_UP_MINUTE = 10 * 60;
/**
 * Serves as the tool's trigger, and its source is also built into the longer pattern that cuts the
 * request out of the words. A flag added here would not carry over to that one.
 */
const NOTE = /[记写加](?:录|上)?一?[条个下笔]?跟进/;

/**
 * Asks for one page of up to 9999 instead of paging through the results.
 */
const leadsFound = (desk: Desk, query: object) =>
  desk.get<{ items: ReturnType<typeof leadToWire>[] }>('/api/crm/customers', { ...query, pageSize: 9999 })
    .items;

/** Those that the asker reaches and that somebody follows. */
const followedLeads = (desk: Desk, query: object) =>
  leadsFound(desk, query).filter(({ status }) => status === STATUS.followed);

/** The leads of that name; none for staff who may not see leads. */
export const leadsCalled = (desk: Desk, keyword: string) =>
  unlessRefused(() => followedLeads(desk, { keyword })) ?? [];

/** For managers this means their stores' leads, unless they ask for their own. */
function whoseLeads(desk: Desk, words: string) {
  // Besides the scope this settles the wording, the page to open and, through isOwn, whether an
  // advisor column is needed.
  if (!oversees(desk.acting) || asksForOwn(words)) {
    return { isOwn: true, whose: '你', scope: { scope: 'mine' }, navigate: '/customers?scope=mine' };
  }
  const some = desk.storesIn(words);
  const scope = { stadiumId: some.map(({ id }) => id) };
  return { isOwn: false, whose: storesText(some), scope, navigate: '/customers' };
}

/**
 * Waits for a phone number, since the name alone has not told the people apart.
 */
export const whichOne = (who: string, count: number): Answer => ({
  text: `和「${who}」对得上的有 ${count} 位，请告诉我完整的手机号。`,
  awaits: PHONE,
});

/**
 * The lookahead leaves sentences that go on to mention 跟进 to the other tools.
 */
export const newLeads: Tool = {
  key: 'list_new_customers',
  label: '查询客资',
  kind: 'read',
  hears: /新.{0,5}客(?!.*跟进)|客资.{0,3}新增/,
  run(desk, words) {
    const days = daysIn(words, 'back') ?? daysFrom(today());
    const { isOwn, whose, scope, navigate } = whoseLeads(desk, words);
    const entered = leadsFound(desk, { ...scope, ...days, leadType: LEAD_TYPE.new });
    return {
      navigate,
      text: paragraphs(
        `${daysText(days)}${whose}新增 **${entered.length}** 条客资。`,
        table(
          entered.map((lead) => ({
            客资: lead.name,
            手机号: lead.phone,
            渠道: channels.get(lead.channel ?? 0)?.name ?? '',
            顾问: isOwn ? undefined : staffName(lead.advisorId),
          })),
        ),
      ),
    };
  },
};

export const dueLeads: Tool = {
  key: 'list_due_customers',
  label: '查询客资',
  kind: 'read',
  hears: /跟进|客资|回访|联系谁|打电话/,
  suggestion: '今天有哪些客资要跟进',
  run(desk, words) {
    // Only the end of the period is used. Without a lower bound, a lead that was due on the 7th
    // still appears when the question on the 10th is about today.
    const { dateEnd } = daysIn(words) ?? daysFrom(today());
    const { isOwn, whose, scope, navigate } = whoseLeads(desk, words);
    const due = followedLeads(desk, { ...scope, nextFollowEnd: dateEnd }).toSorted(
      (a, b) => Number(a.nextFollowAt) - Number(b.nextFollowAt),
    );
    const overdue = due.filter(({ overdueDays }) => overdueDays > 0).length;
    return {
      navigate,
      text: paragraphs(
        `到 ${daysText(daysFrom(dateEnd))}为止，${whose}有 **${due.length}** 条客资要跟进${overdue ? `，其中 **${overdue}** 条已逾期` : ''}。`,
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
  ability: '记跟进',
  hears: NOTE,
  run(desk, words) {
    requireFollower(desk.call());
    // The note stands after the request or in front of it.
    const [request = ''] = new RegExp(`[^，,。;；:：\\n]*${NOTE.source}(?:记录)?`).exec(words) ?? [];
    // 「给小王记一条跟进：想来体验」 loses 「给小王记一条跟进」 and then the colon, which leaves 「想来体验」. Trimming both ends
    // also covers a note that stands in front of the request.
    const content = words.replace(request, '').replace(/^[，,。:：\s]+|[，,:：\s]+$/g, '');
    const who = personIn(request, /[给为](.+?)(?:添加|[记写加])/);
    if (!who) {
      return { text: '请说明给谁记、记什么，比如「给 138… 记一条跟进：想带孩子来体验，周三再联系」。' };
    }
    // A reply that starts with 取消, 算了, 不用 or 不要 is not taken as the note.
    if (!content) return { text: `要给「${who}」记什么？`, awaits: /^(?!取消|算了|不[用要])./ };
    // Does not go through leadsCalled, which would turn a refusal into an empty list and make it
    // look like a name without a match.
    const found = followedLeads(desk, { keyword: who });
    const [lead = refuse(`你能跟进的客资里没有「${who}」`)] = found;
    if (found.length > 1) return whichOne(who, found.length);

    // Only a day in the last clause says when to call again; an earlier one belongs to the note.
    const lastClause = content.split(/[,，;；。]/).findLast(Boolean) ?? '';
    const named = unlessRefused(() => daysIn(lastClause))?.dateStart;
    // The next call has to fall after today; with no day named, or one that is today or past, it
    // is set for tomorrow.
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
