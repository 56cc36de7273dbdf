/*
 * Maps raw backend records to the types of this folder, through readers that give each field its
 * expected type.
 */
import { parseCommunityMember } from '@/lib/community/memberParse';
import { leadingNumber, text, texts, type Raw } from '@/lib/read/fields';

import type { BallBuddy, MatchSport } from './types';

export const parseBuddy = (raw: Raw): BallBuddy => ({
  ...parseCommunityMember(raw),
  gender: leadingNumber(raw.gender),
  playSports: texts(raw.sports),
  homeStadium: text(raw.home_stadium),
  homeStadiumId: leadingNumber(raw.home_stadium_id),
  playCount: leadingNumber(raw.play_count),
  activeLabel: text(raw.active_label),
});

/**
 * A missing level becomes 1, while a level sent as 0 stays 0 and is later left out of the member's
 * level range.
 */
export const parseMatchSport = (raw: Raw): MatchSport => ({
  sportTypeId: leadingNumber(raw.sport_type_id),
  sportName: text(raw.sport_name),
  level: leadingNumber(raw.level, 1),
  ntrpLevel: leadingNumber(raw.ntrp_level),
  yearsPlaying: leadingNumber(raw.years_playing),
  tags: text(raw.tags),
  isPrimary: Boolean(raw.is_primary),
});
