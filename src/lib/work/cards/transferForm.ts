// A transfer takes worth off one card, at its share of what that card cost, and buys worth on a new one.
import { centsToPlainInput } from '@/lib/format/money';
import { dateOnly } from '@/lib/work/kit/dates';
import { formatCents } from '@/lib/work/kit/money';

import { ITEM_TYPE } from './labels';
import { fail, pass, worthNoun } from './operationForms';
import type { CardItem, WorkMemberCard } from './types';
import { displayCardWorth, remainingWorth, worthInputText, worthOrNull, worthWithUnit } from './worth';

export const TRANSFER_TO = { holder: 1, other: 2 } as const;

export interface TransferForm {
  originalWorth: string;
  isMy: number;
  toMemberId: number | null;
  target: CardItem | null;
  targetWorth: string;
  /** In yuan. */
  targetAmount: string;
  expiredAt: string;
}

export const transferInitial = (): TransferForm => ({
  originalWorth: '',
  isMy: TRANSFER_TO.holder,
  toMemberId: null,
  target: null,
  targetWorth: '',
  targetAmount: '',
  expiredAt: '',
});

/** Rounds down. The precision drops the tiny error that fractions leave, which could cost a cent. */
const shareOf = (whole: number, part: number, of: number) =>
  Math.floor(Number(((whole * part) / of).toPrecision(15)));

export const transferOriginalAmount = (card: WorkMemberCard, worth: number) =>
  card.surplusWorth > 0 && worth > 0 ? shareOf(card.surplusAmount, worth, card.surplusWorth) : 0;

export const priceOf = ({ guidePrice, salesPrice }: CardItem) => (guidePrice > 0 ? guidePrice : salesPrice);

/** Cents for one stored unit. */
export const transferUnitPrice = (item: CardItem) =>
  item.faceWorth > 0 && priceOf(item) > 0 ? priceOf(item) / item.faceWorth : 0;

export const transferDefaultWorth = (amount: number, item: CardItem): number | null =>
  (transferUnitPrice(item) > 0 && amount > 0 && shareOf(item.faceWorth, amount, priceOf(item))) || null;

/** The lowest price is that of one yuan, one lesson or one day. The tolerance is for rounding errors. */
export const transferWorthTooMany = (amount: number, worth: number, { unitPrice, itemType }: CardItem) =>
  amount < displayCardWorth(worth * unitPrice, itemType) - 1e-6;

/** Follows a change of the worth or of the target. `cleared` says that more was typed than the card holds. */
export function transferRecalc(form: TransferForm, card: WorkMemberCard) {
  const worth = worthOrNull(form.originalWorth, card.itemType);
  if (!worth) return { form, originalAmount: 0, cleared: false };
  if (worth > remainingWorth(card)) {
    return { form: { ...form, originalWorth: '', targetAmount: '' }, originalAmount: 0, cleared: true };
  }
  const { target } = form;
  const originalAmount = transferOriginalAmount(card, worth);
  const suggested = target && transferDefaultWorth(originalAmount, target);
  const targetWorth = target && suggested ? worthInputText(suggested, target.itemType) : form.targetWorth;
  return {
    form: { ...form, targetAmount: centsToPlainInput(originalAmount), targetWorth },
    originalAmount,
    cleared: false,
  };
}

const targetValueOf = (form: TransferForm) => worthOrNull(form.targetAmount, ITEM_TYPE.amount) ?? 0;

/** In cents. The fee is null until both values are entered and valid. */
export function transferFigures(form: TransferForm, card: WorkMemberCard) {
  const worth = worthOrNull(form.originalWorth, card.itemType) ?? 0;
  const value = worth <= remainingWorth(card) ? transferOriginalAmount(card, worth) : 0;
  const fee = value - targetValueOf(form);
  return { value, fee: value > 0 && form.targetAmount !== '' && fee >= 0 ? fee : null };
}

export interface TransferDraft {
  form: TransferForm;
  warning: string;
}

/** For when the worth's field is left, or a target is chosen. A warning stays until the field is filled in again. */
export function settledTransfer(draft: TransferDraft, card: WorkMemberCard): TransferDraft {
  const { form, cleared } = transferRecalc(draft.form, card);
  if (!cleared) return { form, warning: form.originalWorth ? '' : draft.warning };
  const left = worthWithUnit(remainingWorth(card), card.itemType, card.category);
  return { form, warning: `转出${worthNoun(card.itemType)}不能超过卡内剩余的 ${left}，请重新填写。` };
}

/** For each keystroke. Too high a worth stays as typed until the field is left. */
export function typedTransfer(
  draft: TransferDraft,
  originalWorth: string,
  card: WorkMemberCard,
): TransferDraft {
  const typed = { ...draft.form, originalWorth };
  const { form, cleared } = transferRecalc(typed, card);
  return cleared ? { ...draft, form: typed } : { form, warning: '' };
}

/** For when the field of the new card's worth or value is left. */
export function checkedTarget(draft: TransferDraft): TransferDraft {
  const { form } = draft;
  const worth = form.target && worthOrNull(form.targetWorth, form.target.itemType);
  if (!form.target || worth === null) return draft;
  const value = targetValueOf(form);
  if (!transferWorthTooMany(value, worth, form.target)) return { form, warning: '' };
  return {
    form: { ...form, targetWorth: '' },
    warning: `转入${worthNoun(form.target.itemType)}过多：按转入价值 ${formatCents(value)} 计算，单价低于该卡项允许的最低单价，请减少后重填。`,
  };
}

export function transferArgs(form: TransferForm, card: WorkMemberCard) {
  const originalWorth = worthOrNull(form.originalWorth, card.itemType);
  if (!originalWorth) return fail(`请输入转出${worthNoun(card.itemType)}`);
  if (originalWorth > remainingWorth(card)) {
    const isAmount = card.itemType === ITEM_TYPE.amount;
    return fail(isAmount ? '转出金额不能超过卡内剩余金额' : '转出数量不能超过卡内剩余量');
  }
  const toMemberId = form.isMy === TRANSFER_TO.holder ? card.memberId : form.toMemberId;
  if (!toMemberId) return fail('请选择会员');

  const { target } = form;
  if (!target) return fail('请选择转入卡项');
  const targetWorth = worthOrNull(form.targetWorth, target.itemType);
  if (!targetWorth) return fail(`请输入转入${worthNoun(target.itemType)}`);
  const targetAmount = worthOrNull(form.targetAmount, ITEM_TYPE.amount);
  if (targetAmount === null) return fail('请输入转入价值');
  const handlingFee = transferOriginalAmount(card, originalWorth) - targetAmount;
  if (handlingFee < 0) return fail('转入价值不能超过转出价值');
  if (transferWorthTooMany(targetAmount, targetWorth, target)) {
    return fail(`转入${worthNoun(target.itemType)}过多，低于该卡项允许的最低单价`);
  }
  const expiredAt = dateOnly(form.expiredAt);
  if (!expiredAt) return fail('请选择过期时间');

  return pass({
    toMemberId,
    originalWorth,
    targetWorth,
    targetAmount,
    targetCardTypeId: target.id,
    targetItemType: target.itemType,
    targetCategory: target.category,
    expiredAt,
    handlingFee,
  });
}
