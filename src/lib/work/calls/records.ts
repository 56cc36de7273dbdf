/*
 * Builds the query for the list of calls and turns a parsed record into row texts, pills, detail
 * rows and players. The list row and the detail rows share the helpers for duration, time and
 * numbers, so a call reads alike in both. The direction decides the wording, the tint and which of
 * the two numbers is ours. Fields of unknown type are checked here before they are shown.
 */
import { addDays, localDayClock, pad2, parseDay } from '@/lib/format/time';
import { text } from '@/lib/read/fields';
import { STATUS_TINT, type StatusPill } from '@/lib/work/kit/statusTint';
import type { Portal } from '@/lib/workSession/workspaces';

import { callIntentionTag } from './analysis';
import { CALL_END_STATUS } from './labels';
import type { CallRecord } from './types';

export const CALL_PAGE_SIZE = 10;

/**
 * The match is exact: 'OUT' or a missing direction counts as inbound.
 */
export const callIsOutbound = (direction: unknown) => direction === 'out';

export const callDirectionText = (direction: unknown) => (callIsOutbound(direction) ? '呼出' : '呼入');

/** In the sales portal the backend lists only the calls that the advisor handled. */
export const callRecordsPersonal = (portal: Portal | null) => portal === 'sales';

interface CallFilter {
  direction: string;
  range?: { start: string; end: string } | null;
  stadiumId?: string;
}

/**
 * A condition that is empty or cannot be read is left out of the query, so a bad start still
 * leaves the end in force.
 */
export function callRecordQuery(page: number, { direction, range, stadiumId }: CallFilter) {
  const first = parseDay(range?.start ?? '');
  const last = parseDay(range?.end ?? '');
  // The last day counts in full: for an end of 2026-05-01, `to` is one millisecond before 2 May
  // begins.
  return {
    page,
    pageSize: CALL_PAGE_SIZE,
    ...((direction === 'in' || direction === 'out') && { direction }),
    ...(first && { from: first.getTime() }),
    ...(last && { to: addDays(last, 1).getTime() - 1 }),
    ...(!!stadiumId && { stadiumId }),
  };
}
export type CallRecordQuery = ReturnType<typeof callRecordQuery>;

/**
 * Minutes may pass 59, as there is no hour part: 3700.9 gives 61:40. Anything but a finite number
 * from 0 up gives a dash, even a text such as '83'.
 */
export function callClock(seconds: unknown): string {
  if (typeof seconds !== 'number' || !Number.isFinite(seconds) || seconds < 0) return '-';
  return `${pad2(Math.floor(seconds / 60))}:${pad2(Math.floor(seconds) % 60)}`;
}

/**
 * Both 0 and a missing duration read as not answered. A value that is present but unreadable still
 * gets the wording, with a dash for the clock.
 */
export const callDurationText = (seconds: unknown) =>
  seconds ? `通话时长:${callClock(seconds)}秒` : '未接听';

export const callRecordingClock = (seconds: unknown) => `${callClock(seconds)}s`;

export function callTimeText(time: unknown, withSeconds = false): string {
  if (!time || (typeof time !== 'number' && typeof time !== 'string')) return '';
  const date = new Date(time);
  // An unreadable text makes an invalid Date and does not throw, so it has to be caught here
  // before formatting.
  if (Number.isNaN(date.getTime())) return '';
  return `${localDayClock(date)}${withSeconds ? `:${pad2(date.getSeconds())}` : ''}`;
}

/**
 * An empty `ourNo` is kept as it is. Only null or undefined falls back to the direction: we are
 * the caller on an outbound call and the called side otherwise.
 */
export const callOwnNumber = ({ ourNo, direction, fromNo, toNo }: CallRecord) =>
  text(ourNo ?? (callIsOutbound(direction) ? fromNo : toNo));

/**
 * The mirror of callOwnNumber, so the two fallbacks have to change together.
 */
export const callCustomerNumber = ({ customerNo, direction, fromNo, toNo }: CallRecord) =>
  text(customerNo ?? (callIsOutbound(direction) ? toNo : fromNo));

/**
 * A time that is missing leaves an empty text in `right` and not a label with nothing behind it.
 */
export function callRowLines(call: CallRecord) {
  const accepted = callTimeText(call.acceptedAt);
  const started = callTimeText(call.startedAt);
  return {
    title: text(call.customerName) || '未关联客户',
    left: [text(call.customerPhone), text(call.stadiumName)],
    code: callDurationText(call.duration),
    right: [callOwnNumber(call), accepted && `接听：${accepted}`, started && `开始：${started}`],
  };
}

/**
 * The filter drops the intention pill when there is no tag. The direction pill has a text in
 * either case.
 */
export function callRowPills({ direction, ai }: CallRecord): StatusPill[] {
  return [
    {
      text: callDirectionText(direction),
      tint: callIsOutbound(direction) ? STATUS_TINT.pending : STATUS_TINT.done,
    },
    { text: callIntentionTag(ai), tint: STATUS_TINT.active },
  ].filter((pill) => pill.text);
}

export function callHungUpText(side: unknown): string {
  if (side === 'user') return '客户';
  return side === 'seat' ? '坐席' : '未知';
}

export function callEndStatusText(code: unknown): string {
  const key = text(code);
  // The entries are searched, not indexed, so a code such as 'constructor' cannot hit an inherited
  // property. An empty code stays empty, and an unlisted one reads 未知.
  return key && (Object.entries(CALL_END_STATUS).find(([known]) => known === key)?.[1] ?? '未知');
}

export function callDetailRows(call: CallRecord) {
  // Unlike the list row, the details show seconds, and a dash for a missing time.
  const moment = (time: unknown) => callTimeText(time, true) || '-';
  const row = (key: string, label: string, value: unknown) => ({ key, label, value: text(value) });
  // `customerId` stands in only when `memberId` is null or undefined.
  return [
    row('userId', '用户ID', call.userId),
    row('userName', '用户姓名', call.userName),
    row('memberId', '客户ID', call.memberId ?? call.customerId),
    row('memberName', '客户姓名', call.customerName),
    row('memberPhone', '客户电话', call.customerPhone),
    row('direction', '通话方向', callDirectionText(call.direction)),
    row('customerNo', '客户号码', callCustomerNumber(call)),
    row('ourNo', '我方号码', callOwnNumber(call)),
    row('duration', '通话时长', callDurationText(call.duration)),
    row('recording', '通话录音', call.recordUrl),
    row('startedAt', '会话开始', moment(call.startedAt)),
    row('endedAt', '会话结束', moment(call.endedAt)),
    row('acceptedAt', '接听时间', moment(call.acceptedAt)),
    row('hungUpSide', '挂机方', callHungUpText(call.hungUpSide)),
    row('satisfaction', '满意度', call.satisfaction),
    row('callerLocation', '主叫归属地', call.callerLocation),
    row('endStatus', '备注', callEndStatusText(call.endStatus)),
  ];
}

/**
 * The main recording is named as the customer's side only when the seat's recording exists as
 * well. Both players get the duration of the call.
 */
export function callRecordings({ recordUrl, userRecordUrl, duration }: CallRecord) {
  return [
    { url: text(recordUrl), label: userRecordUrl ? '客户侧' : '', duration },
    { url: text(userRecordUrl), label: '坐席侧', duration },
  ].filter(({ url }) => url);
}

/**
 * The seat's recording alone does not do, and the call must have ended normally.
 */
export const canAnalyzeCall = ({ recordUrl, endStatus }: CallRecord) => !!recordUrl && endStatus === 'ok';
