/** What a member may edit of their player profile. */
export interface AthleteForm {
  displayName: string;
  avatar: string;
  /** 1 male, 2 female, 0 not told */
  gender: number;
  /** "YYYY-MM-DD", or empty. */
  birthday: string;
  city: string;
  showAge: boolean;
  activityAreas: string[];
  /** 0 is less than a year; null is not told. */
  playYears: number | null;
  /** The legal name for tournament entries. Never public. */
  registrationName: string;
  /** The card's page and poster may be opened by link. */
  isPublic: boolean;
}

export interface AthleteProfile extends AthleteForm {
  /** The account's own. Never public. */
  phone: string;
}

export interface AthleteOrganization {
  businessId: string;
  name: string;
  /** Null until this organiser has assigned one. */
  level: string | null;
  season: number;
  seasonPoints: number;
  points: number;
}

export interface AthleteResult {
  /** Tells the rows of a list apart. */
  recordKey: string;
  entryId: string;
  title: string;
  date: string;
  group: string;
  placementLabel: string;
}

export interface AthleteEntry {
  entryId: string;
  title: string;
  group: string;
  /** Empty while the result has yet to be confirmed. */
  progressLabel: string;
}

export interface AthleteCard extends Pick<
  AthleteForm,
  'displayName' | 'avatar' | 'gender' | 'city' | 'activityAreas' | 'playYears'
> {
  publicId: string;
  /** Null unless the member shows it. */
  age: number | null;
  /** Empty while not rated. */
  rating: string;
  /** Who assigned the rating; empty for the platform's own. */
  ratingSource: string;
  played: number;
  podiums: number;
  season: number;
  seasonPoints: number;
  organizations: AthleteOrganization[];
  recent: AthleteResult[];
  best: AthleteResult[];
  records: AthleteResult[];
}

export interface Athlete {
  /** Null until the member has saved one; a first form starts from `defaults`. */
  profile: AthleteProfile | null;
  defaults: AthleteProfile;
  card: AthleteCard | null;
  entries: AthleteEntry[];
}
