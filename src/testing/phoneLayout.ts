import { StyleSheet, type ViewStyle } from 'react-native';
import type { TestInstance } from 'test-renderer';
import { Edge, Errata, Gutter, loadYoga, MeasureMode, type Node, type Yoga } from 'yoga-layout/load';

import { breakLines, phraseOf, type Phrase } from './phoneText';

/** The phone's window, in points. */
export interface PhoneWindow {
  width: number;
  height: number;
  fontScale: number;
}

/** Where a drawn element stands in the window. */
export interface Box {
  element: TestInstance;
  style: ViewStyle;
  parent: Box | null;
  x: number;
  y: number;
  width: number;
  height: number;
  /** The width without padding and border. */
  room: number;
  /** Only texts and text fields have one. */
  phrase: Phrase | null;
}

/** Pixels in a point, as most phones have them. */
export const PIXELS = 3;
const toPixels = (points: number) => Math.ceil(points * PIXELS - 0.001) / PIXELS;

const KEYWORDS = {
  alignContent: ['ALIGN', 'setAlignContent'],
  alignItems: ['ALIGN', 'setAlignItems'],
  alignSelf: ['ALIGN', 'setAlignSelf'],
  display: ['DISPLAY', 'setDisplay'],
  flexDirection: ['FLEX_DIRECTION', 'setFlexDirection'],
  flexWrap: ['WRAP', 'setFlexWrap'],
  justifyContent: ['JUSTIFY', 'setJustifyContent'],
  overflow: ['OVERFLOW', 'setOverflow'],
  position: ['POSITION_TYPE', 'setPositionType'],
} as const;

const LENGTHS = {
  aspectRatio: 'setAspectRatio',
  flex: 'setFlex',
  flexBasis: 'setFlexBasis',
  flexGrow: 'setFlexGrow',
  flexShrink: 'setFlexShrink',
  width: 'setWidth',
  height: 'setHeight',
  minWidth: 'setMinWidth',
  minHeight: 'setMinHeight',
  maxWidth: 'setMaxWidth',
  maxHeight: 'setMaxHeight',
} as const;

const EDGES = {
  '': Edge.All,
  Horizontal: Edge.Horizontal,
  Vertical: Edge.Vertical,
  Left: Edge.Left,
  Right: Edge.Right,
  Top: Edge.Top,
  Bottom: Edge.Bottom,
  Start: Edge.Start,
  End: Edge.End,
};

type Setter = (node: Node, value: never, yoga: Yoga) => void;

/** What a style says to the layout. Everything else in it is only looks. */
const SETTERS: Record<string, Setter> = {
  gap: (node, value) => node.setGap(Gutter.All, value),
  rowGap: (node, value) => node.setGap(Gutter.Row, value),
  columnGap: (node, value) => node.setGap(Gutter.Column, value),
  inset: (node, value) => node.setPosition(Edge.All, value),
};
for (const [name, [group, setter]] of Object.entries(KEYWORDS)) {
  SETTERS[name] = (node, value: string, yoga) => {
    const keyword = `${group}_${value.replace('nowrap', 'no-wrap').replace('-', '_').toUpperCase()}`;
    node[setter](yoga[keyword as keyof Yoga] as never);
  };
}
for (const [name, setter] of Object.entries(LENGTHS)) SETTERS[name] = (node, value) => node[setter](value);
for (const [name, edge] of Object.entries(EDGES)) {
  SETTERS[`margin${name}`] = (node, value) => node.setMargin(edge, value);
  SETTERS[`padding${name}`] = (node, value) => node.setPadding(edge, value);
  SETTERS[`border${name}Width`] = (node, value) => node.setBorder(edge, value);
  if (name) SETTERS[name.toLowerCase()] = (node, value) => node.setPosition(edge, value);
}

/** Controls that Android draws by itself, at its own size. */
const NATIVE_SIZES: Record<string, ViewStyle> = {
  ActivityIndicator: { width: 20, height: 20 },
  AndroidSwitch: { width: 47, height: 27 },
};

/** The width of every list, as the test setup of the list package sets it. */
const LIST_WIDTH = 400;
export const isListRow = ({ props }: TestInstance) => 'index' in props;

const elementsIn = ({ children }: TestInstance) => children.filter((child) => typeof child !== 'string');

const directionOf = ({ props }: TestInstance) => (props.horizontal ? 'row' : 'column');

/** In tests, scroll views lack the device's style, and lists place their rows by made-up sizes. */
function styleOf(element: TestInstance): ViewStyle {
  const { type, props, parent } = element;
  const style: ViewStyle = { ...NATIVE_SIZES[type], ...StyleSheet.flatten(props.style) };
  if (type === 'RCTScrollView') {
    return { flexGrow: 1, flexShrink: 1, flexDirection: directionOf(element), overflow: 'scroll', ...style };
  }
  if (parent?.type === 'RCTScrollView') {
    return { flexDirection: directionOf(parent), ...StyleSheet.flatten(parent.props.contentContainerStyle) };
  }
  if (isListRow(element)) return { width: `${(100 * Number(style.width)) / LIST_WIDTH}%` };
  if (elementsIn(element).some(isListRow)) return { flexDirection: 'row', flexWrap: 'wrap' };
  return style;
}

/** Leaves out the screens below the open one, the other tabs, and what only a pull would show. */
const isShown = ({ type, props }: TestInstance) =>
  type === 'RNSScreen' ? props.activityState !== 0 && !props['aria-hidden'] : type !== 'RCTRefreshControl';

function measure(node: Node, phrase: Phrase) {
  const whole = toPixels(breakLines(phrase, Infinity).widest);
  node.setMeasureFunc((width, widthMode, height, heightMode) => {
    const room = widthMode === MeasureMode.Undefined ? Infinity : width;
    const lines = Math.min(breakLines(phrase, room).starts.length, phrase.maxLines);
    return {
      width: widthMode === MeasureMode.Exactly ? width : Math.min(whole, room),
      height: Math.min(
        toPixels(lines * phrase.lineHeight),
        heightMode === MeasureMode.Undefined ? Infinity : height,
      ),
    };
  });
}

const engine = loadYoga();

/** Lays out everything that is drawn, as React Native does on Android. Parents come before their children. */
export async function layOut(
  screen: TestInstance,
  { width, height, fontScale }: PhoneWindow,
): Promise<Box[]> {
  const yoga = await engine;
  const config = yoga.Config.create();
  config.setErrata(Errata.All);
  config.setPointScaleFactor(PIXELS);

  const boxes: Box[] = [];
  const nodes: Node[] = [];
  const windows = [screen];

  function build(element: TestInstance, parent: Box | null): Node {
    const isText = element.type === 'Text' || element.type === 'TextInput';
    const phrase = isText ? phraseOf(element, fontScale) : null;
    const style = styleOf(element);
    const box = { element, style, parent, phrase, x: 0, y: 0, width: 0, height: 0, room: 0 };
    const node = yoga.Node.create(config);
    boxes.push(box);
    nodes.push(node);
    for (const [name, value] of Object.entries(style)) {
      if (typeof value === 'string' || typeof value === 'number') SETTERS[name]?.(node, value as never, yoga);
    }
    if (phrase) {
      measure(node, phrase);
      return node;
    }
    for (const child of elementsIn(element).filter(isShown)) {
      // A dialog has a window of its own.
      if (child.type === 'Modal') windows.push(child);
      else node.insertChild(build(child, box), node.getChildCount());
    }
    return node;
  }

  const roots: Node[] = [];
  for (const element of windows) {
    const root = build(element, null);
    root.setWidth(width);
    root.setHeight(height);
    root.calculateLayout(width, height);
    roots.push(root);
  }
  boxes.forEach((box, at) => {
    const node = nodes[at]!;
    const { left, top, ...size } = node.getComputedLayout();
    const sides = [Edge.Left, Edge.Right].map(
      (side) => node.getComputedPadding(side) + node.getComputedBorder(side),
    );
    box.x = (box.parent?.x ?? 0) + left;
    box.y = (box.parent?.y ?? 0) + top;
    box.width = size.width;
    box.height = size.height;
    box.room = size.width - sides[0]! - sides[1]!;
  });
  for (const root of roots) root.freeRecursive();
  config.free();
  return boxes;
}

// A common density, at which widths are not round numbers.
const DENSITY = 2.625;
const SHARES = new Map<number, boolean>();

/** Whether equal shares fill a row on every phone: in single precision they can add up to more than all of it. */
export async function sharesFit(percent: number) {
  const known = SHARES.get(percent);
  if (known !== undefined) return known;
  const yoga = await engine;
  const row = yoga.Node.create();
  row.setFlexDirection(yoga.FLEX_DIRECTION_ROW);
  row.setFlexWrap(yoga.WRAP_WRAP);
  for (let sum = percent; sum < 100.001; sum += percent) {
    const share = yoga.Node.create();
    share.setWidth(`${percent}%`);
    share.setHeight(1);
    row.insertChild(share, row.getChildCount());
  }
  let fit = true;
  for (let pixels = 320 * DENSITY; pixels < 480 * DENSITY; pixels += 1) {
    row.setWidth(pixels / DENSITY);
    row.calculateLayout(undefined, undefined);
    fit &&= row.getComputedHeight() < 2;
  }
  row.freeRecursive();
  SHARES.set(percent, fit);
  return fit;
}
