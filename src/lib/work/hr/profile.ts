/*
 * Words a candidate's talent profile and tags for display, reads typed tags back, and lists the
 * offers among the candidate's events.
 */
import { joined } from '@/lib/format/text';

import type { HrCandidate, TalentProfile } from './types';

const TAG_SEPARATOR = '，';

export const tagsText = (tags: readonly string[]) => tags.join(TAG_SEPARATOR);

/** Split at either comma; no empty tag, and none twice. */
export const typedTags = (text: string) => [
  ...new Set(
    text
      .split(/[,，]/)
      .map((tag) => tag.trim())
      .filter(Boolean),
  ),
];

export const profileText = ({ education, experience, tags }: TalentProfile) =>
  joined([education, experience, tagsText(tags)], '\n') || '暂无补充档案';

/**
 * `version` is the index among all events, taken before those without an offer drop out. The title
 * counts from 1: index 1 reads 记录 2.
 */
export const recordedOffers = ({ events }: HrCandidate) =>
  events.flatMap(({ recruitment }, version) =>
    recruitment?.offer
      ? [{ version, title: `分享 Offer · ${recruitment.offer.sentAt.slice(0, 10)} · 记录 ${version + 1}` }]
      : [],
  );
