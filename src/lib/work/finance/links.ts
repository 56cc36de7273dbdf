/*
 * Builds the routes to the finance detail screens, with ids as text in their parameters, and reads
 * a list of reviewer ids back from such text.
 */
import type { Href } from 'expo-router';

import { routeId } from '@/lib/read/ids';

/**
 * Undoes the join in paymentHref: '3,7' gives 3 and 7. A part for which routeId finds no id is
 * dropped.
 */
export const reviewerIdsOf = (text = '') => text.split(',').flatMap((part) => routeId(part) ?? []);

export const paymentHref = (id: number, reviewerIds?: readonly number[]): Href => ({
  pathname: '/work/store/finance-payment-detail',
  params: { id: String(id), ...(reviewerIds && { reviewers: reviewerIds.join(',') }) },
});

export const refundHref = (id: number): Href => ({
  pathname: '/work/store/finance-refund-detail',
  params: { id: String(id) },
});

/**
 * The number travels with the id because findReceipt searches by number and then matches the id.
 */
export const generalReceiptHref = ({ id, receiptNo }: { id: number; receiptNo: string }): Href => ({
  pathname: '/work/store/finance-general-detail',
  params: { id: String(id), no: receiptNo },
});
