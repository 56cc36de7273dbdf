/*
 * Checks that an invite credits its advisor only when its signature, expiry and target all hold.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';

import { STORE } from '../../core/cast.ts';
import { seedCore } from '../../core/seed.ts';
import { Input } from '../../http/Input.ts';
import { creditOfInvite, signInvite } from './invites.ts';

// Signing looks up the store, so the seed must come first.
seedCore();

test('an invite counts only unchanged, in time, and for its own item', () => {
  const lesson = { type: 'course', stadiumId: STORE.chaoyang, id: 5 } as const;
  const advisorOf = (token?: string) => creditOfInvite(new Input({ invite_token: token }), lesson).advisorId;
  const genuine = signInvite(lesson, 17);
  // Advisor 18's content with the signature part from advisor 17's token.
  const forged = `${signInvite(lesson, 18).split('.')[0]}.${genuine.split('.')[1]}`;

  assert.equal(advisorOf(), undefined);
  assert.equal(advisorOf(genuine), 17);
  // A life of 0 expires at once, because the expiry must lie strictly after now.
  for (const token of [forged, 'nonsense', signInvite(lesson, 17, 0), signInvite({ ...lesson, id: 6 }, 17)]) {
    assert.throws(() => advisorOf(token), /邀约/);
  }
});
