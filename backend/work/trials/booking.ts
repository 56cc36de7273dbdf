// Booking a trial at the desk. Everything is checked before anything is made: a refusal leaves no seat taken.

import path from 'node:path';

import { DAY, MINUTE, now } from '../../core/clock.ts';
import { CLASS_OF_CHANNEL, payOrder, sellers, type Order } from '../../core/ledger.ts';
import { memberFiles, openFileByPhone, type MemberFile } from '../../core/memberFiles.ts';
import { MOST_CENTS } from '../../core/money.ts';
import { refuse } from '../../core/refusal.ts';
import { once } from '../../core/requestKeys.ts';
import type { Input } from '../../http/Input.ts';
import { hasRight, type Acting } from '../../http/rights.ts';
import type { Lesson } from '../../platform/course/records.ts';
import { orderOf } from '../../platform/signup/records.ts';
import { announceTrial } from '../../platform/trial/records.ts';
import { bookTrial, checkRoomForTrial, trialsAtStore, type Trial } from '../../platform/trial/trials.ts';
import { filePath, storedFile } from '../../services/upload/files.ts';
import { usableTypesOf } from '../checkout/collecting.ts';
import { checkVoucherCode, consumeVoucher, prepareVoucher } from '../checkout/vouchers.ts';
import { fileByPhone } from '../leads/following.ts';
import { liveLeadOf } from '../leads/records.ts';
import { requireColleague } from '../members/editing.ts';
import { requireReadable } from '../members/finding.ts';
import { phoneOf } from '../members/records.ts';
import { requireLesson } from '../plans/finding.ts';
import { wechatTypesOf } from './wire.ts';

/**
 * How long the seat waits for a WeChat payment, counted from the booking.
 */
const CODE_PAY_WINDOW = 30 * MINUTE;
const MOST_ATTACHMENTS = 10;
/**
 * The least amount a voucher is entered at: a trial price of 0 or 990 still gives 1990, while 2990
 * stays as it is.
 */
const LEAST_VOUCHER_WORTH = 1990;

const SEGMENTS: Record<string, 'whole' | 'first' | 'second'> = {
  full: 'whole',
  first: 'first',
  second: 'second',
};
/**
 * The form sends the Chinese name. 大众点评 becomes dianping here and then the meituan channel in
 * CHANNEL_OF, so both platforms share one payment type.
 */
const VERIFIERS: Record<string, string> = { 抖音: 'douyin', 美团: 'meituan', 大众点评: 'dianping' };
const CHANNEL_OF: Record<string, string> = { douyin: 'douyin', meituan: 'meituan', dianping: 'meituan' };

/**
 * Undefined for an unknown platform as well as for a business with no usable type on that channel;
 * callers have to handle both.
 */
export const voucherTypeOf = (businessId: number, platform: string) =>
  usableTypesOf(businessId).find(({ channel }) => channel === CHANNEL_OF[platform]);

/** A platform's trial voucher is worth the lesson's trial price. */
export function previewVoucher({ business }: Acting, lesson: Lesson, platform: string, code: string) {
  // The booking calls this again, so type, worth and product id are worked out afresh and not
  // taken from the sender. The product id joins platform and course, such as douyin-12, and so
  // ties a preview to both.
  const type = voucherTypeOf(business.id, platform) ?? refuse('本课程门店尚未开通该平台的体验券验券');
  checkVoucherCode(code);
  const worth = Math.max(lesson.trialPrice, LEAST_VOUCHER_WORTH);
  return { type, worth, title: `${lesson.course.name} 体验券`, productId: `${platform}-${lesson.course.id}` };
}

/**
 * What a way of paying hands to book. The checks are done by the time it exists, but `collect`
 * waits, because the order it pays is made only with the trial. No `fee` at all differs from a fee
 * of 0: the first is a voucher settled elsewhere.
 */
interface Settling extends Pick<Trial, 'mode'> {
  voucher?: Trial['voucher'];
  fee?: { amount: number; payBy?: number };
  collect?(order: Order): unknown;
}

function feeOf(lesson: Lesson, body: Input): number {
  const fee = body.number('experiencePrice');
  // A fee of 0 is refused here, so a free trial has to be asked for by its own mode.
  if (!Number.isInteger(fee) || fee <= 0 || fee > MOST_CENTS) refuse('体验价格不正确');
  // A second booking costs the single lesson price. The amount sent must equal it, which catches a
  // form opened before the price changed.
  if (body.flag('isSecond') && fee !== lesson.price) refuse('二次预约按单次原价收费，价格已变化，请重新进入');
  return fee;
}

function atStore(acting: Acting, amount: number, settlement: Input): Settling {
  const { business, staff } = acting;
  if (!hasRight(acting, 'orders.pay', 'finance:order:pay', 'order:confirm')) refuse('没有门店收款权限', 403);
  if (!settlement.flag('received')) refuse('请确认已实际收到款项');
  // The id must belong to a usable type of this business and be of the offline class, so an online
  // type cannot be recorded as money taken at the desk.
  const type =
    usableTypesOf(business.id).find(
      ({ id, channel }) => id === settlement.int('paymentTypeId') && CLASS_OF_CHANNEL[channel] === 'offline',
    ) ?? refuse('请选择收款方式');
  const sellerId = settlement.int('sellerId');
  // 0 means no seller. Any other id must be an enabled seller of the same business.
  if (sellerId) sellers.need(sellerId, ({ businessId, enabled }) => enabled && businessId === business.id);
  return {
    mode: 'store',
    fee: { amount },
    collect: (order) => payOrder(order, { method: 'desk', typeId: type.id, sellerId, takenBy: staff.id }),
  };
}

/** The platform's name decides who verifies the voucher: `verified` is only the sender's word. */
function byVoucher(acting: Acting, lesson: Lesson, settlement: Input): Settling {
  const name = settlement.text('externalPlatform');
  const code = settlement.text('externalCode').trim() || refuse('请填写平台核对码');
  const voucher = { platform: name, code };
  // No platform can verify this code, so the only check is that no other live trial at the store
  // uses it. A cancelled trial frees its code again. There is no fee, as nothing is collected
  // here.
  if (name === '其他') {
    const isUsed = trialsAtStore(lesson.storeId).some(
      (other) => other.voucher?.code === code && other.seat.state !== 'cancelled',
    );
    return isUsed ? refuse('该核对码已登记过') : { mode: 'external', voucher };
  }
  // hasOwn keeps out names that any object inherits, such as "constructor", which a plain lookup
  // would find.
  const platform = Object.hasOwn(VERIFIERS, name) ? `${VERIFIERS[name]}` : refuse('请选择平台');
  const { type, worth, productId } = previewVoucher(acting, lesson, platform, code);
  // Differs when the lesson now belongs to another course or another platform was chosen since the
  // preview.
  if (settlement.text('previewProductId') !== productId) refuse('券信息已变化，请重新预验');
  return {
    mode: 'external',
    voucher,
    // Late enough that a slow reply of the platform does not cost the seat.
    fee: { amount: worth, payBy: Math.max(now(), lesson.endsAt) + DAY },
    // Preparing ties the voucher to the order and consuming then uses it up, so both have to wait
    // until the order exists.
    collect: (order) =>
      consumeVoucher(order, prepareVoucher(order, type, { code, platform, takenBy: acting.staff.id }).id),
  };
}

/**
 * Turns the chosen mode into a Settling and refuses whatever cannot be paid that way. Nothing is
 * charged here, so a refusal costs nothing.
 */
function settlingOf(acting: Acting, lesson: Lesson, body: Input): Settling {
  const settlement = body.record('settlement');
  switch (settlement.text('mode')) {
    case 'free':
      return { mode: 'free', fee: { amount: 0 } };
    case 'store':
      return atStore(acting, feeOf(lesson, body), settlement);
    case 'wechat':
      if (wechatTypesOf(acting.business.id).length === 0) refuse('门店还没有配置微信收款');
      // Has no collect: the order stays open after the booking and has to be paid within 30
      // minutes.
      return { mode: 'wechat', fee: { amount: feeOf(lesson, body), payBy: now() + CODE_PAY_WINDOW } };
    case 'external':
      return byVoucher(acting, lesson, settlement);
    default:
      return refuse('请选择体验费怎么收');
  }
}

/** A coach has only the number, and may bring somebody who has no file yet. */
function fileAsked(acting: Acting, body: Input): MemberFile | undefined {
  // For a coach an unknown number gives undefined, and book then opens a file. Other portals must
  // name a member they may read.
  const file =
    acting.portal === 'coach'
      ? fileByPhone(acting.business.id, body.text('trialPhone'))
      : requireReadable(acting, body.int('memberId'));
  // A missing file passes; one that exists in any state but normal is refused.
  return file && file.state !== 'normal' ? refuse('该会员已停用或被拉黑，不能预约体验') : file;
}

function attachmentsIn(body: Input): string[] {
  // Keeps only the last part of each address, so /a/b/c.png becomes c.png and the sender's folders
  // play no part.
  const keys = body.list('attachments').map((url) => path.basename(String(url)));
  if (keys.length > MOST_ATTACHMENTS) refuse(`最多上传 ${MOST_ATTACHMENTS} 张附件`);
  keys.forEach(storedFile);
  return keys.map(filePath);
}

/**
 * Goes through the checks first, then opens the file, books, collects and announces. Steps that
 * may refuse belong above the opening of the file, or a refused booking would leave a new file
 * behind.
 */
function book(acting: Acting, body: Input): Trial {
  const { portal, staff, business } = acting;
  const lesson = requireLesson(acting, body.int('scheduleId'));
  const runsStore = portal === 'store' || portal === 'hq';
  // Only the store and head office may still record a trial for a lesson that is over.
  if (lesson.state === 'completed' && !runsStore) refuse('本节课已结束，请另选一节');

  const known = fileAsked(acting, body);
  // The phone on file wins over the one sent, so the lead is looked up by the member's own number.
  const phone = known ? phoneOf(known) : body.text('trialPhone');
  // Cut to 50 characters; a blank name falls back to the one on file, and only without either is
  // the booking refused.
  const name = body.text('trialNickname').trim().slice(0, 50) || known?.name || refuse('请输入学员姓名');
  const lead = liveLeadOf(business.id, phone);
  // Null when the field was not sent; otherwise the colleague must exist in that role.
  const named = (role: 'coach' | 'advisor') =>
    body.has(`${role}Id`) ? requireColleague(acting, body.int(`${role}Id`), role).id : null;
  const coachId = portal === 'coach' ? staff.id : named('coach');
  // Sales staff always book for themselves. The store may name an advisor; failing that, and for
  // coaches, the file's advisor counts and then the lead's.
  const advisorId =
    portal === 'sales'
      ? staff.id
      : (runsStore && named('advisor')) || (known?.advisorId ?? lead?.advisorId ?? null);

  // Only the store or head office can add a person beyond the seats, and only by sending
  // occupySeat as false. Leaving the field out takes a normal seat.
  const place = {
    segment: SEGMENTS[body.text('trialSegment', 'full')] ?? refuse('体验时段不正确'),
    extra: runsStore && body.has('occupySeat') && !body.flag('occupySeat'),
  };
  const attachments = attachmentsIn(body);
  // Comes before the file is opened, so a full lesson leaves no trace of the visitor.
  checkRoomForTrial(lesson, known?.memberId, place.extra);
  const { fee, collect, ...settled } = settlingOf(acting, lesson, body);

  const file = known ?? openFileByPhone(phone, lesson.storeId, { name, coachId });
  // Fills gaps only: an advisor or channel already on file stays. The lead comes next, and the
  // advisor of this booking last.
  memberFiles.update(file, {
    advisorId: file.advisorId ?? lead?.advisorId ?? advisorId,
    channelId: file.channelId ?? lead?.channelId ?? null,
  });
  // An undefined fee stays undefined, so no amount is made up for it. The channel is read after
  // the update above and so includes the one from the lead.
  const trial = bookTrial(lesson, {
    ...settled,
    memberId: file.memberId,
    name,
    coachId,
    advisorId,
    bookedBy: staff.id,
    isSecond: body.flag('isSecond'),
    remark: body.text('remark').trim().slice(0, 255),
    place,
    attachments,
    fee: fee && { ...fee, channelId: file.channelId },
  });
  // Desk money and platform vouchers are settled now, before the trial is announced. Without a
  // collect the order is left as it is.
  const order = orderOf(trial.seat);
  if (order) collect?.(order);
  announceTrial(trial);
  return trial;
}

/** The same key answers the same trial, but never stands for another person, lesson or fee. */
export function bookOnce(acting: Acting, body: Input): Trial {
  // The six fields that mark what was asked for. Joined into one text, they can be compared with
  // those of the first submission.
  const settlement = body.record('settlement');
  const gist = [
    ...['scheduleId', 'trialPhone', 'experiencePrice'].map((name) => body.text(name)),
    ...['mode', 'paymentTypeId', 'externalCode'].map((name) => settlement.text(name)),
  ].join();
  // The key counts per staff member, so two people may use the same one. The gist is kept with the
  // trial, because a repeat gets the first result back without booking again.
  const first = once(['trial', acting.staff.id], settlement.text('requestKey'), () => ({
    gist,
    trial: book(acting, body),
  }));
  // The same key with a changed price, say 9900 after 8800, is answered with 409 and the name
  // already booked.
  return first.gist === gist
    ? first.trial
    : refuse(`上一次提交已为${first.trial.name}预约成功，请先到体验记录核对`, 409);
}
