import type { MatchQuery, VenuePlace } from '@/lib/venue/types';

export interface GroupPlayMember {
  memberId: number;
  platformMemberId: number;
  name: string;
  avatar: string;
  introduction: string;
}

/** A group play that a store runs. */
export interface GroupPlayDetail extends VenuePlace {
  playId: number;
  /** The member's order while it is unpaid (1) or paid (2). */
  myOrder: { orderId: number; status: number } | null;
  coverImage: string;
  name: string;
  des: string;
  typeName: string;
  price: number;
  guidePrice: number;
  /** Players needed to start. */
  minCount: number;
  maxCount: number;
  useCount: number;
  date: string;
  /** The start and the end of each of its slots: the first and the last are its span. */
  times: string[];
  spaceNames: string[];
  /** Minutes before the start by which it must be confirmed. */
  confirmTime: number;
  /** It takes waitlist entries. */
  isAlternate: boolean;
  alternateCount: number;
  playStatus: number;
  members: GroupPlayMember[];
}

export interface VenueSession {
  id: number;
  title: string;
  startTime: string;
  endTime: string;
  currentCount: number;
  maxCount: number;
  fee: number;
}

export interface GroupPlayListing extends VenueSession {
  stadiumId: number;
  sportType: string;
  venueName: string;
  coverImage: string;
  /** Kilometres. */
  distance: number;
  minCount: number;
  organizerName: string;
  organizerAvatar: string;
  clubName: string;
  clubLogo: string;
  tags: string[];
  /** Only where the play itself was asked for: the search does not say whose places are taken. */
  myOrder?: GroupPlayDetail['myOrder'];
  /** The other plays at the same venue. */
  venueSessions: VenueSession[];
  venueSessionTotal: number;
}

export interface GroupPlaySearchQuery extends MatchQuery {
  peopleCount?: number;
}

export interface GroupPlayBooking {
  stadiumId: number;
  playId: number;
  cardId?: number;
  /** Asks for a place on the waitlist. */
  isAlternate?: boolean;
  /** Of the staff member who is to have the credit for it. */
  inviteToken?: string;
}

export interface GroupPlayBookResult {
  /** Above 0, an order that awaits its payment. */
  orderId: number;
  payAmountCent: number;
}

// Group plays that members run themselves. All money is in cents.

export const USER_PLAY_STATUS = { recruiting: 1, full: 2, cancelled: 3 } as const;

export interface UserGroupPlayParticipant {
  memberId: number;
  nickname: string;
  avatar: string;
  /** "creator" marks the creator. */
  role: string;
  /** 1 has joined. */
  status: number;
}

export interface UserGroupPlaySummary {
  id: number;
  title: string;
  locationName: string;
  /** "YYYY-MM-DD HH:MM", perhaps with seconds. */
  startAt: string;
  endAt: string;
  currentPlayers: number;
  maxPlayers: number;
  missingCount: number;
  /** "free", "split" or "fixed" */
  feeMode: string;
  /** A person's share. */
  feeCent: number;
  canJoin: boolean;
}

export interface UserGroupPlay extends UserGroupPlaySummary {
  description: string;
  sportName: string;
  courtNo: string;
  address: string;
  lat: number;
  lon: number;
  /** 0 is no bound. */
  levelMin: number;
  levelMax: number;
  /** 0 any, 1 men only, 2 women only */
  genderPreference: number;
  minPlayers: number;
  joinPayAmountCent: number;
  status: number;
  isCreator: boolean;
  isJoined: boolean;
  viewerParticipantStatus: number;
  viewerPlatformOrderId: number;
  viewerPaymentRequired: boolean;
  tags: string[];
  creator?: UserGroupPlayParticipant;
  participants: UserGroupPlayParticipant[];
  /** Other plays of the same creator. */
  creatorSessions: UserGroupPlaySummary[];
  creatorSessionTotal: number;
}

export interface UserGroupPlayQuery {
  /** None for the plays nearby, "fill" for those short of players, "mine" for the member's own. */
  mode?: '' | 'fill' | 'mine';
  page?: number;
  cityCode?: string;
  sportTypeId?: number;
  date?: string;
  /** One play for each creator, the others among its `creatorSessions`. */
  fold?: boolean;
}

export interface UserGroupPlayPage {
  items: UserGroupPlay[];
  hasMore: boolean;
}

export interface UserGroupPlayJoinResult extends GroupPlayBookResult {
  needPay: boolean;
}

export const InviteStatus = { Pending: 1, Accepted: 2, Declined: 3 } as const;

export interface UserGroupPlayInvite {
  inviteId: number;
  memberId: number;
  nickname: string;
  avatar: string;
  status: number;
  createdAt: string;
}

export interface GroupPlayInviteResult {
  /** How many were newly invited, and how many had been before. */
  invited: number;
  alreadyInvited: number;
  /** Invitations that the creator may still send today. */
  remainingToday: number;
  items: UserGroupPlayInvite[];
}

export type PlayFeeMode = 'free' | 'split' | 'fixed';

/** A new play as it is sent. The backend knows three of its settings by two names each. */
export interface GroupPlayCreateRequest {
  title: string;
  sport_type_id: number;
  description: string;
  start_at: string;
  end_at: string;
  location_name: string;
  court_no?: string;
  city_code: string;
  lat?: number;
  lon?: number;
  fee_mode: PlayFeeMode;
  pricing_mode: PlayFeeMode;
  total_fee_cent: number;
  fixed_fee_cent: number;
  min_players: number;
  max_players: number;
  organizer_participates: boolean;
  creator_participates: boolean;
  initial_players: number;
  fill_enabled: boolean;
  auto_recruit_enabled: boolean;
  level_min: number;
  level_max: number;
  gender_preference: number;
  deadline_at?: string;
  tags: string[];
}
