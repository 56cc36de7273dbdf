/*
 * Puts questions to the assistant over its routes as various people of the cast, and holds the
 * replies against what the screens' routes and the records say. Only the first test calls the word
 * parsers directly. Questions asked by one person run on in that person's current conversation, so
 * the order of the awaited calls is part of what is tested. Writes are checked in two steps: the
 * proposal alone must change nothing, and the decision must take effect once.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';

import { PEOPLE, STORE, type Person } from '../../core/cast.ts';
import { backdated, momentOf, today } from '../../core/clock.ts';
import { orders } from '../../core/ledger.ts';
import { createApp } from '../../http/createApp.ts';
import { connectStaff, staffHeaders } from '../../testing/connect.ts';
import { LEAD } from '../leads/cast.ts';
import { followUpsOfLead } from '../leads/records.ts';
import { MEMBER } from '../members/cast.ts';
import { daysIn } from '../../services/model/when.ts';
import { hoursIn } from './hearing.ts';
import { workAssistant } from './subject.ts';
import type { messageToWire, proposalToWire, replyToWire } from './wire.ts';
import { hoursText, money } from './writing.ts';

type Reply = ReturnType<typeof replyToWire>;

const { academic, advisor, coach, configured, finance, hr, manager, owner } = PEOPLE;

/**
 * Sends no conversation id, so the words join the person's current conversation and may build on
 * its last topic.
 */
const ask = (person: Person, message: string) =>
  connectStaff(person)<Reply>('POST /api/assistant/chat', { message });

/**
 * Decides the first proposal of a reply. The person is separate from the reply, so that somebody
 * else can try to decide it.
 */
const decide = (person: Person, { messageId, proposals }: Reply, approve = true) =>
  connectStaff(person)<ReturnType<typeof proposalToWire>>('POST /api/assistant/actions/decide', {
    messageId,
    actionId: proposals?.[0]?.id,
    approve,
  });

const bootstrap = (person: Person) =>
  connectStaff(person)<{ history: ReturnType<typeof messageToWire>[]; suggestions: string[] }>(
    'GET /api/assistant/bootstrap',
  );

test('days and hours, as heard on Wednesday 4 March', () => {
  // Expected text is first day, last day and hours, with whatever was not heard left out. "周一"
  // shows the direction: on Wednesday 4 March it means 9 March by default, but 2 March when
  // looking back.
  const cases: [words: string, heard: string, looking?: 'back'][] = [
    ['今晚的3号场', '03-04 03-04 18:00-24:00'],
    ['周一 7-9 点', '03-09 03-09 07:00-09:00'],
    ['周一', '03-02 03-02', 'back'],
    ['下周三晚上七点半', '03-11 03-11 19:30-20:30'],
    ['那 9 点呢\n今晚 7 点到 8 点', '03-04 03-04 21:00-22:00'],
    ['大后天 19:00-21:00', '03-07 03-07 19:00-21:00'],
    ['1 号', '04-01 04-01'],
    ['2月14日', '02-14 02-14', 'back'],
    ['三月十二号', '03-12 03-12'],
    ['明天下午两点以后', '03-05 03-05 14:00-24:00'],
    ['上个月', '02-01 02-28', 'back'],
    ['12月', '12-01 12-31', 'back'],
    ['近 7 天', '02-26 03-04', 'back'],
    ['本周末，今天', '03-07 03-08'],
  ];
  // The clock is held still because weekdays, "近 7 天" and a date without its year all depend on
  // the present day.
  backdated(momentOf('2026-03-04', 600), () => {
    for (const [words, heard, looking] of cases) {
      const days = daysIn(words, looking);
      // Lines run from newest to oldest. In "那 9 点呢\n今晚 7 点到 8 点" the newest time wins and the
      // older one is struck out, but "今晚" stays and makes it evening: 21:00, and with no end
      // named, one hour, to 22:00.
      const hours = hoursIn(words);
      const parts = [days?.dateStart.slice(5), days?.dateEnd.slice(5), hours && hoursText(hours)];
      assert.equal(parts.filter(Boolean).join(' '), heard, words);
    }
  });
});

test('every question that staff are offered gets an answer of its own', async () => {
  // Rests on how the cast is numbered: people whose id is below the owner's are left out.
  for (const person of Object.values(PEOPLE).filter(({ id }) => id >= owner.id)) {
    const { suggestions } = await bootstrap(person);
    const tools = new Set<string | undefined>();
    for (const words of suggestions) {
      const { reply, traces } = await ask(person, words);
      assert.doesNotMatch(reply, /没听懂|办不了|NaN|undefined|null/, `${person.about}: ${words}`);
      tools.add(traces?.[0]?.tool);
    }
    // Equal sizes mean that no two suggestions were answered by the same tool. The minimum of two
    // keeps an empty list from passing.
    assert.ok(tools.size >= 2 && tools.size === suggestions.length, person.about);
  }
});

test("figures are the screens' own, and a short question varies the last", async () => {
  // The expected figure is read from the report's own route, so the test holds whatever the seeded
  // sums are.
  const takings = async (day: string) =>
    money(
      (await connectStaff(manager)<{ revenue: number }>(`GET /api/reports/business?date=${day}`)).revenue,
    );
  assert.ok((await ask(manager, '今天收了多少钱')).reply.includes(await takings(today())));
  // "那昨天呢" names only a day; that it asks about takings comes from the question before, so the two
  // must be sent in this order.
  assert.ok((await ask(manager, '那昨天呢')).reply.includes(await takings(today(-1))));
  // Its reply is not looked at: it only sets the topic in which the next question swaps the store.
  await ask(owner, '朝阳店昨天收了多少');
  assert.match((await ask(owner, '望京店呢')).reply, /^望京店/);

  const due = await connectStaff(advisor)<unknown[]>('GET /api/crm/customers/todo');
  assert.ok((await ask(advisor, '今天有哪些客资要跟进')).reply.includes(`**${due.length}** 条客资`));
});

test('what waits is what the home counts', async () => {
  const { workbench } = await connectStaff(coach)<{ workbench: { tasks: { unsigned: number } } }>(
    'GET /api/reports/coach?workbench=1',
  );
  const due = await connectStaff(advisor)<unknown[]>('GET /api/crm/customers/todo');
  const cases: [Person, string][] = [
    [coach, `待点名：**${workbench.tasks.unsigned}** 人次`],
    [advisor, `今日待跟进：**${due.length}** 人`],
    [finance, '发票待开具'],
    [manager, '卡异动待审'],
    [hr, '工资待核税前'],
  ];
  for (const [person, line] of cases) {
    assert.ok((await ask(person, '有哪些事等我处理')).reply.includes(line), person.about);
  }
});

test('a question is answered for whom and what it names', async () => {
  // Some patterns also rule things out: no table may follow the court takings, 朝阳 may not come
  // before the target of 望京店, and the greeting to HR may not mention 办卡 on any line.
  const cases: [Person, string, RegExp][] = [
    [manager, `${coach.name}明天有课吗`, /节马骁的课/],
    [manager, '马教练明天几节课', /节马骁的课/],
    [manager, '昨天微信收了多少', /\| 微信支付 \|/],
    [manager, `${advisor.name}这个月卖了多少`, /郑凯净业绩合计/],
    [manager, '今天新进了几个客资', /新增 \*\*\d+\*\* 条/],
    [manager, '海淀店今晚有场吗', /没有叫「海淀店」的门店/],
    [manager, '下下周三有场吗', /没听懂是哪一天/],
    [manager, '这个月场地收入多少', /场地收款 \*\*¥[^|]*$/],
    [owner, '哪个店今天赚得最多', /\| 门店 \| 收款/],
    [owner, '望京店本月目标', /(?<!朝阳.*)望京店营收/s],
    [manager, `${MEMBER.keen.name}的卡什么时候过期`, new RegExp(MEMBER.keen.phone)],
    [academic, '这个月我的业绩', /你的净业绩是/],
    [advisor, '离目标还差多少', /净销售 \| \d/],
    [advisor, LEAD.overdue.name, /还是客资/],
    [manager, MEMBER.keen.name, new RegExp(MEMBER.keen.phone)],
    [hr, '你好', /^你好(?!.*办卡)/s],
  ];
  for (const [person, words, answer] of cases) assert.match((await ask(person, words)).reply, answer, words);
});

test('it tells and proposes nothing beyond the rights, the stores and what it understands', async () => {
  const cases: [Person, string, RegExp][] = [
    [advisor, '今天收了多少钱', /没有操作权限/],
    [hr, `查一下 ${MEMBER.keen.phone}`, /没有操作权限/],
    [manager, '徐汇滨江店今天的营收', /无权操作该门店/],
    [advisor, `查一下 ${MEMBER.colleagues.phone}`, /没有找到/],
    [advisor, `给${MEMBER.colleagues.name}办一张 20 次卡`, /没有「/],
    [advisor, `给${LEAD.colleagues.name}记一条跟进：已联系`, /没有「/],
    [coach, `给${MEMBER.keen.name}办一张 20 次卡`, /没有操作权限/],
    [advisor, '把明天 7 点的 1号场锁上', /没有操作权限/],
    [manager, `给${MEMBER.keen.name}办一张 20 次的畅打次卡`, /没有这个规格/],
    [manager, '取消明天的课', /没听懂/],
    [advisor, `给${LEAD.overdue.name}约一节体验课`, /没听懂/],
    [configured, '今天天气怎么样', /没听懂/],
  ];
  for (const [person, words, answer] of cases) {
    // A refusal comes back as the text of an ordinary reply, so the request itself succeeds. The
    // missing proposal shows that there is nothing left to approve.
    const { reply, proposals } = await ask(person, words);
    assert.match(reply, answer, words);
    assert.equal(proposals, undefined, words);
  }
});

test('a sale is asked about, waits for its own proposer, and is made once', async () => {
  // The id that the next order will get: unchanged as long as nothing is sold, and afterwards the
  // key to find the sale.
  const before = orders.nextId;
  assert.match((await ask(advisor, '办张 10 次卡')).reply, /给谁办卡/);
  assert.match((await ask(advisor, LEAD.locked.name)).reply, /办哪一种/);
  const offer = await ask(advisor, '畅打次卡');
  // Agreeing in words carries nothing out; only the decide route does.
  assert.match((await ask(advisor, '好的')).reply, /确认执行/);
  // Messages and conversations are looked up together with their owner, so another person's are
  // answered as not found.
  await assert.rejects(decide(manager, offer), { status: 404 });
  await assert.rejects(
    connectStaff(manager)('POST /api/assistant/chat', {
      conversationId: offer.conversationId,
      message: '你好',
    }),
    { status: 404 },
  );
  assert.equal(orders.nextId, before);

  // Only the first round sells. The repeated approval and the late rejection both get the stored
  // outcome, "done", and add neither an order nor a note.
  for (const approve of [true, true, false]) {
    assert.equal((await decide(advisor, offer, approve)).status, 'done');
  }
  const { amount, state, storeId } = orders.need(before);
  assert.deepEqual([amount, state, storeId, orders.nextId], [68_000, 'unpaid', STORE.chaoyang, before + 1]);
  assert.equal((await bootstrap(advisor)).history.filter(({ role }) => role === 'note').length, 1);
});

test('a cancelled proposal stays cancelled, and one that was overtaken fails', async () => {
  const words = `给${LEAD.overdue.name}记一条跟进：今天通了电话，3 天后再联系`;
  const before = followUpsOfLead(LEAD.overdue.id).length;
  assert.match((await ask(advisor, `给${LEAD.overdue.name}记跟进`)).reply, /记什么/);
  // The assistant asked what to note down, so these words are taken as the content, although they
  // name no customer.
  assert.match((await ask(advisor, '改到下周了')).proposals?.[0]?.summary ?? '', /「改到下周了」/);
  const dropped = await ask(advisor, words);
  for (const approve of [false, true]) {
    assert.equal((await decide(advisor, dropped, approve)).status, 'rejected');
  }
  await decide(advisor, await ask(advisor, words));
  const history = followUpsOfLead(LEAD.overdue.id);
  // One more than before: neither the rejected proposal nor the one left undecided wrote a
  // follow-up.
  assert.deepEqual([history.length, history[0]?.nextFollowAt], [before + 1, momentOf(today(3), 600)]);

  const lock = `把 ${today(40)} 7-9 点的 3号场锁上，原因：换网`;
  const first = await ask(manager, lock);
  // Both can be offered because proposing locks nothing; the clash shows only when the second is
  // carried out.
  const second = await ask(manager, lock);
  assert.equal((await decide(manager, first)).status, 'done');
  const late = await decide(manager, second);
  assert.equal(late.status, 'failed');
  assert.match(late.error ?? '', /3号场/);
  // Only the court changes; day, hours and remark come from the earlier request. That topic is
  // still there because the first proposal was no longer the last message when approved, and the
  // second failed.
  const other = await ask(manager, '换成 4号场');
  assert.match(other.proposals?.[0]?.summary ?? '', /07:00-09:00 的 4号场，备注「换网」/);
  await decide(manager, other);
  // Approving the last message's proposal cleared the topic, so there is nothing left to reword.
  assert.match((await ask(manager, '换成 5号场')).reply, /没有做任何改动/);
});

test('the pieces of a stream make up its answer, and a turn that was cut off is not kept', async () => {
  const stream = (reset: boolean) =>
    createApp([workAssistant]).request('/api/assistant/chat/stream', {
      method: 'POST',
      headers: { 'content-type': 'application/json', ...staffHeaders(finance) },
      body: JSON.stringify({ message: '今天收了多少钱', reset }),
    });
  // Starts a new conversation and drops the stream before its last event, the point at which a
  // turn is stored.
  await (await stream(true)).body?.cancel();
  const events = (await (await stream(false)).text())
    .trim()
    .split('\n\n')
    .map((event) => JSON.parse(event.slice('data:'.length)));
  assert.equal(events.map(({ text }) => text ?? '').join(''), events.at(-1).result.reply);
  // One question and one answer, both from the second stream, which went on in the conversation
  // that the first had opened. A stored first turn would make it four.
  assert.equal((await bootstrap(finance)).history.length, 2);
});
