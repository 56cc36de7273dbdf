/*
 * Serves the employee list, the dossier of one employee and the editing of their tags. The
 * viewer's lifecycle right is checked first, and employees are then found only within the viewer's
 * reach. A dossier joins the account, employment, tags, cases, candidacies and held items, each
 * part filtered by its own rule. It is put together anew for each call; only the tags are changed
 * from here.
 */
import { isoText, momentOf, today } from '../../../core/clock.ts';
import { isActive, staffMembers, type Staff } from '../../../core/staff.ts';
import { listPage } from '../../../http/paging.ts';
import type { Call, Routes } from '../../../http/subject.ts';
import { wordedEventWire, type HistoryEvent } from '../../approvals/events.ts';
import { placeOf, superiorOf } from '../../hq/staff/place.ts';
import { mayHr, reaches, reachesPerson, requireStaffRight, type HrAction } from '../access.ts';
import { candidatesOfStaff } from '../candidates/records.ts';
import { CASE_TYPES, casesOfStaff, mayRead, statusOf } from '../cases/records.ts';
import { employmentOf, homeStoreIdOf } from '../employment.ts';
import { textIn } from '../input.ts';
import { holdingsOf } from '../items/stock.ts';
import { setTags, tagsOf } from './tags.ts';

/**
 * The number is the id padded to four digits: 42 becomes E0042, while 12345 stays whole as E12345.
 * Someone who has left without a recorded day shows today's date, so `leftAt` is null exactly for
 * those who have not left.
 */
function employeeRow(employee: Staff) {
  const { id, name, phone, role, state } = employee;
  // Only the first region goes out, as `regionName`, so the full list is taken out before the rest
  // is spread.
  const { regionNames, ...place } = placeOf(employee);
  const { hireDate, leftAt } = employmentOf(employee);
  const superior = superiorOf(employee);
  // The place is spread first, so the fields below win over any of the same name.
  return {
    ...place,
    id,
    name,
    phone,
    role,
    hireDate,
    employeeNo: `E${String(id).padStart(4, '0')}`,
    tags: tagsOf(employee).tags,
    leftAt: state === 'left' ? leftAt || today() : null,
    enabled: isActive(employee),
    stadiumId: homeStoreIdOf(employee),
    regionName: regionNames[0],
    superiorLabel: superior && placeOf(superior).orgTitle,
  };
}

/** The dossier shows all histories as one, so each line says whose it is. Nothing else of an event goes out. */
const timelineOf = (source: string, events: readonly HistoryEvent[]) =>
  events.map(wordedEventWire).map(({ at, note }) => ({ at, note: `${source} · ${note}` }));

function profileOf(employee: Staff) {
  const { hireDate, regularDate, contractStart, contractEnd } = employmentOf(employee);
  // The hiring is not among the tag events, so its line is made up from the recorded day. Without
  // a hire date there is none.
  const hired = hireDate ? [{ at: isoText(momentOf(hireDate, 9 * 60)), note: `${hireDate} 入职` }] : [];
  const profileEvents = [...hired, ...timelineOf('档案', tagsOf(employee).events)];
  return { ...employeeRow(employee), regularDate, contractStart, contractEnd, profileEvents };
}

/**
 * `visibility` goes out with the lists so that an empty one for want of a right can be told from
 * one with nothing in it.
 */
function dossierOf(employee: Staff, viewer: Staff) {
  const visibility = {
    recruitment: mayHr(viewer, 'hr_recruitment', 'view'),
    items: mayHr(viewer, 'hr_items', 'view'),
  };
  // `mayRead` presumes the lifecycle right, which `employeeOf` has checked by then. Cases it
  // rejects are dropped whole, so a hidden change of pay leaves no trace in this list.
  const cases = casesOfStaff(employee.id)
    .filter((hrCase) => mayRead(viewer, hrCase))
    .map((hrCase) => ({
      id: hrCase.id,
      type: hrCase.change.type,
      status: statusOf(hrCase),
      effectiveDate: hrCase.effectiveDate,
      events: timelineOf(CASE_TYPES[hrCase.change.type], hrCase.chain.events),
    }));
  // The section's right alone is not enough: the viewer must also reach the candidate itself, not
  // just the employee it became.
  const candidates = candidatesOfStaff(employee.id)
    .filter((candidate) => visibility.recruitment && reaches(viewer, candidate))
    .map(({ id, position, stage, events }) => ({ id, position, stage, events: timelineOf('招聘', events) }));
  // Reach is tested on the item, so a viewer may see only some of what the employee holds.
  const holdings = holdingsOf(employee)
    .filter(({ item }) => visibility.items && reaches(viewer, item))
    .map(({ item: { id, name, unit }, quantity }) => ({ itemId: id, name, quantity, unit }));
  return { profile: profileOf(employee), cases, candidates, holdings, visibility };
}

/**
 * The right is checked before the lookup, and `reachesPerson` applies here as in the list. Being
 * active is not asked for, so the dossier of someone who has left can still be opened by id.
 */
function employeeOf(call: Call, action: HrAction) {
  const { staff } = requireStaffRight(call, 'hr_lifecycle', action);
  return { staff, employee: staffMembers.need(call.int('id'), (other) => reachesPerson(staff, other)) };
}

export const dossierRoutes: Routes = {
  'GET /api/hr/employees'(call) {
    const { staff } = requireStaffRight(call, 'hr_lifecycle', 'view');
    // Any value other than `all` leaves the list at active staff.
    const all = call.text('employment') === 'all';
    const found = staffMembers.where((other) => reachesPerson(staff, other) && (all || isActive(other)));
    return listPage(call, found, employeeRow);
  },

  'GET /api/hr/employees/:id/dossier'(call) {
    const { staff, employee } = employeeOf(call, 'view');
    return dossierOf(employee, staff);
  },

  'PATCH /api/hr/employees/:id/tags'(call) {
    const { staff, employee } = employeeOf(call, 'edit');
    // The list sent replaces the former tags as a whole, so an empty one clears them.
    setTags(employee, staff, call.list('tags').map(String), textIn(call, 'note', '修改原因'));
  },
};
