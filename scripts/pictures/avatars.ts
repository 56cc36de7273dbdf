/*
 * Draws portraits from flat SVG shapes, where a single number settles everything about a face.
 * Remainders of that number choose sex, skin, hair, shirt, backdrop, expression and extras, so the
 * same number gives the same face again. `portrait` stacks the parts from back to front on a 100
 * by 100 field, and the two exported lists wrap its markup in files and sizes. The caddies use the
 * same faces with a team colour that replaces the shirt and adds a cap.
 */
import { AVATAR_COUNT } from '../../backend/core/pictures.ts';
import { circle, darker, diagonal, ellipse, lighter, moved, rect, series, shape, stroke } from './svg.ts';

const BACKDROPS = ['#b9d7ff', '#ffd0dc', '#bfeeda', '#ffe3a8', '#d9ceff', '#ffd3b8', '#b8ebf4'];
const SKINS = ['#f6cfae', '#fbdcc4', '#edbf98', '#f8d5b8', '#f3c9a6'];
const HAIRS = ['#1f2029', '#33241f', '#23222b', '#4d3226', '#2a2226'];
const SHIRTS = [
  '#2563ff',
  '#ffffff',
  '#1e293b',
  '#f4607c',
  '#14a77c',
  '#7c5cfc',
  '#f58a2c',
  '#38a9e8',
  '#f5c033',
];

/**
 * Wraps round the end of the list, so `n` may be any whole number from 0 up; a negative one or an
 * empty list would give undefined in spite of the cast.
 */
const pick = <T>(list: T[], n: number) => list[n % list.length] as T;
/**
 * Adds the mirror image about x = 50, so what is drawn at 30 appears again at 70. Only the left
 * half of a pair needs a shape.
 */
const paired = (left: string) => left + moved('translate(100 0) scale(-1 1)', left);

const MEN = [
  { front: 'M29 47Q22 18 46 15Q60 10 68 20Q78 26 71 47L67 35Q52 37 41 29Q34 34 32 47Z' },
  { front: 'M29 46Q25 18 50 18T71 46L68 34Q66 30 50 30T32 34Z' },
  { front: 'M29 48Q20 15 50 15T71 48L68 39Q56 38 52 27Q46 39 32 39Z' },
  { front: 'M29 46L27 28L33 23L34 16L42 17L48 11L54 16L63 13L65 20L73 25L71 46L67 33Q50 28 33 33Z' },
  { front: 'M29 47Q21 16 50 16T71 47L68 38L60 36L58 38L50 35L46 38L40 36L32 39Z' },
];

const WOMEN = [
  { back: 'M26 44Q24 15 50 15T74 44L79 86H21Z', front: 'M28 52Q24 18 50 18T72 52Q68 36 56 28Q46 40 32 42Z' },
  {
    back: 'M25 44Q24 15 50 15T75 44Q80 72 64 72H36Q20 72 25 44Z',
    front: 'M28 50Q24 18 50 18T72 50L67 38Q50 35 33 38Z',
  },
  { back: 'M39 16a11 10 0 1 1 22 0v6H39Z', front: 'M29 50Q22 18 50 18T71 50Q66 34 50 28Q34 34 29 50Z' },
  {
    back: 'M60 20Q82 10 83 38Q82 56 88 68Q68 64 70 36Z',
    front: 'M29 50Q22 17 50 17T71 50Q68 39 64 34Q50 38 40 29Q32 36 29 50Z',
  },
  {
    back: 'M26 42Q25 15 50 15T74 42Q82 54 77 62Q86 78 70 84H30Q14 78 23 62Q18 54 26 42Z',
    front: 'M28 54Q24 18 50 18T72 54Q66 36 50 26Q34 36 28 54Z',
  },
];

const GLASSES = stroke('M34 48a6.8 6 0 1 0 0-.1M52.4 48a6.8 6 0 1 0 0-.1M47.6 47h4.8', '#3a3442', 1.2);
const cap = (color: string) =>
  shape('M28 36Q27 13 50 13T72 36Z', color) +
  shape('M24 39Q50 24 76 39Q50 34 24 39Z', darker(color, 0.3)) +
  circle(50, 23, 3, '#ffffff');
const headband = (color: string) => stroke('M30 35Q50 26 70 35', color, 4.5);

/** A `uniform` is the colour of a shirt and cap. */
function portrait(n: number, uniform?: string): string {
  const woman = n % 2 === 1;
  const turn = Math.floor(n / 2);
  const skin = pick(SKINS, n);
  // Style and skin both repeat after ten faces, so the hair moves on by one with every ten: faces
  // 3 and 13 share a cut and a skin, but take hair colours 3 and 4.
  const hair = pick(HAIRS, n + Math.floor(n / 10));
  const shirt = uniform ?? pick(SHIRTS, n);
  const backdrop = pick(BACKDROPS, n);
  const style: { back?: string; front: string } = pick(woman ? WOMEN : MEN, turn);
  const eye =
    n % 7 === 3
      ? stroke('M37.5 49q3.5-3.6 7 0', '#2a2226', 1.6)
      : ellipse(41, 48.5, 2.2, 2.4, '#2a2226') +
        circle(41.7, 47.7, 0.7, '#ffffff') +
        stroke('M37 47.8q3.6-2.8 7-.4', '#2a2226', woman ? 1.3 : 0.9);
  const lips = woman ? '#d95a66' : '#b8604f';
  const mouth =
    n % 3
      ? shape('M44 59h12q-1 5.5-6 5.5t-6-5.5', lips) + shape('M45 59.5h10l-1 2h-8Z', '#ffffff')
      : stroke('M45 60q5 4 10 0', lips, 1.6);
  // The order is the depth: back hair lies behind the shoulders, front hair covers the forehead,
  // and glasses, caps and headbands come last. The head tilts by -4 to 4 degrees, face 0 by -4.
  // Cap and headband use different remainders of 27, so no face gets both from its number.
  const figure = moved(
    `translate(-5 -3) scale(1.1) rotate(${((n % 5) - 2) * 2} 50 80)`,
    style.back ? shape(style.back, hair) : '',
    shape(woman ? 'M18 104Q18 78 42 76H58Q82 78 82 104Z' : 'M12 104Q12 77 41 75H59Q88 77 88 104Z', shirt),
    shape('M43 62H57L58 76Q50 86 42 76Z', darker(skin, 0.08)),
    stroke('M41 76Q50 88 59 76', shirt === '#ffffff' ? '#2563ff' : lighter(shirt, 0.7), 2.2),
    paired(
      ellipse(30, 50, 3.4, 4.6, darker(skin, 0.04)) +
        (woman && turn % 2 ? circle(29.5, 56, 1.6, '#f5c451') : ''),
    ),
    shape(
      woman
        ? 'M31 40Q31 22 50 22T69 40Q71 66 50 70Q29 66 31 40Z'
        : 'M31 38Q31 22 50 22T69 38V52Q67 70 50 71Q33 70 31 52Z',
      skin,
    ),
    paired(
      eye +
        stroke('M36.5 42.5q4-2.2 8-.6', hair, woman ? 1.1 : 1.9) +
        ellipse(37.5, 56, 3.8, 2.3, '#ff7d7d', woman ? 0.32 : 0.14),
    ),
    stroke('M48.5 55q1.5 1.2 3 0', darker(skin, 0.25), 1.1),
    mouth,
    shape(style.front, hair),
    n % 11 === 4 || n % 11 === 9 ? GLASSES : '',
    [10, 17, 22].includes(n % 27) ? cap(pick(SHIRTS, n + 4)) : '',
    uniform ? cap(uniform) : '',
    [6, 7, 16].includes(n % 27) ? headband(pick(SHIRTS, n + 5)) : '',
  );
  return rect(0, 0, 100, 100, diagonal(lighter(backdrop, 0.5), backdrop)) + figure;
}

/**
 * A face depends on its index alone, so a larger count adds faces without changing the earlier
 * ones.
 */
export const avatarPictures = series(
  'avatars',
  { width: 128, height: 128, viewBox: [100, 100] },
  Array.from({ length: AVATAR_COUNT }, (_, n) => portrait(n)),
);

/** A woman, a man, and so on, each pair in the colours of its city's team. */
export const caddiePictures = [1, 2, 5, 0, 19, 14].map((face, index) => ({
  file: `assets/mock/caddies/caddie_${index + 1}.webp`,
  width: 216,
  height: 216,
  viewBox: [100, 100] as [number, number],
  body: portrait(face, pick(['#2563ff', '#14a77c', '#f4607c'], Math.floor(index / 2))),
}));
