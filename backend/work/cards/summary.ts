/*
 * Sums up a list of cards held by one member: how many there are of each sort, what was paid for
 * them, and what is left on them. `summaryOf` takes the member from the first card and gives nulls
 * unless all the others match. `amountsOf` runs over the whole list and again over each group of
 * cards with the same name, so the groups add up to the totals.
 */
import { amountCharged } from '../../core/ledger.ts';
import { sumOf } from '../../core/sums.ts';
import { CATEGORY, ITEM_TYPE, type HeldCard } from '../../platform/cards/records.ts';
import { balanceOf, holdsWorth, isInUse, saleOf, valueLeftOf } from '../../platform/cards/standing.ts';
import { holderOf } from './finding.ts';

/**
 * A refunded sale still counts with what `amountCharged` gives. A card without a sale, or with one
 * in another state, counts as 0, which is why the gift count also asks for a paid sale.
 */
function pricePaid(card: HeldCard): number {
  const sale = saleOf(card);
  return sale?.state === 'paid' || sale?.state === 'refunded' ? amountCharged(sale) : 0;
}

const amountsOf = (cards: HeldCard[]) => ({
  salesAmount: sumOf(cards, pricePaid),
  surplusAmount: sumOf(cards, valueLeftOf),
});

/** Of the listed cards, if they are all one member's. What is left counts only where it can be used, now or later. */
export function summaryOf(cards: HeldCard[]) {
  const [first] = cards;
  // An empty list has no member either, so it gets nulls and not a row of zeros.
  if (!first || cards.some(({ memberId }) => memberId !== first.memberId)) {
    return { member: null, summary: null };
  }
  const ofType = (itemType: number) => cards.filter(({ terms }) => terms.itemType === itemType);
  // Cards that fail `holdsWorth` are left out of these balances, whereas `surplusAmount` adds up
  // `valueLeftOf` for every card.
  const left = (held: HeldCard[]) => sumOf(held.filter(holdsWorth), balanceOf);
  const counted = ofType(ITEM_TYPE.count);
  const isTraining = ({ terms }: HeldCard) => terms.category === CATEGORY.training;
  const { id, name } = holderOf(first);
  return {
    member: { id, name },
    summary: {
      cardCount: cards.length,
      activeCount: cards.filter(isInUse).length,
      countCards: counted.length,
      amountCards: ofType(ITEM_TYPE.value).length,
      timeCards: ofType(ITEM_TYPE.days).length,
      giftCards: cards.filter((card) => saleOf(card)?.state === 'paid' && pricePaid(card) === 0).length,
      ...amountsOf(cards),
      surplusLessons: left(counted.filter(isTraining)),
      surplusTimes: left(counted.filter((card) => !isTraining(card))),
      surplusStoredValue: left(ofType(ITEM_TYPE.value)),
      types: [...Map.groupBy(cards, ({ terms }) => terms.name)].map(([typeName, same]) => ({
        name: typeName,
        count: same.length,
        ...amountsOf(same),
      })),
    },
  };
}
