// HR records as the staff routes send them. A list row and a detail are one shape: what only the detail
// carries is empty in a row. Money is in cents; a missing text, day or instant is empty.
import {
  num,
  numberOrNull,
  parseNamed,
  record,
  recordOrNull,
  records,
  strictFlag,
  text,
  texts,
  type Raw,
} from '@/lib/read/fields';
import { parseEvent } from '@/lib/work/approvals/events';
import { parseApprovalStep } from '@/lib/work/approvals/steps';

/**
 * Derived from the parser, so a field added there is in the type at once and the two cannot drift
 * apart.
 */
export type HiringResult = ReturnType<typeof parseHiringResult>;

/**
 * Serves both the current result of a request and the one kept with an event. A state of "review"
 * makes hiringOffers withhold assigning, accepting and terminating. The steps are the result's own
 * approval chain, separate from the steps of the request.
 */
const parseHiringResult = (raw: Raw) => ({
  state: text(raw.state),
  type: text(raw.type),
  hired: num(raw.hired),
  target: num(raw.target),
  summary: text(raw.summary),
  submittedBy: num(raw.submittedBy),
  steps: records(raw.steps).map(parseApprovalStep),
});

/**
 * The salary is in cents like other money, and assessmentLine formats it that way; expectedStart
 * is printed exactly as sent.
 */
export const parseOffer = (raw: Raw) => ({
  position: text(raw.position),
  monthlySalary: num(raw.monthlySalary),
  expectedStart: text(raw.expectedStart),
  sentAt: text(raw.sentAt),
  terms: text(raw.terms),
});

export type HrEvent = ReturnType<typeof parseHrEvent>;

/**
 * Adds two optional parts to the shared approval event. Both stay null when absent and do not turn
 * into objects with blank fields, so assessmentLine and logEntry can tell that there was no
 * interview or offer. The overall score may be null as well, which keeps "not scored" apart from a
 * score of 0.
 */
const parseHrEvent = (raw: Raw) => ({
  ...parseEvent(raw),
  /** An interview or an offer of a candidate. */
  recruitment: recordOrNull(raw.recruitment, (recruitment) => ({
    scheduledAt: text(recruitment.scheduledAt),
    score: numberOrNull(recruitment.score),
    evaluation: records(recruitment.evaluation).map((item) => ({
      dimension: text(item.dimension),
      score: num(item.score),
    })),
    offer: recordOrNull(recruitment.offer, parseOffer),
  })),
  /** The result of a hiring request, as it stood after this event. */
  hiringResult: recordOrNull(raw.hiringResult, parseHiringResult),
});

/**
 * The fields that rows of all four sections share. The listed parsers spread it first, so a
 * section's own field of the same name would win.
 */
const parseRow = (raw: Raw) => ({
  id: num(raw.id),
  stadiumId: num(raw.stadiumId),
  reason: text(raw.reason),
  deadline: text(raw.deadline),
});

/** How a record has been handled so far, which only its detail tells. */
const parseHandling = (raw: Raw) => ({
  /** By staff id, for people whom the viewer's own lists may lack. */
  approverNames: new Map(
    Object.entries(record(raw.approverNames)).map(([id, name]) => [Number(id), text(name)]),
  ),
  steps: records(raw.steps).map(parseApprovalStep),
  events: records(raw.events).map(parseHrEvent),
});

export type HiringCapacity = ReturnType<typeof parseHiringCapacity>;

/**
 * `remaining` is taken as sent and not computed from the other numbers. Test both nullable fields
 * against null, because 0 places left is the opposite of unlimited.
 */
export const parseHiringCapacity = (raw: Raw) => ({
  /** Null while none is configured. */
  capacity: numberOrNull(raw.capacity),
  occupied: num(raw.occupied),
  reserved: num(raw.reserved),
  /** Null is unlimited. */
  remaining: numberOrNull(raw.remaining),
});

export type ListedHiring = ReturnType<typeof parseListedHiring>;

/**
 * `section` is set here and not read from the raw data; it is the tag by which headerLine and
 * takesNote narrow a record. `remaining` falls back to the headcount: with a headcount of 3 and no
 * remaining sent it is 3, whatever hiredCount says.
 */
export const parseListedHiring = (raw: Raw) => ({
  ...parseRow(raw),
  section: 'hiring' as const,
  stadiumName: text(raw.stadiumName),
  role: text(raw.role),
  headcount: num(raw.headcount),
  hiredCount: num(raw.hiredCount),
  remaining: num(raw.remaining, num(raw.headcount)),
  status: num(raw.status),
  recruitDueAt: text(raw.recruitDueAt),
  closedAt: text(raw.closedAt),
  daysUsed: numberOrNull(raw.daysUsed),
});

export type HiringRequest = ReturnType<typeof parseHiringRequest>;

/**
 * The list row, the handling and the fields of the detail, in one object. The staff ids are
 * nullable because roles may still be open: hiringOffers reads a missing lead as leave for any
 * handler to assign the recruiter. An empty acceptedAt means not accepted yet.
 */
export const parseHiringRequest = (raw: Raw) => ({
  ...parseListedHiring(raw),
  ...parseHandling(raw),
  priority: text(raw.priority),
  duties: text(raw.duties),
  requestedBy: numberOrNull(raw.requestedBy),
  recruitmentLeadId: numberOrNull(raw.recruitmentLeadId),
  recruiterId: numberOrNull(raw.recruiterId),
  acceptedAt: text(raw.acceptedAt),
  capacitySnapshot: recordOrNull(raw.capacitySnapshot, parseHiringCapacity),
  overCapacityReason: text(raw.overCapacityReason),
  result: recordOrNull(raw.result, parseHiringResult),
  resultReviewRequired: strictFlag(raw.resultReviewRequired),
});

export type TalentProfile = ReturnType<typeof parseTalentProfile>;

/**
 * parseCandidate passes the profile through record first, so a candidate without one still gets
 * this shape and its readers need no null check.
 */
const parseTalentProfile = (raw: Raw) => ({
  education: text(raw.education),
  experience: text(raw.experience),
  tags: texts(raw.tags),
  archived: strictFlag(raw.archived),
});

type ListedCandidate = ReturnType<typeof parseListedCandidate>;

/**
 * The stage is kept as a code; headerLine looks up its words in CANDIDATE_STAGES.
 */
export const parseListedCandidate = (raw: Raw) => ({
  ...parseRow(raw),
  section: 'candidates' as const,
  name: text(raw.name),
  stage: text(raw.stage),
  position: text(raw.position),
  source: text(raw.source),
});

export type HrCandidate = ReturnType<typeof parseCandidate>;

/**
 * Phone, resume and referral data are parsed here and not for a list row, so code that holds only
 * a row cannot read them.
 */
export const parseCandidate = (raw: Raw) => ({
  ...parseListedCandidate(raw),
  ...parseHandling(raw),
  phone: text(raw.phone),
  resume: text(raw.resume),
  referralCode: text(raw.referralCode),
  referrerId: numberOrNull(raw.referrerId),
  profile: parseTalentProfile(record(raw.profile)),
});

/**
 * Taken from the parsed case because tasks are parsed inline and have no parser of their own.
 */
export type CaseTask = HrCase['tasks'][number];

type ListedCase = ReturnType<typeof parseListedCase>;

/**
 * Lifts just the name out of `before`, so a row can name the employee without a lookup by staffId.
 */
export const parseListedCase = (raw: Raw) => ({
  ...parseRow(raw),
  section: 'cases' as const,
  staffId: num(raw.staffId),
  type: text(raw.type),
  status: text(raw.status),
  /** The employee before the change. */
  before: { name: text(record(raw.before).name) },
  effectiveDate: text(raw.effectiveDate),
});

export type HrCase = ReturnType<typeof parseCase>;

/**
 * An empty appliedAt or completedAt means that it has not happened yet. caseOffers builds on that:
 * it counts a task as open by its completedAt and allows a withdrawal only before appliedAt is
 * set. A null createdBy matches no viewer, which leaves the withdrawal to an owner.
 */
export const parseCase = (raw: Raw) => ({
  ...parseListedCase(raw),
  ...parseHandling(raw),
  appliedAt: text(raw.appliedAt),
  createdBy: numberOrNull(raw.createdBy),
  tasks: records(raw.tasks).map((task) => ({
    key: text(task.key),
    title: text(task.title),
    assigneeId: num(task.assigneeId),
    dueAt: text(task.dueAt),
    completedAt: text(task.completedAt),
    evidence: text(task.evidence),
  })),
});

type ListedItem = ReturnType<typeof parseListedItem>;

/**
 * The stock and its alert line stand side by side, but no flag for low stock is derived here; an
 * inventory task brings that flag with it.
 */
export const parseListedItem = (raw: Raw) => ({
  ...parseRow(raw),
  section: 'items' as const,
  name: text(raw.name),
  category: text(raw.category),
  stock: num(raw.stock),
  unit: text(raw.unit),
  specification: text(raw.specification),
  /** The alert line. */
  minimum: num(raw.minimum),
  returnable: strictFlag(raw.returnable),
});

export type HrItem = ReturnType<typeof parseItem>;

/**
 * An item's detail adds the handling and no fields of its own.
 */
export const parseItem = (raw: Raw) => ({
  ...parseListedItem(raw),
  ...parseHandling(raw),
});

/**
 * A union told apart by `section`. The `as const` in the listed parsers is what makes this work:
 * without it section would widen to string and the checks on it would no longer narrow the record.
 */
export type HrRecord = HiringRequest | HrCandidate | HrCase | HrItem;

/** What the list of a section tells of a record. */
export type ListedHrRecord = ListedHiring | ListedCandidate | ListedCase | ListedItem;

/**
 * One page of a section's list. The rows have the listed shape, so steps, events and approver
 * names need the detail.
 */
export interface HrPageData {
  rows: ListedHrRecord[];
  page: number;
  pageSize: number;
  total: number;
}

export type HrPersonOption = ReturnType<typeof parsePersonOption>;

/**
 * `left` decides in staffOptions whether a person is offered and how the name is marked.
 * `disabled` is a flag of its own, so neither may be inferred from the other.
 */
export const parsePersonOption = (raw: Raw) => ({
  ...parseNamed(raw),
  left: strictFlag(raw.left),
  disabled: strictFlag(raw.disabled),
  approver: strictFlag(raw.approver),
});

export type HrFlowPlan = ReturnType<typeof parseFlowPlan>;

/**
 * `approvers` is null when no list was sent and an empty array when a list with nobody in it was.
 * The Array.isArray test keeps these two cases apart. Skipped nodes are kept with their reason,
 * beside the steps that remain.
 */
export const parseFlowPlan = (raw: Raw) => ({
  /** "configured" when it follows the company's approval rules. */
  source: text(raw.source),
  steps: records(raw.steps).map(parseApprovalStep),
  skipped: records(raw.skipped).map((node) => ({ title: text(node.title), reason: text(node.reason) })),
  approvers: Array.isArray(raw.approvers) ? records(raw.approvers).map(parseNamed) : null,
});

export type HrEmployee = ReturnType<typeof parseEmployee>;

/**
 * `enabled` is true unless the backend sends false outright, so an employee without the flag
 * counts as enabled. stadiumId can be null, while the names of organisation and superior are plain
 * texts that are empty when missing.
 */
export const parseEmployee = (raw: Raw) => ({
  ...parseNamed(raw),
  phone: text(raw.phone),
  employeeNo: text(raw.employeeNo),
  tags: texts(raw.tags),
  leftAt: text(raw.leftAt),
  enabled: raw.enabled !== false,
  role: text(raw.role),
  stadiumId: numberOrNull(raw.stadiumId),
  regionName: text(raw.regionName),
  hireDate: text(raw.hireDate),
  superiorName: text(raw.superiorName),
  superiorLabel: text(raw.superiorLabel),
  orgArea: text(raw.orgArea),
  orgCampus: text(raw.orgCampus),
  orgStore: text(raw.orgStore),
  orgDepartment: text(raw.orgDepartment),
  orgTitle: text(raw.orgTitle),
});

/**
 * The six quantities common to the totals and the rows of the monthly report. hasMovement and
 * quantitiesLine list the same six by hand, so a new one has to be added there too.
 */
const parseQuantities = (raw: Raw) => ({
  requested: num(raw.requested),
  received: num(raw.received),
  issued: num(raw.issued),
  returned: num(raw.returned),
  consumed: num(raw.consumed),
  lost: num(raw.lost),
});

export type ItemMonthlyReport = ReturnType<typeof parseItemMonthlyReport>;

/**
 * Totals are per category, rows per item, and recipients split a row by person. requestedAmount
 * belongs to the totals alone, in cents; quantitiesLine tests for that field, so adding it to the
 * rows would change their line as well.
 */
export const parseItemMonthlyReport = (raw: Raw) => ({
  totals: records(raw.totals).map((total) => ({
    ...parseQuantities(total),
    category: text(total.category),
    label: text(total.label),
    items: num(total.items),
    requestedAmount: num(total.requestedAmount),
  })),
  rows: records(raw.rows).map((row) => ({
    ...parseQuantities(row),
    itemId: num(row.itemId),
    name: text(row.name),
    specification: text(row.specification),
    stadiumName: text(row.stadiumName),
    stock: num(row.stock),
    unit: text(row.unit),
    recipients: records(row.recipients).map((recipient) => ({
      name: text(recipient.name),
      issued: num(recipient.issued),
      returned: num(recipient.returned),
      consumed: num(recipient.consumed),
    })),
  })),
});

export type HiringOption = ReturnType<typeof parseHiringOption>;

/** An open hiring request that a candidate can be linked to. */
export const parseHiringOption = (raw: Raw) => ({
  id: num(raw.id),
  stadiumId: num(raw.stadiumId),
  stadiumName: text(raw.stadiumName),
  role: text(raw.role),
  remaining: num(raw.remaining),
});

export type CaseEvidence = ReturnType<typeof parseCaseEvidence>;

/**
 * Flattens nothing: the source stays an object of its own, since its id has a meaning only
 * together with its type.
 */
export function parseCaseEvidence(raw: Raw) {
  // Read through record, so an entry without a source can still be taken apart here.
  const { type, id, label } = record(raw.source);
  return { taskKey: text(raw.taskKey), source: { type: text(type), id: num(id), label: text(label) } };
}

export type StockMovement = ReturnType<typeof parseStockMovement>;

/**
 * stockAfter is the level as sent and not a running sum, so movementEntry can word a movement
 * without knowing the ones before it. The action is a code for STOCK_ACTIONS.
 */
export const parseStockMovement = (raw: Raw) => ({
  id: num(raw.id),
  createdAt: text(raw.createdAt),
  action: text(raw.action),
  quantity: num(raw.quantity),
  stockAfter: num(raw.stockAfter),
  reason: text(raw.reason),
});

/**
 * An attachment has just the fields that parseNamed reads, so it needs no parser of its own.
 */
export type HrAttachment = ReturnType<typeof parseNamed>;
