/*
 * Works out what the motion screens show from parsed data: times, the selected person, status
 * checks, texts for the history and the link for publishing. All of it is pure, and the status
 * checks here also decide which wording historyTexts uses.
 */
import { joined } from '@/lib/format/text';
import { localDayClock } from '@/lib/format/time';

import { MOTION_STATUS_TEXT } from './labels';
import {
  MOTION_STATUS,
  type MotionAnalysis,
  type MotionOptions,
  type MotionPoster,
  type MotionProfile,
  type MotionSegment,
} from './types';

export function localDateTime(value?: string | number | null): string {
  if (!value) return '';
  const date = new Date(value);
  // A text that cannot be read as a date is shown cut to the minute: "2024-13-40T25:99:00" becomes
  // "2024-13-40 25:99".
  if (Number.isNaN(date.getTime())) return String(value).slice(0, 16).replace('T', ' ');
  return localDayClock(date);
}

export const analysisTime = ({ analyzedAt, createdAt }: MotionAnalysis) =>
  localDateTime(analyzedAt || createdAt);

/** The wanted person if they are listed, else the default one, else the first. */
export function initialProfileId(profiles: readonly Pick<MotionProfile, 'id' | 'isDefault'>[], wanted = '') {
  // A wanted id that is no longer listed falls through to the default, and an empty list ends in
  // an empty text.
  if (wanted && profiles.some(({ id }) => id === wanted)) return wanted;
  return profiles.find(({ isDefault }) => isDefault)?.id || profiles[0]?.id || '';
}

/**
 * The year is left out when it is 0, and the hand is mentioned only when it is the left one.
 */
export const profileDetail = ({ relationLabel, birthYear, dominantHand, note }: MotionProfile) =>
  joined([relationLabel, birthYear !== 0 && `${birthYear} 年`, dominantHand === 'left' && '左手', note]);

/**
 * Needs no more than a status, so it also accepts objects that are not whole analyses.
 */
export const isPending = ({ status }: Pick<MotionAnalysis, 'status'>) => status === MOTION_STATUS.pending;
export const isDone = ({ status }: MotionAnalysis) => status === MOTION_STATUS.done;
export const canRetry = ({ status }: MotionAnalysis) => status === MOTION_STATUS.failed;

export type ReportSegment = MotionSegment;

/** The shots of a report: those that were told apart, or the clip as a whole. */
export const segmentsOf = (report: MotionAnalysis): ReportSegment[] =>
  report.segments.length > 0 ? report.segments : [report];

export function historyTexts(analysis: MotionAnalysis): { title: string; detail: string } {
  const { sportLabel, shotLabel, status, overall, summary, errorMessage } = analysis;
  const title = joined([
    sportLabel,
    shotLabel,
    isDone(analysis) ? `${overall} 分` : MOTION_STATUS_TEXT[status],
  ]);
  // A score appears in the title only once the analysis is done. A status that is neither done nor
  // pending gets the error message, or the failure text if that is empty.
  if (isDone(analysis)) return { title, detail: summary || '已完成' };
  if (isPending(analysis)) return { title, detail: '正在后台分析，可离开页面，结果会自动保存' };
  return { title, detail: errorMessage || '分析失败，可重新分析' };
}

export function sportsLine(options: MotionOptions | null): string {
  if (!options) return '球类、中考体育、体育舞蹈、台球、健身…… 都能测';
  // Counts entries over all groups, so a sport listed in two groups counts twice.
  const count = options.sportGroups.flatMap(({ sports }) => sports).length;
  return `已支持 ${count} 个项目：${options.sportGroups.map(({ group }) => group).join(' / ')}`;
}

/** The note editor, with the poster as its picture. */
export const publishHref = ({ posterUrl, suggestedText }: MotionPoster) =>
  `/publish?image=${encodeURIComponent(posterUrl)}&text=${encodeURIComponent(suggestedText)}`;
