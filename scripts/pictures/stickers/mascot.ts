// A ball with a face and limbs, drawn around the origin.

import { circle, ellipse, moved, shape, stroke, tag, times } from '../svg.ts';

export const INK = '#26283d';
export const WHITE = '#ffffff';
export const RED = '#ff4d5e';
export const BLUE = '#3d7bff';
export const SKY = '#8fd8ff';
export const GOLD = '#ffc93c';
export const GREEN = '#1fbf8f';

/**
 * The line is centred on the edge and so adds 0.9 around the shape. It scales along with the
 * drawing: at 0.7 it is 1.26 wide.
 */
export const outlined = (d: string, fill: string) =>
  tag('path', { d, fill, stroke: INK, 'stroke-width': 1.8, 'stroke-linejoin': 'round' });
/**
 * Returns path data, not a finished drawing, so that callers can fill or stroke it. Two half
 * circles are needed because SVG drops a single arc that ends at its own start.
 */
export const ring = (x: number, y: number, r: number) =>
  `M${x - r} ${y}a${r} ${r} 0 1 0 ${2 * r} 0a${r} ${r} 0 1 0 ${-2 * r} 0Z`;
export const disc = (x: number, y: number, r: number, fill: string) => outlined(ring(x, y, r), fill);
export const line = (d: string, width = 2) => stroke(d, INK, width);
const mirrored = (drawing: string) => moved('scale(-1 1)', drawing);
/**
 * Mirrors about x = 0, so callers draw just the right half, and the middle of the figure has to
 * stay on the origin.
 */
export const paired = (drawing: string) => drawing + mirrored(drawing);
/**
 * Walks round twice as many corners as there are points, the even ones at `r` and the odd ones at
 * `r * inner`. Sine for x and negative cosine for y put the first point at the top. `star(8, 4,
 * 0.35)` gives eight corners 45 degrees apart, reaching 8 and 2.8 in turn.
 */
export const star = (r: number, points = 5, inner = 0.5) =>
  `M${times(points * 2, (n) => {
    const angle = (n * Math.PI) / points;
    const reach = n % 2 ? r * inner : r;
    return `${(reach * Math.sin(angle)).toFixed(1)} ${(-reach * Math.cos(angle)).toFixed(1)} `;
  })}Z`;
export const HEART = 'M0 6C-10-1-5-9 0-3C5-9 10-1 0 6Z';

/**
 * The outline comes last to cover the ends of marks that run up to the edge. Faces, limbs and worn
 * props are all fitted to this radius of 25.
 */
const ball = (fill: string, marks: string) => circle(0, 0, 25, fill) + marks + line(ring(0, 0, 25));

/**
 * The shuttle has no full circle, but its cork ends in a half circle that bottoms out at 3 + 22 =
 * 25 like the balls, so the same faces and legs fit. Its feathers fan out from -30 to 30 degrees
 * around a point low in the cork.
 */
export const BALLS = {
  tennis: ball('#dcf24b', paired(stroke('M13-21Q27 0 13 21', WHITE, 2.4))),
  basket: ball(
    '#ff9a47',
    stroke('M0-25v11M0 25v-6M-25 0h4M25 0h-4', '#b8501c', 1.6) +
      paired(stroke('M12-22q3 8 10 11M12 22q3-8 10-11', '#b8501c', 1.6)),
  ),
  foot: ball(
    WHITE,
    shape('M-8-24Q0-26 8-24L6-17 0-14-6-17Z', INK) +
      paired(shape('M23-10Q26-3 25 3L20-1 19-7ZM20 15Q16 21 10 23L10 18 15 14Z', INK)),
  ),
  ping: ball('#fff1dc', stroke('M-18-11q3-6 9-8', WHITE, 3)),
  shuttle:
    times(5, (n) =>
      moved(
        `rotate(${(n - 2) * 15} 0 18)`,
        outlined('M-4-6L-7-30Q0-42 7-30L4-6Z', '#eef6ff'),
        stroke('M0-12v-18', '#b5c8e6', 1.2),
      ),
    ) +
    outlined('M-22-12H22V3A22 22 0 0 1-22 3Z', WHITE) +
    outlined('M-22-16H22V-10H-22Z', GREEN),
};

const dotEye = ellipse(9, -2, 2.8, 3.6, INK) + circle(10, -3.4, 1.1, WHITE);
const archEye = line('M5-1q4-6 8 0');
const smile = line('M-5 7q5 5 10 0');
const grin = outlined('M-7 6H7Q6 16 0 16T-7 6Z', '#8f2336') + ellipse(0, 13, 3.4, 2, '#ff8d9b');
const brows = paired(line('M4-6l9-3.5'));
const gasp = ellipse(0, 10, 3.4, 4.4, INK);

/**
 * Eyes are drawn for the right side and paired. `wink` instead joins a closed right eye to a
 * mirrored open one.
 */
const FACES = {
  smile: paired(dotEye) + smile,
  happy: paired(dotEye) + grin,
  joy: paired(archEye) + grin,
  laugh: paired(line('M13-6l-8 4 8 3')) + grin,
  wink: archEye + mirrored(dotEye) + grin,
  calm: paired(line('M5-2q4 4 8 0')) + smile,
  fierce: paired(dotEye) + brows + outlined('M-6 7H6Q6 13 0 13T-6 7Z', WHITE),
  focused: paired(dotEye) + brows + line('M-4 10h8'),
  cool:
    paired(outlined('M2-6H18Q18 4 10 4T2-6Z', INK) + stroke('M8-3l-2 3', WHITE, 1.2)) +
    line('M-3-5h6M-4 10q6 3 10-3'),
  starry: paired(moved('translate(9 -3)', shape(star(7), '#ff5a23'))) + grin,
  loving: paired(moved('translate(9 -3)', shape(HEART, RED))) + smile,
  shocked: paired(disc(9, -3, 5.5, WHITE) + circle(9, -3, 1.8, INK)) + gasp,
  puzzled: paired(dotEye) + line('M5-10q4-3 8 0M-13-8h8M-4 11l8-2'),
  bored: paired(line('M5-4h9') + ellipse(11, -2, 2.2, 2.2, INK)) + line('M-4 10h8'),
  spent: paired(line('M6-5l6 6m0-6l-6 6')) + line('M-7 10q2.3-3 4.6 0t4.6 0 4.6 0'),
  crying: paired(stroke('M9-1v17', SKY, 4.5) + line('M5-3h8')) + outlined('M-4 13Q-4 6 0 6T4 13Z', '#8f2336'),
  asleep: paired(line('M5-1q4 3 8 0')) + ellipse(0, 9, 2, 2.4, INK),
};

/** Where an arm bends and where its hand is, for the arm on the picture's right. */
const ARMS = {
  down: [32, 12, 31, 21],
  out: [32, 10, 39, 2],
  up: [36, 0, 36, -19],
  hip: [40, 14, 22, 18],
  front: [24, 24, 4, 21],
  brow: [40, -8, 19, -14],
} satisfies Record<string, [number, number, number, number]>;

/**
 * Turns about the ankle before moving there. The toe points right, so paired legs end with both
 * toes outward, while `run` places its two shoes separately to face one way.
 */
const shoe = (x: number, y: number, turn = 0) =>
  moved(`translate(${x} ${y}) rotate(${turn})`, outlined('M-3-3Q9-4 9 3H-3Z', RED));

/**
 * The legs start inside the ball, as at 8, 22, about 23.4 from the centre. `mascot` paints the
 * ball over them, which hides the joints.
 */
const LEGS = {
  stand: paired(line('M8 22v11', 2.4) + shoe(8, 34)),
  run: line('M7 22l12 4 3 6M-7 22l-6 9-10-4', 2.4) + shoe(22, 33, -15) + shoe(-24, 26, 100),
  jump: paired(line('M9 21l6 9 8-2', 2.4) + shoe(24, 28, -50)),
  kick: line('M-5 22v11M10 20l16 6', 2.4) + shoe(-5, 34) + shoe(27, 26, -60),
  sit: paired(line('M12 21q16 9-6 9', 2.4)),
  none: '',
};

type Arm = keyof typeof ARMS;

/** An arm, and what its hand holds. */
type Gesture = Arm | [Arm, held: string];

/**
 * Draws the arm on the right; `mascot` mirrors the result for the other side, held thing included,
 * so lettering in the left hand would read backwards. The origin of the held drawing lands on the
 * hand: `up` puts it at 36, -19, painted over the hand.
 */
function arm(gesture: Gesture): string {
  const [pose, held] = typeof gesture === 'string' ? [gesture, ''] : gesture;
  const [bendX, bendY, x, y] = ARMS[pose];
  return (
    line(`M23 7Q${bendX} ${bendY} ${x} ${y}`, 2.4) +
    moved(`translate(${x} ${y})`, disc(0, 0, 3.8, WHITE), held)
  );
}

/**
 * The order of the parts is their depth: legs behind the ball, then cheeks and face, and the arms
 * in front, so that the hands of `front` and `brow` lie over the body. The result is centred on
 * the origin, and the caller has to move it into place.
 */
export const mascot = (
  body: keyof typeof BALLS,
  face: keyof typeof FACES,
  left: Gesture,
  right: Gesture,
  legs: keyof typeof LEGS,
) =>
  LEGS[legs] +
  BALLS[body] +
  paired(ellipse(15.5, 6, 3.6, 2.2, '#ff9aa2')) +
  FACES[face] +
  mirrored(arm(left)) +
  arm(right);
