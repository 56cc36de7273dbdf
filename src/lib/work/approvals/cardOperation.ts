// An application to change a card or a member's number, as the two lists send it.
// Quantities are in the card's own unit and money is in cents; a missing number is null, a missing text empty.
import { joined } from '@/lib/format/text';
import {
  firstText,
  list,
  num,
  numberOrNull,
  numbers,
  record,
  strictFlag,
  text,
  texts,
  type Raw,
} from '@/lib/read/fields';
import { sentMoment } from '@/lib/work/kit/dates';

export const RECORD_TYPES = [
  { key: 'change_phone', label: '修改手机号码', short: '改手机号' },
  { key: 'extension', label: '延期记录', short: '延期' },
  { key: 'paid_extension', label: '付费延期记录', short: '付费延期' },
  { key: 'limit', label: '卡限定记录', short: '限定' },
  { key: 'statistics', label: '修改统计记录', short: '修改统计' },
  { key: 'transfer', label: '转卡记录', short: '转卡' },
  { key: 'refund', label: '退卡记录', short: '退卡' },
  { key: 'cancellation', label: '注销记录', short: '注销' },
  { key: 'leveling', label: '调平记录', short: '调平' },
] as const;

export type RecordType = (typeof RECORD_TYPES)[number]['key'];

export const RECORD_TYPE_SHORT: Partial<Record<string, string>> = Object.fromEntries(
  RECORD_TYPES.map(({ key, short }) => [key, short]),
);

export const RECORD_STATUS = { pending: 1, approved: 2, refused: 3 } as const;

export const isRecordType = (value: unknown): value is RecordType =>
  RECORD_TYPES.some(({ key }) => key === value);

const trimmed = (value: unknown) => text(value).trim();

export type OperationSide = ReturnType<typeof parseSide>;

/** The limits or the attributions of a card, before or after. */
function parseSide(sent: unknown, sentLabels: unknown, stadiumNames: unknown) {
  const raw = record(sent);
  const labels = record(sentLabels);
  const named = (nameKey: string, idKey = nameKey) => ({
    id: numberOrNull(raw[idKey]),
    name: trimmed(labels[nameKey]),
  });
  return {
    daily: numberOrNull(raw.daily),
    weekly: numberOrNull(raw.weekly),
    monthly: numberOrNull(raw.monthly),
    /** Where the card may be used; empty for everywhere. */
    stadiumIds: numbers(raw.stadium),
    stadiumNames: Array.isArray(stadiumNames) ? texts(stadiumNames) : null,
    isNew: numberOrNull(raw.isNew),
    credit: {
      stadium: named('stadium', 'stadiumId'),
      statsStadium: named('statsStadium'),
      salesOrigin: named('salesOrigin'),
      advisor: named('advisor', 'advisorId'),
      statsAdvisor: named('statsAdvisor'),
      coach: named('coach', 'coachId'),
      statsCoach: named('statsCoach'),
    },
  };
}

function payeeOf(raw: Raw): string {
  const bank = record(raw.bankInfo);
  return joined([
    trimmed(bank.accountName) || trimmed(raw.recipientName),
    trimmed(bank.phone) || trimmed(raw.recipientPhone),
    trimmed(bank.bankName) || trimmed(raw.recipientBank),
    trimmed(bank.bankBranch),
    trimmed(bank.bankAccount) || trimmed(raw.recipientAccount),
  ]);
}

const parseManagerReview = (raw: Raw) =>
  Object.keys(raw).length === 0
    ? null
    : { by: firstText(raw.byName, raw.by), at: Math.max(0, num(raw.at)) || '', remark: text(raw.remark) };

export type OperationPayload = ReturnType<typeof parseOperationPayload>;

function parseOperationPayload(raw: Raw) {
  const snapshot = record(raw.sourceCardSnapshot);
  return {
    itemType: numberOrNull(raw.sourceCardItemType) ?? num(snapshot.itemType),
    sourceCardCategory: numberOrNull(raw.sourceCardCategory),
    /** The card as it stood at the application. */
    snapshot: {
      category: num(snapshot.category),
      worth: numberOrNull(snapshot.worth),
      surplusWorth: numberOrNull(snapshot.surplusWorth),
      surplusAmount: numberOrNull(snapshot.surplusAmount),
      salesAmount: numberOrNull(snapshot.salesAmount),
    },
    originalWorth: numberOrNull(raw.originalWorth),
    originalAmount: numberOrNull(raw.originalAmount),
    worth: numberOrNull(raw.worth),
    handlingFee: numberOrNull(raw.handlingFee),

    originalExpiredAt: sentMoment(raw.originalExpiredAt),
    expiredAt: sentMoment(raw.expiredAt),
    extensionDays: text(raw.extensionDays),
    /** The extension is paid for out of the card itself. */
    chargesCard: num(raw.paidType) === 2,
    paidWorth: numberOrNull(raw.paidWorth),
    paidAmount: numberOrNull(raw.paidAmount),
    periodRuleName: text(raw.periodRuleName),

    before: parseSide(raw.original, raw.originalLabels, raw.originalStadiumNames),
    after: parseSide(raw.new, raw.newLabels, raw.newStadiumNames),

    toMemberId: numberOrNull(raw.toMemberId),
    toMember: joined([trimmed(raw.toMemberName), trimmed(raw.toMemberPhone)], ' '),
    targetCardName: text(raw.targetCardName),
    newCardId: text(raw.newCardId),
    targetItemType: numberOrNull(raw.targetItemType),
    targetCategory: num(raw.targetCategory),
    amount: numberOrNull(raw.amount),

    refundWorth: numberOrNull(raw.originalWorth) ?? numberOrNull(raw.refundWorth),
    refundAmount: numberOrNull(raw.refundAmount),
    refundableBalance: numberOrNull(raw.refundableBalance),
    extraRefundAmount: num(raw.extraRefundAmount),
    refundPath: text(raw.refundPath),
    refundRoute: text(raw.refundRoute),
    refundKind: text(raw.refundKind),
    payee: payeeOf(raw),
    /** The first of a refund's two reviews, once it is done. */
    managerReview: parseManagerReview(record(raw.managerReview)),

    originalSurplusWorth: numberOrNull(raw.originalSurplusWorth),
    surplusWorth: numberOrNull(raw.surplusWorth),
    originalSurplusAmount: numberOrNull(raw.originalSurplusAmount),
    surplusAmount: numberOrNull(raw.surplusAmount),
  };
}

const parseAttachments = (value: unknown) =>
  list(value).map((entry) => ({ name: text(record(entry).name), url: firstText(entry, record(entry).url) }));

export type CardOperationRecord = ReturnType<typeof parseCardOperation>;

export const parseCardOperation = (raw: Raw) => ({
  /** Unique within its own list only. */
  id: num(raw.id),
  /** It came from the list of phone changes. */
  _phoneOperation: false,
  type: text(raw.type),
  status: num(raw.status),
  cardId: numberOrNull(raw.cardId),
  cardName: text(raw.cardName),
  memberId: numberOrNull(raw.memberId),
  memberRealName: trimmed(raw.memberRealName),
  memberName: trimmed(raw.memberName),
  memberPhone: text(raw.memberPhone),
  oldPhone: text(raw.oldPhone),
  newPhone: text(raw.newPhone),
  stadiumName: text(raw.stadiumName),
  remark: trimmed(raw.remark),
  auditRemark: trimmed(raw.auditRemark),
  appliedByName: text(raw.appliedByName),
  reviewedByName: text(raw.reviewedByName),
  createdAt: sentMoment(raw.createdAt),
  reviewedAt: sentMoment(raw.reviewedAt),
  attachments: parseAttachments(record(raw.payload).attachment),
  payload: parseOperationPayload(record(raw.payload)),
  /** Of a phone change: the wallet stays with the old number. */
  hasWalletMoney: strictFlag(raw.hasWalletMoney),
});

export const parsePhoneOperation = (raw: Raw): CardOperationRecord => ({
  ...parseCardOperation(raw),
  _phoneOperation: true,
  type: 'change_phone',
  attachments: parseAttachments(raw.attachment),
});
