/*
 * Turns documents, form options and planned steps into the plain objects that the routes answer
 * with. Ids of stores and staff are given names here, times become ISO text, and a storeId goes
 * out as stadiumId. These functions read the tables but change nothing. Most do not check rights,
 * so a caller has to settle access first.
 */
import { isoText } from '../../core/clock.ts';
import {
  isActive,
  isHeadOfficeRole,
  staffMembers,
  staffName,
  storeIdsOf,
  type Staff,
} from '../../core/staff.ts';
import { stores, storesOf } from '../../core/stores.ts';
import type { Post } from '../../http/rights.ts';
import { stepWire } from '../approvals/chainWire.ts';
import { eventWire, filesWire } from '../approvals/events.ts';
import { approversAt } from '../approvals/signers.ts';
import { placeOf } from '../hq/staff/place.ts';
import { isFinance } from './access.ts';
import { usualStoreId, type Flow } from './flow.ts';
import { approvedPaymentsOf, documents, documentsRaisedBy, type FinanceDocument } from './records.ts';

/**
 * Cuts a record down to two fields, so the rest of a staff member or store does not go out with
 * it.
 */
export const named = ({ id, name }: { id: number; name: string }) => ({ id, name });

const paymentWire = ({ id, title, amount }: FinanceDocument) => ({ id, title, amount });

export function documentWire(document: FinanceDocument) {
  const { id, kind, title, content, payee, amount, storeId, details, chain, payout } = document;
  // Most documents link to no payment; 0 is then looked up, and the result is tested before it is
  // used.
  const linked = documents.get(details?.approvedPaymentId ?? 0);
  // The copied people live in the chain but go out within details as well, where the form sends
  // them. Without details, as with an invoice request, they appear only as ccNames. The payout
  // leaves out its receipt, which is fetched through the file route.
  return {
    id,
    kind,
    status: chain.state,
    title,
    content,
    payee,
    amount,
    stadiumId: storeId,
    stadiumName: stores.need(storeId).name,
    createdBy: chain.applicantId,
    applicantName: staffName(chain.applicantId),
    createdAt: isoText(chain.createdAt),
    details: details && { ...details, ccIds: chain.ccIds },
    ccNames: chain.ccIds.map(staffName),
    steps: chain.steps.map(stepWire),
    events: chain.events.map(eventWire),
    allocations: document.allocations.map(({ storeId: stadiumId, ...line }) => ({
      ...line,
      stadiumId,
      stadiumName: stores.need(stadiumId).name,
    })),
    attachments: filesWire(document.attachments),
    payout: payout && { paidAt: isoText(payout.paidAt), bankReference: payout.bankReference },
    costConfirmed: document.costConfirmed,
    approvedPayment: linked && paymentWire(linked),
  };
}

export function optionsWire(post: Post, storeId: number | null) {
  const { staff, business } = post;
  const colleagues = staffMembers.where(({ businessId }) => businessId === business.id);
  // Documents without an account add nothing, because flatMap drops the empty array.
  const used = documentsRaisedBy(staff.id).flatMap(({ details }) => details?.account ?? []);
  // Accounts are keyed by number, so one used in several documents is listed once, with the values
  // of the last. Approved payments that already have a payout are left out.
  return {
    applicant: { name: staff.name },
    applicantDepartment: placeOf(staff).orgDepartment,
    departments: [...new Set(colleagues.map((colleague) => placeOf(colleague).orgDepartment))],
    accounts: [...new Map(used.map((account) => [account.number, account])).values()],
    approvedPayments: approvedPaymentsOf(staff.id)
      .filter(({ payout }) => !payout)
      .map(paymentWire),
    stores: storesOf(business.id).map(named),
    stadiums: storeIdsOf(staff).map((id) => named(stores.need(id))),
    approvers: approversAt(business.id, storeId).map(named),
    defaultGroup: isHeadOfficeRole(staff.role) ? '职能' : '其他',
    defaultStadiumId: usualStoreId(staff),
    canAllChannel: isFinance(post),
    canTransfer: isFinance(post),
  };
}

/**
 * A step with no approver goes out with preset false and no assignee. selfSkip compares objects
 * and not ids, so the applicant must be the same staff object that the flow was worked out for;
 * the plan route passes acting.staff to both.
 */
export const planWire = ({ steps, copies }: Flow, applicant: Staff) => ({
  steps: steps.map(({ title, approver }) => ({
    title,
    assigneeId: approver?.id,
    assigneeName: approver?.name,
    preset: approver !== undefined,
    selfSkip: approver === applicant,
    inactive: approver !== undefined && !isActive(approver),
  })),
  cc: copies.map(named),
  inactiveCc: [],
});
