import { firstText, num, record, text, type Raw } from '@/lib/read/fields';

import { TRIAL_STATUS_TEXT } from './labels';
import type { TrialApplication } from './types';

const NO_APPLICATION: TrialApplication = {
  exists: false,
  status: 0,
  statusText: '',
  trialName: '',
  trialPhone: '',
  preferredTime: '',
  levelText: '',
  remark: '',
  createdAt: '',
  platformOrderId: 0,
};

const fmtTime = (time: string) => time.replace(/^(\d{4}-\d{2}-\d{2})[T ](\d{2}:\d{2}).*/, '$1 $2');

export function parseTrialApplication(reply: Raw): TrialApplication {
  const raw = record(reply.trial_application ?? reply.application ?? reply);
  const exists =
    firstText(raw.trial_phone, raw.trial_name, raw.trial_nikname) || num(raw.id) || num(raw.trial_id);
  if (!exists) return NO_APPLICATION;

  const status = num(raw.status, 1);
  return {
    exists: true,
    status,
    statusText: TRIAL_STATUS_TEXT[status] ?? '已提交',
    trialName: text(raw.trial_name ?? raw.trial_nikname),
    trialPhone: text(raw.trial_phone),
    preferredTime: text(raw.preferred_time),
    levelText: text(raw.level_text),
    remark: text(raw.remark),
    createdAt: fmtTime(text(raw.created_at ?? raw.application_time)),
    platformOrderId: num(reply.platform_order_id ?? raw.platform_order_id),
  };
}
