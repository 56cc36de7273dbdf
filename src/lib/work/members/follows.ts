/*
 * Formats a member's follow-ups for display and builds the body that records a new one.
 */
import { joined } from '@/lib/format/text';
import { epochMs } from '@/lib/format/time';
import { dateOnly, humanDateTime } from '@/lib/work/kit/dates';
import { FOLLOW_TYPE } from '@/lib/work/leads/labels';

import type { MemberFollow } from './types';

/**
 * Numbers may be seconds or milliseconds, so `epochMs` evens them out first; text goes straight to
 * `dateOnly`, and what can't be read as a date gives an empty string.
 */
export const followDateText = (value: string | number | null | undefined) =>
  dateOnly(typeof value === 'number' ? epochMs(value) : value);

export const followHeadText = ({ userName, createdAt, followType }: MemberFollow) =>
  joined([userName || '未记录跟进人', humanDateTime(createdAt, true), FOLLOW_TYPE[followType]]);

export type MemberFollowBody = ReturnType<typeof memberFollowBody>;

/** Unlike a lead's, a member's next follow-up is a local time without a zone. */
export const memberFollowBody = (content: string, followType: number, nextDay: string) => ({
  content: content.trim(),
  followType,
  ...(nextDay && { nextFollowAt: `${nextDay}T09:00:00` }),
});
