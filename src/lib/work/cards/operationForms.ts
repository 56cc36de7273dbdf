// The forms that change a card: what each starts with, and what it sends once it passes its checks.
import { centsToPlainInput } from '@/lib/format/money';
import { isDigits } from '@/lib/format/text';
import { addDays, parseDay } from '@/lib/format/time';
import { dateOnly, ymd } from '@/lib/work/kit/dates';
import type { Portal } from '@/lib/workSession/workspaces';

import { CARD_STATE, ITEM_TYPE, OPEN_METHOD, OPEN_METHODS } from './labels';
import type { WorkMemberCard } from './types';
import { cardUnit, remainingWorth, worthInputText, worthOrNull, worthWithUnit } from './worth';

/**
 * The value can be read only after `ok` has been tested, so a form that failed its checks cannot
 * be sent by mistake.
 */
export type OpCheck<T> = { ok: true; value: T } | { ok: false; message: string };

export const pass = <T>(value: T): OpCheck<T> => ({ ok: true, value });
/**
 * OpCheck<never> fits every OpCheck<T>, so one helper serves all the forms.
 */
export const fail = (message: string): OpCheck<never> => ({ ok: false, message });

export const worthNoun = (itemType: number) => (itemType === ITEM_TYPE.amount ? '金额' : '数量');

export const REMARK_LENGTH = 255;

/** Only the remark is shortened: the note may be the only place that mentions a fee. */
export const remarkWithNote = (remark: string, note: string) =>
  remark.trim().slice(0, REMARK_LENGTH - note.length) + note;

export const extensionInitial = (card: WorkMemberCard) => ({ expiredAt: dateOnly(card.expireAt) });

export function extensionArgs(typed: string): OpCheck<{ expiredAt: string }> {
  // The time is the last second of the chosen day, so the card lasts through it: 2024-07-01 is
  // sent as 2024-07-01T23:59:59.
  const day = dateOnly(typed);
  return day ? pass({ expiredAt: `${day}T23:59:59` }) : fail('请选择过期时间');
}

/** Counted from the card's own end, or from today once that has passed. */
export function extendedExpiry(card: WorkMemberCard, days: number, now: Date): string {
  // Days in year-month-day form sort as text, so a plain comparison is enough. With today at
  // 2024-06-01, 30 days more lead from 2024-12-31 to 2025-01-30, but from 2024-05-01, already
  // past, to 2024-07-01. A card without an end also counts from today.
  const expiry = dateOnly(card.expireAt);
  return ymd(addDays((expiry > ymd(now) && parseDay(expiry)) || now, days));
}

export const PAID_TYPE = { free: 1, fromWorth: 2 } as const;

export interface PaidExtensionForm {
  days: string;
  paidType: number;
  worth: string;
}

/**
 * The worth matters only when the extension is paid from the card; for a free one it is neither
 * checked nor sent.
 */
export function paidExtensionArgs(
  { days, paidType, worth }: PaidExtensionForm,
  { itemType, category }: WorkMemberCard,
): OpCheck<{ extensionDays: number; paidType: number; paidWorth?: number }> {
  // Text that is not all digits becomes 0 and is refused together with a typed 0: '007' gives 7,
  // '30.5' gives 0.
  const extensionDays = isDigits(days) ? Number(days) : 0;
  if (extensionDays === 0) return fail('请填写延期天数');
  if (paidType === PAID_TYPE.free) return pass({ extensionDays, paidType });
  // For an amount card the result is in cents, so '12.5' gives 1250. Null and 0 are both refused
  // below, as a paid extension has to take something.
  const paidWorth = worthOrNull(worth, itemType);
  return paidWorth
    ? pass({ extensionDays, paidType, paidWorth })
    : fail(`请填写要扣的储值量（${cardUnit(itemType, category)}）`);
}

export type LimitForm = ReturnType<typeof limitInitial>;

/** 0 is no limit, and no store is every store. */
interface Limits {
  daily: number;
  weekly: number;
  monthly?: number;
  stadium?: number[];
}

/**
 * The form holds the numbers as text while they are edited. Store ids that are not above 0 name no
 * store and are dropped.
 */
export const limitInitial = (card: WorkMemberCard) => ({
  daily: String(card.dailyLimit),
  weekly: String(card.weeklyLimit),
  monthly: String(card.monthlyLimit),
  stadium: card.stadiumLimit.filter((id) => id > 0),
});

/**
 * The monthly limit is the only one that may stay blank, and it is then left out instead of being
 * sent as 0, which would mean no limit. Daily '2', weekly '0' and a blank month give { daily: 2,
 * weekly: 0 }. The stores are sent only if the caller asks for them.
 */
export function limitArgs(form: LimitForm, withStores: boolean): OpCheck<{ new: Limits }> {
  const hasMonthly = form.monthly.trim() !== '';
  if (!isDigits(form.daily)) return fail('请输入每日限制');
  if (!isDigits(form.weekly)) return fail('请输入每周限制');
  if (hasMonthly && !isDigits(form.monthly)) return fail('每月限制请填整数，0 表示不限制');
  return pass({
    new: {
      daily: Number(form.daily),
      weekly: Number(form.weekly),
      ...(hasMonthly && { monthly: Number(form.monthly) }),
      ...(withStores && { stadium: form.stadium }),
    },
  });
}

/**
 * `as const` keeps each key as a literal, from which StatKey is built. The source also decides
 * which fields a portal may change, so a new field needs the right one.
 */
export const STAT_FIELDS = [
  { key: 'salesOrigin', label: '销售渠道', source: 'channels', placeholder: '请选择销售渠道' },
  { key: 'stadiumId', label: '门店', source: 'stadiums', placeholder: '请选择门店' },
  { key: 'statsStadium', label: '业绩门店', source: 'stadiums', placeholder: '该卡的销售业绩归属门店' },
  { key: 'advisorId', label: '责任销售', source: 'advisors', placeholder: '责任销售有该卡的维护权限' },
  { key: 'statsAdvisor', label: '业绩销售', source: 'advisors', placeholder: '该卡的销售业绩归属销售' },
  { key: 'coachId', label: '责任教练', source: 'coaches', placeholder: '教练有该卡的维护权限' },
  { key: 'statsCoach', label: '业绩教练', source: 'coaches', placeholder: '请选择业绩教练/老师' },
] as const;

type StatKey = (typeof STAT_FIELDS)[number]['key'];
export type StatisticsForm = Record<StatKey | 'isNew', number | null>;

/**
 * Codes other than 1 and 2 count as not answered.
 */
const isNewOrNot = (isNew: number | null) => isNew === 1 || isNew === 2;

/**
 * Serves both as the starting form and as the base that statisticsArgs compares with, so an
 * untouched form shows no change.
 */
export function statisticsInitial(card: WorkMemberCard): StatisticsForm {
  const { salesOrigin, stadiumId, statsStadium, advisorId, statsAdvisor, coachId, statsCoach } = card;
  const isNew = isNewOrNot(card.isNew) ? card.isNew : null;
  return { salesOrigin, stadiumId, statsStadium, advisorId, statsAdvisor, coachId, statsCoach, isNew };
}

/** The field that staff in each portal may not change, since it would move the card to or from themselves. */
const OWN_SOURCE: Partial<Record<Portal, string>> = {
  store: 'stadiums',
  sales: 'advisors',
  coach: 'coaches',
};

/**
 * Fields are dropped by source, so both fields of a pair go: sales staff lose advisorId and
 * statsAdvisor. Without a portal all fields stay.
 */
export const statFieldsForPortal = (portal: Portal | null): StatKey[] =>
  STAT_FIELDS.filter(({ source }) => !portal || source !== OWN_SOURCE[portal]).map(({ key }) => key);

/**
 * Sends only what differs from the card, within the keys that the caller allows. If advisorId goes
 * from 3 to 5 and nothing else changes, the value is { new: { advisorId: 5 } }.
 */
export function statisticsArgs(
  form: StatisticsForm,
  card: WorkMemberCard,
  keys: readonly StatKey[],
): OpCheck<{ new: Partial<StatisticsForm> }> {
  if (!isNewOrNot(form.isNew)) return fail('请选择是否新客');
  const before = statisticsInitial(card);
  // A field set to null is passed over, so it is not reported as a change. isNew is compared
  // whatever the portal, as it belongs to no staff source.
  const changed = [...keys, 'isNew' as const].filter(
    (key) => form[key] !== null && form[key] !== before[key],
  );
  if (changed.length === 0) return fail('统计归属没有改动，无需提交');
  return pass({ new: Object.fromEntries(changed.map((key) => [key, form[key]])) });
}

export const CARD_SWITCH = { resume: 1, stop: 2 } as const;

export interface StopCardForm {
  operate: number | null;
  openMethod: number | null;
  openAt: string;
}

/**
 * openMethod goes only with a resume, and openAt only with a resume at a later day.
 */
export interface CardSwitch {
  operate: number;
  openMethod?: number;
  openAt?: string;
  remark: string;
}

/** A card that was never opened may as well be meant to open as to stop. */
function usualSwitch({ status, openAt }: WorkMemberCard, today: string) {
  if (status === CARD_STATE.stopped) return CARD_SWITCH.resume;
  // A card counts as opened from its opening day on. With no such day, or one still to come,
  // nothing is preselected and staff must choose.
  return openAt && dateOnly(openAt) <= today ? CARD_SWITCH.stop : null;
}

/**
 * An opening method that is not among the options starts as unchosen, and the day is filled in
 * only for the method that uses it.
 */
export const stopCardInitial = (card: WorkMemberCard, today: string): StopCardForm => ({
  operate: usualSwitch(card, today),
  openMethod: OPEN_METHODS.find(({ value }) => value === card.openMethod)?.value ?? null,
  openAt: card.openMethod === OPEN_METHOD.later ? dateOnly(card.openAt) : '',
});

/**
 * Fields that do not belong to the chosen switch are dropped even if they were filled in earlier.
 * Stopping a card sends no method or day, and a day is checked only for a later opening.
 */
export function stopCardPayload(form: StopCardForm, remark: string, today: string): OpCheck<CardSwitch> {
  // Called last on each path, so a missing choice is reported before a missing remark.
  const withRemark = (fields: Omit<CardSwitch, 'remark'>) =>
    remark.trim() ? pass({ ...fields, remark: remark.trim() }) : fail('请输入备注');

  const { operate, openMethod } = form;
  if (!operate) return fail('请选择是否启用');
  if (operate === CARD_SWITCH.stop) return withRemark({ operate });
  if (!openMethod) return fail('请选择启用方式');
  if (openMethod !== OPEN_METHOD.later) return withRemark({ operate: CARD_SWITCH.resume, openMethod });
  const openAt = dateOnly(form.openAt);
  if (!openAt) return fail('请选择启用时间');
  // Both are year-month-day texts, so they compare in order of time; today itself is accepted.
  if (openAt < today) return fail('启用时间不能早于今天');
  return withRemark({ operate: CARD_SWITCH.resume, openMethod, openAt });
}

export const REFUND_WORTH_INITIAL = '';

/**
 * An untouched field has a state of its own, apart from a wrong one, and carries no message;
 * refundArgs supplies the wording for it.
 */
export type RefundWorthCheck =
  { state: 'empty' } | { state: 'ok'; worth: number } | { state: 'invalid' | 'exceeds'; message: string };

/**
 * The checks go from unreadable to zero to too many decimals, and only a number that passes them
 * is held against what the card has left. Handing back exactly the remainder is allowed.
 */
export function refundWorthCheck(typed: string, card: WorkMemberCard): RefundWorthCheck {
  if (typed.trim() === '') return { state: 'empty' };
  const invalid = (message: string) => ({ state: 'invalid', message }) as const;
  const { itemType, category } = card;
  const isAmount = itemType === ITEM_TYPE.amount;
  const worth = worthOrNull(typed, itemType);
  if (worth === null) return invalid(isAmount ? '退款金额请填数字，最多两位小数' : '退款数量请填数字');
  if (worth === 0) return invalid(`请输入退款${worthNoun(itemType)}`);
  // The tolerance absorbs binary rounding: 1.15 * 100 comes to 114.99999999999999 and still
  // passes, while 1.155 is about half a step off and fails.
  if (Math.abs(worth * 100 - Math.round(worth * 100)) > 1e-8) return invalid('退款数量最多保留两位小数');
  const remaining = remainingWorth(card);
  if (worth <= remaining) return { state: 'ok', worth };
  const left = worthWithUnit(remaining, itemType, category);
  return { state: 'exceeds', message: `退款${worthNoun(itemType)}不能超过卡内剩余的 ${left}，请重新填写。` };
}

/**
 * A rule amount of 0 is a real answer and stays 0; only a missing one falls back to the original
 * amount.
 */
export const refundAmountDefault = (quote: { ruleRefundAmount?: number | null; originalAmount: number }) =>
  quote.ruleRefundAmount ?? quote.originalAmount;

export type LevelingForm = ReturnType<typeof levelingInitial>;

export const levelingInitial = (card: WorkMemberCard) => ({
  surplusAmount: centsToPlainInput(card.surplusAmount),
  worth: worthInputText(card.worth, card.itemType),
  surplusWorth: worthInputText(card.surplusWorth, card.itemType),
});

/**
 * Zero is accepted in all three fields, as only null marks an unreadable text. What is left may
 * equal what was bought but not exceed it; surplusAmount takes no part in that comparison.
 */
export function levelingArgs(
  form: LevelingForm,
  { itemType }: WorkMemberCard,
): OpCheck<Record<keyof LevelingForm, number>> {
  // This field is money whatever the kind of card, so it is read as an amount even for a card that
  // counts uses.
  const surplusAmount = worthOrNull(form.surplusAmount, ITEM_TYPE.amount);
  const worth = worthOrNull(form.worth, itemType);
  const surplusWorth = worthOrNull(form.surplusWorth, itemType);
  if (surplusAmount === null) return fail('请填写剩余金额（元，最多两位小数）');
  if (worth === null) return fail('请填写购买量');
  if (surplusWorth === null) return fail('请填写剩余购买量');
  return surplusWorth > worth
    ? fail('剩余购买量不能大于购买量')
    : pass({ worth, surplusWorth, surplusAmount });
}
