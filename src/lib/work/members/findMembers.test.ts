import { fakeServer } from '@/testing/fakeServer';
import { account, merchantReply, signInAsStaff } from '@/testing/merchant';

import { findMembers } from './findMembers';

const PHONE = '13800000001';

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

  expect(await findMembers(PHONE)).toMatchObject(
    why ? { members: [], notice: expect.stringContaining(why) } : { members: [{ id: 1 }], notice: null },
  );
});
