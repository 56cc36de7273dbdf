/*
 * Takes a filled booking form through sending and what comes after. `submit` stops at the form's
 * first fault, then `send` has a platform voucher previewed and confirmed before `book` makes the
 * booking. `follow` picks the next step from the reply: a warning about the voucher, the payment
 * code or the success message. When the code is closed, the order's status decides the last
 * message. `paying` holds the trial whose code is open, and `unanswered` holds a confirmed voucher
 * between attempts.
 */
import type { Href } from 'expo-router';
import { useRef, useState } from 'react';

import { alertError, confirmAction, showAlert } from '@/lib/dialog/alerts';
import { forThisPlace } from '@/lib/http/workSender';
import { formatCents } from '@/lib/work/kit/money';
import { useAction } from '@/lib/load/useAction';
import { ORDER } from '@/lib/orders/types';
import { deskOrdersChanged } from '@/lib/work/checkout/api';
import * as salesApi from '@/lib/work/facades/salesApi';
import * as trialsApi from '@/lib/work/facades/trialsApi';
import { membersChanged } from '@/lib/work/members/api';

import type { TrialBooking } from './api';
import { isVerifiedByPlatform } from './bookRules';
import { FEE_ORDER_CLOSED } from './labels';
import { trialHref } from './links';
import type { BookedTrial } from './types';
import type { BookForm } from './useBookForm';

const HELD_UNPAID =
  '名额先占着。可以继续出码收款，也可以稍后到体验详情里收；超时没付，系统会自动取消这次预约。';

/** Null when the user decides against it. */
async function confirmVoucher({ scheduleId, settlement }: TrialBooking) {
  // The preview reads the voucher but books nothing. The booking is sent only after the user
  // agrees to the title and amount shown.
  const { externalVerification: platform = '', externalCode: code = '' } = settlement;
  const preview = await forThisPlace(trialsApi.previewVoucher({ scheduleId, platform, code }));
  const paid = preview.amount === null ? '平台未提供券实付金额' : `券实付 ${formatCents(preview.amount)}`;
  const confirmed = await confirmAction({
    title: '确认平台核销',
    message: `${preview.title}\n${paid}\n确认后将预约体验并向平台提交核销。`,
    confirmText: '确认核销并预约',
  });
  return confirmed ? preview : null;
}

interface Exits {
  leave: () => void;
  /** Opens a page in place of the booking. */
  goOn: (href: Href) => void;
}

/** Sends the form and shows the steps that follow: the voucher's check, the code for the fee, the last message. */
export function useBooking(form: BookForm, { leave, goOn }: Exits) {
  const { busy, run } = useAction();
  const [paying, setPaying] = useState<{ id: number; paid: boolean } | null>(null);
  // If a booking got no answer, its voucher may be used up, and would fail another preview.
  const unanswered = useRef<{ code?: string; productId: unknown } | null>(null);

  const toDetail = (id: number, text = '查看体验详情') => ({ text, onPress: () => goOn(trialHref(id)) });
  const booked = `${form.name} 已预约 ${form.plan?.name}`;
  const succeed = (id: number, message: string) =>
    void showAlert('预约成功', message, [toDetail(id), { text: '完成', style: 'cancel', onPress: leave }]);

  /** A lead gets their member file here, and not before. */
  async function book(body: TrialBooking) {
    // A member with an id is booked directly. Otherwise the `customerId` that `findStudent` put on
    // the lead is used to prepare the file, and the booking then carries the new id.
    const leadId = !body.memberId && form.student.member?.customerId;
    if (!leadId) return salesApi.bookTrial(body);
    const { id } = await forThisPlace(salesApi.prepareCard(leadId));
    return salesApi.bookTrial({ ...body, memberId: id });
  }

  async function send(body: TrialBooking): Promise<BookedTrial | null> {
    const { settlement } = body;
    if (!isVerifiedByPlatform(settlement)) return book(body);
    const code = settlement.externalCode;
    // A repeat with the same code skips the preview and the question, and reuses the stored
    // product id. Another code is previewed from the start.
    const voucher = unanswered.current?.code === code ? unanswered.current : await confirmVoucher(body);
    if (!voucher) return null;
    // Must be stored before the booking is sent, or nothing would be left to reuse if the reply is
    // lost.
    unanswered.current = { code, productId: voucher.productId };
    return book({ ...body, settlement: { ...settlement, previewProductId: voucher.productId } });
  }

  // The trial exists by now, whatever became of the voucher. That is why an unverified voucher
  // leads to the trial's details and not back to the form.
  function follow({ id, settlement }: BookedTrial, sent: TrialBooking['settlement']) {
    const { externalState, externalError, voucherCode } = settlement;
    // A reply has come, so the held voucher has served its purpose.
    unanswered.current = null;
    if (isVerifiedByPlatform(sent) && externalState !== 'verified') {
      const advice = externalError || '请到体验详情核对平台结果，不要重复预约或改用人工确认。';
      void showAlert('预约已保留，核销尚未确认', advice, [toDetail(id, '查看详情')]);
    } else if (sent.mode === 'wechat') {
      setPaying({ id, paid: false });
    } else {
      succeed(id, voucherCode ? `体验券码：${voucherCode}\n请复制发给学员` : booked);
    }
  }

  function submit() {
    const fault = form.fault();
    if (fault) return void showAlert(fault);
    // Built once, so that the request and the steps after it see the same settlement even if the
    // form changes meanwhile.
    const body = form.body();
    void run({
      request: () => send(body),
      announces: [deskOrdersChanged, membersChanged],
      isUnpaid: (trial) => !!trial && body.settlement.mode === 'wechat',
      // Null means that the user turned the voucher down: nothing was booked, and the form stays
      // open.
      onDone: (trial) => trial && follow(trial, body.settlement),
      onError(error) {
        // After an error reported here, the next attempt previews the voucher again.
        unanswered.current = null;
        alertError('预约失败', error, '');
      },
    });
  }

  // Undefined means that the status could not be read or there is no order, and is told as "to be
  // confirmed". Paid is a success, unpaid keeps the place, and any other non-zero status means
  // that the booking was canceled.
  function afterCode(id: number, orderStatus: number | undefined) {
    if (orderStatus === ORDER.paid) return succeed(id, `${booked}，体验费已收到`);
    if (orderStatus && orderStatus !== ORDER.unpaid) {
      return void showAlert('预约已取消', FEE_ORDER_CLOSED, [{ text: '重新预约' }, toDetail(id)]);
    }
    void showAlert(orderStatus ? '预约已保留，体验费还没收到' : '预约已保留，体验费待确认', HELD_UNPAID, [
      { text: '继续收款', onPress: () => setPaying({ id, paid: false }) },
      // The back key must leave the form too, or sending it again would book a second place.
      { ...toDetail(id), style: 'cancel' },
    ]);
  }

  function closeCode() {
    if (!paying) return;
    // Read before the state is cleared, since the steps below still need the id and the flag.
    const { id, paid } = paying;
    setPaying(null);
    if (paid) return afterCode(id, ORDER.paid);
    // The money may have come since the sheet last asked.
    void run({
      request: () => trialsApi.trialCashier(id),
      onDone: ({ order }) => afterCode(id, order?.status),
      onError: () => afterCode(id, undefined),
    });
  }

  return {
    busy,
    submit,
    payingId: paying?.id,
    // If the code is already closed, `held` is null and stays so. A late payment signal does not
    // open it again.
    markPaid: () => setPaying((held) => held && { ...held, paid: true }),
    closeCode,
  };
}
