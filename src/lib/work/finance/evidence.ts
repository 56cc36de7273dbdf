import { list, record, text } from '@/lib/read/fields';

export interface EvidenceFile {
  /** Empty for a file that came as a bare link. */
  name: string;
  url: string;
}

export const parseEvidenceFiles = (value: unknown): EvidenceFile[] =>
  list(value)
    .map((file) => ({ name: text(record(file).name), url: text(file) || text(record(file).url) }))
    .filter(({ url }) => url !== '');
