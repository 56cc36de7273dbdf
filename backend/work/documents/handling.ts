// What happens to a document beside the turns of its chain.

import { now } from '../../core/clock.ts';
import { refuse } from '../../core/refusal.ts';
import { activeAt, isActive, staffMembers, type Staff } from '../../core/staff.ts';
import { notifyStaff } from '../../core/staffNotices.ts';
import { newChain, submitChain, takesPart, type Opinion, type PlannedStep } from '../approvals/chain.ts';
import { addEvent } from '../approvals/events.ts';
import { passOn } from '../approvals/signers.ts';
import { bookCosts, revokeCosts } from '../finance/costs.ts';
import { flowOf, presetSteps } from './flow.ts';
import {
  documents,
  documentsOf,
  reimbursementsOn,
  type Application,
  type FinanceDocument,
  type Payout,
} from './records.ts';

/**
 * Spread into each notice and also given to the chain, so both lead to the same document.
 */
const linkTo = ({ id }: FinanceDocument) => ({
  path: '/approvals?tab=financial',
  resourceType: 'finance_document',
  resourceId: id,
});

function tell(document: FinanceDocument, staffIds: number[], heading: string, content: string): void {
  for (const id of staffIds) {
    notifyStaff(staffMembers.need(id), {
      ...linkTo(document),
      title: `${heading}：${document.title}`,
      content,
    });
  }
}

/**
 * Both fields may be left out; `raiseDocument` then takes empty lists.
 */
interface Routing {
  /** Of an invoice request. The other kinds take the configured flow. */
  steps?: PlannedStep[];
  /** Beside those of the flow. */
  ccIds?: number[];
}

/** The application is not checked here. */
export function raiseDocument(
  applicant: Staff,
  application: Application & { id?: number },
  { steps = [], ccIds = [] }: Routing = {},
): FinanceDocument {
  // Without `details` there is no flow, and the chain takes the caller's `steps`. With them, the
  // caller's `steps` are ignored.
  const flow = application.details && flowOf(applicant, application.kind, application.details);
  // The set names a person once even if both sources do: clerks 7 and 8 from the flow with `ccIds`
  // of 8 and 9 give 7, 8, 9.
  const copied = new Set([...(flow?.copies.map(({ id }) => id) ?? []), ...ccIds]);
  // `presetSteps` refuses if a step lacks an active approver. That happens before `documents.add`,
  // so no half-made document is left behind.
  const chain = newChain(applicant, flow ? presetSteps(flow) : steps, { ccIds: [...copied] });
  const document = documents.add({ ...application, chain, costConfirmed: false });
  // Comes after the document is added, because the link needs its id.
  submitChain(chain, { title: document.title, storeId: document.storeId, link: linkTo(document) });
  return document;
}

/** What waits for somebody whose account is closed goes to whom a new document would get, or else to the owner. */
export function passDocumentsOn(leaver: Staff): void {
  // The flow is worked out afresh from today's staff and matched to the waiting step by its title,
  // so titles in `flowOf` must stay equal to those in stored chains. The applicant is passed over
  // as heir, even when the flow names them. If nobody fits, `passOn` gets undefined.
  for (const { kind, details, storeId, chain } of documentsOf(leaver.businessId)) {
    passOn(chain, leaver, ({ title }) => {
      const flow = details ? flowOf(staffMembers.need(chain.applicantId), kind, details).steps : [];
      const planned = flow.find((step) => step.title === title)?.approver;
      return [planned, ...activeAt(storeId, 'owner')].find(
        (heir) => heir && isActive(heir) && heir.id !== chain.applicantId,
      );
    });
  }
}

function checkApproved({ chain }: FinanceDocument): void {
  if (chain.state !== 'approved') refuse('单据审批通过后才能办理', 409);
}

/** Books the cost months into the stores' reports, or takes them out again. */
export function settleCost(document: FinanceDocument, by: Staff, confirmed: boolean, note: string): void {
  checkApproved(document);
  if (document.allocations.length === 0) refuse('该单据没有费用归属月份');
  // The caller says which state they want, so a repeated confirmation gets a 409 instead of
  // booking the months twice.
  if (document.costConfirmed === confirmed) {
    refuse(confirmed ? '成本已经确认过，请刷新后查看' : '成本尚未确认，请刷新后查看', 409);
  }
  document.costConfirmed = confirmed;
  // Booking and revoking must use the same text, since `revokeCosts` gets nothing else to find the
  // entries by. Document 12 is booked and revoked as "document 12".
  const source = `document ${document.id}`;
  if (confirmed) bookCosts(source, document.allocations);
  else revokeCosts(source);
  addEvent(document.chain.events, by.id, confirmed ? 'cost-confirm' : 'cost-revoke', note);
}

export function recordPayout(document: FinanceDocument, by: Staff, payout: Payout, note: string): void {
  checkApproved(document);
  if (document.kind === 'seal' || document.kind === 'invoice') refuse('该类单据不需要付款');
  if (document.payout) refuse('该单据已登记付款，请刷新后查看', 409);
  if (reimbursementsOn(document).length > 0) refuse('该支付申请已关联报销，请在报销单上登记付款', 409);
  if (!payout.bankReference) refuse('请填写银行流水号');
  // Needs its own check: a comparison with NaN is false, so the next line would let it pass.
  if (Number.isNaN(payout.paidAt)) refuse('请选择付款时间');
  if (payout.paidAt > now()) refuse('付款时间不能晚于当前时间');
  document.payout = payout;
  addEvent(document.chain.events, by.id, 'paid', note);
  const { applicantId } = document.chain;
  if (applicantId !== by.id) tell(document, [applicantId], '已付款', `${by.name}：${note}`);
}

export function addRemark(
  document: FinanceDocument,
  by: Staff,
  { note, files }: Opinion,
  mentions: number[],
): void {
  if (!note) refuse('请填写备注');
  // `every` is true for an empty list, so a remark that mentions nobody passes and sends no
  // notice.
  if (!mentions.every((id) => takesPart(document.chain, id))) {
    refuse('只能提醒这张单据的申请人、审批人和抄送人');
  }
  addEvent(document.chain.events, by.id, 'remark', note, { files });
  tell(document, [...new Set(mentions)], '有人提到你', `${by.name}：${note}`);
}
