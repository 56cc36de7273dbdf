/** The most that any one sum may come to. */
export const MOST_CENTS = 2 ** 31 - 1;

const format = new Intl.NumberFormat('en-US', { minimumFractionDigits: 2, maximumFractionDigits: 2 });

/** 123450 cents are "1,234.50", as on the screens. */
export const yuanText = (cents: number) => format.format(cents / 100);

/** "1,234.50 元" */
export const yuanWithUnit = (cents: number) => `${yuanText(cents)} 元`;
