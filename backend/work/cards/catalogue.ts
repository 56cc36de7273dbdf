// What a business sells. Staff call a card type a package, and each of its sizes a card type.

import { refuse } from '../../core/refusal.ts';
import { projectTypeIdOf, stores } from '../../core/stores.ts';
import { requireStaffAccount } from '../../http/rights.ts';
import type { Call, Routes } from '../../http/subject.ts';
import { cardTypes, ITEM_TYPE, type CardItem, type CardType } from '../../platform/cards/records.ts';
import { defaultTemplateOf, templatesOf } from '../../platform/esign/templateRecords.ts';

const typesOf = (businessId: number) =>
  cardTypes.where((type) => stores.need(type.storeId).businessId === businessId);

/** The size that staff name as `cardTypeId`, if it is on sale. */
export const requireItemOnSale = (businessId: number, itemId: number) =>
  typesOf(businessId)
    .flatMap((type) => type.items.map((item) => ({ type, item })))
    .find(({ type, item }) => type.onSale && item.id === itemId) ?? refuse('该卡项已下架');

/** What was sold before keeps its own copy of the size. */
export function setPrice(itemId: number, price: number): void {
  const type = cardTypes.find(({ items }) => items.some(({ id }) => id === itemId)) ?? refuse('卡项不存在');
  cardTypes.update(type, {
    items: type.items.map((item) => (item.id === itemId ? { ...item, price } : item)),
  });
}

export const itemNameOf = (type: CardType, item: CardItem) => `${type.name} · ${item.name}`;

/** Staff may take up to a tenth off, in whole yuan. */
export const lowestPriceOf = ({ price }: CardItem) => Math.ceil((price * 9) / 1000) * 100;

/** The most that may come free with a sale or a top-up, in the card's unit. */
export const mostGiftOf = ({ worth }: Pick<CardItem, 'worth'>) => Math.floor(worth / 10);

/** The least cents for a use, a lesson or a day. Stored value has no such floor. */
export const leastUnitPriceOf = (type: CardType, { price, worth }: CardItem) =>
  type.itemType === ITEM_TYPE.value ? 0 : Math.floor((price * 8) / (worth * 1000)) * 100;

/** Stored value has no floor for its unit, and so is sold only in its listed sizes. */
export const isCustomizable = (type: CardType) => type.itemType !== ITEM_TYPE.value;

function contractFields({ storeId, contracts }: CardType) {
  const { businessId } = stores.need(storeId);
  return {
    esignTplId: templatesOf(businessId).find(({ terms, enabled }) => enabled && terms === contracts[0])?.id,
    esignFallbackTplId: defaultTemplateOf(businessId, storeId)?.id,
  };
}

function placeFields({ storeId, category, onSale }: CardType) {
  const store = stores.need(storeId);
  return {
    category,
    status: onSale ? 1 : 2,
    projectTypeId: projectTypeIdOf(store),
    stadiumScope: [storeId],
    regionId: store.regionId,
  };
}

const itemToWire = (type: CardType, item: CardItem) => ({
  id: item.id,
  name: itemNameOf(type, item),
  packageId: type.id,
  ...placeFields(type),
  itemType: type.itemType,
  faceWorth: item.worth,
  guidePrice: item.price,
  salesPrice: lowestPriceOf(item),
  unitPrice: leastUnitPriceOf(type, item),
  giveWorth: mostGiftOf(item),
  validDays: item.validDays,
  stadiumLimit: type.storeIds ?? [],
  allowCustomize: isCustomizable(type),
  ...contractFields(type),
});

const typesAsked = (call: Call) =>
  typesOf(requireStaffAccount(call).businessId).filter(
    ({ category }) => !call.has('category') || call.ints('category').includes(category),
  );

export const catalogueRoutes: Routes = {
  'GET /api/cards/types': (call) =>
    typesAsked(call).flatMap((type) => type.items.map((item) => itemToWire(type, item))),

  'GET /api/cards/packages': (call) =>
    typesAsked(call).map((type) => ({ id: type.id, name: type.name, ...placeFields(type) })),
};
