// What people call a lesson or a venue is seldom its whole name.

import { withoutBlanks } from '@/lib/format/text';
import { SPORTS } from '@/lib/sports/catalogue';

/** "6岁" is one as well, "50岁" is none. */
const CHILDREN =
  /(青少年?|少年|少儿|儿童|小孩|孩子|小朋友|幼儿园?|宝宝|[男女]?娃|儿子|女儿|小学生?|[初高]中生?|(?<![\d二三四五六七八九])(1[0-7]|[2-9]|十[一二三四五六七]?|[两三四五六七八九])岁的?)+/g;

export const namesChildren = (words: string) => words.search(CHILDREN) >= 0;

/** Of a lesson. Any other keyword names somebody, or a venue, wherever that is. */
export const namesKind = (keyword: string) =>
  !keyword ||
  SPORTS.some(({ name }) => name === keyword) ||
  namesChildren(keyword) ||
  /亲子|成人|体验|入门|基础|新手|初学|提高|[班课]$/.test(keyword);

export const withoutChildren = (words: string) => words.replace(CHILDREN, '');

/** "教小孩的" names nobody. */
export const namesOnlyChildren = (words: string) =>
  namesChildren(words) && withoutChildren(words).replace(/网球|[教带会能的学]/g, '') === '';

export const namesAdults = (words: string) => /成人|成年|大人/.test(words);

/** "零基础" and "新手" look for what is called "入门班" or "基础班". */
const BEGINNERS = /零基础|初学者?|新手|小白|入门|启蒙|基础/g;

const signsOf = (name: string) => [
  ...withoutBlanks(name).toLowerCase().replace(CHILDREN, '少').replace(BEGINNERS, '初'),
];

/** One sign of three or more is another: voice input writes what it hears. */
export const isMisheard = (words: string, name: string) =>
  name.length > 2 &&
  words.length === name.length &&
  [...name].filter((sign, index) => sign !== words[index]).length === 1;

/**
 * Whether the name holds the signs of the words in their order: "成人入门" means "成人网球入门班". A sport may stand
 * anywhere.
 */
export function isCalled(words: string, name: string): boolean {
  const shared = SPORTS.find((sport) => words.includes(sport.name) && name.includes(sport.name));
  const wanted = signsOf(words.replace(shared?.name ?? '', ''));
  return signsOf(name).reduce((met, sign) => met + Number(sign === wanted[met]), 0) === wanted.length;
}
