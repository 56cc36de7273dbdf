import { yuan } from '@/lib/format/money';

import { CARD_STATUS } from './labels';
import type { CardKind, CardTypeOffer, MemberCardGroup } from './types';

const KIND_ORDER: readonly CardKind[] = ['培训卡', '场地卡', '畅打卡', '通用卡'];

export const offersByKind = (offers: readonly CardTypeOffer[]) =>
  KIND_ORDER.map((kind) => ({ kind, offers: offers.filter((offer) => offer.kind === kind) })).filter(
    (group) => group.offers.length > 0,
  );

/** The days are a range, since larger sizes are mostly valid for longer. */
export function offerFacts({ items }: CardTypeOffer): string[] {
  const days = items.map(({ validDays }) => validDays).sort((a, b) => a - b);
  const [least, most] = [days[0], days.at(-1)];
  const sizes = `${items.length} 档可选`;
  return least ? [sizes, `有效 ${least === most ? least : `${least}-${most}`} 天`] : [sizes];
}

export const hasPriceRange = ({ minPrice, maxPrice }: CardTypeOffer) => minPrice !== 0 && maxPrice > minPrice;

export function offerPriceText(offer: CardTypeOffer): string {
  if (hasPriceRange(offer)) return `${yuan(offer.minPrice)}-${yuan(offer.maxPrice).replace('¥', '')}`;
  return offer.minPrice === 0 ? '查看' : yuan(offer.minPrice);
}

/** A held card names either its type or the item that it was bought as. */
export const findOffer = (offers: readonly CardTypeOffer[], typeOrItemId: number) =>
  offers.find(({ id, items }) => id === typeOrItemId || items.some(({ itemId }) => itemId === typeOrItemId));

/** Any card that was once paid for counts, also one that is used up or has expired. */
export const isStoreMember = (groups: readonly MemberCardGroup[], stadiumId: number) =>
  groups.some(
    (group) => group.stadiumId === stadiumId && group.cards.some((card) => card.status >= CARD_STATUS.inUse),
  );
