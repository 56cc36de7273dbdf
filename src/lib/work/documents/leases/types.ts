// Money is in cents, dates are "YYYY-MM-DD".
import { num, numberOrNull, records, strictFlag, text, type Raw } from '@/lib/read/fields';

export type LeaseContract = ReturnType<typeof parseLeaseContract>;

export const parseLeaseContract = (raw: Raw) => ({
  id: num(raw.id),
  name: text(raw.name),
  stadiumName: text(raw.stadiumName),
  lessorName: text(raw.lessorName),
  status: num(raw.status),
  startDate: text(raw.startDate),
  endDate: text(raw.endDate),
  /** The rent of one payment cycle. */
  amount: num(raw.amount),
  payCycleLabel: text(raw.payCycleLabel),
  nextPayDate: text(raw.nextPayDate),
  depositAmount: num(raw.depositAmount),
  totalAmount: num(raw.totalAmount),
});

export type LeasePaymentPlan = ReturnType<typeof parseLeasePaymentPlan>;

export const parseLeasePaymentPlan = (raw: Raw) => ({
  id: num(raw.id),
  dueDate: text(raw.dueDate),
  daysBefore: num(raw.daysBefore),
  allocations: records(raw.allocations).map((line) => ({
    period: text(line.period),
    amount: num(line.amount),
  })),
  /** Its payment request, once that was generated. */
  documentId: numberOrNull(raw.documentId),
  cancelled: strictFlag(raw.cancelled),
  /** Why generating the request failed. */
  error: text(raw.error),
});
