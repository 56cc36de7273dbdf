// A day of a store's courts as blocks: their states, their words, and what a tap on one starts.
import { formatNumber, sumOf } from '@/lib/format/number';
import type { InviteContent } from '@/lib/work/home/invite';
import { centsWithUnit } from '@/lib/work/kit/money';

import { gridColWidth, gridFitHourHeight, type GridGeometry, type GridTextVariants } from './geometry';
import { GRID_CELL_STATES, GRID_LEGEND_ORDER, type CellState } from './labels';
import { mergeOccupied, shownSpaces, slotOccupant, type SlotOccupant } from './occupancy';
import { SLOT, type SharedOccupation, type Space, type SpaceSlot } from './types';

export const TIME_COLUMN_W = 40;
export const HEAD_ROW_H = 30;
export const HEAD_GAP = 3;
export const AREA_PAD = { x: 8, y: 6 };
export const HOURS_PAD = 8;

/**
 * A drawing state: cellState gives it to a slot with sharedOccupied, while a bare status of 9
 * falls to unpriced.
 */
const SHARED = 9;
/**
 * Math.min and Math.max over no slots would give infinite hours, so an empty day is drawn from 6
 * to 23.
 */
const EMPTY_DAY = { firstHour: 6, lastHour: 23 };

export interface GridColumn {
  space: Space;
  blocks: SpaceSlot[];
  /**
   * Counts blocks, yet equals the number of slots drawn as free, because mergeOccupied joins only
   * booked, pending, lesson and play slots.
   */
  freeCount: number;
}

export type GridDay = ReturnType<typeof gridDay>;

/**
 * The order of tests decides: shared floor beats the slot's own status, and so does a play
 * occupant. A status without an entry in GRID_CELL_STATES becomes unpriced, so each result can be
 * looked up there.
 */
export function cellState(slot: SpaceSlot): CellState {
  if (slot.sharedOccupied) return SHARED;
  if (slotOccupant(slot)?.kind === 'play') return SLOT.play;
  return slot.status !== SHARED && slot.status in GRID_CELL_STATES
    ? (slot.status as CellState)
    : SLOT.unpriced;
}

/** The grid draws a line for each hour, so a senseless number must not count. */
const withinDay = (hour: number) => Math.min(24, Math.max(0, hour));

/**
 * Rounds outwards to whole hours: slots from 450 to 1275 minutes give 7 to 22. The last hour is at
 * least one after the first, which keeps the hour count in gridLayout above zero.
 */
function hoursOf(slots: readonly SpaceSlot[]) {
  if (slots.length === 0) return EMPTY_DAY;
  const firstHour = withinDay(Math.floor(Math.min(...slots.map(({ startMin }) => startMin)) / 60));
  const lastHour = withinDay(Math.ceil(Math.max(...slots.map(({ endMin }) => endMin)) / 60));
  return { firstHour, lastHour: Math.max(firstHour + 1, lastHour) };
}

/**
 * Columns and the free count cover the courts in service, while the hours, legend and shortest
 * slot are taken from all the slots given.
 */
export function gridDay(spaces: readonly Space[], slots: readonly SpaceSlot[]) {
  const columns = shownSpaces(spaces).map((space): GridColumn => {
    const blocks = mergeOccupied(slots.filter(({ spaceId }) => spaceId === space.id));
    return { space, blocks, freeCount: blocks.filter((block) => cellState(block) === SLOT.free).length };
  });
  // A length of zero or less would become the shortest slot, so it is dropped. The result is
  // capped at 60: lengths of 30 and 90 give 30, and 90 alone gives 60.
  const lengths = slots.map(({ startMin, endMin }) => endMin - startMin).filter((length) => length > 0);
  const legend: readonly CellState[] = slots.some((slot) => slot.sharedOccupied)
    ? [...GRID_LEGEND_ORDER, SHARED]
    : GRID_LEGEND_ORDER;
  return {
    columns,
    legend,
    ...hoursOf(slots),
    shortestSlot: Math.min(60, ...lengths),
    /** Customers are sent this number, so it holds only what can be booked. */
    freeCount: sumOf(columns, (column) => column.freeCount),
  };
}

/**
 * Takes off what does not grow with the hours or columns. With a head of 30 the chrome is 12 + 30
 * + 3 + 16 = 61 high, and a box 375 wide leaves 375 - 16 - 40 = 319 for the columns.
 */
export function gridLayout(day: GridDay, box: { width: number; height: number }, headHeight: number) {
  const { hourHeight, gap, fits } = gridFitHourHeight({
    boxHeight: box.height,
    chromeHeight: 2 * AREA_PAD.y + headHeight + HEAD_GAP + 2 * HOURS_PAD,
    hourCount: day.lastHour - day.firstHour,
    shortestSlotMinutes: day.shortestSlot,
  });
  const geometry: GridGeometry = { startHour: day.firstHour, hourHeight, gap, topPad: HOURS_PAD };
  return {
    geometry,
    fits,
    columnWidth: gridColWidth(box.width - 2 * AREA_PAD.x - TIME_COLUMN_W, day.columns.length),
  };
}

/**
 * Variants run from the fullest to the shortest, and each keeps the name. With 3 of 8 places used
 * the count reads 3/8.
 */
export function occupantVariants(occupant: SlotOccupant): GridTextVariants {
  const name = { text: occupant.name, wrap: 2 };
  const count = `${occupant.useCount}/${occupant.totalCount}`;
  const enrolled = { text: `报名：${count}` };
  if (occupant.kind === 'play') return [[name, enrolled], [name]];
  const coach = occupant.coachName.trim();
  return [
    [name, { text: `教练：${coach || '待定'}`, wrap: 2 }, enrolled],
    [name, { text: `${coach || '教练待定'} · ${count}人` }],
    [name],
  ];
}

export function sharedOccupiedVariants({ spaceName, reason }: SharedOccupation): GridTextVariants {
  const taken = { text: `${spaceName}已占用`, wrap: 2, rank: 0 };
  return [
    [{ text: '共用场地', rank: 2 }, taken, { text: reason, rank: 1 }],
    [{ text: '共用场地', rank: 1 }, taken],
    [{ text: `共用·${spaceName}`, wrap: 2 }],
  ];
}

function bookingVariants(booking: NonNullable<SpaceSlot['occupancyDetails']>): GridTextVariants {
  const member = { text: booking.memberName || '未登记会员', wrap: 2 };
  const payment = { text: `支付：${booking.paymentMethod || '待核对'}` };
  const operator = booking.operatorName ? [{ text: `操作：${booking.operatorName}` }] : [];
  return [[member, payment, ...operator], [member, payment], [member]];
}

function lockVariants({ remark, lockDetails }: SpaceSlot): GridTextVariants {
  const reason = remark.trim();
  const operator = lockDetails?.operatorName;
  const short = { text: reason ? `锁定·${reason}` : '锁定', wrap: 2 };
  return [
    [
      { text: '锁定', rank: 2 },
      { text: `原因：${reason || '未填写锁场原因'}`, wrap: 3, rank: 0 },
      { text: `操作：${operator || '历史记录未登记'}`, rank: 1 },
    ],
    [short, { text: `操作：${operator || '未登记'}` }],
    [short],
  ];
}

/**
 * The first match wins. Free and past slots show their price before anything else is looked at;
 * then shared floor, an occupant, booking details and a lock are tried, and what is left gets the
 * word of its state.
 */
export function cellVariants(slot: SpaceSlot): GridTextVariants {
  const { status, remark, sharedOccupied, occupancyDetails } = slot;
  const price = { text: centsWithUnit(slot.price) };
  if (status === SLOT.free || status === SLOT.past) return [[price]];
  if (sharedOccupied) return sharedOccupiedVariants(sharedOccupied);
  const occupant = slotOccupant(slot);
  if (occupant) return occupantVariants(occupant);
  if (occupancyDetails && (status === SLOT.booked || status === SLOT.pending)) {
    return bookingVariants(occupancyDetails);
  }
  if (status === SLOT.locked) return lockVariants(slot);
  const state = { text: GRID_CELL_STATES[cellState(slot)].text };
  // A play slot gets here only when slotOccupant found no id or no details for it, so the state
  // takes the place of a name.
  if (status === SLOT.play) return [[state, price], [state]];
  return remark ? [[state, { text: remark, wrap: 2 }], [state]] : [[state]];
}

export const cellTexts = (slot: SpaceSlot) => cellVariants(slot)[0]?.map(({ text }) => text) ?? [];

/**
 * The heading follows the slot's own status, not cellState, so a locked slot on shared floor is
 * headed as locked above the shared words.
 */
export function slotInfoText(slot: SpaceSlot): string {
  const state = slot.status in GRID_CELL_STATES ? GRID_CELL_STATES[slot.status as CellState].text : '';
  return [state, ...cellTexts(slot)].join('\n');
}

export const lockText = ({ remark, lockDetails }: SpaceSlot) =>
  `锁定备注：${remark.trim() || '未填写'}\n操作人：${lockDetails?.operatorName || '历史记录未登记'}`;

const TAP_ACTIONS: Partial<Record<number, 'select' | 'pending' | 'detail' | 'unlock'>> = {
  [SLOT.free]: 'select',
  [SLOT.past]: 'select',
  [SLOT.pending]: 'pending',
  [SLOT.booked]: 'detail',
  [SLOT.locked]: 'unlock',
};

export const slotTapAction = (status: number) => TAP_ACTIONS[status] ?? 'info';

/**
 * Stricter than the tap action: a slot whose status is free or past is still refused when it has
 * an occupant or shared floor.
 */
export const isSelectable = (slot: SpaceSlot) =>
  !slotOccupant(slot) && !slot.sharedOccupied && slotTapAction(slot.status) === 'select';

export const vacancyInvite = (
  stadiumId: number,
  stadiumName: string,
  date: string,
  freeCount: number,
): InviteContent => ({
  title: `${stadiumName || '场地'}预订`,
  url: `/v1/platform/share/page/venue/${stadiumId}?stadium_id=${stadiumId}`,
  target: { type: 'venue', id: stadiumId, stadiumId },
  day: date,
  text: `${date} ${stadiumName}还有${formatNumber(freeCount)}个可预约时段，欢迎联系我订场（以下单时为准）。`,
  facts: { kind: 'venue', title: `${stadiumName}场地预订`, when: date, stadiumName, vacancy: freeCount },
});
