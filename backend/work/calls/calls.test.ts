/*
 * Exercises call records, their analysis and extensions through the routes, signed in as staff
 * with different reach. One test instead compares the recordings on disk with their scripts. The
 * tests rely on the seeded calls and hosts named in the cast, and some change them, so the order
 * of steps within a test matters.
 */
import assert from 'node:assert/strict';
import { statSync } from 'node:fs';
import { test } from 'node:test';

import { BUSINESS, PEOPLE, STORE } from '../../core/cast.ts';
import { DAY, momentOf, today } from '../../core/clock.ts';
import { pictureFile } from '../../core/pictures.ts';
import { staffOf } from '../../core/staff.ts';
import { connectStaff } from '../../testing/connect.ts';
import { LEAD } from '../leads/cast.ts';
import { CALL, EXTENSION, HOST } from './cast.ts';
import { CONVERSATION } from './conversations.ts';
import type { callToWire, extensionToWire } from './wire.ts';

type CallRow = ReturnType<typeof callToWire>;
type ExtensionRow = ReturnType<typeof extensionToWire>;

const owner = connectStaff(PEOPLE.owner);
const manager = connectStaff(PEOPLE.manager);
const advisor = connectStaff(PEOPLE.advisor);

/**
 * The large page is meant to hold the whole list, so that checks on it do not miss calls on a
 * second page.
 */
const callsOf = async (staff: typeof owner, query = '') =>
  (await staff<{ items: CallRow[] }>(`GET /api/ccc/records?pageSize=900&${query}`)).items;

const transcribe = async (id: number, force: boolean) =>
  (await manager<CallRow>(`POST /api/ccc/records/${id}/transcribe`, { force })).ai;

test('an advisor hears only their own calls, and another business none of them', async () => {
  const own = await callsOf(advisor);
  // Comparing with a list of one name also fails if the advisor gets no calls at all.
  assert.deepEqual([...new Set(own.map(({ userName }) => userName))], [PEOPLE.advisor.name]);
  // A call out of reach is reported as not existing, rather than as forbidden.
  await assert.rejects(advisor(`GET /api/ccc/records/${CALL.missed}`), /不存在/);
  const stranger = connectStaff(PEOPLE.twoBusinesses, { businessId: BUSINESS.feiyu });
  await assert.rejects(stranger(`GET /api/ccc/records/${CALL.analysed}`), /不存在/);
  // Asking for another business's store gives an empty list here, not a refusal.
  assert.deepEqual(await callsOf(stranger, `stadiumId=${STORE.chaoyang}`), []);
});

test('direction and time narrow the list', async () => {
  // Yesterday from its first moment. The route includes `to` itself, hence the `- 1` in the query.
  const from = momentOf(today(-1));
  const found = await callsOf(manager, `direction=out&from=${from}&to=${from + DAY - 1}`);
  // `every` holds for an empty list, so one known call must be found first.
  assert.ok(found.some(({ id }) => id === CALL.voicemail));
  assert.ok(
    found.every((one) => one.direction === 'out' && one.startedAt >= from && one.startedAt < from + DAY),
  );
});

test('an analysis follows from the call, and replaces another only by force', async () => {
  // This has to come before the loop, whose forced run replaces the failed analysis.
  assert.equal((await transcribe(CALL.analysisFailed, false))?.aiTaskStatus, 'FAILED');
  // The voicemail has no level, since its analysis ends before signals are looked for.
  for (const [id, title, level] of [
    [CALL.analysisFailed, `${LEAD.locked.name}想上体验课`, 5],
    [CALL.analysed, `${LEAD.overdue.name}咨询少儿启蒙班`, 4],
    [CALL.voicemail, '转入语音信箱', undefined],
  ] as const) {
    const ai = await transcribe(id, true);
    assert.deepEqual([ai?.title, ai?.intentionLevel], [title, level]);
  }
  await assert.rejects(transcribe(CALL.missed, false), /没有可以分析的录音/);
});

test('every recording is as long as its transcript', () => {
  // Audio size stands for length: a 4 second recording has about 8000 bytes. The seconds are
  // worked out from the text, so changing a scripted line can call for a new recording.
  const BYTES_A_SECOND = 2000;
  for (const { url, agentUrl, seconds } of Object.values(CONVERSATION)) {
    // Without a separate agent recording, the main one is simply measured twice.
    for (const file of [url, agentUrl ?? url]) {
      assert.equal(Math.round(statSync(pictureFile(file)).size / BYTES_A_SECOND), seconds, file);
    }
  }
});

test('an extension needs a free key on a host that the caller may use', async () => {
  const userId = staffOf(PEOPLE.advisor).id;
  const body = {
    numberId: HOST.frontDesk.id,
    stadiumId: STORE.chaoyang,
    ext: '7',
    userId,
    status: 1,
    remark: '团体',
  };
  const outsider = staffOf(PEOPLE.twoBusinesses, BUSINESS.feiyu).id;
  // Each case changes the valid body just enough to meet one refusal.
  for (const [fields, refusal] of [
    [{ ext: '1' }, /已有分机 1/],
    [{ numberId: HOST.hotline.id, ivrKey: 7, extName: '团体' }, /企业后台/],
    [{ numberId: HOST.switchedOff.id }, /已停用/],
    [{ numberId: HOST.haidian.id }, /号码不存在/],
    [{ userList: [{ userId: outsider, weights: 1 }] }, /员工不存在/],
  ] as const) {
    await assert.rejects(manager('POST /api/ccc/extensions', { ...body, ...fields }), refusal);
  }
  await assert.rejects(manager(`DELETE /api/ccc/extensions/${EXTENSION.hotlineKey}`), /企业后台/);

  // The unchanged body is accepted now, which also shows that no refused attempt took key 7.
  const { id } = await manager<ExtensionRow>('POST /api/ccc/extensions', body);
  await owner(`PATCH /api/ccc/extensions/${id}`, {
    ...body,
    numberId: HOST.haidian.id,
    stadiumId: STORE.haidian,
  });
  // The move to another store took the extension out of the manager's reach, while the owner still
  // finds it. A keyword this short is not looked for in host numbers, so other hosts containing a
  // 7 stay out.
  assert.deepEqual(await manager('GET /api/ccc/extensions?keyword=7'), []);
  const found = await owner<ExtensionRow[]>('GET /api/ccc/extensions?keyword=7');
  assert.deepEqual(
    found.map(({ number }) => number),
    [HOST.haidian.number],
  );
});
