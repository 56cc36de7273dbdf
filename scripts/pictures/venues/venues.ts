import { scatter, series } from '../svg.ts';
import { badminton, basketball, football, pickleball, tableTennis, tennis, type Court } from './courts.ts';
import { fitness } from './gym.ts';
import { swimming } from './pool.ts';
import { HEIGHT, Stage, WIDTH, type Point, type Spot } from './Stage.ts';
import { hall, lighting, park, type Site } from './surroundings.ts';

type Look = [place: typeof hall, hour: Site['hour'], surface: string, floor: string];

interface Scene {
  court: Court;
  /** The viewpoints keep their distance in units of this many metres. */
  scale: number;
  /** What the viewpoints are centred on, where it is not the floor in the middle of the court. */
  focus?: Point;
  /** Where the courts stand side by side. */
  columns: number[];
  reach: Spot;
  height: number;
  looks: Look[];
}

const VIEWPOINTS: { eye: Point; target: Spot; horizon: number }[] = [
  { eye: [-0.8, 0.4, -1.45], target: [-0.04, -0.2], horizon: 190 },
  { eye: [0, 0.36, -1.7], target: [0, 0], horizon: 205 },
  { eye: [1.05, 0.5, -1.15], target: [0, -0.15], horizon: 165 },
  { eye: [-0.3, 0.26, -1.4], target: [0.1, 0.3], horizon: 250 },
  { eye: [-1.55, 0.46, -0.55], target: [0, -0.08], horizon: 180 },
  { eye: [0.5, 0.34, -1.5], target: [0, -0.1], horizon: 220 },
];

const WOOD = '#e3b578';

export const SCENES = {
  tennis: {
    court: tennis,
    scale: 12.5,
    columns: [-16, 0, 16],
    reach: [26, 18],
    height: 10,
    looks: [
      [park, 'day', '#2f6fd0', '#4f9f6c'],
      [hall, 'day', '#2d62b8', '#6ba3dc'],
      [park, 'dusk', '#cf6a3c', '#c05f37'],
      [park, 'night', '#2d74e0', '#23705c'],
      [park, 'day', '#58a844', '#3f8d3e'],
      [hall, 'night', '#7458c4', '#4c9478'],
    ],
  },
  badminton: {
    court: badminton,
    scale: 8,
    focus: [0, 0.6, 0],
    columns: [-16, -8, 0, 8, 16],
    reach: [21, 11],
    height: 7,
    looks: [
      [hall, 'day', '#1f9e6e', WOOD],
      [hall, 'night', '#19a873', '#27364f'],
      [hall, 'dusk', '#2f72d6', WOOD],
      [hall, 'day', '#d9484f', '#8d98a8'],
      [hall, 'night', '#7d5ce0', '#b98a55'],
      [hall, 'day', '#12a0a6', '#2f62ae'],
    ],
  },
  basketball: {
    court: basketball,
    scale: 6.8,
    focus: [0, 0, 11],
    columns: [0],
    reach: [14, 18],
    height: 8.5,
    looks: [
      [hall, 'day', '#2563d8', WOOD],
      [park, 'dusk', '#e2573c', '#3b7f8c'],
      [hall, 'night', '#7445c8', '#dba561'],
      [park, 'day', '#f08a2c', '#3577cf'],
      [park, 'night', '#d9433f', '#2c8062'],
      [hall, 'dusk', '#cf3838', WOOD],
    ],
  },
  football: {
    court: football,
    scale: 9.5,
    focus: [0, 0, 13],
    columns: [0],
    reach: [15, 21],
    height: 10,
    looks: [
      [park, 'day', '#4bab48', '#c9604a'],
      [park, 'night', '#35a04d', '#1f6a3f'],
      [park, 'dusk', '#5ca845', '#427f3d'],
      [hall, 'day', '#38a458', '#2c7d4b'],
      [park, 'day', '#62b944', '#3b7fd0'],
      [hall, 'night', '#2d9c62', '#2b3c58'],
    ],
  },
  'table-tennis': {
    court: tableTennis,
    scale: 3,
    focus: [0, 0.8, 0],
    columns: [-7.6, -3.8, 0, 3.8, 7.6],
    reach: [10.5, 6.5],
    height: 4,
    looks: [
      [hall, 'day', '#1f5fd0', '#c9554d'],
      [hall, 'night', '#2572ec', '#a33a42'],
      [hall, 'dusk', '#188060', WOOD],
      [park, 'day', '#1f68d6', '#d58a62'],
      [hall, 'day', '#29335c', '#6aa5dd'],
      [hall, 'night', '#7455d8', '#c79a63'],
    ],
  },
  swimming: {
    court: swimming,
    scale: 10.5,
    columns: [0],
    reach: [12, 16],
    height: 7.5,
    looks: [
      [hall, 'day', '#1fb0e8', '#dde5ec'],
      [park, 'day', '#17bfdc', '#f0e3c9'],
      [hall, 'night', '#149cf0', '#6a7a98'],
      [hall, 'dusk', '#1fb9cc', '#e6d5bd'],
      [park, 'dusk', '#2aa4e0', '#d2a476'],
      [park, 'night', '#12c2f0', '#5d6a8c'],
    ],
  },
  fitness: {
    court: fitness,
    scale: 4.3,
    focus: [0, 0.3, 0.3],
    columns: [0],
    reach: [7.5, 6],
    height: 4,
    looks: [
      [hall, 'day', '#2f72f5', '#d9b98c'],
      [hall, 'night', '#f5b31b', '#566178'],
      [hall, 'dusk', '#f0603c', '#8a909e'],
      [hall, 'day', '#1fb58a', '#b4bec9'],
      [park, 'day', '#f58a2c', '#5b93bd'],
      [hall, 'night', '#9270ff', '#a9825a'],
    ],
  },
  pickleball: {
    court: pickleball,
    scale: 7.4,
    columns: [-9, 0, 9],
    reach: [15, 10.5],
    height: 6.5,
    looks: [
      [park, 'day', '#2277d6', '#ee8f63'],
      [hall, 'day', '#15a2a8', '#34527e'],
      [park, 'night', '#7d5ce0', '#2a8a82'],
      [park, 'dusk', '#2c6fc4', '#4d9a6e'],
      [hall, 'dusk', '#ec6f8e', '#5aa596'],
      [park, 'day', '#2f9c68', '#5b8fd6'],
    ],
  },
} satisfies Record<string, Scene>;

function draw(
  { court, scale, focus = [0, 0, 0], columns, reach, height }: Scene,
  [place, hour, surface, floor]: Look,
  n: number,
): string {
  const viewpoint = VIEWPOINTS[n];
  if (!viewpoint) throw new Error(`No viewpoint for look ${n + 1}`);
  const {
    eye: [x, y, z],
    target,
    horizon,
  } = viewpoint;
  const stage = new Stage([x * scale, y * scale + focus[1], z * scale + focus[2]], horizon, [
    target[0] * scale,
    target[1] * scale + focus[2],
  ]);
  const site: Site = {
    stage,
    reach,
    height,
    floor,
    hour,
    accent: surface,
    random: scatter(n * 31 + Math.round(scale * 10)),
  };
  return [
    place(site),
    ...columns.map((column, i) => stage.around([column, 0], () => court(stage, surface, n + i))),
    stage.paintStanding(),
    lighting(site, place === hall),
  ].join('');
}

export const venuePictures = Object.entries(SCENES).flatMap(([name, scene]) =>
  series(
    `venues/${name}`,
    { width: WIDTH, height: HEIGHT },
    scene.looks.map((look, n) => draw(scene, look, n)),
  ),
);
