// A cell, a play, a lesson and a card read the same to members and to staff.

import assert from 'node:assert/strict';
import { test } from 'node:test';

import { BUSINESS, PEOPLE, STORE } from '../../core/cast.ts';
import { MINUTE, moveClock, today } from '../../core/clock.ts';
import { memberByPhone } from '../../core/people.ts';
import { courtIdOf } from '../../platform/booking/cast.ts';
import { courts } from '../../platform/booking/records.ts';
import { LESSON } from '../../platform/course/cast.ts';
import { STORE_PLAY } from '../../platform/groupplay/cast.ts';
import { HELD, HOLDER } from '../../work/cards/cast.ts';
import { MEMBER } from '../../work/members/cast.ts';
import { PLAY_ENROLLMENT } from '../../work/plays/cast.ts';
import { connect, connectStaff } from '../connect.ts';
import { owner, type Figures } from './asking.ts';

export function bothSides(): void {
  test('a cell is free to members exactly when staff see it free', async () => {
    const chenguang = connectStaff(PEOPLE.owner);
    const feiyu = connectStaff(PEOPLE.twoBusinesses, { businessId: BUSINESS.feiyu });
    type Slot = { id: number; spaceId: number; startMin: number; status: number; price: number };
    type Cells = {
      spaces: { space_id: number }[];
      resources: { time: number; status: number; worth: number }[][];
    };

    /** The slots that are free on both sides. */
    async function compare(desk: typeof chenguang, storeId: number, date: string) {
      const slots = await desk<Slot[]>(`GET /api/spaces/availability?stadiumId=${storeId}&date=${date}`);
      const { spaces, resources } = await connect()<Cells>(
        `GET /v1/platform/space/resources?stadium_id=${storeId}&date=${date}`,
      );
      // The members' app greys out what has passed by itself. An offline court is let only at the desk.
      const free = slots.filter(
        ({ status, spaceId }) => [1, 6].includes(status) && courts.need(spaceId).online,
      );
      assert.deepEqual(
        resources.flatMap((cells, column) =>
          cells
            .filter(({ status }) => status === 1)
            .map(({ time, worth }) => [spaces[column]?.space_id, time, worth]),
        ),
        free.map(({ spaceId, startMin, price }) => [spaceId, startMin, price]),
        `store ${storeId} on ${date}`,
      );
      return free;
    }

    for (const days of [0, 1, 2, 6]) {
      for (const storeId of [STORE.chaoyang, STORE.haidian, STORE.wangjing]) {
        await compare(chenguang, storeId, today(days));
      }
      await compare(feiyu, STORE.tongzhou, today(days));
    }

    const date = today(3);
    const [booked, ...rest] = await compare(chenguang, STORE.chaoyang, date);
    const resourceIds = [booked?.id];
    const { orders } = await chenguang<{ orders: [{ id: number }] }>('POST /api/spaces/bookings-multi', {
      resourceIds,
      memberId: MEMBER.cardless.id,
    });
    assert.deepEqual(await compare(chenguang, STORE.chaoyang, date), rest);
    await chenguang(`POST /api/spaces/orders/${orders[0].id}/cancel`, { remark: '订错了' });
    assert.deepEqual(await compare(chenguang, STORE.chaoyang, date), [booked, ...rest]);

    // The full court lies over the first two half courts.
    const before = await compare(feiyu, STORE.tongzhou, date);
    await feiyu('POST /api/spaces/lock', {
      date,
      slots: [{ spaceId: courtIdOf(STORE.tongzhou, 4), startMin: 600 }],
      remark: '包场',
    });
    assert.equal((await compare(feiyu, STORE.tongzhou, date)).length, before.length - 3);
  });

  test('a play has the same places, waitlist and state on both sides', async () => {
    const desk = connectStaff(PEOPLE.owner);

    async function compare() {
      const plays = await desk<Figures[]>(`GET /api/plays?dateStart=${today(-1)}&dateEnd=${today(3)}`);
      assert.ok(plays.length > 0);
      for (const { id, useCount, totalCount, alternateCount, status } of plays) {
        const { play } = await connect()<{ play: Figures }>(`GET /v1/platform/group_play/${id}`);
        const waiting = (await desk<Figures[]>(`GET /api/plays/${id}/orders`)).filter(
          (row) => row.status === 2,
        );
        assert.deepEqual(
          [play.use_count, play.max_count, play.alternate_count, play.play_status, waiting.length],
          [useCount, totalCount, alternateCount, status, alternateCount],
          `play ${id}`,
        );
      }
    }

    await compare();
    await desk(`POST /api/plays/${STORE_PLAY.open}/enroll`, { memberId: MEMBER.cardless.id });
    const wait = { stadium_id: STORE.chaoyang, play_id: STORE_PLAY.waitlist, is_alternate: true };
    await connect(PEOPLE.newcomer)('POST /v1/platform/group_play/book', wait);
    await desk(`POST /api/plays/orders/${PLAY_ENROLLMENT.online}/transfer`);
    await compare();
    moveClock(31 * MINUTE);
    await compare();
  });

  test('a lesson has the same places, courts and state on both sides', async () => {
    const desk = connectStaff(PEOPLE.owner);
    type Plan = Record<string, number | string>;

    async function compare() {
      const plans = await desk<Plan[]>(`GET /api/schedules?dateStart=${today(-1)}&dateEnd=${today(3)}`);
      assert.ok(plans.length > 0);
      for (const { id, useCount, surplusCount, totalCount, spaceName, status, participantCount } of plans) {
        const seen = await connect()<Plan>(`GET /v1/platform/schedule/${id}`);
        const seats = await desk<Plan[]>(`GET /api/schedules/${id}/enrollments`);
        const listed = seats.filter((seat) => seat.status === 1 || seat.status === 4);
        assert.deepEqual(
          [
            seen.use_count,
            seen.surplus_count,
            seen.total_count,
            seen.space_name,
            seen.schedule_status,
            listed.length,
          ],
          [useCount, surplusCount, totalCount, spaceName, status, participantCount],
          `lesson ${id}`,
        );
      }
    }

    await compare();
    await desk(`POST /api/schedules/${LESSON.open}/enroll`, {
      memberId: MEMBER.cardless.id,
      payMethod: 'cash',
    });
    await connect(PEOPLE.newcomer)('POST /v1/platform/schedule/book', { schedule_id: LESSON.lastPlace });
    await compare();
    moveClock(31 * MINUTE);
    await compare();
  });

  type CardRow = Record<
    'id' | 'stadiumId' | 'memberId' | 'status' | 'worth' | 'surplusWorth' | 'surplusAmount' | 'salesAmount',
    number
  > & {
    memberPhone: string;
    expireAt: string | null;
  };

  const cardsListed = async (query: string) =>
    (await owner<{ list: CardRow[] }>(`GET /api/cards/member-cards?pageSize=400&${query}`)).list;

  async function checkCardsReadAlike(query: string) {
    for (const card of await cardsListed(query)) {
      const account = memberByPhone(card.memberPhone);
      if (!account) continue;
      const holder = connect({ ...HOLDER, id: account.id });
      assert.partialDeepStrictEqual(
        await holder(`GET /v1/platform/card/${card.id}?stadium_id=${card.stadiumId}`),
        {
          card_status: card.status,
          worth: card.worth,
          surplus_worth: card.surplusWorth,
          expired_time: card.expireAt?.slice(0, 10) ?? '未激活/永久',
        },
      );
    }
  }

  test('a card reads the same on both sides, and its price is used, refunded, moved or left', async () => {
    await checkCardsReadAlike('');

    const cardId = HELD.stored;
    const file = (type: string, args: object) =>
      owner('POST /api/cards/operations', { cardId, type, args, remark: '对账' });
    const [own] = await cardsListed(`keyword=${HOLDER.phone}`);
    const target = { targetCardTypeId: 1301, targetWorth: 5, targetAmount: 70_000, expiredAt: today(90) };
    await file('transfer', { toMemberId: own?.memberId, originalWorth: 77_777, ...target });
    const quote = await owner(`GET /api/cards/${cardId}/refund-options?refundWorth=33333`);
    await file('refund', {
      refundWorth: 33_333,
      refundAmount: quote.ruleRefundAmount,
      expectedOriginalAmount: quote.originalAmount,
      expectedRuleRefundAmount: quote.ruleRefundAmount,
      refundPath: 'original',
    });
    const refunds = await owner<{ list: { id: number }[] }>(
      `GET /api/finance/refunds?keyword=${HOLDER.phone}`,
    );
    await owner(`POST /api/finance/refunds/${refunds.list[0]?.id}/approve`, { method: 1 });
    moveClock(3 * MINUTE);
    await checkCardsReadAlike(`keyword=${HOLDER.phone}`);

    const { card } = await owner<{ card: CardRow }>(`GET /api/cards/member-cards/${cardId}`);
    const uses = await owner<Record<'orderStatus' | 'amount', number>[]>(
      `GET /api/cards/consume-logs?cardId=${cardId}`,
    );
    const operations = await owner<{ payload: { originalAmount?: number } }[]>(
      `GET /api/cards/operations?cardId=${cardId}&status=2`,
    );
    const gone = [
      ...uses.filter(({ orderStatus }) => orderStatus === 2).map(({ amount }) => amount),
      ...operations.map(({ payload }) => payload.originalAmount ?? 0),
    ];
    assert.equal(
      gone.reduce((sum, cents) => sum + cents, card.surplusAmount),
      card.salesAmount,
    );
  });
}
