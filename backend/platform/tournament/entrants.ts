// The people whom a member enters again and again.

import { onAccountClosed } from '../../core/people.ts';
import { refuse } from '../../core/refusal.ts';
import { Table } from '../../core/table.ts';
import type { Input } from '../../http/Input.ts';
import { requireMember } from '../../http/signIn.ts';
import type { Call, Routes } from '../../http/subject.ts';
import type { Entrant } from './records.ts';

interface SavedEntrant extends Entrant {
  id: number;
  memberId: number;
  isDefault: boolean;
}

/**
 * Kept apart from tournament entries: changing or removing a saved person here leaves entries
 * already filed as they are.
 */
export const savedEntrants = new Table<SavedEntrant>('报名人不存在');

const entrantsOf = savedEntrants.index((entrant) => entrant.memberId);

onAccountClosed((memberId) => entrantsOf(memberId).forEach(({ id }) => savedEntrants.remove(id)));

/**
 * Only trims and reads; the callers decide which fields are required.
 */
export const readEntrant = (input: Input): Entrant => ({
  name: input.text('name').trim(),
  phone: input.text('phone').trim(),
  idCardNo: input.text('id_card_no').trim(),
  birthDate: input.text('birth_date').trim(),
  gender: input.int('gender'),
  school: input.text('school').trim(),
});

/** Somebody who is saved already is brought up to date, not saved twice. */
export function keepEntrant(memberId: number, entrant: Entrant): SavedEntrant {
  // Name and phone must both match exactly, and only among this member's own people. A changed
  // phone number therefore makes a new record.
  const known = entrantsOf(memberId).find(
    ({ name, phone }) => name === entrant.name && phone === entrant.phone,
  );
  if (!known) return savedEntrants.add({ ...entrant, memberId, isDefault: false });
  // Blank fields and a gender of 0 are dropped first, so a form without a school does not wipe the
  // one saved. The default mark is not touched.
  return savedEntrants.update(
    known,
    Object.fromEntries(Object.entries(entrant).filter(([, value]) => value)),
  );
}

function ownEntrant(call: Call, id: number) {
  const member = requireMember(call);
  // Ownership is part of the lookup, so an id that belongs to another member is not accepted.
  return savedEntrants.need(id, ({ memberId }) => memberId === member.id);
}

const entrantToWire = (entrant: SavedEntrant) => ({
  entrant_id: entrant.id,
  name: entrant.name,
  phone: entrant.phone,
  id_card_no: entrant.idCardNo,
  birth_date: entrant.birthDate,
  gender: entrant.gender,
  school: entrant.school,
  is_default: entrant.isDefault,
});

/**
 * The default person is listed first, then the others from the newest id down.
 */
export const entrantRoutes: Routes = {
  'GET /v1/platform/tournament/entrants': (call) => ({
    items: entrantsOf(requireMember(call).id)
      .sort((a, b) => Number(b.isDefault) - Number(a.isDefault) || b.id - a.id)
      .map(entrantToWire),
  }),
  'POST /v1/platform/tournament/entrants'(call) {
    const member = requireMember(call);
    const id = call.int('entrant_id');
    const entrant = readEntrant(call);
    const isDefault = call.flag('is_default');
    if (!entrant.name) refuse('请填写姓名');
    // With an id the record is overwritten whole, blanks included, so a field can be cleared this
    // way. Without one, keepEntrant merges or adds.
    const saved = id
      ? savedEntrants.update(ownEntrant(call, id), { ...entrant, isDefault })
      : keepEntrant(member.id, entrant);
    // Marking one as default unmarks the member's others, which keeps a single default. The
    // comparison is by identity, so saved has to be the table's own record.
    if (isDefault) for (const each of entrantsOf(member.id)) each.isDefault = each === saved;
    return entrantToWire(saved);
  },
  'POST /v1/platform/tournament/entrants/:id/delete': (call) =>
    savedEntrants.remove(ownEntrant(call, call.int('id')).id),
};
