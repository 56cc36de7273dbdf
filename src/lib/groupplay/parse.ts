import {
  firstNumber,
  firstText,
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

import type { GroupPlayDetail, GroupPlayListing, GroupPlayMember, VenueSession } from './types';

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
  tags: texts(raw.tags),
  venueSessions: records(raw.venue_sessions).map(parseVenueSession),
  venueSessionTotal: num(raw.venue_session_total),
});
