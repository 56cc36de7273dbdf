import { CLIP } from '../../backend/core/pictures.ts';
import { BADMINTON, jumpShots, PICKLEBALL, rally, serves, TENNIS, type Play } from './action/plays.ts';
import { layers, type Setting, type Size } from './action/setting.ts';
import { FOREHAND, OVERHEAD } from './action/strokes.ts';
import type { Picture } from './svg.ts';

export interface Clip extends Size {
  file: string;
  seconds: number;
  hits: number[];
  backdrop: Picture;
  front(second: number): Picture;
  /** How much the camera has closed in: 1 at rest. */
  zoom(second: number): number;
}

/** Seconds from the first hit, for each of a stroke's stills. */
const STILLS = [-1, -0.5, 0, 0.38, 0.95];

// prettier-ignore
const SHOTS: Record<keyof typeof CLIP, [Setting, (seconds: number) => Play]> = {
  tennisRally: [
    { venue: ['tennis', 0], eye: [0.3, 3.3, -18.6], target: [0.3, 0], horizon: 0.4, span: 400 },
    (seconds) => rally(TENNIS, seconds,
      { shirt: '#ff6b57', stroke: FOREHAND, spots: [[0.4, -12], [-1, -11.4], [0.9, -11]] },
      { shirt: '#ffffff', stroke: FOREHAND, spots: [[-2, 11.5], [2.6, 11], [0, 12]] }),
  ],
  tennisNight: [
    { venue: ['tennis', 3], eye: [-4.5, 3, -19], target: [0, -3], horizon: 0.34, span: 800 },
    (seconds) => rally(TENNIS, seconds,
      { shirt: '#ffd23f', ponytail: true, stroke: FOREHAND, spots: [[-1, -11], [1.4, -10.4], [-2.4, -10]] },
      { shirt: '#f472b6', stroke: FOREHAND, spots: [[2, 11], [-2, 10], [3, 11.5]] }),
  ],
  tennisForehand: [
    { venue: ['tennis', 0], eye: [4.6, 1.45, -7.8], target: [1.1, -11.6], horizon: 0.42, span: 660 },
    (seconds) => rally(TENNIS, seconds,
      { shirt: '#ffffff', stroke: FOREHAND, spots: [[0.8, -12], [1.3, -11.7], [0.5, -12.2], [1.1, -11.6]] },
      { shirt: '#22d3ee', stroke: FOREHAND, spots: [[0, 9], [1, 9], [0, 9], [1, 9]] }),
  ],
  tennisServe: [
    { venue: ['tennis', 4], eye: [3.6, 1.6, -16.2], target: [0.85, -11.9], horizon: 0.56, span: 350 },
    (seconds) => serves(seconds, 2, { shirt: '#f472b6', ponytail: true }, [0.9, -12.4]),
  ],
  badmintonRally: [
    { venue: ['badminton', 0], eye: [-5.5, 3, -10.5], target: [0, -1.8], horizon: 0.36, span: 860 },
    (seconds) => rally(BADMINTON, seconds,
      { shirt: '#ff6b57', stroke: OVERHEAD, spots: [[0.8, -4.6], [-1.2, -3.8], [1.5, -3.4]] },
      { shirt: '#ffd23f', ponytail: true, stroke: OVERHEAD, spots: [[-1, 4.5], [1.5, 5], [0, 3.6]] }),
  ],
  badmintonSmash: [
    { venue: ['badminton', 4], eye: [2.9, 1.6, -9.4], target: [0.5, -4.6], horizon: 0.55, span: 340 },
    (seconds) => rally({ ...BADMINTON, arch: 1.2 }, seconds,
      { shirt: '#22d3ee', stroke: OVERHEAD, spots: [[0.6, -5.2], [0.3, -4.8]] },
      { shirt: '#ffffff', stroke: FOREHAND, spots: [[-1.6, 3], [-2, 3.4]] }),
  ],
  basketballShot: [
    { venue: ['basketball', 1], eye: [1.7, 1.6, 2.8], target: [-0.3, 9.4], horizon: 0.6, span: 370 },
    (seconds) => jumpShots(seconds, 2, { shirt: '#ffd23f' }, [-0.5, 8]),
  ],
  pickleballRally: [
    { venue: ['pickleball', 0], eye: [0.3, 2.7, -10.4], target: [0.3, 0], horizon: 0.4, span: 380 },
    (seconds) => rally(PICKLEBALL, seconds,
      { shirt: '#ffffff', ponytail: true, stroke: FOREHAND, spots: [[0.4, -4.2], [-0.7, -3.6]] },
      { shirt: '#fb923c', stroke: FOREHAND, spots: [[-1, 3.4], [1.8, 3.8]] }),
  ],
};

const films = Object.entries(SHOTS).map(([name, [setting, makePlay]]) => {
  const entry = CLIP[name as keyof typeof CLIP];
  const { url, cover, seconds, width, height } = entry;
  const stills = 'stills' in entry ? entry.stills : [];
  const play = makePlay(seconds);
  const { viewBox, backdrop, front } = layers(setting, entry);
  const picture = (address: string, body: string): Picture => ({
    file: `backend${address}`,
    width,
    height,
    viewBox,
    body,
  });
  const action = (second: number) => front((stage) => play.draw(stage, second));
  const [firstHit = 0] = play.hits;

  const clip: Clip = {
    file: `backend${url}`,
    width,
    height,
    seconds,
    hits: play.hits,
    backdrop: picture(url, backdrop),
    front: (second) => picture(url, action(second)),
    // A stroke is filmed from a tripod.
    zoom: (second) => (stills.length > 0 ? 1 : 1 + 0.07 * Math.sin((second * Math.PI) / seconds) ** 2),
  };
  const frames = [
    picture(cover, backdrop + action(0)),
    ...stills.map((still, i) => picture(still, backdrop + action(firstHit + (STILLS[i] ?? 0)))),
  ];
  return { clip, frames };
});

export const clips = films.map(({ clip }) => clip);
export const clipPictures = films.flatMap(({ frames }) => frames);
