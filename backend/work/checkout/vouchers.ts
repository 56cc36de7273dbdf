// Plays the platforms that sell group-buy vouchers. A voucher is worth the order that it is shown for.

import { amountDue, checkPayable, payOrder, type Order, type PaymentType } from '../../core/ledger.ts';
import { Refusal, refuse } from '../../core/refusal.ts';
import { Table } from '../../core/table.ts';

/**
 * `order`, `typeId` and `takenBy` are kept from preparation on, because `settleVoucher` pays from
 * this record alone and may run after the request that prepared it.
 */
interface Verification {
  id: number;
  order: Order;
  code: string;
  platform: string;
  typeId: number;
  /** What was due when it was prepared. */
  amount: number;
  /** `pending`: the platform has been asked to use it up, and has not answered. */
  state: 'prepared' | 'pending' | 'verified' | 'failed';
  /**
   * Empty until a refusal fills it, and then `verificationToWire` sends its text.
   */
  error: string;
  takenBy: number;
}

/**
 * By the channel of the payment type. A channel that is missing here takes no vouchers at all.
 */
const PLATFORMS_OF: Record<string, string[]> = { meituan: ['meituan', 'dianping'], douyin: ['douyin'] };

const verifications = new Table<Verification>('验券记录不存在');
const ofOrder = verifications.index(({ order }) => order.id);
const ofCode = verifications.index(({ code }) => code);

/**
 * While `stalls` is set, `consumeVoucher` stops at `pending`, and the outcome has to come from a
 * separate call of `settleVoucher`.
 */
export const voucherPlatform = { stalls: false };

export const verificationOf = (order: Order): Verification | undefined => ofOrder(order.id)[0];

/**
 * A pending code counts as spent, since the platform may already have used it up.
 */
const isSpent = ({ state }: Verification) => state === 'pending' || state === 'verified';

export function checkNoVoucherUnderWay(order: Order): void {
  if (verificationOf(order)?.state === 'pending') refuse('该订单的团购券正在核销，请先查询核销结果');
}

/** Forgets the order's voucher, unless it is used up or may be. */
export function releaseVoucher(order: Order): void {
  const held = verificationOf(order);
  if (held && !isSpent(held)) verifications.remove(held.id);
}

/**
 * The code itself decides: `12345670` counts as expired, while `12345678` passes until some
 * verification has spent it.
 */
export function checkVoucherCode(code: string): void {
  if (code.length < 8) refuse('券码不存在，请核对后重试');
  if (code.endsWith('0')) refuse('该券已过期');
  if (ofCode(code).some(isSpent)) refuse('该券已被核销');
}

export function prepareVoucher(
  order: Order,
  type: PaymentType,
  { code, platform, takenBy }: Pick<Verification, 'code' | 'platform' | 'takenBy'>,
): Verification {
  if (!PLATFORMS_OF[type.channel]?.includes(platform)) refuse('券的平台与收款方式不一致');
  checkVoucherCode(code);
  releaseVoucher(order);
  const terms = { typeId: type.id, amount: amountDue(order), state: 'prepared', error: '' } as const;
  return verifications.add({ order, code, platform, takenBy, ...terms });
}

/**
 * A refusal, also one from `payOrder`, ends as `failed` on the record and is not thrown. Any other
 * error passes through.
 */
export function settleVoucher(held: Verification, accepted: boolean): void {
  const { order, typeId, code, takenBy } = held;
  try {
    if (!accepted) refuse('平台核销失败，券未扣除');
    payOrder(order, { method: 'desk', typeId, txnNo: code, takenBy });
    held.state = 'verified';
  } catch (error) {
    if (!(error instanceof Refusal)) throw error;
    verifications.update(held, { state: 'failed', error: error.message });
  }
}

/** Asking again answers the same verification. */
export function consumeVoucher(order: Order, id: number): Verification {
  const held = verificationOf(order);
  if (held?.id !== id) refuse('验券记录已变化，请重新预验');
  if (held.state !== 'prepared') return held;
  checkPayable(order);
  // Prepared at 20000 and now due 18000, the voucher is forgotten, so it must be prepared anew.
  if (held.amount !== amountDue(order)) {
    releaseVoucher(order);
    refuse('订单金额已变化，请重新预验');
  }
  // Several orders may have prepared the same code; the first to consume it wins.
  if (ofCode(held.code).some(isSpent)) refuse('该券已被核销');
  if (voucherPlatform.stalls) held.state = 'pending';
  else settleVoucher(held, true);
  return held;
}

/**
 * Of 9999 the platform pays 8799, rounded from 8799.12.
 */
export const verificationToWire = ({ id, order, platform, state, amount, error }: Verification) => ({
  id,
  platform,
  state,
  title: `${order.title} 团购券`,
  amount,
  platformPaidAmount: platform === 'douyin' ? null : Math.round((amount * 88) / 100),
  error: error || undefined,
});
