/*
 * Follows an invite from the link to the booking against a fake backend: finding and decoding the
 * token, claiming it, and sending it along with a booking. Every test starts signed in and with no
 * invite kept, so remembering one claims it at once unless the test clears the session first.
 */
import { clearSession, setSession } from '@/lib/http/tokens';
import { deferred } from '@/testing/deferred';
import {
  fakeServer,
  gatewayError,
  jsonReply,
  noNetwork,
  platformReply,
  settle,
  unauthorized,
} from '@/testing/fakeServer';

import { claimPendingInvite, clearInvite, pendingInvite, rememberInvite, withSalesInvite } from './invites';
import { decodeInvite, inviteTokenFromUrl } from './inviteToken';

const CLAIM = '/v1/platform/share/claim';
const VENUE = { type: 'venue', stadiumId: 7, id: 7 } as const;
const PAYLOAD = { ...VENUE, businessId: 1, advisorId: 17, expires: Date.now() + 3_600_000 };

/**
 * The padding is stripped, as in a link, and `s` serves as signature because `decodeInvite` only
 * asks for a non-empty one.
 */
const tokenWith = (changes = {}) => `${btoa(JSON.stringify({ ...PAYLOAD, ...changes })).replace(/=/g, '')}.s`;
const TOKEN = tokenWith();
const refused = () => jsonReply({ status: 1, msg: '邀约已过期' });

beforeEach(() => Promise.all([clearInvite(), setSession('token', 'refresh')]));

test.each([
  ['ralvoapp://venue/7?a=1&invite_token=x.y#top', 'x.y'],
  [`wx://share?path=${encodeURIComponent('/pages/venue?id=7&invite_token=x.y')}`, 'x.y'],
  ['/?invite_token=%E0+', '%E0+'],
  ['/invite_token/x.y', null],
])('the token of %s is %s', (url, token) => expect(inviteTokenFromUrl(url)).toBe(token));

test('only a whole, well-formed token is an invite', () => {
  // Exactly 1024 characters are still accepted, and the text '12' is read as the number 12.
  expect(decodeInvite(tokenWith({ stadiumId: '12' }).padEnd(1024, 's'))).toMatchObject({ stadiumId: 12 });
  const broken = [{ type: 'coach' }, { stadiumId: 0 }, { id: 1.5 }, { advisorId: null }].map(tokenWith);
  // In turn: a wrong type or figure, one character too many, an empty signature, and a payload
  // that is not base64.
  for (const token of [...broken, TOKEN.padEnd(1025, 's'), TOKEN.slice(0, -1), '***.s']) {
    expect(decodeInvite(token)).toBeNull();
  }
});

test("a guest's invite is claimed after sign-in, once", async () => {
  const log = fakeServer({});
  await clearSession();
  await rememberInvite(TOKEN);
  expect(log).toEqual([]);
  await setSession('token', 'refresh');
  // Two claims at once and the same token remembered again must together send a single request.
  await Promise.all([claimPendingInvite(), claimPendingInvite()]);
  await rememberInvite(TOKEN);
  expect(log).toMatchObject([{ path: CLAIM, body: { invite_token: TOKEN } }]);
});

// Undefined means that the invite was dropped, false that it is kept unclaimed for another
// attempt.
test.each([
  ['a refusal', refused, undefined],
  ['a 401', unauthorized, false],
  ['no network', noNetwork, false],
  ['a gateway error', () => gatewayError(), false],
])('a claim that meets %s', async (_, reply, claimed) => {
  fakeServer({ [CLAIM]: reply });
  await rememberInvite(TOKEN);
  expect((await pendingInvite())?.claimed).toBe(claimed);
});

test('the late refusal of one invite does not drop the next', async () => {
  const late = deferred<Response>();
  const replies = [late.promise, platformReply()];
  fakeServer({ [CLAIM]: () => replies.shift() ?? noNetwork() });
  const first = rememberInvite(TOKEN);
  // Lets the first claim go out and take the late reply, so that the second invite gets the good
  // one.
  await settle();
  await rememberInvite(tokenWith({ advisorId: 12 }));
  late.resolve(refused());
  await first;
  expect(await pendingInvite()).toMatchObject({ advisorId: 12, claimed: true });
});

// `sent` lists the token passed to each attempt, and `stays` tells whether the invite is kept.
// Only a refusal that concerns the invite leads to a second attempt without it; a sold-out place
// is not tried again.
test.each([
  ['the invited item', VENUE, true, '', [TOKEN], true],
  ['another item', { ...VENUE, id: 8 }, true, '', [undefined], true],
  ['a place on the waiting list', VENUE, false, '', [undefined], true],
  ['what is sold out', VENUE, true, '场地已被预订', [TOKEN], true],
  ['with an invite that is refused', VENUE, true, '邀约已过期', [TOKEN, undefined], false],
])('booking %s', async (_, target, enabled, refusal, sent, stays) => {
  fakeServer({});
  await rememberInvite(TOKEN);
  // Refuses only when a token is given, so a repeat without one succeeds.
  const book = jest.fn(async (token?: string) => (token && refusal ? Promise.reject(new Error(refusal)) : 1));
  await withSalesInvite(target, enabled, book).catch(() => {});
  expect(book.mock.calls.map(([token]) => token)).toEqual(sent);
  expect((await pendingInvite()) !== null).toBe(stays);
});
