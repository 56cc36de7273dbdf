/*
 * Fills the tables with buyers, three offers and teams at different stages. Teams are made through
 * the same functions that serve live calls, run at past moments, so their orders, logs and
 * payments arise by the usual rules. Members and offers must exist before teams are gathered, and
 * a team must have succeeded before its balances can be ordered.
 */
import { PEOPLE, STORE } from '../../core/cast.ts';
import { backdated, DAY, MINUTE, momentOf, now, onPastDay, today } from '../../core/clock.ts';
import { payOrder, type Order } from '../../core/ledger.ts';
import { addMember } from '../../core/people.ts';
import { staffOf } from '../../core/staff.ts';
import { BUYERS, OFFER, TEAM } from './cast.ts';
import { offers, type GroupOrder, type Offer } from './records.ts';
import { cancelGroupOrder, cancelTeam, joinTeam, openTeam, orderBalance } from './teaming.ts';

const pay = (order: Order) => payOrder(order, { method: 'wechat' });

/**
 * The remainder wraps round the list, so large numbers still name a buyer.
 */
const buyer = (n: number) => (BUYERS[n % BUYERS.length] ?? PEOPLE.newcomer).id;

/** `size` buyers come one after the other on that day, and pay. */
function gather(
  offer: Offer,
  id: number,
  daysAgo: number,
  size: number,
  openedByAdvisor = false,
): [GroupOrder, ...GroupOrder[]] {
  // For ids that are multiples of ten this is whole, and it varies advisor, hour and buyers from
  // team to team. Id 6020 gives 602, and 602 % 4 is 2, so the manager gets it; 6010 goes to the
  // advisor. The gap of ten leaves 6011 and up for those who join.
  const turn = id / 10;
  const advisorId = staffOf(turn % 4 === 2 ? PEOPLE.manager : PEOPLE.advisor).id;
  // Minutes count from midnight. For 6010, 601 % 7 is 6, so the leader comes at minute 738 and the
  // next buyer at 869. Even a fourth buyer comes by minute 1131, within the day.
  const arrive = (index: number, place: (memberId: number) => GroupOrder) =>
    onPastDay(daysAgo, 600 + (turn % 7) * 23 + index * 131, () => {
      const order = place(buyer(turn * 3 + index));
      pay(order.first);
      return order;
    });
  // The leader must have paid before the others arrive, since joining is refused until the
  // leader's order is waiting.
  const leader = arrive(0, (memberId) => openTeam(offer, memberId, { id, advisorId, openedByAdvisor }));
  const others = Array.from({ length: size - 1 }, (_, index) =>
    arrive(index + 1, (memberId) => joinTeam(leader.team, memberId)),
  );
  return [leader, ...others];
}

export function seedGroupBuys(): void {
  for (const { id, phone, name, gender } of BUYERS) {
    addMember({ id, phone, nickname: name, gender, joinedAt: now() - 90 * DAY });
  }

  const running = {
    storeId: STORE.chaoyang,
    startsAt: momentOf(today(-20), 600),
    endsAt: momentOf(today(25), 22 * 60),
    limitMinutes: (7 * DAY) / MINUTE,
  };
  const camp = offers.add({
    ...running,
    id: OFFER.camp,
    activityName: '约上好友一起学网球',
    goodsName: '成人网球入门营（8 次课）',
    groupSize: 4,
    leastSize: 2,
    listPrice: 168_000,
    price: 128_000,
    deposit: 20_000,
    quota: 40,
  });
  const balls = offers.add({
    ...running,
    id: OFFER.balls,
    activityName: '训练球三人团',
    goodsName: '训练用球 4 筒装',
    groupSize: 3,
    leastSize: 3,
    listPrice: 14_000,
    price: 9900,
    deposit: 0,
    quota: null,
  });
  // The later dates override those of `running`. This offer ended 30 days ago, and its teams, 52
  // to 38 days back, fall inside its time.
  const stringing = offers.add({
    ...running,
    id: OFFER.stringing,
    activityName: '换线两人同行',
    goodsName: '穿线加手胶套餐',
    startsAt: momentOf(today(-60), 600),
    endsAt: momentOf(today(-30), 22 * 60),
    groupSize: 2,
    leastSize: 2,
    listPrice: 12_000,
    price: 7900,
    deposit: 0,
    quota: 20,
  });

  [52, 45, 38].forEach((daysAgo, index) => gather(stringing, 6010 + index * 10, daysAgo, 2));
  [18, 16, 14, 12].forEach((daysAgo, index) => gather(balls, 6040 + index * 10, daysAgo, 3));
  // The fourth deposit completes the team, which is what makes the balances due two days later.
  for (const order of gather(camp, 6080, 11, 4, true)) onPastDay(9, 19 * 60, () => pay(orderBalance(order)));

  const byManager = (remark: string) => ({ staffId: staffOf(PEOPLE.manager).id, remark });
  // Two paid orders of three leave the team forming with nothing unpaid, as cancelling it
  // requires.
  const [failed] = gather(balls, TEAM.failed, 8, 2);
  onPastDay(6, 17 * 60, () => cancelTeam(failed.team, byManager('团长出差，不再凑人')));

  const [, ...others] = gather(camp, TEAM.owing, 5, 4);
  // The leader is skipped and two of the other three pay, so two balances stay owing.
  for (const order of others.slice(0, 2)) onPastDay(4, 18 * 60, () => pay(orderBalance(order)));

  gather(camp, TEAM.alone, 3, 1);
  const [{ team }] = gather(balls, TEAM.withUnpaid, 2, 2);
  // This order stays unpaid and holds the third place of three.
  backdated(now() - 40 * MINUTE, () => joinTeam(team, buyer(0), staffOf(PEOPLE.advisor).id));

  const [deserter] = gather(balls, TEAM.deserted, 1, 1, true);
  onPastDay(1, 20 * 60, () => cancelGroupOrder(deserter, byManager('客户改报入门营')));
}
