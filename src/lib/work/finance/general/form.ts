/*
 * Holds the rules of the form for a general receipt, from the empty form through the choice of a
 * type to the body that is posted. The portal decides whether an advisor and a store must be
 * chosen, and the same context has to go to validation and to the body. The amount stays text in
 * yuan until both convert it to cents. Build the body only after validateGeneralForm has returned
 * the empty text.
 */
import { centsToPlainInput, yuanToCents } from '@/lib/format/money';
import { memberLabel } from '@/lib/work/members/memberSearch';
import type { MemberOption } from '@/lib/work/members/types';
import type { Portal } from '@/lib/workSession/workspaces';

import type { GeneralReceiptBody, GeneralType } from './types';

export interface GeneralForm {
  generalTypeId: number | null;
  title: string;
  /** Yuan, as typed. */
  amount: string;
  amountLocked: boolean;
  advisorId: number | null;
  stadiumId: number | null;
  remark: string;
  /** Null for a walk-in customer. */
  memberId: number | null;
  memberName: string;
}

type GeneralFormContext = ReturnType<typeof generalFormContext>;

/** An advisor sells for themselves, and the store portal for its own store. */
export const generalFormContext = (portal: Portal | null) => ({
  needAdvisor: portal !== 'sales',
  needStadium: portal !== 'store',
});

export const emptyGeneralForm = (stadiumId: number | null = null): GeneralForm => ({
  generalTypeId: null,
  title: '',
  amount: '',
  amountLocked: false,
  advisorId: null,
  stadiumId,
  remark: '',
  memberId: null,
  memberName: '',
});

export const inputToCents = (text: string) => yuanToCents(text);

export function applyGeneralType(form: GeneralForm, type?: GeneralType): GeneralForm {
  // Clearing the type unlocks the amount but keeps the title and amount already entered.
  if (!type) return { ...form, generalTypeId: null, amountLocked: false };
  // A type without a price empties the amount. If the type also forbids editing, the form cannot
  // be completed, and validation says so in its own words.
  const amount = type.price > 0 ? centsToPlainInput(type.price) : '';
  return { ...form, generalTypeId: type.id, title: type.name, amount, amountLocked: !type.allowEditPrice };
}

export function pickedMemberText(member: MemberOption): string {
  const label = memberLabel(member);
  // A label that is already the phone number is not followed by the same number again.
  return member.phone && member.phone !== label ? `${label} ${member.phone}` : label;
}

/** The first fault, or the empty text. */
export function validateGeneralForm(
  form: GeneralForm,
  { needAdvisor, needStadium }: GeneralFormContext,
): string {
  const title = form.title.trim();
  const cents = inputToCents(form.amount);
  if (!form.generalTypeId) return '请选择收款类别';
  if (!title) return '收款名称不能为空';
  if (title.length > 200) return '收款名称最多 200 个字';
  // Blank is tested before the format, so an empty field asks for an amount, or reports the
  // missing price, and is not called malformed.
  if (!form.amount.trim()) {
    return form.amountLocked ? '这个收款类别没有设置价格，不能收款，请到网页后台补上价格' : '请输入金额';
  }
  // Null means that the text could not be read as an amount, which is kept apart from a readable
  // 0.
  if (cents === null) return '金额格式不对，最多保留两位小数';
  if (cents === 0) return '金额要大于 0';
  if (needAdvisor && !form.advisorId) return '请选择销售顾问';
  if (needStadium && !form.stadiumId) return '请选择销售门店';
  return form.remark.trim().length > 255 ? '订单备注最多 255 个字' : '';
}

/**
 * The zeros stand in for values that validation has already required. An advisor or store that the
 * context does not ask for is left undefined even when the form holds one, as are an empty remark
 * and a walk-in's member.
 */
export const generalReceiptBody = (form: GeneralForm, context: GeneralFormContext): GeneralReceiptBody => ({
  generalTypeId: form.generalTypeId ?? 0,
  title: form.title.trim(),
  amount: inputToCents(form.amount) ?? 0,
  advisorId: (context.needAdvisor && form.advisorId) || undefined,
  stadiumId: (context.needStadium && form.stadiumId) || undefined,
  memberId: form.memberId ?? undefined,
  remark: form.remark.trim() || undefined,
});
