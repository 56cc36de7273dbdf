// The options in the sheets of the class form. They include whatever the class has already, so that it can be removed.
import { labeled, type NamedOption } from '@/lib/work/kit/options';

import { COURSE_STATE } from './labels';
import { coachLabel, spaceLabel } from './rules';
import type { CatalogCourse, ClassSpace } from './types';

/**
 * Compares ids only, so a record whose name has changed since still counts as known.
 */
const lacks = (known: readonly NamedOption[], id: number) => !known.some((one) => one.id === id);

/**
 * A null or zero stadiumId skips the store filter. With a store given, a course that lists no
 * stores drops out, because includes finds nothing in an empty array.
 */
export const courseOptions = (courses: readonly CatalogCourse[], stadiumId: number | null) =>
  courses
    .filter(({ status }) => status === COURSE_STATE.normal)
    .filter(({ stadiumIds }) => !stadiumId || stadiumIds.includes(stadiumId))
    .map(({ id, name, isPrivate }) => ({ value: id, label: isPrivate ? `${name}（私教）` : name }));

/**
 * Known courts come first, then chosen ones that the list lacks. A chosen space with spaceId 0 has
 * no id to serve as an option value, so it is left out.
 */
export const courtOptions = (courts: readonly NamedOption[], chosen: readonly ClassSpace[]) => [
  ...labeled(courts),
  ...chosen
    .filter(({ spaceId }) => spaceId > 0 && lacks(courts, spaceId))
    .map((space) => ({ value: space.spaceId, label: spaceLabel(space), hint: '已停用或不在本门店' })),
];

/**
 * A busy coach stays selectable and only gets a hint. A chosen id that the list lacks has no name
 * here, so coachLabel falls back to the number.
 */
export const coachOptions = (
  coaches: readonly NamedOption[],
  chosenIds: readonly number[],
  busyIds: readonly number[],
) => [
  ...coaches.map((coach) => ({
    value: coach.id,
    label: coachLabel(coach),
    hint: busyIds.includes(coach.id) ? '这个时段已有其他课' : undefined,
  })),
  ...chosenIds
    .filter((id) => lacks(coaches, id))
    .map((id) => ({ value: id, label: coachLabel({ id, name: '' }), hint: '已离职或不在本门店授课' })),
];
