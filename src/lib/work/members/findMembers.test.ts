/*
 * Runs the member search against a fake server to check which rows come back and which notice
 * stands in for a row.
 */
import { fakeServer } from '@/testing/fakeServer';
import { account, merchantReply, signInAsStaff } from '@/testing/merchant';

import { findMembers } from './findMembers';

const PHONE = '13800000001';

// The last case sets both flags: ownership is tested first, so the notice names the advisor and
// not the store.
it.each([
  [{}, null],
  [{ status: 2 }, '会员已停用'],
  [{ outOfScope: true }, '会员不在当前门店范围'],
  [{ outOfOwnership: true, outOfScope: true, advisorName: '郑凯' }, '已注册（小雨），归属销售：郑凯'],
])('lists a member found by phone alone, or says why not: %j', async (fields, why) => {
  await signInAsStaff(account(1));
  fakeServer({
    '/api/members': () => merchantReply([]),
    '/api/members/lookup-by-phone': () =>
      merchantReply({ id: 1, phone: PHONE, nickname: '小雨', status: 1, ...fields }),
  });

  expect(await findMembers(PHONE, false, 'store')).toMatchObject(
    why ? { rows: [], notice: expect.stringContaining(why) } : { rows: [{ id: 1 }], notice: null },
  );
});

// Lead 11 shares the member's phone and 12 is linked to member 1, so both drop out. 13 has no
// member and is added; 14 belongs to the unlisted member 9 and is added in sales alone. Lead rows
// have id 0.
it.each([
  ['sales', [1, 0, 0]],
  ['store', [1, 0]],
] as const)('a sale in the %s portal adds the leads that are somebody else', async (portal, ids) => {
  await signInAsStaff(account(1));
  fakeServer({
    '/api/members/transaction-search': () => merchantReply([{ id: 1, phone: PHONE, status: 1 }]),
    '/api/crm/customers/card-options': () =>
      merchantReply([
        { customerId: 11, phone: PHONE },
        { customerId: 12, phone: '13800000002', memberId: 1 },
        { customerId: 13, phone: '13800000003' },
        { customerId: 14, phone: '13800000004', memberId: 9 },
      ]),
  });

  expect((await findMembers('138', true, portal)).rows.map(({ id }) => id)).toEqual(ids);
});
