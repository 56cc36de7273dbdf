import { isPhone } from '@/lib/session/passwordRules';

import type { TrialApplication, TrialRequest } from './types';

export const phoneFault = (phone: string) => (isPhone(phone.trim()) ? null : '请输入正确的手机号');

export function validateTrial({ stadiumId, trialName, trialPhone, smsCode }: TrialRequest): string | null {
  if (!stadiumId) return '缺少门店信息';
  if (!trialName.trim()) return '请填写体验人姓名';
  return phoneFault(trialPhone) ?? (smsCode.trim() ? null : '请填写验证码');
}

export const isArranged = (application: TrialApplication) => application.status === 2;
