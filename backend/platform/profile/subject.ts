/*
 * Closes a member's account once nothing is outstanding. The route asks in turn about commitments,
 * cards and money in the wallet, and the first that applies refuses the call with its own message.
 * closeAccount comes last and is reached only when all three are clear.
 */
import { now } from '../../core/clock.ts';
import { ordersOfMember } from '../../core/ledger.ts';
import { closeAccount } from '../../core/people.ts';
import { refuse } from '../../core/refusal.ts';
import { requireMember } from '../../http/signIn.ts';
import type { Subject } from '../../http/subject.ts';
import { cardsOfMember } from '../cards/records.ts';
import { holdsWorth } from '../cards/standing.ts';
import { memberPlays } from '../groupplay/memberPlays.ts';
import { isUnderWay } from '../mall/delivering.ts';
import { redemptions } from '../mall/records.ts';
import { isUnfinished } from '../orders/wire.ts';
import { enrollmentsOfMember } from '../signup/records.ts';
import {
  entriesOfMember,
  holdsPlace,
  TOURNAMENT_STATUS,
  tournaments,
  tournamentStatusOf,
  type Tournament,
} from '../tournament/records.ts';
import { holdsMoney } from '../wallet/rules.ts';

/**
 * Compares the status numbers, so every status numbered below `finished` counts as still to play.
 */
const isStillToPlay = (tournament: Tournament) => tournamentStatusOf(tournament) < TOURNAMENT_STATUS.finished;

/**
 * One hit is enough, and the later sources are then not read. The time limits differ: an
 * enrollment binds the member until its session starts, a member play until it ends. The creator
 * of a play is bound even without a place in it.
 */
const hasCommitments = (memberId: number) =>
  ordersOfMember(memberId).some(isUnfinished) ||
  // A wait or a seat without charge has no order.
  enrollmentsOfMember(memberId).some(
    ({ state, session }) => state !== 'cancelled' && session.startsAt > now(),
  ) ||
  redemptions.all().some((redemption) => redemption.memberId === memberId && isUnderWay(redemption)) ||
  entriesOfMember(memberId).some((entry) => holdsPlace(entry) && isStillToPlay(entry.event.tournament)) ||
  tournaments.all().some((tournament) => tournament.organizerId === memberId && isStillToPlay(tournament)) ||
  memberPlays
    .all()
    .filter((play) => !play.cancelled && play.endsAt > now())
    .some((play) => play.creatorId === memberId || play.unchargedIds.includes(memberId));

export const profile: Subject = {
  routes: {
    'POST /v1/platform/member/deactivate'(call) {
      const member = requireMember(call);
      // refuse throws, which is what keeps the call from going on to closeAccount.
      if (hasCommitments(member.id)) refuse('你还有未完成的订单、球局或报名，处理完才能注销');
      if (cardsOfMember(member.id).some(holdsWorth)) refuse('你还有没用完的会员卡，用完或退卡后才能注销');
      if (holdsMoney(member.id)) refuse('钱包里还有余额，提现到账后才能注销');
      closeAccount(member);
    },
  },
};
