/*
 * Carries approval chains to and from the wire. Outgoing steps lose the test that opens them and
 * gain names and ISO times. Incoming rows are checked one by one and become planned steps, which
 * hold no decision yet and can go to `newChain`. Files are looked up by a short reference instead
 * of being sent in full.
 */
import { isoText, now } from '../../core/clock.ts';
import { refuse } from '../../core/refusal.ts';
import { staffName, type Staff } from '../../core/staff.ts';
import type { Input } from '../../http/Input.ts';
import type { Chain, PlannedStep, Step } from './chain.ts';
import { filesWire, type StoredFile } from './events.ts';

const nameOrNone = (id?: number) => (id === undefined ? undefined : staffName(id));

/** Also for the steps of a plan, which no chain holds yet. */
export const stepWire = ({ openTo: _, addedBy, ...step }: Step) => ({
  ...step,
  assigneeName: staffName(step.assigneeId),
  dueAt: isoText(step.dueAt),
  handledAt: step.handledAt && isoText(step.handledAt),
  closedByName: nameOrNone(step.closedBy),
  addedByName: nameOrNone(addedBy),
  formerNames: step.formerAssignees?.map(staffName),
  files: filesWire(step.files),
});

/** Everyone whom the chains' steps and events name, by id. */
export function approverNames(...chains: Chain[]): Record<number, string> {
  // The same person often turns up several times, as assignee and as actor. The object built below
  // keeps one entry per id.
  const ids = chains.flatMap(({ steps, events }) => [
    ...steps.map((step) => step.assigneeId),
    ...events.map((event) => event.actorId),
  ]);
  return Object.fromEntries(ids.map((id) => [id, staffName(id)]));
}

export function readDue(input: Input): number {
  // Text that is no date gives NaN. Without the check below it would fail the comparison with the
  // clock and be refused as a past deadline.
  const dueAt = Date.parse(input.text('dueAt'));
  if (Number.isNaN(dueAt)) refuse('请选择审批截止日期');
  return dueAt > now() ? dueAt : refuse('审批截止时间必须晚于当前时间');
}

interface StepRules {
  applicant: Staff;
  concernsId?: number;
  candidates: readonly Staff[];
  most?: number;
}

/** The `steps` of a chain that the applicant put together. */
export function readSteps(
  body: Input,
  { applicant, concernsId, candidates, most = 8 }: StepRules,
): PlannedStep[] {
  const rows = body.records('steps');
  if (rows.length === 0 || rows.length > most) refuse(`审批节点须为 1 至 ${most} 个`);
  const steps = rows.map((row, index) => {
    const title = row.text('title').trim();
    const assigneeId = row.int('assigneeId');
    if (!title) refuse(`请填写第 ${index + 1} 个审批节点的名称`);
    // `newChain` counts a step of the applicant's own as approved at once, and nobody could decide
    // a step assigned to the person concerned, so the chain would stall there.
    if (assigneeId === applicant.id || assigneeId === concernsId) refuse('申请人和当事人不能担任审批人');
    if (!candidates.some(({ id }) => id === assigneeId)) {
      refuse(`第 ${index + 1} 个节点的审批人不可用，请重新选择`);
    }
    return { title, assigneeId, dueAt: readDue(row) };
  });
  // Assignees 4, 7 and 4 make a set of two for three steps, and the plan is refused.
  if (new Set(steps.map((step) => step.assigneeId)).size < steps.length) refuse('同一审批人不能重复出现');
  return steps;
}

/** A file of a step ("s0-1") or of an event ("e3-0"). */
export function fileAt({ steps, events }: Chain, ref: string): StoredFile | undefined {
  // "e3-0" yields owner `e`, place 3 and index 0, so the first file of the fourth event. A
  // reference of another shape, or one that points past the end, gives undefined.
  const [, owner, place, index] = /^([se])(\d+)-(\d+)$/.exec(ref) ?? [];
  return owner ? (owner === 's' ? steps : events)[Number(place)]?.files?.[Number(index)] : undefined;
}
