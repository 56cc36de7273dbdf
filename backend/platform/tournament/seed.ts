import { CROWD, PEOPLE, STORE } from '../../core/cast.ts';
import { backdated, DAY, momentOf, now, today } from '../../core/clock.ts';
import { payOrder } from '../../core/ledger.ts';
import { venuePicture } from '../../core/pictures.ts';
import { stores } from '../../core/stores.ts';
import { entries, feeOrders, tournaments, type Entry, type Tournament } from './records.ts';

function announce(title: string, storeId: number, daysAhead: number, organizerId: number | null = null) {
  const [sportId] = stores.need(storeId).sportIds;
  const [startDay, endDay] = [today(daysAhead), today(daysAhead + 1)];
  const cover = venuePicture(sportId, title.length);
  return tournaments.add({ title, cover, sportId, storeId, organizerId, startDay, endDay });
}

function enter(
  tournament: Tournament,
  eventName: string,
  memberId: number,
  review: Entry['review'],
  yuan = 0,
) {
  backdated(Math.min(now(), momentOf(tournament.startDay)) - 6 * DAY, () => {
    const { storeId, title } = tournament;
    const order =
      yuan > 0
        ? feeOrders.place({
            memberId,
            storeId,
            line: tournament.organizerId === null ? 'tournament' : null,
            title: `${title} · ${eventName}`,
            amount: yuan * 100,
            detail: null,
          })
        : null;
    if (order) payOrder(order, { method: 'wechat' });
    entries.add({ tournament, eventName, memberId, order, review, createdAt: now() });
  });
}

export function seedTournaments(): void {
  const { regular, rival } = PEOPLE;
  enter(announce('晨光杯业余网球公开赛', STORE.chaoyang, 9), '女子单打 3.0', regular.id, 'approved', 150);
  enter(
    announce('望京球友羽毛球交流赛', STORE.wangjing, 16, rival.id),
    '女子单打',
    regular.id,
    'pendingReview',
  );
  enter(announce('中关村网球积分赛', STORE.haidian, -20), '女子单打 2.5', regular.id, 'approved', 120);

  const own = announce('朝阳公园球友友谊赛', STORE.chaoyang, 23, regular.id);
  for (const { id } of CROWD.slice(0, 7)) enter(own, '单打', id, id % 3 === 0 ? 'pendingReview' : 'approved');
}
