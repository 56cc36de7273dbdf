import { circle, clipped, mix, moved, rect, stroke, times, type Picture } from './svg.ts';

const BANDS = 48;

// Blue to violet in flat bands: a true gradient is dithered, which doubles the size of a PNG.
const FIELD = moved(
  'rotate(-45 50 50)',
  times(BANDS, (i) =>
    rect(
      -25,
      (i * 150) / BANDS - 25,
      150,
      150,
      mix('#2563ff', '#7c5cfc', Math.min(1, Math.max(0, (i / BANDS - 0.35) * 2))),
    ),
  ),
);

// An R that strides forward, with the ball it is about to play.
const MARK =
  moved('translate(7 0) skewX(-10)', stroke('M35 72V28H51a13 13 0 0 1 0 26H47L60 72', '#ffffff', 10.5)) +
  circle(72, 59, 6.5, '#d7fa4b');

const DISC = clipped('M0 50a50 50 0 0 0 100 0a50 50 0 0 0 -100 0', FIELD) + MARK;

const square = (file: string, size: number, body: string): Picture => ({
  file,
  width: size,
  height: size,
  viewBox: [100, 100],
  body,
});

export const brandPictures = [
  square('assets/logo.png', 174, DISC),
  square('assets/favicon.png', 48, DISC),
  square('assets/icon.png', 1024, FIELD + MARK),
  // Launchers show only the middle two thirds of this one.
  square('assets/adaptive-icon.png', 1024, moved('translate(17 17) scale(0.66)', MARK)),
  // Android draws its outline in one colour.
  square('assets/notification-icon.png', 96, moved('translate(-32 -30) scale(1.6)', MARK)),
  square('backend/pictures/app-logo.png', 174, DISC),
];
