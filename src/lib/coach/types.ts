interface CoachProfile {
  nickname: string;
  avatar: string;
  age: number;
  heightCm: number;
  levelLabel: string;
  /** Tenths of a star. */
  avgRating: number;
  ratingCount: number;
  servedCount: number;
  pricePerHour: number;
  skillTags: string[];
  teachingStyles: string[];
  serviceLocationName: string;
  serviceAddress: string;
}

export interface CoachListing extends CoachProfile {
  coachId: number;
  /** Kilometres. */
  distance: number;
}

export interface CoachDetail extends CoachProfile {
  id: number;
  playYears: number;
  /** Percent. */
  acceptRate: number;
  selfIntro: string;
  stadiums: { name: string; address: string }[];
}

export interface CoachSearchQuery {
  keyword?: string;
  lat?: number;
  lon?: number;
  sort?: string;
  ntrpMin?: number;
  ntrpMax?: number;
  priceMin?: number;
  priceMax?: number;
  ageMin?: number;
  ageMax?: number;
  heightMin?: number;
  heightMax?: number;
  /** 1 male, 2 female */
  gender?: number;
  tags?: string[];
  teachingStyles?: string[];
  page?: number;
}
