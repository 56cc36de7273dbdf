/*
 * Both clients get the same replies, though their backends word a no differently, and `isRefusal`
 * must judge them alike.
 */
import { fakeServer, gatewayError, jsonReply, noNetwork } from '@/testing/fakeServer';
import { account, signInAsStaff } from '@/testing/merchant';

import { http } from './client';
import { isRefusal } from './refusal';
import { workHttp } from './workClient';

beforeEach(() => signInAsStaff(account(1)));

describe.each([
  ['member', http.ask, { status: 1, msg: '余额不足' }],
  ['workbench', workHttp.ask, { ok: false, error: { message: '余额不足' } }],
])('the %s client', (_, ask: (path: string) => Promise<unknown>, no) => {
  // The same body is a refusal under 403 but not under 500, after which a change may still have
  // been made.
  test.each([
    ["the backend's no", () => jsonReply(no), true],
    ["the backend's no under 403", () => jsonReply(no, 403), true],
    ["the backend's own trouble", () => jsonReply(no, 500), false],
    ['a reply cut short', () => new Response('{"data":{"amo'), false],
    ["a hotspot's page", () => gatewayError(200), false],
    ["a gateway's timeout", () => gatewayError(408), false],
    ['JSON of another form', () => jsonReply({ message: 'busy' }), false],
    ['no reply', noNetwork, false],
  ])('takes %s for a refusal or not', async (_name, reply, refused) => {
    fakeServer({ '/pay': reply });
    // If `ask` succeeded by mistake, its reply would be compared with the boolean, and the test
    // would fail.
    expect(await ask('/pay').catch(isRefusal)).toBe(refused);
  });
});
