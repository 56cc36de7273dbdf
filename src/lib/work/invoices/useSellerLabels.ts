import { sellerFullLabel, sellerShortLabel } from '@/lib/work/checkout/sellers';
import * as cardPayApi from '@/lib/work/facades/cardPayApi';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

import type { SellerLabel } from './types';

export interface SellerLabels {
  short: SellerLabel;
  full: SellerLabel;
}

export function useSellerLabels(): SellerLabels {
  const { data } = useWorkQuery(cardPayApi.sellers, [], { cached: true });
  const labelBy =
    (write: typeof sellerShortLabel): SellerLabel =>
    (sellerId, name = '') => {
      const seller = data?.find(({ id }) => id === sellerId);
      return seller ? write(seller) : name;
    };
  return { short: labelBy(sellerShortLabel), full: labelBy(sellerFullLabel) };
}
