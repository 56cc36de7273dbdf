export const INVOICE_STATUS = { requested: 1, issued: 2, rejected: 3 } as const;
export const INVOICE_TYPE = { ordinary: 1, special: 2 } as const;

export type InvoiceType = (typeof INVOICE_TYPE)[keyof typeof INVOICE_TYPE];
export type InvoiceTitleType = 'company' | 'personal';

export interface PaidRecord {
  paymentId: number;
  name: string;
  /** In cents. */
  amount: number;
  timeText: string;
}

export interface PlatformInvoiceRecord {
  invoiceId: number;
  paymentId: number;
  status: number;
  statusText: string;
  invoiceType: number;
  purchaserName: string;
  invoiceNo: string;
  invoiceDate: string;
  titleNeedsReview: boolean;
}

export interface PlatformInvoiceRequest {
  stadiumId: number;
  paymentId: number;
  /** Counts only when it holds more than one id. */
  paymentIds?: number[];
  invoiceType: InvoiceType;
  titleType?: InvoiceTitleType;
  purchaserName: string;
  purchaserNumber?: string;
  purchaserAddr?: string;
  purchaserTel?: string;
  purchaserBank?: string;
  purchaserBankNo?: string;
  goodsName?: string;
  /** In cents. */
  totalPrice: number;
  remark?: string;
  receiverEmail?: string;
  receiverPhone?: string;
}
