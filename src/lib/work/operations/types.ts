import { num, numberOrNull, record, records, strictFlag, text, texts, type Raw } from '@/lib/read/fields';
import { parseNamed } from '@/lib/work/core/types';

import { byField, DAILY_FIELDS, TARGET_FIELDS } from './fields';

export const parseOperationsOptions = (raw: Raw) => ({
  canSetTargets: strictFlag(raw.canSetTargets),
  campuses: records(raw.campuses).map(parseNamed),
  channels: records(raw.channels).map(parseNamed),
});

export type OperationsOptions = ReturnType<typeof parseOperationsOptions>;

const parseAccountRecord = (raw: Raw) => ({
  id: num(raw.id),
  /** Sent back with a change, so that the server can refuse one made on stale figures. */
  revision: num(raw.revision),
  channelId: num(raw.channelId),
  channelName: text(raw.channelName),
  account: text(raw.account),
});

export function parseOperationsTarget(raw: Raw) {
  const [data, progress] = [record(raw.data), record(raw.progress)];
  return {
    ...parseAccountRecord(raw),
    date: text(raw.date),
    stadiumId: num(raw.stadiumId),
    stadiumName: text(raw.stadiumName),
    data: {
      ...byField(TARGET_FIELDS, ({ key }) => numberOrNull(data[key])),
      note: text(data.note),
      newCustomerUnit: text(data.newCustomerUnit, 'people'),
      definition: text(data.definition),
    },
    progress: {
      incoming: numberOrNull(progress.incoming),
      invitations: numberOrNull(progress.invitations),
      newCustomer: numberOrNull(progress.newCustomer),
    },
  };
}

export type OperationsTarget = ReturnType<typeof parseOperationsTarget>;

const parseReportPlatform = (raw: Raw) => ({
  ...parseAccountRecord(raw),
  ...byField(DAILY_FIELDS, ({ key }) => numberOrNull(raw[key])),
});

export type ReportPlatform = ReturnType<typeof parseReportPlatform>;

export const parseOperationsReport = (raw: Raw) => ({
  key: text(raw.key),
  groupKey: text(raw.groupKey),
  date: text(raw.date),
  stadiumId: numberOrNull(raw.stadiumId),
  stadiumName: text(raw.stadiumName),
  createdBy: num(raw.createdBy),
  creatorName: text(raw.creatorName),
  note: text(raw.note),
  issues: text(raw.issues),
  evidence: texts(raw.evidence),
  platforms: records(raw.platforms).map(parseReportPlatform),
});

export type OperationsReport = ReturnType<typeof parseOperationsReport>;

export const parseOperationsRevision = (raw: Raw) => ({
  id: num(raw.id),
  revision: num(raw.revision),
  actorId: num(raw.actorId),
  sourceName: text(raw.sourceName),
  createdAt: numberOrNull(raw.createdAt) ?? text(raw.createdAt),
  data: record(raw.data),
});

export type OperationsRevision = ReturnType<typeof parseOperationsRevision>;

export interface ChannelPerformanceRow {
  cardCount: number;
  salesAmount: number;
  receivedAmount: number;
  refundAmount: number;
  /** Null when the channel reported nothing. */
  reportedDeals: number | null;
  reportedDealAmount: number | null;
}
