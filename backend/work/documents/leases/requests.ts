// An instalment becomes a payment request by itself. Its rent reaches the reports as any document's cost does.

import { backdated, DAY, momentOf, now } from '../../../core/clock.ts';
import { at } from '../../../core/queue.ts';
import { Refusal } from '../../../core/refusal.ts';
import { staffMembers, type Staff } from '../../../core/staff.ts';
import { stores } from '../../../core/stores.ts';
import { placeOf } from '../../hq/staff/place.ts';
import { raiseDocument } from '../handling.ts';
import type { Application } from '../records.ts';
import type { Instalment, Lease } from './records.ts';

/**
 * The amount is the monthly rent times the number of periods, and each period gets its own rent
 * allocation of one month's rent, so the allocations add up to the amount. With a rent of
 * 1,200,000 and three periods, the amount is 3,600,000 in three lines of 1,200,000.
 */
function rentRequest(keeper: Staff, lease: Lease, { periods, dueDate }: Instalment): Application {
  const { storeId, monthlyRent } = lease;
  // Several periods are shown as the first and the last joined by 至; a single one stands alone.
  const months = periods.length > 1 ? `${periods[0]} 至 ${periods.at(-1)}` : periods[0];
  return {
    kind: 'payment',
    storeId,
    title: `${lease.name} ${months} 租金`,
    content: `按租赁合同的付款计划生成，请在 ${dueDate} 前付款。`,
    payee: lease.lessor,
    amount: monthlyRent * periods.length,
    details: {
      group: '其他',
      channel: 'standard',
      department: placeOf(keeper).orgDepartment,
      project: '',
      region: '',
      costCenters: [{ key: `stadium:${storeId}`, name: stores.need(storeId).name, stadiumId: storeId }],
      paymentMethod: 'company',
      expenseType: '房租（租金/物业费/能源费）',
      invoice: 'later',
    },
    allocations: periods.map((period) => ({ storeId, period, kind: 'rent', amount: monthlyRent })),
    attachments: [],
  };
}

function raiseRequest(lease: Lease, instalment: Instalment): void {
  const keeper = staffMembers.need(lease.keeperId);
  try {
    // The id on the instalment is its link to the document, and planWire sends it out.
    instalment.documentId = raiseDocument(keeper, rentRequest(keeper, lease, instalment)).id;
  } catch (error) {
    // A refusal belongs to this one instalment: its message is kept there and documentId stays
    // unset. Any other error is rethrown, so that it does not pass for a business refusal.
    if (!(error instanceof Refusal)) throw error;
    instalment.error = error.message;
  }
}

export function scheduleRequest(lease: Lease, instalment: Instalment): void {
  // With daysBefore at 7, the request is raised seven days ahead of the due date.
  const moment = momentOf(instalment.dueDate) - lease.daysBefore * DAY;
  const raise = () => raiseRequest(lease, instalment);
  // A moment equal to now counts as past, so it goes to backdated and not to the queue.
  if (moment <= now()) backdated(moment, raise);
  else at(moment, raise);
}
