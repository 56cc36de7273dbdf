/*
 * Fills the shop with the goods of three stores, then gives one member two addresses and a history
 * of redemptions. The history runs through the same `redeem`, payment and delivery calls as live
 * use, so stock, points and orders agree with it. Goods have to come first, because redemptions
 * look their variants up by id, and the member's points must already cover each redemption or
 * `redeem` refuses.
 */
import { PEOPLE, STORE } from '../../core/cast.ts';
import { backdated, DAY, HOUR, now } from '../../core/clock.ts';
import { cancelOrder, orders, payOrder, refundOrder } from '../../core/ledger.ts';
import { goodsPicture, type GoodsPicture } from '../../core/pictures.ts';
import { GOODS, skuId } from './cast.ts';
import { deliver } from './delivering.ts';
import { addresses, DELIVERY, goods, skus, type Redemption } from './records.ts';
import { redeem } from './redeeming.ts';

/**
 * Leaving out `yuan` makes a variant cost points alone.
 */
type Variant = [name: string, supplied: number, points: number, yuan?: number];

const HOME = {
  name: PEOPLE.regular.name,
  phone: PEOPLE.regular.phone,
  address: '北京市朝阳区农展南路 5 号院 3 号楼 1202',
};
const OFFICE = { ...HOME, address: '北京市海淀区中关村东路 66 号 B 座 9 层前台' };

/** A store's way to offer goods, pictured in its own colour. */
const shelfOf =
  (storeId: number, colour: number) =>
  (name: string, picture: GoodsPicture, variants: Variant[], id?: number) => {
    const image = goodsPicture(picture, colour);
    // Goods without a given id use the one on the row that the table returns. Whether they are
    // physical follows from the picture: a voucher is the one kind that is not.
    const added = goods.add({ id, storeId, name, image, physical: picture !== 'voucher' });
    // The position in the list decides the variant's id: the second racket, at position 1, becomes
    // 3 × 100 + 1 + 1 = 302. Its 359 yuan are stored as 35900 cents.
    variants.forEach(([variant, supplied, points, yuan = 0], position) =>
      skus.add({
        id: skuId(added.id, position),
        goods: added,
        name: variant,
        supplied,
        points,
        price: yuan * 100,
      }),
    );
  };

// prettier-ignore
function seedGoods() {
  const chaoyang = shelfOf(STORE.chaoyang, 0);
  chaoyang('比赛用网球', 'tennis-balls', [['3 只装', 48, 300]], GOODS.balls);
  // New variants belong at the end, since reordering would change ids. S is 201, the one that the
  // history redeems. A supply of 0 shows XL as sold out.
  chaoyang('晨光速干训练 T 恤', 'shirt', [['S', 12, 900], ['M', 20, 900], ['L', 8, 900], ['XL', 0, 1000]], GOODS.shirt);
  chaoyang('全碳素进阶网球拍（已穿线）', 'racket', [['280g 轻量', 6, 800, 299], ['300g 标准', 4, 1000, 359]], GOODS.racket);
  chaoyang('发球机 30 分钟体验券', 'voucher', [['单次', 200, 200]], GOODS.voucher);
  chaoyang('十周年纪念双肩球包', 'backpack', [['藏青', 0, 2600]], GOODS.backpack);
  chaoyang('电解质运动饮料', 'drink', [['3 瓶装', 90, 120], ['整箱 15 瓶', 18, 520]]);
  chaoyang('透气遮阳运动帽', 'cap', [['均码', 26, 600]]);
  chaoyang('硬地耐磨网球鞋', 'shoes', [['37 码', 3, 1500, 199], ['38 码', 5, 1500, 199], ['40 码', 4, 1500, 199], ['42 码', 6, 1500, 199]]);
  chaoyang('毛巾底中筒运动袜', 'socks', [['1 双', 120, 150], ['3 双', 40, 400]]);
  chaoyang('碳纤维匹克球拍', 'paddle', [['16mm', 9, 5800]]);

  const haidian = shelfOf(STORE.haidian, 1);
  haidian('训练用网球', 'tennis-balls', [['3 只装', 60, 240]]);
  haidian('轻薄运动短裤', 'shorts', [['M', 10, 700], ['L', 14, 700]]);
  haidian('青少年网球拍', 'racket', [['23 寸', 5, 600, 129], ['25 寸', 5, 700, 149]]);
  haidian('球拍穿线服务券', 'voucher', [['单次', 100, 400]]);

  const fengtai = shelfOf(STORE.fengtai, 2);
  fengtai('飞羽队服 T 恤', 'shirt', [['M', 15, 800], ['L', 15, 800]]);
  fengtai('青柠味运动饮料', 'drink', [['3 瓶装', 72, 100]]);
}

/**
 * Redeems one piece of the first variant. `then` runs inside the backdated call, so payment,
 * refund or delivery falls under the same past date as the redemption.
 */
function redeemed(ago: number, goodsId: number, delivery: number, then: (redemption: Redemption) => unknown) {
  backdated(now() - ago, () =>
    then(
      redeem({
        memberId: PEOPLE.regular.id,
        storeId: STORE.chaoyang,
        lines: [{ sku: skus.need(skuId(goodsId)), count: 1 }],
        delivery,
        recipient: delivery === DELIVERY.express ? HOME : null,
      }),
    ),
  );
}

function seedRedemptions() {
  const { express, pickup, none } = DELIVERY;
  // Meant for goods with a cash part; a redemption for points alone has no order to find.
  const orderOf = ({ orderId }: Redemption) => orders.need(orderId ?? 0);
  const pay = (redemption: Redemption) => payOrder(orderOf(redemption), { method: 'wechat' });

  // A pickup needs one step, so this one ends as received.
  redeemed(88 * DAY, GOODS.shirt, pickup, deliver);
  // The completed refund closes the redemption and returns its 800 points.
  redeemed(64 * DAY, GOODS.racket, pickup, (redemption) => {
    pay(redemption);
    refundOrder(orderOf(redemption), '拍柄尺寸不合适', 'done');
  });
  // A voucher without delivery is received from the start, so nothing follows.
  redeemed(35 * DAY, GOODS.voucher, none, () => {});
  // Cancelled before payment, so it is closed without ever being packed.
  redeemed(20 * DAY, GOODS.racket, express, (redemption) => cancelOrder(orderOf(redemption)));
  // Payment must come first, as `deliver` refuses an unpaid redemption. One step leaves the parcel
  // on its way, status 3.
  redeemed(4 * DAY, GOODS.racket, express, (redemption) => {
    pay(redemption);
    deliver(redemption);
  });
  // Left in `packing`, so there is a pickup still waiting to be handed over.
  redeemed(26 * HOUR, GOODS.balls, pickup, () => {});
}

export function seedMall(): void {
  seedGoods();
  const owner = { memberId: PEOPLE.regular.id, storeId: STORE.chaoyang };
  addresses.add({ ...owner, ...HOME, isDefault: true });
  addresses.add({ ...owner, ...OFFICE, isDefault: false });
  seedRedemptions();
}
