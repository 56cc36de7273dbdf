/*
 * Pairs the e-sign endpoints with the parsers in `./types`, so callers of the reads get normalised
 * objects instead of raw replies. The two writes, a PATCH of a template and the POST that signs,
 * pass no parser. `template` and `contractMember` have no endpoint of their own here and derive
 * their answer from a list call.
 */
import { workHttp } from '@/lib/http/workClient';
import { createSignal } from '@/lib/load/signal';
import type { PageQuery, StoreQuery } from '@/lib/work/core/queries';
import { seenOn } from '@/lib/work/core/seenOn';

import type { esignTemplateBody } from './templates';
import { parseContract, parseContractLog, parseTemplate } from './types';

export const contractsChanged = createSignal();

export const templates = () => workHttp.getAll('/api/esign/templates', parseTemplate);

export async function template(id: number) {
  // Looks the id up in the full list of templates, so a missing id throws here instead of reaching
  // the caller as undefined.
  const found = (await templates()).find((one) => one.id === id);
  if (!found) throw new Error('模板不存在，可能已被删除');
  return found;
}

export const updateTemplate = (id: number, body: ReturnType<typeof esignTemplateBody>) =>
  workHttp.patch(`/api/esign/templates/${id}`, body);

export const contracts = (query: PageQuery & StoreQuery & { memberId?: number }) =>
  workHttp.getList('/api/esign/contracts', parseContract, query);

export const contract = (id: number) => workHttp.getOne(`/api/esign/contracts/${id}`, parseContract);

export const contractLogs = (id: number) =>
  workHttp.getAll(`/api/esign/contracts/${id}/logs`, parseContractLog);

export const signContract = (id: number) =>
  workHttp.post(`/api/esign/contracts/${id}/sign`, {}, { repeatable: true, ...seenOn('esign-contracts') });

/** Read from the list of contracts, because only its rows are sure to name the member. */
export async function contractMember(memberId: number) {
  // One row is enough, since the query already narrows to the member; an empty list leaves `first`
  // undefined and gives null.
  const [first] = (await contracts({ page: 1, pageSize: 1, memberId })).list;
  return first ? { name: first.memberName, phone: first.memberPhone } : null;
}
