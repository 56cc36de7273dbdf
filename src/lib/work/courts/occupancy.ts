// What occupies a slot, and the words for it.
import { formatNumber } from '@/lib/format/number';
import { timeSpanText } from '@/lib/format/time';

import { SLOT, type SharedOccupation, type Space, type SpaceSlot } from './types';

interface Occupant {
  id: number;
  name: string;
  useCount: number;
  totalCount: number;
}

/**
 * `kind` tells the two apart: a coach and sign-ins exist on a schedule, a minimum head count on a
 * play.
 */
export type SlotOccupant =
  | (Occupant & { kind: 'schedule'; coachName: string; signCount: number })
  | (Occupant & { kind: 'play'; minUseCount: number });

/**
 * A code without an entry does not make a court busy, since spaceBusyReason uses this table as its
 * test too.
 */
export const SLOT_BUSY_TEXT: Partial<Record<number, string>> = {
  2: '已被预订',
  3: '有待支付的预订',
  4: '已锁定',
  5: '课程占用',
  8: '约球预留',
};

export const rangeOf = ({ startMin, endMin }: { startMin: number; endMin: number }) =>
  timeSpanText(startMin, endMin);

/** The courts that are in service, in the order in which they are shown. */
export const shownSpaces = (spaces: readonly Space[]) =>
  spaces.filter(({ status }) => status === 1).sort((a, b) => a.sequence - b.sequence || a.id - b.id);

/**
 * A missing plan id or order number matches nothing, otherwise unrelated slots without one would
 * be joined. Free and locked slots are not matched at all, so each stays its own block.
 */
function sameOccupant(a: SpaceSlot, b: SpaceSlot): boolean {
  if (a.status !== b.status) return false;
  if (a.status === SLOT.lesson || a.status === SLOT.play) {
    return !!a.scheduleId && a.scheduleId === b.scheduleId;
  }
  const orderNo = a.occupancyDetails?.orderNo;
  return (
    (a.status === SLOT.booked || a.status === SLOT.pending) &&
    !!orderNo &&
    orderNo === b.occupancyDetails?.orderNo
  );
}

/** Joins one court's back-to-back slots of one occupation. A block keeps the id and price of its first slot. */
export function mergeOccupied(slots: readonly SpaceSlot[]): SpaceSlot[] {
  const blocks: SpaceSlot[] = [];
  // Each slot is compared with the last block alone, so the order by start is required. Slots
  // 540–600 and 600–660 of one order become 540–660; a gap between them starts a new block.
  for (const slot of [...slots].sort((a, b) => a.startMin - b.startMin || a.endMin - b.endMin)) {
    const last = blocks.at(-1);
    if (last?.endMin === slot.startMin && sameOccupant(last, slot)) {
      // Writes a new object, so the caller's slot keeps its own end.
      blocks[blocks.length - 1] = { ...last, endMin: slot.endMin };
    } else {
      blocks.push(slot);
    }
  }
  return blocks;
}

/**
 * Goes by the id and details, not by the status. Schedule details win when both kinds are present,
 * and an id without details gives null.
 */
export function slotOccupant({
  scheduleId: id,
  scheduleDetails,
  playDetails,
}: SpaceSlot): SlotOccupant | null {
  if (!id) return null;
  if (scheduleDetails) return { kind: 'schedule', id, ...scheduleDetails };
  return playDetails && { kind: 'play', id, ...playDetails };
}

export const sharedOccupiedText = (other: SharedOccupation) =>
  `共用场地：${other.spaceName} ${rangeOf(other)} ${other.reason}。\n` +
  `这两块是同一片场地，这个时段不能再订、再锁；要用请先处理「${other.spaceName}」上的占用。`;

export function occupantRows(
  occupant: SlotOccupant,
  where: { spaceName: string; date: string; startMin: number; endMin: number },
): { k: string; v: string }[] {
  const people = (count: number) => `${formatNumber(count)} 人`;
  const place = [
    { k: '场地', v: where.spaceName },
    { k: '占用时段', v: `${where.date} ${rangeOf(where)}` },
  ];
  const enrolled = {
    k: '报名人数',
    v: `${formatNumber(occupant.useCount)} / ${people(occupant.totalCount)}`,
  };
  if (occupant.kind === 'play') {
    const least = occupant.minUseCount > 0 ? [{ k: '成团人数', v: people(occupant.minUseCount) }] : [];
    return [{ k: '约球名称', v: occupant.name }, ...place, enrolled, ...least];
  }
  return [
    { k: '教学计划', v: occupant.name },
    ...place,
    { k: '教练', v: occupant.coachName.trim() || '待定' },
    enrolled,
    { k: '已签到', v: people(occupant.signCount) },
  ];
}

/** Why a court cannot be had at that time; empty when it can. `ignoredPlanId` is the plan that is being moved. */
export function spaceBusyReason(
  slots: readonly SpaceSlot[],
  spaceId: number,
  startMin: number,
  endMin: number,
  ignoredPlanId?: number | null,
): string {
  // An empty or reversed range also gives '', so the result does not prove that the range is
  // valid.
  if (endMin <= startMin) return '';
  // The status is tested too, because a play keeps its id in the same scheduleId field and could
  // have the same number.
  const isOwn = (block: SpaceSlot) =>
    !!ignoredPlanId && block.status === SLOT.lesson && block.scheduleId === ignoredPlanId;
  // Ranges that merely touch do not clash: a block 540–600 leaves 600–660 open. Merging first
  // makes the text name the whole occupation, such as 540–660, even when only its second hour
  // overlaps.
  const block = mergeOccupied(slots.filter((slot) => slot.spaceId === spaceId)).find(
    (each) => each.startMin < endMin && each.endMin > startMin && SLOT_BUSY_TEXT[each.status] && !isOwn(each),
  );
  if (!block) return '';
  if (block.sharedOccupied) return `${rangeOf(block)} 共用场地「${block.sharedOccupied.spaceName}」已占用`;
  const occupant = slotOccupant(block);
  return `${rangeOf(block)} ${occupant ? `${occupant.name}占用` : SLOT_BUSY_TEXT[block.status]}`;
}
