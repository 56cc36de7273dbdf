/*
 * Maps each action on finance documents to its request under one base path. Reads pass their
 * replies through parsers, so callers get typed values; writes only build the body and the options
 * for post. Those options come from two small helpers, which keep the tag for the document list
 * the same across all writes. Required fields and blank notes are not checked here: callers must
 * do that first.
 */
import { workHttp } from '@/lib/http/workClient';
import { parseNamed, record, text } from '@/lib/read/fields';
import { seenOn } from '@/lib/work/core/seenOn';
import type { EvidenceFile } from '@/lib/work/finance/evidence';
import { ATTACHMENT_READ_TIMEOUT_MS } from '@/lib/work/kit/attachments';

import type { FinanceDocumentBody } from './body';
import type { FinancePlanInput } from './plan';
import { parseFinanceDocOptions, parseFinanceDocument, parseFinancePlan } from './types';

interface Opinion {
  note: string;
  attachments?: EvidenceFile[];
}

/**
 * `mode` and `note` may be absent: one signer needs no mode, and a blank note is not sent.
 */
export interface AddedSigners {
  position: 'before' | 'after';
  assigneeIds: number[];
  mode?: string;
  note?: string;
}

interface Payout {
  note: string;
  bankReference: string;
  paidAt: string;
  /** The picture, inline. */
  receipt: string;
}

const DOCUMENTS = '/api/approvals/financial';

/**
 * Spread into the options of every write here, directly or through `decided`.
 */
const seenInList = () => seenOn('financial-docs');
/**
 * Used for returning, supplementing, withdrawing, transferring and settling costs. Reviews, added
 * signers, payouts and remarks are sent without `repeatable`, so choose between the two helpers
 * with care when adding a write.
 */
const decided = () => ({ repeatable: true, ...seenInList() });

/** `status` holds keys joined by commas. */
export const financeDocuments = (status = '') => workHttp.getAll(DOCUMENTS, parseFinanceDocument, { status });

/** With a store, the approvers are those of that store. */
export const financeDocOptions = (stadiumId?: number | null) =>
  workHttp.getOne(`${DOCUMENTS}/options`, parseFinanceDocOptions, { stadiumId });

/**
 * The raw reply is made a record before parsing, since this call takes no parser of its own.
 */
export const financePlan = async (input: FinancePlanInput) =>
  parseFinancePlan(record(await workHttp.ask(`${DOCUMENTS}/plan`, input)));

export const createFinanceDocument = (body: FinanceDocumentBody) =>
  workHttp.post(DOCUMENTS, body, {
    // The request key travels inside the body, next to the document's own fields, so post is told
    // how to build that body once it has the key.
    withKey: (requestKey) => ({ ...body, requestKey }),
    ...seenInList(),
  });

export const flowPeople = (id: number) => workHttp.getAll(`${DOCUMENTS}/${id}/flow-people`, parseNamed);

/** The file as a URL. */
export const documentFile = (id: number, ref: string) =>
  workHttp.getOne(
    `${DOCUMENTS}/${id}/file/${ref}`,
    (raw) => text(raw.data),
    {},
    { timeoutMs: ATTACHMENT_READ_TIMEOUT_MS },
  );

/**
 * Approving and rejecting share one path, so the action is also given as `about`. A remark gives
 * its whole body there.
 */
export const reviewDocument = (id: number, body: Opinion & { action: 'approve' | 'reject' }) =>
  workHttp.post(`${DOCUMENTS}/${id}/review`, body, { ...seenInList(), about: body.action });

export const returnDocument = (id: number, body: Opinion) =>
  workHttp.post(`${DOCUMENTS}/${id}/return`, body, decided());

export const supplementDocument = (id: number, body: Required<Opinion>) =>
  workHttp.post(`${DOCUMENTS}/${id}/supplement`, body, decided());

/**
 * Takes the bare note, so a withdrawal has no way to carry attachments.
 */
export const withdrawDocument = (id: number, note: string) =>
  workHttp.post(`${DOCUMENTS}/${id}/withdraw`, { note }, decided());

export const addDocumentSigners = (id: number, body: AddedSigners) =>
  workHttp.post(`${DOCUMENTS}/${id}/add-signers`, body, seenInList());

export const transferDocument = (id: number, body: { assigneeId: number; note?: string }) =>
  workHttp.post(`${DOCUMENTS}/${id}/transfer`, body, decided());

/**
 * Confirming and revoking share this path too; only `action` in the body tells them apart.
 */
export const settleDocumentCost = (
  id: number,
  body: { note: string; action: 'cost-confirm' | 'cost-revoke' },
) => workHttp.post(`${DOCUMENTS}/${id}/cost`, body, decided());

export const recordDocumentPayout = (id: number, body: Payout) =>
  workHttp.post(`${DOCUMENTS}/${id}/payout`, body, seenInList());

export const addDocumentRemark = (id: number, body: Required<Opinion> & { mentions: number[] }) =>
  workHttp.post(`${DOCUMENTS}/${id}/remarks`, body, { ...seenInList(), about: body });
