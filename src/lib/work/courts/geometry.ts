// Where the court grid's lines and blocks sit, and which text a block has room for. All in points.
import { sumOf } from '@/lib/format/number';

export const GRID_MIN_COL_W = 96;
export const GRID_MAX_COL_W = 170;
export const GRID_MIN_HOUR_H = 34;
export const GRID_MIN_HALF_SLOT_H = 24;
export const GRID_MAX_HOUR_H = 64;

const LABEL_ROOM = 14;
const FIRST_WIDE_CHAR = 0x2e80;
/**
 * Added before rounding down and taken off before rounding up, so that a tiny floating-point error
 * does not cost a row or add one.
 */
const ROUNDING = 0.000001;

/** `pad` is top and bottom together. */
export const GRID_FONT_STEPS = [
  { fontSize: 12, lineHeight: 16, pad: 4 },
  { fontSize: 11, lineHeight: 14, pad: 3 },
  { fontSize: 10, lineHeight: 12, pad: 2 },
  { fontSize: 10, lineHeight: 10.5, pad: 0.5 },
] as const;

type FontStep = (typeof GRID_FONT_STEPS)[number];

export interface GridGeometry {
  startHour: number;
  hourHeight: number;
  gap: number;
  topPad: number;
}

export interface GridTextLine {
  text: string;
  /** The rows that it may take; 1 unless given. */
  wrap?: number;
  /** Lines with a low rank stay when there is no room for all. By default the rank is the line's position. */
  rank?: number;
}

/** The ways to word a block, the richest first. */
export type GridTextVariants = GridTextLine[][];

export interface GridTextFit {
  fontSize: number;
  lineHeight: number;
  lines: { text: string; rows: number }[];
  /** Whether all lines fit. */
  full: boolean;
}

/**
 * Rounds down, so that the hours together do not outgrow the box.
 */
const hundredths = (value: number) => Math.floor(value * 100 + ROUNDING) / 100;

/**
 * A single court may grow past the maximum to fill the width. Several are held between the limits:
 * 1000 points for 3 courts give 333, cut to 170.
 */
export function gridColWidth(available: number, count: number): number {
  if (count <= 0) return GRID_MIN_COL_W;
  const width = Math.max(GRID_MIN_COL_W, Math.floor(available / count));
  return count === 1 ? width : Math.min(GRID_MAX_COL_W, width);
}

/**
 * Finds the hour height at which the shortest slot is still readable. A 30-minute slot needs 24
 * points, so the hour needs 48; a 45-minute slot needs 24 + 0.5 * 10 = 29, so the hour needs about
 * 38.7. The negated test also catches NaN.
 */
export function gridMinHourHeight(shortestSlot: number): number {
  if (!(shortestSlot > 0) || shortestSlot >= 60) return GRID_MIN_HOUR_H;
  const beyondHalf = Math.max(0, shortestSlot - 30) / 30;
  return ((GRID_MIN_HALF_SLOT_H + beyondHalf * (GRID_MIN_HOUR_H - GRID_MIN_HALF_SLOT_H)) * 60) / shortestSlot;
}

export const gridCellGap = (slotHeight: number) => (slotHeight >= 40 ? 3 : 2);

/**
 * Stretches the hours to fill the box, up to a comfortable height that grows with the least one:
 * 48 * 64 / 34 gives 90.35. When the box is too low or not yet measured (0), the least height is
 * used and `fits` is false.
 */
export function gridFitHourHeight(box: {
  boxHeight: number;
  chromeHeight: number;
  hourCount: number;
  shortestSlotMinutes: number;
}) {
  const slot = box.shortestSlotMinutes > 0 ? box.shortestSlotMinutes : 60;
  const least = gridMinHourHeight(slot);
  const comfortable = hundredths((least * GRID_MAX_HOUR_H) / GRID_MIN_HOUR_H);
  const perHour = hundredths((box.boxHeight - box.chromeHeight) / Math.max(1, box.hourCount));
  const fits = box.boxHeight > 0 && perHour >= least;
  const hourHeight = fits ? Math.min(comfortable, perHour) : least;
  return { hourHeight, gap: gridCellGap((hourHeight * Math.min(60, slot)) / 60), fits };
}

/**
 * With topPad 10, startHour 8 and 40 points an hour, minute 630 lies at 10 + 2.5 * 40 = 110.
 */
export const gridLineY = (minute: number, { topPad, startHour, hourHeight }: GridGeometry) =>
  topPad + ((minute - startHour * 60) / 60) * hourHeight;

export const gridLabelTop = (hour: number, geometry: GridGeometry, labelHeight: number) =>
  gridLineY(hour * 60, geometry) - labelHeight / 2;

/**
 * Takes half the gap from each end, so that back-to-back blocks lie exactly one gap apart.
 */
export function gridCellBox(startMin: number, endMin: number, geometry: GridGeometry) {
  const top = gridLineY(startMin, geometry) + geometry.gap / 2;
  return { top, height: gridLineY(endMin, geometry) - geometry.gap / 2 - top };
}

/**
 * How many hours lie between two labels: at 10 points an hour, 14 / 10 rounds up to 2. The inner
 * limit prevents a division by zero.
 */
export const gridLabelStep = (hourHeight: number) =>
  Math.max(1, Math.ceil(LABEL_ROOM / Math.max(1, hourHeight)));

/**
 * Widths are fractions of the font size, and characters from FIRST_WIDE_CHAR on take a full one.
 */
function charWidth(char: string): number {
  if ((char.codePointAt(0) ?? 0) >= FIRST_WIDE_CHAR) return 1;
  if (char === ' ') return 0.3;
  return /[0-9a-z]/i.test(char) ? 0.62 : 0.5;
}

/** An estimate: measuring the text of several hundred blocks would take too long. */
export const gridTextWidth = (text: string, fontSize: number) =>
  sumOf(Array.from(text), charWidth) * fontSize;

/**
 * Keeps as many lines as `budget` rows allow, by rank, and leaves them in order. The score is the rows of the line that
 * ranks first.
 */
function cutTo(budget: number, variant: GridTextLine[], need: (line: GridTextLine) => number) {
  const kept = variant
    .map((line, position) => ({ line, position, rank: line.rank ?? position, rows: 1 }))
    .sort((a, b) => a.rank - b.rank || a.position - b.position)
    .slice(0, budget);
  // Every kept line has one row by now. The rest are handed out by rank, up to what a line needs
  // and its `wrap` allows.
  let spare = budget - kept.length;
  for (const entry of kept) {
    const more = Math.max(0, Math.min(spare, Math.min(entry.line.wrap ?? 1, need(entry.line)) - 1));
    entry.rows += more;
    spare -= more;
  }
  const score = kept[0]?.rows ?? 0;
  return {
    score,
    lines: kept.sort((a, b) => a.position - b.position).map(({ line, rows }) => ({ text: line.text, rows })),
  };
}

/**
 * Tries every font size for one wording before it turns to a poorer one, so richer words win over
 * larger type. Blank lines and empty variants are dropped first.
 */
export function gridBlockText(block: {
  width: number;
  height: number;
  variants: GridTextVariants;
}): GridTextFit {
  const [, , small, tight] = GRID_FONT_STEPS;
  const variants = block.variants
    .map((lines) => lines.filter(({ text }) => text.trim()))
    .filter((lines) => lines.length > 0);
  // At a height of 22 the step before the last holds floor(20 / 12) = 1 row and the last one
  // floor(21.5 / 10.5) = 2.
  const rowsAt = ({ pad, lineHeight }: FontStep) => Math.floor((block.height - pad) / lineHeight + ROUNDING);
  const needAt = ({ fontSize }: FontStep, { text }: GridTextLine) =>
    Math.max(1, Math.ceil(gridTextWidth(text, fontSize) / Math.max(1, block.width) - ROUNDING));
  const fit = ({ fontSize, lineHeight }: FontStep, lines: GridTextFit['lines'], full: boolean) => ({
    fontSize,
    lineHeight,
    lines,
    full,
  });

  if (variants.length === 0) return fit(tight, [], true);
  for (const variant of variants) {
    for (const step of GRID_FONT_STEPS) {
      const lines = variant.map((line) => ({ text: line.text, rows: needAt(step, line) }));
      const wraps = lines.every(({ rows }, index) => rows <= (variant[index]?.wrap ?? 1));
      if (wraps && sumOf(lines, ({ rows }) => rows) <= rowsAt(step)) return fit(step, lines, true);
    }
  }
  // Nothing fits whole. The tightest step is used only if it gains a row.
  const step = rowsAt(tight) > rowsAt(small) ? tight : small;
  // At least one row is kept, however low the block. On equal scores the earlier, richer variant
  // stays.
  const best = variants
    .map((variant) => cutTo(Math.max(1, rowsAt(step)), variant, (line) => needAt(step, line)))
    .reduce((winner, cut) => (cut.score > winner.score ? cut : winner));
  return fit(step, best.lines, false);
}
