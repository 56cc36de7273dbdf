/*
 * Checks that tags are not written once staff have moved to another store, post or business while
 * the member's present tags were still being read. The read is held open, the switch is made, and
 * only then is the reply let go.
 */
import { useWorkStore } from '@/lib/workSession/workStore';
import { deferred } from '@/testing/deferred';
import { fakeServer } from '@/testing/fakeServer';
import { account, merchantReply, signInAsStaff } from '@/testing/merchant';

import { saveMember } from './saveMember';

const work = useWorkStore.getState;
const PATH = '/api/crm/members/7/tags';

// The last column says whether the choice leaves the place where saving began; choosing store 10
// again does not.
it.each([
  ['another store', () => work().selectStadium(11), true],
  ['another post', () => work().selectWorkspace('advisor'), true],
  ['another business', () => work().selectBusiness(2), true],
  ['the same store again', () => work().selectStadium(10), false],
])('after a switch to %s while the tags are read, they are saved only there', async (_, choose, hasLeft) => {
  await signInAsStaff(account(1), account(2));
  const reply = deferred<Response>();
  const sent = fakeServer({ [PATH]: ({ method }) => (method === 'GET' ? reply.promise : merchantReply()) });
  // The patch is empty, so the tags alone decide the result.
  const saving = saveMember(7, { patch: {}, tagIds: [1, 2] }, [1]);
  await choose();
  reply.resolve(merchantReply([{ id: 1 }]));
  const refusal = '会员标签没有保存：工作身份或门店已切换，请切换回去再提交';
  expect(await saving).toMatchObject({ isComplete: !hasLeft, message: hasLeft ? refusal : '' });
  // The message alone would not prove that nothing was written, so the requests other than reads
  // are counted too.
  expect(sent.filter(({ method }) => method !== 'GET')).toHaveLength(hasLeft ? 0 : 1);
});
