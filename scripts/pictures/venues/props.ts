import { circle, darker, ellipse, lighter, moved, rounded, shape, stroke, times } from '../svg.ts';
import { SIDES, type Spot, type Stage } from './Stage.ts';

export const INK = '#1c2436';
export const SKIN = '#f0bf9a';
const SHIRTS = ['#ffffff', '#ff6b57', '#ffd23f', '#f472b6', '#f8fafc', '#22d3ee', '#fb923c'];

const POSES = [
  {
    feet: 'M-.36-.06h.08M.42-.06h.08',
    legs: 'M-.36-.06L-.27-.48L-.05-.9M.42-.06L.34-.5L.07-.9',
    arms: 'M-.14-1.36L-.38-1.16L-.56-1.26M.2-1.36L.44-1.52L.54-1.8',
    hand: '.54 -1.8',
  },
  {
    feet: 'M-.56-.18v.08M.3-.06h.08',
    legs: 'M-.56-.18L-.2-.46L-.04-.9M.3-.06L.34-.54L.06-.9',
    arms: 'M-.14-1.36L-.34-1.16L-.22-.98M.2-1.36L.42-1.14L.68-1.2',
    hand: '.68 -1.2',
  },
  {
    feet: 'M-.26-.06h.08M.26-.06h.08',
    legs: 'M-.26-.06L-.24-.5L-.06-.9M.26-.06L.26-.5L.08-.9',
    arms: 'M-.14-1.36L-.26-1.1L-.1-.96M.2-1.36L.3-1.1L.46-1.04',
    hand: '.46 -1.04',
  },
];

export const RACKET =
  stroke('M0 0V-.28', INK, 0.035) +
  ellipse(0, -0.45, 0.12, 0.17, '#ffffff', 0.4) +
  stroke('M0-.28a.12 .17 0 1 1 .001 0', INK, 0.025);
export const paddle = (color: string) => stroke('M0 0V-.1', INK, 0.04) + ellipse(0, -0.19, 0.1, 0.12, color);

/** `look` picks the pose, the shirt and the hair. Nobody is drawn whom the picture's edge would cut. */
export function player(stage: Stage, [x, z]: Spot, look: number, held = ''): void {
  const pose = POSES[look % POSES.length];
  if (!pose || !stage.inFrame([x, 0, z])) return;
  const shirt = SHIRTS[look % SHIRTS.length] ?? INK;
  const figure = moved(
    `scale(${look % 2 ? -1 : 1} 1)`,
    stroke(pose.legs, darker(SKIN, 0.08), 0.12),
    stroke(pose.feet, '#ffffff', 0.11),
    shape('M-.15-1H.17L.32-.66L.12-.58L.01-.78L-.08-.6L-.28-.66Z', INK),
    stroke(pose.arms + 'M.04-1.4V-1.55', SKIN, 0.09),
    shape('M-.16-.94L-.14-1.24L-.26-1.3Q-.18-1.47.03-1.46Q.24-1.48.32-1.34L.19-1.25L.18-.94Z', shirt),
    look % 4 === 1 ? stroke('M-.05-1.68q-.16 0-.16.2', INK, 0.08) : '',
    circle(0.03, -1.63, 0.125, INK),
    circle(0.065, -1.59, 0.1, SKIN),
    moved(`translate(${pose.hand}) rotate(30)`, held),
  );
  stage.stand([x, z], stage.sprite([x, 0, z], ellipse(0.05, 0, 0.55, 0.09, INK, 0.22), figure));
}

export function ball(stage: Stage, [x, z]: Spot, height: number, radius: number, color: string): void {
  const shadow = stage.sprite([x, 0, z], ellipse(0, 0, radius * 1.1, radius * 0.3, INK, 0.22));
  const skin = rounded(lighter(color, 0.35), color, darker(color, 0.25));
  stage.stand([x, z], shadow, stage.sprite([x, height + radius, z], circle(0, 0, radius, skin)));
}

export function net(stage: Stage, half: number, bottom: number, top: number, color = INK): void {
  stage.stand(
    [0, 0],
    stage.patch(
      [
        [-half, 0],
        [half, 0],
        [half + 0.3, -0.6],
        [0.3 - half, -0.6],
      ],
      INK,
      0.12,
    ),
    stage.mesh(
      [
        [-half, top, 0],
        [half, top, 0],
      ],
      [
        [-half, bottom, 0],
        [half, bottom, 0],
      ],
      half / 38,
      color,
      0.75,
    ),
    stage.rod(
      [
        [-half, top, 0],
        [half, top, 0],
      ],
      0.07,
      '#ffffff',
    ),
    ...SIDES.map((side) => stage.post([side * half, 0], top + 0.06, 0.1, INK)),
  );
}

export function bench(stage: Stage, [x, z]: Spot, color: string): void {
  const legs = SIDES.map((end) =>
    stage.box([x - 0.18, 0, z + end * 0.8], [x + 0.18, 0.4, z + end * 0.8 + 0.07], '#475569'),
  );
  stage.stand([x, z], ...legs, stage.box([x - 0.22, 0.4, z - 1], [x + 0.22, 0.48, z + 1], color));
}

/** A tree one metre tall. */
export function tree(leaves: string, random: () => number): string {
  const crown = (count: number, color: string, spread: number, shift: number) =>
    times(count, (i) =>
      circle(
        Math.cos(i * 2.4) * spread * (0.5 + random() / 2) - shift,
        Math.sin(i * 2.4) * spread * 1.15 - 0.62 - shift,
        0.1 + random() * 0.06,
        color,
      ),
    );
  return (
    stroke('M0 0V-.5', darker(leaves, 0.6), 0.045) +
    circle(0, -0.62, 0.22, darker(leaves, 0.22)) +
    crown(10, darker(leaves, 0.22), 0.22, 0) +
    crown(7, leaves, 0.14, 0.04) +
    crown(3, lighter(leaves, 0.1), 0.07, 0.1)
  );
}
