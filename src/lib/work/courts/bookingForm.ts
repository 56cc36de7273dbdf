// The desk's bookings and locks: what is sent, what a quote says, and how it ends.
import { formatNumber } from '@/lib/format/number';
import { ORDER } from '@/lib/orders/types';
import { ITEM_TYPE } from '@/lib/work/cards/labels';
import * as businessApi from '@/lib/work/facades/businessApi';
import { bareCents, formatCents } from '@/lib/work/kit/money';
import type { MemberOption } from '@/lib/work/members/types';

import type { LockBody, QuoteBody } from './api';
import { batchPayload, type SpaceBatch } from './batch';
import { selectionSpaceName, slotKey, type SpaceSelection } from './selection';
import type { SpaceBooking, SpaceQuote } from './types';

/**
 * `batch.multiple` decides which fields count: sendBooking uses cardId only for a batch and
 * arrivalPay only for a single booking.
 */
export interface BookingDraft {
  memberId: number;
  batch: SpaceBatch;
  /** The card that pays the batch. Without one, its orders are paid later. */
  cardId?: number;
  arrivalPay: boolean;
  remark: string;
}

/**
 * The phone is added only when it is not already standing in for a missing name.
 */
export function memberText({ realName, nickname, phone }: MemberOption): string {
  const name = realName || nickname || phone;
  return phone && phone !== name ? `${name} · ${phone}` : name;
}

/**
 * Serves both the quote and the batch booking, so that what is booked has the same slots, range
 * and card as what was priced. Slots go by court and start minute because one choice is repeated
 * on many dates.
 */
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

/**
 * An item type that is neither an amount nor days is charged by count.
 */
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

/**
 * A single booking names its resources by slotKey and is sent as cash, even if the draft holds a
 * card. A blank remark is left out of both requests.
 */
export function sendBooking(selection: SpaceSelection, draft: BookingDraft): Promise<SpaceBooking> {
  const { memberId, arrivalPay } = draft;
  const remark = draft.remark.trim() || undefined;
  if (draft.batch.multiple) return businessApi.bookSpacesBatch({ ...quoteBody(selection, draft), remark });
  const resourceIds = selection.slots.map(slotKey);
  return businessApi.bookSpaces({ resourceIds, memberId, payMethod: 'cash', arrivalPay, remark });
}

type BookingEnd =
  | { payOrderId: number }
  | { title: string; message: string; /** Offers the way to the booking records. */ toCollect?: boolean };

/**
 * Picks between opening a payment and showing a message.
 */
export function bookingEnd(booking: SpaceBooking, draft: BookingDraft, canCollect: boolean): BookingEnd {
  const due = bareCents(booking.cashAmount);
  if (!draft.batch.multiple) {
    const [order] = booking.orders;
    // Comes before the look at the order: with payment on arrival nothing is collected now, even
    // though the reply may hold an order.
    if (draft.arrivalPay) {
      return { title: '占场成功', message: `到店应收 ¥${due}，客户到店后在订场记录或场地资源页收款。` };
    }
    return order ? { payOrderId: order.id } : { title: '预定成功', message: '' };
  }
  const title = '批量预定成功';
  const summary = extentText(booking.dates.length, booking.booked);
  if (booking.paid) return { title, message: draft.cardId ? `已扣卡，${summary}` : summary };
  // Each date has its own order, so only the first unpaid one can be opened here. Without the
  // right to collect, or without such an order, the message gives the total and points to the
  // records.
  const pending = booking.orders.find(({ status }) => status === ORDER.unpaid);
  if (pending && canCollect) return { payOrderId: pending.id };
  return {
    title,
    message: `${summary}，每天生成一笔待支付订单，合计应收 ¥${due}。请到「订场记录」收款。`,
    toCollect: true,
  };
}

/**
 * Court names and end minutes are sent along, unlike in quoteBody.
 */
export const lockBody = (selection: SpaceSelection, remark: string): LockBody => ({
  slots: selection.slots.map(({ spaceId, startMin, endMin }) => ({
    spaceId,
    startMin,
    endMin,
    spaceName: selectionSpaceName(selection, spaceId),
  })),
  remark: remark.trim(),
});
