// Courts, their slots and their lights. Money is in cents, times of day in minutes since midnight.
import {
  list,
  num,
  numberOrNull,
  optionalFlag,
  positiveOrNull,
  record,
  recordOrNull,
  records,
  strictFlag,
  text,
  texts,
  type Raw,
} from '@/lib/read/fields';

export const SLOT = {
  free: 1,
  booked: 2,
  pending: 3,
  locked: 4,
  lesson: 5,
  past: 6,
  unpriced: 7,
  play: 8,
} as const;

export type Space = ReturnType<typeof parseSpace>;

export const parseSpace = (raw: Raw) => ({
  id: num(raw.id),
  name: text(raw.name),
  /** 1 while it is in service. */
  status: num(raw.status),
  sequence: num(raw.sequence),
  stadiumId: num(raw.stadiumId),
});

export type SharedOccupation = NonNullable<SpaceSlot['sharedOccupied']>;

export type SpaceSlot = ReturnType<typeof parseSpaceSlot>;

export const parseSpaceSlot = (raw: Raw) => ({
  id: positiveOrNull(raw.id),
  spaceId: num(raw.spaceId),
  startMin: num(raw.startMin),
  endMin: num(raw.endMin),
  price: num(raw.price),
  status: num(raw.status),
  remark: text(raw.remark),
  lockDetails: recordOrNull(raw.lockDetails, (lock) => ({ operatorName: text(lock.operatorName) })),
  occupancyDetails: recordOrNull(raw.occupancyDetails, (booking) => ({
    memberName: text(booking.memberName),
    paymentMethod: text(booking.paymentMethod),
    operatorName: text(booking.operatorName),
    orderNo: text(booking.orderNo),
  })),
  /** Of a teaching plan or of a play: the details say which. */
  scheduleId: positiveOrNull(raw.scheduleId),
  scheduleDetails: recordOrNull(raw.scheduleDetails, (plan) => ({
    name: text(plan.name),
    coachName: text(plan.coachName),
    useCount: num(plan.useCount),
    totalCount: num(plan.totalCount),
    signCount: num(plan.signCount),
  })),
  playDetails: recordOrNull(raw.playDetails, (play) => ({
    name: text(play.name),
    useCount: num(play.useCount),
    totalCount: num(play.totalCount),
    minUseCount: num(play.minUseCount),
  })),
  /** What occupies the other court on the same floor. */
  sharedOccupied: recordOrNull(raw.sharedOccupied, (other) => ({
    spaceName: text(other.spaceName),
    startMin: num(other.startMin),
    endMin: num(other.endMin),
    reason: text(other.reason),
  })),
});

export type SpaceResourceDetail = ReturnType<typeof parseResourceDetail>;

export const parseResourceDetail = (raw: Raw) => ({
  order: recordOrNull(raw.order, (order) => ({
    id: num(order.id),
    status: num(order.status),
    cashAmount: num(order.cashAmount),
  })),
  member: recordOrNull(raw.member, (member) => ({ name: text(member.name), phone: text(member.phone) })),
  canCancel: strictFlag(raw.canCancel),
  resource: { date: text(record(raw.resource).date), stadiumId: num(record(raw.resource).stadiumId) },
  /** The slots of the same order. */
  relatedResources: records(raw.relatedResources).map((slot) => ({
    id: num(slot.id),
    spaceName: text(slot.spaceName),
    date: text(slot.date),
    timeText: text(slot.timeText),
    price: num(slot.price),
  })),
});

export type SpacePaymentCard = ReturnType<typeof parseSpacePaymentCard>;

export const parseSpacePaymentCard = (raw: Raw) => ({
  id: num(raw.id),
  name: text(raw.name),
  itemType: num(raw.itemType),
  /** Uses, cents or days, by the item type. */
  surplusWorth: num(raw.surplusWorth),
  awaitedWorth: num(raw.awaitedWorth),
});

export type LockBatchResult = ReturnType<typeof parseLockBatchResult>;

export const parseLockBatchResult = (raw: Raw) => ({
  dates: texts(raw.dates),
  locked: list(raw.locked),
  results: records(raw.results).map((day) => ({ date: text(day.date), error: text(day.error) })),
});

export type SpaceBooking = ReturnType<typeof parseSpaceBooking>;

/** A single booking answers only with its orders and their sum. */
export const parseSpaceBooking = (raw: Raw) => ({
  dates: texts(raw.dates),
  booked: num(raw.booked),
  paid: strictFlag(raw.paid),
  orders: records(raw.orders).map((order) => ({ id: num(order.id), status: num(order.status) })),
  cashAmount: num(raw.cashAmount),
});

export type SpaceQuote = ReturnType<typeof parseSpaceQuote>;

export const parseSpaceQuote = (raw: Raw) => ({
  dayCount: num(raw.dayCount),
  slotCount: num(raw.slotCount),
  itemType: num(raw.itemType),
  consumeWorth: num(raw.consumeWorth),
  consumeCount: num(raw.consumeCount),
  cashAmount: num(raw.cashAmount),
  amount: num(raw.amount),
});

export type SpaceLight = ReturnType<typeof parseSpaceLight>;

export const parseSpaceLight = (raw: Raw) => ({
  id: num(raw.id),
  name: text(raw.name),
  deviceSn: text(raw.deviceSn),
  stadiumId: numberOrNull(raw.stadiumId),
  spaceId: positiveOrNull(raw.spaceId),
  sort: num(raw.sort),
  /** 1 while it is switched on. */
  switchStatus: num(raw.switchStatus),
  /** When its countdown ends, in Unix seconds; 0 without one. */
  stopTime: num(raw.stopTime),
  updatedAt: text(raw.updatedAt),
});

export type LightReceipt = ReturnType<typeof parseLightReceipt>;

/** Not confirmed: the command went out, and the device has yet to answer. */
export const parseLightReceipt = (raw: Raw) => ({ confirmed: optionalFlag(raw.confirmed) ?? true });
