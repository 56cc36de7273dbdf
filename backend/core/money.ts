/** 1250 cents are "12.50". */
export const yuanText = (cents: number) => (cents / 100).toFixed(2);

/** "1234.50 元" */
export const yuanWithUnit = (cents: number) => `${yuanText(cents)} 元`;
