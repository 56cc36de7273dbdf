/*
 * Tests how requests are read and answered, from the scope of a staff list to the matching of
 * routes and the replay of repeated requests. The first two tests build a Call directly and need
 * no app; the others send requests through a small app of their own, made by createApp with one or
 * two routes. No port is opened, as Hono answers app.request within the process.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { setImmediate } from 'node:timers/promises';

import { PEOPLE, STORE, type Person } from '../core/cast.ts';
import { momentOf } from '../core/clock.ts';
import { staffHeaders } from '../testing/connect.ts';
import { createApp } from './createApp.ts';
import { scopeOf } from './scope.ts';
import { Call } from './subject.ts';

const { chaoyang, haidian, wangjing, xuhui, closed, fengtai } = STORE;

function scopeFor(person: Person, query: string) {
  const request = new Request(`http://stand-in/api/list?${query}`, { headers: staffHeaders(person) });
  return scopeOf(new Call(request));
}

test("a list covers the stores that are asked for, as far as they are the caller's", () => {
  // Naming only a store that is not theirs gives an empty list, never all of their own. The
  // manager's default is a single store, yet a filter can reach haidian, which is also theirs.
  const cases: [Person, query: string, storeIds: number[]][] = [
    [PEOPLE.finance, '', [chaoyang, haidian, wangjing, xuhui, closed]],
    [PEOPLE.finance, `stadiumId=${chaoyang},${xuhui}`, [chaoyang, xuhui]],
    [PEOPLE.finance, `stadiumIds=${haidian},${fengtai}`, [haidian]],
    [PEOPLE.finance, `stadiumId=${fengtai}`, []],
    [PEOPLE.manager, '', [chaoyang]],
    [PEOPLE.manager, `stadiumId=${haidian},${wangjing}`, [haidian]],
    [PEOPLE.storeless, `stadiumId=${chaoyang}`, []],
  ];
  for (const [person, query, storeIds] of cases) {
    assert.deepEqual(scopeFor(person, query).storeIds, storeIds, query);
  }
});

test('a range of days includes both of its ends, and has to make sense', () => {
  const scope = scopeFor(PEOPLE.manager, 'dateStart=2028-02-28&dateEnd=2028-03-01');
  assert.deepEqual(scope.days(), ['2028-02-28', '2028-02-29', '2028-03-01']);
  // Tries the last millisecond before and the first moment of both 28 February and 2 March, so the
  // range runs from one midnight up to, but not including, the other.
  const edges = [momentOf('2028-02-28'), momentOf('2028-03-02')].flatMap((moment) => [moment - 1, moment]);
  assert.deepEqual(
    edges.map((moment) => scope.covers(chaoyang, moment)),
    [false, true, true, false],
  );

  // 2027 has no 29 February, the second range runs backwards, and the third has no end.
  const faults: [query: string, words: RegExp][] = [
    ['date=2027-02-29', /格式/],
    ['dateStart=2028-03-02&dateEnd=2028-03-01', /不能晚于/],
    ['dateStart=2028-03-02', /请选择日期范围/],
  ];
  // days() is called inside the closure, so it does not matter whether reading the scope or
  // listing its days throws.
  for (const [query, words] of faults) assert.throws(() => scopeFor(PEOPLE.manager, query).days(), words);
});

test('the path names the record, the body keeps its own id, and a list is never read as one number', async () => {
  // The id is sent twice, 5 in the path and 9 in the body, to show that neither overwrites the
  // other.
  const app = createApp([
    {
      routes: { 'POST /api/orders/:id': (call) => [call.int('id'), call.body.int('id'), call.int('store')] },
    },
  ]);
  const post = (address: string) =>
    app.request(address, {
      method: 'POST',
      headers: { 'content-type': 'application/json' },
      body: '{"id":9}',
    });
  assert.deepEqual((await (await post('/api/orders/5?store=1')).json()).data, [5, 9, 1]);
  // A refusal under /api/ keeps its status; elsewhere a 400 would be sent as a 200.
  assert.equal((await post('/api/orders/5?store=1,2')).status, 400);
});

test('one route cannot be answered twice under two names for its parameter', () => {
  const routes = { 'GET /api/orders/:id': () => 1, 'GET /api/orders/:orderId': () => 2 };
  // The clash shows while the app is being built, before it serves a request.
  assert.throws(() => createApp([{ routes }]), /Two subjects answer/);
});

test('a request that arrives again with its key is carried out once, and nobody else gets its answer', async () => {
  let orders = 0;
  const app = createApp([
    {
      routes: {
        async 'POST /api/orders'() {
          orders += 1;
          // Taken before the pause, so that a second run could not change the number that this one
          // returns.
          const number = orders;
          // Keeps the first request unfinished for a moment, so that its twin can arrive
          // meanwhile.
          await setImmediate();
          return number;
        },
      },
    },
  ]);
  // The key is the same throughout, so only the sender, the body or the type can tell two requests
  // apart.
  const order = async (sender: string, body: string, type = 'application/json') => {
    const headers = { 'idempotency-key': 'k', authorization: sender, 'content-type': type };
    const reply = await app.request('/api/orders', { method: 'POST', headers, body });
    return (await reply.json()).data;
  };
  const form = 'multipart/form-data; boundary=';
  // The pair shares one run. The next line repeats the request after that run has ended and still
  // gets the kept answer, so the counter stays at 1.
  assert.deepEqual(await Promise.all([order('me', '{}'), order('me', '{}')]), [1, 1]);
  assert.equal(await order('me', '{}'), 1);
  assert.equal(await order('you', '{}'), 2);
  assert.equal(await order('me', '{"count":2}'), 3);
  // Forms are told apart by the boundary in their type, not by their content: a counts once for
  // both requests, and b is a new form.
  assert.equal(await order('me', '', `${form}a`), 4);
  assert.equal(await order('me', '', `${form}a`), 4);
  assert.equal(await order('me', '', `${form}b`), 5);
});
