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

/**
 * signupGate looks at External and Offline before the status; any other value is handled as a
 * sign-up in the app.
 */
export const SignupMode = { InApp: 1, External: 2, Offline: 3 } as const;
export const EventCategory = { Single: 1, Double: 2, Team: 3 } as const;
/**
 * Unlike other zeros in a list query, Any is sent, so it differs from leaving the limit out.
 */
export const EventGender = { Any: 0, Male: 1, Female: 2, Mixed: 3 } as const;
/**
 * Only OnlineOrArrival gives the member a choice, and a payment method is sent just for that mode.
 */
export const FeeMode = { Online: 1, Offline: 2, OnlineOrArrival: 3 } as const;
export const MatchStatus = { Pending: 1, Ongoing: 2, Finished: 3, Dispute: 4 } as const;

/**
 * eventGate treats an Approved entry as taking the event, and a Cancelled one as leaving it free
 * for another sign-up.
 */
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
  /**
   * The days of play, which need not be consecutive. When empty, the date label falls back on
   * startDate and endDate. An entry may be plain text such as 待定.
   */
  matchDates: string[];
  entryCount: number;
  viewCount: number;
  tags: string[];
  isBrand: boolean;
  followed: boolean;
  pinned: boolean;
}

export interface TournamentListPage {
  items: TournamentListItem[];
  hasMore: boolean;
}

/**
 * The same two flags as in TournamentListItem, under the same names.
 */
export interface FollowState {
  followed: boolean;
  pinned: boolean;
}

export interface SubVenue {
  name: string;
  address: string;
  lat: number;
  lon: number;
}

export interface TournamentStage {
  key: string;
  label: string;
}

/** One competition of a tournament. A limit of 0, or an empty one, is none. */
export interface TournamentEvent {
  eventId: number;
  name: string;
  category: number;
  genderLimit: number;
  /**
   * An entry for such an event is refused by validateEntry until the partner's name is filled in.
   */
  pairSignup: boolean;
  isQualify: boolean;
  isConsolation: boolean;
  birthFrom: string;
  /**
   * With this limit set, validateEntry insists on the entrant's full birth date.
   */
  birthTo: string;
  /**
   * May be empty; the rating label then uses a general word in its place.
   */
  ratingSystem: string;
  /** In hundredths of a point. */
  ratingMin: number;
  /**
   * In hundredths as well: 450 is shown as 4.50.
   */
  ratingMax: number;
  drawSize: number;
  signupLimit: number;
  paidLimit: number;
  signupCount: number;
  approvedCount: number;
  signupFrom: string;
  signupTo: string;
  /**
   * 12000 is shown as ¥120.00. With fee mode 3 a fee of 0 reads as free or collected offline.
   */
  feeCent: number;
  feeMode: number;
  formatDesc: string;
  stages: TournamentStage[];
  myEntryStatus: number;
  /**
   * 0 when the member has no entry. Check it before myEntryStatus, which tells nothing without an
   * entry.
   */
  myEntryId: number;
  signupOpen: boolean;
  /**
   * Needed beside signupOpen: when both are false, eventGate says that sign-up has not started
   * yet.
   */
  signupClosed: boolean;
}

export interface TournamentNotice {
  noticeId: number;
  title: string;
  content: string;
  linkUrl: string;
  publishDate: string;
  popup: boolean;
}

/**
 * Has no distance, so a detail cannot be passed where a whole TournamentListItem is required.
 */
export interface TournamentDetail extends Omit<TournamentListItem, 'distanceKm'> {
  subtitle: string;
  banners: string[];
  signupMode: number;
  /** 0 everybody, 1 youth, 2 adults */
  audienceType: number;
  areaName: string;
  /**
   * 0 when the reply has none, so 0 means unknown and not a place on the equator.
   */
  lat: number;
  lon: number;
  stadiumId: number;
  subVenues: SubVenue[];
  /**
   * Can carry a time after the day, as in "2030-04-01 10:00". signupGate goes by the status and
   * does not read it.
   */
  signupFrom: string;
  signupTo: string;
  organizerName: string;
  coOrganizerName: string;
  contactName: string;
  contactPhone: string;
  rulesText: string;
  registrationNote: string;
  refundNote: string;
  /**
   * When empty, signupGate disables the button of an external sign-up and refers the member to the
   * organiser.
   */
  externalSignupUrl: string;
  playerGroupQr: string;
  events: TournamentEvent[];
  notices: TournamentNotice[];
  popupNotices: TournamentNotice[];
  hasSchedule: boolean;
  hasDraw: boolean;
  canSignup: boolean;
}

export interface SnapshotField {
  /**
   * A field that comes without a key is not counted as a change in the snapshot notice.
   */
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

export interface EntryCancelResult {
  /** The entry stays valid until the refund is done. */
  refundPending: boolean;
  /**
   * In cents, so 500 is a refund of ¥5.00.
   */
  refundAmount: number;
  alreadyRequested: boolean;
}

export interface EntrantFields {
  name: string;
  phone: string;
  idCardNo: string;
  birthDate: string;
  /** 0 not given, 1 male, 2 female */
  gender: number;
  school: string;
}

/** Somebody whom the member has saved for later sign-ups. */
export interface TournamentEntrant extends EntrantFields {
  entrantId: number;
  isDefault: boolean;
}

export interface PartnerPostAuthor {
  /**
   * In snake_case, unlike the other fields in these types, so it must be read under this exact
   * name.
   */
  member_id: number;
  nickname: string;
  avatar: string;
  gender: number;
}

export interface PartnerPost {
  postId: number;
  title: string;
  content: string;
  coverImage: string;
  contactWx: string;
  viewCount: number;
  author: PartnerPostAuthor;
  /**
   * publishPartnerPost needs this together with the title to recognise its own new post, since
   * another member's post may have the same title.
   */
  isMine: boolean;
  createdAt: string;
}

export interface TournamentCalendarDay {
  date: string;
  count: number;
}

export type TournamentCalendarItem = Pick<
  TournamentListItem,
  'tournamentId' | 'title' | 'cityName' | 'status'
>;

export interface TournamentCalendar {
  /** "YYYY-MM" */
  month: string;
  days: TournamentCalendarDay[];
  /** The day whose tournaments `items` lists. */
  date: string;
  items: TournamentCalendarItem[];
}

/**
 * Parts that are 0 or blank are left out of the request, except genderLimit. Without a pageSize,
 * 20 is sent.
 */
export interface TournamentListQuery {
  tab?: string;
  status?: number;
  seriesCode?: string;
  sportTypeId?: number;
  cityCode?: string;
  audienceType?: number;
  ratingMin?: number;
  ratingMax?: number;
  category?: number;
  genderLimit?: number;
  keyword?: string;
  lat?: number;
  lon?: number;
  page?: number;
  pageSize?: number;
}

export type PaymentMethod = 'online' | 'arrival';

/**
 * Makes name and phone required again after Partial has loosened them. fileEntry compares both,
 * along with eventId, to find an entry whose reply was lost.
 */
export interface EntryInput extends Partial<EntrantFields> {
  eventId: number;
  name: string;
  phone: string;
  partnerName?: string;
  partnerPhone?: string;
  partnerIdCardNo?: string;
  partnerBirthDate?: string;
  saveEntrant?: boolean;
  useAthleteProfile?: boolean;
  paymentMethod?: PaymentMethod;
}

/** Without an id it is a new one. */
export type EntrantInput = Partial<TournamentEntrant>;

export type PartnerPostInput = Some<PartnerPost, 'title', 'content' | 'coverImage' | 'contactWx'>;

export type OrganizeEventInput = Some<
  TournamentEvent,
  'name' | 'category' | 'genderLimit' | 'pairSignup' | 'feeCent' | 'feeMode',
  | 'eventId'
  | 'birthFrom'
  | 'birthTo'
  | 'drawSize'
  | 'signupLimit'
  | 'paidLimit'
  | 'formatDesc'
  | 'signupFrom'
  | 'signupTo'
>;

/**
 * With a tournamentId, publishTournament sends it as an edit. Without one it creates a tournament,
 * and the title is what identifies the new record among the member's own.
 */
export interface OrganizeInput extends Some<
  TournamentDetail,
  'title' | 'sportTypeId' | 'address' | 'matchDates' | 'contactPhone',
  | 'tournamentId'
  | 'coverImage'
  | 'sportName'
  | 'seriesCode'
  | 'seriesName'
  | 'audienceType'
  | 'cityName'
  | 'areaName'
  | 'lat'
  | 'lon'
  | 'signupFrom'
  | 'signupTo'
  | 'organizerName'
  | 'contactName'
  | 'rulesText'
  | 'refundNote'
> {
  /**
   * Declared here because TournamentDetail has a city name but no code.
   */
  cityCode?: string;
  events: OrganizeEventInput[];
}

/**
 * Keeps the Needed keys as they are, makes the Optional ones optional and drops the rest:
 * PartnerPostInput must have a title, may have content and has no postId. Both lists are bound to
 * keyof T, so renaming a field in T breaks the build here instead of silently losing it.
 */
type Some<T, Needed extends keyof T, Optional extends keyof T> = Pick<T, Needed> & Partial<Pick<T, Optional>>;
