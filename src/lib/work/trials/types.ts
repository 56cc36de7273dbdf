// Money is in cents, times of day are minutes since midnight.
import {
  idOrNull,
  num,
  numberOrNull,
  record,
  recordOrNull,
  records,
  strictFlag,
  text,
  texts,
  trueOrOneFlag,
  type Raw,
} from '@/lib/read/fields';
import { isOnlineChannel, isVoucherChannel } from '@/lib/work/checkout/channels';
import { parsePaymentType } from '@/lib/work/checkout/types';

/**
 * `as const` keeps the literal numbers in the type, so comparisons with them stay exact.
 */
export const TRIAL_STATUS = { booked: 1, completed: 2, canceled: 3 } as const;

/**
 * The record types are inferred from the parsers below. A field added or changed in a parser
 * changes its type everywhere, with no second declaration to keep in step.
 */
export type TrialRecord = ReturnType<typeof parseTrial>;
export type TrialLog = ReturnType<typeof parseTrialLog>;
export type TrialCashier = ReturnType<typeof parseCashier>;
export type BookedTrial = ReturnType<typeof parseBookedTrial>;

/**
 * The mode steers what follows a booking: "wechat" opens the payment code, and "external" is held
 * back while its voucher platform is unavailable.
 */
export type SettleMode = 'free' | 'store' | 'wechat' | 'external';
export type TrialSegment = 'full' | 'first' | 'second';
export type FeedbackField = 'coachFeedback' | 'internalFeedback';

export interface StaffOption {
  id: number;
  name: string;
}

/**
 * Apart from `markFailed`, the keys must be named as in `TrialRecord`, because `shows` in
 * sending.ts looks them up there by name. Leave an unchanged key out instead of setting it to
 * undefined, since a key that is present gets compared.
 */
export interface TrialPatch extends Partial<Record<FeedbackField | 'remark' | 'coachName', string>> {
  status?: number;
  /**
   * Can only be set, not taken back: the type allows true or nothing. It shows up in the record as
   * `manualFailed`.
   */
  markFailed?: true;
  coachId?: number;
  advisorId?: number;
}

/**
 * Only `mode` is required. For a voucher, `externalVerification` and `externalCode` are also what
 * the preview is asked with.
 */
export interface TrialSettlement {
  mode: SettleMode;
  paymentTypeId?: number | null;
  sellerId?: number;
  received?: true;
  externalPlatform?: string;
  externalCode?: string;
  /** Staff have checked the code by hand. */
  verified?: boolean;
  externalVerification?: string;
  /**
   * Comes from `parseVoucherPreview` and is added just before sending, so the form itself does not
   * fill it.
   */
  previewProductId?: unknown;
}

const parseTrialLog = (raw: Raw) => ({
  id: text(raw.id),
  createdAt: text(raw.createdAt),
  staffName: text(raw.staffName),
  action: text(raw.action),
  actionText: text(raw.actionText),
  summary: text(raw.summary),
  remark: text(raw.remark),
});

/**
 * Missing ids and minutes become null, which the rules depend on: a null `enrollmentId` means off
 * the roll, and a null `startMin` means no time, unlike 0. Dates stay text here and are read where
 * they are shown.
 */
export const parseTrial = (raw: Raw) => ({
  id: num(raw.id),
  status: num(raw.status),
  /** What the screens show: it adds "converted" and "failed" to the three statuses. */
  lifecycle: text(raw.lifecycle),
  isConverted: trueOrOneFlag(raw.isConverted),
  manualFailed: trueOrOneFlag(raw.manualFailed),
  memberId: idOrNull(raw.memberId),
  trialNickname: text(raw.trialNickname),
  trialPhone: text(raw.trialPhone),
  scheduleId: idOrNull(raw.scheduleId),
  scheduleName: text(raw.scheduleName),
  courseName: text(raw.courseName),
  scheduleDate: text(raw.scheduleDate),
  startMin: numberOrNull(raw.startMin),
  endMin: numberOrNull(raw.endMin),
  appointAt: text(raw.appointAt),
  stadiumName: text(raw.stadiumName),
  spaceName: text(raw.spaceName),
  coachId: idOrNull(raw.coachId),
  coachName: text(raw.coachName),
  advisorId: idOrNull(raw.advisorId),
  advisorName: text(raw.advisorName),
  /** Null while it is not on the plan's roll. */
  enrollmentId: idOrNull(raw.enrollmentId),
  signStatus: numberOrNull(raw.signStatus),
  isSecond: trueOrOneFlag(raw.isSecond),
  trialSegment: text(raw.trialSegment),
  remark: text(raw.remark),
  experiencePrice: num(raw.experiencePrice),
  settlementMode: text(raw.settlementMode),
  settlementOrderStatus: num(raw.settlementOrderStatus),
  voucherCode: text(raw.voucherCode),
  externalPlatform: text(raw.externalPlatform),
  externalCode: text(raw.externalCode),
  attachments: texts(raw.attachments),
  coachFeedback: text(raw.coachFeedback),
  internalFeedback: text(raw.internalFeedback),
  feedbackAt: text(raw.feedbackAt),
  createdAt: text(raw.createdAt),
  completedAt: text(raw.completedAt),
  channelName: text(raw.channelName),
  inviterName: text(raw.inviterName),
  /** Only a trial that was asked for by its id carries them. */
  logs: records(raw.logs).map(parseTrialLog),
});

/**
 * Digs the code out of a reply that may be wrapped once, twice or not at all. Both `{ prepay: {
 * clientParams: { code_url: ' abc ' } } }` and `{ codeUrl: 'abc' }` give "abc". Anything that is
 * not a string gives an empty text, which callers take as "no code yet".
 */
export function paymentQrText(payment: unknown): string {
  const outer = record(payment);
  // `??` moves on only from null or undefined. A `prepay` that is present but holds no code
  // therefore hides the other places.
  const prepay = record(outer.prepay ?? outer.providerPrepayPayload ?? outer);
  const params = record(prepay.clientParams ?? prepay);
  const code = params.code_url ?? params.codeUrl;
  return typeof code === 'string' ? code.trim() : '';
}

/**
 * `order` may be null, so readers must allow for a trial without one. With exactly one entry in
 * `channels`, the cashier hook can ask for a code without a choice by the user.
 */
export const parseCashier = (raw: Raw) => ({
  order: recordOrNull(raw.order, (order) => ({ status: num(order.status), amount: num(order.amount) })),
  qrText: paymentQrText(raw.payment),
  /** The store's WeChat accounts. */
  channels: records(raw.channels).map(({ id, name }) => ({ id: num(id), name: text(name) })),
  unavailableReason: text(raw.unavailableReason),
});

/**
 * The filter runs after the parsing because it tests the parsed `channel`. The voucher flags are
 * read more strictly than `wechatReady`, which takes any truthy value.
 */
export const parsePaymentOptions = (raw: Raw) => ({
  /** The offline ones only. */
  paymentTypes: records(raw.paymentTypes)
    .map(parsePaymentType)
    .filter(({ channel }) => !isOnlineChannel(channel) && !isVoucherChannel(channel)),
  wechatReady: Boolean(raw.wechatReady),
  douyinReady: strictFlag(raw.douyinReady),
  meituanReady: strictFlag(raw.meituanReady),
});

/**
 * A null amount must stay apart from 0: the confirmation says that the platform gave no amount for
 * null, but prints 0 as a price.
 */
export const parseVoucherPreview = (raw: Raw) => ({
  title: text(raw.title),
  amount: numberOrNull(raw.amount),
  /** Not used by the app, but sent back unchanged. */
  productId: raw.productId,
});

/**
 * Keeps just what the steps after a booking need: the id for links and payment, and the voucher's
 * outcome.
 */
export function parseBookedTrial(raw: Raw) {
  const { externalState, externalError, voucherCode } = record(raw.settlement);
  return {
    id: num(raw.id),
    settlement: {
      externalState: text(externalState),
      externalError: text(externalError),
      voucherCode: text(voucherCode),
    },
  };
}
