/*
 * Covers entering a new lead, from the empty form to the request body, and what to do when the
 * phone number is already known. `validateNewCustomer` should pass before `newCustomerBody` is
 * built, since the body only trims and converts. `duplicateDecision` works separately on the reply
 * of a number lookup.
 */
import { followTimestamp } from './dates';
import { PHONE_RULE } from './phone';
import { isRenewal } from './rules';
import type { CustomerLookup, LeadScope } from './types';

export const NO_CHANNEL = '请选择来源渠道';

export interface NewCustomerForm {
  phone: string;
  name: string;
  gender?: number;
  stadiumId?: number;
  category?: number;
  intention?: number;
  channel?: number;
  nextDate: string;
  content: string;
  leadType: number;
  followStatus: number;
  inviterId?: number;
  advisorId?: number;
  remark: string;
}

/** A renewal is entered as about to expire, although the list opens on those about to be used up. */
export const ofLeadType = (leadType: number) => ({ leadType, followStatus: isRenewal(leadType) ? 5 : 1 });

export const newCustomerDefaults = (stadiumId?: number): NewCustomerForm => ({
  phone: '',
  name: '',
  stadiumId,
  nextDate: '',
  content: '',
  remark: '',
  ...ofLeadType(1),
});

/**
 * Reports one fault at a time, the first in this order. The next follow-up day is optional and not
 * checked.
 */
export function validateNewCustomer(form: NewCustomerForm): string | undefined {
  const phone = form.phone.trim();
  if (!phone) return '请输入手机号码';
  if (!PHONE_RULE.test(phone)) return '请输入正确的手机号码';
  if (!form.name.trim()) return '请输入姓名';
  // These ids and codes are tested for truth, so 0 counts as not chosen.
  if (!form.stadiumId) return '请选择所属门店';
  if (!form.category) return '请选择客资类别';
  if (!form.intention) return '请选择客资意向度';
  if (!form.channel) return NO_CHANNEL;
  return form.content.trim() ? undefined : '请填写咨询内容';
}

/**
 * `codes` is everything not named here, so a field added to the form is sent without a change to
 * this function.
 */
export const newCustomerBody = ({ phone, name, content, nextDate, remark, ...codes }: NewCustomerForm) => ({
  phone: phone.trim(),
  name: name.trim(),
  ...codes,
  initialFollowContent: content.trim(),
  nextFollowAt: followTimestamp(nextDate),
  remark: remark.trim() || undefined,
});

export type NewCustomerBody = ReturnType<typeof newCustomerBody>;

export type DuplicateDecision =
  | { kind: 'none' }
  | { kind: 'hint' | 'blocked'; message: string }
  | { kind: 'view'; message: string; customerId: number; phone: string; scope: LeadScope };

export function duplicateDecision(
  { activeCustomer: lead, isMember }: CustomerLookup,
  { staffId, isSales }: { staffId?: number; isSales: boolean },
): DuplicateDecision {
  // An active lead outweighs membership: the hint for members appears only when there is no such
  // lead.
  if (!lead) {
    return isMember
      ? { kind: 'hint', message: '该手机号已是会员，仍可按续费等情况录入客资' }
      : { kind: 'none' };
  }
  const view = {
    kind: 'view',
    message: '该客户已存在，是否去查看？',
    customerId: lead.id,
    phone: lead.phone,
  } as const;
  // Comes first because a lead without an advisor is open to whoever asks, sales or not.
  if (!lead.advisorId) return { ...view, message: '该客户已在公海客资里，是否去查看？', scope: 'public' };
  if (lead.advisorId === staffId) return { ...view, scope: 'mine' };
  // Someone else has the lead: sales staff stop here, others may open it in the scope of all
  // leads. An unknown `staffId` matches no advisor and ends here too.
  return isSales
    ? { kind: 'blocked', message: '客资已存在，且他人正在跟进。无法继续' }
    : { ...view, scope: 'all' };
}
