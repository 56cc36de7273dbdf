// Days are "YYYY-MM-DD", money is in cents. A status that the backend left out is 0.

export const TournamentStatus = {
  Draft: 1,
  Signup: 2,
  SignupEnd: 3,
  Drawing: 4,
  Ongoing: 5,
  Finished: 6,
  Cancelled: 7,
} as const;

export const EntryStatus = {
  PendingPay: 1,
  PendingReview: 2,
  Approved: 3,
  Rejected: 4,
  Cancelled: 5,
} as const;

export interface TournamentListItem {
  tournamentId: number;
  title: string;
  coverImage: string;
  seriesCode: string;
  seriesName: string;
  sportTypeId: number;
  sportName: string;
  status: number;
  cityName: string;
  address: string;
  distanceKm: number;
  startDate: string;
  endDate: string;
  matchDates: string[];
  entryCount: number;
  viewCount: number;
  tags: string[];
  isBrand: boolean;
  followed: boolean;
  pinned: boolean;
}

export interface SnapshotField {
  key: string;
  label: string;
  /** As it stood at sign-up. */
  value: string;
  current: string;
  changed: boolean;
}

/** The tournament's terms at the time of a sign-up. */
export interface EntrySnapshot {
  takenAt: string;
  fields: SnapshotField[];
}

/** One sign-up for one event. */
export interface TournamentEntry {
  entryId: number;
  tournamentId: number;
  tournamentTitle: string;
  coverImage: string;
  startDate: string;
  address: string;
  eventId: number;
  eventName: string;
  name: string;
  phone: string;
  birthDate: string;
  /** 0 not given, 1 male, 2 female */
  gender: number;
  school: string;
  partnerName: string;
  status: number;
  feeCent: number;
  paid: boolean;
  /** The order of a fee that is paid online. */
  orderId: number;
  /** "online" or "arrival" where the member had the choice. */
  paymentMethod: string;
  remark: string;
  createdAt: string;
  snapshot: EntrySnapshot | null;
  /** The labels of what the tournament has changed since. */
  changedFields: string[];
}
