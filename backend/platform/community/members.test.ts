/*
 * Checks over the HTTP routes how follows and blocks act on each other, and what a profile shows
 * to strangers. The helpers name the acting person first and the target second. Each test changes
 * stored data step by step, so its assertions depend on the order of the calls before them.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { PEOPLE, type Person } from '../../core/cast.ts';
import { connect } from '../../testing/connect.ts';

const { regular, rival, newcomer } = PEOPLE;
const MEMBERS = '/v1/platform/community/members';
const MATCH_PROFILE = '/v1/platform/member/match_profile';

/**
 * Without a viewer the request is made as a guest.
 */
const pageOf = (person: Person, viewer?: Person) => connect(viewer)(`GET ${MEMBERS}/${person.id}/profile`);
const act = (person: Person, action: string, other: Person) =>
  connect(person)(`POST ${MEMBERS}/${other.id}/${action}`);
const search = async (viewer: Person, { name }: Person) =>
  (await connect(viewer)<{ items: unknown[] }>(`GET ${MEMBERS}/search?keyword=${name}`)).items.length;

test('a block ends the follows of both, and holds until it is lifted', async () => {
  await assert.rejects(act(newcomer, 'follow', newcomer), /自己/);
  assert.deepEqual(await act(newcomer, 'follow', rival), { active: true });
  await act(rival, 'follow', newcomer);
  // Both follow each other by now, so each count is 1 before the block has to bring it to 0.
  assert.partialDeepStrictEqual(await pageOf(newcomer, rival), {
    member: { followed: true, follower_count: 1, following_count: 1 },
  });

  await act(rival, 'block', newcomer);
  assert.partialDeepStrictEqual(await pageOf(newcomer, rival), {
    member: { followed: false, follower_count: 0, following_count: 0 },
    blocked: true,
  });
  await assert.rejects(act(newcomer, 'follow', rival), /无法关注/);
  // The blocked newcomer cannot find the rival, but the rival still finds the newcomer and can
  // undo the block.
  assert.deepEqual([await search(newcomer, rival), await search(rival, newcomer)], [0, 1]);

  await act(rival, 'unblock', newcomer);
  // Following is a toggle, so `active: true` also proves that the old follow did not return with
  // the unblocking; had it done so, this call would have ended it.
  assert.deepEqual(await act(newcomer, 'follow', rival), { active: true });
  assert.deepEqual(await act(newcomer, 'follow', rival), { active: false });
});

test('a saved bio and sports show to guests; the phone number and the home never do', async () => {
  const member = connect(regular);
  const cycling = { sport_type_id: 31, sport_name: '骑行', level: 2 };
  await assert.rejects(member(`PATCH ${MATCH_PROFILE}`, { sports: [cycling, cycling] }), /重复/);
  await member(`PATCH ${MATCH_PROFILE}`, { bio: '改骑车了', sports: [cycling] });
  // The owner does see the home area, which shows that it is stored and that its absence from the
  // guest's page below means something.
  assert.partialDeepStrictEqual(await member(`GET ${MATCH_PROFILE}`), { profile: { home_area: '朝阳区' } });

  const page = await pageOf(regular);
  assert.partialDeepStrictEqual(page, {
    member: { bio: '改骑车了' },
    sports: [{ sport_name: '骑行', level: 2 }],
  });
  // The whole reply is searched as text, so a leak under any field name would be caught.
  assert.doesNotMatch(JSON.stringify(page), new RegExp(`${regular.phone}|朝阳`));
});
