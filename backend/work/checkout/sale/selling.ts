// Staff sell a card: at its price less a reduction and with a gift, or on terms of their own.

import { channels } from '../../../core/channels.ts';
import { isDay, momentOf, today } from '../../../core/clock.ts';
import type { Credit } from '../../../core/ledger.ts';
import { logOperation } from '../../../core/log.ts';
import { memberFiles, type MemberFile } from '../../../core/memberFiles.ts';
import { yuanWithUnit } from '../../../core/money.ts';
import { refuse } from '../../../core/refusal.ts';
import { isActive, staffMembers, type Workspace } from '../../../core/staff.ts';
import { stores, type Store } from '../../../core/stores.ts';
import { Table } from '../../../core/table.ts';
import type { Input } from '../../../http/Input.ts';
import { requireStore, type Acting } from '../../../http/rights.ts';
import { orderCard } from '../../../platform/cards/buying.ts';
import { ITEM_TYPE, type CardItem, type CardType, type Opening } from '../../../platform/cards/records.ts';
import { unitOf } from '../../../platform/cards/standing.ts';
import { defaultTemplateOf, comesWithSale, templatesOf } from '../../../platform/esign/templateRecords.ts';
import {
  isCustomizable,
  leastUnitPriceOf,
  lowestPriceOf,
  mostGiftOf,
  requireItemOnSale,
} from '../../cards/catalogue.ts';
import { requireReadable } from '../../members/finding.ts';

/** By the order's id: what was taken off when the card was sold, and the least that it may go for. */
export const salePrices = new Table<{ id: number; reduced: number; floor: number }>('订单不存在');

/**
 * Hands the file back so that a caller can check and use it in one expression. Top-ups go through
 * it too.
 */
export function checkBuyer(file: MemberFile): MemberFile {
  return file.state === 'normal' ? file : refuse('会员状态不可用，请先恢复为「正常」');
}

/**
 * Reads a whole number from 0 to `most`, both included, and refuses a larger one with the words of
 * `tooMuch`. It serves cents, lessons and days alike.
 */
function amountIn(body: Input, field: string, most: number, tooMuch: string): number {
  const amount = body.number(field);
  if (!Number.isInteger(amount) || amount < 0) refuse('金额和数量须为不小于 0 的整数');
  return amount <= most ? amount : refuse(tooMuch);
}

/**
 * The reduction may at most close the gap between price and floor: 216,000 − 194,400 allows
 * 21,600.
 */
function standardTerms(body: Input, type: CardType, item: CardItem) {
  const floor = lowestPriceOf(item);
  return {
    name: type.name,
    item,
    floor,
    reduced: amountIn(body, 'reduceAmount', item.price - floor, `成交价不能低于 ${yuanWithUnit(floor)}`),
    gift: amountIn(body, 'giveWorth', mostGiftOf(item), '超出最大赠送量'),
  };
}

/**
 * The days are the ten years that the refusal speaks of, and the cents come to ¥1,000,000.
 */
const MOST = { worth: 9999, days: 3650, cents: 100_000_000 };

function customTerms(body: Input, type: CardType, item: CardItem) {
  if (!isCustomizable(type)) refuse('该卡项不支持自定义开卡');
  // `amountIn` lets 0 through, and `||` then turns it into a refusal.
  const worth = amountIn(body, 'customWorth', MOST.worth, '储值量过大') || refuse('储值量必须大于 0');
  const price = amountIn(body, 'salesAmount', MOST.cents, '价格过大');
  // The higher of two floors holds. For 20 lessons based on the item of 12, the item's floor is
  // 194,400, but 14,400 a lesson makes 288,000.
  const floor = Math.max(lowestPriceOf(item), leastUnitPriceOf(type, item) * worth);
  if (price < floor) refuse(`成交价不能低于 ${yuanWithUnit(floor)}`);
  // Only an absent field falls back to the item's validity. A 0 that was sent stays 0.
  const days = body.has('validDays')
    ? amountIn(body, 'validDays', MOST.days, '有效期最长 10 年')
    : item.validDays;
  // Never lower than the price, so that `reduced` cannot be negative. With an item of 216,000, a
  // price of 200,000 counts as 16,000 off, while a price of 300,000 raises the list price and
  // leaves 0 off.
  const listPrice = Math.max(item.price, price);
  // On a card counted in days the worth is also its validity, so `validDays` from the body has no
  // effect there. `giveWorth` is not read for custom terms.
  return {
    name: body.text('cardName').trim().slice(0, 100) || type.name,
    item: {
      ...item,
      name: `${worth} ${unitOf({ terms: type })}`,
      worth,
      price: listPrice,
      listPrice,
      validDays: type.itemType === ITEM_TYPE.days ? worth : days,
    },
    floor,
    reduced: listPrice - price,
    gift: 0,
  };
}

/**
 * The day matters only for method 3, and today itself is accepted.
 */
function openingOf(body: Input): Opening {
  const method = body.int('openMethod');
  const day = body.text('delayOpenAt');
  if (method === 1) return 'at-once';
  if (method === 2) return 'first-use';
  if (method !== 3) refuse('开卡方式不正确');
  if (!isDay(day)) refuse('请选择自动开卡日期');
  return day < today() ? refuse('自动开卡日期不能早于今天') : { at: momentOf(day) };
}

/**
 * The card type's own limit wins over the stores chosen by staff. The choice is checked even then,
 * so a store that is unknown or of another business is refused. Null means that neither sets a
 * limit.
 */
function storeLimitOf(body: Input, type: CardType, businessId: number): number[] | null {
  const chosen = body.ints('stadiumLimit');
  if (chosen.some((id) => stores.get(id)?.businessId !== businessId)) refuse('限定的门店不存在');
  return type.storeIds ?? (chosen.length > 0 ? chosen : null);
}

/** A chosen template takes the place of the card's first contract, and leaves the notices that follow it. */
function contractsFor(body: Input, type: CardType, store: Store) {
  // The store's default template steps in only when no contract of the type comes with the sale.
  // The first that does is `own`, and the rest follow as notices.
  const [own = defaultTemplateOf(store.businessId, store.id)?.terms, ...notices] = type.contracts.filter(
    (terms) => comesWithSale(store.businessId, terms, true),
  );
  // A template that names no store fits this one.
  const chosen = templatesOf(store.businessId).find(
    ({ id, enabled, signer, storeId }) =>
      id === body.int('esignTplId') && enabled && signer === 'member' && (storeId ?? store.id) === store.id,
  );
  if (body.has('esignTplId') && !chosen) refuse('该合同模板在本门店不可用');
  // The chosen terms go first, then the type's own or the default, and a sale with none of them is
  // refused. The set keeps terms once if they turn up both in front and among the notices.
  return [...new Set([chosen?.terms ?? own ?? refuse('请先配置电子合同'), ...notices])];
}

/**
 * With a workspace the colleague must also be active and belong to it. Without one, being of the
 * same business is enough.
 */
function colleagueId({ business }: Acting, staffId: number, workspace?: Workspace): number {
  const staff = staffMembers.get(staffId);
  const isOne =
    staff?.businessId === business.id &&
    (!workspace || (isActive(staff) && staff.workspaces.includes(workspace)));
  return isOne ? staffId : refuse('所选员工不存在或已停用');
}

/**
 * In the sales portal the seller takes the credit, whatever advisor the body names. Elsewhere a
 * named advisor comes first, then an owner or manager who sells, and last the member's own
 * advisor, who may be null.
 */
function advisorOf(body: Input, acting: Acting, file: MemberFile): number | null {
  if (acting.portal === 'sales') return acting.staff.id;
  if (body.has('advisorId')) return colleagueId(acting, body.int('advisorId'), 'advisor');
  return acting.role === 'owner' || acting.role === 'manager' ? acting.staff.id : file.advisorId;
}

function channelOf(body: Input, file: MemberFile): number | null {
  const chosenId = body.int('salesOrigin');
  // Comes before the check of the lock, so sending back the channel that the member already has is
  // accepted even if it is locked.
  if (!chosenId || chosenId === file.channelId) return file.channelId;
  if (channels.get(file.channelId ?? 0)?.locked) refuse('该会员的来源渠道已锁定，不能修改');
  return channels.get(chosenId)?.businessId === file.businessId ? chosenId : refuse('渠道不存在');
}

/**
 * Checks the store, buyer and item, works out the terms and places the order, then records the
 * sale's price limits. Its arguments are worked out before `orderCard` runs, so a refusal over the
 * opening or the contracts leaves no order behind.
 */
export function sellCard(acting: Acting, body: Input) {
  const store = requireStore(acting, body.int('stadiumId'));
  if (acting.store && acting.store.id !== store.id) refuse('请先在工作台切换到该门店', 403);
  const file = checkBuyer(requireReadable(acting, body.int('memberId')));
  const { type, item: listed } = requireItemOnSale(acting.business.id, body.int('cardTypeId'));
  if (type.storeId !== store.id) refuse('该卡项不在本门店销售');

  // The mere presence of `customWorth` chooses custom terms, so sending it as 0 is refused rather
  // than read as a standard sale.
  const { name, item, floor, reduced, gift } = (body.has('customWorth') ? customTerms : standardTerms)(
    body,
    type,
    listed,
  );
  const credit: Partial<Credit> = {
    advisorId: advisorOf(body, acting, file),
    // Whoever gave the trial may have another post by now, or have left.
    coachId: body.has('coachId') ? colleagueId(acting, body.int('coachId')) : null,
    channelId: channelOf(body, file),
  };
  const storeIds = storeLimitOf(body, type, store.businessId);
  const sold = orderCard(
    file.memberId,
    { ...type, name, storeIds, contracts: contractsFor(body, type, store) },
    item,
    {
      storeId: store.id,
      discount: reduced,
      gift,
      opening: openingOf(body),
      createdBy: acting.staff.id,
      remark: body.text('remark').trim().slice(0, 500),
      credit,
    },
  );
  // The checkout's discount reads this later. Without it the sale's own reduction would be counted
  // as one given at the checkout.
  salePrices.add({ id: sold.order.id, reduced, floor });
  // A member with no store yet gets the one that sells. Others keep theirs.
  memberFiles.update(file, { storeId: file.storeId ?? store.id });
  logOperation('card', sold.card.id, '办卡', { staffId: acting.staff.id, content: sold.order.title });
  return sold;
}
