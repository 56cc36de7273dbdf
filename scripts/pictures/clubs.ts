// Club logos and the faces of membership cards.

import { circle, diagonal, faded, moved, outward, rect, series, shape, stroke, times } from './svg.ts';

const WHITE = '#ffffff';

const SUNRISE =
  shape('M31 58a19 19 0 0 1 38 0Z', WHITE) +
  times(5, (i) => moved(`rotate(${i * 34 - 68} 50 58)`, stroke('M50 32V24', WHITE, 4.5))) +
  stroke('M22 65H78M35 74H65', WHITE, 4.5);

const SHUTTLE = moved(
  'rotate(35 50 50)',
  times(5, (i) =>
    moved(`rotate(${i * 13 - 26} 50 82)`, shape('M49 63L45 28Q50 13 55 28L51 63Z', WHITE, i % 2 ? 0.75 : 1)),
  ),
  shape('M40 66H60V70a10 10 0 0 1-20 0Z', WHITE),
);

const BOLT =
  stroke('M50 17L78 27V52Q76 73 50 85Q24 73 22 52V27Z', WHITE, 4.5) +
  shape('M55 29L36 54H48L45 72L64 46H52Z', '#ffd84d');
const WAVES =
  circle(62, 30, 8, WHITE) +
  times(3, (i) => stroke(`M21 ${48 + i * 13}q7-8 14.5 0t14.5 0t14.5 0t14.5 0`, WHITE, 5.5, 1 - i * 0.22));

const badge = (from: string, to: string, emblem: string) => rect(0, 0, 100, 100, diagonal(from, to)) + emblem;

export const logoPictures = series('logos', { width: 192, height: 192, viewBox: [100, 100] }, [
  badge('#ffb62e', '#ff5a3c', SUNRISE),
  badge('#22cfa0', '#0b84b8', SHUTTLE),
  badge('#4338ca', '#1b1a52', BOLT),
  badge('#38bdf8', '#2563ff', WAVES),
]);

const GOLD = '#eccb85';

// The ornaments keep to the right: a card's name and balance are set on the left.
const ORNAMENTS = {
  ball:
    circle(530, 250, 170, diagonal('#ffffff38', '#ffffff00')) +
    stroke('M402 138Q540 220 440 394M600 95Q500 260 690 308', WHITE, 9, 0.2),
  threads: times(18, (i) =>
    stroke(
      `M${120 + i * 16} 390C${380 + i * 6} ${340 - i * 4} ${330 + i * 14} ${60 + i * 6} 660 ${i * 13 - 30}`,
      GOLD,
      1.3,
      0.15 + i * 0.025,
    ),
  ),
  court: moved(
    'translate(470 10) rotate(24) skewX(-14)',
    stroke(
      'M0 0H260V440H0ZM32 0V440M228 0V440M32 100H228M32 340H228M130 100V340M-16 220H276',
      WHITE,
      4,
      0.24,
    ),
  ),
  rings: times(7, (i) => circle(580, 50, 50 + i * 48, WHITE, 0.045)),
  sunrise: faded(0.18, moved('translate(240 10) scale(5)', SUNRISE)),
  waves: times(5, (i) =>
    shape(
      `M0 ${330 + i * 14}Q160 ${270 + i * 30} 320 ${270 + i * 26}T640 ${120 + i * 50}V380H0Z`,
      WHITE,
      0.06,
    ),
  ),
  track: times(7, (i) =>
    stroke(
      `M660 ${70 + i * 28}H540a${220 - i * 28} ${220 - i * 28} 0 0 0 0 ${440 - i * 56}H660`,
      WHITE,
      3,
      0.2,
    ),
  ),
  shuttle: faded(0.25, moved('translate(270 -30) scale(4.4)', SHUTTLE.replaceAll(WHITE, GOLD))),
};

const face = (from: string, to: string, ornament: string) =>
  rect(0, 0, 640, 380, diagonal(from, to)) +
  circle(560, 0, 380, outward('#ffffff26', '#ffffff00')) +
  ornament;

export const cardPictures = series('cards', { width: 640, height: 380 }, [
  face('#12329e', '#2f6dff', ORNAMENTS.ball),
  face('#14151c', '#3a3226', ORNAMENTS.threads),
  face('#06483c', '#0e8f6b', ORNAMENTS.court),
  face('#35208c', '#7c5cfc', ORNAMENTS.rings),
  face('#9c2a16', '#e0641c', ORNAMENTS.sunrise),
  face('#093a63', '#0b87ad', ORNAMENTS.waves),
  face('#6b1236', '#c72c5c', ORNAMENTS.track),
  face('#0e1730', '#2d3f70', ORNAMENTS.shuttle),
]);
