/*
 * Seeds two purchases by the same functions that the routes use: balls, approved and partly
 * delivered, and polo shirts, refused. The steps of each run in order of time, because a delivery
 * is refused until the chain is approved.
 */
import { PEOPLE } from '../../../core/cast.ts';
import { staffOf } from '../../../core/staff.ts';
import { decide } from '../../approvals/chain.ts';
import { ITEM, PURCHASE } from '../cast.ts';
import { items } from '../items/stock.ts';
import { on } from '../seedSteps.ts';
import { receivePurchase, requestPurchase } from './purchases.ts';

export function seedPurchases(): void {
  const hr = staffOf(PEOPLE.hr);
  const manager = staffOf(PEOPLE.manager);
  const balls = items.need(ITEM.balls);
  const polo = items.need(ITEM.polo);

  const order = {
    id: PURCHASE.balls,
    quantity: 10,
    amount: 168_000,
    reason: '青少年班加课，训练球消耗变快。',
  };
  const approved = on(6, 11, () => requestPurchase(balls, hr, order));
  on(5, 10, () => decide(approved.chain, manager, { approved: true, note: '同意，分两批到货' }));
  // 4 of the 10 arrive, so 6 can still be received.
  on(1, 17, () => receivePurchase(balls, approved, hr, 4, '第一批到货，外包装完好'));

  // Without an `id`, as nothing here has to name this one.
  const spare = { quantity: 20, amount: 178_000, reason: '为新入职教练备货。' };
  const refused = on(11, 15, () => requestPurchase(polo, hr, spare));
  on(10, 10, () =>
    decide(refused.chain, manager, { approved: false, note: '现有库存够用，换季时再统一采购' }),
  );
}
