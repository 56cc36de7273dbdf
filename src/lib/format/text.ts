// Texts are measured and cut by whole characters: an emoji is two UTF-16 units, and half of one is a broken sign.

export const charCount = (text: string) => Array.from(text).length;

export const firstChars = (text: string, count: number) => Array.from(text).slice(0, count).join('');

/** The text, or its first `max` characters and the ending. */
const cutText = (text: string, max: number, ending = '') =>
  charCount(text) > max ? firstChars(text, max) + ending : text;

/** The text on one line, cut with "...". */
export const compact = (text: string | null | undefined, max: number) => cutText(oneLine(text), max, '...');

/** The parts that say something, with the separator between them. */
export const joined = (parts: readonly (string | false | 0 | null | undefined)[], separator = ' · ') =>
  parts.filter(Boolean).join(separator);

export const authorInitial = (name?: string | null) => firstChars((name ?? '').trim(), 1) || 'U';

const searchForm = (text: string) => withoutBlanks(text.normalize('NFKC')).toLowerCase();

/**
 * Whether one of the texts holds the keyword, blanks, case and the width of its signs aside. A blank keyword matches
 * everything.
 */
export function matchesKeyword(keyword: string, ...texts: (string | null | undefined)[]): boolean {
  const wanted = searchForm(keyword);
  return !wanted || texts.some((text) => searchForm(text ?? '').includes(wanted));
}

/** The text trimmed, and every run of blanks and line breaks as one blank. */
export const oneLine = (text?: string | null) => (text ?? '').replace(/\s+/g, ' ').trim();

export const withoutBlanks = (text: string) => text.replace(/\s/g, '');

export const PHONE_LENGTH = 11;
const COUNTRY_CODE = /^(00)?86(?=1)/;

/** The digits of a typed or pasted mobile number, without the country code. */
export const phoneDigits = (typed: string) =>
  typed.normalize('NFKC').replace(/\D/g, '').replace(COUNTRY_CODE, '');

/**
 * A typed or pasted number without what people write around it: "¥1,000", "1 000元" and "１０００" are "1000", ".5" is
 * "0.5", and a Chinese full stop is a point, or ends the number. What else is in it stays, to be refused.
 */
export const numberText = (typed: string) =>
  typed
    .normalize('NFKC')
    .replace(/\s/g, '')
    .replace('。', '.')
    .replace(/^(-?)¥/, '$1')
    .replace(/元$/, '')
    .replace(/^-?(?=\.\d)/, '$&0')
    .replace(/(\d)\.$/, '$1')
    .replace(/^-?[1-9]\d{0,2}(,\d{3})+(?=\.|$)/, (grouped) => grouped.replaceAll(',', ''));

/** A code as it is compared: without blanks and hyphens, and never in the full width of a Chinese keyboard. */
export const plainCode = (typed: string) => typed.normalize('NFKC').replace(/[\s-]/g, '');

/** For codes in which a small letter is the same as its capital. */
export const capitalCode = (typed: string) => plainCode(typed).toUpperCase();

/**
 * The text, cut to the length that its field takes. `shown` is the one before: once it is full, a further sign is
 * ignored, since it would push out the last one.
 */
export function fitted(text: string, length: number, shown = ''): string {
  const changed = [...shown].findIndex((sign, index) => sign !== text[index]);
  const overfull = shown.length === length && text.length > length;
  return overfull && text.endsWith(shown.slice(changed)) ? shown : text.slice(0, length);
}

/**
 * The text to search for: a mobile number as its plain digits, however it was written, also when it was copied with a
 * name; other text as typed.
 */
export function searchText(typed: string): string {
  // A phone's address book puts invisible signs around its numbers.
  const signs = typed.normalize('NFKC').replace(/[\s()+\-\u200e\u202a-\u202e]/g, '');
  return /^\D*(?:(?:00)?86)?(1\d{10})\D*$/.exec(signs)?.[1] ?? typed;
}

/** Digits only, apart from blanks around them. */
export const isDigits = (text: string) => /^\d+$/.test(text.trim());

export const yesOrNo = (flag: boolean | null | undefined) => (flag ? '是' : '否');
