/*
 * Connects the shop's HTTP calls to the tables and to `redeem`. Browsing goods takes just a store,
 * while cart, address and order calls also take a signed-in member, and rows are looked up with an
 * ownership test, so another member's row counts as not found. The cart checks stock but reserves
 * none, which is why `redeem` checks it again.
 */
import { refuse } from '../../core/refusal.ts';
import { stores } from '../../core/stores.ts';
import { offsetPage } from '../../http/paging.ts';
import { requireMember } from '../../http/signIn.ts';
import type { Call, Routes } from '../../http/subject.ts';
import { addresses, cartLines, DELIVERY, goods, redemptions, skus, type Address } from './records.ts';
import { checkCount, checkStock, redeem } from './redeeming.ts';
import { addressToWire, cartLineToWire, goodsToWire, redemptionToWire } from './wire.ts';

const storeIdOf = (call: Call) => stores.need(call.int('stadium_id')).id;

const ownerOf = (call: Call) => ({ memberId: requireMember(call).id, storeId: storeIdOf(call) });

/** Tells the caller's own records at the store from all others. */
function ownedBy(call: Call) {
  // Read once for the whole search, so a missing sign-in or unknown store fails before any row is
  // compared.
  const owner = ownerOf(call);
  return (row: typeof owner) => row.memberId === owner.memberId && row.storeId === owner.storeId;
}

/**
 * Reads and checks the complete form, so an update has to send all fields again. Trimming comes
 * first, which makes a name of spaces count as empty.
 */
function readAddress(call: Call) {
  const name = call.text('name').trim();
  const phone = call.text('phone').trim();
  const address = call.text('address').trim();
  if (!name || !address) refuse('收货信息不完整');
  if (!/^1\d{10}$/.test(phone)) refuse('手机号格式不正确');
  // The wire uses 1 for yes and 2 for no; whatever is not 1 is taken as no.
  return { name, phone, address, isDefault: call.int('is_default') === 1 };
}

/**
 * Clears the mark on the member's other addresses at this store. Saving one that is not the
 * default changes no other, so a member may have no default at all. `saved` must be the table's
 * own row, as rows are compared by identity.
 */
function keepOneDefault(call: Call, saved: Address) {
  if (!saved.isDefault) return;
  for (const address of addresses.where(ownedBy(call))) address.isDefault = address === saved;
}

/** A copy, so that a later edit of the address does not redirect the parcel. */
function recipientOf(call: Call) {
  // An express call without an address gives null here and is refused later by `redeem`; for other
  // deliveries an address id is ignored.
  if (call.int('delivery_type') !== DELIVERY.express || !call.has('address_id')) return null;
  const { name, phone, address } = addresses.need(call.int('address_id'), ownedBy(call));
  return { name, phone, address };
}

export const mallRoutes: Routes = {
  'POST /v1/platform/other/shop/goods/list'(call) {
    const storeId = storeIdOf(call);
    const offered = goods.where((row) => row.storeId === storeId);
    return { list: offsetPage(call, offered).map(goodsToWire) };
  },
  'GET /v1/platform/other/shop/goods/get': (call) =>
    goodsToWire(goods.need(call.int('goods_id'), ({ storeId }) => storeId === storeIdOf(call))),

  'POST /v1/platform/other/shop/cart/list': (call) => ({
    list: cartLines.where(ownedBy(call)).map(cartLineToWire),
  }),
  'POST /v1/platform/other/shop/cart/add'(call) {
    const owner = ownerOf(call);
    // A cart holds goods of its own store, so a variant sold elsewhere is not found.
    const sku = skus.need(call.int('item_id'), (row) => row.goods.storeId === owner.storeId);
    const line = cartLines.where(ownedBy(call)).find((row) => row.sku === sku);
    const count = call.number('count');
    checkCount(count);
    // The check covers what the cart will hold: with 2 in the line, adding 3 needs a stock of 5.
    checkStock(sku, count + (line?.count ?? 0));
    if (line) line.count += count;
    else cartLines.add({ ...owner, sku, count });
  },
  'POST /v1/platform/other/shop/cart/update'(call) {
    const line = cartLines.need(call.int('cart_id'), ownedBy(call));
    const count = call.number('count');
    checkCount(count);
    // A line that others have left short of stock can still be lowered.
    if (count > line.count) checkStock(line.sku, count);
    line.count = count;
  },
  'GET /v1/platform/other/shop/cart/delete': (call) =>
    cartLines.remove(cartLines.need(call.int('cart_id'), ownedBy(call)).id),

  'POST /v1/platform/other/shop/address/list': (call) => ({
    list: addresses
      .where(ownedBy(call))
      .toSorted((a, b) => Number(b.isDefault) - Number(a.isDefault) || b.id - a.id)
      .map(addressToWire),
  }),
  'POST /v1/platform/other/shop/address/add': (call) =>
    keepOneDefault(call, addresses.add({ ...ownerOf(call), ...readAddress(call) })),
  'POST /v1/platform/other/shop/address/update'(call) {
    const address = addresses.need(call.int('member_address_id'), ownedBy(call));
    // `readAddress` runs before anything is assigned, so a refused form leaves the stored address
    // as it was.
    keepOneDefault(call, Object.assign(address, readAddress(call)));
  },
  'GET /v1/platform/other/shop/address/delete': (call) =>
    addresses.remove(addresses.need(call.int('address_id'), ownedBy(call)).id),

  'POST /v1/platform/other/shop/order/add'(call) {
    const owner = ownerOf(call);
    // The default is evaluated only for an empty list, where `refuse` throws. It also gives
    // `redeem` the non-empty tuple that it asks for. Variants are not tied to the store here,
    // because a store may hand over another's goods; `redeem` decides on that.
    const [first = refuse('请选择商品'), ...more] = call
      .records('good_list')
      .map((line) => ({ sku: skus.need(line.int('item_id')), count: line.number('count') }));
    const { id, orderId } = redeem({
      ...owner,
      lines: [first, ...more],
      delivery: call.int('delivery_type'),
      recipient: recipientOf(call),
    });
    // The id belongs to a different table in each case: with type 2 it is the ledger's order,
    // which is still to be paid, and with type 1 the redemption itself.
    return orderId ? { order_type: 2, order_id: orderId } : { order_type: 1, order_id: id };
  },
  'POST /v1/platform/other/shop/order/list': (call) => ({
    list: offsetPage(call, redemptions.where(ownedBy(call)).toReversed()).map(redemptionToWire),
  }),
};
