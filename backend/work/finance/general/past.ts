// What the desks sold over the counter in the seeded past.

import { BUSINESS } from '../../../core/cast.ts';
import type { Store } from '../../../core/stores.ts';
import { advisorIdsOn, crewOf, tradeOf } from '../../../history/clubs.ts';
import { customersOf, hasJoined } from '../../../history/customers.ts';
import { duringDay, Luck, type PastDay } from '../../../history/day.ts';
import { collect, SMALL_SUMS } from '../../../history/paying.ts';
import { GENERAL_TYPE } from './cast.ts';
import { generalTypesOf, placeGeneralReceipt } from './records.ts';

const { stringing, racketHire, drinks, locker } = GENERAL_TYPE;

type Sale = [typeId: number, title: string, yuan: number];

/**
 * Amounts are in yuan. Rental and plain stringing are listed twice, which gives each two chances
 * in nine.
 */
const SALES: Sale[] = [
  [drinks, '矿泉水 2 瓶', 6],
  [drinks, '电解质水 3 瓶', 24],
  [drinks, '咖啡、香蕉', 26],
  [drinks, '运动饮料一箱', 90],
  [racketHire, '球拍租借', 30],
  [racketHire, '球拍租借', 30],
  [stringing, '穿线', 80],
  [stringing, '穿线', 80],
  [stringing, '穿线（加急）', 110],
];

/**
 * The ids in `GENERAL_TYPE` belong to another business, so 飞羽's store sells its own first type
 * instead, with the price turned from cents to yuan: 9500 becomes 95.
 */
function saleAt({ businessId }: Store, luck: Luck): Sale {
  const [only] = generalTypesOf(businessId);
  if (businessId === BUSINESS.feiyu && only) return [only.id, only.name, only.price / 100];
  return luck.chance(0.03) ? [locker, '储物柜年租', 600] : luck.pick(SALES);
}

/**
 * The number of sales is drawn once per day, from the store's usual trade times the day's growth.
 */
export function pastDay(store: Store, day: PastDay): void {
  const luck = new Luck(store, day, 7);
  for (let left = luck.count(tradeOf(store).receipts * day.growth); left > 0; left -= 1) {
    const [typeId, title, yuan] = saleAt(store, luck);
    const customer = luck.pick(customersOf(store).all);
    // Receipt and payment are made in one callback, so both fall within the past day. A member is
    // named from 80 yuan up and only after joining: water for 6 stays anonymous, stringing for 80
    // may not.
    duringDay(day, luck, () => {
      const file = yuan >= 80 && customer && hasJoined(customer) ? customer.file : null;
      const { order } = placeGeneralReceipt({
        storeId: store.id,
        typeId,
        title,
        amount: yuan * 100,
        memberId: file?.memberId ?? null,
        advisorId: luck.pick(advisorIdsOn(store, day)),
        createdBy: crewOf(store).deskId,
      });
      collect(order, luck.pick(SMALL_SUMS));
    });
  }
}
