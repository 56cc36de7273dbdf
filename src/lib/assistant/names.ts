import { withoutBlanks } from '@/lib/format/text';

const signsOf = (name: string) => [...withoutBlanks(name).toLowerCase()];

/**
 * Whether `name` is similar enough to what was asked for, when no name matches. "橡树庄园" finds "后沙峪橡树网球庄园", which has all
 * of its characters in this order, and "沈依诺" finds "沈一诺", since voice input mixes up characters that sound alike.
 */
export function isAlike(words: string, name: string): boolean {
  const [wanted, signs] = [signsOf(words), signsOf(name)];
  const met = signs.reduce((count, sign) => count + Number(sign === wanted[count]), 0);
  const differing = signs.filter((sign, index) => sign !== wanted[index]).length;
  return met === wanted.length || (signs.length > 2 && signs.length === wanted.length && differing === 1);
}
