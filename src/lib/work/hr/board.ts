// The recruitment board: a month's interviews, offers and channels. The backend computes every figure.
import { joined } from '@/lib/format/text';
import { chinaMoment } from '@/lib/format/time';
import {
  num,
  numberOrNull,
  optionalFlag,
  record,
  recordOrNull,
  records,
  text,
  type Raw,
} from '@/lib/read/fields';
import { shiftMonth } from '@/lib/work/kit/monthText';
import type { HrTone } from '@/lib/work/kit/statusTint';

import { CANDIDATE_STAGES, codeText } from './labels';
import { parseOffer } from './types';

export type ExportKind = 'channels' | 'offers';

export interface MonthRange {
  start: string;
  end: string;
}

export const isBoardMonth = (month: string) => /^(19|20)\d{2}-(0[1-9]|1[0-2])$/.test(month);

const monthStart = (month: string) => new Date(chinaMoment(`${month}-01`)).toISOString();

export const monthRange = (month: string): MonthRange => ({
  start: monthStart(month),
  end: monthStart(shiftMonth(month, 1)),
});

export type InterviewAgendaEntry = ReturnType<typeof parseAgendaEntry>;

export const parseAgendaEntry = (raw: Raw) => ({
  candidateId: num(raw.candidateId),
  eventIndex: num(raw.eventIndex),
  scheduledAt: text(raw.scheduledAt),
  name: text(raw.name),
  position: text(raw.position),
  /** Only a plain false says that the candidate stayed away. */
  attended: optionalFlag(raw.attended),
  score: numberOrNull(raw.score),
  result: text(raw.result),
});

export type OfferLedgerEntry = ReturnType<typeof parseOfferLedgerEntry>;

export const parseOfferLedgerEntry = (raw: Raw) => ({
  ...parseOffer(raw),
  candidateId: num(raw.candidateId),
  name: text(raw.name),
  stage: text(raw.stage),
});

const parseCounts = (raw: Raw) => ({
  applied: num(raw.applied),
  screening: num(raw.screening),
  interview: num(raw.interview),
  offer: num(raw.offer),
  accepted: num(raw.accepted),
  hired: num(raw.hired),
});

export type RecruitmentReport = ReturnType<typeof parseRecruitmentReport>;

export const parseRecruitmentReport = (raw: Raw) => ({
  counts: parseCounts(record(raw.counts)),
  offerAcceptanceRate: numberOrNull(raw.offerAcceptanceRate),
  averageDaysToHire: numberOrNull(raw.averageDaysToHire),
  basis: text(raw.basis),
  conversions: records(raw.conversions).map((step) => ({
    from: text(step.from),
    to: text(step.to),
    converted: num(step.converted),
    total: num(step.total),
    rate: numberOrNull(step.rate),
  })),
  /** Null for a viewer who may not read dossiers. */
  quality: recordOrNull(raw.quality, (quality) => ({
    regular: num(quality.regular),
    probation: num(quality.probation),
    left: num(quality.left),
    unknown: num(quality.unknown),
    basis: text(quality.basis),
    occupied: num(record(quality.headcount).occupied),
    capacity: num(record(quality.headcount).capacity),
  })),
  channels: records(raw.channels).map((channel) => ({
    source: text(channel.source),
    cost: num(channel.cost),
    counts: parseCounts(record(channel.counts)),
  })),
});

export function attendanceBadge({ attended }: InterviewAgendaEntry): { text: string; tone: HrTone } {
  if (attended === undefined) return { text: '待确认到场', tone: 'blue' };
  return attended ? { text: '已到场', tone: 'green' } : { text: '未到场', tone: 'orange' };
}

export const interviewOutcome = ({ score, result }: InterviewAgendaEntry) =>
  joined([score !== null && `面试评分 ${score}`, result], '\u3000');

export const figureText = (value: number | null, unit: string) => (value === null ? '—' : `${value}${unit}`);

export const conversionLine = ({
  from,
  to,
  converted,
  total,
  rate,
}: RecruitmentReport['conversions'][number]) =>
  `${codeText(CANDIDATE_STAGES, from)} → ${codeText(CANDIDATE_STAGES, to)}：${converted}/${total} · ${figureText(rate, '%')}`;

export const channelLine = ({ counts }: RecruitmentReport['channels'][number]) =>
  `投递 ${counts.applied}\u3000面试 ${counts.interview}\u3000Offer ${counts.offer}\u3000到岗 ${counts.hired}`;
