import { num, records, strictFlag, text, type Raw } from '@/lib/read/fields';
import { parseEvent } from '@/lib/work/approvals/events';

/** A store's labour cost of one month on its way from HR to finance. Money is in cents. */
export type CostHandoff = ReturnType<typeof parseCostHandoff>;

export const parseCostHandoff = (raw: Raw) => ({
  id: num(raw.id),
  stadiumId: num(raw.stadiumId),
  status: text(raw.status),
  /** The cost has changed since it was handed over. */
  stale: strictFlag(raw.stale),
  total: num(raw.total),
  summary: records(raw.summary).map((line) => ({ name: text(line.name), amount: num(line.amount) })),
  regionalId: num(raw.regionalId),
  financeId: num(raw.financeId),
  createdBy: num(raw.createdBy),
  events: records(raw.events).map(parseEvent),
});
