import type { ListPage } from '@/lib/load/usePagedList';
import type { IconName } from '@/lib/theme/icons';

// Distances are kilometres, scores tenths of a star, prices cents. Each is 0 where there is none.

export interface MatchedStadium {
  stadiumId: number;
  name: string;
  address: string;
  coverImage: string;
  distance: number;
}

/** A business as members see it; `id` is the business's. */
export interface Club {
  id: number;
  name: string;
  logo: string;
  /** Brand artwork, which must not be cropped. */
  cover: string;
  /** A photo. */
  coverImage: string;
  intro: string;
  stadiumCount: number;
  nearestDistance: number;
  isAuthorized: boolean;
  payEnabled: boolean;
  ratingScore: number;
  reviewCount: number;
  minPrice: number;
  coachCount: number;
  hasCard: boolean;
  /** Those of its stadiums that a search found. */
  matchedStadiums: MatchedStadium[];
  sports: string[];
}

export interface ClubStadium extends MatchedStadium {
  ratingScore: number;
  minPrice: number;
  lat: number;
  lon: number;
  supportSpace: boolean;
  supportEdu: boolean;
  supportPlay: boolean;
  /** Empty until the backend has computed the two flags below. */
  bookableAt: string;
  bookableSpace: boolean;
  bookableCourse: boolean;
}

export type ClubPage = ListPage<Club>;

export interface ClubStadiumPage {
  club: Club | null;
  stadiums: ClubStadium[];
  hasMore: boolean;
}

export interface OriginBinding {
  businessId: number;
  businessName: string;
  alreadyBound: boolean;
}

export interface ClubBrandProfile {
  clubId: number | null;
  name: string;
  listIntro: string;
  tagline: string;
  story: string[];
  stats: { key: 'stadiums' | 'sports' | 'services'; value: string; label: string; caption: string }[];
  tags: string[];
  highlights: { title: string; text: string; icon: IconName }[];
}
