import { isNotFound } from '@/lib/http/found';
import { WorkApiError, workHttp } from '@/lib/http/workClient';
import { createSignal } from '@/lib/load/signal';
import { numberOrNull, parseNamed, record } from '@/lib/read/fields';
import type { PageQuery } from '@/lib/work/core/queries';
import { seenOn } from '@/lib/work/core/seenOn';
import { parseMemberOption } from '@/lib/work/members/types';
import { staffInService } from '@/lib/work/hq/api';
import { cascadeIn } from '@/lib/work/operations/channelChange';

import type { CustomerPatch } from './editForm';
import type { LeadQuery } from './filters';
import type { FollowBody } from './followForm';
import type { NewCustomerBody } from './newForm';
import {
  parseCardOption,
  parseCrmTag,
  parseCustomer,
  parseCustomerDashboard,
  parseCustomerFollow,
  parseCustomerLookup,
  parseProjectType,
  parseSourceChannel,
  type Customer,
  type LeadScope,
} from './types';

const CONFLICT = 409;

const seenAsLead = () => seenOn('customers', 'mine');

export const leadsChanged = createSignal();

export const customers = (query: LeadQuery & PageQuery & { keyword?: string }) =>
  workHttp.getList('/api/crm/customers', parseCustomer, { pageSize: 20, ...query });

export const customerCount = async (query: LeadQuery) =>
  (await workHttp.getList('/api/crm/customers', record, { ...query, page: 1, pageSize: 1 })).total;

export const customer = (id: number) => workHttp.getOne(`/api/crm/customers/${id}`, parseCustomer);

/** Searches one scope after the other. A failed search is reported only when no other finds the lead. */
export async function customerById(id: number, keyword: string, first: LeadScope): Promise<Customer | null> {
  const failures: unknown[] = [];
  for (const scope of new Set<LeadScope>([first, 'mine', 'public', 'all'])) {
    try {
      const found = (await customers({ scope, keyword, page: 1 })).list.find((lead) => lead.id === id);
      if (found) return found;
    } catch (error) {
      failures.push(error);
    }
  }
  if (failures.length > 0) throw failures[0];
  return null;
}

export async function customerDetail(id: number, keyword?: string, scope: LeadScope = 'mine') {
  try {
    return await customer(id);
  } catch (error) {
    if (keyword) return customerById(id, keyword, scope);
    if (isNotFound(error)) return null;
    throw error;
  }
}

export const lookUpCustomer = (phone: string) =>
  workHttp.getOne('/api/crm/customers/lookup', parseCustomerLookup, { phone });

export const createCustomer = async (body: NewCustomerBody) =>
  parseCustomer(record(await workHttp.post('/api/crm/customers', body, seenAsLead())));

/** Answers which records moved along with a new source channel, if there was one. */
export const updateCustomer = async (id: number, patch: CustomerPatch) =>
  cascadeIn(await workHttp.patch(`/api/crm/customers/${id}`, patch));

/**
 * Answers how many leads were claimed. If none was, they have all been claimed by others, which is thrown as a refusal.
 */
export async function claimCustomers(ids: number[]): Promise<number> {
  const { claimed } = record(
    await workHttp.post('/api/crm/customers/claim', { ids }, seenOn('mine', 'customers')),
  );
  const count = numberOrNull(claimed) ?? ids.length;
  if (count === 0) throw new WorkApiError('客资已被认领，不在公海了', CONFLICT);
  return count;
}

export const wasClaimedByOthers = (error: unknown) =>
  error instanceof WorkApiError && error.status === CONFLICT;

export const transferCustomers = (ids: number[], advisorId: number, stadiumId?: number) =>
  workHttp.post('/api/crm/customers/transfer', { ids, advisorId, stadiumId }, { repeatable: true });

export const distributeCustomer = (id: number, advisorId: number) =>
  workHttp.post(`/api/crm/customers/${id}/distribute`, { advisorId }, { repeatable: true });

/** Answers how many were handed over; null when the server does not say. */
export async function transferCustomersByFilter(query: LeadQuery, advisorId: number) {
  const filters = Object.fromEntries(
    Object.entries(query).filter(([, value]) => value != null && value !== ''),
  );
  const reply = await workHttp.post(
    '/api/crm/customers/transfer-filter',
    { filters, advisorId },
    seenAsLead(),
  );
  return numberOrNull(record(reply).transferred);
}

export const follows = (id: number) =>
  workHttp.getAll(`/api/crm/customers/${id}/follows`, parseCustomerFollow);

export const addFollow = (id: number, body: FollowBody) =>
  workHttp.post(`/api/crm/customers/${id}/follows`, body, {
    seenIn: '客资详情',
    seenAt: `/work/sales/customer/${id}`,
    about: body,
  });

/** The caller's leads that are due today or overdue. */
export const dueCustomers = (limit = 200) =>
  workHttp.getAll('/api/crm/customers/todo', parseCustomer, { limit });

export const customerDashboard = (query?: { start?: string; end?: string }) =>
  workHttp.getOne('/api/crm/customers/dashboard', parseCustomerDashboard, query);

export const inviters = () => workHttp.getAll('/api/crm/customers/inviters', parseNamed);

export const cardOptions = (keyword: string) =>
  workHttp.getAll('/api/crm/customers/card-options', parseCardOption, { keyword });

/** Opens the member file that a card is then sold to. */
export const prepareCard = async (id: number) =>
  parseMemberOption(record(await workHttp.ask(`/api/crm/customers/${id}/prepare-card`)));

export const tags = () => workHttp.getAll('/api/crm/tags', parseCrmTag);

export const createTag = (name: string) =>
  workHttp.post('/api/crm/tags', { name }, { seenIn: '常用标签管理', about: name });

export const channels = () => workHttp.getAll('/api/catalog/channels', parseSourceChannel);

export const projectTypes = () => workHttp.getAll('/api/catalog/project-types', parseProjectType);

export const sellAdvisors = () => staffInService('advisor');
