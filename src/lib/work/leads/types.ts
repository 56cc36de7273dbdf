import { num, records, text } from '@/lib/read/fields';

/** A sport that a store is run for. */
export interface ProjectType {
  id: number;
  name: string;
  status: number;
}

export const parseProjectTypes = (reply: unknown): ProjectType[] =>
  records(reply).map((raw) => ({ id: num(raw.id), name: text(raw.name), status: num(raw.status) }));
