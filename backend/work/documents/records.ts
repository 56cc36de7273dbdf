// Requests for money and seals. Their state, steps and history are those of their chain.

import { Table } from '../../core/table.ts';
import type { Chain } from '../approvals/chain.ts';
import type { StoredFile } from '../approvals/events.ts';
import type { CostLine } from '../finance/costs.ts';

export const KINDS = ['payment', 'reimbursement', 'seal', 'transfer', 'invoice'] as const;

export type Kind = (typeof KINDS)[number];

interface CostCenter {
  key: string;
  name: string;
  stadiumId?: number;
}

export type Account = Record<'type' | 'name' | 'number' | 'bank' | 'region' | 'branch' | 'note', string>;

/** What a document is booked to, which also decides who approves it. */
export interface Booking {
  group: string;
  channel: string;
  project: string;
  region: string;
  costCenters: CostCenter[];
}

export interface Details extends Booking {
  department: string;
  approvedPaymentId?: number;
  account?: Account;
  /** The kind's other fields are only kept and shown. */
  [field: string]: unknown;
}

export interface Application {
  kind: Kind;
  storeId: number;
  title: string;
  content: string;
  payee: string;
  amount: number;
  /** Invoice requests have none. */
  details?: Details;
  allocations: CostLine[];
  attachments: StoredFile[];
}

export interface Payout {
  paidAt: number;
  bankReference: string;
  receipt: string;
}

export interface FinanceDocument extends Application {
  id: number;
  chain: Chain;
  costConfirmed: boolean;
  payout?: Payout;
}

export const documents = new Table<FinanceDocument>('单据不存在或无权查看', 3101);

export const documentsOf = documents.index(({ chain }) => chain.businessId);
export const documentsRaisedBy = documents.index(({ chain }) => chain.applicantId);

/** The reimbursements that refer to a payment request, unless they were rejected or withdrawn. */
export const reimbursementsOn = (payment: FinanceDocument) =>
  documentsRaisedBy(payment.chain.applicantId).filter(
    ({ details, chain: { state } }) =>
      details?.approvedPaymentId === payment.id && state !== 'rejected' && state !== 'withdrawn',
  );

export const approvedPaymentsOf = (staffId: number) =>
  documentsRaisedBy(staffId).filter(({ kind, chain }) => kind === 'payment' && chain.state === 'approved');
