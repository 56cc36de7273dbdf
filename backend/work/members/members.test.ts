import assert from 'node:assert/strict';
import { test } from 'node:test';

import { BUSINESS, PEOPLE, STORE } from '../../core/cast.ts';
import { today } from '../../core/clock.ts';
import { openFileByPhone } from '../../core/memberFiles.ts';
import { staffOf } from '../../core/staff.ts';
import { placeCourtOrder } from '../../platform/booking/booking.ts';
import { freeSlots } from '../../platform/booking/cells.ts';
import { connectStaff } from '../../testing/connect.ts';

const lookUp = (staff: ReturnType<typeof connectStaff>, phone: string) =>
  staff<{ id: number; stadiumId: number } | null>(`GET /api/members/lookup-by-phone?phone=${phone}`);

test('the first order makes one file, at that store and for that business alone', async () => {
  const { id: memberId, phone } = PEOPLE.newcomer;
  const owner = connectStaff(PEOPLE.owner);
  assert.equal(await lookUp(owner, phone), null);

  for (const storeId of [STORE.haidian, STORE.chaoyang]) {
    placeCourtOrder({ memberId, storeId, day: today(1), cells: freeSlots(storeId, today(1)).slice(0, 1) });
  }
  assert.equal((await lookUp(owner, phone))?.stadiumId, STORE.haidian);
  assert.equal((await owner<unknown[]>(`GET /api/members?keyword=${phone}`)).length, 1);
  assert.equal(await lookUp(connectStaff(PEOPLE.twoBusinesses, { businessId: BUSINESS.feiyu }), phone), null);
});

test('an advisor finds the members who are theirs, and no others', async () => {
  const own = openFileByPhone('13700000001', STORE.chaoyang, { advisorId: staffOf(PEOPLE.advisor).id });
  openFileByPhone('13700000002', STORE.chaoyang);
  const found = await connectStaff(PEOPLE.advisor)<{ id: number }[]>('GET /api/members?keyword=137');
  assert.deepEqual(
    found.map(({ id }) => id),
    [own.id],
  );
});
