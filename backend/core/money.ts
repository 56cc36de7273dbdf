/** 1250 cents are "12.50". */
export const yuanText = (cents: number) => (cents / 100).toFixed(2);
