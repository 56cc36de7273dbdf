// The desk's bookings and locks: what is sent, what a quote says, and how it ends.
import { formatNumber } from '@/lib/format/number';
import { sendOnce } from '@/lib/http/sendOnce';
import { ORDER } from '@/lib/orders/types';
import { ITEM_TYPE } from '@/lib/work/cards/labels';
import * as businessApi from '@/lib/work/facades/businessApi';
import { bareCents, formatCents } from '@/lib/work/kit/money';
import type { MemberOption } from '@/lib/work/members/types';

import type { LockBody, QuoteBody } from './api';
import { batchDates, batchPayload, type SpaceBatch } from './batch';
import { spaceBusyReason } from './occupancy';
import { cellKey, selectionSpaceName, slotKey, type SpaceSelection } from './selection';
import { SLOT, type LockBatchResult, type SpaceBooking, type SpaceQuote, type SpaceSlot } from './types';

export interface BookingDraft {
  memberId: number;
  batch: SpaceBatch;
  /** Pays a batch; without one, its orders wait to be collected. */
  cardId?: number;
  arrivalPay: boolean;
  remark: string;
}

export function memberText({ realName, nickname, phone }: MemberOption): string {
  const name = realName || nickname || phone;
  return phone && phone !== name ? `${name} · ${phone}` : name;
}

export const quoteBody = (
  { slots }: SpaceSelection,
  { memberId, batch, cardId }: Pick<BookingDraft, 'memberId' | 'batch' | 'cardId'>,
): QuoteBody => ({
  ...batchPayload(batch),
  slots: slots.map(({ spaceId, startMin }) => ({ spaceId, startMin })),
  memberId,
  payMethod: cardId ? 'card' : 'cash',
  cardId,
});

function chargeText({ itemType, consumeWorth, consumeCount }: SpaceQuote): string {
  if (itemType === ITEM_TYPE.amount) return `扣卡 ${formatCents(consumeWorth)}`;
  return itemType === ITEM_TYPE.days ? '期限卡有效期内不另扣' : `扣 ${formatNumber(consumeCount)} 次`;
}

const dueText = ({ cashAmount, amount }: SpaceQuote) =>
  `应收 ${formatCents(cashAmount)}${amount === cashAmount ? '' : `（原价 ${formatCents(amount)}）`}`;

const extentText = (days: number, slots: number) =>
  `共 ${formatNumber(days)} 天 ${formatNumber(slots)} 个时段`;

export const quoteText = (quote: SpaceQuote, byCard: boolean) =>
  `${extentText(quote.dayCount, quote.slotCount)} · ${byCard ? chargeText(quote) : dueText(quote)}`;

/** The selected slots as they stand now on that day. */
async function readAgain({ stadiumId, slots }: SpaceSelection, day: string) {
  const keys = slots.map(cellKey);
  return (await businessApi.spaceAvailability(stadiumId, day)).filter((slot) => keys.includes(cellKey(slot)));
}

/** The booking as its lost reply would have told it, if the member now holds the slots. */
async function findBooking(
  selection: SpaceSelection,
  { memberId, batch }: BookingDraft,
): Promise<SpaceBooking | false> {
  const dates = batch.multiple ? batchDates(batch) : [selection.day];
  const [slot] = await readAgain(selection, dates[0] ?? '');
  const holder = slot?.id && (await businessApi.resourceDetail(slot.id)).order;
  if (!holder) return false;
  const { order, resources, batchPendingCashAmount } = await businessApi.spaceOrder(holder.id);
  if (order.memberId !== memberId || resources.length !== selection.slots.length) return false;
  return {
    dates,
    booked: dates.length * resources.length,
    paid: order.status === ORDER.paid,
    orders: [order],
    cashAmount: batch.multiple ? batchPendingCashAmount : order.cashAmount,
  };
}

export function sendBooking(selection: SpaceSelection, draft: BookingDraft): Promise<SpaceBooking> {
  const { memberId, arrivalPay } = draft;
  const remark = draft.remark.trim() || undefined;
  const request = () =>
    draft.batch.multiple
      ? businessApi.bookSpacesBatch({ ...quoteBody(selection, draft), remark })
      : businessApi.bookSpaces({
          resourceIds: selection.slots.map(slotKey),
          memberId,
          payMethod: 'cash',
          arrivalPay,
          remark,
        });
  return sendOnce(request, () => findBooking(selection, draft));
}

type BookingEnd =
  | { payOrderId: number }
  | { title: string; message: string; /** Offers the way to the booking records. */ toCollect?: boolean };

export function bookingEnd(booking: SpaceBooking, draft: BookingDraft, canCollect: boolean): BookingEnd {
  const due = bareCents(booking.cashAmount);
  if (!draft.batch.multiple) {
    const [order] = booking.orders;
    if (draft.arrivalPay) {
      return { title: '占场成功', message: `到店应收 ¥${due}，客户到店后在订场记录或场地资源页收款。` };
    }
    return order ? { payOrderId: order.id } : { title: '预定成功', message: '' };
  }
  const title = '批量预定成功';
  const summary = extentText(booking.dates.length, booking.booked);
  if (booking.paid) return { title, message: draft.cardId ? `已扣卡，${summary}` : summary };
  const pending = booking.orders.find(({ status }) => status === ORDER.unpaid);
  if (pending && canCollect) return { payOrderId: pending.id };
  return {
    title,
    message: `${summary}，每天生成一笔待支付订单，合计应收 ¥${due}。请到「订场记录」收款。`,
    toCollect: true,
  };
}

export const lockBody = (selection: SpaceSelection, remark: string): LockBody => ({
  slots: selection.slots.map(({ spaceId, startMin, endMin }) => ({
    spaceId,
    startMin,
    endMin,
    spaceName: selectionSpaceName(selection, spaceId),
  })),
  remark: remark.trim(),
});

const areLockedAs = (slots: SpaceSlot[], body: LockBody) =>
  slots.length > 0 && slots.every(({ status, remark }) => status === SLOT.locked && remark === body.remark);

export const sendLock = (selection: SpaceSelection, body: LockBody) =>
  sendOnce(
    () => businessApi.lockSpaces({ date: selection.day, ...body }),
    async () => areLockedAs(await readAgain(selection, selection.day), body),
  );

/** The weekly lock as its lost reply would have told it, if any of its days is locked now. */
async function findLocks(
  selection: SpaceSelection,
  dates: string[],
  body: LockBody,
): Promise<LockBatchResult | false> {
  const found: LockBatchResult = { dates, locked: [], results: [] };
  for (const date of dates) {
    const slots = await readAgain(selection, date);
    if (areLockedAs(slots, body)) found.locked.push(...slots);
    else found.results.push({ date, error: obstacleIn(selection, slots) });
  }
  return found.locked.length > 0 && found;
}

function obstacleIn(selection: SpaceSelection, slots: SpaceSlot[]): string {
  for (const { spaceId, startMin, endMin } of selection.slots) {
    const reason = spaceBusyReason(slots, spaceId, startMin, endMin);
    if (reason) return `${selectionSpaceName(selection, spaceId)} ${reason}`;
  }
  return '时段已过或不可用';
}

export const sendWeeklyLock = (selection: SpaceSelection, batch: SpaceBatch, body: LockBody) =>
  sendOnce(
    () => businessApi.lockSpacesBatch({ ...batchPayload(batch), ...body }),
    () => findLocks(selection, batchDates(batch), body),
  );
