import { num, record, records, strictFlag, text, type Raw } from '@/lib/read/fields';
import { parseEvent } from '@/lib/work/approvals/events';

import { parseCandidate, parseCase, parseEmployee } from '../types';

const parseProfile = (raw: Raw) => ({
  ...parseEmployee(raw),
  regularDate: text(raw.regularDate),
  contractStart: text(raw.contractStart),
  contractEnd: text(raw.contractEnd),
  profileEvents: records(raw.profileEvents).map(parseEvent),
});

export type EmployeeDossier = ReturnType<typeof parseDossier>;

export const parseDossier = (raw: Raw) => ({
  profile: parseProfile(record(raw.profile)),
  cases: records(raw.cases).map(parseCase),
  candidates: records(raw.candidates).map(parseCandidate),
  holdings: records(raw.holdings).map((holding) => ({
    itemId: num(holding.itemId),
    name: text(holding.name),
    quantity: num(holding.quantity),
    unit: text(holding.unit),
  })),
  visibility: {
    recruitment: strictFlag(record(raw.visibility).recruitment),
    items: strictFlag(record(raw.visibility).items),
  },
});
