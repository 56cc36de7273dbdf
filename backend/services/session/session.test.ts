/*
 * Tests sign-in codes, the sessions that a password change ends, and the names that staff see,
 * mostly through the HTTP routes. Sessions and files are also opened directly in the core modules,
 * whose state the backend shares with the test.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';

import { PEOPLE, STORE } from '../../core/cast.ts';
import { MINUTE, moveClock } from '../../core/clock.ts';
import { openMemberFile } from '../../core/memberFiles.ts';
import { addMember } from '../../core/people.ts';
import { memberSessions, staffSessions } from '../../core/tokens.ts';
import { settings } from '../../settings.ts';
import { connect } from '../../testing/connect.ts';

const guest = connect();

test('a code is good once, for a while, and for its own purpose', async () => {
  const { phone } = PEOPLE.regular;
  const login = () => guest('POST /v1/platform/auth/login?method=sms', { phone, code: settings.smsCode });
  const askForCode = () => guest(`GET /v1/platform/auth/sms?phone=${phone}`);

  // A code sent for `reset` must not open a login: codes are kept by purpose and phone together.
  await guest('POST /v1/platform/auth/password/sms', { phone });
  await assert.rejects(login, /请先获取验证码/);
  await askForCode();
  // A code lives 5 minutes, so after 6 it is refused as expired, not as missing.
  moveClock(6 * MINUTE);
  await assert.rejects(login, /验证码已过期/);
  await askForCode();
  assert.equal((await login()).is_new_user, false);
  // The successful login deleted the entry, so the answer is the same as if no code had been sent.
  await assert.rejects(login, /请先获取验证码/);
});

test('a new password ends every session of its member but the one that set it', async () => {
  const { id } = PEOPLE.owner;
  const here = memberSessions.open(id);
  const elsewhere = memberSessions.open(id);
  const stranger = memberSessions.open(PEOPLE.rival.id);
  // The kept refresh token spares a member session only, so this one has to end as well.
  const asStaff = staffSessions.open({ memberId: id, staffId: 1 });

  await connect(PEOPLE.owner)('POST /v1/user/password', {
    old_password: settings.seedPassword,
    new_password: 'Another#1',
    refresh_token: here.refreshToken,
  });

  const owners = [here, elsewhere, stranger].map((pair) => memberSessions.ownerOf(pair.accessToken));
  assert.deepEqual(owners, [id, undefined, PEOPLE.rival.id]);
  assert.equal(staffSessions.ownerOf(asStaff.accessToken), undefined);
});

test('staff see the name that a new member chooses, unless they have entered one', async () => {
  for (const [own, read] of [
    [undefined, '晚风'],
    ['陈思', '陈思'],
  ]) {
    const member = addMember({ phone: '13912340001' });
    // With no name of its own, the file follows the nickname; a name entered by staff stays.
    const file = openMemberFile(member.id, STORE.chaoyang, { name: own });
    await connect({ ...PEOPLE.newcomer, id: member.id })('POST /v1/platform/member/profile', {
      nickname: '晚风',
    });
    assert.equal(file.name, read);
  }
});
