/*
 * Follows one seeded contract: others are turned away, a signature is demanded, and a second
 * signing is refused. The steps share that contract and depend on their order, as the successful
 * signing changes it.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';

import { PEOPLE } from '../../core/cast.ts';
import { SAMPLE_SIGNATURE } from '../../platform/esign/document.ts';
import { connectStaff } from '../../testing/connect.ts';

test('a contract is read and signed by its owner alone, and once', async () => {
  const coach = connectStaff(PEOPLE.coach);
  const colleague = connectStaff(PEOPLE.hr);
  // The list has the newest first, and the seed issues the renewal last and leaves it unsigned, so
  // it is the first row.
  const [renewal] = await coach<{ id: number }[]>('GET /api/esign/mine');
  const path = `/api/esign/mine/${renewal?.id}`;
  const signed = { signImage: SAMPLE_SIGNATURE };

  await assert.rejects(colleague(`GET ${path}`), { status: 404 });
  await assert.rejects(colleague(`POST ${path}/sign`, signed), { status: 404 });
  for (const person of [PEOPLE.advisor, PEOPLE.academic, PEOPLE.operations]) {
    await assert.rejects(connectStaff(person)(`GET /api/esign/contracts/${renewal?.id}`), /不存在|权限/);
  }
  await assert.rejects(coach(`POST ${path}/sign`, {}), /手写签名/);
  assert.ok((await coach(`POST ${path}/sign`, signed)).customerSignedAt);
  await assert.rejects(coach(`POST ${path}/sign`, signed), /请勿重复/);
});
