import { sumOf } from '@/lib/format/number';

const SMALLEST_SHARE = 0.55;

/** Generous widths, in em, of the signs of a heavy font. */
const widthOf = (sign: string) => (/[,.: ]/.test(sign) ? 0.36 : /[\d/+-]/.test(sign) ? 0.64 : 1);

/** The font size, up to `size`, at which a figure fits `room` points. Browsers cannot fit a text themselves. */
export function fittedFigureSize(text: string, size: number, room: number): number {
  const ems = sumOf([...text], widthOf);
  return ems * size <= room ? size : Math.max(size * SMALLEST_SHARE, room / ems);
}
