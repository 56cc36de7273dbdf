const AGES = /(\d+) ?(?:[至到~-] ?(\d+) ?岁|岁(以[上下]|起))/;

/** For whom a class is, such as "8 至 15 岁". It has no field for that, but mostly its introduction says so. */
export function agesIn(introduction: string) {
  const [text, first, last, open] = AGES.exec(introduction) ?? [];
  if (!text) return null;
  return open === '以下'
    ? { text, from: 0, to: Number(first) }
    : { text, from: Number(first), to: Number(last ?? Infinity) };
}
