// What people call a lesson or a venue is seldom its whole name.

import { withoutBlanks } from '@/lib/format/text';
import { SPORTS } from '@/lib/sports/catalogue';

const CHILDREN = /(青少年?|少年|少儿|儿童|小孩|孩子)+/g;

export const namesChildren = (words: string) => words.search(CHILDREN) >= 0;

export const withoutChildren = (words: string) => words.replace(CHILDREN, '');

/** "教小孩的" names nobody. */
export const namesOnlyChildren = (words: string) =>
  namesChildren(words) && withoutChildren(words).replace(/网球|[教带会能的学]/g, '') === '';

export const namesAdults = (words: string) => /成人|成年|大人/.test(words);

const signsOf = (name: string) => [...withoutBlanks(name).toLowerCase().replace(CHILDREN, '少')];

/**
 * Whether the name holds the signs of the words in their order: "成人入门" means "成人网球入门班". A sport may stand
 * anywhere.
 */
export function isCalled(words: string, name: string): boolean {
  const shared = SPORTS.find((sport) => words.includes(sport.name) && name.includes(sport.name));
  const wanted = signsOf(words.replace(shared?.name ?? '', ''));
  return signsOf(name).reduce((met, sign) => met + Number(sign === wanted[met]), 0) === wanted.length;
}
