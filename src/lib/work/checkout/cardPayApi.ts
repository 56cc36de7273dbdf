/*
 * Reads and changes what goes with a card sale: the sellers and contract templates to choose from,
 * and the discount on a card's price. The two lists go through `firstOf`, so any failure of the
 * first route leads to a second request; the discount calls have one route each.
 */
import { workHttp } from '@/lib/http/workClient';
import { num, record, strictFlag } from '@/lib/read/fields';

import { parseContractTemplate, parsePayDiscount, parseSeller } from './types';

/** Older servers have only the second route. When both fail, the first one's failure says more. */
const firstOf = <T>(first: () => Promise<T>, second: () => Promise<T>) =>
  first().catch((error) => second().catch(() => Promise.reject(error)));

/**
 * Only the fallback route is asked with `lite`; rows from either route go through the same parser.
 */
export const sellers = () =>
  firstOf(
    () => workHttp.getAll('/api/finance/seller-options', parseSeller),
    () => workHttp.getAll('/api/finance/sellers', parseSeller, { lite: 1 }),
  );

/**
 * The fallback is asked without `stadiumId`, so its list is not narrowed to the stadium.
 */
export const esignTemplates = (stadiumId?: number | null) =>
  firstOf(
    () => workHttp.getAll('/api/cards/contract-templates', parseContractTemplate, { stadiumId }),
    () => workHttp.getAll('/api/esign/templates', parseContractTemplate),
  );

export const payDiscount = (cardId: number) =>
  workHttp.getOne(`/api/cards/member-cards/${cardId}/pay-discount`, parsePayDiscount);

/** 0 takes the discount off. */
export async function setPayDiscount(cardId: number, manualDiscountAmount: number) {
  const reply = record(
    await workHttp.put(`/api/cards/member-cards/${cardId}/pay-discount`, { manualDiscountAmount }),
  );
  // The new price is taken from the reply, not worked out here.
  return { cashAmount: num(reply.cashAmount), regeneratedContracts: strictFlag(reply.regeneratedContracts) };
}
