import { workHttp } from '@/lib/http/workClient';
import { numberOrNull, record, type Raw } from '@/lib/read/fields';
import type { StoreQuery } from '@/lib/work/core/queries';
import { parseNamed, type ReviewDecision } from '@/lib/work/core/types';

const parseCardTypeOption = (raw: Raw) => ({ ...parseNamed(raw), packageId: numberOrNull(raw.packageId) });

export const getCardTypeOptions = (category?: string) =>
  workHttp.getAll('/api/cards/types', parseCardTypeOption, { lite: 1, category });

export const getCardPackageOptions = (category?: string) =>
  workHttp.getAll('/api/cards/packages', parseNamed, { lite: 1, category });

export const getCardOperations = (query: StoreQuery & { status?: number }) =>
  workHttp.getAll('/api/cards/operations', record, query);

export const reviewCardOperation = (id: number, decision: ReviewDecision, auditRemark?: string) =>
  workHttp.post(`/api/cards/operations/${id}/${decision}`, { auditRemark });
