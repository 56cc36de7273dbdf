import { isOffline } from '@/lib/device/network';
import { useAlertQueue } from '@/lib/dialog/alerts';
import { saveActive } from '@/lib/workSession/savedWorkSession';
import { NO_CHOICE } from '@/lib/workSession/types';
import { fakeServer, gatewayError, jsonReply, noNetwork, platformReply } from '@/testing/fakeServer';

import { http } from './client';
import { sendNew, sendOnce } from './sendOnce';
import { clearSession, setSession } from './tokens';
import { forgetAllSent } from './unanswered';

jest.mock('@/lib/device/network', () => ({ isOffline: jest.fn(async () => false) }));

beforeEach(() => jest.useFakeTimers({ doNotFake: ['setImmediate'] }));
afterEach(async () => {
  jest.useRealTimers();
  await forgetAllSent();
});

/** How a request ends, with every pause and every time limit on the way run out. */
async function outcomeOf(work: Promise<unknown>) {
  const outcome = work.then(
    (reply) => reply,
    (error: Error) => `${error.name}: ${error.message}`,
  );
  await jest.runAllTimersAsync();
  return outcome;
}

/** Lets the request come to its question, and presses that button. */
async function answerQuestion(button: string) {
  await jest.runAllTimersAsync();
  const [question] = useAlertQueue.getState();
  question!.answer(question!.buttons.find(({ text }) => text === button));
}

const LOST = 'Unconfirmed: 没有收到答复，可能已经生效。请先查看结果，再决定是否重试。';

test.each([
  ['no answer', noNetwork, LOST],
  ["a gateway's page", () => gatewayError(), LOST],
  ['a connection that hangs', () => new Promise<Response>(() => {}), LOST],
  [
    "the backend's own trouble",
    () => jsonReply({ status: 1, msg: '系统繁忙' }, 500),
    /^Unconfirmed: 系统繁忙，可能/,
  ],
  ['a refusal', () => jsonReply({ status: 1, msg: '余额不足' }), 'ApiError: 余额不足'],
  ['a backend without that route', () => gatewayError(404), /^ApiError: 功能暂不可用/],
])('a change that meets %s', async (_, reply, outcome) => {
  fakeServer({ '/buy': reply });
  expect(await outcomeOf(http.post('/buy'))).toMatch(outcome);
});

test('an unanswered order is sent again only if its user says so', async () => {
  let answer: () => Response | Promise<Response> = noNetwork;
  const log = fakeServer({ '/order': () => answer() });
  const order = (court: number) =>
    http.post('/order', { court, picture: `https://files.test/${log.length}.jpg` });
  await outcomeOf(order(1));
  answer = () => platformReply('made');
  expect(await outcomeOf(order(2))).toBe('made');

  const again = order(1).catch((error: Error) => error.name);
  await answerQuestion('暂不提交');
  expect(await again).toBe('NotSentAgain');

  const meant = order(1);
  await answerQuestion('再次提交');
  expect(await meant).toBe('made');
  expect(await outcomeOf(order(1))).toBe('made');
  expect(log.map(({ body }) => body)).toMatchObject([1, 2, 1, 1].map((court) => ({ court })));
});

test('a top-up keeps its key until it has succeeded, and a later one of the same worth is its own', async () => {
  let answer: () => Response | Promise<Response> = noNetwork;
  const log = fakeServer({ '/top-up': () => answer() });
  const topUp = (amount: number) => http.post('/top-up', { amount }, { withKey: (key) => ({ amount, key }) });
  const keys = () => [...new Set(log.splice(0).map(({ body }) => (body as { key: string }).key))];

  await outcomeOf(topUp(500));
  const [first, ...others] = keys();
  expect(others).toEqual([]);
  answer = () => jsonReply({ status: 1, msg: '系统维护中' });
  await outcomeOf(topUp(500));
  answer = () => platformReply('made');
  await outcomeOf(topUp(500));
  expect(keys()).toEqual([first]);
  await outcomeOf(topUp(500));
  expect(keys()).not.toContain(first);

  answer = noNetwork;
  await outcomeOf(topUp(500));
  const [open] = keys();
  // What is said to the second does not tell what became of the first.
  answer = () => jsonReply({ status: 1, msg: '系统维护中' });
  await outcomeOf(topUp(500));
  expect(keys()).toEqual([open]);
  jest.setSystemTime(Date.now() + 3_600_000);
  answer = () => platformReply('made');
  const next = topUp(500);
  await answerQuestion('新办一笔');
  expect(await next).toBe('made');
  expect(keys()).not.toContain(open);
});

const leave = (id: number) => ({ id, title: '事假' });

test.each([
  ['its reply was lost', noNetwork, [[leave(1), leave(2)]], leave(2)],
  ['the backend ends it late', () => gatewayError(504), [[leave(1)], [leave(1), leave(2)]], leave(2)],
  ['it is not there yet, though an equal one stands', noNetwork, [[leave(1)]], LOST],
  ['it was refused', () => jsonReply({ status: 1, msg: '不能重复申请' }), [], 'ApiError: 不能重复申请'],
])('an addition is looked for when %s', async (_when, reply, looks, outcome) => {
  fakeServer({ '/leave': reply });
  const list = jest.fn(async () => (looks.length > 1 ? looks.shift()! : looks[0]!));
  list.mockResolvedValueOnce([leave(1)]);
  const sent = sendNew(
    list,
    () => http.post('/leave'),
    ([added]) => added,
  );
  expect(await outcomeOf(sent)).toEqual(outcome);
});

test('what turns out to have been made is not sent again, also from a form that was filled in anew', async () => {
  const log = fakeServer({ '/leave': noNetwork });
  let list = async () => [leave(1)];
  const file = () =>
    outcomeOf(
      sendNew(
        () => list(),
        () => http.post('/leave'),
        ([added]) => added,
      ),
    );
  expect(await file()).toBe(LOST);
  list = async () => [leave(1), leave(2)];
  expect(await file()).toEqual(leave(2));
  expect(log).toHaveLength(1);

  list = async () => [leave(1)];
  expect(await file()).toBe(LOST);
  list = async () => [leave(1), leave(2)];
  // By now it may be the next leave.
  jest.setSystemTime(Date.now() + 3_600_000);
  const later = file();
  await answerQuestion('暂不提交');
  expect(await later).toMatch('NotSentAgain');
  expect(log).toHaveLength(2);
});

test('who signs in meanwhile neither sends nor hears of what the last member began', async () => {
  await setSession('a', 'a');
  const log = fakeServer({ '/post': noNetwork });
  const nextMember = () => clearSession().then(() => setSession('b', 'b'));
  const looking = sendNew(
    () => nextMember().then(() => []),
    () => http.post('/post'),
    () => true,
  );
  expect(await outcomeOf(looking)).toMatch('SenderGone');
  expect(log).toEqual([]);

  const late = sendOnce(
    () => http.post('/post'),
    () => nextMember().then(() => true),
  );
  expect(await outcomeOf(late)).toMatch('SenderGone');
});

test('a look-up does not go on in the store that is chosen meanwhile', async () => {
  fakeServer({ '/leave': noNetwork });
  const choose = (stadiumId: number) => saveActive({ ...NO_CHOICE, stadiumId });
  await choose(1);
  const find = jest.fn(() => choose(2).then(() => true));
  expect(await outcomeOf(sendOnce(() => http.post('/leave'), find))).toBe(LOST);
  expect(find).toHaveBeenCalledTimes(1);
});

test('a phone that knows it is offline sends nothing', async () => {
  jest.mocked(isOffline).mockResolvedValueOnce(true);
  const log = fakeServer({});
  expect(await outcomeOf(http.del('/note'))).toBe('Error: 当前没有网络，请联网后重试');
  expect(log).toEqual([]);
});
