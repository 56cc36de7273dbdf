/** The list without the item if it holds it, else with the item at its end. */
export const toggleValue = <T>(items: readonly T[], item: T): T[] =>
  items.includes(item) ? items.filter((other) => other !== item) : [...items, item];
