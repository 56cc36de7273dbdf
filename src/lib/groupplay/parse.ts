import {
  firstNumber,
  firstText,
  isRecord,
  list,
  num,
  oneFlag,
  record,
  records,
  text,
  texts,
  type Raw,
} from '@/lib/read/fields';
import { parseVenuePlace } from '@/lib/venue/parse';

import type {
  GroupPlayDetail,
  GroupPlayListing,
  GroupPlayMember,
  UserGroupPlay,
  UserGroupPlayParticipant,
  UserGroupPlaySummary,
  VenueSession,
} from './types';

const UNPAID_OR_PAID = [1, 2];

export const playOf = (reply: Raw) => record(reply.play ?? reply);

function parseMyOrder(raw: Raw): GroupPlayDetail['myOrder'] {
  const status = num(raw.status);
  return raw.platform_order_id && UNPAID_OR_PAID.includes(status)
    ? { orderId: num(raw.platform_order_id), status }
    : null;
}

const parseMember = (raw: Raw): GroupPlayMember => ({
  memberId: num(raw.member_id),
  platformMemberId: num(raw.platform_member_id),
  name: text(raw.nick_name, text(raw.name, '球友')),
  avatar: text(raw.avatar),
  introduction: text(raw.introduction),
});

const spaceName = (entry: unknown) =>
  typeof entry === 'string' ? entry : firstText(record(entry).space_name, record(entry).name);

/** `stadium` is the venue's own record, where it could be read. */
export function parseGroupPlayDetail(reply: Raw, stadium: Raw | null, askedId: number): GroupPlayDetail {
  const play = playOf(reply);
  const type = record(play.type);
  return {
    playId: num(play.play_id, askedId),
    myOrder: parseMyOrder(record(play.my_order)),
    coverImage: firstText(play.cover_image, type.default_img, stadium?.cover_image),
    name: text(play.play_name),
    des: text(play.play_des, text(type.play_des)),
    typeName: text(type.play_name),
    price: num(play.play_price),
    guidePrice: num(play.guide_price),
    minCount: num(play.min_count),
    maxCount: num(play.max_count),
    useCount: num(play.use_count),
    date: text(play.play_date),
    times: texts(play.times).flatMap((span) => span.split('-')),
    spaceNames: list(play.space_info).map(spaceName).filter(Boolean),
    confirmTime: firstNumber(play.confirm_time, type.confirm_time),
    isAlternate: oneFlag(play.is_alternate),
    alternateCount: num(play.alternate_count),
    playStatus: num(play.play_status),
    members: records(reply.orders).map(parseMember),
    ...(stadium ? parseVenuePlace({ stadium }) : parseVenuePlace(reply, play)),
  };
}

const parseVenueSession = (raw: Raw): VenueSession => ({
  id: num(raw.id),
  title: text(raw.title),
  startTime: text(raw.start_time),
  endTime: text(raw.end_time),
  currentCount: num(raw.current_count),
  maxCount: num(raw.max_count),
  fee: num(raw.fee),
});

export const parseGroupPlayListing = (raw: Raw): GroupPlayListing => ({
  ...parseVenueSession(raw),
  stadiumId: num(raw.stadium_id),
  sportType: text(raw.sport_type),
  venueName: text(raw.venue_name),
  coverImage: text(raw.cover_image ?? raw.venue_image),
  distance: num(raw.distance),
  minCount: num(raw.min_count),
  organizerName: text(record(raw.organizer).name),
  organizerAvatar: text(record(raw.organizer).avatar),
  clubName: text(raw.club_name),
  clubLogo: text(raw.club_logo),
  tags: list(raw.tags),
  venueSessions: records(raw.venue_sessions).map(parseVenueSession),
  venueSessionTotal: num(raw.venue_session_total),
});

const parseSummary = (raw: Raw): UserGroupPlaySummary => ({
  id: num(raw.user_group_play_id),
  title: text(raw.title),
  locationName: text(raw.location_name),
  startAt: text(raw.start_at),
  endAt: text(raw.end_at),
  currentPlayers: num(raw.current_players),
  maxPlayers: num(raw.max_players),
  missingCount: num(raw.missing_count),
  feeCent: num(raw.fee_cent),
  canJoin: Boolean(raw.can_join),
});

function parseParticipant(raw: Raw): UserGroupPlayParticipant {
  const member = record(raw.member);
  return {
    memberId: num(member.platform_member_id ?? raw.platform_member_id),
    nickname: text(member.nickname),
    avatar: text(member.avatar),
    role: text(raw.role),
    status: num(raw.status),
  };
}

export const mapUGC = (raw: Raw): UserGroupPlay => ({
  ...parseSummary(raw),
  description: text(raw.description),
  sportName: text(raw.sport_name),
  courtNo: text(raw.court_no),
  address: text(raw.address),
  lat: num(raw.lat),
  lon: num(raw.lon),
  levelMin: num(raw.level_min),
  levelMax: num(raw.level_max),
  genderPreference: num(raw.gender_preference),
  minPlayers: num(raw.min_players),
  feeMode: text(raw.fee_mode) || 'free',
  joinPayAmountCent: num(raw.join_pay_amount_cent),
  status: num(raw.status),
  isCreator: Boolean(raw.is_creator),
  isJoined: Boolean(raw.is_joined),
  viewerParticipantStatus: num(raw.viewer_participant_status),
  viewerPlatformOrderId: num(raw.viewer_platform_order_id),
  viewerPaymentRequired: Boolean(raw.viewer_payment_required),
  tags: list(raw.tags)
    .map((tag) => text(tag))
    .filter(Boolean),
  creator: isRecord(raw.creator)
    ? parseParticipant({ member: raw.creator, role: 'creator', status: 1 })
    : undefined,
  participants: records(raw.participants).map(parseParticipant),
  creatorSessions: records(raw.creator_sessions).map(parseSummary),
  creatorSessionTotal: num(raw.creator_session_total),
});
