import { leadingNumber, record, records, text, type Raw } from '@/lib/read/fields';

import type { CommunityMember, MemberRole } from './types';

/** Not the rule for a post's author: here a star counts as a talent, and a certified member shows any label. */
export function memberRole(member: Raw): MemberRole {
  const kind = text(member.identity_type, text(member.role_type));
  const label = text(member.identity_label);
  if (member.is_certified_coach || kind === 'coach') return { type: 'coach', label: label || '认证教练' };
  if (member.is_certified_talent || member.is_verified_talent || kind === 'talent' || kind === 'star') {
    return { type: 'talent', label: label || '认证达人' };
  }
  if (member.is_certified_caddie || kind === 'caddie') return { type: 'caddie', label: label || '认证球童' };
  return { type: 'user', label: /明星|达人/.test(label) ? label : '' };
}

/** A member in a list, which tells nothing of their cover, their sports or a block. */
export function parseCommunityMember(raw: Raw): CommunityMember {
  const role = memberRole(raw);
  return {
    memberId: leadingNumber(raw.member_id ?? raw.id),
    nickname: text(raw.nickname, '球友'),
    avatar: text(raw.avatar),
    bio: text(raw.bio),
    ipLocation: text(raw.ip_location),
    coverImage: '',
    postCount: leadingNumber(raw.post_count),
    followerCount: leadingNumber(raw.follower_count),
    followingCount: leadingNumber(raw.following_count),
    likeCount: leadingNumber(raw.total_like_count ?? raw.like_count),
    followed: Boolean(raw.followed),
    isMe: Boolean(raw.is_me),
    blocked: false,
    roleType: role.type,
    roleLabel: role.label,
    sports: [],
  };
}

export function parseMemberProfile(reply: Raw, askedId: number): CommunityMember {
  const member = record(reply.member ?? reply);
  return {
    ...parseCommunityMember(member),
    memberId: leadingNumber(member.member_id ?? member.user_id ?? member.id, askedId),
    coverImage: text(member.cover_image ?? member.background_image),
    likeCount: leadingNumber(member.like_count ?? member.liked_count),
    blocked: Boolean(reply.blocked),
    sports: records(reply.sports)
      .map((sport) => ({ name: text(sport.sport_name), level: leadingNumber(sport.level) }))
      .filter((sport) => sport.name),
  };
}
