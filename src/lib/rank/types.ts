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
  /** This and what follows count the month alone. */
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
