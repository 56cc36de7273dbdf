// Which cards a staff member reaches.

import { dayOf, isDay } from '../../core/clock.ts';
import { awaitsReview, paymentOf } from '../../core/ledger.ts';
import { fileOf, requireFile, type MemberFile } from '../../core/memberFiles.ts';
import { refuse } from '../../core/refusal.ts';
import { storeIdsOf } from '../../core/staff.ts';
import { stores } from '../../core/stores.ts';
import { requireRight, type Acting } from '../../http/rights.ts';
import { scopeOf } from '../../http/scope.ts';
import type { Call } from '../../http/subject.ts';
import { heldCards, type HeldCard } from '../../platform/cards/records.ts';
import { CARD_STATUS, creditOf, expiryOf, saleOf, statusOf } from '../../platform/cards/standing.ts';
import { cardsOfFile } from '../leads/following.ts';
import { isOthers } from '../members/finding.ts';
import { phoneOf, profileOf } from '../members/records.ts';

/**
 * Grouped by store so that listCards can gather the cards of the stores asked for without walking
 * through those of others.
 */
const cardsOfStore = heldCards.index((card) => card.storeId);

export const businessOf = (card: HeldCard) => stores.need(card.storeId).businessId;

/**
 * A holder is looked up in the business of the card's store, since the file belongs to a member
 * and a business together. Without such a file it refuses with 404, so callers get a file and
 * never null.
 */
export const holderOf = (card: HeldCard): MemberFile =>
  fileOf(card.memberId, businessOf(card)) ?? refuse('会员不存在', 404);

/**
 * The channel credited with the sale wins. The holder's own channel is the fallback, and only that
 * path can end in the 404 of holderOf.
 */
export const channelIdOf = (card: HeldCard) => creditOf(card)?.channelId ?? holderOf(card).channelId;

export const requireCardViewer = (call: Call) =>
  requireRight(
    call,
    'members.view /members /member-cards /card-ops',
    'card:member:view',
    'member:profile:view',
  );

/** Advisors and coaches see only those cards of a colleague's member that they look after themselves. */
export const isOthersCard = (acting: Acting, card: HeldCard) =>
  isOthers(acting, card) && isOthers(acting, holderOf(card));

/**
 * Ownership is tested before the store, so a card that fails both tests is answered with the
 * ownership message. requireChangeableCard builds on this check and adds its own.
 */
export function requireReadableCard(acting: Acting, cardId: number): HeldCard {
  const card = heldCards.need(cardId, (found) => businessOf(found) === acting.business.id);
  if (isOthersCard(acting, card)) refuse('该会员卡不在您的归属范围', 403);
  return storeIdsOf(acting.staff).includes(card.storeId) ? card : refuse('该会员卡不在您的门店范围', 403);
}

/** A desk changes only the cards of the store that it works in. */
export function requireChangeableCard(acting: Acting, cardId: number): HeldCard {
  // Coaches are turned away before the card is looked up, so their answer is the same for whatever
  // id they send.
  if (acting.portal === 'coach') refuse('没有操作权限', 403);
  const card = requireReadableCard(acting, cardId);
  // Without a current store (`acting.store` is null) nothing counts as elsewhere, and a card that
  // may be read may be changed.
  const isElsewhere = acting.store !== null && acting.store.id !== card.storeId;
  return isElsewhere ? refuse('请先在工作台切换到该卡所属门店', 403) : card;
}

/**
 * The stores of the acting post are the default. With `historyScope=authorized`, owners and
 * managers widen this to the stores that their staff record gives them; other roles are refused,
 * not quietly narrowed.
 */
export function storesAsked(call: Call, { role, staff, storeIds }: Acting): number[] {
  if (call.text('historyScope') !== 'authorized') return storeIds;
  return role === 'owner' || role === 'manager' ? storeIdsOf(staff) : refuse('无权查看其他门店的记录', 403);
}

/**
 * Stores play no part here, so a caller that must stay within some stores filters by them itself,
 * as listCards does.
 */
export const cardsOfHolder = (acting: Acting, fileId: number) =>
  cardsOfFile(requireFile(fileId, acting.business.id)).filter((card) => !isOthersCard(acting, card));

/**
 * An unpaid sale is tested first, then a payment that awaits review. What remains, including a
 * card without a sale, is 'inactive'.
 */
function pendingStateOf(card: HeldCard): string {
  const sale = saleOf(card);
  if (sale?.state === 'unpaid') return 'unpaid';
  const payment = sale && paymentOf(sale);
  return payment && awaitsReview(payment) ? 'review' : 'inactive';
}

/**
 * `pendingStates` splits only the pending cards. If pending and another status are asked for
 * together with `pendingStates=unpaid`, cards of the other status still pass, while a pending one
 * needs an unpaid sale.
 */
function hasStatus(call: Call, card: HeldCard): boolean {
  if (!call.has('status')) return true;
  const status = statusOf(card);
  if (!call.ints('status').includes(status)) return false;
  const isSplit = status === CARD_STATUS.pending && call.has('pendingStates');
  return !isSplit || call.list('pendingStates').includes(pendingStateOf(card));
}

/**
 * Both ends are inclusive and compared as date texts. An empty `from` sorts before any day and so
 * leaves the start open. A card with a null expiry does not match.
 */
function expiresWithin(card: HeldCard, from: string, to: string): boolean {
  const expiry = expiryOf(card);
  return expiry !== null && from <= dayOf(expiry) && dayOf(expiry) <= to;
}

/**
 * Expects the keyword in lower case already, because only the file's texts are lowered here.
 */
function isHeldBy(card: HeldCard, keyword: string): boolean {
  const file = holderOf(card);
  return [file.name, profileOf(file).realName, phoneOf(file)].some((text) =>
    text.toLowerCase().includes(keyword),
  );
}

/** The newest first. */
export function listCards(acting: Acting, call: Call): HeldCard[] {
  const storeIds = storesAsked(call, acting);
  const { from, to } = scopeOf(call);
  const keyword = call.text('keyword').trim().toLowerCase();
  const expireStart = call.text('expireStart');
  const expireEnd = call.text('expireEnd');
  if ([expireStart, expireEnd].some((day) => day && !isDay(day))) refuse('日期格式不正确');
  // A parameter that was not sent accepts every card. A null id counts as 0, so `advisorId=0`
  // finds the cards without an advisor. The id comes from a function so that channelIdOf, which
  // may refuse, runs only when its filter is used.
  const isAsked = (name: string, idOf: () => number | null) =>
    !call.has(name) || call.ints(name).includes(idOf() ?? 0);

  // Both paths must apply the store and the ownership limits: cardsOfHolder has already dropped
  // the cards of others but not those of other stores, and the index gives the reverse.
  const reached = call.has('memberId')
    ? cardsOfHolder(acting, call.int('memberId')).filter((card) => storeIds.includes(card.storeId))
    : storeIds.flatMap((storeId) => cardsOfStore(storeId)).filter((card) => !isOthersCard(acting, card));
  // An open end becomes '9999', which sorts after any date with a four-digit year. The filter
  // yields a new array, so sorting in place leaves the source untouched; cards created at the same
  // moment go by the higher id.
  return reached
    .filter(
      (card) =>
        isAsked('category', () => card.terms.category) &&
        isAsked('advisorId', () => card.advisorId) &&
        isAsked('coachId', () => card.coachId) &&
        isAsked('packageId', () => card.typeId) &&
        isAsked('cardTypeId', () => card.itemId) &&
        isAsked('salesOrigin', () => channelIdOf(card)) &&
        (!from || dayOf(card.createdAt) >= from) &&
        (!to || dayOf(card.createdAt) <= to) &&
        (!keyword || isHeldBy(card, keyword)) &&
        (!(expireStart || expireEnd) || expiresWithin(card, expireStart, expireEnd || '9999')) &&
        hasStatus(call, card),
    )
    .sort((a, b) => b.createdAt - a.createdAt || b.id - a.id);
}
