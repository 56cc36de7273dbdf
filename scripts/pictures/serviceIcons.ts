// The tiles of the home tab and the tab bar's symbols, each drawn on a square of 100.

import { racket, tennisBall } from './goods.ts';
import {
  circle,
  darker,
  diagonal,
  ellipse,
  lighter,
  moved,
  rect,
  rounded,
  shape,
  stroke,
  times,
  type Picture,
} from './svg.ts';

const WHITE = '#ffffff';
const INK = '#1e2638';
const SKIN = '#f6cfae';
/**
 * Also colours the active symbols of the tab bar, so a change here reaches beyond the tiles.
 */
const BLUE = '#2f6dff';
const TEAL = '#10b9a2';
const VIOLET = '#7c5cfc';
const ORANGE = '#f5862a';
const RED = '#f4506c';
const GOLD = '#ffbe2e';
const GREEN = '#35b062';

/**
 * Makes a diagonal gradient out of one base colour, from 30% lighter to 10% darker. The result
 * stands wherever a plain fill would, on plates as well as on shapes.
 */
const lit = (color: string) => diagonal(lighter(color, 0.3), color, darker(color, 0.1));
/**
 * Mirrors about x = 50, the middle of the square: a point at 31 reappears at 69. The copy is
 * painted second, so where a half crosses the middle, as the ribbon in `buddy` does by reaching
 * 53, the mirrored one lies on top.
 */
const paired = (left: string) => left + moved('translate(100 0) scale(-1 1)', left);
/**
 * Scales first and moves afterwards, so a drawing made around the origin ends up centred on x and
 * y. In `venue` the pin's tip at 14 lands on 37 + 14 × 1.55 = 58.7, inside the shadow drawn around
 * 60.
 */
const placed = (x: number, y: number, size: number, ...drawing: string[]) =>
  moved(`translate(${x} ${y}) scale(${size})`, ...drawing);
/**
 * SVG drops an arc that ends where it starts, so this one stops .01 beside its start, a gap too
 * small to see. The line lies half on each side of the radius: 23 with a width of 6 covers 20 to
 * 26.
 */
const ring = (x: number, y: number, radius: number, color: string, width: number) =>
  stroke(`M${x} ${y - radius}a${radius} ${radius} 0 1 0 .01 0`, color, width);

/**
 * These outlines are drawn around the origin for `placed`. The sparkle reaches 10 each way, so at
 * 79, 21 and a size of 1.05 it spans 68.5 to 89.5 across and stays on the plate.
 */
const SPARKLE = 'M0-10Q1.5-1.5 10 0Q1.5 1.5 0 10Q-1.5 1.5-10 0Q-1.5-1.5 0-10Z';
const STAR = 'M0-10L3-3.6L9.8-3L4.8 1.8L6.2 8.6L0 5.2L-6.2 8.6L-4.8 1.8L-9.8-3L-3-3.6Z';
/**
 * The tip is at y = 14, while the round head is centred on 0, -4. That is where `venue` puts the
 * white dot, so the two change together.
 */
const PIN = 'M0 14Q-11 2-11-4a11 11 0 0 1 22 0Q11 2 0 14Z';
/**
 * The body runs from -18 to 14, which puts its middle at -2, the height of the three dots laid
 * over it. The tail hangs at the lower left; `community` flips one bubble with a negative scale so
 * that its tail points right.
 */
const BUBBLE = 'M-14-18H14Q26-18 26-6V2Q26 14 14 14H-6L-18 23V13.5Q-26 11-26 2V-6Q-26-18-14-18Z';

/**
 * Painted from back to front: long hair has to come first, or it would cover the shoulders and
 * face. `T` mirrors the previous control point, so -13 -22 continues as 13 -22 and both halves of
 * the head match. The figure spans -22 to 28 in height, and `placed` brings it to size.
 */
const bust = (shirt: string, longHair = false) =>
  (longHair ? shape('M-13-8Q-13-22 0-22T13-8L15 10H-15Z', INK) : '') +
  shape('M-19 28Q-19 7 0 7T19 28Z', lit(shirt)) +
  circle(0, -7, 11.5, SKIN) +
  shape('M-12-7Q-14-21 0-21T12-7Q8-10 5-14Q-2-9-12-7Z', INK) +
  stroke('M-4-5v.5M4-5v.5', INK, 2) +
  stroke('M-2.5-.5q2.5 2 5 0', '#c9604f', 1.3);

/** The assistant's services: light things on a strong colour, under a sparkle. */
const AI_TILES: Record<string, [color: string, ...drawing: string[]]> = {
  'ai-book-venue': [
    BLUE,
    shape('M29 34H67L84 78H12Z', '#1b46c2'),
    stroke('M29 34H67L84 78H12ZM26 42H70M17 66H79M48 42V66', WHITE, 2.4),
    rect(17, 42, 62, 11, '#ffffff66'),
    stroke('M17 54V42H79V54', WHITE, 3),
    tennisBall(68, 72, 12),
  ],
  'ai-training': [
    ORANGE,
    rect(23, 24, 48, 58, WHITE, 7),
    rect(36, 18, 22, 12, darker(ORANGE, 0.45), 4),
    times(
      3,
      (i) =>
        stroke(`M31 ${43 + i * 13}l3.5 3.5 6-7`, TEAL, 3.2) + stroke(`M47 ${43 + i * 13}H62`, '#c9d2e0', 3.6),
    ),
    tennisBall(72, 73, 11),
  ],
  'ai-find-game': [
    TEAL,
    stroke('M62 64L77 79', darker(TEAL, 0.6), 10),
    circle(44, 46, 23, '#ffffff55'),
    tennisBall(44, 46, 15),
    ring(44, 46, 23, WHITE, 6),
  ],
  'ai-coach': [
    VIOLET,
    stroke('M26 46Q10 26 26 20Q40 17 33 42', GOLD, 3.2),
    shape('M42 39H84V53L63 57A21 21 0 1 1 42 39Z', diagonal(WHITE, '#dfe4f5')),
    rect(52, 39, 10, 6, darker(VIOLET, 0.35), 1),
    circle(42, 60, 9, lit(VIOLET)),
  ],
  'ai-create-game': [
    RED,
    placed(27, 50, 0.75, bust(GOLD, true)),
    placed(69, 52, 0.7, bust(TEAL)),
    placed(47, 54, 0.95, bust(WHITE)),
    circle(73, 74, 12, WHITE),
    stroke('M67 74H79M73 68V80', RED, 3.6),
  ],
};

/** The other entries: coloured things on a pale plate. */
const ENTRY_TILES: typeof AI_TILES = {
  club: [
    BLUE,
    shape('M50 15Q64 24 79 24V50Q79 73 50 87Q21 73 21 50V24Q36 24 50 15Z', lit(BLUE)),
    stroke('M50 23Q61 29 72 30V50Q72 68 50 79Q28 68 28 50V30Q39 29 50 23Z', WHITE, 1.8, 0.7),
    tennisBall(50, 50, 14),
  ],
  community: [
    TEAL,
    moved('translate(62 60) scale(-.85 .85)', shape(BUBBLE, lit(GOLD))),
    placed(
      42,
      41,
      1.05,
      shape(BUBBLE, lit(TEAL)),
      times(3, (i) => circle(i * 11 - 11, -2, 3.2, WHITE)),
    ),
  ],
  venue: [
    GREEN,
    shape('M26 48H74L88 81H12Z', lit(GREEN)),
    stroke('M30 53H70L80 76H20ZM25 63H75M50 53V76', WHITE, 2),
    ellipse(50, 60, 8, 2.5, INK, 0.25),
    placed(50, 37, 1.55, shape(PIN, lit(RED)), circle(0, -4, 4.2, WHITE)),
  ],
  competition: [
    GOLD,
    paired(stroke('M31 27H19Q18 47 36 50', ORANGE, 5)),
    rect(45, 56, 10, 17, ORANGE),
    shape('M29 19H71V38Q71 61 50 62Q29 61 29 38Z', lit(GOLD)),
    placed(50, 38, 1.1, shape(STAR, WHITE)),
    rect(32, 71, 36, 12, lit('#41507a'), 3.5),
  ],
  shop: [
    RED,
    shape('M26 34H74L79 77Q79 83 73 83H27Q21 83 21 77Z', lit(RED)),
    stroke('M38 42V30a12 12 0 0 1 24 0V42', darker(RED, 0.45), 4),
    tennisBall(50, 62, 11),
  ],
  buddy: [
    VIOLET,
    paired(shape('M36 52L25 81L37 78L44 87L53 58Z', lit(VIOLET))),
    circle(50, 42, 26, rounded(lighter(GOLD, 0.4), GOLD, ORANGE)),
    ring(50, 42, 19.5, '#ffffff99', 1.8),
    placed(50, 42.5, 1.4, shape(STAR, WHITE)),
  ],
  caddy: [
    GREEN,
    stroke('M27 50Q27 16 50 16T73 50', darker(GREEN, 0.45), 3.6),
    tennisBall(50, 38, 10.5),
    tennisBall(36, 46, 10.5),
    tennisBall(64, 46, 10.5),
    shape('M22 52H78L72 79Q71 84 66 84H34Q29 84 28 79Z', lit(GREEN)),
    times(4, (i) => stroke(`M${35 + i * 10} 63L${37.5 + i * 8.3} 77`, WHITE, 3, 0.8)),
    rect(18, 49, 64, 8, darker(GREEN, 0.15), 4),
  ],
  'cheer-baby': [
    RED,
    stroke('M35 62L40 79', darker(RED, 0.4), 9),
    shape('M30 42L66 24V76L30 62Z', lit(RED)),
    rect(17, 41, 17, 22, lit(GOLD), 6),
    ellipse(66, 50, 7, 26, lighter(RED, 0.55)),
    stroke('M79 36L85 31M81 50H88M79 64L85 69', GOLD, 3.6),
  ],
  'assistant-coach': [
    ORANGE,
    shape('M39 19Q43 15 47 19L63 74H23Z', lit(ORANGE)),
    shape('M34 36H52L55.5 48H30.5Z', WHITE),
    rect(15, 72, 56, 9, darker(ORANGE, 0.15), 4),
    tennisBall(72, 70, 12),
  ],
  merchant: [
    ORANGE,
    rect(23, 42, 54, 40, WHITE, 4),
    rect(29, 57, 21, 15, lit('#7fb4ff'), 2),
    rect(56, 57, 15, 25, lit(BLUE), 2),
    times(5, (i) =>
      shape(
        `M${25 + i * 10} 21h10L${29.6 + i * 13.6} 43a6.8 6.8 0 0 1-13.6 0Z`,
        i % 2 ? lighter(GOLD, 0.45) : lit(ORANGE),
      ),
    ),
  ],
  'ball-buddy': [
    BLUE,
    placed(65, 47, 1.1, bust(RED, true)),
    placed(35, 47, 1.1, bust(BLUE)),
    tennisBall(50, 75, 10),
  ],
  'motion-analysis': [
    VIOLET,
    paired(stroke('M17 31V23Q17 17 23 17H31M17 69V77Q17 83 23 83H31', VIOLET, 4)),
    moved('translate(53 15) scale(.34)', racket(RED)),
    stroke('M29 52L37 43L49 42L59 49L63 44M49 42L46 58L58 64L59 77M46 58L40 69L28 73', VIOLET, 6.5),
    circle(49, 29, 7, lit(VIOLET)),
    ...[
      [37, 43],
      [59, 49],
      [46, 58],
      [58, 64],
      [40, 69],
    ].map(([x = 0, y = 0]) => circle(x, y, 2.2, GOLD)),
  ],
  'publish-note': [
    RED,
    rect(20, 17, 52, 66, WHITE, 7),
    rect(26, 23, 40, 27, lit('#7fb4ff'), 4),
    shape('M26 46L38 34L48 43L54 38L66 46Q66 50 62 50H30Q26 50 26 46Z', GREEN),
    circle(57, 31, 3.6, GOLD),
    stroke('M28 60H54M28 70H44', '#c9d2e0', 3.6),
    moved(
      'translate(70 62) rotate(38)',
      rect(-6, -24, 12, 38, lit(RED), 3),
      shape('M-6 12H6L0 25Z', SKIN),
      shape('M-2.3 20H2.3L0 25Z', INK),
    ),
  ],
};

/**
 * Each symbol takes its colour as an argument because it is drawn twice, active and inactive. The
 * white details are painted on top and not cut out, so they stay white on a bar of another colour.
 */
const TABS: Record<string, (color: string) => string> = {
  // The doorway is a real opening: the outline climbs from 86 to 62 between x = 59 and 41, and the
  // background shows through.
  home: (color) => shape('M50 12L90 46H80V86H59V62H41V86H20V46H10Z', color),
  // Opposite corners of the needle add up to 100 on both axes, such as 68, 32 and 32, 68, which
  // keeps it centred on the disc at 50, 50.
  discover: (color) => circle(50, 50, 39, color) + shape('M68 32L57 57L32 68L43 43Z', WHITE),
  'ai-ball': (color) => circle(50, 50, 39, color) + placed(50, 50, 2.4, shape(SPARKLE, WHITE)),
  // The tail makes the bubble reach further down than up, so it is set at 47 instead of 50: it
  // then spans about 19 to 83 and looks centred.
  message: (color) =>
    placed(
      50,
      47,
      1.55,
      shape(BUBBLE, color),
      times(3, (i) => circle(i * 11 - 11, -2, 3, WHITE)),
    ),
  // The head ends at 32 + 19 = 51 and the shoulders begin at 57. The gap of 6 keeps the two apart,
  // since both have the same flat colour.
  profile: (color) => circle(50, 32, 19, color) + shape('M15 87Q15 57 50 57T85 87Z', color),
};

/**
 * The body is in units of a 100 by 100 square whatever the side in pixels: one unit is 1.32 pixels
 * on a tile and 0.72 on a tab symbol. The name brings its own folder and extension, and the order
 * of the drawings is the order of painting.
 */
const icon = (name: string, side: number, ...drawing: string[]): Picture => ({
  file: `assets/${name}`,
  width: side,
  height: side,
  viewBox: [100, 100],
  body: drawing.join(''),
});

// As PNGs, the home tab's tiles would weigh half as much as all its code.
const tile = (name: string, plate: string, drawing: string[]) =>
  icon(`ai-icons/${name}.webp`, 132, rect(0, 0, 100, 100, plate, 30), ...drawing);

/**
 * The first item of each tile's tuple colours the plate and the rest is drawn on it. The sparkle
 * is appended last so that it lies above the drawing. Both tables write into the same folder under
 * their keys, so a key used in both would name one file twice.
 */
export const serviceIcons = [
  ...Object.entries(AI_TILES).map(([name, [color, ...drawing]]) =>
    tile(name, lit(color), [...drawing, placed(79, 21, 1.05, shape(SPARKLE, WHITE))]),
  ),
  ...Object.entries(ENTRY_TILES).map(([name, [color, ...drawing]]) =>
    tile(name, lighter(color, 0.85), drawing),
  ),
  ...Object.entries(TABS).flatMap(([name, draw]) => [
    icon(`tabbar/active-${name}.png`, 72, draw(BLUE)),
    icon(`tabbar/inactive-${name}.png`, 72, draw('#99a1ad')),
  ]),
];
