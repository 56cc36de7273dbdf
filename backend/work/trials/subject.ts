/*
 * Serves the HTTP routes for trials. A handler first demands the right for its deed, then finds
 * the store, lesson, trial or order within the caller's reach, and only then lets the booking,
 * finding or editing functions act and turns the result into its wire form. `bookingDesk` and
 * `feeDesk` hold these opening steps for the routes that prepare a booking and those that collect
 * a fee. The subject also hands on `seed`, which fills in the trials to start with.
 */
import { openPayment } from '../../core/ledger.ts';
import { refuse } from '../../core/refusal.ts';
import { listPage } from '../../http/paging.ts';
import { requireStore } from '../../http/rights.ts';
import type { Call, Subject } from '../../http/subject.ts';
import { orderOf } from '../../platform/signup/records.ts';
import { checkCollectable, usableTypesOf } from '../checkout/collecting.ts';
import { typeToWire } from '../checkout/wire.ts';
import { storeImage } from '../kit/attachments.ts';
import { fileByPhone } from '../leads/following.ts';
import { phoneOf, profileOf, STATUS } from '../members/records.ts';
import { requireLesson } from '../plans/finding.ts';
import { bookOnce, previewVoucher, voucherTypeOf } from './booking.ts';
import { editTrial, saveFeedback } from './editing.ts';
import { listTrials, requireTrial, requireTrialRight } from './finding.ts';
import { seed } from './seed.ts';
import {
  bookingToWire,
  cashierToWire,
  codeToWire,
  trialDetailToWire,
  trialToWire,
  wechatTypesOf,
} from './wire.ts';

const MOST_MEGABYTES = 5;

/**
 * The right is checked before the lesson is looked up, and the lesson must be one the caller
 * reaches. Its `scheduleId` is therefore required even by routes that use only the caller.
 */
function bookingDesk(call: Call) {
  const acting = requireTrialRight(call, 'create');
  return { acting, lesson: requireLesson(acting, call.int('scheduleId')) };
}

/**
 * Collecting a fee asks for the right to create, not to edit. A trial whose seat has no order is
 * refused, so the callers can count on an order.
 */
function feeDesk(call: Call) {
  const acting = requireTrialRight(call, 'create');
  return { acting, order: orderOf(requireTrial(acting, call.int('id')).seat) ?? refuse('该体验不需要收费') };
}

export const workTrials: Subject = {
  seed,
  routes: {
    'GET /api/trials': (call) =>
      listPage(call, listTrials(requireTrialRight(call, 'view'), call), trialToWire),

    'GET /api/trials/payment-options'(call) {
      // Payment accounts and voucher platforms are looked up by the store's business; the store's
      // id serves only to word the types.
      const { id, businessId } = requireStore(requireTrialRight(call, 'create'), call.int('stadiumId'));
      return {
        paymentTypes: usableTypesOf(businessId).map((type) => typeToWire(type, id)),
        wechatReady: wechatTypesOf(businessId).length > 0,
        douyinReady: voucherTypeOf(businessId, 'douyin') !== undefined,
        meituanReady: voucherTypeOf(businessId, 'meituan') !== undefined,
      };
    },

    // By the whole number only: a coach may not browse the members.
    'GET /api/trials/member-options'(call) {
      const phone = call.text('keyword');
      const { business } = bookingDesk(call).acting;
      // An empty keyword skips the lookup, and an unknown number gives an empty list, not a
      // refusal.
      const file = phone && fileByPhone(business.id, phone);
      if (!file) return [];
      const { realName } = profileOf(file);
      return [
        { id: file.id, phone: phoneOf(file), nickname: file.name, realName, status: STATUS[file.state] },
      ];
    },

    'POST /api/trials/attachments'(call) {
      // Called only for its checks, which must pass before the upload is stored.
      bookingDesk(call);
      return storeImage(call, MOST_MEGABYTES);
    },

    'POST /api/trials/voucher-preview'(call) {
      const { acting, lesson } = bookingDesk(call);
      const platform = call.text('platform');
      // The code is trimmed, so blanks pasted around it do not count.
      const { title, worth, productId } = previewVoucher(acting, lesson, platform, call.text('code').trim());
      return { title, productId, amount: platform === 'douyin' ? undefined : worth };
    },

    'POST /api/trials/book': (call) => bookingToWire(bookOnce(requireTrialRight(call, 'create'), call.body)),

    'GET /api/trials/:id{[0-9]+}': (call) =>
      trialDetailToWire(requireTrial(requireTrialRight(call, 'view'), call.int('id'))),

    'PATCH /api/trials/:id'(call) {
      const acting = requireTrialRight(call, 'edit');
      const trial = requireTrial(acting, call.int('id'));
      // Tests for the key, not for a value: an empty text still counts as feedback and is refused
      // in `saveFeedback`. With both keys present only the coach's is taken.
      const field = ['coachFeedback', 'internalFeedback'].find((name) => name in call.body.values);
      if (field) saveFeedback(acting, trial, field, call.body.text(field));
      // A request that carries feedback does nothing else; a status or remark beside it is ignored
      // and `markedFailed` is false.
      const markedFailed = !field && editTrial(acting, trial, call.body);
      // Worded after the edit, so the answer shows the new state. `markedFailed` tells whether
      // this very request marked it, not whether the trial is marked.
      return { ...trialToWire(trial), markedFailed };
    },

    'GET /api/trials/:id/payment': (call) => cashierToWire(feeDesk(call).order, call.origin),

    'POST /api/trials/:id/payment'(call) {
      const { acting, order } = feeDesk(call);
      // Stops an order that cannot be collected before any payment is opened for it.
      checkCollectable(order);
      // Looks only among the WeChat accounts of the order's business, so an id of another business
      // or another kind of account is refused.
      const type =
        wechatTypesOf(order.businessId).find(({ id }) => id === call.int('paymentTypeId')) ??
        refuse('请选择收款账户');
      const payment = openPayment(order, { method: 'desk', typeId: type.id, takenBy: acting.staff.id });
      return codeToWire(payment, call.origin);
    },
  },
};
