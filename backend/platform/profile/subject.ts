import { now } from '../../core/clock.ts';
import { openRefundOf, ordersOfMember, type Order } from '../../core/ledger.ts';
import { members, type Member } from '../../core/people.ts';
import { refuse } from '../../core/refusal.ts';
import { memberSessions, staffSessions } from '../../core/tokens.ts';
import { requireMember } from '../../http/signIn.ts';
import type { Subject } from '../../http/subject.ts';
import { athletes } from '../athlete/records.ts';
import { changeMatchProfile } from '../buddy/records.ts';
import { memberPlays } from '../groupplay/memberPlays.ts';
import { personsOf, removePerson } from '../motion/records.ts';
import { hasEnded } from '../orders/wire.ts';
import {
  entriesOfMember,
  holdsPlace,
  TOURNAMENT_STATUS,
  tournamentStatusOf,
  type Entry,
} from '../tournament/records.ts';
import { walletOf } from '../wallet/rules.ts';

const isUnfinished = (order: Order) =>
  order.state === 'unpaid' ||
  (order.state === 'paid' && order.period !== null && !hasEnded(order)) ||
  openRefundOf(order) !== undefined;

const isStillToPlay = (entry: Entry) =>
  holdsPlace(entry) && tournamentStatusOf(entry.event.tournament) < TOURNAMENT_STATUS.finished;

const hasCommitments = (memberId: number) =>
  ordersOfMember(memberId).some(isUnfinished) ||
  entriesOfMember(memberId).some(isStillToPlay) ||
  memberPlays
    .all()
    .some((play) => !play.cancelled && play.endsAt > now() && play.unchargedIds.includes(memberId));

/** The record stays for the orders and notes that name it, but says nothing of the person. The phone is free again. */
function closeAccount(member: Member) {
  const { id } = member;
  if (hasCommitments(id)) refuse('你还有未完成的订单、球局或报名，处理完才能注销');
  const { available, frozen } = walletOf(id);
  if (available + frozen > 0) refuse('钱包里还有余额，提现到账后才能注销');

  athletes.remove(id);
  personsOf(id).forEach(removePerson);
  changeMatchProfile(id, { enabled: false, bio: '', sports: [] });
  const blank = { phone: '', avatar: '', gender: 0, birthday: '', city: '', province: '' };
  members.update(member, { ...blank, nickname: '已注销用户' });
  memberSessions.revoke(({ owner }) => owner === id);
  staffSessions.revoke(({ owner }) => owner.memberId === id);
}

export const profile: Subject = {
  routes: { 'POST /v1/platform/member/deactivate': (call) => closeAccount(requireMember(call)) },
};
