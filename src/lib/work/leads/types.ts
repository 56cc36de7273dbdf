import { num, text, type Raw } from '@/lib/read/fields';

/** A sport that a store is run for. */
export interface ProjectType {
  id: number;
  name: string;
  status: number;
}

export const parseProjectType = (raw: Raw): ProjectType => ({
  id: num(raw.id),
  name: text(raw.name),
  status: num(raw.status),
});
