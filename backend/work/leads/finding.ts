// Which leads a staff member reaches. One filter serves the list, its count and the handing over by filter.

import { DAY, dayOf, isDay, momentOf, today } from '../../core/clock.ts';
import { refuse } from '../../core/refusal.ts';
import { storeIdsOf, type Staff } from '../../core/staff.ts';
import type { Input } from '../../http/Input.ts';
import { leadsStore, type Acting } from '../../http/rights.ts';
import { followUpsOfLead, isInPool, leads, leadsOf, type Lead } from './records.ts';

/** In a filter: without an advisor, without a store. */
const NONE = -1;

/** Advisors and coaches work on their own leads; everyone else oversees those of their stores. */
export const oversees = ({ portal }: Acting) => portal !== 'sales' && portal !== 'coach';

/** Who gives a member another advisor. */
export const mayAssign = (acting: Acting) => oversees(acting) && leadsStore(acting);

const isAt = ({ storeId }: Lead, storeIds: number[]) => storeId === null || storeIds.includes(storeId);

const isListed = (acting: Acting, lead: Lead) =>
  lead.advisorId === acting.staff.id ||
  (isAt(lead, storeIdsOf(acting.staff)) && (oversees(acting) || isInPool(lead)));

/** The pool is the whole business's: whoever enters a customer who once asked at another store is led to them. */
export const requireLead = (acting: Acting, id: number) =>
  leads.need(
    id,
    (lead) => lead.businessId === acting.business.id && (isInPool(lead) || isListed(acting, lead)),
  );

type Test = (lead: Lead) => boolean;

function oneOf(filters: Input, name: string, valueOf: (lead: Lead) => number | null): Test {
  const wanted = filters.ints(name);
  return (lead) => wanted.length === 0 || wanted.includes(valueOf(lead) ?? NONE);
}

function within(filters: Input, name: string, momentOf: (lead: Lead) => number | null | undefined): Test {
  const from = filters.text(`${name}Start`);
  const to = filters.text(`${name}End`);
  if ([from, to].some((day) => day && !isDay(day))) refuse('日期格式不正确');
  if (!from && !to) return () => true;
  return (lead) => {
    const moment = momentOf(lead);
    return moment != null && dayOf(moment) >= from && (!to || dayOf(moment) <= to);
  };
}

function inScope(acting: Acting, filters: Input): Test {
  const scope = filters.text('scope');
  if (scope === 'mine') return (lead) => lead.advisorId === acting.staff.id;
  const namesStore = filters.has('stadiumId');
  return (lead) => (namesStore || isAt(lead, acting.storeIds)) && (scope !== 'public' || isInPool(lead));
}

/** The latest change first. */
export function findLeads(acting: Acting, filters: Input): Lead[] {
  const keyword = filters.text('keyword').trim();
  const tests: Test[] = [
    (lead) => isListed(acting, lead),
    inScope(acting, filters),
    (lead) => [lead.name, lead.phone, ...lead.otherPhones].some((text) => text.includes(keyword)),
    oneOf(filters, 'leadType', (lead) => lead.leadType),
    oneOf(filters, 'followStatus', (lead) => lead.followStatus),
    oneOf(filters, 'category', (lead) => lead.category),
    oneOf(filters, 'intention', (lead) => lead.intention),
    oneOf(filters, 'channel', (lead) => lead.channelId),
    oneOf(filters, 'advisorId', (lead) => lead.advisorId),
    oneOf(filters, 'stadiumId', (lead) => lead.storeId),
    within(filters, 'lastFollow', (lead) => followUpsOfLead(lead.id)[0]?.at),
    within(filters, 'nextFollow', (lead) => lead.nextFollowAt),
    within(filters, 'date', (lead) => lead.createdAt),
  ];
  return leadsOf(acting.business.id)
    .filter((lead) => tests.every((test) => test(lead)))
    .sort((a, b) => b.updatedAt - a.updatedAt || b.id - a.id);
}

/** Someone's own leads that are to be followed up today, or were to be earlier; the longest due first. */
export function dueLeadsOf(staff: Staff): Lead[] {
  const dueAt = (lead: Lead) => lead.nextFollowAt ?? Infinity;
  return leadsOf(staff.businessId)
    .filter((lead) => lead.advisorId === staff.id && dueAt(lead) < momentOf(today()) + DAY)
    .sort((a, b) => dueAt(a) - dueAt(b));
}
