// The daily work report: a block of figures for each platform account.

import {
  byField,
  checkedAccount,
  chosenId,
  DAILY_FIELDS,
  operationsNumber,
  reject,
  validOperationsDate,
  type DailyKey,
} from './fields';
import type { OperationsReport, ReportPlatform } from './types';

/**
 * This limit and the numbers of platforms and links are also written out in the error messages
 * below, so change both together.
 */
const LONGEST_TEXT = 2000;
export const MOST_PLATFORMS = 20;
const MOST_LINKS = 20;
const LONGEST_LINK = 1000;

/**
 * What the server needs to find a stored block and to notice that it has changed since.
 */
interface Saved {
  id: number;
  revision: number;
}

/**
 * Figures stay as typed text until the payload is built. Blocks added in the form have no id or
 * revision.
 */
export type PlatformForm = Partial<Saved> & Record<DailyKey | 'channelId' | 'account', string>;

export interface OperationsReportForm {
  groupKey: string;
  date: string;
  stadiumId: string;
  note: string;
  issues: string;
  /** A link on each line. */
  evidence: string;
  platforms: PlatformForm[];
  /**
   * Stored blocks taken out of the form, sent along so that the server learns of their removal.
   */
  removed: Saved[];
}

/**
 * Both numbers must be present and not 0. Spreading the null of a new block adds no fields to its
 * payload.
 */
const savedAs = ({ id, revision }: PlatformForm): Saved | null => (id && revision ? { id, revision } : null);

/**
 * Gives r, the date's digits, a dash and 12 base-36 characters, so 2024-05-03 starts with
 * r20240503-. Passing `random` makes the result repeatable.
 */
export function newReportGroupKey(date: string, random = Math.random): string {
  const suffix = Array.from({ length: 12 }, () => Math.floor(random() * 36).toString(36));
  return `r${date.replaceAll('-', '')}-${suffix.join('')}`;
}

export const emptyPlatformForm = (channelId = ''): PlatformForm => ({
  channelId,
  account: '',
  ...byField(DAILY_FIELDS, () => ''),
});

export const newReportForm = (date: string, channelId = '', stadiumId = ''): OperationsReportForm => ({
  groupKey: newReportGroupKey(date),
  date,
  stadiumId,
  note: '',
  issues: '',
  evidence: '',
  platforms: [emptyPlatformForm(channelId)],
  removed: [],
});

const platformToForm = (platform: ReportPlatform): PlatformForm => ({
  id: platform.id,
  revision: platform.revision,
  channelId: String(platform.channelId),
  account: platform.account,
  ...byField(DAILY_FIELDS, ({ key, money }) => {
    // Null becomes empty text and 0 becomes "0", so an unfilled figure stays distinct from a zero.
    // Money goes from cents to yuan: 1250 is shown as 12.5, which operationsNumber reads back as
    // 1250.
    const value = platform[key];
    return value === null ? '' : String(money ? value / 100 : value);
  }),
});

/**
 * Keeps the report's group key and makes a new one just when it is empty. Nothing counts as
 * removed at the start of an edit.
 */
export const reportToForm = (report: OperationsReport): OperationsReportForm => ({
  groupKey: report.groupKey || newReportGroupKey(report.date),
  date: report.date,
  stadiumId: String(report.stadiumId ?? ''),
  note: report.note,
  issues: report.issues,
  evidence: report.evidence.join('\n'),
  platforms: report.platforms.map(platformToForm),
  removed: [],
});

/** A report keeps its last block. */
export function removePlatform(form: OperationsReportForm, index: number): OperationsReportForm {
  const block = form.platforms[index];
  // An index without a block, or the last remaining block, returns the same form object.
  if (!block || form.platforms.length === 1) return form;
  // A block that was never stored simply disappears; a stored one is also noted in `removed`.
  const saved = savedAs(block);
  return {
    ...form,
    platforms: form.platforms.filter((_, place) => place !== index),
    removed: saved ? [...form.removed, saved] : form.removed,
  };
}

/**
 * Messages count blocks from 1, so index 1 is 第 2 个平台. The channel is checked before the account,
 * and both before the figures.
 */
function platformPayload(block: PlatformForm, index: number) {
  const name = `第 ${index + 1} 个平台`;
  return {
    ...savedAs(block),
    channelId: chosenId(block.channelId) || reject(`${name}：请选择渠道`),
    account: checkedAccount(block.account, `${name}：`),
    ...byField(DAILY_FIELDS, ({ key, label, money }) =>
      operationsNumber(block[key], money, `${name}的${label}：`),
    ),
  };
}

/**
 * new URL throws on text that is not a complete address, which counts here as not a link.
 */
function isWebLink(link: string): boolean {
  try {
    return link.length <= LONGEST_LINK && ['http:', 'https:'].includes(new URL(link).protocol);
  } catch {
    return false;
  }
}

/** Throws the form's first fault. */
export function operationsReportPayload(form: OperationsReportForm) {
  const { groupKey, date, removed } = form;
  // Trimmed before the checks, so a note of spaces is refused as empty and outer spaces do not
  // count towards the length.
  const note = form.note.trim();
  const issues = form.issues.trim();
  if (!validOperationsDate(date)) reject('请输入有效日期 YYYY-MM-DD');
  if (!note) reject('请填写工作明细进度');
  if (Math.max(note.length, issues.length) > LONGEST_TEXT) reject('工作明细和疑难待解决各不超过 2000 字');
  if (form.platforms.length === 0) reject('请至少填一个平台');
  if (form.platforms.length > MOST_PLATFORMS) reject('一份日报最多填 20 个平台');

  const platforms = form.platforms.map(platformPayload);
  // Compares the checked values, after trimming. The channel id is a number, so the space after it
  // cannot blur where the account begins.
  const accounts = new Set(platforms.map(({ channelId, account }) => `${channelId} ${account}`));
  if (accounts.size < platforms.length) reject('同一渠道的同一个账号只能填一行');

  // A blank line turns into an empty list, which flatMap drops, so it is neither checked nor
  // counted as a link.
  const evidence = form.evidence.split('\n').flatMap((line) => line.trim() || []);
  if (evidence.length > MOST_LINKS || !evidence.every(isWebLink)) {
    reject('内容链接须为 http/https 地址，最多 20 条');
  }

  return {
    groupKey,
    date,
    stadiumId: chosenId(form.stadiumId) || null,
    note,
    issues,
    evidence,
    platforms,
    removed,
  };
}

export type ReportBody = ReturnType<typeof operationsReportPayload>;
