/*
 * Tests the invoice routes as staff call them, over the seeded requests: filters, access, filing,
 * issuing and quotas. The tests share the connections and the seed, and some of them use up what
 * they touch, such as the requests that get issued. A new test should therefore pick records that
 * no other one needs in their seeded state.
 */
import assert from 'node:assert/strict';
import { test } from 'node:test';

import { BUSINESS, PEOPLE, STORE } from '../../core/cast.ts';
import { today } from '../../core/clock.ts';
import { sellerOfStore } from '../../core/ledger.ts';
import { connectStaff } from '../../testing/connect.ts';
import { PAYMENT } from '../finance/cast.ts';
import { COMPANY, INVOICE, INVOICED_CARD, UNINVOICED_PAYMENT } from './cast.ts';

const INVOICES = '/api/finance/invoices';
const finance = connectStaff(PEOPLE.finance);
const advisor = connectStaff(PEOPLE.advisor);

/**
 * The large page keeps a match from being missed merely because it sits on a second page.
 */
const idsOf = async (query: string, call = finance) =>
  (await call<{ list: { id: number }[] }>(`GET ${INVOICES}?pageSize=99&${query}`)).list.map(({ id }) => id);

/**
 * Sends no confirming flag by default, so each doubt comes up. `changes` is spread last and can
 * replace the file or the date.
 */
const confirm = (id: number, changes = {}) =>
  finance(`POST ${INVOICES}/${id}/confirm`, {
    invoiceUrl: 'data:image/png;base64,iVBORw0KGgo',
    invoiceDate: today(),
    ...changes,
  });

test('each filter keeps what it names and drops the rest', async () => {
  // Each query is tried on one request that it must keep and one that it must drop. With
  // `handler=me` the dropped one is still open too, but waits for a colleague. The tax number is
  // sent in lower case to show that case does not matter.
  const cases: [query: string, kept: number, dropped: number][] = [
    ['status=3', INVOICE.rejected, INVOICE.issued],
    ['status=1&handler=me', INVOICE.merged, INVOICE.byFinance],
    [`keyword=${COMPANY.law.phone}`, INVOICE.merged, INVOICE.issued],
    [`keyword=${COMPANY.software.taxNo.toLowerCase()}`, INVOICE.issued, INVOICE.merged],
    [`sellerId=${sellerOfStore(STORE.wangjing).id}`, INVOICE.overQuota, INVOICE.merged],
    [`stadiumId=${STORE.xuhui}`, INVOICE.byFinance, INVOICE.merged],
    [`dateBasis=applied&dateStart=${today(-57)}&dateEnd=${today(-57)}`, INVOICE.issued, INVOICE.rejected],
    [`dateBasis=issued&dateStart=${today(-56)}&dateEnd=${today()}`, INVOICE.issued, INVOICE.merged],
  ];
  for (const [query, kept, dropped] of cases) {
    const ids = await idsOf(query);
    // Both answers are compared at once, and the query is the message that tells which case
    // failed.
    assert.deepEqual([ids.includes(kept), ids.includes(dropped)], [true, false], query);
  }
});

test('requests and payments are kept from those whom they do not concern', async () => {
  const stranger = connectStaff(PEOPLE.twoBusinesses, { businessId: BUSINESS.feiyu });
  const ofCard = `GET /api/cards/member-cards/${INVOICED_CARD}`;
  // Advisors get 403 where the invoice pages are closed to them as a whole, and 404 stands for a
  // record outside the caller's reach. The merged invoice is asked for under a card to which it
  // does not belong.
  const cases: [typeof finance, string, number][] = [
    [advisor, `GET ${INVOICES}`, 403],
    [advisor, `GET ${INVOICES}/${INVOICE.merged}`, 403],
    [advisor, `GET ${INVOICES}/payment-progress?paymentIds=${PAYMENT.invoiced}`, 404],
    [advisor, `${ofCard}/invoices/${INVOICE.merged}`, 404],
    [connectStaff(PEOPLE.academic), `GET ${INVOICES}/${INVOICE.byFinance}`, 404],
    [stranger, `${ofCard}/invoice-payments`, 404],
    [stranger, `GET ${INVOICES}/payment-progress?paymentIds=${UNINVOICED_PAYMENT}`, 404],
  ];
  for (const [call, route, status] of cases) await assert.rejects(call(route), { status }, route);
  // A manager working in another store is told that payments exist without seeing them. The 3 are
  // the sale of the card and its two top-ups.
  const elsewhere = connectStaff(PEOPLE.manager, { storeId: STORE.haidian });
  assert.deepEqual(await elsewhere(`${ofCard}/invoice-payments`), { payments: [], hiddenCount: 3 });
});

test('a payment is applied for once, for no more than it brought, and a rejection frees it', async () => {
  // The short title differs from the one this tax number was invoiced under, so the defaults carry
  // a doubt about the title. The amount is ¥1,500 of the ¥2,000 paid.
  const apply = (changes = {}, call = advisor) =>
    call<{ id: number; titleNeedsReview: boolean }>(`POST ${INVOICES}`, {
      paymentId: UNINVOICED_PAYMENT,
      amount: 150_000,
      title: '知行软件',
      taxNo: COMPANY.software.taxNo,
      invoiceType: '增值税普通发票',
      goodsName: '场地租赁',
      receiverEmail: 'a@example.com',
      ...changes,
    });
  // One cent more than the payment of 200,000 cents.
  await assert.rejects(apply({ amount: 200_001 }), /超过/);
  await assert.rejects(apply({ amount: 0 }), /金额不正确/);
  await assert.rejects(apply({ paymentId: PAYMENT.transfer }, finance), /不能开票/);
  // Finance could vouch for the title and is asked at once, so nothing is filed and the payment
  // stays free for the advisor's request below.
  await assert.rejects(apply({}, finance), /历史记录不一致/);

  const { id, titleNeedsReview } = await apply();
  assert.equal(titleNeedsReview, true);
  // The first request is still open, and that alone blocks a second.
  await assert.rejects(apply(), /重复申请/);
  await finance(`POST ${INVOICES}/${id}/reject`, { reason: '请写全称' });
  const { payments } = await advisor<{ payments: { block: unknown; invoice: Record<string, unknown> }[] }>(
    `GET /api/cards/member-cards/${INVOICED_CARD}/invoice-payments`,
  );
  // The newest payment comes first: the top-up just rejected, the earlier top-up whose request the
  // seed rejected, then the sale, which has its invoice. Only that last one is blocked.
  assert.deepEqual(
    payments.map(({ block }) => block),
    [null, null, 'issued'],
  );
  assert.partialDeepStrictEqual(payments[0]?.invoice, { amount: 150_000, rejectReason: '请写全称' });
  // The inbox is searched as one text, so the test does not depend on the shape of a notice.
  const inbox = JSON.stringify(await advisor('GET /api/notifications/inbox'));
  assert.match(inbox, /开票申请已驳回.*请写全称/);
  assert.doesNotMatch(inbox, /tab=i/, 'a link to a list that advisors may not open');
});

test('nothing is issued until each doubt is answered, and nothing twice', async () => {
  // A case without an answer has a refusal that no flag lifts. The others are refused for one
  // doubt, and the single flag given must be enough to issue them.
  const cases: [id: number, refusal: RegExp, answer?: object][] = [
    [INVOICE.byFinance, /未指定由你办理/],
    [INVOICE.refunding, /退款正在处理/],
    [INVOICE.faulty, /纳税人识别号/],
    [INVOICE.byAdvisor, /关联销售订单/, { orderAssociationConfirmed: true }],
    [INVOICE.otherTitle, /历史记录不一致/, { titleConfirmed: true }],
    [INVOICE.overQuota, /超出额度/, { ignoreQuota: true }],
  ];
  for (const [id, refusal, answer] of cases) {
    await assert.rejects(confirm(id), refusal);
    if (!answer) continue;
    await confirm(id, answer);
    // The same call again, flags included, must now fail because the request is closed.
    await assert.rejects(confirm(id, answer), /已处理/);
  }
  // Both calls are refused, so the merged request stays open.
  await assert.rejects(confirm(INVOICE.merged, { invoiceUrl: 'javascript:alert(1)' }), /发票文件/);
  await assert.rejects(confirm(INVOICE.merged, { invoiceDate: today(1) }), /晚于今天/);
});

test('a quota holds from its month to the next setting, and the past stays as it was', async () => {
  const { id } = sellerOfStore(STORE.haidian);
  const set = (month: string, quota: number | null) =>
    finance(`PUT /api/finance/sellers/${id}/invoice-quota`, { month, quota });
  const quotaIn = async (month: string) => {
    const { sellers } = await finance<{ sellers: Record<string, unknown>[] }>(
      `GET ${INVOICES}/summary?month=${month}`,
    );
    const seller = sellers.find(({ sellerId }) => sellerId === id);
    return `${seller?.quota} ${seller?.quotaSource}`;
  };
  // Months far ahead hold no other settings, and the last asked for lies past both settings made
  // below.
  const quotas = () => Promise.all(['2099-01', '2099-02', '2099-03', '2099-05'].map(quotaIn));

  // The later month is set first, to show that setting February afterwards does not reach beyond
  // April.
  await set('2099-04', 0);
  await set('2099-02', 500);
  // January precedes both settings and has the default, February has its own 500, March carries it
  // on, and May carries April's 0. Zero is a real quota here, not a missing one.
  assert.deepEqual(await quotas(), ['10000000 default', '500 month', '500 carry', '0 carry']);
  // Null removes April's setting, so May falls back to February's 500.
  await set('2099-04', null);
  assert.equal(await quotaIn('2099-05'), '500 carry');
  // No month has more than 31 days, so 32 days ago is in an earlier month on whatever day the test
  // runs.
  await assert.rejects(set(today(-32).slice(0, 7), 1), /过去的月份/);
  await assert.rejects(set('2099-02', 0.5), /额度不正确/);
});
