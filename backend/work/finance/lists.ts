// What the lists of payments and of refunds share.

import { orders, type Order } from '../../core/ledger.ts';
import type { Acting } from '../../http/rights.ts';
import { scopeOf } from '../../http/scope.ts';
import type { Call } from '../../http/subject.ts';

interface OfOrder {
  id: number;
  orderId: number;
}

/** Null when the money is not a business's. */
export function storeOf({ orderId }: Pick<OfOrder, 'orderId'>): number | null {
  const { line, storeId } = orders.need(orderId);
  return line === null ? null : storeId;
}

export const isWithin = (acting: Acting) => (row: OfOrder) => acting.storeIds.includes(storeOf(row) ?? 0);

/** By query field: whether a row has the value that was asked for. */
export type Filters<Row> = Record<string, (value: string, row: Row, order: Order) => boolean>;

export const byAdvisor = (id: string, _: unknown, { credit }: Order) => credit.advisorId === Number(id);

interface Listing<Row> {
  ofStore(storeId: number): Row[];
  /** The moment that `dateBasis` names; a row that lacks it lies in no range. */
  momentOf(row: Row, basis: string): number | null;
  filters: Filters<Row>;
}

/** The rows of the call's stores and days that pass its filters, the newest first. */
export function rowsAskedFor<Row extends OfOrder>(call: Call, { ofStore, momentOf, filters }: Listing<Row>) {
  const scope = scopeOf(call);
  const basis = call.text('dateBasis');
  const asked = Object.entries(filters).filter(([name]) => call.has(name));
  const isInRange = (row: Row) => {
    const moment = momentOf(row, basis);
    return moment === null ? !scope.from && !scope.to : scope.covers(storeOf(row), moment);
  };
  return scope.storeIds
    .flatMap((storeId) => ofStore(storeId))
    .filter(isInRange)
    .filter((row) => asked.every(([name, passes]) => passes(call.text(name), row, orders.need(row.orderId))))
    .toSorted((a, b) => (momentOf(b, basis) ?? 0) - (momentOf(a, basis) ?? 0) || b.id - a.id);
}
