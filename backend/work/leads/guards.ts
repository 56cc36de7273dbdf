/*
 * Pairs each route that changes leads or tags with a caller under `by`, another under `notBy`, and
 * the values to call it with. Serving a lead is set against a coach, overseeing leads against the
 * advisor, and adding a tag against finance.
 */
import { CHANNEL, PEOPLE, STORE } from '../../core/cast.ts';
import { staffOf } from '../../core/staff.ts';
import type { Guards } from '../../testing/guards.ts';
import { LEAD } from './cast.ts';

const { advisor, manager, coach, finance } = PEOPLE;
/**
 * Claiming needs a lead that nobody follows, so that route sends the one in the pool instead.
 */
const { id } = LEAD.overdue;

const serving = { by: advisor, notBy: coach };
const overseeing = { by: manager, notBy: advisor };

/**
 * The new advisor goes in at the top level, so the -1 inside `filters` still selects leads without
 * one.
 */
const toAdvisor = (values: object) => ({ ...values, advisorId: staffOf(advisor).id });

export const GUARDS: Guards = {
  'POST /api/crm/customers': { ...serving, values: { stadiumId: STORE.chaoyang } },
  'PATCH /api/crm/customers/:id': { ...serving, values: { id } },
  'POST /api/crm/customers/:id/follows': { ...serving, values: { id } },
  'POST /api/crm/customers/:id/prepare-card': { ...serving, values: { id } },
  'POST /api/crm/customers/claim': { ...serving, values: { ids: [LEAD.inPool.id] } },
  'POST /api/crm/customers/:id/correct-channel': { ...overseeing, values: { id, channel: CHANNEL.walkIn } },
  'POST /api/crm/customers/:id/distribute': { ...overseeing, values: toAdvisor({ id }) },
  'POST /api/crm/customers/transfer': { ...overseeing, values: toAdvisor({ ids: [id] }) },
  'POST /api/crm/customers/transfer-filter': {
    ...overseeing,
    values: toAdvisor({ filters: { advisorId: -1 } }),
  },
  'POST /api/crm/tags': { by: manager, notBy: finance, values: { name: '周末晨练' }, anyBusiness: true },
};
