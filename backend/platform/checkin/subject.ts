/*
 * Gives a signed-in member a check-in code, for a plain visit on the strength of a card or for a
 * lesson on the strength of a paid order, and reports what became of it. The member's app shows
 * the code's text and can ask for its state, while the lever stands for the door that reads it.
 * Both sides meet in the shared table of codes: the door's acceptance is what turns `done` to
 * true.
 */
import { heldCards } from '../cards/records.ts';
import { isGoodAt, isInUse } from '../cards/standing.ts';
import { lessonSeatIn } from '../course/records.ts';
import { orderOf } from '../signup/records.ts';
import { refuse } from '../../core/refusal.ts';
import { requireMember } from '../../http/signIn.ts';
import type { Subject } from '../../http/subject.ts';
import { acceptCode, checkinCodes, codeByText, isExpired, issueCode } from './codes.ts';

export const checkin: Subject = {
  routes: {
    'GET /v1/platform/order/iot_qrcode/member'(call) {
      const memberId = requireMember(call).id;
      const storeId = call.int('stadium_id');
      // Takes the first card that belongs to the member, is in use and is good at this very store.
      // The code does not record which card that was.
      const pass = heldCards.find(
        (card) => card.memberId === memberId && isInUse(card) && isGoodAt(card, storeId),
      );
      if (!pass) refuse('您在该门店没有可用的会员卡');
      return issueCode({ memberId, storeId, orderId: null }).text;
    },

    'GET /v1/platform/order/iot_qrcode/edu'(call) {
      const memberId = requireMember(call).id;
      const storeId = call.int('stadium_id');
      const seat = lessonSeatIn(memberId, storeId, call.int('order_id'));
      // Without a seat there is no order, and the missing state differs from 'paid', so an unknown
      // lesson and an unpaid one get the same refusal.
      const order = seat && orderOf(seat);
      if (order?.state !== 'paid') refuse('该订单不能签到');
      return issueCode({ memberId, storeId, orderId: order.id }).text;
    },

    'GET /v1/platform/order/iot_qrcode/check'(call) {
      const memberId = requireMember(call).id;
      const code = codeByText(call.text('qrcode'));
      // A text that matches no code gives undefined here, so an unknown code and another member's
      // code are refused alike.
      if (code?.memberId !== memberId) refuse('签到码无效');
      return { done: code.acceptedAt !== null, expired: isExpired(code) };
    },
  },
  levers: {
    'door-scans': {
      about:
        'The device at the door reads the check-in code `qrcode`; without one, the code that was issued last.',
      pull(input) {
        // Codes are taken from the whole table, whoever they were issued to. A given `qrcode` that
        // matches nothing does not fall back to the last one but is refused below.
        const code = input.has('qrcode') ? codeByText(input.text('qrcode')) : checkinCodes.all().at(-1);
        acceptCode(code ?? refuse('签到码无效'));
      },
    },
  },
};
