/*
 * Reads the server's raw records of members' plays into typed objects and makes no request itself.
 * The short summary is read in one place and used twice: spread into the full play, and on its own
 * for each of the creator's sessions, which therefore carry only the short set of fields. The
 * creator and the participants likewise share one reader.
 */
import { isRecord, list, num, record, records, text, type Raw } from '@/lib/read/fields';

import {
  InviteStatus,
  type UserGroupPlay,
  type UserGroupPlayInvite,
  type UserGroupPlayParticipant,
  type UserGroupPlaySummary,
} from './types';

/**
 * An empty fee mode becomes 'free' whatever the amount says: a record with fee_cent 5000 and no
 * mode is still a free play.
 */
const parseSummary = (raw: Raw): UserGroupPlaySummary => ({
  id: num(raw.user_group_play_id),
  title: text(raw.title),
  locationName: text(raw.location_name),
  startAt: text(raw.start_at),
  endAt: text(raw.end_at),
  currentPlayers: num(raw.current_players),
  maxPlayers: num(raw.max_players),
  missingCount: num(raw.missing_count),
  feeMode: text(raw.fee_mode) || 'free',
  feeCent: num(raw.fee_cent),
  canJoin: Boolean(raw.can_join),
});

/**
 * The id on the row itself is used only where the nested member has none.
 */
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

/**
 * The raw creator is a bare member record, so it is wrapped as a participant row with its role and
 * status filled in. Tags that read as empty text are dropped.
 */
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
  joinPayAmountCent: num(raw.join_pay_amount_cent),
  status: num(raw.status),
  isCreator: Boolean(raw.is_creator),
  isJoined: Boolean(raw.is_joined),
  viewerParticipantStatus: num(raw.viewer_participant_status),
  viewerPlatformOrderId: num(raw.viewer_platform_order_id),
  // Without an order it only says that joining costs money.
  viewerPaymentRequired: Boolean(raw.viewer_payment_required) && num(raw.viewer_platform_order_id) > 0,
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

/**
 * The member's id is called member_id here, unlike the platform_member_id of participants.
 */
export function mapInvite(raw: Raw): UserGroupPlayInvite {
  const member = record(raw.member);
  return {
    inviteId: num(raw.invite_id),
    memberId: num(member.member_id),
    nickname: text(member.nickname, '球友'),
    avatar: text(member.avatar),
    status: num(raw.status, InviteStatus.Pending),
    createdAt: text(raw.created_at),
  };
}
