import {
  blurred,
  circle,
  darker,
  downward,
  ellipse,
  faded,
  lighter,
  mix,
  moved,
  outward,
  rect,
  shape,
  times,
} from '../svg.ts';
import { INK, tree } from './props.ts';
import { lifted, oblong, SIDES, type Spot, type Stage } from './Stage.ts';

const HOURS = {
  day: {
    sky: ['#4ea3f5', '#a5d6fd', '#eaf7ff'],
    city: '#a4c2e0',
    leaves: '#4fa75a',
    lawn: '#7dbb68',
    lit: 0,
  },
  dusk: {
    sky: ['#6667c4', '#f49a9a', '#ffdc9a'],
    city: '#a077a8',
    leaves: '#4a7457',
    lawn: '#688a58',
    lit: 0.2,
  },
  night: {
    sky: ['#0a1238', '#1b2d6b', '#44549f'],
    city: '#1c2858',
    leaves: '#1c4a4a',
    lawn: '#1b3d3c',
    lit: 0.45,
  },
};

export interface Site {
  stage: Stage;
  /** Half the width and half the length of the ground that the courts stand on. */
  reach: Spot;
  height: number;
  floor: string;
  accent: string;
  hour: keyof typeof HOURS;
  random: () => number;
}

/** A wall or fence, as the spot that lies so many metres along it and so many inward. */
type Border = { length: number; at: (along: number, inward?: number) => Spot };

/** The borders that the camera looks at from inside; one that it stands behind is left out. */
function borders({ stage, reach: [x, z] }: Site): Border[] {
  const ends = SIDES.filter((side) => side * stage.eye[2] < z - 2);
  const flanks = SIDES.filter((side) => side * stage.eye[0] < x - 2);
  return [
    ...flanks.map((side): Border => ({
      length: 2 * z,
      at: (along, inward = 0) => [side * (x - inward), along - z],
    })),
    ...ends.map((side): Border => ({
      length: 2 * x,
      at: (along, inward = 0) => [along - x, side * (z - inward)],
    })),
  ];
}

function bays(
  { length }: Border,
  size: number,
  draw: (from: number, to: number, index: number) => string,
): string {
  const count = Math.round(length / size);
  return times(count, (i) => draw((i * length) / count, ((i + 1) * length) / count, i));
}

function sky({ stage, hour, random }: Site): string {
  const { horizon } = stage;
  const { sky: colors, city, lit } = HOURS[hour];
  const cloud = () =>
    moved(
      `translate(${random() * stage.width} ${random() * horizon * 0.5 + 10})`,
      ellipse(0, 0, 62, 9, '#ffffff'),
      ellipse(-14, -9, 26, 14, '#ffffff'),
      ellipse(16, -6, 22, 10, '#ffffff'),
    );
  const tower = (x: number) => {
    const width = 20 + random() * 18;
    const height = (0.18 + random() ** 2 * 0.5) * horizon;
    const windows = times(Math.floor(height / 9) * 3, (i) =>
      random() < (lit || 0.6)
        ? rect(
            x + 3 + ((i % 3) * (width - 4)) / 3,
            horizon - height + 5 + Math.floor(i / 3) * 9,
            3.5,
            4,
            lit ? '#ffdf94' : lighter(city, 0.4),
          )
        : '',
    );
    return rect(x, horizon - height, width, height + 2, darker(city, random() * 0.12)) + windows;
  };
  const sunX = 100 + random() * (stage.width - 200);
  const cityX = random() * (stage.width - 450);
  const ridge = `M0 ${horizon}v-30q90-70 190-20t200-16t180 6t180-24V${horizon}Z`;
  return [
    rect(0, 0, stage.width, horizon + 2, downward(...colors)),
    hour === 'night'
      ? times(40, () => circle(random() * stage.width, random() * horizon * 0.7, 0.9, '#ffffff', random())) +
        circle(sunX, 34, 13, '#fff6d8')
      : faded(hour === 'day' ? 0.85 : 0.3, times(4, cloud)),
    hour === 'dusk'
      ? circle(sunX, horizon * 0.55, 130, outward('#fff0b8', '#ffd08a00')) +
        circle(sunX, horizon * 0.55, 22, '#fff6d2')
      : '',
    shape(ridge, city, 0.5),
    times(16, (i) => tower(cityX + i * 30)),
  ].join('');
}

function floodlight({ stage, hour, height }: Site, [x, z]: Spot): string {
  const glow = hour === 'day' ? '' : circle(0, 0, height / 3, outward('#fffbe0dd', '#fff3b033', '#fff3b000'));
  const lamps = times(3, (i) => rect(i * 0.4 - 0.56, -0.14, 0.32, 0.28, '#fffdf0'));
  return (
    stage.post([x, z], height, 0.13, '#526078') +
    stage.sprite([x, height, z], rect(-0.64, -0.22, 1.28, 0.44, '#3b475e', 0.06), lamps, glow)
  );
}

export function park(site: Site): string {
  const {
    stage,
    reach: [x, z],
    floor,
    accent,
    hour,
    height,
    random,
  } = site;
  const { leaves, lawn } = HOURS[hour];
  const plant = (border: Border, from: number) => {
    const [treeX, treeZ] = border.at(from + random() * 2, -3 - random() * 9);
    const green = mix(leaves, hour === 'day' ? '#b4cf4c' : '#2c5a6b', random() * 0.5);
    stage.stand(
      [treeX, treeZ],
      stage.sprite(
        [treeX, 0, treeZ],
        moved(`scale(${height * (0.5 + random() * 0.4)})`, tree(green, random)),
      ),
    );
    return '';
  };
  const top = height * 0.4;
  const fence = (border: Border) =>
    bays(border, 3, (from, to, i) => {
      const a = border.at(from);
      const b = border.at(to);
      return (
        stage.mesh(
          [
            [a[0], top, a[1]],
            [b[0], top, b[1]],
          ],
          [
            [a[0], 0, a[1]],
            [b[0], 0, b[1]],
          ],
          0.4,
          INK,
          0.22,
        ) +
        stage.panel(a, b, 0, top * 0.38, darker(accent, hour === 'night' ? 0.55 : 0.35)) +
        (i % 2
          ? stage.panel(border.at(from + 0.8), border.at(to - 0.8), top * 0.16, top * 0.22, '#ffffff', 0.7)
          : '') +
        stage.rod(
          [
            [a[0], 0, a[1]],
            [a[0], top, a[1]],
            [b[0], top, b[1]],
          ],
          0.06,
          '#33435a',
        )
      );
    });
  for (const border of borders(site)) {
    bays({ ...border, length: border.length + 12 }, 2.2, (from) => plant(border, from - 6));
  }
  return [
    sky(site),
    rect(
      0,
      stage.horizon,
      stage.width,
      stage.height,
      downward(mix(lawn, HOURS[hour].city, 0.6), lawn, lawn, lawn),
    ),
    stage.paintStanding(),
    stage.patch(oblong(-x, -z, x, z), floor),
    ...borders(site).map(fence),
    ...borders(site).map((border) =>
      bays(border, 15, (from, to) => floodlight(site, border.at((from + to) / 2))),
    ),
  ].join('');
}

function wall(site: Site, border: Border, color: string): string {
  const { stage, height, accent, hour, random } = site;
  const { sky: colors, city } = HOURS[hour];
  const strip = (from: number, to: number, bottom: number, top: number, fill: string, opacity = 1) =>
    stage.panel(border.at(from), border.at(to), bottom * height, top * height, fill, opacity);
  const glazed = (from: number, to: number) =>
    strip(from + 0.3, to - 0.3, 0.3, 0.84, downward(...colors)) +
    times(5, (i) =>
      strip(
        from + 0.3 + (i * (to - from - 0.6)) / 5,
        from + 0.3 + ((i + 1) * (to - from - 0.6)) / 5,
        0.3,
        0.34 + random() * 0.2,
        city,
      ),
    ) +
    strip((from + to) / 2 - 0.04, (from + to) / 2 + 0.04, 0.3, 0.84, color) +
    strip(from, to, 0.65, 0.662, color) +
    blurred(
      5,
      stage.patch(
        [
          border.at(from + 0.4, 0.6),
          border.at(to - 0.4, 0.6),
          border.at(to + 0.8, height * 0.7),
          border.at(from + 1.6, height * 0.7),
        ],
        '#fffbe8',
        hour === 'night' ? 0.05 : 0.2,
      ),
    );
  const slatted = (from: number, to: number) =>
    strip(from, to, 0.2, 1, '#d9ae7a') +
    times(10, (i) =>
      strip(from + (i * (to - from)) / 10, from + ((i + 0.25) * (to - from)) / 10, 0.2, 1, '#a97c4c', 0.6),
    ) +
    strip((from + to) / 2 - height / 11, (from + to) / 2 + height / 11, 0.42, 0.88, accent) +
    strip((from + to) / 2 - height / 11, (from + to) / 2 + height / 11, 0.47, 0.5, '#ffffff');
  const rhythm = 3 + Math.floor(random() * 3);
  return (
    strip(0, border.length, 0, 1, color) +
    strip(0, border.length, 0, 0.2, darker(accent, 0.3)) +
    strip(0, border.length, 0.2, 0.215, lighter(accent, 0.5)) +
    bays(border, height * 0.6, (from, to, i) => (i % rhythm === 1 ? slatted : glazed)(from, to))
  );
}

export function hall(site: Site): string {
  const {
    stage,
    reach: [x, z],
    height,
    floor,
    hour,
  } = site;
  const plaster = { day: '#f1f4f8', dusk: '#f3e2d0', night: '#394563' }[hour];
  const boards = times(Math.round(x * 4), (i) =>
    stage.patch(oblong(i / 2 - x, -3 * z, i / 2 - x + 0.5, z), INK, ((i * 7) % 5) * 0.012),
  );
  const bay = height * 0.6;
  const roof = times(Math.round((2 * z) / bay), (i) => {
    const at = z - (i + 0.5) * bay;
    const lamps = times(Math.round((2 * x) / bay), (n) => {
      const left = (n + 0.3) * bay - x;
      const lamp = stage.face(
        lifted(oblong(left, at - bay * 0.3, left + bay * 0.4, at - bay * 0.2), height * 0.97),
        '#fffef5',
      );
      return blurred(5, lamp) + lamp;
    });
    return stage.box([-x, height * 0.95, at], [x, height, at + 0.15], darker(plaster, 0.2)) + lamps;
  });
  return [
    rect(0, 0, stage.width, stage.horizon, darker(plaster, 0.22)),
    rect(0, stage.horizon, stage.width, stage.height, floor),
    boards,
    ...borders(site).map((border, i) => wall(site, border, darker(plaster, i % 2 ? 0 : 0.07))),
    roof,
  ].join('');
}

/** The light of the hour, laid over the finished scene. */
export function lighting({ stage, hour }: Site, indoors: boolean): string {
  const edge = hour === 'night' && !indoors ? '#060b2a99' : '#0a102430';
  const warmth =
    hour === 'dusk'
      ? rect(0, 0, stage.width, stage.height, downward('#ff9a4a08', '#ff9a4a22', '#ff9a4a00'))
      : '';
  return (
    warmth +
    ellipse(
      stage.width / 2,
      stage.height * 0.56,
      stage.width * 0.72,
      stage.height * 0.95,
      outward('#ffffff1c', '#80808000', edge),
    )
  );
}
