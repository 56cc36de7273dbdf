/*
 * Exercises member chat through its HTTP routes, with one connection for each person. The first
 * test is a single story in which every step builds on the messages left by the one before, so its
 * order matters. The second sets a block directly and checks sending from both ends.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';

import { CROWD, PEOPLE, type Person } from '../../core/cast.ts';
import { MINUTE, moveClock } from '../../core/clock.ts';
import { connect } from '../../testing/connect.ts';
import { block } from '../community/relations.ts';

const BASE = '/v1/platform/message/member_chat';

/**
 * One person's view of the chat with `peer`; two mirrored sides make a conversation.
 */
function side(me: Person, peer: Person) {
  const call = connect(me);
  const post = (action: string, body: object = {}) =>
    call<{ id: number }>(`POST ${BASE}/${action}`, { peer_member_id: peer.id, ...body });
  return {
    post,
    markRead: () => call('POST /v1/platform/message/mark_read', { scope: 'member', peer_member_id: peer.id }),
    async sees() {
      type Row = { peer_member_id: number; unread_count: number; last_message: string };
      const { list } = await call<{ list: Row[] }>(`GET ${BASE}/list`);
      // Without a row for the peer, both values come back undefined instead of failing here.
      const row = list.find((other) => other.peer_member_id === peer.id);
      return [row?.unread_count, row?.last_message];
    },
  };
}

test('reading, deleting and clearing concern one side; a recall both, and only for two minutes', async () => {
  const an = side(PEOPLE.newcomer, PEOPLE.rival);
  const zhou = side(PEOPLE.rival, PEOPLE.newcomer);
  const text = await an.post('send', { content: '在吗' });
  const voice = await an.post('send', { content: '3', media_url: '/files/a.wav' });
  // Sending leaves the sender's own unread count at 0, and a voice message is previewed by a
  // label, not by its content.
  assert.deepEqual(
    [await an.sees(), await zhou.sees()],
    [
      [0, '[语音]'],
      [2, '[语音]'],
    ],
  );

  // Only the sender can recall; to the receiver the message is reported as not found.
  await assert.rejects(zhou.post('recall', { message_id: voice.id }), /消息不存在/);
  await an.post('recall', { message_id: voice.id });
  // The recall lowers the unread count from 2 to 1 and leaves a notice as the last message.
  assert.deepEqual(await zhou.sees(), [1, '对方撤回了一条消息']);
  // Puts the text message past the two-minute limit.
  moveClock(3 * MINUTE);
  await assert.rejects(an.post('recall', { message_id: text.id }), /不能撤回/);

  // Someone outside the conversation cannot delete its messages.
  await assert.rejects(side(PEOPLE.regular, PEOPLE.rival).post('delete_message', { message_id: text.id }));
  // Deleting the notice makes the earlier text the last message again, and it survives on this
  // side when the other side clears the chat.
  await zhou.post('delete_message', { message_id: voice.id });
  await zhou.markRead();
  await an.post('clear');
  assert.deepEqual(
    [await an.sees(), await zhou.sees()],
    [
      [0, ''],
      [0, '在吗'],
    ],
  );
});

test('a block stops messages both ways', async () => {
  const [a, b] = CROWD as [Person, Person];
  // Only one of them blocks, yet both are refused, each with a different message.
  block(a.id, b.id);
  await assert.rejects(side(a, b).post('send', { content: '你好' }), /你已拉黑对方/);
  await assert.rejects(side(b, a).post('send', { content: '你好' }), /无法接收/);
});
