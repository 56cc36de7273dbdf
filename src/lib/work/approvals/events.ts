import { num, text, type Raw } from '@/lib/read/fields';

/** One entry in the history of an HR record. */
interface HistoryEvent {
  at: string;
  actorId: number;
  note: string;
}

export const parseEvent = (raw: Raw): HistoryEvent => ({
  at: text(raw.at),
  actorId: num(raw.actorId),
  note: text(raw.note),
});
