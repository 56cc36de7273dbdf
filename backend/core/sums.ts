export const sumOf = <Item>(items: readonly Item[], valueOf: (item: Item) => number) =>
  items.reduce((sum, item) => sum + valueOf(item), 0);

export const totalOf = (rows: readonly { amount: number }[]) => sumOf(rows, ({ amount }) => amount);

/** Shares of a lesson have decimals, whose sums are not exact. */
export const toHundredths = (value: number) => Math.round(value * 100) / 100;
