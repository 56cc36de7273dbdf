export interface DistrictQuery {
  lat?: number;
  lon?: number;
  cityCode?: string;
  sportTypeId?: number;
}

export interface StadiumDistrict {
  code: string;
  name: string;
  lat: number;
  lon: number;
  stadiumCount: number;
  bookableCount: number;
  distanceKm: number;
}

export interface StadiumDistrictMap {
  imageUrl: string;
  /** The one with the most venues first. */
  districts: StadiumDistrict[];
}

export interface BuddyDistrict extends Omit<StadiumDistrict, 'bookableCount'> {
  buddyCount: number;
}

/** A venue where players meet. */
export interface BuddyHotspot {
  stadiumId: number;
  name: string;
  lat: number;
  lon: number;
  buddyCount: number;
  distanceKm: number;
}

export interface BuddyHotspotMap {
  imageUrl: string;
  districts: BuddyDistrict[];
  hotspots: BuddyHotspot[];
}

export interface RankQuery extends DistrictQuery {
  limit?: number;
}

export interface RankItem {
  rank: number;
  stadiumId: number;
  name: string;
  coverImage: string;
  clubName: string;
  clubLogo: string;
  sportType: string;
  /** Tenths of a star; 0 when unrated. */
  ratingScore: number;
  reviewCount: number;
  distanceKm: number;
  address: string;
}

export interface RankBoard {
  title: string;
  items: RankItem[];
}

export type SportRankPeriod = 'week' | 'month';

export interface SportRankItem {
  rank: number;
  memberId: number;
  nickname: string;
  avatar: string;
  score: number;
  activeDays: number;
  courseCount: number;
  spaceCount: number;
  groupPlayCount: number;
  tournamentCount: number;
  likeCount: number;
  likedByMe: boolean;
  isMe: boolean;
}

export interface SportRankBoard {
  /** The backend's name for the week or month; a like sends it back. */
  period: string;
  periodType: SportRankPeriod;
  periodText: string;
  items: SportRankItem[];
  me: SportRankItem | null;
}

export interface LevelSurvey {
  tip: string;
  questions: { title: string; options: string[] }[];
  notes: string[];
  /** The pledge that the member ticks. */
  confirmText: string;
}

export interface LevelSurveyResult {
  rawScore: number;
  score: number;
  level: string;
}

export interface LevelStats {
  /** Empty while the member has none. */
  level: string;
  /** 0 none, 1 self-assessed, 2 judged by a referee, 3 calibrated by the first matches */
  levelStage: number;
  points: number;
  played: number;
  /** Per cent. */
  winRate: number;
}

export type LevelBoardKind = 'overall' | 'improve' | 'active' | 'practice';

export interface LevelBoardRow extends Omit<LevelStats, 'levelStage'> {
  memberId: number;
  rank: number;
  name: string;
  isMe: boolean;
  /** This and the following fields count only the month. */
  gain: number;
  matches: number;
  wins: number;
  lessons: number;
  hours: number;
}

export interface PlayerRating {
  /** In hundredths. */
  rating: number;
  matches: number;
}
