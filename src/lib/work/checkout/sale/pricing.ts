// What a card may be sold for. Prices are in cents and worths in the card's stored unit, but what staff type is
// in yuan.
import { centsToPlainInput, isYuanText, toCents } from '@/lib/format/money';
import { formatNumber } from '@/lib/format/number';
import { joined } from '@/lib/format/text';
import { CARD_ITEM_TYPE, ITEM_TYPE, OPEN_METHOD } from '@/lib/work/cards/labels';
import type { CardItem, CardKind } from '@/lib/work/cards/types';
import { cardUnit, worthInputText, worthOrNull } from '@/lib/work/cards/worth';
import { formatCents } from '@/lib/work/kit/money';
import { codeOptions } from '@/lib/work/kit/options';

export const OPEN_METHODS = codeOptions({ 1: '立即开卡', 2: '使用开卡', 3: '延迟开卡' }, [1, 2, 3]);

export const DEFAULT_OPEN_METHOD = OPEN_METHOD.firstUse;

export const CARD_NAME_MAX = 100;

export interface Opening {
  openMethod: number;
  /** "YYYY-MM-DD", or empty. */
  delayOpenAt: string;
}

export const USUAL_OPENING: Opening = { openMethod: DEFAULT_OPEN_METHOD, delayOpenAt: '' };

/**
 * Amounts and counts stay as typed text, so unfinished input survives until validation. The fields
 * of both modes sit side by side, and `customize` decides which of them are read.
 */
export interface CardSellForm extends Opening {
  /** Staff set name, worth, price and validity themselves, in place of a reduction and a gift. */
  customize: boolean;
  cardName: string;
  customWorth: string;
  customPrice: string;
  validDays: string;
  reduce: string;
  giveWorth: string;
  stadiumLimit: number[];
}

/**
 * Who buys, where, and to whom the sale is credited. Apart from the member and the store, empty
 * entries are left out by `buildSellBody`.
 */
export interface CardSellContext {
  memberId: number;
  stadiumId: number;
  advisorId?: number | null;
  coachId?: number | null;
  /** The member had no trial lesson. */
  untriedCoach?: boolean;
  salesOrigin?: number | null;
  esignTplId?: number | null;
  remark?: string;
}

export const cardWorthUnit = ({ itemType, category }: CardKind) => cardUnit(itemType, category);

/**
 * A guide price of 0 means there is none, and the sales price takes its place.
 */
export const standardPrice = ({ guidePrice, salesPrice }: CardItem) =>
  guidePrice > 0 ? guidePrice : salesPrice;

/** The lowest price, or 0 for none. An item with a guide price must not be sold below its sales price. */
export const minimumPrice = ({ guidePrice, salesPrice }: CardItem) => (guidePrice > 0 ? salesPrice : 0);

/**
 * True only with a guide price and a sales price above 0, since otherwise there is no floor to
 * reduce to.
 */
export const canReduce = (item: CardItem) => minimumPrice(item) > 0;

/**
 * A guide price of 10000 and a sales price of 8000 allow 2000 off. Without a floor the answer is
 * 0, and a sales price above the guide price is held at 0 as well.
 */
export const maxReduce = (item: CardItem) =>
  canReduce(item) ? Math.max(0, standardPrice(item) - minimumPrice(item)) : 0;

/**
 * A negative stored limit counts as no gift.
 */
export const maxGiveWorth = (item: CardItem) => Math.max(0, item.giveWorth);

export const worthInput = (item: CardItem, stored: number) => worthInputText(stored, item.itemType);

export const maxGiveText = (item: CardItem) =>
  `最多赠送 ${worthInput(item, maxGiveWorth(item))} ${cardWorthUnit(item)}`;

export const cardItemWorthText = (item: CardItem) =>
  item.itemType === ITEM_TYPE.amount
    ? `储值 ${formatCents(item.faceWorth)}`
    : `${formatNumber(worthInput(item, item.faceWorth))} ${cardWorthUnit(item)}`;

export const cardItemLine = (item: CardItem) =>
  joined([
    CARD_ITEM_TYPE[item.itemType],
    cardItemWorthText(item),
    item.validDays > 0 ? `有效期 ${formatNumber(item.validDays)} 天` : '不限期',
  ]);

/**
 * A result that is not empty means the item itself fixes the stores; `buildSellBody` then leaves
 * out the choice made in the form.
 */
export const fixedStadiumLimit = (item: CardItem) =>
  item.stadiumLimit.filter((id) => Number.isSafeInteger(id) && id > 0);

/**
 * Starts in standard mode but fills the custom fields with the item's own values, so switching
 * modes begins from the standard terms. `open` lets `toggleCustomize` carry the chosen opening
 * over.
 */
export const cardSellDefaults = (item: CardItem, open: Opening = USUAL_OPENING): CardSellForm => ({
  customize: false,
  cardName: item.name,
  customWorth: worthInput(item, item.faceWorth),
  customPrice: centsToPlainInput(standardPrice(item)),
  validDays: String(item.validDays),
  reduce: '',
  giveWorth: '',
  stadiumLimit: fixedStadiumLimit(item),
  openMethod: open.openMethod,
  delayOpenAt: open.delayOpenAt,
});

/** Keeps the chosen stores and the day of opening, and resets everything else. */
export const toggleCustomize = (item: CardItem, form: CardSellForm, on: boolean): CardSellForm => ({
  ...cardSellDefaults(item, form),
  stadiumLimit: form.stadiumLimit,
  customize: on && item.allowCustomize,
});

/** 0 for an empty field, and null for a text that is no amount. */
export function typedCents(typed: string): number | null {
  // Keeping blank apart from wrong text matters to the checks: `standardFault` accepts the 0 and
  // refuses the null, while `customFault` refuses both.
  if (!typed.trim()) return 0;
  return isYuanText(typed) ? toCents(Number(typed)) : null;
}

/**
 * Follows `typedCents`: blank is 0, and a null from `worthOrNull` is treated as a fault by both
 * checks.
 */
const typedWorth = (item: CardItem, typed: string) => (typed.trim() ? worthOrNull(typed, item.itemType) : 0);

/**
 * Usable while staff are still typing, because a wrong text counts as 0 instead of failing. A
 * standard price of 10000 with "20" typed as reduction gives 10000 - 2000 = 8000.
 */
export const sellPayable = (item: CardItem, form: CardSellForm) =>
  form.customize
    ? (typedCents(form.customPrice) ?? 0)
    : Math.max(0, standardPrice(item) - (typedCents(form.reduce) ?? 0));

/**
 * Worth and price must be above 0 before the price is compared with the item's floor and with its
 * price per unit. The first fault ends the check.
 */
function customFault(item: CardItem, form: CardSellForm): string {
  const price = typedCents(form.customPrice);
  if (!typedWorth(item, form.customWorth)) return '购买量错误，请填写大于 0 的储值量';
  if (!price) return '价格错误，请填写大于 0 的价格';
  if (price < minimumPrice(item)) return `价格错误，不能低于最低售价 ${formatCents(minimumPrice(item))}`;
  // The tolerance keeps a rounding error from refusing a price that is exactly at the floor.
  if (price < item.unitPrice * Number(form.customWorth) - 1e-6) {
    // The floor uses the worth as typed, not as stored: a `unitPrice` of 500 and "10" typed make
    // 5000, so 4999 is refused and 5000 passes.
    return `价格错误，每${cardWorthUnit(item)}不能低于 ${formatCents(item.unitPrice)}`;
  }
  // Items counted in days skip this, as `customTerms` sends no separate validity for them. A blank
  // field passes and is simply not sent.
  if (item.itemType !== ITEM_TYPE.days && !/^\d*$/.test(form.validDays.trim())) {
    return '有效期请填写整数天数，0 表示不限期';
  }
  return form.cardName.trim().length > CARD_NAME_MAX ? `卡项名称太长了，最多 ${CARD_NAME_MAX} 个字` : '';
}

function standardFault(item: CardItem, form: CardSellForm): string {
  const gift = typedWorth(item, form.giveWorth);
  const reduction = typedCents(form.reduce);
  if (gift === null) return '最大赠送不能小于0，请填写数字';
  if (gift > maxGiveWorth(item)) return `超出最大赠送量，${maxGiveText(item)}`;
  if (reduction === null) return '优惠金额错误，请填写数字，最多两位小数';
  // Where no reduction is allowed the limit is 0, so a blank field or a typed 0 still passes.
  if (reduction <= maxReduce(item)) return '';
  return canReduce(item)
    ? `优惠金额错误，最多优惠 ${formatCents(maxReduce(item))}（最低售价 ${formatCents(minimumPrice(item))}）`
    : '优惠金额错误，该卡项没有设置最低价，不能优惠';
}

/** The first fault; empty when the card may be sold. */
export function validateCardSell(item: CardItem, form: CardSellForm): string {
  // The date matters only for delayed opening; with the other methods whatever is left in the
  // field is ignored.
  if (form.openMethod === OPEN_METHOD.later && !/^\d{4}-\d{2}-\d{2}$/.test(form.delayOpenAt)) {
    return '请选择自动开卡日期';
  }
  return form.customize ? customFault(item, form) : standardFault(item, form);
}

/**
 * The reduction is worked out from the price: a standard price of 10000 sold at 9000 reports 1000,
 * and sold at 12000 it reports 0. A name goes along only if it differs from the item's. A typed
 * "0" for the validity is sent, since the text is not empty.
 */
function customTerms(item: CardItem, form: CardSellForm) {
  const cardName = form.cardName.trim();
  const validDays = form.validDays.trim();
  const salesAmount = sellPayable(item, form);
  return {
    customWorth: typedWorth(item, form.customWorth) ?? 0,
    salesAmount,
    reduceAmount: Math.max(0, standardPrice(item) - salesAmount),
    giveWorth: 0,
    ...(cardName && cardName !== item.name && { cardName }),
    ...(item.itemType !== ITEM_TYPE.days && validDays && { validDays: Number(validDays) }),
  };
}

/**
 * The fallbacks to 0 also let `saleSummary` read a form that has not been validated yet.
 */
const standardTerms = (item: CardItem, form: CardSellForm) => ({
  reduceAmount: typedCents(form.reduce) ?? 0,
  giveWorth: typedWorth(item, form.giveWorth) ?? 0,
});

export type CardSellBody = ReturnType<typeof buildSellBody>;

/** For a form that `validateCardSell` accepts. */
export function buildSellBody(item: CardItem, form: CardSellForm, context: CardSellContext) {
  const { memberId, stadiumId, advisorId, coachId, untriedCoach, salesOrigin, esignTplId } = context;
  const { openMethod, delayOpenAt, stadiumLimit } = form;
  // A remark of spaces only becomes empty here and is left out below.
  const remark = context.remark?.trim();
  // Spreading a falsy value adds no key, so unset options are absent rather than null. The coach
  // is the exception: with `untriedCoach` and no coach an explicit null is sent. Custom terms need
  // the item's permission as well as the form's switch; otherwise the standard terms are sent.
  return {
    requireContract: true,
    memberId,
    stadiumId,
    cardTypeId: item.id,
    openMethod,
    ...(advisorId && { advisorId }),
    ...((coachId || untriedCoach) && { coachId: coachId || null }),
    ...(salesOrigin && { salesOrigin }),
    ...(esignTplId && { esignTplId }),
    ...(remark && { remark }),
    ...(openMethod === OPEN_METHOD.later && { delayOpenAt }),
    ...(fixedStadiumLimit(item).length === 0 && stadiumLimit.length > 0 && { stadiumLimit }),
    ...(form.customize && item.allowCustomize ? customTerms(item, form) : standardTerms(item, form)),
  };
}

/** The sale as it is read over before it is made. An empty reduction or gift is not shown. */
export function saleSummary(item: CardItem, form: CardSellForm) {
  // These are read in both modes, but a reduction or gift left in the form is hidden below while
  // `customize` is on, because the custom price replaces them.
  const { reduceAmount, giveWorth } = standardTerms(item, form);
  const method = OPEN_METHODS.find(({ value }) => value === form.openMethod)?.label;
  return {
    name: (form.customize && form.cardName.trim()) || item.name,
    opening: form.openMethod === OPEN_METHOD.later ? `${method}（${form.delayOpenAt}）` : method,
    reduction: !form.customize && reduceAmount > 0 ? `-${formatCents(reduceAmount)}` : '',
    gift: !form.customize && giveWorth > 0 ? `${form.giveWorth.trim()} ${cardWorthUnit(item)}` : '',
    payable: formatCents(sellPayable(item, form)),
  };
}
