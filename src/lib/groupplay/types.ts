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
  tags: unknown[];
  /** The other plays at the same venue. */
  venueSessions: VenueSession[];
  venueSessionTotal: number;
}

export interface GroupPlaySearchQuery extends MatchQuery {
  peopleCount?: number;
}
