/*
 * Normalises raw e-sign replies into fixed shapes, one parser each for templates, contracts and
 * log entries. The exported types are derived from what the parsers return, so a field added to a
 * parser appears in its type without a second edit. Null is kept where the rules in `contracts.ts`
 * and `templates.ts` must tell "not given" from a real value.
 */
import { firstText, num, numberOrNull, oneFlag, text, type Raw } from '@/lib/read/fields';
import { sentMoment } from '@/lib/work/kit/dates';

/** Its switches are 1 for yes and 2 for no; anything else is undecided. */
export const parseTemplate = (raw: Raw) => ({
  id: num(raw.id),
  name: text(raw.name),
  orderType: numberOrNull(raw.orderType),
  summary: text(raw.summary),
  needSign: num(raw.needSign),
  needLogin: num(raw.needLogin),
  needConfirm: num(raw.needConfirm),
  autoGenerate: num(raw.autoGenerate),
  isDefault: num(raw.isDefault),
  status: num(raw.status),
  /** Null for every store. */
  stadiumId: numberOrNull(raw.stadiumId),
  signerType: text(raw.signerType),
  content: text(raw.content),
  createdAt: sentMoment(raw.createdAt),
  updatedAt: sentMoment(raw.updatedAt),
});

export type EsignTemplate = ReturnType<typeof parseTemplate>;

/**
 * Null and undefined both become null, which lets `esignSigned` fall back to dates and the seal
 * image; 0 becomes false and stays a definite answer.
 */
const flagOrNull = (value: unknown) => (value == null ? null : !!value);

/**
 * The customer's date falls back to `signedAt` when `customerSignedAt` yields nothing; the
 * merchant's date has no such substitute.
 */
export const parseContract = (raw: Raw) => ({
  id: num(raw.id),
  title: text(raw.title),
  orderNo: firstText(raw.paymentId, raw.orderId),
  stadiumId: numberOrNull(raw.stadiumId),
  memberId: num(raw.memberId),
  memberName: text(raw.memberName),
  memberPhone: text(raw.memberPhone),
  status: num(raw.status),
  voidReason: text(raw.voidReason),
  pdfStatus: num(raw.pdfStatus),
  customerSigned: flagOrNull(raw.customerSigned),
  customerSignedAt: sentMoment(raw.customerSignedAt) || sentMoment(raw.signedAt),
  merchantSigned: flagOrNull(raw.merchantSigned),
  merchantSignedAt: sentMoment(raw.merchantSignedAt),
  signImage: text(raw.signImage),
  content: text(raw.content),
  /** The token of the customer's signing link. Only staff who may pass the link on get it. */
  publicToken: text(raw.publicToken),
  requiresLogin: oneFlag(raw.needLoginSnapshot),
});

export type EsignContract = ReturnType<typeof parseContract>;

/**
 * `action` stays a raw code here; `esignLogLines` swaps in the label when the log is shown.
 */
export const parseContractLog = (raw: Raw) => ({
  id: num(raw.id),
  action: text(raw.action),
  operator: text(raw.operator),
  remark: text(raw.remark),
  createdAt: sentMoment(raw.createdAt),
});

export type EsignContractLog = ReturnType<typeof parseContractLog>;
