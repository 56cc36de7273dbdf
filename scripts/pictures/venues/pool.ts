import { circle, darker, downward, ellipse, lighter, scatter, stroke, times } from '../svg.ts';
import type { Court } from './courts.ts';
import { SKIN } from './props.ts';
import { lifted, oblong, SIDES, type Stage } from './Stage.ts';

const LANES = 6;
const HALF_WIDTH = 6;
const HALF_LENGTH = 12.5;
const COLORS = ['#ff5a4e', '#ffd23f', '#ffffff'];
const colorOf = (n: number) => COLORS[n % COLORS.length] ?? SKIN;
const laneCentre = (lane: number) => lane * 2 + 1 - HALF_WIDTH;

function rope(stage: Stage, x: number): string {
  return times(50, (i) => {
    const z = i / 2 - HALF_LENGTH;
    const color = i < 9 || i > 40 ? '#f4453a' : i % 2 ? '#ffffff' : x === 0 ? '#ffd23f' : '#1d4ed8';
    return stage.rod(
      [
        [x, 0, z],
        [x, 0, z + 0.45],
      ],
      0.11,
      color,
    );
  });
}

function backstrokeFlags(stage: Stage, z: number): void {
  const flags = times(22, (i) => {
    const x = i * 0.6 - 6.5;
    return stage.face(
      [
        [x, 2.2, z],
        [x + 0.36, 2.2, z],
        [x + 0.18, 1.8, z],
      ],
      colorOf(i),
    );
  });
  const line = stage.rod(
    [
      [-7, 0, z],
      [-7, 2.2, z],
      [7, 2.2, z],
      [7, 0, z],
    ],
    0.035,
    '#e2e8f0',
  );
  stage.stand([0, z], line, flags);
}

function startingBlock(stage: Stage, x: number): void {
  const z = HALF_LENGTH + 0.2;
  stage.stand(
    [x, z],
    stage.box([x - 0.2, 0, z], [x + 0.2, 0.6, z + 0.4], '#f8fafc'),
    stage.box([x - 0.32, 0.6, z - 0.1], [x + 0.32, 0.72, z + 0.55], '#2563ff'),
  );
}

const swimmer = (cap: string) =>
  ellipse(0, 0.02, 0.75, 0.16, '#ffffff', 0.45) +
  ellipse(0, -0.02, 0.32, 0.1, SKIN) +
  stroke('M.22-.03L.42-.38L.66-.16', SKIN, 0.1) +
  circle(0, -0.13, 0.14, cap) +
  times(7, (i) => circle(i * 0.17 - 0.55, 0.06 - (i % 3) * 0.03, 0.06, '#ffffff', 0.8));

export const swimming: Court = (stage, water, look) => {
  const random = scatter(look);
  const basin = oblong(-HALF_WIDTH, -HALF_LENGTH, HALF_WIDTH, HALF_LENGTH);
  backstrokeFlags(stage, 7.5);
  for (let lane = 0; lane < LANES; lane++) {
    const x = laneCentre(lane);
    const z = random() * 18 - 9;
    startingBlock(stage, x);
    if ((lane + look) % 3) stage.stand([x, z], stage.sprite([x, 0, z], swimmer(colorOf(lane))));
  }
  for (const side of SIDES) {
    for (const z of [-5, -2.5, 0, 2.5]) {
      const foot = side * 7.4;
      const knee = side * 8.5;
      const head = side * 9.1;
      const back = stage.face(
        [
          [knee, 0.3, z],
          [knee, 0.3, z + 0.7],
          [head, 0.85, z + 0.7],
          [head, 0.85, z],
        ],
        '#ff9d6b',
      );
      const legs = oblong(foot, z, knee, z + 0.7).map((spot) => stage.post(spot, 0.3, 0.05, '#64748b'));
      stage.stand(
        [foot, z],
        ...legs,
        stage.face(lifted(oblong(foot, z, knee, z + 0.7), 0.3), '#ffb48c'),
        back,
      );
    }
  }
  const ripples = times(220, () => {
    const x = random() * 11 - 5.9;
    const z = random() * 24.6 - 12.3;
    return stage.patch(
      [
        [x, z],
        [x + 0.3, z + 0.09],
        [x + 0.8, z],
        [x + 0.45, z - 0.07],
      ],
      '#ffffff',
      0.3,
    );
  });
  return (
    stage.marking(basin, 1.1, '#f8fafc') +
    stage.marking(basin, 0.3, darker(water, 0.4)) +
    stage.patch(basin, downward(lighter(water, 0.35), water, darker(water, 0.15))) +
    times(LANES, (lane) =>
      stage.patch(oblong(laneCentre(lane) - 0.12, -10.5, laneCentre(lane) + 0.12, 10.5), '#0b3d91', 0.3),
    ) +
    ripples +
    times(LANES - 1, (lane) => rope(stage, laneCentre(lane) + 1))
  );
};
