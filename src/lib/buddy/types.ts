import type { CommunityMember } from '@/lib/community/types';

/** A suggested playing partner. */
export interface BallBuddy extends CommunityMember {
  /** 0 not told, 1 male, 2 female */
  gender: number;
  playSports: string[];
  homeStadium: string;
  homeStadiumId: number;
  playCount: number;
  activeLabel: string;
}

export interface BuddyFilters {
  sportTypeId?: number;
  gender?: number;
}

export interface MatchSport {
  sportTypeId: number;
  sportName: string;
  /** 1 to 5 */
  level: number;
  /** In tenths; 0 for none. */
  ntrpLevel: number;
  yearsPlaying: number;
  /** One text, by custom words between commas. */
  tags: string;
  isPrimary: boolean;
}

/** What a member tells possible partners about themselves. */
export interface MatchProfile {
  bio: string;
  sports: MatchSport[];
}
