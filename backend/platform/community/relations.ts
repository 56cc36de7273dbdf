/*
 * Keeps who follows and who blocks whom, and applies the rules between the two. Both kinds are
 * directed ties in tables of the same shape, made by ties(). A block ends follows in both
 * directions and keeps new ones from forming until it is lifted. Other modules read through the
 * exported lookups and change ties through toggleFollow, block and unblock.
 */
import { now } from '../../core/clock.ts';
import { notifyMember } from '../../core/memberNotices.ts';
import { members, onAccountClosed } from '../../core/people.ts';
import { refuse } from '../../core/refusal.ts';
import { Table } from '../../core/table.ts';

/** One member's follow, or block, of another. */
interface Tie {
  id: number;
  fromId: number;
  toId: number;
  at: number;
}

/**
 * Each call makes a table of its own, so follows and blocks never mix.
 */
function ties() {
  const table = new Table<Tie>('记录不存在');
  const from = table.index((tie) => tie.fromId);
  const between = (fromId: number, toId: number) => from(fromId).find((tie) => tie.toId === toId);
  return {
    from,
    to: table.index((tie) => tie.toId),
    has: (fromId: number, toId: number) => between(fromId, toId) !== undefined,
    // Brings the tie to the wanted state and does nothing if it is there already. Repeated calls
    // therefore add no second tie and keep the first time in `at`.
    set(fromId: number, toId: number, standing: boolean) {
      const tie = between(fromId, toId);
      if (tie && !standing) table.remove(tie.id);
      if (!tie && standing) table.add({ fromId, toId, at: now() });
    },
  };
}

const follows = ties();
const blocks = ties();

// Follows go in both directions when an account closes, while blocks are left standing. The
// spreads make a new array, so removing ties does not disturb the loop.
onAccountClosed((memberId) => {
  for (const { fromId, toId } of [...follows.from(memberId), ...follows.to(memberId)]) {
    follows.set(fromId, toId, false);
  }
});

export const isFollowing = follows.has;
export const followsBy = follows.from;
export const followersOf = follows.to;

export const hasBlocked = blocks.has;

/** One of the two has blocked the other: keep them out of each other's feeds, suggestions and chats. */
export const areEstranged = (a: number, b: number) => hasBlocked(a, b) || hasBlocked(b, a);

/** Follows the other, or stops. Answers the new state. */
export function toggleFollow(memberId: number, otherId: number): boolean {
  // An unknown member is refused by the lookup itself, before the ids are compared.
  if (members.need(otherId).id === memberId) refuse('不能关注自己');
  if (members.need(otherId).closed) refuse('该用户已注销');
  // The member's own block is tested first, because that is the one they can lift themselves.
  if (hasBlocked(memberId, otherId)) refuse('请先取消拉黑');
  if (hasBlocked(otherId, memberId)) refuse('暂时无法关注该用户');
  const following = !isFollowing(memberId, otherId);
  follows.set(memberId, otherId, following);
  // Only a new follow is announced; stopping is silent.
  if (following) notifyMember(otherId, { action: 'follow', actorId: memberId });
  return following;
}

/** A block also ends the follows between the two, for good. */
export function block(memberId: number, otherId: number): void {
  if (members.need(otherId).id === memberId) refuse('不能拉黑自己');
  blocks.set(memberId, otherId, true);
  follows.set(memberId, otherId, false);
  follows.set(otherId, memberId, false);
}

/**
 * Lifts only the member's own block; one set by the other side stays. Without a block it does
 * nothing.
 */
export const unblock = (memberId: number, otherId: number) => blocks.set(memberId, otherId, false);
