import { http } from '@/lib/http/client';
import { ApiError, isLoginError, isTurnedAway } from '@/lib/http/refusal';
import { num, record, text } from '@/lib/read/fields';

import type { RoleApplication } from './application';
import { merchantBody, type MerchantDraft } from './merchant';

/** A member has one application at a time, whatever its role. */
export interface ApplyStatus {
  auditStatus: number;
  roleType: number;
  coachId: number;
  rejectReason: string;
}

/** Some platforms refuse it to members who have never applied. */
export async function getApplyStatus(): Promise<ApplyStatus> {
  const reply = record(
    await http.get('/v1/platform/coach_apply/status').catch((error: unknown) => {
      const isRefused = error instanceof ApiError && isTurnedAway(error) && !isLoginError(error);
      if (!isRefused) throw error;
    }),
  );
  return {
    auditStatus: num(reply.audit_status),
    roleType: num(reply.role_type),
    coachId: num(reply.coach_id),
    rejectReason: text(reply.reject_reason),
  };
}

export async function submitApply(application: RoleApplication, resubmit = false) {
  const path = resubmit ? '/v1/platform/coach_apply/resubmit' : '/v1/platform/coach_apply/submit';
  const reply = await http.post(path, application, { seenIn: '申请身份入驻', seenAt: '/identity' });
  return { status: num(record(reply).audit_status, 1) };
}

export async function submitMerchantApply(draft: MerchantDraft): Promise<void> {
  const advice = '审核结果会通过手机号通知你；没有等到，再提交一次。';
  await http.post('/v1/platform/merchant_apply/submit', merchantBody(draft), { advice });
}
