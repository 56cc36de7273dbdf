/*
 * Runs template edits and the sealing of a contract through the staff routes, on the seeded
 * records. The tests share those records, so a template changed in one stays changed for the next.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';

import { PEOPLE } from '../../core/cast.ts';
import { orders } from '../../core/ledger.ts';
import { contracts, issueContract } from '../../platform/esign/contracts.ts';
import { MEMBERSHIP_CONTRACT } from '../../platform/esign/templates.ts';
import { connectStaff } from '../../testing/connect.ts';
import { CONTRACT, TEMPLATE } from './cast.ts';

const { manager, owner } = PEOPLE;

async function template(id: number) {
  const all = await connectStaff(owner)<{ id: number }[]>('GET /api/esign/templates');
  return all.find((one) => one.id === id);
}

/**
 * The route reads the whole form, so the template is fetched and sent back with the changes laid
 * over it.
 */
const edit = async (id: number, changes: object) =>
  connectStaff(owner)(`PATCH /api/esign/templates/${id}`, { ...(await template(id)), ...changes });

test('a changed template shapes new contracts and leaves issued ones alone', async () => {
  const issued = contracts.need(CONTRACT.toSeal);
  // Also narrows the signer's type, without which `orderId` could not be read below.
  assert.equal(issued.signer.kind, 'member');
  await edit(TEMPLATE.membership, { name: '会籍协议', needLogin: 1 });
  const fresh = issueContract(orders.need(issued.signer.orderId), MEMBERSHIP_CONTRACT);
  assert.partialDeepStrictEqual(fresh.template, { name: '会籍协议', requiresLogin: true });
  assert.equal(issued.template.name, MEMBERSHIP_CONTRACT.name);
});

test('a new default replaces the one of its own kind and place only', async () => {
  // Employment has another signer and junior another place, so membership keeps its 1; named
  // matches in both and turns it to 2.
  for (const [id, oldDefault] of [
    [TEMPLATE.employment, 1],
    [TEMPLATE.junior, 1],
    [TEMPLATE.named, 2],
  ] as const) {
    await edit(id, { isDefault: 1 });
    assert.partialDeepStrictEqual(await template(TEMPLATE.membership), { isDefault: oldDefault });
  }
  assert.partialDeepStrictEqual(await template(TEMPLATE.named), { isDefault: 1, needLogin: 1 });
});

test('a contract is sealed once', async () => {
  // The seeded contract is signed but unsealed, so the first call succeeds.
  const seal = () => connectStaff(manager)(`POST /api/esign/contracts/${CONTRACT.toSeal}/sign`, {});
  await seal();
  await assert.rejects(seal(), /请勿重复操作/);
});
