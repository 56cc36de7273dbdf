import assert from 'node:assert/strict';
import { test } from 'node:test';

import { noticesOf, notifyMember } from './memberNotices.ts';

test('a member is told of a like once, of every comment, and never of what they did themselves', () => {
  for (const actorId of [1, 2, 2]) {
    notifyMember(1, { action: 'like', actorId, postId: 7 });
    notifyMember(1, { action: 'comment', actorId, postId: 7, content: '好球' });
  }
  notifyMember(1, { action: 'favorite', actorId: 2, postId: 7 });
  const told = (category: 'reactions' | 'comments') =>
    noticesOf(1, category).map(({ action, actorId }) => `${action} ${actorId}`);
  assert.deepEqual(told('reactions'), ['favorite 2', 'like 2']);
  assert.deepEqual(told('comments'), ['comment 2', 'comment 2']);
});
