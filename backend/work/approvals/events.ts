// What happened to a record, in order. The steps of a chain write here, and so may the record's own subject.

import { isoText, now } from '../../core/clock.ts';
import { staffName } from '../../core/staff.ts';

export interface StoredFile {
  name: string;
  url: string;
  size?: number;
}

/** One consent is enough, all must consent, or one after the other. */
export type SignMode = 'any' | 'all' | 'seq';

export interface HistoryEvent {
  action: string;
  at: number;
  actorId: number;
  note: string;
  files?: StoredFile[];
  stepTitle?: string;
  /** Who was added or handed over to. */
  targetIds?: number[];
  position?: 'before' | 'after';
  mode?: SignMode;
  /** What a subject has to add; it goes on the wire as it is. */
  detail?: Record<string, unknown>;
}

export function addEvent(
  events: HistoryEvent[],
  actorId: number,
  action: string,
  note: string,
  more: Omit<HistoryEvent, 'action' | 'at' | 'actorId' | 'note'> = {},
): HistoryEvent {
  const event = { ...more, action, at: now(), actorId, note };
  events.push(event);
  return event;
}

export const filesWire = (files: readonly StoredFile[] = []) =>
  files.map(({ name, size }, index) => ({ name, size, index }));

export const eventWire = ({ at, files, targetIds = [], detail, ...event }: HistoryEvent) => ({
  ...detail,
  ...event,
  at: isoText(at),
  actorName: staffName(event.actorId),
  targetNames: targetIds.map(staffName),
  files: filesWire(files),
});

function deedOf({ action, stepTitle, position, targetIds = [] }: HistoryEvent): string | undefined {
  const targets = targetIds.map(staffName).join('、');
  return {
    submitted: '提交申请',
    skip: `自动跳过「${stepTitle}」`,
    approve: `通过「${stepTitle}」`,
    reject: `驳回「${stepTitle}」`,
    transfer: `把「${stepTitle}」转给${targets}`,
    'add-sign': `在「${stepTitle}」${position === 'before' ? '之前' : '之后'}加审${targets}`,
    withdraw: '撤回申请',
  }[action];
}

/** For logs that show only the note: it then also says what was done to the chain. */
export const wordedEventWire = (event: HistoryEvent) => ({
  ...eventWire(event),
  note: [deedOf(event), event.note].filter(Boolean).join('：'),
});
