// The chain of approval steps that HR flows and finance documents share.
import { num, numberOrNull, numbers, list, records, text, type Raw } from '@/lib/read/fields';

/** One consent is enough, all must consent, or one after the other. */
type SignMode = 'any' | 'all' | 'seq';

export interface FinanceFileMeta {
  name: string;
  /** In bytes. */
  size?: number;
  /** Its number among the files of its document, step or event. */
  index: number;
}

export interface ApprovalStep {
  title: string;
  assigneeId: number;
  assigneeName?: string;
  dueAt: string;
  /** None while it waits. */
  decision?: 'approved' | 'rejected';
  note?: string;
  /** Steps of the same group are signed together, as `mode` says. */
  group?: string;
  mode?: SignMode;
  /** The approver of the same group whose decision made this step needless. */
  closedBy?: number;
  closedByName?: string;
  handledAt?: string;
  files?: FinanceFileMeta[];
  /** How it reached its approver: "preset", "added", "transfer" or "self-skip". */
  via?: string;
  addedByName?: string;
  /** The oldest first. */
  formerAssignees?: number[];
  formerNames?: string[];
}

const parseSignMode = (value: unknown) => (['any', 'all', 'seq'] as const).find((mode) => mode === value);

export const parseFileMeta = (raw: Raw): FinanceFileMeta => ({
  name: text(raw.name),
  size: numberOrNull(raw.size) ?? undefined,
  index: num(raw.index),
});

export const parseApprovalStep = (raw: Raw): ApprovalStep => ({
  title: text(raw.title),
  assigneeId: num(raw.assigneeId),
  assigneeName: text(raw.assigneeName),
  dueAt: text(raw.dueAt),
  decision: (['approved', 'rejected'] as const).find((decision) => decision === raw.decision),
  note: text(raw.note),
  group: text(raw.group),
  mode: parseSignMode(raw.mode),
  closedBy: numberOrNull(raw.closedBy) ?? undefined,
  closedByName: text(raw.closedByName),
  handledAt: text(raw.handledAt),
  files: records(raw.files).map(parseFileMeta),
  via: text(raw.via),
  addedByName: text(raw.addedByName),
  formerAssignees: numbers(raw.formerAssignees),
  formerNames: list(raw.formerNames).map((name) => text(name)),
});

/** The first undecided step. If its group signs side by side, the other undecided steps of the group too. */
export function waitingSteps(steps: readonly ApprovalStep[]): ApprovalStep[] {
  const undecided = steps.filter((step) => !step.decision);
  const [first] = undecided;
  const sideBySide = first?.group && (first.mode === 'any' || first.mode === 'all');
  return sideBySide ? undecided.filter(({ group }) => group === first.group) : undecided.slice(0, 1);
}
