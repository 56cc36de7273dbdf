/*
 * Compares the avatars of members, staff and coaches, skipping empty ones, and fails if two
 * different people share one.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';
import { members } from './core/people.ts';
import { staffMembers } from './core/staff.ts';
import { coaches } from './platform/coach/records.ts';
import './testing/connect.ts';

test('no two people of the seed have one face', () => {
  // A member who also works somewhere is known by the phone number.
  const worn = [...members.all(), ...staffMembers.all(), ...coaches.all()]
    .filter(({ avatar }) => avatar)
    .map((person) => ({ face: person.avatar, who: 'phone' in person ? person.phone : person.name }));
  // Rows with the same phone or name count as one person, who may wear one face in several tables.
  const shared = worn.filter((one) => worn.some(({ face, who }) => face === one.face && who !== one.who));
  assert.deepEqual(shared, []);
});
