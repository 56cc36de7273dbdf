/*
 * Opens the routes by which staff sell a card, top it up, and read or set its checkout discount,
 * with lookups for contract templates and for the coach of a member's trial. Apart from the trial
 * lookup, which asks for a viewer, each route first requires the right to sell and passes the
 * acting staff on. Changes are logged after they have gone through, so a refused one leaves no
 * entry.
 */
import { isoText } from '../../../core/clock.ts';
import { paymentTypes } from '../../../core/ledger.ts';
import { logOperation } from '../../../core/log.ts';
import { yuanWithUnit } from '../../../core/money.ts';
import { refuse } from '../../../core/refusal.ts';
import { staffMembers } from '../../../core/staff.ts';
import { requireRight, type Acting } from '../../../http/rights.ts';
import type { Call, Subject } from '../../../http/subject.ts';
import { topUp } from '../../../platform/cards/buying.ts';
import { saleOf } from '../../../platform/cards/standing.ts';
import { templatesOf } from '../../../platform/esign/templateRecords.ts';
import { stateOf, trialsOfMember } from '../../../platform/trial/trials.ts';
import { mostGiftOf } from '../../cards/catalogue.ts';
import { holderOf, requireChangeableCard, requireReadableCard } from '../../cards/finding.ts';
import { requireReadable, requireViewer } from '../../members/finding.ts';
import { screenshotsIn } from '../collecting.ts';
import { payDiscountOf, setPayDiscount } from './payDiscount.ts';
import { checkBuyer, sellCard } from './selling.ts';

export const requireSeller = (call: Call) => requireRight(call, 'card_sales.card_sell', 'card:sell');

const NO_ORDER = '该会员卡没有购卡订单';

function recharge(acting: Acting, call: Call) {
  const card = requireChangeableCard(acting, call.int('cardId'));
  checkBuyer(holderOf(card));
  // A payment type of another business counts as not found.
  const type = paymentTypes.need(
    call.int('paymentTypeId'),
    ({ businessId }) => businessId === acting.business.id,
  );
  const vouchers = screenshotsIn(call, 'voucherImages');
  if (type.channel === 'wechat') refuse('微信支付需要客户扫码，不能直接登记');
  // In the sales portal cash is the only type that can be registered without a screenshot.
  if (acting.portal === 'sales' && type.channel !== 'cash' && vouchers.length === 0) refuse('请上传到账截图');

  const amount = call.number('amount');
  const gift = call.number('giftAmount');
  // The limit depends on the amount of this top-up and not on the card: 50,000 allows a gift of
  // 5,000.
  if (gift > mostGiftOf({ worth: amount })) refuse('赠送金额不能超过充值金额的十分之一');
  // The money is registered by hand and waits for finance, so the card's spendable balance does
  // not grow yet.
  const order = topUp(card, amount, gift, {
    method: 'desk',
    typeId: type.id,
    txnNo: call.text('providerTxnId').slice(0, 64),
    remark: call.text('paymentRemark').slice(0, 255),
    vouchers,
    byHand: true,
    takenBy: acting.staff.id,
  });
  logOperation('card', card.id, '充值', {
    staffId: acting.staff.id,
    content: `${yuanWithUnit(amount)}${gift > 0 ? `，赠送 ${yuanWithUnit(gift)}` : ''}`,
  });
  return { orderId: order.id, orderNo: order.no };
}

export const cardSale: Subject = {
  routes: {
    'POST /api/cards/sell-with-contract'(call) {
      const acting = requireSeller(call);
      const { card, order } = sellCard(acting, call);
      return { card: { id: card.id }, order: { id: order.id, orderNo: order.no } };
    },

    'POST /api/cards/recharge': (call) => recharge(requireSeller(call), call),

    'GET /api/cards/member-cards/:id/pay-discount': (call) =>
      payDiscountOf(saleOf(requireReadableCard(requireSeller(call), call.int('id'))) ?? refuse(NO_ORDER)),

    'PUT /api/cards/member-cards/:id/pay-discount'(call) {
      const acting = requireSeller(call);
      const card = requireChangeableCard(acting, call.int('id'));
      // A missing amount becomes −1, which `setPayDiscount` refuses. A default of 0 would take the
      // present discount away unasked.
      const amount = call.number('manualDiscountAmount', -1);
      const reply = setPayDiscount(saleOf(card) ?? refuse(NO_ORDER), amount);
      // An amount of 0 is a valid request that takes the discount back, and it gets its own words
      // in the log.
      const content = amount > 0 ? `立减 ${yuanWithUnit(amount)}` : '取消立减';
      logOperation('card', card.id, '调整优惠', { staffId: acting.staff.id, content });
      return reply;
    },

    'GET /api/cards/contract-templates': (call) =>
      templatesOf(requireSeller(call).business.id)
        .filter(({ storeId }) => storeId === null || storeId === call.int('stadiumId', storeId))
        .map(({ id, inForce, storeId, enabled, signer }) => ({
          id,
          name: inForce.name,
          stadiumId: storeId,
          status: enabled ? 1 : 2,
          signerType: signer,
        })),

    'GET /api/members/:id/trial-coach'(call) {
      const file = requireReadable(requireViewer(call), call.int('id'));
      const found = trialsOfMember(file.memberId, file.businessId);
      // The first completed trial in the list wins. If none is completed, the first trial of any
      // state is used.
      const latest = found.find((trial) => stateOf(trial) === 'completed') ?? found[0];
      // The trial's own coach comes before the first coach of its session.
      const coach = latest && staffMembers.get(latest.coachId ?? latest.seat.session.coachIds[0] ?? 0);
      const appointAt = latest && isoText(latest.seat.session.startsAt);
      // `memberId` holds the id of the member's file, as in the path. With no coach found, the
      // time is left out too and only this id is answered.
      return { memberId: file.id, ...(coach && { coachId: coach.id, coachName: coach.name, appointAt }) };
    },
  },
};
