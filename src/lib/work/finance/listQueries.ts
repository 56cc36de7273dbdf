// The filters above the lists of payments and refunds, and the queries that they make.
import type { DateBasis } from '@/lib/work/core/queries';
import { customRange, monthToDateDefault } from '@/lib/work/kit/ranges';

import {
  PAYMENT_STATE_DEFAULT,
  PAYMENT_STATE_DONE,
  paymentMethodQuery,
  paymentOrderTypeQuery,
  paymentStateQuery,
  refundStateQuery,
} from './filters';
import { REVIEW } from './labels';
import type { PaymentQuery } from './paymentApi';
import type { RefundQuery } from './refundApi';

const AWAITING = String(REVIEW.awaiting);

export type PaymentFilter = ReturnType<typeof initialPaymentFilter>;

export function initialPaymentFilter(
  { dateStart, dateEnd, reviewStatus }: Partial<Record<string, string>>,
  now: Date,
) {
  const given = dateStart && dateEnd ? customRange(dateStart, dateEnd) : null;
  return {
    range: given ?? monthToDateDefault(now),
    /** Payments that await review are asked for whatever their day, so that none is overlooked. */
    allDates: reviewStatus === AWAITING,
    basis: 'legacy' as DateBasis,
    advisor: '',
    orderType: '',
    provider: '',
    method: '',
    methodNames: [] as string[],
    // A link with a range comes from a revenue figure, which includes payments that were refunded later.
    state: given ? PAYMENT_STATE_DONE : PAYMENT_STATE_DEFAULT,
    review: reviewStatus === AWAITING ? AWAITING : '',
    keyword: '',
  };
}

export const asksForUnreviewed = ({ review }: Pick<PaymentFilter, 'review'>) => review === AWAITING;

/** `byNames`: the method names have loaded, and are sent in place of the single method. */
export const paymentQuery = (filter: PaymentFilter, byNames: boolean): PaymentQuery => ({
  dateBasis: filter.basis === 'legacy' ? undefined : filter.basis,
  ...(!filter.allDates && { dateStart: filter.range.start, dateEnd: filter.range.end }),
  advisorId: Number(filter.advisor) || undefined,
  ...(!byNames && paymentMethodQuery(filter.method)),
  ...(filter.provider && { provider: filter.provider }),
  methodName: (byNames && filter.methodNames.join(',')) || undefined,
  reviewStatus: filter.review || undefined,
  keyword: filter.keyword || undefined,
  ...paymentOrderTypeQuery(filter.orderType),
  ...paymentStateQuery(filter.state),
});

export const initialRefundFilter = (now: Date) => ({
  range: monthToDateDefault(now),
  advisor: '',
  refundType: '',
  channel: '',
  state: '',
});

export function refundQuery(filter: ReturnType<typeof initialRefundFilter>): RefundQuery {
  const { paymentTypeId, provider } = paymentMethodQuery(filter.channel);
  return {
    dateStart: filter.range.start,
    dateEnd: filter.range.end,
    advisorId: Number(filter.advisor) || undefined,
    refundType: filter.refundType,
    paymentTypeId,
    refundChannel: provider,
    ...refundStateQuery(filter.state),
  };
}
