import {
  across,
  blurred,
  circle,
  clipped,
  darker,
  diagonal,
  downward,
  ellipse,
  faded,
  lighter,
  moved,
  outward,
  rect,
  rounded,
  series,
  shape,
  stroke,
  times,
} from './svg.ts';

/** Draws an article in the given colour on a square of 100. */
type Article = (color: string) => string;

const WHITE = '#ffffff';
const INK = '#1e2638';
const BLUE = '#2f6dff';
const NAVY = '#2a3a5e';
const RED = '#f0524a';
const GREEN = '#17b387';
const VIOLET = '#8265f7';
const ORANGE = '#f5862a';
const PINK = '#f57ba3';

const cloth = (color: string) => diagonal(lighter(color, 0.2), color, darker(color, 0.2));
const tube = (color: string) => across(darker(color, 0.12), lighter(color, 0.3), color, darker(color, 0.28));
const sphere = (color: string) => rounded(lighter(color, 0.35), color, darker(color, 0.3));
const paired = (left: string) => left + moved('translate(100 0) scale(-1 1)', left);
const emblem = (x: number, y: number, size: number, color = WHITE) =>
  moved(
    `translate(${x} ${y}) scale(${size / 10}) skewX(-10)`,
    stroke('M-3 5V-5H1a3 3 0 0 1 0 6H0L3 5', color, 2.2),
  );

export const tennisBall = (x: number, y: number, radius: number) =>
  moved(
    `translate(${x} ${y}) scale(${radius / 10}) rotate(${x * 3})`,
    circle(0, 0, 10, sphere('#d4ec35')),
    stroke('M-6.5-7.2Q0 0-6.5 7.2M6.5-7.2Q0 0 6.5 7.2', '#fbffe6', 0.9),
  );

const tennisBalls: Article = (color) =>
  times(3, (i) => tennisBall(39, 30 + i * 21.5, 11)) +
  faded(0.35, rect(26.5, 16, 25, 69, tube('#cfdcea'), 3)) +
  rect(26.5, 42, 25, 25, tube(color)) +
  emblem(39, 52, 9) +
  stroke('M33 62H45', WHITE, 1) +
  rect(25.5, 13, 27, 6, tube(color), 1.5) +
  tennisBall(73, 73, 10.5) +
  tennisBall(57, 76, 11);

const HEAD = 'M50 4C75 4 75 55 50 56C25 55 25 4 50 4Z';
export const racket: Article = (color) =>
  moved(
    'rotate(32 50 50) translate(3 1) scale(.96)',
    clipped(
      HEAD,
      times(18, (i) => stroke(`M${26 + i * 2.8} 0V60M25 ${5 + i * 3}H75`, '#8391a8', 0.35)),
    ),
    stroke('M39 50L49 70M61 50L51 70', darker(color, 0.15), 2.6),
    stroke(HEAD, cloth(color), 3.2),
    paired(stroke('M31.3 26Q31 32 32 37', WHITE, 3.2)),
    rect(47.2, 68, 5.6, 27, tube(INK), 1.2),
    times(7, (i) => stroke(`M47.5 ${73 + i * 3}l5-1.5`, WHITE, 0.35, 0.4)),
    rect(46.7, 93, 6.6, 2.6, color, 1),
  ) + tennisBall(69, 78, 7);

const BLADE = 'M42 10H58Q70 10 70 23V48Q70 58 54 65H46Q30 58 30 48V23Q30 10 42 10Z';
export const paddle: Article = (color) =>
  moved(
    'rotate(-18 50 50) translate(-3 0)',
    shape(BLADE, cloth(color)),
    clipped(
      BLADE,
      times(3, (i) => stroke(`M20 ${62 + i * 6}L80 ${36 + i * 6}`, WHITE, 3 - i, 0.7)),
    ),
    stroke(BLADE, INK, 1.8),
    emblem(50, 29, 13),
    rect(46, 64, 8, 24, tube(INK), 2),
    times(6, (i) => stroke(`M46.5 ${69 + i * 3.2}l7-2`, WHITE, 0.4, 0.4)),
  ) +
  circle(75, 77, 8.5, sphere('#f3e334')) +
  circle(75, 77, 1.1, '#9c8a14') +
  times(6, (i) => moved(`rotate(${i * 60} 75 77)`, ellipse(75, 71.8, 1.1, 0.9, '#9c8a14')));

export const basketball: Article = (color) =>
  circle(50, 51, 34, sphere(color)) +
  clipped(
    'M16 51a34 34 0 0 0 68 0a34 34 0 0 0-68 0',
    times(900, (i) =>
      circle(
        50 + Math.sqrt(i) * 1.14 * Math.cos(i * 2.4),
        51 + Math.sqrt(i) * 1.14 * Math.sin(i * 2.4),
        0.4,
        INK,
        0.1,
      ),
    ),
    moved(
      'rotate(-20 50 51)',
      stroke('M50 16Q42 51 50 86M15 51Q50 59 85 51M25 26Q42 52 25 76M74 25Q54 52 74 77', INK, 1.4),
    ),
  );

const shirt: Article = (color) =>
  paired(
    shape('M32 21Q24 23 21 29L12 44L25 51L33 40Z', darker(color, 0.14)) +
      stroke('M13.5 43L25.5 49.3', WHITE, 1.4),
  ) +
  shape('M41 17H59L70 22Q67 34 69 44L70 83Q50 87 30 83L31 44Q33 34 30 22Z', cloth(color)) +
  shape('M41 17Q50 20 59 17Q58 28 50 28T41 17Z', darker(color, 0.4)) +
  stroke('M41 17.5Q42 28 50 28T59 17.5', WHITE, 1.6) +
  shape('M31 66L69 50V56L30.5 72ZM30.4 75L69.3 59V61L30.3 77Z', WHITE, 0.35) +
  emblem(60, 37, 5);

const shorts: Article = (color) =>
  shape('M28 26H72Q79 50 82 76Q68 82 54 79L50 54L46 79Q32 82 18 76Q21 50 28 26Z', cloth(color)) +
  paired(stroke('M28.5 31Q23 52 21 76', WHITE, 1.8) + stroke('M37 30Q36 40 28 44', darker(color, 0.3), 0.6)) +
  rect(27, 22, 46, 7.5, darker(color, 0.25), 2) +
  times(18, (i) => stroke(`M${29.5 + i * 2.4} 23.5v4.5`, color, 0.5)) +
  stroke('M50 30V54', darker(color, 0.3), 0.6) +
  paired(stroke('M49 27Q45 33 46.5 41', WHITE, 1)) +
  emblem(70, 70, 5);

export const cap: Article = (color) =>
  shape('M30 58Q28 26 57 26Q86 27 85 64Q60 70 30 58Z', sphere(color)) +
  ellipse(58, 26, 3.2, 1.6, darker(color, 0.25)) +
  stroke('M58 27Q69 40 66 66M57 27Q36 34 34 58', darker(color, 0.3), 0.5) +
  circle(73, 41, 0.9, darker(color, 0.4)) +
  shape('M30 56Q48 55 67 66Q54 80 40 77Q26 69 10 71Q15 61 30 56Z', cloth(darker(color, 0.15))) +
  stroke('M17 67.5Q30 66 41 73Q50 75 59 66', WHITE, 0.5, 0.6) +
  emblem(50, 45, 10);

const SOCK = 'M44 14H64V56Q69 68 59 73L35 85Q25 88 22 81Q20 75 28 70L43 58Z';
const sock = (body: string, trim: string) =>
  shape(SOCK, body) +
  clipped(
    SOCK,
    rect(40, 21, 30, 2.6, trim),
    rect(40, 26, 30, 2.6, trim),
    circle(66, 67, 10, trim),
    circle(23, 81, 11, trim),
    times(8, (i) => stroke(`M${45.5 + i * 2.4} 14v6`, INK, 0.3, 0.2)),
  ) +
  emblem(54, 39, 6, trim);
const socks: Article = (color) =>
  moved('translate(15 -1)', sock(cloth(color), WHITE)) +
  moved('translate(-6 1)', sock(diagonal(WHITE, WHITE, '#dde3ee'), color));

const shoe = (color: string) =>
  shape('M15 37Q24 33 41 33L40 46H20Z', darker(color, 0.5)) +
  shape('M12 63Q10 48 15 36Q19 35 22 41Q32 46 38 36Q39 29 45 31Q56 47 74 52Q90 55 90 65Z', cloth(color)) +
  shape('M12 63Q11 53 12.5 46Q24 50 28 64ZM75 52.3Q90 55 90 65H70Q70 57 75 52.3Z', darker(color, 0.28)) +
  times(5, (i) => stroke(`M${46 + i * 4.6} ${35 + i * 3.4}l-4 4.5`, WHITE, 1.4)) +
  emblem(39, 54, 8) +
  shape('M10 69H86Q84 74 72 74H15Q10 74 10 69Z', INK) +
  shape('M11 60Q30 62 48 64T90 62Q94 68 80 71H13Q8 69 11 60Z', downward(WHITE, '#dbe2ec')) +
  stroke('M16 66.5H34', color, 1.6);
export const shoes: Article = (color) =>
  moved('translate(16 -9) scale(.84)', shoe(darker(color, 0.12))) +
  moved('translate(0 12) scale(.96)', shoe(color));

export const backpack: Article = (color) =>
  stroke('M43 21Q43 12 50 12T57 21', INK, 2.4) +
  paired(stroke('M31 32Q16 50 25 78', INK, 3.5) + rect(21, 57, 10, 24, darker(color, 0.3), 4)) +
  shape('M27 42Q27 19 50 19T73 42L74 78Q74 86 66 86H34Q26 86 26 78Z', cloth(color)) +
  stroke('M31.5 50V42Q32 24 50 24T68.5 42V50', darker(color, 0.4), 0.9) +
  rect(33, 56, 34, 24, cloth(darker(color, 0.16)), 5) +
  stroke('M36 62H64', INK, 1) +
  stroke('M60 62v5M68.5 48v5', '#d7fa4b', 1.4) +
  emblem(50, 41, 9);

const bottle = (color: string) =>
  shape(
    'M45 19H55Q55 24 60 29Q63 32 63 38V81Q63 86 58 86H42Q37 86 37 81V38Q37 32 40 29Q45 24 45 19Z',
    tube(lighter(color, 0.4)),
  ) +
  rect(43.5, 12, 13, 8, tube(color), 1.5) +
  rect(36.6, 43, 26.8, 27, tube(color)) +
  shape('M53 46L43 58H49L47 67L57 54H51Z', WHITE) +
  stroke('M38 75H62M38 79H62M38 38H62', color, 0.6, 0.5) +
  stroke('M41 40Q40 33 45 28', WHITE, 1.4, 0.7);
export const drink: Article = (color) =>
  paired(moved('translate(-12 15) scale(.8)', bottle(color))) + bottle(color);

const LENS = 'M46 56Q44 46 30 46Q16 46 16 55Q18 67 32 67Q44 66 46 56Z';
export const goggles: Article = (color) =>
  stroke('M15 55C0 24 100 24 85 55', darker(color, 0.2), 2.6) +
  stroke('M15 55C4 34 96 34 85 55', color, 2) +
  rect(44, 29, 12, 6, INK, 1.5) +
  stroke('M45 55Q50 50 55 55', INK, 2.4) +
  paired(
    shape(LENS, diagonal('#b8f1ff', '#4c8dfb', '#3b2b96')) +
      stroke(LENS, color, 3.2) +
      stroke('M22 55Q24 50.5 31 50.5', WHITE, 1.5, 0.8) +
      rect(11, 51, 5, 7, INK, 1.5),
  );

const TICKET =
  'M18 32H82Q86 32 86 36V47a5 5 0 0 0 0 10V68Q86 72 82 72H18Q14 72 14 68V57a5 5 0 0 0 0-10V36Q14 32 18 32Z';
const voucher: Article = (color) =>
  moved('rotate(-18 50 60)', shape(TICKET, cloth('#f7cd6b'))) +
  moved(
    'rotate(-5 50 50) translate(0 3)',
    shape(TICKET, cloth(color)),
    times(9, (i) => circle(66, 36 + i * 4, 0.6, WHITE)),
    emblem(74, 52, 8),
    rect(29, 50, 24, 15, WHITE, 1.5),
    rect(27, 44.5, 28, 5, WHITE, 1.2),
    rect(39, 44.5, 4, 20.5, '#f7cd6b'),
    stroke('M41 44C30 44 34 33 41 44C48 33 52 44 41 44', '#f7cd6b', 1.8),
  );

const ARTICLES: Record<string, [Article, ...colors: string[]]> = {
  'tennis-balls': [tennisBalls, BLUE, GREEN, RED],
  racket: [racket, RED, BLUE, GREEN],
  paddle: [paddle, VIOLET, GREEN, ORANGE],
  basketball: [basketball, ORANGE, '#b5552c', BLUE],
  shirt: [shirt, BLUE, RED, GREEN],
  shorts: [shorts, NAVY, BLUE, PINK],
  cap: [cap, GREEN, NAVY, PINK],
  socks: [socks, ORANGE, BLUE, NAVY],
  shoes: [shoes, BLUE, ORANGE, VIOLET],
  backpack: [backpack, NAVY, GREEN, RED],
  drink: [drink, '#1fa8ee', ORANGE, GREEN],
  goggles: [goggles, NAVY, PINK, GREEN],
  voucher: [voucher, RED, BLUE, VIOLET],
};

const studio = (color: string) =>
  rect(0, 0, 100, 100, downward(lighter(color, 0.9), lighter(color, 0.8))) +
  circle(50, 44, 52, outward('#ffffffbb', '#ffffff00')) +
  blurred(2, ellipse(50, 87, 28, 2.4, darker(color, 0.5), 0.28));

export const goodsPictures = Object.entries(ARTICLES).flatMap(([name, [article, ...colors]]) =>
  series(
    `goods/${name}`,
    { width: 480, height: 480, viewBox: [100, 100] },
    colors.map((color) => studio(color) + article(color)),
  ),
);
