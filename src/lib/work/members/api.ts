import { workHttp, workQs } from '@/lib/http/workClient';
import { isRecord, record } from '@/lib/read/fields';
import type { StoreQuery } from '@/lib/work/core/queries';
import type { ReviewDecision } from '@/lib/work/core/types';

import { parseMemberOption } from './types';

export const getMemberOptions = (keyword: string) =>
  workHttp.getAll('/api/members', parseMemberOption, { view: 'options', keyword });

/** Null when nobody in the business has this number. */
export async function getMemberByPhone(phone: string) {
  const reply = await workHttp.get(`/api/members/lookup-by-phone${workQs({ phone })}`);
  return isRecord(reply) ? parseMemberOption(reply) : null;
}

export const getPhoneOperations = (query: StoreQuery & { status?: number }) =>
  workHttp.getList('/api/members/phone-operations', record, query);

export const reviewPhoneOperation = (id: number, decision: ReviewDecision, auditRemark?: string) =>
  workHttp.post(`/api/members/phone-operations/${id}/${decision}`, { auditRemark });
