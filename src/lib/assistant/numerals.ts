const DIGITS = '零一二三四五六七八九';
const UNITS: Record<string, number> = { 十: 10, 百: 100, 千: 1000 };

function valueOf(numeral: string): number {
  let [total, digit, unit] = [0, 0, 1];
  for (const sign of numeral.replaceAll('两', '二')) {
    const size = UNITS[sign];
    if (size) total += (digit || 1) * size;
    digit = size ? 0 : DIGITS.indexOf(sign);
    unit = size ?? (sign === '零' ? 1 : unit);
  }
  // "一百五" is 150.
  return total + digit * Math.max(unit / 10, 1);
}

/** "便宜一点" is no hour, as "下午一点" and "一点半" are. */
const A_LITTLE = '(?<![午晨夜上到至今明后一二三四五六日天末号])一点(?![半到至钟左之以])';

/** "周一三五" */
const WEEKDAYS = '(?:周|星期|礼拜)[一二三四五六日天]{2,}(?!点|小时|个|半)';

const NUMERAL = new RegExp(
  `${WEEKDAYS}|(?<!\\d|周|星期|礼拜)(?!${A_LITTLE})[零一二两三四五六七八九十百千]+`,
  'g',
);

/** "七点半" and "一百五以内" with digits. "周六八点" keeps its day, and "200一节" its price. */
export const inDigits = (text: string) =>
  text.replace(NUMERAL, (words) => (/^[周星礼]/.test(words) ? words : String(valueOf(words))));
