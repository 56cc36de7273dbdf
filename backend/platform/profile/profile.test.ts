/*
 * Checks what keeps a member from closing their account, and what is left of the account
 * afterwards. The first three tests lend the newcomer a seeded tournament, play or card, expect a
 * refusal and hand it back, because all the tests work on the same records. The last one really
 * closes the account, so it has to stay at the end.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';

import { PEOPLE } from '../../core/cast.ts';
import { memberByPhone } from '../../core/people.ts';
import { connect } from '../../testing/connect.ts';
import { cardsOfMember, heldCards } from '../cards/records.ts';
import { isInUse } from '../cards/standing.ts';
import { certify } from '../community/identities.ts';
import { MEMBER_PLAY } from '../groupplay/cast.ts';
import { memberPlays } from '../groupplay/memberPlays.ts';
import { assessLevel, LEVEL_STAGE, levelOf } from '../rank/levels.ts';
import { TOURNAMENT } from '../tournament/cast.ts';
import { savedEntrants } from '../tournament/entrants.ts';
import { tournaments } from '../tournament/records.ts';

const BASE = '/v1/platform';
const CLOSE = `POST ${BASE}/member/deactivate`;
const { id, phone } = PEOPLE.newcomer;
const newcomer = connect(PEOPLE.newcomer);
const regular = connect(PEOPLE.regular);

test('the organiser of a coming tournament cannot close their account', async () => {
  const tournament = tournaments.need(TOURNAMENT.open);
  const { organizerId } = tournament;
  // The record itself is changed, so the old organiser is kept above and put back after the check.
  // Otherwise the newcomer would still be held back in the last test.
  tournament.organizerId = id;
  await assert.rejects(newcomer(CLOSE), /未完成/);
  tournament.organizerId = organizerId;
});

test('the creator of a coming play cannot close their account, even if they do not play in it', async () => {
  const play = memberPlays.need(MEMBER_PLAY.withFee);
  const { creatorId } = play;
  play.creatorId = id;
  await assert.rejects(newcomer(CLOSE), /未完成/);
  play.creatorId = creatorId;
});

test('a member whose card is not used up cannot close their account', async () => {
  const [card] = cardsOfMember(PEOPLE.regular.id).filter(isInUse);
  // Makes sure that there is a card to lend; without one the refusal below would prove nothing.
  assert.ok(card);
  heldCards.update(card, { memberId: id });
  await assert.rejects(newcomer(CLOSE), /会员卡/);
  heldCards.update(card, { memberId: PEOPLE.regular.id });
});

test('a closed account can no longer be found, followed or written to', async () => {
  const page = `${BASE}/community/members/${id}`;
  const partners = `${BASE}/tournament/${TOURNAMENT.open}/partners`;
  // From here on the newcomer leaves something in each place that is looked at after the closing:
  // a certified identity, a level, a partner post, a saved entrant and a follow.
  certify(id, 'talent');
  assessLevel(id, 30, LEVEL_STAGE.selfAssessed);
  await newcomer(`POST ${partners}`, { title: '找搭档', contact_wx: 'anran' });
  await newcomer(`POST ${BASE}/tournament/entrants`, { name: '许安然', id_card_no: '110101199801010022' });
  await newcomer(`POST ${BASE}/community/members/${PEOPLE.regular.id}/follow`, {});
  const followers = async () =>
    (
      await regular<{ member: { follower_count: number } }>(
        `GET ${BASE}/community/members/${PEOPLE.regular.id}/profile`,
      )
    ).member.follower_count;
  // Read once the newcomer's follow is in, so that the closing has to lower it by exactly one.
  const before = await followers();

  await newcomer(CLOSE);

  // Read by another member. The search asks for a part of the very name that must not turn up, and
  // the path is passed as the message so that a failure tells which list it was.
  for (const list of [
    partners,
    `${BASE}/community/talents?page_size=50`,
    `${BASE}/community/members/search?keyword=注销`,
  ]) {
    assert.doesNotMatch(JSON.stringify(await regular(`GET ${list}`)), /已注销用户/, list);
  }
  assert.equal(await followers(), before - 1);
  await assert.rejects(regular(`POST ${page}/follow`, {}), /已注销/);
  await assert.rejects(
    regular(`POST ${BASE}/message/member_chat/send`, { peer_member_id: id, content: '在吗' }),
    /已注销/,
  );
  // Each lookup should find nothing. The filter drops the empty results, so whatever remains in
  // the array is a trace that outlived the account.
  const traces = [
    levelOf(id),
    savedEntrants.find(({ memberId }) => memberId === id),
    memberByPhone(phone),
    memberByPhone(''),
  ];
  assert.deepEqual(traces.filter(Boolean), []);
});
