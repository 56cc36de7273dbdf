import { scatter } from '../svg.ts';
import * as courts from '../venues/courts.ts';
import { fitness } from '../venues/gym.ts';
import { swimming } from '../venues/pool.ts';
import { Stage, type Point, type Spot } from '../venues/Stage.ts';
import { hall, lighting, type Site } from '../venues/surroundings.ts';
import { SCENES } from '../venues/venues.ts';

const COURTS: Record<keyof typeof SCENES, courts.EmptyCourt> = {
  tennis: courts.emptyTennis,
  badminton: courts.emptyBadminton,
  basketball: courts.emptyBasketball,
  football: courts.emptyFootball,
  'table-tennis': courts.emptyTableTennis,
  pickleball: courts.emptyPickleball,
  swimming: (stage, water) => swimming(stage, water, 1),
  fitness: (stage, accent) => fitness(stage, accent, 1),
};

export interface Setting {
  /** One of the venues, and which of its looks. */
  venue: [keyof typeof SCENES, look: number];
  eye: Point;
  target: Spot;
  /** As a share of the picture's height. */
  horizon: number;
  /** The picture's width in the stage's units: the less, the longer the lens. */
  span: number;
}

export interface Size {
  width: number;
  height: number;
}

/** A venue as seen from one spot, in two layers: what never moves, and what stands among the players. */
export function layers(
  { venue: [name, look], eye, target, horizon, span }: Setting,
  { width, height }: Size,
) {
  const scene = SCENES[name];
  const chosen = scene.looks[look];
  if (!chosen) throw new Error(`The ${name} venue has no look ${look}`);
  const [place, hour, surface, floor] = chosen;
  const viewBox: [number, number] = [span, (span * height) / width];
  const newSite = (): Site => ({
    stage: new Stage(eye, horizon * viewBox[1], target, viewBox),
    reach: scene.reach,
    height: scene.height,
    floor,
    hour,
    accent: surface,
    random: scatter(look * 31 + span),
  });
  const lay = ({ stage }: Site) =>
    scene.columns.map((x) => stage.around([x, 0], () => COURTS[name](stage, surface))).join('');
  const ground = newSite();

  return {
    viewBox,
    backdrop: place(ground) + lay(ground),
    front(populate: (stage: Stage) => void): string {
      const site = newSite();
      lay(site);
      populate(site.stage);
      return site.stage.paintStanding() + lighting(site, place === hall);
    },
  };
}
