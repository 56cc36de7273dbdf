/*
 * Turns raw replies about operations into typed records, and derives the types from the parsers so
 * that the two stay in step. The field tables in ./fields decide which figures are read, so a
 * field added there is read here too. Targets and report blocks share the parser for their id,
 * revision, channel and account. Figures that may be unset are read as null, which forms and
 * display text rely on to tell them from 0.
 */
import {
  num,
  numberOrNull,
  parseNamed,
  record,
  records,
  strictFlag,
  text,
  texts,
  type Raw,
} from '@/lib/read/fields';
import { sentMoment } from '@/lib/work/kit/dates';

import { byField, DAILY_FIELDS, TARGET_FIELDS } from './fields';

export const parseOperationsOptions = (raw: Raw) => ({
  canSetTargets: strictFlag(raw.canSetTargets),
  campuses: records(raw.campuses).map(parseNamed),
  channels: records(raw.channels).map(parseNamed),
});

export type OperationsOptions = ReturnType<typeof parseOperationsOptions>;

const parseAccountRecord = (raw: Raw) => ({
  id: num(raw.id),
  /** Sent back with a change, so that the server can refuse one that was made on old figures. */
  revision: num(raw.revision),
  channelId: num(raw.channelId),
  channelName: text(raw.channelName),
  account: text(raw.account),
});

/**
 * The unit falls back to people, the same default that a new target form has.
 */
const parseTargetData = (data: Raw) => ({
  ...byField(TARGET_FIELDS, ({ key }) => numberOrNull(data[key])),
  note: text(data.note),
  newCustomerUnit: text(data.newCustomerUnit, 'people'),
  definition: text(data.definition),
  issues: text(data.issues),
});

/**
 * Progress comes beside the target's data and not inside it. A form sends back the data without
 * the progress.
 */
export function parseOperationsTarget(raw: Raw) {
  const progress = record(raw.progress);
  return {
    ...parseAccountRecord(raw),
    date: text(raw.date),
    stadiumId: num(raw.stadiumId),
    stadiumName: text(raw.stadiumName),
    data: parseTargetData(record(raw.data)),
    progress: {
      incoming: numberOrNull(progress.incoming),
      invitations: numberOrNull(progress.invitations),
      newCustomer: numberOrNull(progress.newCustomer),
    },
  };
}

export type OperationsTarget = ReturnType<typeof parseOperationsTarget>;

/**
 * Amounts stay in cents here; the form and the display text convert them.
 */
const parseDailyFigures = (raw: Raw) => byField(DAILY_FIELDS, ({ key }) => numberOrNull(raw[key]));

const parseReportPlatform = (raw: Raw) => ({ ...parseAccountRecord(raw), ...parseDailyFigures(raw) });

export type ReportPlatform = ReturnType<typeof parseReportPlatform>;

/**
 * `stadiumId` may be null, for a report without a store; reportToForm shows that as an empty
 * choice.
 */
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

/**
 * Reads `data` by both sets of fields, whose keys do not overlap. For a target the daily figures
 * are therefore null, and for a block the target figures are.
 */
export const parseOperationsRevision = (raw: Raw) => ({
  id: num(raw.id),
  revision: num(raw.revision),
  actorId: num(raw.actorId),
  sourceName: text(raw.sourceName),
  createdAt: sentMoment(raw.createdAt),
  /** The figures of a block or of a target, depending on what was asked for. */
  data: { ...parseDailyFigures(record(raw.data)), ...parseTargetData(record(raw.data)) },
});

export type OperationsRevision = ReturnType<typeof parseOperationsRevision>;
