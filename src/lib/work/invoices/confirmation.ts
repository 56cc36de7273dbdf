// What the reviewer enters, and vouches for, to issue an invoice.
import type { PickedMedia } from '@/lib/device/pickMedia';
import { chinaDay } from '@/lib/format/time';
import { serverNow } from '@/lib/http/serverClock';
import { titleMismatchOf, type InvoiceTitleMismatch } from '@/lib/invoice/party';
import { errorText } from '@/lib/load/errorText';
import { record } from '@/lib/read/fields';
import { ATTACHMENT_MAX_BYTES, ATTACHMENT_MAX_MB, base64ImageMime } from '@/lib/work/kit/attachments';

import type { InvoiceConfirmation } from './api';
import type { InvoiceRequest } from './types';

export const INVOICE_IMAGE_QUALITY = 0.85;

export interface ConfirmationDraft {
  invoiceDate: string;
  invoiceNo: string;
  /** A data URL. */
  image: string;
  orderChecked: boolean;
  /**
   * Starts from the request's own title check and may be set later by afterFailure. While it is
   * set, canConfirm waits for titleChecked.
   */
  mismatch: InvoiceTitleMismatch | null;
  titleChecked: boolean;
  quotaWarning: string;
  forced: boolean;
}

/**
 * The date is the day in China, not in UTC: 16:30 UTC on 31 January gives 2025-02-01.
 */
export const newConfirmation = ({ titleCheck }: InvoiceRequest, now = serverNow()): ConfirmationDraft => ({
  invoiceDate: chinaDay(now),
  invoiceNo: '',
  image: '',
  orderChecked: false,
  mismatch: titleCheck.mismatch,
  titleChecked: false,
  quotaWarning: '',
  forced: false,
});

/** Throws words for the user. */
export function invoiceImageOf({ base64 }: Pick<PickedMedia, 'base64'>): string {
  if (!base64) throw new Error('读取图片失败，请重新选择');
  const type = base64ImageMime(base64);
  if (!type) throw new Error('请选择 JPEG、PNG 或 WebP 图片');
  // Four base64 characters carry three bytes, so the size is worked out without decoding. Padding
  // is counted too, which can put the result up to two bytes high.
  if ((base64.length * 3) / 4 > ATTACHMENT_MAX_BYTES) {
    throw new Error(`发票文件不能超过 ${ATTACHMENT_MAX_MB}MB`);
  }
  return `data:${type};base64,${base64}`;
}

/**
 * Each doubt is paired with a tick that lifts it, but an error in the title check has none and
 * blocks the confirmation outright.
 */
export const canConfirm = (request: InvoiceRequest, draft: ConfirmationDraft) =>
  !!draft.image &&
  /^\d{4}-\d{2}-\d{2}$/.test(draft.invoiceDate) &&
  !request.titleCheck.error &&
  (!request.requiresOrderReview || draft.orderChecked) &&
  (!draft.mismatch || draft.titleChecked) &&
  (!draft.quotaWarning || draft.forced);

/**
 * Does not validate, so call it once canConfirm holds. Spreading an empty string, false or null
 * adds no key, which keeps unused options out of the body. The seller is compared with null, so an
 * id of 0 would still be sent.
 */
export const confirmationBody = (
  { sellerId }: InvoiceRequest,
  draft: ConfirmationDraft,
): InvoiceConfirmation => ({
  invoiceUrl: draft.image,
  invoiceDate: draft.invoiceDate,
  ...(draft.invoiceNo.trim() && { invoiceNo: draft.invoiceNo.trim() }),
  ...(sellerId !== null && { sellerId }),
  orderAssociationConfirmed: draft.orderChecked,
  ...(draft.mismatch && draft.titleChecked && { titleConfirmed: true }),
  ...(draft.quotaWarning && draft.forced && { ignoreQuota: true, invoiceRemark: '超月度额度强制开具' }),
});

/** After these two refusals the reviewer can tick a confirmation and try again. Null after any other failure. */
export function afterFailure(error: unknown): Partial<ConfirmationDraft> | null {
  // The result is merged over the draft. Resetting forced means that a tick given for an earlier
  // warning does not count for this one.
  if (record(record(error).details).code === 'INVOICE_QUOTA_EXCEEDED') {
    return { quotaWarning: errorText(error, '将超出月度开票额度'), forced: false };
  }
  const mismatch = titleMismatchOf(error);
  return mismatch && { mismatch, titleChecked: false };
}
