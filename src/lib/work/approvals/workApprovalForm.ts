import { toCents } from '@/lib/format/money';
import { num } from '@/lib/read/fields';

import type { WorkApprovalDraft } from './workApproval';

/** The types that staff can file on this form. The others are filed on the screens of their subject. */
export type RaisedType = 'payment' | 'seal' | 'leave' | 'other';

export interface ApprovalForm {
  type: RaisedType;
  title: string;
  /** Yuan, as typed. */
  amount: string;
  content: string;
  stadiumId: number | null;
  /** "YYYY-MM-DD HH:mm" */
  leaveStart: string;
  leaveEnd: string;
  attachments: string[];
}

/** The fields that are emptied after a submission. The type and the store stay for the next one. */
export const BLANK_ENTRIES = {
  title: '',
  amount: '',
  content: '',
  leaveStart: '',
  leaveEnd: '',
  attachments: [],
};

export const NEW_APPROVAL_FORM: ApprovalForm = { ...BLANK_ENTRIES, type: 'leave', stadiumId: null };

export const TITLE_PLACEHOLDER: Record<RaisedType, string> = {
  leave: '如：事假一天',
  payment: '如：采购训练球',
  seal: '如：培训证明盖章',
  other: '申请事项',
};

// Accepts any number of decimals, and rounds them.
const centsOf = (yuan: string) => toCents(num(yuan));

export function validateApproval(form: ApprovalForm, allowed: readonly RaisedType[]): string | null {
  if (!allowed.includes(form.type)) return '当前岗位不支持此类申请';
  if (!form.title.trim()) return '请填写标题';
  if (form.type === 'payment' && centsOf(form.amount) <= 0) return '付款审批必须填写金额';
  if (form.type === 'leave' && !(form.leaveStart.trim() && form.leaveEnd.trim())) {
    return '请假需填写开始和结束时间';
  }
  return null;
}

function attachmentOf(url: string, index: number) {
  const ending = url.split('?')[0]?.split('.').at(-1) || 'jpg';
  return { name: `附件${index + 1}.${ending}`, url };
}

export const approvalBody = ({ type, ...form }: ApprovalForm): WorkApprovalDraft => ({
  type,
  title: form.title.trim(),
  amount: type === 'payment' ? centsOf(form.amount) : undefined,
  content: form.content.trim() || undefined,
  stadiumId: form.stadiumId ?? undefined,
  ...(type === 'leave' && { leaveStart: form.leaveStart.trim(), leaveEnd: form.leaveEnd.trim() }),
  attachments: form.attachments.length > 0 ? form.attachments.map(attachmentOf) : undefined,
});
