// Counts are the lengths of their lists, and stores make up their business.

import assert from 'node:assert/strict';
import { test } from 'node:test';

import { BUSINESS, PEOPLE, STORE } from '../../core/cast.ts';
import { today } from '../../core/clock.ts';
import { storesOf } from '../../core/stores.ts';
import { totalOf } from '../../core/sums.ts';
import { connectStaff } from '../connect.ts';
import { owner, stranger, rowsOf, idsOf, type Figures, fieldSum } from './asking.ts';

export function listSums(): void {
  test('each waiting count is the length of the list that it opens', async () => {
    const manager = connectStaff(PEOPLE.manager, { storeId: STORE.chaoyang });
    for (const call of [owner, connectStaff(PEOPLE.finance), manager]) {
      const payments = await rowsOf(call, '/api/finance/payments', 'reviewStatus=1');
      assert.ok(payments.length > 0);
      assert.partialDeepStrictEqual(await call('GET /api/finance/payments/pending-count'), {
        pending: payments.length,
        amount: totalOf(payments),
      });

      for (const query of ['status=1', 'status=1&handler=me']) {
        const invoices = await rowsOf(call, '/api/finance/invoices', query);
        const { total } = await call(`GET /api/finance/invoices/summary?${query}`);
        assert.deepEqual(total, { count: invoices.length, amount: totalOf(invoices) });
      }

      const unread = await rowsOf(call, '/api/notifications/inbox', 'readStatus=unread');
      assert.deepEqual(await call('GET /api/notifications/unread-count'), { unread: unread.length });
    }
  });

  test("finance's work of the day and a store's lessons count the lists that they open", async () => {
    const finance = connectStaff(PEOPLE.finance);
    const { items } = await finance<{ items: { key: string; count: number }[] }>(
      'GET /api/workbench/finance-today',
    );
    for (const [key, path, query] of [
      ['review', '/api/finance/payments', 'reviewStatus=1'],
      ['refund', '/api/finance/refunds', 'status=4'],
      ['approval', '/api/approvals', 'scope=all&status=1&type=payment'],
      ['invoice', '/api/finance/invoices', 'status=1'],
    ] as const) {
      assert.equal(
        items.find((item) => item.key === key)?.count,
        (await rowsOf(finance, path, query)).length,
        key,
      );
    }
    const operations = [
      ...(await rowsOf(finance, '/api/cards/operations', 'status=1')),
      ...(await rowsOf(finance, '/api/members/phone-operations', 'status=1')),
    ];
    assert.equal(items.find(({ key }) => key === 'cardOps')?.count, operations.length);

    const manager = connectStaff(PEOPLE.manager, { storeId: STORE.chaoyang });
    const days = `dateStart=${today()}&dateEnd=${today(3)}`;
    const lessons = await manager<Figures[]>(`GET /api/schedules?${days}`);
    const held = lessons.filter(({ status }) => status !== -1);
    assert.partialDeepStrictEqual(await manager(`GET /api/schedules/daily-overview?${days}`), {
      scheduleCount: lessons.length,
      enrolledCount: fieldSum(held, 'useCount'),
      vacancyCount: fieldSum(held, 'surplusCount'),
      riskCancelCount: (await rowsOf(manager, '/api/schedules', `${days}&enrollmentFilter=risk`)).length,
      alternateCount: (await rowsOf(manager, '/api/schedules/waitlist', `${days}&status=2`)).length,
    });
  });

  test('stores sum to their business, and another business sees none of it', async () => {
    const storeIds = storesOf(BUSINESS.chenguang).map(({ id }) => id);
    const lists = [
      '/api/finance/payments',
      '/api/finance/refunds',
      '/api/finance/invoices',
      '/api/cards/member-cards',
      '/api/cards/operations',
    ];
    for (const path of lists) {
      const all = await rowsOf(owner, path);
      const byStore = await Promise.all(storeIds.map((id) => rowsOf(owner, path, `stadiumId=${id}`)));
      assert.ok(all.length > 0, path);
      assert.deepEqual(idsOf(byStore.flat()), idsOf(all), path);

      const seen = [
        ...(await rowsOf(stranger, path)),
        ...(await rowsOf(stranger, path, `stadiumId=${storeIds}`)),
      ];
      assert.ok(new Set(idsOf(seen)).isDisjointFrom(new Set(idsOf(all))), path);
    }
  });
}
