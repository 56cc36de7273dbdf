/*
 * Builds the member objects that the API sends, in three layers: authorRow for a name beside a
 * post, memberRow with counts and the viewer's relation added, and memberProfileReply for the
 * whole page. Each spreads the smaller one, so a field added to authorRow reaches them all and
 * must be fit for the public.
 */
import { members } from '../../core/people.ts';
import { venuePicture } from '../../core/pictures.ts';
import { sumOf } from '../../core/sums.ts';
import { matchProfileOf, sportsOf } from '../buddy/records.ts';
import { certificationsOf, isCertified } from './identities.ts';
import { isPublished, postsBy, reactionsTo } from './records.ts';
import { followersOf, followsBy, hasBlocked, isFollowing } from './relations.ts';

/** A member as they stand beside what they wrote. */
export function authorRow(memberId: number) {
  const { nickname, avatar } = members.need(memberId);
  // Undefined for a member without certifications, who is then shown as a plain 'user' with an
  // empty label.
  const [shown] = certificationsOf(memberId);
  return {
    member_id: memberId,
    nickname,
    avatar,
    identity_type: shown?.role ?? 'user',
    identity_label: shown?.label ?? '',
    is_certified_talent: isCertified(memberId, 'talent'),
    is_certified_coach: isCertified(memberId, 'coach'),
    is_certified_caddie: isCertified(memberId, 'caddie'),
  };
}

/** All that is public of a member. A guest's `viewerId` is 0. */
export function memberRow(memberId: number, viewerId: number) {
  const { province, city } = members.need(memberId);
  // Posts in review or rejected are left out, so neither the post count nor the likes give away
  // that they exist.
  const written = postsBy(memberId).filter(isPublished);
  return {
    ...authorRow(memberId),
    bio: matchProfileOf(memberId).bio,
    ip_location: (province || city).replace(/[省市]$/, ''),
    post_count: written.length,
    follower_count: followersOf(memberId).length,
    following_count: followsBy(memberId).length,
    like_count: sumOf(written, (post) => reactionsTo(post.id, 'like').length),
    followed: isFollowing(viewerId, memberId),
    is_me: memberId === viewerId,
  };
}

/**
 * The first sport decides the cover picture, and a member without sports gets an empty one.
 * `blocked` tells only whether the viewer has blocked this member, not the reverse.
 */
export function memberProfileReply(memberId: number, viewerId: number) {
  const sports = sportsOf(memberId);
  const [main] = sports;
  return {
    member: {
      ...memberRow(memberId, viewerId),
      cover_image: main ? venuePicture(main.sportId, memberId) : '',
    },
    blocked: hasBlocked(viewerId, memberId),
    sports: sports.map(({ name, level }) => ({ sport_name: name, level })),
  };
}
