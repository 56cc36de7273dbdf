/*
 * Checks that an invitation whose reply was lost is not sent again on the next press, and that its
 * outcome is read from the play's invites.
 */
import { forgetAllSent } from '@/lib/http/unanswered';
import '@/testing/deviceStorage';
import { fakeServer, noNetwork, platformReply } from '@/testing/fakeServer';

import { inviteBuddy } from './userPlaySending';

const PLAY = '/v1/platform/user_group_play/7';

jest.mock('@/lib/load/sleep', () => ({ sleep: async () => {} }));

afterEach(forgetAllSent);

// Member 5 is either absent at first, which must count as 1 invited, or already listed, which must
// count as 0.
test.each([
  ['new', [], 1],
  ['an earlier one', [5], 0],
])('an invitation without an answer, pressed again, is told as %s', async (_, standing, invited) => {
  let isDown = false;
  let invitees: number[] = standing;
  const log = fakeServer({
    [`${PLAY}/invites`]: () =>
      isDown ? noNetwork() : platformReply({ items: invitees.map((id) => ({ member: { member_id: id } })) }),
    // The invitation takes effect before the connection drops, and the lookup then fails too, so
    // the first press cannot settle.
    [`${PLAY}/invite`]() {
      isDown = true;
      invitees = [5];
      return noNetwork();
    },
  });
  const press = () => inviteBuddy({ id: 7, title: '双打' }, 5);
  await expect(press()).rejects.toThrow('可能已经生效');
  isDown = false;
  expect(await press()).toMatchObject({ invited });
  expect(log.filter(({ path }) => path === `${PLAY}/invite`)).toHaveLength(1);
});
