/*
 * Holds the staff routes against the guards declared beside each subject. The `GUARDS` tables are
 * gathered once, then checked for completeness, for refusing the wrong callers and for letting the
 * right ones through. Guards written as objects also supply the example calls.
 */
import assert from 'node:assert/strict';
import { globSync } from 'node:fs';
import { test } from 'node:test';

import { BUSINESS, PEOPLE } from './core/cast.ts';
import { subjects } from './subjects.ts';
import { connect, connectStaff } from './testing/connect.ts';
import type { Guards } from './testing/guards.ts';

/**
 * The `testing` folder is left out because its `guards.ts` is a helper, not a subject's table.
 */
const files = globSync('**/guards.ts', { cwd: import.meta.dirname, exclude: ['testing/*'] });
const tables = await Promise.all(files.map(async (file) => (await import(`./${file}`)).GUARDS as Guards));
const guards = tables.flatMap((table) => Object.entries(table));
/**
 * A guard that is a mere string names no caller to try, so only the first two tests cover it.
 */
const examples = guards.flatMap(([route, guard]) => (typeof guard === 'string' ? [] : [{ route, ...guard }]));

/**
 * Either will do: `Table.need` answers 404 for a record that the caller may not see.
 */
const KEPT_OUT = [403, 404];

/** The HTTP status of the refusal; 200 when there was none. */
const statusOf = (call: ReturnType<typeof connect>, route: string, values: Record<string, unknown> = {}) =>
  call(
    route.replace(/:(\w+)/g, (_, name) => String(values[name] ?? 1)),
    values,
  ).then(
    () => 200,
    (refusal: { status: number }) => refusal.status,
  );

test('every staff route that changes something says who may call it', () => {
  const changes = subjects
    .flatMap(({ routes }) => Object.keys(routes ?? {}))
    .filter((route) => /^(?!GET)\w+ \/api\//.test(route));
  // Equal lists catch a route without a guard, a guard without a route and a route guarded twice.
  assert.deepEqual(guards.map(([route]) => route).toSorted(), changes.toSorted());
});

test("a member's token changes nothing in the workbench", async () => {
  for (const [route, guard] of guards) {
    // Even the owner gets 401 here, since `connect` signs in as a member and not as staff.
    if (guard !== 'open') assert.equal(await statusOf(connect(PEOPLE.owner), route), 401, route);
  }
});

test('staff without the right and the owner of another business are kept out', async () => {
  const stranger = connectStaff(PEOPLE.twoBusinesses, { businessId: BUSINESS.feiyu });
  for (const { route, notBy, values, anyBusiness } of examples) {
    assert.ok(
      KEPT_OUT.includes(await statusOf(connectStaff(notBy), route, values)),
      `${route}: ${notBy.about}`,
    );
    if (!anyBusiness) {
      // Uses the same values, so the record exists but belongs to another business.
      assert.ok(KEPT_OUT.includes(await statusOf(stranger, route, values)), `${route}: a stranger`);
    }
  }
});

// Without this, a mistyped id would pass for a guard. The record's state may still refuse the change.
test('the same calls reach their records for those who may make them', async () => {
  for (const { route, by, place, values } of examples) {
    const status = await statusOf(connectStaff(by, place), route, values);
    // A 400 or 409 passes, for example, but a 500 would mean that the call broke before proving
    // anything.
    assert.ok(![401, 500, ...KEPT_OUT].includes(status), `${route} answered ${status}`);
  }
});
