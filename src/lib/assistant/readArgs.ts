// What the model fills in, a value at a time.

import { text } from '@/lib/read/fields';
import { SPORTS } from '@/lib/sports/catalogue';

import { inDigits } from './numerals';
import { resolveSport } from './resolvers';

/** A text or a number; of a list, all its entries. */
export const wordsOf = (value: unknown) =>
  [value]
    .flat()
    .map((entry) => text(entry))
    .join(' ')
    .trim();

/** Fails the call, so that the model puts it right: a search without it would pass for the answer. */
export function refuse(reason: string): never {
  throw new Error(`${reason}。这次没有查询，请改好参数再调用，或先问清用户。`);
}

export function readSport(value: unknown): number | undefined {
  const words = wordsOf(value);
  const names = SPORTS.map(({ name }) => name).join('、');
  return words
    ? (resolveSport(words) ?? refuse(`没有「${words}」这个运动项目，sport 只能填：${names}`))
    : undefined;
}

/** 0 when nothing is said, or anything will do. */
export function readNumber(value: unknown, what: string): number {
  const words = inDigits(wordsOf(value).replace('不限', ''));
  // Of "100-300" the last.
  const [number] =
    words.match(/\d+(\.\d+)?/g)?.slice(-1) ?? (words ? refuse(`${what}「${words}」看不懂，只填数字`) : ['0']);
  return Number(number);
}

/** As the search for coaches numbers them. */
export const GENDERS = ['', '男', '女'];

/** "男" or "女", or nothing where both will do. */
export function readGender(value: unknown): string {
  const words = wordsOf(value);
  if (!words || /不限|都|男.*女|女.*男/.test(words)) return '';
  return (
    /[男女]/.exec(words)?.[0] ?? refuse(`教练性别「${words}」看不懂，只能填「男」或「女」，都可以就不填`)
  );
}
