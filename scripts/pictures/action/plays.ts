// What happens on a court, as a function of time. Every play ends as it began, so that its clip can loop.

import { circle, darker, ellipse, lighter, rounded, stroke } from '../svg.ts';
import { INK } from '../venues/props.ts';
import { between, type Point, type Spot, type Stage } from '../venues/Stage.ts';
import { athlete, placed, sweetSpot, type Bat, type Outfit, type Pose, type Stance } from './athlete.ts';
import { fly, glide, length, minus, plus, type Key, type Touch } from './motion.ts';
import { JUMP_SHOT, OVERHEAD, type Stroke } from './strokes.ts';

export interface Play {
  /** The seconds at which the ball is struck, the first player's first. */
  hits: number[];
  draw(stage: Stage, second: number): void;
}

interface Ball {
  radius: number;
  color: string;
}

interface Sport {
  ball: Ball;
  bat: Bat;
  /** How high the ball arches, and after which share of its way it bounces, if it does. */
  arch: number;
  bounce?: number;
}

export const TENNIS: Sport = {
  ball: { radius: 0.05, color: '#e3fb4c' },
  bat: { reach: 0.45, head: [0.17, 0.13], color: '#f43f5e', strung: true },
  arch: 1.3,
  bounce: 0.72,
};
export const BADMINTON: Sport = {
  ball: { radius: 0.04, color: '#ffffff' },
  bat: { reach: 0.48, head: [0.13, 0.1], color: '#facc15', strung: true },
  arch: 1.7,
};
export const PICKLEBALL: Sport = {
  ball: { radius: 0.05, color: '#f4f73b' },
  bat: { reach: 0.24, head: [0.14, 0.11], color: '#7c5cfc', strung: false },
  arch: 1.1,
  bounce: 0.75,
};
const BASKETBALL: Ball = { radius: 0.125, color: '#f0791f' };

/** `from` is where it was an instant ago, which leaves a streak. */
export function drawBall(stage: Stage, { radius, color }: Ball, at: Point, from = at): void {
  const now = stage.locate(at);
  const before = stage.locate(from);
  if (now.metre <= 0 || before.metre <= 0) return;
  // Far away it is drawn too large, or it would be lost.
  const size = Math.max(radius * now.metre, 2.6);
  // The shadow is placed on the floor under the ball and sized in metres, while streak and ball
  // use the stage's own units, so `size` has already been multiplied by `metre`.
  stage.stand(
    [at[0], at[2]],
    stage.sprite([at[0], 0, at[2]], ellipse(0, 0, radius * 1.4, radius * 0.4, INK, 0.25)),
    stroke(`M${before.at}L${now.at}`, color, size * 1.5, 0.3),
    circle(...now.at, size, rounded(lighter(color, 0.35), color, darker(color, 0.25))),
  );
}

interface Player extends Outfit {
  stroke: Stroke;
  facing: number;
  /** Where each of the strokes is played from. */
  spots: Spot[];
}

const stanceAt = ({ facing }: Player, [x, z]: Spot): Stance => ({ spot: [x, 0, z], facing });

/** One stroke from each spot, evenly spread over the period and beginning at `first`. */
function perform(player: Player, period: number, first: number) {
  // With a period of 8 and four spots, a player whose `first` is 1.2 strikes at 1.2, 3.2, 5.2 and
  // 7.2. A later `first` may push the last hit past the period, which is harmless because `glide`
  // and `fly` repeat their keys over neighbouring laps.
  const hits = player.spots.map((spot, i) => ({
    second: first + (i * period) / player.spots.length,
    stance: stanceAt(player, spot),
  }));
  const poses = hits.flatMap(({ second }) =>
    player.stroke.keys.map(([at, pose]): Key<Pose> => [second + at, pose]),
  );
  // Two keys with the same spot hold the player still from 0.4 s before a hit until 0.4 s after
  // it, and the walk to the next spot fills the rest. Hits therefore have to lie more than 0.8 s
  // apart, or the keys of neighbouring strokes would cross.
  const way = hits.flatMap(({ second, stance }) =>
    [-0.4, 0.4].map((at): Key<Point> => [second + at, stance.spot]),
  );

  function poseAt(second: number): Pose {
    const follow = (part: keyof Pose) =>
      glide(
        poses.map(([at, pose]) => [at, pose[part]]),
        period,
        second,
      );
    // How much of the stepping shows, from the way covered in 1/48 s: at 0.8 units a second it is
    // 0.8 / 48 * 30 = 0.5, and from 1.6 on it stays at 1. A player at rest gets 0, so the feet
    // keep to the pose.
    const pace = Math.min(
      1,
      length(minus(glide(way, period, second + 0.5 / 24), glide(way, period, second))) * 30,
    );
    // A full step takes 0.4 s, and half a turn in `side` sets the feet against each other. The
    // lift is cut off at 0, so that no foot sinks below its place in the pose. If a player is
    // walking where the clip loops, the period has to be a multiple of 0.4 s, or the feet would
    // jump.
    const step = (side: number): Point => {
      const phase = second * 5 * Math.PI + side;
      return [Math.cos(phase) * 0.16, Math.max(0, Math.sin(phase)) * 0.14, 0];
    };
    return {
      pelvis: follow('pelvis'),
      neck: follow('neck'),
      chest: follow('chest'),
      leftFoot: plus(follow('leftFoot'), step(0), pace),
      rightFoot: plus(follow('rightFoot'), step(Math.PI), pace),
      leftHand: follow('leftHand'),
      rightHand: follow('rightHand'),
      aim: follow('aim'),
    };
  }

  // Each hit also carries the place of the bat's sweet spot at contact, turned and moved by the
  // stance, so that the ball's path can be led through it.
  return {
    hits: hits.map((hit) => ({
      ...hit,
      at: placed(sweetSpot(player.stroke.contact, player.bat), hit.stance),
    })),
    poseAt,
    draw: (stage: Stage, second: number) =>
      athlete(stage, { spot: glide(way, period, second), facing: player.facing }, poseAt(second), player),
  };
}

type Performer = ReturnType<typeof perform>;

function play(performers: Performer[], ball: Ball, ballAt: (second: number) => Point | null): Play {
  return {
    hits: performers.flatMap(({ hits }) => hits.map(({ second }) => second)),
    draw(stage, second) {
      for (const performer of performers) performer.draw(stage, second);
      const at = ballAt(second);
      // When there was no ball 0.03 s ago, the streak starts where the ball is now and has no
      // length.
      if (at) drawBall(stage, ball, at, ballAt(second - 0.03) ?? at);
    },
  };
}

/**
 * Late enough that the toss (0.65 s before) and the catch (0.9 s before) still fall within the
 * same lap, at 0.55 and 0.3.
 */
const FIRST_HIT = 1.2;

type Side = Omit<Player, 'facing' | 'bat'>;

/** Both play the same number of strokes. */
export function rally({ ball, bat, arch, bounce }: Sport, period: number, near: Side, far: Side): Play {
  // Half the time between two strokes of one player. With a period of 8 and four spots it is 1, so
  // the near side strikes at 1.2, 3.2 and so on, the far side at 2.2, 4.2 and so on.
  const gap = period / near.spots.length / 2;
  const performers = [
    perform({ ...near, bat, facing: 0 }, period, FIRST_HIT),
    perform({ ...far, bat, facing: 180 }, period, FIRST_HIT + gap),
  ];
  // In order of time the two players alternate, so the next entry is where the ball flies to. The
  // flight below relies on this, and wraps from the last hit to the first to close the loop.
  const hits = performers.flatMap((performer) => performer.hits).sort((a, b) => a.second - b.second);
  const flight = hits.flatMap(({ second, at }, i): Key<Touch>[] => {
    if (!bounce) return [[second, { at, arch }]];
    // The bounce lies a little further along than its share of the time: in tennis the ball covers
    // 78% of the way in 72% of the gap, and so is slower after it. Its height is replaced by the
    // radius, so that the ball just touches the floor.
    const [x, , z] = between(at, hits[(i + 1) % hits.length]?.at ?? at, bounce + 0.06);
    return [
      [second, { at, arch }],
      [second + gap * bounce, { at: [x, ball.radius, z], arch: 0.35 }],
    ];
  });
  return play(performers, ball, (second) => fly(flight, period, second));
}

/** One serve after another, each with a fresh ball. */
export function serves(period: number, count: number, outfit: Outfit, spot: Spot): Play {
  const { ball, bat } = TENNIS;
  const lap = period / count;
  const player = {
    ...outfit,
    bat,
    stroke: OVERHEAD,
    facing: 0,
    spots: Array.from({ length: count }, () => spot),
  };
  const server = perform(player, period, FIRST_HIT);
  const inHand = (second: number) => placed(server.poseAt(second).leftHand, stanceAt(player, spot));
  const toss = FIRST_HIT - 0.65;
  // Seconds within one lap: the toss leaves the hand at 0.55, the hit is at 1.2, the bounce at 1.8
  // and the end at 2.4. A lap has to last at least 2.4 s to show all of it.
  const flight: Key<Touch>[] = [
    [toss, { at: inHand(toss), arch: 0.7 }],
    [FIRST_HIT, { at: placed(sweetSpot(OVERHEAD.contact, bat), stanceAt(player, spot)), arch: 0.3 }],
    [FIRST_HIT + 0.6, { at: [-2.5, ball.radius, 5.5], arch: 0.9 }],
    [FIRST_HIT + 1.2, { at: [-4.5, 0.8, 17.5], arch: 0 }],
  ];
  return play([server], ball, (second) => {
    const inLap = second % lap;
    if (inLap < toss) return inHand(second);
    return inLap < FIRST_HIT + 1.2 ? fly(flight, lap, inLap) : null;
  });
}

/** Jump shots that drop through the net and bounce back to the shooter. */
export function jumpShots(period: number, count: number, outfit: Outfit, spot: Spot): Play {
  const lap = period / count;
  const ring: Point = [0, 3.1, 12.43];
  // Degrees from the z axis towards x, as `turned` counts them: from [3, 9.43] the ring is 3 to
  // the left and 3 ahead, which gives -45.
  const facing = (Math.atan2(ring[0] - spot[0], ring[2] - spot[1]) * 180) / Math.PI;
  const player = { ...outfit, stroke: JUMP_SHOT, facing, spots: Array.from({ length: count }, () => spot) };
  const shooter = perform(player, period, FIRST_HIT);
  const inHands = (second: number) => placed(sweetSpot(shooter.poseAt(second)), stanceAt(player, spot));
  const caught = FIRST_HIT - 0.9;
  // The last key belongs to the next lap's catch, so the ball is still on its way back while a lap
  // begins. The keys stay in order only if a lap is longer than 2.4 s, as the bounce at 2.7 must
  // come before `caught + lap`.
  const flight: Key<Touch>[] = [
    [FIRST_HIT, { at: inHands(FIRST_HIT), arch: 1.4 }],
    [FIRST_HIT + 1, { at: ring, arch: 0.45 }],
    [FIRST_HIT + 1.5, { at: [0, BASKETBALL.radius, 12], arch: 0.8 }],
    [caught + lap, { at: inHands(caught), arch: 0 }],
  ];
  return play([shooter], BASKETBALL, (second) => {
    const inLap = second % lap;
    return inLap >= caught && inLap < FIRST_HIT ? inHands(second) : fly(flight, lap, inLap);
  });
}
