import { num, numberOrNull, records, text, texts, type Raw } from '@/lib/read/fields';
import { parseAuthor } from '@/lib/work/coaching/types';

const parseProcess = (raw: Raw) => ({
  id: num(raw.id),
  userName: text(raw.userName),
  action: text(raw.action),
  content: text(raw.content),
  imgs: texts(raw.imgs),
  status: num(raw.status, 1),
  createdAt: text(raw.createdAt),
});

export type ComplaintProcess = ReturnType<typeof parseProcess>;

export const parseComplaint = (raw: Raw) => ({
  ...parseAuthor(raw),
  id: num(raw.id),
  type: text(raw.type),
  stadiumId: numberOrNull(raw.stadiumId),
  stadiumName: text(raw.stadiumName, '-'),
  coachId: numberOrNull(raw.coachId),
  coachName: text(raw.coachName, '-'),
  advisorId: numberOrNull(raw.advisorId),
  advisorName: text(raw.advisorName, '-'),
  content: text(raw.content),
  imgs: texts(raw.imgs),
  status: num(raw.status),
  handlerName: text(raw.handlerName),
  processes: records(raw.processes).map(parseProcess),
  createdAt: text(raw.createdAt),
});

export type Complaint = ReturnType<typeof parseComplaint>;
