// What staff do to a document in its dialog. An act that lacks something fails in words for the user.
import { toggleValue } from '@/lib/format/toggleValue';
import { chinaDateTime } from '@/lib/work/core/workflow';
import * as documentsApi from '@/lib/work/facades/documentsApi';
import type { EvidenceFile } from '@/lib/work/finance/evidence';

import type { AddedSigners } from './api';
import { financeMentionText, type FinanceParticipant } from './remarks';

interface NoteDraft {
  note: string;
  images: EvidenceFile[];
}

/**
 * NO_REMARK holds this same `images` array, so drafts must be copied with changes and not altered
 * in place.
 */
export const NO_NOTE: NoteDraft = { note: '', images: [] };

export type Decision = 'approve' | 'reject' | 'return' | 'withdraw' | 'cost-confirm' | 'cost-revoke';

/**
 * Picks the request by action, since returning, withdrawing, reviewing and settling costs each
 * have their own. All need a note that is not blank, yet it is sent as typed, without trimming.
 */
export async function decideDocument(id: number, action: Decision, { note, images }: NoteDraft) {
  if (!note.trim()) throw new Error(action === 'return' ? '请写明缺什么' : '请填写办理意见');
  // `attachments` is left out when there are no pictures. Only returning and reviewing send this
  // object; the other two take the note alone.
  const opinion = images.length > 0 ? { note, attachments: images } : { note };
  if (action === 'return') return documentsApi.returnDocument(id, opinion);
  if (action === 'withdraw') return documentsApi.withdrawDocument(id, note);
  if (action === 'approve' || action === 'reject') {
    return documentsApi.reviewDocument(id, { ...opinion, action });
  }
  // Only the two cost actions are left here, and the compiler relies on that: a new Decision
  // without a branch above would not type-check.
  return documentsApi.settleDocumentCost(id, { note, action });
}

/**
 * Either words or a picture is enough, unlike a decision, which needs words.
 */
export const isBlankSupplement = ({ note, images }: NoteDraft) => !note.trim() && images.length === 0;

/**
 * Here the note is trimmed, and `attachments` is sent even when empty.
 */
export async function sendSupplement(id: number, draft: NoteDraft) {
  if (isBlankSupplement(draft)) throw new Error('请写明补充的内容或上传附件');
  return documentsApi.supplementDocument(id, { note: draft.note.trim(), attachments: draft.images });
}

export interface PayoutDraft {
  /** "YYYY-MM-DD HH:mm" in China time. */
  paidAt: string;
  bankReference: string;
  receipt?: EvidenceFile;
}

/**
 * An incomplete time makes chinaDateTime throw before anything is sent; being async, this turns it
 * into a rejection. Without a receipt an empty string goes out, and with one only its URL.
 */
export const sendPayout = async (id: number, note: string, { paidAt, bankReference, receipt }: PayoutDraft) =>
  documentsApi.recordDocumentPayout(id, {
    note,
    bankReference: bankReference.trim(),
    paidAt: chinaDateTime(paidAt),
    receipt: receipt?.url ?? '',
  });

interface RemarkDraft extends NoteDraft {
  /**
   * Staff ids in the order they were chosen.
   */
  mentioned: number[];
}

export const NO_REMARK: RemarkDraft = { ...NO_NOTE, mentioned: [] };

/** Choosing someone writes their name into the text; dropping them leaves the text alone. */
export const withMentionToggled = (draft: RemarkDraft, { id, name }: FinanceParticipant): RemarkDraft => ({
  ...draft,
  note: draft.mentioned.includes(id) ? draft.note : financeMentionText(draft.note, [name]),
  mentioned: toggleValue(draft.mentioned, id),
});

export async function sendRemark(id: number, draft: RemarkDraft, participants: FinanceParticipant[]) {
  const note = draft.note.trim();
  if (!note) throw new Error('请填写备注');
  const stillNamed = participants.filter(({ name }) => note.includes(`@${name}`)).map((person) => person.id);
  const mentions = draft.mentioned.filter((staffId) => stillNamed.includes(staffId));
  return documentsApi.addDocumentRemark(id, { note, mentions, attachments: draft.images });
}

/**
 * Mode and note are optional in the request but always present in the draft; sendSigners decides
 * which of them to send.
 */
export type SignersDraft = Required<AddedSigners>;

export const NO_SIGNERS: SignersDraft = { position: 'before', mode: 'seq', assigneeIds: [], note: '' };

/**
 * Spread into a body, this adds a trimmed note or no key at all.
 */
const optionalNote = (note: string) => (note.trim() ? { note: note.trim() } : {});

export async function sendSigners(id: number, { position, assigneeIds, mode, note }: SignersDraft) {
  if (assigneeIds.length === 0) throw new Error('请选择要加签的人');
  // The mode says how several signers relate, so it is left out for a single one.
  const signing = assigneeIds.length > 1 ? { mode } : {};
  return documentsApi.addDocumentSigners(id, { position, assigneeIds, ...signing, ...optionalNote(note) });
}

/**
 * The id arrives as text, empty while nobody is chosen, and is sent as a number.
 */
export async function sendTransfer(id: number, assigneeId: string, note: string) {
  if (!assigneeId) throw new Error('请选择转给谁');
  return documentsApi.transferDocument(id, { assigneeId: Number(assigneeId), ...optionalNote(note) });
}
