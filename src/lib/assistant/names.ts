import { withoutBlanks } from '@/lib/format/text';

const signsOf = (name: string) => [...withoutBlanks(name).toLowerCase()];

/**
 * Whether a name that nobody bears may stand for this one: "橡树庄园" for "后沙峪橡树网球庄园", which has all of its signs in
 * their order, and "沈依诺" for "沈一诺", since voice input writes what it hears.
 */
export function isAlike(words: string, name: string): boolean {
  const [wanted, signs] = [signsOf(words), signsOf(name)];
  const met = signs.reduce((count, sign) => count + Number(sign === wanted[count]), 0);
  const differing = signs.filter((sign, index) => sign !== wanted[index]).length;
  return met === wanted.length || (signs.length > 2 && signs.length === wanted.length && differing === 1);
}
