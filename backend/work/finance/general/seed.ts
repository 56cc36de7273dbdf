/*
 * Seeds the receipt types and then receipts in each state: entered by hand, paid, refunded,
 * cancelled and waiting. Types go first because the receipts refer to them. Sales run through
 * `sell`, which places an unpaid order, and mostly on through `paid`, each inside a helper that
 * sets the time.
 */
import { BUSINESS, PEOPLE, STORE } from '../../../core/cast.ts';
import { momentOf, today } from '../../../core/clock.ts';
import {
  cancelOrder,
  paymentTypeFor,
  payOrder,
  refundOrder,
  reviewInFinance,
  type Channel,
  type Order,
} from '../../../core/ledger.ts';
import { addMember } from '../../../core/people.ts';
import { staffIdOf } from '../../../core/staff.ts';
import { ADVISOR } from '../cast.ts';
import { earlierToday, onDay } from '../seed.ts';
import { GENERAL_TYPE, RECEIPT } from './cast.ts';
import { generalTypes, placeGeneralReceipt, recordByHand, type ReceiptDraft } from './records.ts';

const { stringing, racketHire, drinks, locker, stopped } = GENERAL_TYPE;

const SMALL_SALES: [typeId: number, title: string, yuan: number][] = [
  [drinks, '矿泉水 4 瓶', 12],
  [racketHire, '球拍租借', 30],
  [stringing, '穿线（聚酯线 52 磅）', 80],
  [drinks, '运动饮料、能量棒', 34],
  [stringing, '穿线并更换手胶', 105],
];

/**
 * Takes yuan and stores cents. `more` is spread last, so it can replace the store or any other
 * default.
 */
const draftOf = (
  typeId: number,
  title: string,
  yuan: number,
  more?: Partial<ReceiptDraft>,
): ReceiptDraft => ({
  storeId: STORE.chaoyang,
  typeId,
  title,
  amount: yuan * 100,
  advisorId: staffIdOf(ADVISOR),
  createdBy: staffIdOf(PEOPLE.academic),
  ...more,
});

const sell = (...draft: Parameters<typeof draftOf>) => placeGeneralReceipt(draftOf(...draft)).order;

/**
 * Hands the order back, so a sale can be paid and kept in one expression.
 */
function paid(order: Order, channel: Channel = 'wechat'): Order {
  const typeId = paymentTypeFor(order.businessId, channel).id;
  payOrder(order, { method: 'desk', typeId, takenBy: order.createdBy });
  return order;
}

/**
 * A price of 0 stands for none. The last type passes no id and leaves the numbering to the table.
 */
function seedTypes(): void {
  const add = (id: number | undefined, name: string, yuan: number, more = {}) =>
    generalTypes.add({
      id,
      name,
      businessId: BUSINESS.chenguang,
      price: yuan * 100,
      priceIsFixed: false,
      enabled: true,
      ...more,
    });
  add(stringing, '穿线服务', 80);
  add(racketHire, '球拍租借', 30, { priceIsFixed: true });
  add(drinks, '饮料小食', 0);
  add(locker, '储物柜年租', 600, { priceIsFixed: true });
  add(stopped, '场地拍摄', 1500, { enabled: false });
  add(undefined, '羽毛球（筒）', 95, { businessId: BUSINESS.feiyu });
}

export function seedGeneralReceipts(): void {
  seedTypes();
  // Joined forty days ago, well before the first purchase six days ago.
  const joinedAt = momentOf(today(-40));
  const memberId = addMember({ id: 669, phone: '13811904266', nickname: '唐立群', gender: 1, joinedAt }).id;
  const finance = staffIdOf(PEOPLE.finance);

  // 35 days is longer than any month, so this lands before the current one whatever today is.
  // Recording does not check the type, so a stopped one is accepted.
  onDay(35, 11, () => recordByHand(draftOf(stopped, '品牌宣传片拍摄（半天）', 1500, { id: RECEIPT.byHand })));
  const returned = onDay(6, 10, () => paid(sell(locker, '储物柜年租 A12', 600, { memberId })));
  // The refund needs the order paid the day before, and is approved before the replacement locker
  // is sold.
  onDay(5, 15, () => {
    const refund = refundOrder(returned, '柜子太小，改租大柜', 'finance', {
      appliedBy: staffIdOf(PEOPLE.manager),
    });
    reviewInFinance(refund, { approved: true, by: finance, remark: '审批通过' });
    paid(sell(locker, '储物柜年租 B03', 600, { memberId }), 'alipay_isv');
  });

  // Five sales taken twice make ten, spread over the last four days at hours 10 to 19. Indexes 3
  // and 7 go to the other store; 0, 3, 6 and 9 are paid by Alipay.
  [...SMALL_SALES, ...SMALL_SALES].forEach((sale, index) => {
    const channel = index % 3 === 0 ? 'alipay_isv' : 'wechat';
    const storeId = index % 4 === 3 ? STORE.haidian : STORE.chaoyang;
    onDay(1 + (index % 4), 10 + index, () => paid(sell(...sale, { storeId }), channel));
    // The first nine are sold again today, with offsets from 300 down to 68. The tenth would get
    // 39 and come after the cancelled sale at 52.
    if (index < 9) earlierToday(300 - index * 29, () => paid(sell(...sale), channel));
  });
  earlierToday(52, () => cancelOrder(sell(racketHire, '球拍租借', 30, { remark: '客户自带了球拍' })));
  earlierToday(31, () =>
    paid(sell(stringing, '穿线（天然肠线 55 磅）', 260, { id: RECEIPT.paid, memberId })),
  );
  // Left unpaid, since the guards collect on this receipt.
  earlierToday(8, () =>
    sell(stringing, '穿线两支', 160, { id: RECEIPT.waiting, memberId, remark: '取拍时付款' }),
  );
}
