// The card items into which a card can be turned, narrowed by category and package.
import { formatNumber } from '@/lib/format/number';
import { formatCents } from '@/lib/work/kit/money';

import { CARD_CATEGORY_OPTIONS } from './labels';
import { appliesToStadium, NO_PACKAGE } from './offer';
import { priceOf } from './transferForm';
import type { CardItem, CardPackage, WorkMemberCard } from './types';
import { cardKindWord, worthWithUnit } from './worth';

/**
 * Works out what a picker of card items shows: category tabs, package chips, item tiles and the
 * chosen item. Items are first cut to those that can be offered, then to one category, then to one
 * package, each step feeding the next. A tap decides a level where there is one; otherwise the
 * picked item does, or the item nearest to the card itself. Nothing is stored here, so each call
 * derives the whole choice anew.
 */
const ON_SALE = [1, 3];

export interface TargetTaps {
  category: number | null;
  packageId: number | null;
}

/**
 * Items without a package share one id, so they gather under a single chip.
 */
const packageOf = (item: CardItem) => item.packageId ?? NO_PACKAGE.id;

/** What the card itself was, as far as it is offered: by its name, else by its size, else by its kind. */
function ownItem(items: readonly CardItem[], card: WorkMemberCard): CardItem | undefined {
  // The category is never given up, the item type only as a last resort. Where several items
  // match, the first in the list wins.
  const ofCategory = items.filter(({ category }) => category === card.category);
  const ofKind = ofCategory.filter(({ itemType }) => itemType === card.itemType);
  return (
    ofKind.find(({ name }) => name === card.name) ??
    ofKind.find(({ faceWorth }) => faceWorth === card.worth) ??
    ofKind[0] ??
    ofCategory[0]
  );
}

/** Until staff choose, the worth stays what it was. */
export function targetChoices(
  { items, packages }: { items: readonly CardItem[]; packages: readonly CardPackage[] },
  store: Parameters<typeof appliesToStadium>[2],
  card: WorkMemberCard,
  tapped: TargetTaps,
  value: CardItem | null,
) {
  // An item whose category has no tab is dropped, as no tab could lead to it.
  const eligible = items.filter(
    (item) =>
      ON_SALE.includes(item.status) &&
      appliesToStadium(item.stadiumScope, item.regionId, store) &&
      CARD_CATEGORY_OPTIONS.some((tab) => tab.value === item.category),
  );
  const tabs = CARD_CATEGORY_OPTIONS.filter((tab) => eligible.some((item) => item.category === tab.value));
  const usual = value ?? ownItem(eligible, card);
  const category = tapped.category ?? usual?.category ?? tabs[0]?.value;
  const ofCategory = eligible.filter((item) => item.category === category);
  // A Set keeps the order of first appearance, so the chips follow the order of the items.
  const ids = [...new Set(ofCategory.map(packageOf))];
  const chips = ids.map((id) => ({
    id,
    name: [NO_PACKAGE, ...packages].find((known) => known.id === id)?.name ?? `卡类型 ${id}`,
  }));
  // A tapped package counts only within the current category. With ids 3 and 5, a tap on 7 left
  // from another tab is ignored, and the usual item's package or else the first one opens.
  const packageId =
    ids.find((id) => id === tapped.packageId) ??
    (usual && usual.category === category ? packageOf(usual) : ids[0]);
  const tiles = ofCategory.filter((item) => packageOf(item) === packageId);
  return {
    tabs,
    category,
    chips,
    packageId,
    tiles,
    chosen: tiles.find(({ id }) => id === usual?.id) ?? tiles[0],
  };
}

/**
 * Shows the price from priceOf, the same one by which the transfer form works out the new card's
 * worth.
 */
export const targetTileTexts = (item: CardItem) => ({
  name: item.name,
  validity: item.validDays > 0 ? `${formatNumber(item.validDays)}天` : '长期有效',
  amount: formatCents(priceOf(item)),
  kind: cardKindWord(item),
  lines: [`储量:${worthWithUnit(item.faceWorth, item.itemType, item.category)}`],
});
