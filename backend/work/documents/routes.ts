/*
 * Handles the requests for listing, filing, deciding and paying financial documents. Each handler
 * first settles who is acting, through requireThat or documentNamed, then reads its input and
 * passes it to the chain, signer or handling functions, which make the change. Input is read while
 * the arguments are built, so a refused field stops the request before anything is altered. Routes
 * that redirect a chain share steering as their gate, and filing is guarded against being sent
 * twice.
 */
import { createHash } from 'node:crypto';

import { refuse } from '../../core/refusal.ts';
import { once } from '../../core/requestKeys.ts';
import type { Input } from '../../http/Input.ts';
import type { Post } from '../../http/rights.ts';
import type { Call, Routes } from '../../http/subject.ts';
import { decide, needStepOf, sendBack, supplement, takesPart, withdraw } from '../approvals/chain.ts';
import { fileAt, readSteps } from '../approvals/chainWire.ts';
import { addSigners, approversAt, handOver, outsidersOf } from '../approvals/signers.ts';
import {
  documentNamed,
  isFinance,
  mayApprove,
  mayConfirmCost,
  mayOpen,
  mayPay,
  maySee,
  maySubmit,
  mayWithdraw,
  requireThat,
} from './access.ts';
import { readApplication, readBooking, readKind } from './application.ts';
import { inlineImage, readAttachments } from './files.ts';
import { flowOf } from './flow.ts';
import { addRemark, raiseDocument, recordPayout, settleCost } from './handling.ts';
import { neededNote, noteIn, oneOf } from './input.ts';
import { documentsOf, type FinanceDocument } from './records.ts';
import { documentWire, named, optionsWire, planWire } from './wire.ts';

const opinionIn = (call: Call) => ({ note: noteIn(call), files: readAttachments(call) });

/**
 * An invoice request brings its own steps, at most 20, chosen from the approvers of its store. The
 * other kinds hand over only the people to be copied, and the applicant has no say here in their
 * steps.
 */
function create(post: Post, body: Input): FinanceDocument {
  const { staff, business } = post;
  const application = readApplication(post, body);
  const candidates = approversAt(business.id, application.storeId);
  if (application.kind === 'invoice') {
    return raiseDocument(staff, application, {
      steps: readSteps(body, { applicant: staff, candidates, most: 20 }),
    });
  }
  const ccIds = body.record('details').ints('ccIds');
  // An empty list passes. One id outside the candidates refuses the whole request, before a
  // document exists.
  if (!ccIds.every((id) => candidates.some((one) => one.id === id))) {
    refuse('有抄送人不属于单据的归属门店，请重新选择抄送人');
  }
  return raiseDocument(staff, application, { ccIds });
}

/** For the holder of the current step, on a kind whose approvers may change the course of things. */
function steering(call: Call) {
  const found = documentNamed(call);
  // Called only for its check that this person holds the current step. It comes before the test of
  // the kind, so others are stopped here whatever the document is.
  needStepOf(found.chain, found.staff);
  return found.document.kind === 'invoice' ? refuse('开票申请只能通过或驳回') : found;
}

/**
 * A ref has three forms: "receipt" is the proof of payout, digits are a position in the
 * attachments, so "0" is the first, and anything else is looked up among the files of the chain.
 * Undefined means there is no such file, which the route turns into a 404.
 */
function fileOf({ attachments, payout, chain }: FinanceDocument, ref: string): string | undefined {
  if (ref === 'receipt') return payout?.receipt;
  return (/^\d+$/.test(ref) ? attachments[Number(ref)] : fileAt(chain, ref))?.url;
}

export const routes: Routes = {
  'GET /api/approvals/financial'(call) {
    const acting = requireThat(call, mayOpen);
    const states = call.list('status');
    // No status in the call means all states. What this person may not see is dropped before
    // sorting, and the newest come first.
    return documentsOf(acting.business.id)
      .filter(({ chain }) => states.length === 0 || states.includes(chain.state))
      .filter((document) => maySee(acting, document, acting.storeIds))
      .toSorted((a, b) => b.chain.createdAt - a.chain.createdAt)
      .map(documentWire);
  },

  'GET /api/approvals/financial/options': (call) =>
    optionsWire(requireThat(call, mayOpen), call.int('stadiumId') || null),

  'POST /api/approvals/financial/plan'(call) {
    // Only works out the steps for the form to show; no document is raised. The kind and the
    // booking are enough, so the rest of the form may still be empty.
    const acting = requireThat(call, maySubmit);
    return planWire(
      flowOf(acting.staff, readKind(call), readBooking(acting, call.record('details'))),
      acting.staff,
    );
  },

  'POST /api/approvals/financial'(call) {
    const acting = requireThat(call, maySubmit);
    // Deadlines are left out of the comparison: a form that is opened again counts them anew.
    const words = JSON.stringify(call.body.values, (key, value) => (key === 'dueAt' ? undefined : value));
    // The digest depends on the order of the fields as well as their values. Fields named dueAt
    // are left out at any depth, because the replacer also visits nested objects.
    const digest = createHash('sha256').update(words).digest('hex');
    // The key is held per applicant, so two people may use the same requestKey. Sending an
    // unchanged form again yields the same digest and gets the first id back; an edited form under
    // the old key yields another digest and ends in the 409 below.
    const first = once(['document', acting.staff.id], call.text('requestKey'), () => ({
      id: create(acting, call.body).id,
      digest,
    }));
    // The first one was filed, but its reply was lost, and the form was edited before it was sent again.
    if (first.digest !== digest) refuse('这张单据此前已提交成功，之后的修改没有保存，请返回列表查看', 409);
    return { id: first.id };
  },

  'GET /api/approvals/financial/:id/flow-people': (call) => outsidersOf(steering(call).chain).map(named),

  'GET /api/approvals/financial/:id/file/:ref': (call) => ({
    data: fileOf(documentNamed(call).document, call.text('ref')) ?? refuse('附件不存在', 404),
  }),

  'POST /api/approvals/financial/:id/review'(call) {
    // Holding the current step comes first, and the approval right is asked for only where the
    // step has no via.
    const { acting, staff, chain } = documentNamed(call);
    // An approver whom the applicant chose needs the right; one whom the flow or another approver chose does not.
    if (!needStepOf(chain, staff).via && !mayApprove(acting)) refuse('没有审批权限', 403);
    // Only the two words are accepted, so approved is false for "reject" alone and never for a
    // misspelt action.
    decide(chain, staff, {
      ...opinionIn(call),
      approved: oneOf(call, 'action', 'approve', 'reject') === 'approve',
    });
  },

  'POST /api/approvals/financial/:id/return'(call) {
    const { staff, chain } = steering(call);
    sendBack(chain, staff, opinionIn(call));
  },

  'POST /api/approvals/financial/:id/transfer'(call) {
    const { staff, chain } = steering(call);
    handOver(chain, staff, { toId: call.int('assigneeId'), note: noteIn(call) });
  },

  'POST /api/approvals/financial/:id/add-signers'(call) {
    const { staff, chain } = steering(call);
    // A missing mode is passed on as undefined and left to addSigners, while one that is given
    // must be among the three.
    addSigners(chain, staff, {
      ids: call.ints('assigneeIds'),
      position: oneOf(call, 'position', 'before', 'after'),
      mode: call.has('mode') ? oneOf(call, 'mode', 'any', 'all', 'seq') : undefined,
      note: noteIn(call),
    });
  },

  'POST /api/approvals/financial/:id/supplement'(call) {
    const { staff, chain } = documentNamed(call);
    supplement(chain, staff, opinionIn(call));
  },

  'POST /api/approvals/financial/:id/withdraw'(call) {
    const { staff, chain } = documentNamed(call, mayWithdraw);
    withdraw(chain, staff, neededNote(call));
  },

  'POST /api/approvals/financial/:id/cost'(call) {
    const { staff, document } = documentNamed(call, mayConfirmCost);
    // One route both confirms and revokes the cost, and either way a note is required.
    const confirmed = oneOf(call, 'action', 'cost-confirm', 'cost-revoke') === 'cost-confirm';
    settleCost(document, staff, confirmed, neededNote(call));
  },

  'POST /api/approvals/financial/:id/payout'(call) {
    const { staff, document } = documentNamed(call, mayPay);
    // The receipt is kept as the url of an inline image, which fileOf later serves under
    // "receipt". An empty text counts as missing, hence || and not ??.
    const payout = {
      paidAt: Date.parse(call.text('paidAt')),
      bankReference: call.text('bankReference').trim(),
      receipt: inlineImage('付款凭证', call.text('receipt') || refuse('请上传付款凭证')).url,
    };
    recordPayout(document, staff, payout, neededNote(call));
  },

  'POST /api/approvals/financial/:id/remarks'(call) {
    const { acting, staff, document, chain } = documentNamed(call);
    // Finance may remark on a document they can open without being part of its chain; anyone else
    // has to take part in it.
    if (!isFinance(acting) && !takesPart(chain, staff.id)) refuse('只有单据的参与人和财务可以添加备注', 403);
    addRemark(document, staff, opinionIn(call), call.ints('mentions'));
  },
};
