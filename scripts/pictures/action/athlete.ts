// A jointed figure in space. Hands and feet are placed; elbows and knees find their own place.

import { circle, darker, ellipse, shape, stroke } from '../svg.ts';
import { INK, SKIN } from '../venues/props.ts';
import { between, SIDES, type Point, type Stage } from '../venues/Stage.ts';
import { length, minus, plus, squareTo, turned, unit } from './motion.ts';

/** In metres to the figure's right, up and ahead of the spot that it stands on. */
export interface Pose {
  pelvis: Point;
  neck: Point;
  /** Where the chest points. */
  chest: Point;
  leftFoot: Point;
  rightFoot: Point;
  leftHand: Point;
  rightHand: Point;
  /** From the right hand along what it holds. */
  aim: Point;
}

export interface Bat {
  /** From the hand to the middle of the head. */
  reach: number;
  head: [halfLength: number, halfWidth: number];
  color: string;
  strung: boolean;
}

export interface Outfit {
  shirt: string;
  ponytail?: boolean;
  bat?: Bat;
}

/** Where the figure stands, and how many degrees to the right of the court's length it faces. */
export interface Stance {
  spot: Point;
  facing: number;
}

export const placed = (point: Point, { spot, facing }: Stance) => plus(spot, turned(point, facing));

export const sweetSpot = (pose: Pose, bat?: Bat) => plus(pose.rightHand, unit(pose.aim), bat?.reach ?? 0.12);

function joint(root: Point, end: Point, bone: number, bendsToward: Point): Point {
  const span = minus(end, root);
  const bulge = Math.sqrt(Math.max(0, bone ** 2 - (length(span) / 2) ** 2));
  return plus(between(root, end, 0.5), squareTo(unit(span), bendsToward), bulge);
}

export function athlete(stage: Stage, stance: Stance, pose: Pose, { shirt, ponytail, bat }: Outfit): void {
  const locate = (point: Point) => stage.locate(placed(point, stance));
  const path = (points: Point[]) =>
    `M${points.map((point) => locate(point).at.map((n) => n.toFixed(2))).join('L')}`;
  const { metre } = locate(pose.pelvis);
  const tube = (points: Point[], width: number, color: string, opacity = 1) =>
    stroke(path(points), color, width * metre, opacity);
  const solid = (points: Point[], swell: number, color: string) =>
    shape(`${path(points)}Z`, color) + tube([...points, ...points.slice(0, 1)], swell, color);
  const ball = (centre: Point, radius: number, color: string) =>
    circle(...locate(centre).at, radius * metre, color);

  const parts: { nearness: number; markup: string }[] = [];
  const part = (at: Point, ...markup: string[]) =>
    parts.push({ nearness: locate(at).metre, markup: markup.join('') });

  const chest = unit(pose.chest);
  const hips = unit(plus(chest, [0, 0, 0.7]));
  const shoulder = (side: number) => plus(plus(pose.neck, [0, -0.07, 0]), turned(chest, 90), side * 0.18);
  const hip = (side: number) => plus(pose.pelvis, turned(hips, 90), side * 0.09);

  const legs = SIDES.map((side) => {
    const foot = side < 0 ? pose.leftFoot : pose.rightFoot;
    const ankle = plus(foot, [0, 0.09, 0]);
    const ahead = turned(hips, side * 20);
    const knee = joint(hip(side), ankle, 0.44, ahead);
    const toe = plus(plus(ankle, ahead, 0.14), [0, -0.04 - Math.min(foot[1], 0.1), 0]);
    const skin = darker(SKIN, side < 0 ? 0.12 : 0.05);
    const markup = [
      tube([hip(side), knee], 0.135, skin),
      tube([knee, ankle], 0.1, skin),
      tube([between(ankle, knee, 0.22), ankle], 0.104, '#e2e8f0'),
      tube([plus(ankle, [0, -0.035, 0]), toe], 0.105, '#ffffff'),
      tube([hip(side), between(hip(side), knee, 0.45)], 0.185, INK),
    ];
    return { nearness: locate(knee).metre, markup: markup.join('') };
  });

  const head = plus(pose.neck, unit(minus(pose.neck, pose.pelvis)), 0.19);
  const gaze = unit(plus(chest, [0, 0, 1.5]));
  const crown = plus(plus(head, gaze, -0.028), [0, 0.025, 0]);
  const face = plus(plus(head, gaze, 0.028), [0, -0.018, 0]);
  const tail = [
    plus(crown, gaze, -0.12),
    plus(plus(crown, gaze, -0.2), [0, -0.05, 0]),
    plus(plus(crown, gaze, -0.21), [0, -0.2, 0]),
  ];
  const hair = ball(crown, 0.12, INK) + (ponytail ? tube(tail, 0.07, INK) : '');
  const showsBack = locate(crown).metre > locate(face).metre * 1.002;
  const waist = (side: number) => plus(hip(side), [0, 0.11, 0]);
  const collar = (side: number) => between(shoulder(side), shoulder(-side), 0.14);
  part(
    between(pose.pelvis, pose.neck, 0.7),
    tube([pose.neck, head], 0.09, darker(SKIN, 0.1)),
    solid([waist(-1), waist(1), collar(1), collar(-1)], 0.17, shirt),
    ...(showsBack ? [ball(face, 0.1, SKIN), hair] : [hair, ball(face, 0.1, SKIN)]),
  );

  for (const side of SIDES) {
    const hand = side < 0 ? pose.leftHand : pose.rightHand;
    const elbow = joint(shoulder(side), hand, 0.3, plus([0, -1, 0], turned(chest, side * 110), 0.8));
    part(
      between(shoulder(side), elbow, 0.6),
      tube([shoulder(side), elbow], 0.09, SKIN),
      tube([shoulder(side), between(shoulder(side), elbow, 0.35)], 0.125, darker(shirt, 0.08)),
    );
    part(between(elbow, hand, 0.5), tube([elbow, hand], 0.075, SKIN), ball(hand, 0.048, SKIN));
  }

  if (bat) {
    const [halfLength, halfWidth] = bat.head;
    const aim = unit(pose.aim);
    const centre = sweetSpot(pose, bat);
    const across = squareTo(aim, [0.6, 0.8, 0.35]);
    const on = (along: number, aside: number) =>
      plus(plus(centre, aim, along * halfLength), across, aside * halfWidth);
    const rim = Array.from({ length: 25 }, (_, i) =>
      on(Math.cos((i * Math.PI) / 12), Math.sin((i * Math.PI) / 12)),
    );
    const strings = [-0.75, -0.45, -0.15, 0.15, 0.45, 0.75].flatMap((at) => {
      const half = Math.sqrt(1 - at * at);
      return [
        [on(at, -half), on(at, half)],
        [on(-half, at), on(half, at)],
      ].map((ends) => tube(ends, 0.005, '#ffffff', 0.8));
    });
    part(
      centre,
      tube([pose.rightHand, on(-1, 0)], 0.026, INK),
      shape(path(rim), bat.strung ? '#ffffff' : bat.color, bat.strung ? 0.2 : 1),
      ...(bat.strung ? strings : []),
      tube(rim, 0.022, bat.strung ? bat.color : INK),
    );
  }

  const painted = (layers: typeof parts) =>
    layers.sort((a, b) => a.nearness - b.nearness).map(({ markup }) => markup);
  const ground = placed([pose.pelvis[0], 0, pose.pelvis[2]], stance);
  stage.stand(
    [ground[0], ground[2]],
    stage.sprite(ground, ellipse(0, 0, 0.55, 0.1, INK, 0.22)),
    ...painted(legs),
    tube(SIDES.map(hip), 0.2, INK),
    ...painted(parts),
  );
}
