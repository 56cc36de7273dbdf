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

const searchForm = (text: string) => withoutBlanks(text).toLowerCase();

/** Whether one of the texts holds the keyword, blanks and case aside. A blank keyword matches everything. */
export function matchesKeyword(keyword: string, ...texts: (string | null | undefined)[]): boolean {
  const wanted = searchForm(keyword);
  return !wanted || texts.some((text) => searchForm(text ?? '').includes(wanted));
}

/** The text trimmed, and every run of blanks and line breaks as one blank. */
export const oneLine = (text?: string | null) => (text ?? '').replace(/\s+/g, ' ').trim();

export const withoutBlanks = (text: string) => text.replace(/\s/g, '');

const PHONE_LENGTH = 11;
const COUNTRY_CODE = /^(00)?86(?=1)/;

/**
 * The digits of a typed or pasted mobile number, without the country code and cut to its length. `shown` is the number
 * before: once it is complete, a further digit is ignored, since it would push out the last one.
 */
export function phoneDigits(typed: string, shown = ''): string {
  // A Chinese keyboard may write full-width digits.
  const digits = typed.normalize('NFKC').replace(/\D/g, '').replace(COUNTRY_CODE, '');
  const changed = [...shown].findIndex((digit, index) => digit !== digits[index]);
  const overfull = shown.length === PHONE_LENGTH && digits.length > PHONE_LENGTH;
  return overfull && digits.endsWith(shown.slice(changed)) ? shown : digits.slice(0, PHONE_LENGTH);
}

/** The text to search for: a mobile number as its plain digits, however it was written; other text as typed. */
export function searchText(typed: string): string {
  const digits = typed
    .normalize('NFKC')
    // A phone's address book puts invisible signs around its numbers.
    .replace(/[\s()+\-\u200e\u202a-\u202e]/g, '')
    .replace(COUNTRY_CODE, '');
  return /^1\d{10}$/.test(digits) ? digits : typed;
}

/** Digits only, apart from blanks around them. */
export const isDigits = (text: string) => /^\d+$/.test(text.trim());

export const yesOrNo = (flag: boolean | null | undefined) => (flag ? '是' : '否');
