// Finance sets the company that receives a store's money. For one receipt, staff may name another.
import type { MaybeChannel } from './channels';
import type { OfflineSeller } from './types';

const ACTIVE = 1;

export const OFFLINE_SELLER_CHANNELS: readonly string[] = ['cash', 'bank', 'pos'];

export const canPickOfflineSeller = (channel: MaybeChannel) =>
  OFFLINE_SELLER_CHANNELS.includes(channel ?? '');

/** Undefined leaves the receipt to the store's own company. */
export const offlineSellerId = (channel: MaybeChannel, sellerId?: number | null) =>
  (canPickOfflineSeller(channel) && sellerId) || undefined;

type Named = Pick<OfflineSeller, 'name' | 'shortName'>;

export const sellerShortLabel = ({ name, shortName }: Named) => shortName?.trim() || name;

export function sellerFullLabel(seller: Named): string {
  const short = sellerShortLabel(seller);
  return short === seller.name ? short : `${seller.name}（${short}）`;
}

export const offlineSellerOptions = (sellers?: readonly OfflineSeller[] | null) =>
  (sellers ?? [])
    .filter(({ status = ACTIVE }) => status === ACTIVE)
    .map((seller) => {
      const label = sellerShortLabel(seller);
      return { value: seller.id, label, ...(label !== seller.name && { sub: seller.name }) };
    });
