/*
 * Turns parsed targets, reports and revisions into the text and rates that are shown, and picks
 * the dates to query. The functions are pure apart from the local format of times, and take what
 * the parsers in ./types return. Throughout, null means that a figure is missing and is kept apart
 * from 0.
 */
import { formatNumber, roundHalfUp } from '@/lib/format/number';
import { joined } from '@/lib/format/text';
import { readMoment } from '@/lib/work/kit/dates';
import { formatCents } from '@/lib/work/kit/money';

import type { ChannelPerformanceRow } from './dashboardTypes';
import { DAILY_FIELDS, UNITS, type DailyKey, type TargetKey } from './fields';
import type { OperationsRevision, OperationsTarget } from './types';

/**
 * `rate` is null when there is no target above 0 or no actual figure; the text is there in either
 * case.
 */
export interface TargetProgressLine {
  label: string;
  rate: number | null;
  text: string;
}

/** A target has the first day of its month as its date, and a range that begins later would miss it. */
export const recordsQueryFrom = (kind: string, from: string) =>
  kind === 'target' ? `${from.slice(0, 7)}-01` : from;

/** In percent, with one decimal. */
export const targetRate = (target: number | null, actual: number | null) =>
  target === null || target <= 0 || actual === null ? null : roundHalfUp((actual * 1000) / target) / 10;

/**
 * An actual of 2 against a target of 3 gives 66.7 and "2 / 3". A missing actual reads — and a
 * missing target 未设.
 */
const progressLine = (label: string, target: number | null, actual: number | null, unit?: string) => ({
  label,
  rate: targetRate(target, actual),
  text: joined([`${actual ?? '—'} / ${target ?? '未设'}`, unit], ' '),
});

/**
 * Undefined for a value outside UNITS; the progress text then has no unit.
 */
export const unitLabel = (unit: string) => UNITS.find(({ value }) => value === unit)?.label;

export function targetProgressLines(
  data: Pick<OperationsTarget['data'], TargetKey | 'newCustomerUnit'>,
  progress: OperationsTarget['progress'],
): TargetProgressLine[] {
  const unit = unitLabel(data.newCustomerUnit);
  return [
    progressLine('进线', data.incomingTarget, progress.incoming),
    progressLine('邀约', data.invitationTarget, progress.invitations),
    progressLine('新客业绩', data.newCustomerTarget, progress.newCustomer, unit),
  ];
}

export function platformLine(figures: Record<DailyKey, number | null>): string {
  const filled = DAILY_FIELDS.map(({ key, label, money }) => {
    // Tests for null and not for truth, so that a reported 0 is still listed.
    const value = figures[key];
    return value !== null && `${label} ${money ? formatCents(value) : formatNumber(value)}`;
  });
  return joined(filled) || '未填数据';
}

/** The version and who made it, then its source and time. */
export const revisionLines = ({ revision, actorId, sourceName, createdAt }: OperationsRevision) => [
  `版本 ${revision} · 员工 #${actorId}`,
  joined([sourceName, readMoment(createdAt)?.toLocaleString()]),
];

/**
 * Cards and amounts count when they are not 0. Reported deals count even at 0, because null is
 * what says that nothing was reported.
 */
export const hasPerformance = (row: ChannelPerformanceRow) =>
  [row.cardCount, row.salesAmount, row.receivedAmount, row.refundAmount].some(Boolean) ||
  row.reportedDeals !== null ||
  row.reportedDealAmount !== null;
