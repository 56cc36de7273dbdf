// The few words of SVG in which every picture is written.

export interface Picture {
  /** From the project's root; its ending, .png or .webp, decides the format. */
  file: string;
  width: number;
  height: number;
  /** Width and height of the drawing's own coordinates, where they are not pixels. */
  viewBox?: [number, number];
  /** A PNG in flat colours, which a palette makes much smaller. */
  flat?: boolean;
  body: string;
}

export type Attributes = Record<string, string | number>;

export function tag(name: string, attributes: Attributes, ...children: string[]): string {
  const pairs = Object.entries(attributes).map(([key, value]) => ` ${key}="${value}"`);
  return `<${name}${pairs.join('')}>${children.join('')}</${name}>`;
}

export const group = (attributes: Attributes, ...children: string[]) => tag('g', attributes, ...children);

export const moved = (transform: string, ...children: string[]) => group({ transform }, ...children);

export const shape = (d: string, fill: string, opacity = 1) => tag('path', { d, fill, opacity });

export const stroke = (d: string, color: string, width: number, opacity = 1) =>
  tag('path', {
    d,
    opacity,
    fill: 'none',
    stroke: color,
    'stroke-width': width,
    'stroke-linecap': 'round',
    'stroke-linejoin': 'round',
  });

export const rect = (x: number, y: number, width: number, height: number, fill: string, rx = 0) =>
  tag('rect', { x, y, width, height, fill, rx });

export const ellipse = (cx: number, cy: number, rx: number, ry: number, fill: string, opacity = 1) =>
  tag('ellipse', { cx, cy, rx, ry, fill, opacity });

export const circle = (cx: number, cy: number, r: number, fill: string, opacity = 1) =>
  ellipse(cx, cy, r, r, fill, opacity);

export const faded = (opacity: number, ...children: string[]) => group({ opacity }, ...children);

export const blurred = (radius: number, ...children: string[]) =>
  group({ style: `filter:blur(${radius}px)` }, ...children);

const definitions = new Map<string, string>();

export function clipped(outline: string, ...children: string[]): string {
  const id = `mask${outline.replace(/\W/g, '_')}`;
  definitions.set(id, tag('mask', { id }, shape(outline, '#ffffff')));
  return group({ mask: `url(#${id})` }, ...children);
}

function gradient(kind: string, attributes: Attributes, colors: string[]): string {
  const id = `paint${JSON.stringify([attributes, colors]).replace(/\W/g, '')}`;
  const stops = colors.map((color, i) =>
    tag('stop', { offset: i / (colors.length - 1), 'stop-color': color }),
  );
  definitions.set(id, tag(kind, { id, ...attributes }, ...stops));
  return `url(#${id})`;
}

export const downward = (...colors: string[]) => gradient('linearGradient', { x2: 0, y2: 1 }, colors);
export const across = (...colors: string[]) => gradient('linearGradient', { x2: 1, y2: 0 }, colors);
export const diagonal = (...colors: string[]) => gradient('linearGradient', { x2: 1, y2: 1 }, colors);
export const outward = (...colors: string[]) => gradient('radialGradient', {}, colors);
/** As on a ball that is lit from the upper left. */
export const rounded = (...colors: string[]) =>
  gradient('radialGradient', { cx: 0.35, cy: 0.3, r: 0.8 }, colors);

export function toSvg({ width, height, viewBox = [width, height], body }: Picture): string {
  const paints = [...definitions].filter(([id]) => body.includes(`#${id})`)).map(([, markup]) => markup);
  const frame = { xmlns: 'http://www.w3.org/2000/svg', width, height, viewBox: `0 0 ${viewBox.join(' ')}` };
  return tag('svg', frame, tag('defs', {}, ...paints), body);
}

/** Blends two colours given as #rrggbb. */
export function mix(from: string, to: string, share: number): string {
  const channel = (color: string, at: number) => parseInt(color.slice(at, at + 2), 16);
  const blend = [1, 3, 5].map((at) => Math.round(channel(from, at) * (1 - share) + channel(to, at) * share));
  return `#${blend.map((value) => value.toString(16).padStart(2, '0')).join('')}`;
}

export const lighter = (color: string, share: number) => mix(color, '#ffffff', share);
export const darker = (color: string, share: number) => mix(color, '#0a1024', share);

export const times = (count: number, draw: (index: number) => string) =>
  Array.from({ length: count }, (_, index) => draw(index)).join('');

/** Numbers from 0 to 1 that look random and are the same on every run. */
export function scatter(seed: number): () => number {
  let state = seed * 7919 + 104729;
  return () => (state = (state * 48271) % 2147483647) / 2147483647;
}

/** Pictures of the backend that share a folder and a size, numbered from 1. */
export const series = (folder: string, size: Omit<Picture, 'file' | 'body'>, bodies: string[]) =>
  bodies.map((body, n): Picture => ({ file: `backend/pictures/${folder}/${n + 1}.webp`, ...size, body }));
