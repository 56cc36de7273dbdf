// Who gets a notice. The people picked in a store are kept when the store is deselected, and count again once it is
// selected.
import { toggleOption, type NamedOption } from '@/lib/work/kit/options';

import type { NoticePerson } from './types';

/**
 * The raw choice, not the recipients: staffIds may name people of stores that are not selected.
 * noticeRecipientIds settles who counts.
 */
export interface NoticePick {
  stadiumIds: number[];
  /** Every person of the picked stores. */
  everyone: boolean;
  staffIds: number[];
}

export interface NoticeGroup extends NamedOption {
  people: NoticePerson[];
  /**
   * How many of the store's people receive the notice.
   */
  picked: number;
}

type People = readonly NoticePerson[];

export const emptyNoticePick = (): NoticePick => ({ stadiumIds: [], everyone: false, staffIds: [] });

/**
 * A person needs a row in a selected store, and then either `everyone` or a pick of their own.
 * With store 1 selected and staff 7 and 8 picked, of whom 8 works only at store 2, the result is
 * [7]. Rows without a store never match.
 */
export function noticeRecipientIds({ stadiumIds, everyone, staffIds }: NoticePick, people: People): number[] {
  const picked = new Set(staffIds);
  const covered = people.filter(
    ({ id, stadiumId }) =>
      stadiumId !== null && stadiumIds.includes(stadiumId) && (everyone || picked.has(id)),
  );
  // Someone with rows in two selected stores would otherwise appear twice.
  return [...new Set(covered.map(({ id }) => id))];
}

export function noticeGroups(
  stores: readonly NamedOption[],
  people: People,
  pick: NoticePick,
): NoticeGroup[] {
  // Built from the resolved recipients, so `everyone` and single picks are counted in the same
  // way.
  const recipients = new Set(noticeRecipientIds(pick, people));
  return stores
    .filter(({ id }) => pick.stadiumIds.includes(id))
    .map(({ id, name }) => {
      const own = people.filter(({ stadiumId }) => stadiumId === id);
      // A person of two selected stores counts in both groups, so the sum of `picked` can exceed
      // the number of recipients.
      return { id, name, people: own, picked: own.filter((person) => recipients.has(person.id)).length };
    });
}

export const toggleNoticeCampus = (pick: NoticePick, id: number): NoticePick => ({
  ...pick,
  stadiumIds: toggleOption(pick.stadiumIds, id),
});

/**
 * `every` is true for an empty list, so without the length check no stores at all would count as
 * all selected.
 */
export const allNoticeCampuses = (pick: NoticePick, ids: readonly number[]) =>
  ids.length > 0 && ids.every((id) => pick.stadiumIds.includes(id));

/**
 * Clears the stores only when all are selected; a partial choice is completed first. The picked
 * people are left alone.
 */
export const toggleAllNoticeCampuses = (pick: NoticePick, ids: readonly number[]): NoticePick => ({
  ...pick,
  stadiumIds: allNoticeCampuses(pick, ids) ? [] : [...ids],
});

export const noticeEveryoneEverywhere = (ids: readonly number[]): NoticePick => ({
  stadiumIds: [...ids],
  everyone: true,
  staffIds: [],
});

/**
 * Compares the outcome, not the flag: picking all 3 people by hand counts as everyone too. With
 * nobody to pick it is false.
 */
export function noticeEveryonePicked(pick: NoticePick, people: People): boolean {
  const all = noticeRecipientIds({ ...pick, everyone: true }, people).length;
  return all > 0 && noticeRecipientIds(pick, people).length === all;
}

/**
 * If all 3 people were picked by hand, `everyone` becomes false and the emptied staffIds leave
 * nobody. If only 2 were, `everyone` becomes true and covers all 3.
 */
export const toggleNoticeEveryone = (pick: NoticePick, people: People): NoticePick => ({
  ...pick,
  everyone: !noticeEveryonePicked(pick, people),
  staffIds: [],
});

/**
 * Starts from the current recipients, so that taking one person out of `everyone` keeps the rest:
 * with 1, 2 and 3 covered, toggling 2 gives [1, 3].
 */
export const toggleNoticePerson = (pick: NoticePick, people: People, id: number): NoticePick => ({
  ...pick,
  everyone: false,
  staffIds: toggleOption(noticeRecipientIds(pick, people), id),
});
