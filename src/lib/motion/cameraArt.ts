// Pictures of where to put the camera, three by two. A browser fetches each when it is shown.

import type { ImageRequireSource } from 'react-native';

/**
 * Pictures for the three sides from which a clip can be filmed. The names match the cases of
 * `MotionCamera.angle`: 0 is front, 180 is back, and any other angle, such as 90, is side. Each
 * path is written out in full because Metro resolves `require` while bundling and needs a literal
 * text there; a path put together from the key would not be found. `as const` keeps the three
 * names as exact keys, so a misspelt one fails the type check.
 */
export const cameraIcons = {
  front: require('../../../assets/camera/camera-front.jpeg'),
  side: require('../../../assets/camera/camera-side.jpeg'),
  back: require('../../../assets/camera/camera-back.jpeg'),
} as const;

// prettier-ignore
const GUIDES: [sport: string, shots: string[], picture: ImageRequireSource][] = [
  ['tennis', ['forehand'], require('../../../assets/camera/tennis-forehand.jpeg')],
  ['tennis', ['backhand'], require('../../../assets/camera/tennis-backhand.jpeg')],
  ['tennis', ['serve'], require('../../../assets/camera/tennis-serve.jpeg')],
  ['tennis', ['volley'], require('../../../assets/camera/tennis-volley.jpeg')],
  ['tennis', ['smash'], require('../../../assets/camera/tennis-smash.jpeg')],
  ['tennis', ['all', 'other'], require('../../../assets/camera/tennis-general.jpeg')],
  ['badminton', ['clear', 'smash', 'drop', 'all', 'other'], require('../../../assets/camera/badminton-rear.jpeg')],
  ['badminton', ['lift'], require('../../../assets/camera/badminton-lift.jpeg')],
  ['badminton', ['net'], require('../../../assets/camera/badminton-net.jpeg')],
  ['badminton', ['serve'], require('../../../assets/camera/badminton-serve.jpeg')],
  ['table_tennis', ['forehand', 'loop', 'push', 'serve', 'all', 'other'], require('../../../assets/camera/tt-forehand.jpeg')],
  ['table_tennis', ['backhand'], require('../../../assets/camera/tt-backhand.jpeg')],
  ['standing_jump', ['jump', 'all', 'other'], require('../../../assets/camera/standing-jump.jpeg')],
  ['long_jump', ['jump', 'all', 'other'], require('../../../assets/camera/long-jump.jpeg')],
  ['high_jump', ['jump', 'all', 'other'], require('../../../assets/camera/high-jump.jpeg')],
  ['shot_put', ['throw', 'all', 'other'], require('../../../assets/camera/shot-put.jpeg')],
  ['pull_up', ['pullup', 'all', 'other'], require('../../../assets/camera/pull-up.jpeg')],
  ['sit_up', ['situp', 'all', 'other'], require('../../../assets/camera/sit-up.jpeg')],
  ['rope_skipping', ['single', 'double', 'all', 'other'], require('../../../assets/camera/rope-skipping.jpeg')],
  ['sprint', ['start', 'run', 'finish', 'all', 'other'], require('../../../assets/camera/sprint.jpeg')],
  ['endurance_run', ['run', 'all', 'other'], require('../../../assets/camera/endurance-run.jpeg')],
];

/** By sport and shot type: "tennis:serve". */
export const cameraArtByShot: Readonly<Record<string, ImageRequireSource | undefined>> = Object.fromEntries(
  GUIDES.flatMap(([sport, shots, picture]) => shots.map((shot) => [`${sport}:${shot}`, picture])),
);
