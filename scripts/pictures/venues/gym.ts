import { times } from '../svg.ts';
import type { Court } from './courts.ts';
import { ball, INK } from './props.ts';
import { arc, oblong, SIDES, type Point, type Spot, type Stage } from './Stage.ts';

const STEEL = '#7f8ba0';
type Machine = (stage: Stage, accent: string) => void;

const treadmill: Machine = (stage, accent) =>
  stage.stand(
    [0, 0],
    stage.box([-0.42, 0.03, -0.95], [0.42, 0.18, 0.95], '#8793a6'),
    stage.box([-0.3, 0.18, -0.9], [0.3, 0.19, 0.6], INK),
    stage.box([-0.42, 0.18, 0.6], [0.42, 0.3, 0.95], accent),
    ...SIDES.map((side) =>
      stage.rod(
        [
          [side * 0.39, 0.2, 0.8],
          [side * 0.39, 1.15, 0.65],
          [side * 0.39, 1.05, 0.05],
        ],
        0.07,
        '#334155',
      ),
    ),
    stage.box([-0.4, 1.1, 0.62], [0.4, 1.55, 0.7], INK),
    stage.panel([-0.3, 0.61], [0.3, 0.61], 1.2, 1.48, '#5cc8ff'),
  );

function weights(stage: Stage, [x, y, z]: Point, half: number, radius: number, color: string): string {
  const disc = (at: number, fill: string, size = radius) =>
    stage.face(
      arc(y, z, size).map(([up, along]) => [at, up, along]),
      fill,
    );
  const plate = (side: number) =>
    times(8, (i) => disc(x + side * half * 0.8 + ((i - 4) * radius) / 14, i % 7 ? INK : color));
  return (
    stage.rod(
      [
        [x - half, y, z],
        [x + half, y, z],
      ],
      0.04,
      STEEL,
    ) + SIDES.map(plate).join('')
  );
}

const powerRack: Machine = (stage, accent) => {
  const frame = (z: number) =>
    stage.rod(
      [
        [-0.6, 0, z],
        [-0.6, 2.3, z],
        [0.6, 2.3, z],
        [0.6, 0, z],
      ],
      0.08,
      accent,
    );
  stage.stand(
    [0, 0],
    stage.box([-1.1, 0, -1.2], [1.1, 0.03, 0.8], '#c99a62'),
    frame(0.6),
    ...SIDES.flatMap((side) =>
      [0.6, 2.3].map((y) =>
        stage.rod(
          [
            [side * 0.6, y, 0.6],
            [side * 0.6, y, -0.3],
          ],
          0.06,
          INK,
        ),
      ),
    ),
    frame(-0.3),
    weights(stage, [0, 1.35, -0.36], 1.05, 0.24, '#ef4444'),
    ...[-0.9, 0].map((z) => stage.post([0, z], 0.42, 0.08, STEEL)),
    stage.box([-0.17, 0.4, -1.05], [0.17, 0.5, 0.15], '#273145'),
  );
};

const dumbbells: Machine = (stage, accent) => {
  const shelf = (y: number) =>
    stage.box([-1, y - 0.05, -0.15], [1, y, 0.15], '#475569') +
    times(4, (i) => {
      const x = i * 0.48 - 0.86;
      const head = (at: number) =>
        stage.box([at, y, -0.08], [at + 0.09, y + 0.16, 0.08], i % 2 ? accent : INK);
      return (
        stage.rod(
          [
            [x, y + 0.08, 0],
            [x + 0.3, y + 0.08, 0],
          ],
          0.04,
          STEEL,
        ) +
        head(x) +
        head(x + 0.24)
      );
    });
  stage.stand(
    [0, 0],
    ...oblong(-1, -0.15, 1, 0.15).map((spot) => stage.post(spot, 0.85, 0.06, INK)),
    shelf(0.38),
    shelf(0.85),
  );
};

const mat: Machine = (stage, accent) => {
  stage.stand([0, 0.9], stage.box([-0.4, 0, -0.9], [0.4, 0.03, 0.9], accent));
  ball(stage, [0.9, 0.4], 0, 0.33, '#7dd3fc');
};

const ROWS: Machine[][] = [
  [treadmill, treadmill, treadmill, treadmill, treadmill],
  [powerRack, dumbbells, powerRack, dumbbells, powerRack],
];

export const fitness: Court = (stage, accent, look) => {
  const put = (machine: Machine, spot: Spot) =>
    stage.around(spot, () => {
      machine(stage, accent);
      return stage.patch(oblong(-0.6, -1, 0.65, 1), INK, 0.14);
    });
  const row = (n: number, z: number) =>
    (ROWS[n % 2] ?? []).map((machine, i) => put(machine, [i * 2.4 - 4.8, z])).join('');
  const front = look % 2 ? [dumbbells, mat, powerRack] : [treadmill, treadmill, mat];
  return (
    stage.patch(oblong(-6.5, 1, 6.5, 2.3), accent, 0.75) +
    times(13, (i) =>
      stage.marking(
        [
          [i - 6, 1.1],
          [i - 6, 2.2],
        ],
        0.04,
      ),
    ) +
    row(look + 1, 4) +
    front.map((machine, i) => put(machine, [i * 2.3 - 2.3, -0.6])).join('')
  );
};
