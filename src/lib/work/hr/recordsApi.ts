// What is done to the records of the four sections, and what only their forms and details read.
import { workHttp } from '@/lib/http/workClient';
import { parseNamed, text, type Raw } from '@/lib/read/fields';
import { ATTACHMENT_READ_TIMEOUT_MS } from '@/lib/work/kit/attachments';

import {
  parseAgendaEntry,
  parseOfferLedgerEntry,
  parseRecruitmentReport,
  type ExportKind,
  type MonthRange,
} from './board';
import type { CapacityBody } from './creation';
import type { FollowUpBody } from './followUp';
import type { ResultBody } from './hiringResult';
import { hrBase, seenInSection } from './hrApi';
import { movementKey, type MovementBody } from './movement';
import type { HrSection } from './sections';
import {
  parseCaseEvidence,
  parseHiringCapacity,
  parseHiringOption,
  parseStockMovement,
  type TalentProfile,
} from './types';

export type StepAction = 'approve' | 'reject';

/**
 * Only a task needs its key, and it may point to a piece of evidence by type and id. The other
 * actions concern the whole case.
 */
type CaseAction =
  | { action: StepAction | 'apply' | 'complete' | 'withdraw'; note: string }
  | { action: 'task'; note: string; taskKey: string; evidenceSource?: { type: string; id: number } };

/**
 * Handing a step on needs a person and a due time; a verdict needs neither.
 */
type ResultReview =
  | { action: StepAction; note: string }
  | { action: 'reassign'; assigneeId: number; dueAt: string; note: string };

const HIRING = hrBase('hiring');
const CANDIDATES = hrBase('candidates');
const CASES = hrBase('cases');
const ITEMS = hrBase('items');

/**
 * Options for the three hiring posts marked repeatable: `withdraw`, `accept` and `withdrawResult`.
 * Being a function, it builds a new object for each call.
 */
const decided = () => ({ repeatable: true, ...seenInSection('hiring') });

/**
 * Documents arrive as an object with the whole text in its `text` field. The result, the offer and
 * the board's report are all read this way.
 */
const parseText = (raw: Raw) => text(raw.text);

/**
 * Requests around one hiring request, from its approval through recruiter and lead to its result.
 * The lookups for people and capacity go by store instead, since a form needs them before the
 * request has an id.
 */
export const hiringApi = {
  openRequests: () => workHttp.getAll('/api/hr/hiring-options', parseHiringOption),
  approvers: (stadiumId: number) => workHttp.getAll(`${HIRING}/approvers`, parseNamed, { stadiumId }),
  recruiters: (stadiumId: number) => workHttp.getAll(`${HIRING}/recruiters`, parseNamed, { stadiumId }),
  capacity: (stadiumId: number, role: string) =>
    workHttp.getOne(`${HIRING}/capacity`, parseHiringCapacity, { stadiumId, role }),
  setCapacity: (body: CapacityBody) => workHttp.put(`${HIRING}/capacity`, body),

  // `about` is the action without the note, so rewording the note leaves it the same, while
  // approve and reject differ.
  review: (id: number, action: StepAction, note: string) =>
    workHttp.post(`${HIRING}/${id}/review`, { action, note }, { ...seenInSection('hiring'), about: action }),
  withdraw: (id: number, note: string) => workHttp.post(`${HIRING}/${id}/withdraw`, { note }, decided()),
  assignLead: (id: number, leadId: number, note: string) =>
    workHttp.post(`${HIRING}/${id}/assign-lead`, { leadId, note }, seenInSection('hiring')),
  assign: (id: number, body: { recruiterId: number; note: string; dueAt?: string }) =>
    workHttp.post(`${HIRING}/${id}/assign`, body, seenInSection('hiring')),
  accept: (id: number) => workHttp.post(`${HIRING}/${id}/accept`, {}, decided()),
  // Ending a request has no path of its own: it patches the record to status 4, and the note
  // travels as `remark`.
  terminate: (id: number, remark: string) => workHttp.patch(`${HIRING}/${id}`, { status: 4, remark }),

  submitResult: (id: number, body: ResultBody) =>
    workHttp.post(`${HIRING}/${id}/result`, body, seenInSection('hiring')),
  // Verdicts and handing on share this path, and `body.action` tells them apart for the server as
  // well as in `about`.
  reviewResult: (id: number, body: ResultReview) =>
    workHttp.post(`${HIRING}/${id}/result-review`, body, { ...seenInSection('hiring'), about: body.action }),
  withdrawResult: (id: number, note: string) =>
    workHttp.post(`${HIRING}/${id}/result-withdraw`, { note }, decided()),
  resultText: (id: number) => workHttp.getOne(`${HIRING}/${id}/result-export`, parseText, { format: 'text' }),
};

export const candidateApi = {
  // Here `about` is the whole body, so two follow-ups that differ in any field, even just in the
  // note, are different ones.
  followUp: (id: number, body: FollowUpBody) =>
    workHttp.post(`${CANDIDATES}/${id}/events`, body, { ...seenInSection('candidates'), about: body }),
  saveProfile: (id: number, profile: TalentProfile, note: string) =>
    workHttp.patch(`${CANDIDATES}/${id}/profile`, { profile, note }),
  /** `version` is the offer's place among all the candidate's events, from 0. */
  offerText: (id: number, version: number) =>
    workHttp.getOne(`${CANDIDATES}/${id}/offer-document`, parseText, { version }),
};

export const caseApi = {
  salaryTemplates: () => workHttp.getAll('/api/hr/salary-options', parseNamed),
  evidence: (id: number) => workHttp.getAll(`${CASES}/${id}/evidence`, parseCaseEvidence),
  // The note is blanked in `about` only; the body keeps it. The order matters: with `body` spread
  // last, its own note would come back. Another action or another `taskKey` still makes a
  // different request.
  act: (id: number, body: CaseAction) =>
    workHttp.post(`${CASES}/${id}/actions`, body, {
      ...seenInSection('cases'),
      about: { ...body, note: '' },
    }),
};

export const stockApi = {
  movements: (id: number) => workHttp.getAll(`${ITEMS}/${id}/movements`, parseStockMovement),
  // One item can have many equal movements, such as two issues of 1, so the contents alone cannot
  // tell a second movement from a repeat. The request key does that.
  move: (id: number, body: MovementBody) =>
    workHttp.post(`${ITEMS}/${id}/movements`, body, {
      // Puts the key into the body that is sent, next to the movement's own fields.
      withKey: (requestKey) => ({ ...body, requestKey }),
      // Keys are drawn per item, from its id.
      drawKey: () => movementKey(id),
      about: [body.action, body.quantity],
      ...seenInSection('items'),
    }),
};

/**
 * Attachments hang below their record in every section, so listing, reading and uploading share
 * this path; a single file adds its id at the end.
 */
const attachmentsOf = (section: HrSection, id: number) => `${hrBase(section)}/${id}/attachments`;

/**
 * The list holds no contents: a file's data is fetched by `read`, one at a time and with a timeout
 * of its own. The empty object there fills the place of the query, so that the timeout lands among
 * the options.
 */
export const hrAttachmentApi = {
  list: (section: HrSection, id: number) => workHttp.getAll(attachmentsOf(section, id), parseNamed),
  /** As a data URL. */
  read: (section: HrSection, id: number, attachmentId: number) =>
    workHttp.getOne(
      `${attachmentsOf(section, id)}/${attachmentId}`,
      (raw) => text(raw.data),
      {},
      { timeoutMs: ATTACHMENT_READ_TIMEOUT_MS },
    ),
  /** Sent again only by hand: the files above the button show whether it arrived. */
  upload: (section: HrSection, id: number, body: { name: string; data: string }) =>
    workHttp.post(attachmentsOf(section, id), body, { repeatable: 'by hand', ...seenInSection(section) }),
};

/**
 * All four requests take the same range, whose month boundaries are China's. The export adds a
 * kind and asks for text, which comes back inside an object as for the other documents.
 */
export const boardApi = {
  interviews: (range: MonthRange) => workHttp.getAll('/api/hr/interviews', parseAgendaEntry, range),
  offers: (range: MonthRange) => workHttp.getAll('/api/hr/offers', parseOfferLedgerEntry, range),
  report: (range: MonthRange) => workHttp.getOne('/api/hr/recruitment-report', parseRecruitmentReport, range),
  exportText: (range: MonthRange, kind: ExportKind) =>
    workHttp.getOne('/api/hr/recruitment-report/export', parseText, { ...range, kind, format: 'text' }),
};
