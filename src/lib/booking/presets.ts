// What the link that opened the grid asks for, and the cells that come nearest to it.

import { joined } from '@/lib/format/text';
import { clockMinutes, timeSpanText } from '@/lib/format/time';
import { num, numbers } from '@/lib/read/fields';

import { hasPassed, type Clock } from './days';
import { timeRows, type ViewTarget } from './grid';
import { pickOf, totalOf, type SlotPick } from './selection';
import { CELL_FREE, type GridSpace, type SpaceResourceGrid } from './types';

export interface PresetRange {
  start: number;
  /** -1 when only a start was given. */
  end: number;
}

export interface FocusSpec {
  space: string;
  mins: number[];
}

export interface Wishes {
  preset: PresetRange | null;
  preferredSpaceIds: number[];
  /** What the hours were offered for; 0 for any price. */
  price: number;
  focus: FocusSpec | null;
}

function parsePreset(pre = ''): PresetRange | null {
  const [start, end = -1] = (pre.match(/\d{1,2}:\d{2}/g) ?? []).map(clockMinutes);
  return start === undefined ? null : { start, end };
}

function parseFocus(focusSpace = '', focusTimes = ''): FocusSpec | null {
  const space = focusSpace.trim();
  const mins = focusTimes
    .split(',')
    .filter((piece) => /^\d{1,2}:\d{2}$/.test(piece.trim()))
    .map(clockMinutes);
  return space || mins.length > 0 ? { space, mins } : null;
}

export const parseWishes = (params: Partial<Record<string, string>>): Wishes => ({
  preset: parsePreset(params.pre),
  preferredSpaceIds: numbers(params.preSpace?.split(',')).filter(Boolean),
  price: num(params.price),
  focus: parseFocus(params.focusSpace, params.focusTimes),
});

export const isFocused = (focus: FocusSpec | null, spaceName: string, time: number) =>
  focus?.space === spaceName && focus.mins.includes(time);

function pickerFor(grid: SpaceResourceGrid, day: string, clock: Clock) {
  return (space: GridSpace, time: number): SlotPick | null => {
    const cell = space.cells.find((each) => each.timeMinutes === time);
    const usable = cell?.status === CELL_FREE && !hasPassed(day, time + grid.duration, clock);
    return usable ? pickOf(space, cell) : null;
  };
}

/** Those of the picks that a newer grid still offers, at its prices. */
export function stillFree(grid: SpaceResourceGrid, day: string, clock: Clock, picks: readonly SlotPick[]) {
  const pickAt = pickerFor(grid, day, clock);
  return picks.flatMap(({ spaceId, timeMinutes }) => {
    const space = grid.spaces.find((each) => each.spaceId === spaceId);
    return (space && pickAt(space, timeMinutes)) ?? [];
  });
}

/** The first free cell: the earliest, and among those the first court. */
export function recommend(grid: SpaceResourceGrid, day: string, clock: Clock): SlotPick | null {
  const pickAt = pickerFor(grid, day, clock);
  for (const time of timeRows(grid)) {
    for (const space of grid.spaces) {
      const pick = pickAt(space, time);
      if (pick) return pick;
    }
  }
  return null;
}

/**
 * The whole range on one court; else its beginning; else the first free cell. Named courts are chosen all together or
 * not at all, and for an offered price only a court that costs it: another court may be for another sport and cost
 * more, which the grid does not tell.
 */
export function recommendRange(
  grid: SpaceResourceGrid,
  day: string,
  clock: Clock,
  preset: PresetRange | null,
  preferredSpaceIds: readonly number[] = [],
  price = 0,
): SlotPick[] {
  if (preset && preset.start >= 0 && grid.duration > 0) {
    const pickAt = pickerFor(grid, day, clock);
    const wanted = Math.max(1, Math.ceil((preset.end - preset.start) / grid.duration));
    const isNamed = preferredSpaceIds.length > 0;
    const courts = grid.spaces.filter(({ spaceId }) => !isNamed || preferredSpaceIds.includes(spaceId));
    const runs = courts.map((space) => {
      const run: SlotPick[] = [];
      while (run.length < wanted) {
        const pick = pickAt(space, preset.start + run.length * grid.duration);
        if (!pick) break;
        run.push(pick);
      }
      return run;
    });
    const whole = runs.filter((run) => run.length === wanted);
    if (isNamed) return whole.length === preferredSpaceIds.length ? whole.flat() : [];
    if (price) return whole.find((run) => totalOf(run) === price) ?? [];
    if (whole[0]) return whole[0];
    const begun = runs.find((run) => run.length > 0);
    if (begun) return begun;
  }
  const first = recommend(grid, day, clock);
  return first ? [first] : [];
}

interface Proposal {
  picks: SlotPick[];
  target: ViewTarget | null;
  /** What the link named and cannot be booked, and why. */
  missed?: string;
}

/** What is chosen and what is brought into view when a grid arrives. Only the opening day has wishes. */
export function afterLoad(
  grid: SpaceResourceGrid,
  day: string,
  clock: Clock,
  wishes: Wishes | null,
): Proposal {
  if (wishes?.focus) {
    return { picks: [], target: { spaceName: wishes.focus.space, time: wishes.focus.mins[0] } };
  }
  const preset = wishes?.preset ?? null;
  const proposed = recommendRange(grid, day, clock, preset, wishes?.preferredSpaceIds, wishes?.price);
  const [first] = proposed;
  if (preset && !first && wishes?.preferredSpaceIds.length) {
    const courts = grid.spaces.filter(({ spaceId }) => wishes.preferredSpaceIds.includes(spaceId));
    const names = courts.map(({ spaceName }) => spaceName);
    const { start } = preset;
    const end = preset.end > start ? preset.end : start + grid.duration;
    const cells = courts.flatMap((court) =>
      court.cells.filter(({ timeMinutes }) => timeMinutes >= start && timeMinutes < end),
    );
    // The member has booked these already, and may have come back for the rest of their courts.
    const isMine = cells.length > 0 && cells.every(({ mine }) => mine);
    return {
      picks: [],
      target: { spaceName: names[0] ?? '', time: start },
      missed: joined(
        [names.join('、') || '这片场地', timeSpanText(start, end), isMine ? '你已订好' : '订不了'],
        ' ',
      ),
    };
  }
  return {
    picks: preset ? proposed : [],
    target: first
      ? { spaceName: first.spaceName, time: first.timeMinutes }
      : preset && { spaceName: '', time: preset.start },
  };
}
