/*
 * Builds the supplies report of one month, with totals by category and a row for each item. Both
 * go through `monthOf`, given a whole category or a single item, so they count by the same rules.
 * A row splits the same movements once more by recipient. Its `stock` is the present one, whatever
 * month is asked for.
 */
import { dayOf } from '../../../core/clock.ts';
import { staffName } from '../../../core/staff.ts';
import { stores } from '../../../core/stores.ts';
import { sumOf } from '../../../core/sums.ts';
import { ITEM_CATEGORIES, movementsOfItem, stockOf, type Item, type Movement } from '../items/stock.ts';
import { purchasesOfItem, quantityOf } from './purchases.ts';

function quantitiesOf(moved: readonly Movement[]) {
  const total = (kind: Movement['action']) => quantityOf(moved.filter(({ action }) => action === kind));
  return {
    received: total('receive'),
    issued: total('issue'),
    returned: total('return'),
    consumed: total('consume'),
    lost: total('loss'),
  };
}

/** What happened to the items in a month. A request that was refused or withdrawn does not count. */
function monthOf(kinds: readonly Item[], month: string) {
  // Works on the text of the day: '2099-02-14' starts with '2099-02'.
  const inMonth = (moment: number) => dayOf(moment).startsWith(month);
  const moved = kinds.flatMap(({ id }) => movementsOfItem(id)).filter(({ at }) => inMonth(at));
  // A purchase counts in the month it was asked for, its deliveries in the month they arrive.
  // Asked for in March and delivered in April, it is `requested` in March and `received` in April.
  const asked = kinds
    .flatMap(({ id }) => purchasesOfItem(id))
    .filter(({ chain }) => inMonth(chain.createdAt) && ['review', 'approved'].includes(chain.state));
  const requestedAmount = sumOf(asked, ({ amount }) => amount);
  return { moved, figures: { requested: quantityOf(asked), requestedAmount, ...quantitiesOf(moved) } };
}

function itemRow(item: Item, month: string) {
  const { moved, figures } = monthOf([item], month);
  // Movements without a staff member drop out here, and the set keeps one entry per person.
  const holders = new Set(moved.flatMap(({ staffId }) => staffId ?? []));
  return {
    itemId: item.id,
    name: item.name,
    specification: item.specification,
    stadiumName: stores.need(item.storeId).name,
    stock: stockOf(item),
    unit: item.unit,
    ...figures,
    recipients: [...holders].map((id) => ({
      name: staffName(id),
      ...quantitiesOf(moved.filter(({ staffId }) => staffId === id)),
    })),
  };
}

export const monthlyReport = (kinds: readonly Item[], month: string) => ({
  totals: Object.entries(ITEM_CATEGORIES).flatMap(([category, label]) => {
    // A category with no visible items yields an empty list, which `flatMap` removes from the
    // totals.
    const own = kinds.filter((item) => item.category === category);
    return own.length > 0 ? { category, label, items: own.length, ...monthOf(own, month).figures } : [];
  }),
  rows: kinds.map((item) => itemRow(item, month)),
});
