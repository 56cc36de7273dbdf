// What the mascots hold and what stands around them. A held thing has its grip at the origin.

import { circle, moved, shape, stroke, tag, times } from '../svg.ts';
import {
  BLUE,
  disc,
  GOLD,
  GREEN,
  HEART,
  INK,
  line,
  outlined,
  paired,
  RED,
  ring,
  SKY,
  star,
  WHITE,
} from './mascot.ts';

/**
 * Scales the drawing about its own origin and then moves it, so x and y are not affected by
 * `scale`. Outlines get thinner with it.
 */
export const at = (x: number, y: number, drawing: string, scale = 1) =>
  moved(`translate(${x} ${y}) scale(${scale})`, drawing);

/**
 * `paint-order` puts the edge beneath the fill, so just its outer half shows, 1.3 of 2.6;
 * otherwise it would eat into thick characters. The text is centred across but stands on its
 * baseline, so it rises above the origin.
 */
export const lettering = (text: string, size: number, fill: string, edge = INK, edgeWidth = 2.6) =>
  tag(
    'text',
    {
      fill,
      stroke: edge,
      'stroke-width': edgeWidth,
      'stroke-linejoin': 'round',
      'paint-order': 'stroke',
      'text-anchor': 'middle',
      'font-size': size,
      'font-weight': 900,
      'font-family': 'Noto Sans CJK SC, sans-serif',
    },
    text,
  );

const box = (x: number, y: number, width: number, height: number, fill: string) =>
  outlined(`M${x} ${y}h${width}v${height}h${-width}Z`, fill);

/**
 * All the string ends lie about 7.6 from the head's centre, under the blue rim that covers 7 to 9
 * and is painted last. The tilt turns about the grip, so the racket leans outward in either hand.
 */
export const racket = moved(
  'rotate(12)',
  line('M0 4v-12', 3),
  outlined(ring(0, -16, 9), '#eef6ff'),
  stroke('M-3-23v14M3-23v14M-7-19h14M-7-13h14', '#9fb4d6', 0.9),
  stroke(ring(0, -16, 8), BLUE, 2),
);
/**
 * The blade goes over the handle and hides its upper end: the disc reaches down to -4.5, the
 * handle up to -8.
 */
export const paddle = box(-2, -8, 4, 12, '#e5b77c') + disc(0, -14, 9.5, RED);
export const thumb =
  outlined('M-6-3Q-3-7-4-12Q-1-16 2-12Q3-8 2-5H10Q14 2 9 9H-2L-6 6Z', WHITE) +
  line('M5-1.5h6M5 2h6M5 5.5h5', 1) +
  box(-9, -3, 4, 10, BLUE);
export const victory = outlined('M-3 0L-7-12Q-4-16-2-12L0-6 2-13Q6-15 6-11L3 0Z', WHITE);
/**
 * An open line can't take its outline from `outlined`, so each finger is drawn twice: white 2 wide
 * over ink 5 wide leaves an edge of 1.5 on both sides.
 */
export const okSign =
  stroke('M1-2l3-10M2-1l7-7', INK, 5) +
  stroke('M1-2l3-10M2-1l7-7', WHITE, 2) +
  disc(-4, -6, 4.6, WHITE) +
  disc(-4, -6, 1.2, INK);
export const palm = outlined('M-5 2L-9-5Q-7-8-5-5V-11Q-3-14-2-11Q0-15 2-11Q5-14 6-10V1Q1 8-5 2Z', WHITE);
export const dumbbell = line('M-10 0h20', 3) + paired(box(6, -7, 5, 14, BLUE));
export const bottle =
  box(-3, -21, 6, 4, BLUE) + outlined('M-3-17H3L6-12V5H-6V-12Z', SKY) + box(-6, -9, 12, 5, WHITE);
/**
 * The straw comes first, so the cup and its lid cover the lower end.
 */
export const cup =
  line('M1-12l3-10h4') + outlined('M-7-13H7L5 5H-5Z', '#ffb9c6') + box(-8, -15, 16, 3, WHITE);
/**
 * The handles are drawn before the bowl, which hides where they join it.
 */
export const trophy =
  paired(line('M7-21q9 0 0 10')) + outlined('M-8-24H8Q9-9 2-7V0H6V5H-6V0H-2V-7Q-9-9-8-24Z', GOLD);
/**
 * The pole runs from 6 below the grip to 26 above it, where the cloth begins. `t` mirrors the
 * curve before it, so the cloth rises in one half and dips in the other.
 */
export const flag = (fill: string) =>
  line('M0 6v-32') + outlined('M0-26q5-3 9 0t7 0v13q-3 3-7 0t-9 0Z', fill);
export const phone =
  box(-7, -22, 14, 23, INK) + shape('M-5-19h10v16h-10Z', SKY) + stroke('M-3-11l2 3 4-6', INK, 1.6);
export const clipboard =
  box(-8, -22, 18, 23, WHITE) +
  box(-3, -24, 8, 4, GOLD) +
  stroke('M-5-14l2 2 3-4M3-14h4M-5-7l2 2 3-4M3-7h4', GREEN, 1.6);
export const megaphone = outlined('M-4-7L11-17V5L-4-1Z', RED) + outlined('M11-17q6 11 0 22Z', WHITE);
export const magnifier =
  line('M0 3l3-11', 3) + disc(5, -15, 8, '#d9f2ff') + stroke('M1-16q1-3 4-3', WHITE, 1.8);
/**
 * Five petals at steps of 72 degrees close the circle, and the gold centre is painted after them
 * to cover where they meet. The blossom is built around its own origin and then lifted onto the
 * stem.
 */
export const flower =
  stroke('M0 5v-18', GREEN, 2.2) +
  at(0, -17, times(5, (n) => moved(`rotate(${n * 72})`, disc(0, -5, 4, '#ff8fb1'))) + disc(0, 0, 3, GOLD));
/**
 * The pole leans from the grip to the upper left, so held in the right hand it brings the canopy
 * over the mascot's head.
 */
export const umbrella =
  line('M0 4L-12-24') +
  moved(
    'translate(-11 -18) rotate(-12)',
    outlined('M-27 0Q-22-14 0-14T25 0Q19-4 13 0Q6-4 0 0Q-7-4-13 0Q-20-4-27 0Z', BLUE),
  );
/**
 * Hangs below the grip, from 6 to 20, while most held things rise above it.
 */
export const bag =
  line('M-5 7q5-12 10 0') +
  outlined('M-9 6H9Q13 20 9 20H-9Q-13 20-9 6Z', BLUE) +
  stroke('M-8 12h16', WHITE, 1.6);

export const smallBall = disc(0, 0, 6, '#dcf24b') + paired(stroke('M4-3.5q-3 3.5 0 7', WHITE, 1.2));
export const sparkle = outlined(star(8, 4, 0.35), GOLD);
/**
 * Placed around a mascot at the origin, not held: even the nearest sparkle, about 43 from the
 * centre and 5 in reach, stays clear of the ball's 25.
 */
export const sparkles = at(-44, -32, sparkle) + at(46, 20, sparkle, 0.7) + at(20, -38, sparkle, 0.6);
export const hearts = at(-40, -28, outlined(HEART, RED), 1.4) + at(42, -32, outlined(HEART, '#ff8fb1'));
export const drop = outlined('M0-7Q9 5 0 5T0-7Z', SKY);
export const sweat = at(30, -26, drop) + at(-32, -22, drop, 0.8) + at(41, -16, drop, 0.7);
export const speed = stroke('M-54-14h16M-50-24h20M-56-3h10M-52 27h16', BLUE, 2.4);
/**
 * A backdrop to paint before the mascot. Its inner corners lie at 45 × 0.74 = 33.3, so the colour
 * shows all round a ball of 25.
 */
export const burst = (fill: string) => shape(star(45, 12, 0.74), fill);
/**
 * Reaches 30 to either side and down to 14, which would hide the face, so it belongs behind the
 * mascot.
 */
export const flames =
  shape('M-30 14Q-42-10-28-30Q-26-20-18-20Q-20-38 0-47Q-2-34 12-30Q20-32 20-41Q44-14 30 14Z', '#ff5a23') +
  shape('M-24 4Q-30-14-14-24Q-8-26-4-37Q4-26 16-26Q32-12 24 4Z', GOLD);
/**
 * The pieces form an arch over the head, from -99 to 99 degrees in steps of 22. Each is first
 * pushed out by 42 or 46 in turn and then rotated about the origin; the other order would lay them
 * out in a different place.
 */
export const confetti = times(10, (n) =>
  moved(
    `rotate(${n * 22 - 99}) translate(0 ${-42 - (n % 2) * 4})`,
    stroke('M-2-1l3 3', [RED, BLUE, GOLD, GREEN][n % 4] ?? RED, 3),
  ),
);
export const tick = disc(0, 0, 10, GREEN) + stroke('M-5 0l4 4 6-8', WHITE, 2.6);
export const pin = outlined('M0 14Q-12-1-11-7A11 11 0 0 1 11-7Q12-1 0 14Z', RED) + disc(0, -6, 4, WHITE);
export const clock = paired(disc(7, -10, 3.5, RED)) + disc(0, 0, 10.5, WHITE) + line('M0-6v6l4 3');
export const calendar =
  box(-11, -9, 22, 21, WHITE) + box(-11, -11, 22, 6, RED) + stroke('M-5 3l4 4 6-8', GREEN, 2.6);
/**
 * The rays' inner corners are at 17 × 0.68 = 11.6, so an orange rim remains around the gold disc
 * of 9.5.
 */
export const sun = shape(star(17, 10, 0.68), '#ff9a47') + disc(0, 0, 9.5, GOLD);
export const moon = outlined('M3-12A12 12 0 1 0 12 5A10 10 0 0 1 3-12Z', GOLD);
export const rain = stroke(
  'M-48-26l-3 8M-38-36l-3 8M-46-4l-3 8M-50 16l-3 8M52-8l-3 8M48 14l-3 8M-24-42l-2 6',
  BLUE,
  2.2,
);
/**
 * Worn things are drawn in the mascot's own coordinates and go on top of it without being moved.
 * The crown's lower corners at 12, -22 are 25 from the centre, right on the ball's outline.
 */
export const crown = outlined('M-12-22L-15-39-6-32 0-43 6-32 15-39 12-22Z', GOLD) + circle(0, -28, 2.2, RED);
export const cap =
  outlined('M-21-14Q-18-31 0-31T21-14Z', BLUE) + outlined('M-21-14H33Q28-21 16-19Z', '#2450b8');
/**
 * The ends lie slightly outside the ball, about 26 to 28 from its centre, so the band seems to
 * wrap around it. The knot sticks out on the left.
 */
export const headband =
  outlined('M-21-18Q0-22 21-18L24-11Q0-15-24-11Z', RED) + outlined('M-23-15l-13-7 2 8-5 7Z', RED);
/**
 * The lenses sit at -16, above the eyes at about -2, so the face stays visible.
 */
export const goggles = line('M-22-15h44') + paired(disc(8, -16, 6, SKY));
export const medal =
  outlined('M-11 16L0 28 11 16 5 18 0 22-5 18Z', BLUE) +
  disc(0, 29, 7, GOLD) +
  at(0, 29, shape(star(4), '#ff9a47'));
/**
 * Falls across the body towards the lower left, so it has to be painted before the mascot to look
 * like something on its back.
 */
export const cape = outlined('M-18-8Q-44 6-50 32Q-30 26-22 35L18 26Z', RED);
/**
 * Starts at 16, above the bottom of the ball, so painted after the mascot it makes it look half
 * sunk in water.
 */
export const waves =
  outlined('M-52 16q9-9 17 0t17 0 18 0 17 0 18 0 17 0Q50 37 30 37H-30Q-50 37-52 16Z', SKY) +
  stroke('M-30 27q6-5 12 0M10 28q6-5 12 0', WHITE, 2);
export const bicycle =
  paired(disc(26, 26, 11, WHITE) + line('M26 17v18M17 26h18', 0.8)) +
  stroke('M-26 26L-10 12 2 28ZM2 28L22 8M26 26L21 0h8', RED, 2.8);
export const scooter =
  stroke('M-26 33H32L28-2h-8', BLUE, 3.4) + disc(-24, 34, 5, GOLD) + disc(32, 34, 5, GOLD);
export const mat = outlined('M-36 24H36L46 36H-46Z', '#b9a5ff');
export const court =
  outlined('M-38 14H38L54 38H-54Z', '#4fc79a') + stroke('M-34 18H34L45 34H-45ZM-39 26h78', WHITE, 1.2);
/**
 * The net's upright lines run from -36 to 34, just the height of the posts, at steps of 13 from
 * -39 to 39. The frame follows the net to cover the ends of its lines.
 */
export const goal =
  stroke(
    `${times(7, (n) => `M${n * 13 - 39}-36v70`)}${times(5, (n) => `M-50 ${n * 13 - 24}h100`)}`,
    '#c4cfe0',
    1,
  ) + stroke('M-50 34v-70h100v70', '#7d8aa3', 3);
export const pillow = outlined('M-46 12Q0 4 44 12Q40 24 46 35Q0 39-48 35Q-42 24-46 12Z', '#cfe0ff');
export const bench = box(-44, 22, 88, 6, '#e5b77c') + paired(box(32, 28, 5, 9, '#b9834a'));
export const bolt = outlined('M3-14L-8 2H-1L-3 14 8-3H1Z', GOLD);
export const robot =
  line('M0-10v-7') +
  disc(0, -18, 2.5, RED) +
  outlined('M-9-10H9Q14 0 9 9H-9Q-14 0-9-10Z', '#dfe8ff') +
  paired(circle(4.5, -2, 2.2, BLUE)) +
  line('M-3 4h6');
/**
 * Tilts the text about the middle of its baseline; the caller moves it beside the head with `at`.
 */
export const mark = (text: string, fill = RED) => moved('rotate(12)', lettering(text, 24, fill));
export const snores = at(34, -22, lettering('z', 14, SKY)) + at(45, -31, lettering('Z', 17, SKY));

/**
 * Shared by the three city scenes below. Both blocks end at 4 + 32 = -10 + 46 = 36, the ground
 * line on which the landmarks at the right also stand; the middle stays free for the mascot.
 */
const roofs = box(-54, 4, 14, 32, '#cfe0ff') + box(-42, -10, 13, 46, '#b3ccff');
export const harbour =
  roofs +
  outlined('M26 26H57L51 36H32Z', '#8a5a3c') +
  outlined('M41 24V-22Q60-6 55 24ZM38 24V-6Q24 6 28 24Z', RED);
/**
 * The mast and the legs come first, so the spheres threaded on x = 42 cover the line behind them.
 */
export const pearlTower =
  roofs +
  line('M42-44v78M42 14L33 36M42 14l9 22', 2.6) +
  disc(42, 10, 9, '#ff8fb1') +
  disc(42, -18, 6, '#ff8fb1') +
  disc(42, -32, 2.6, '#ff8fb1');
export const spire =
  roofs +
  outlined('M33 36L35-26 42-45 49-26 51 36Z', '#b8ebf4') +
  line('M42-40v76M35-12h14M34 4h16M34 20h16', 1);
