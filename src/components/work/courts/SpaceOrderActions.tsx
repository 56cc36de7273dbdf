/*
 * Offers what can be done with a court booking: pay, forward, change, cancel, refund or withdraw a
 * refund request. The user's rights and the booking's state together give the offered actions, and
 * the mode picks between the main panel and the cancel and refund forms. All requests share one
 * action, so a single busy flag holds the buttons back while one runs. After success the mode
 * returns to main, and onDone serves as the reload, so that the parent can bring in the changed
 * booking.
 */
import { router } from 'expo-router';
import { useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { BareInput, Button, Chip, colors, radius, showAlert, spacing, textStyles } from '@/components/ui';
import { Hint } from '@/components/work/kit';
import { useAction } from '@/lib/load/useAction';
import { FREE_CANCEL_HOURS } from '@/lib/orders/labels';
import { orderPayPath } from '@/lib/work/checkout/rules';
import { spaceActions } from '@/lib/work/core/permissions';
import { SPACE_REFUND_REASONS } from '@/lib/work/courts/labels';
import { PENDING_REFUND, type SpacePendingRefund } from '@/lib/work/courts/order';
import {
  offeredActions,
  refundOutcomeText,
  refundReasonText,
  type SpaceActionTarget,
} from '@/lib/work/courts/orderActions';
import { cancelRemarkError, REMARK_MAX } from '@/lib/work/courts/orderTexts';
import * as businessApi from '@/lib/work/facades/businessApi';
import { formatCents } from '@/lib/work/kit/money';
import { useWorkStore } from '@/lib/workSession/workStore';

import { formStyles } from './formStyles';
import { SpaceFormLabel } from './SpaceFormLabel';

/**
 * Asked before a withdrawal, because the request may have come from the member and taking it back
 * keeps the court without a refund.
 */
const WITHDRAW_QUESTION = {
  title: '取消退款申请？',
  message: '这可能是会员自己提交的申请，请先和会员确认。取消后场地保留，不退款。',
  confirmText: '取消申请',
  cancelText: '再想想',
  destructive: true,
};

/**
 * Holds only the states past review; any status not listed here gets the waiting text in
 * RefundUnderWay.
 */
const PROGRESS: Record<number, string> = {
  [PENDING_REFUND.payingBack]: '正在原路退回，完成后订场自动取消',
  [PENDING_REFUND.failed]: '打款没有成功，等财务重试；退回后订场自动取消',
};

interface SpaceOrderActionsProps {
  target: SpaceActionTarget;
  onShare: () => void;
  /** Absent when the booking has no slot from which a change could start. */
  onChange?: () => void;
  onDone: () => Promise<unknown>;
  /** Called before another screen is opened. */
  onLeave?: () => void;
}

export function SpaceOrderActions({ target, onShare, onChange, onDone, onLeave }: SpaceOrderActionsProps) {
  const access = useWorkStore((s) => s.access);
  // The rights are worked out even before access has arrived. The hints about missing rights also
  // test access, so they do not flash up while it loads.
  const rights = spaceActions(access);
  const { busy, run } = useAction();
  // A wish rather than a guarantee: a form is drawn only while its action is still offered. If a
  // reload takes the offer away, the main panel shows again.
  const [mode, setMode] = useState<'main' | 'cancel' | 'refund'>('main');
  const [remark, setRemark] = useState('');
  // The first reason is preselected, so a refund request has one without a tap.
  const [reason, setReason] = useState<string>(SPACE_REFUND_REASONS[0]);
  const [note, setNote] = useState('');
  const { orderId, paymentId, cardName, pendingRefund } = target;
  const offered = offeredActions(target, rights);

  const report = (title: string, message: string) => void showAlert(title, message);
  const backToMain = () => setMode('main');

  // onLeave runs before the push, so that a parent can close what it shows on top.
  function pay() {
    onLeave?.();
    router.push(orderPayPath('space', orderId));
  }

  // The remark starts empty at each visit, whereas the reason and note of the refund form are kept
  // while the component stays mounted.
  function askToCancel() {
    setRemark('');
    setMode('cancel');
  }

  // The remark is checked before anything is sent, and a fault is shown as the alert's title. The
  // request carries the trimmed text.
  function cancel() {
    const fault = cancelRemarkError(remark);
    if (fault) return void showAlert(fault);
    void run({
      request: () => businessApi.cancelSpaceOrder(orderId, remark.trim()),
      // The line about money going back to the card is added only when the booking has a card
      // name.
      onMade: () => report('取消成功', cardName ? '卡扣费用已退回卡内' : ''),
      onDone: backToMain,
      onError: '取消失败',
      reload: onDone,
    });
  }

  // Asks for the whole paid sum, the same one that the button names; no partial amount can be
  // entered. The id is passed in by the form, which is drawn only when there is a payment.
  const refund = (id: number) =>
    run({
      request: () =>
        businessApi.requestRefund(id, { amount: target.paid, reason: refundReasonText(reason, note) }),
      // The outcome gives a title and message pair, since the request may have different results.
      onMade: (outcome) => report(...refundOutcomeText(outcome)),
      onDone: backToMain,
      onError: '提交失败',
      reload: onDone,
    });

  // Has no form of its own: the question goes through the action's confirm step, and the request
  // is sent from there.
  const withdraw = (refundId: number) =>
    run({
      confirm: WITHDRAW_QUESTION,
      request: () => businessApi.withdrawRefund(refundId),
      onMade: () => report('已取消退款申请', '订单仍是已支付，场地保留。'),
      onDone: backToMain,
      onError: '取消退款申请失败',
      reload: onDone,
    });

  // The const assertion keeps the variant as a literal type, so that the spread still fits the
  // button's props.
  const outline = { variant: 'outline', disabled: busy, style: styles.button } as const;
  const textArea = { multiline: true, editable: !busy, style: [formStyles.textArea, styles.input] };

  if (mode === 'cancel' && offered.cancel) {
    return (
      <View style={styles.panel}>
        <Text style={textStyles.title}>确定要取消该订单吗？</Text>
        <Text style={textStyles.detailMuted}>
          {`取消 ${target.memberName || '该会员'} 的这次订场。${cardName ? '卡扣费用会退回卡内。' : ''}`}
        </Text>
        <SpaceFormLabel text="备注" required />
        <BareInput
          aria-label="取消备注"
          placeholder="请输入取消备注"
          maxLength={REMARK_MAX}
          value={remark}
          onChangeText={setRemark}
          {...textArea}
        />
        <View style={styles.buttons}>
          <Button title="再想想" onPress={() => setMode('main')} {...outline} />
          <Button title="确定" loading={busy} onPress={cancel} style={styles.button} />
        </View>
      </View>
    );
  }

  // Without a payment id there is nothing to refund against, so the main panel is drawn even in
  // refund mode.
  if (mode === 'refund' && offered.refund && paymentId) {
    return (
      <View style={styles.panel}>
        <SpaceFormLabel text="退款原因" />
        <Hint lines={0}>
          {`开场前 ${FREE_CANCEL_HOURS} 小时以上的普通取消直接原路退款；${FREE_CANCEL_HOURS} 小时以内或下雨、场地维护、客户投诉需店长审批`}
        </Hint>
        <View style={formStyles.chips}>
          {SPACE_REFUND_REASONS.map((each) => (
            <Chip
              key={each}
              size="sm"
              label={each}
              selected={each === reason}
              disabled={busy}
              onPress={() => setReason(each)}
            />
          ))}
        </View>
        <BareInput
          aria-label="补充说明"
          placeholder="补充说明（选填）"
          value={note}
          onChangeText={setNote}
          {...textArea}
        />
        <View style={styles.buttons}>
          <Button title="返回" variant="outline" disabled={busy} onPress={() => setMode('main')} />
          <Button
            title={`申请退款 ${formatCents(target.paid)} 并取消订场`}
            loading={busy}
            onPress={() => refund(paymentId)}
            style={[styles.button, styles.long]}
          />
        </View>
      </View>
    );
  }

  // The rights and the booking may allow a change while the parent gives no handler; the button
  // needs both.
  const canChange = offered.change && !!onChange;
  return (
    <View style={styles.panel}>
      {offered.pay && (
        <>
          <Text style={styles.due}>{`待支付 ${formatCents(target.due)}`}</Text>
          <View style={styles.buttons}>
            <Button title="转发给客户付款" onPress={onShare} {...outline} />
            <Button title="支付" disabled={busy} onPress={pay} style={styles.button} />
          </View>
          {access && !rights.collect && <Hint>当前工作端没有收款权限，可转发给客户自助付款</Hint>}
        </>
      )}
      {pendingRefund && (
        <RefundUnderWay
          refund={pendingRefund}
          busy={busy}
          onWithdraw={rights.refund ? () => withdraw(pendingRefund.id) : undefined}
        />
      )}
      {(canChange || offered.cancel || offered.refund) && (
        <View style={[styles.buttons, styles.wrapping]}>
          {canChange && <Button title="更换场地 / 时段" onPress={onChange} {...outline} />}
          {offered.cancel && <Button title="取消订单" onPress={askToCancel} {...outline} />}
          {offered.refund && (
            <Button
              title="申请退款取消"
              disabled={busy}
              onPress={() => setMode('refund')}
              style={styles.button}
            />
          )}
        </View>
      )}
      {access && !!offered.note && <Hint>{offered.note}</Hint>}
    </View>
  );
}

interface RefundUnderWayProps {
  refund: SpacePendingRefund;
  busy: boolean;
  /** Absent for whoever may not refund. */
  onWithdraw?: () => void;
}

/**
 * A listed status shows its progress; any other shows the waiting text with the reason in
 * brackets, so 下雨 gives 等待审批（下雨）, and an empty reason adds nothing. Withdrawing is possible only
 * in review and only when the parent passes a handler, since the other states are already with the
 * payout.
 */
function RefundUnderWay({ refund: { amount, status, reason }, busy, onWithdraw }: RefundUnderWayProps) {
  return (
    <View style={styles.refund}>
      <Text style={textStyles.labelBold}>{`退款申请中 ${formatCents(amount)}`}</Text>
      <Text style={textStyles.captionMuted}>
        {PROGRESS[status] ?? `等待审批${reason && `（${reason}）`}，通过后原路退回、订场自动取消`}
      </Text>
      {onWithdraw && status === PENDING_REFUND.inReview && (
        <Pressable role="button" disabled={busy} onPress={() => onWithdraw()} style={styles.withdraw}>
          <Text style={textStyles.error}>{busy ? '处理中…' : '取消退款申请'}</Text>
        </Pressable>
      )}
    </View>
  );
}

/**
 * Buttons start at 126 wide and grow to fill the row. Three of them need 378 plus two gaps, and in
 * a narrower row the wrapping style moves the last one down. The long refund title may shrink
 * instead.
 */
const styles = StyleSheet.create({
  panel: { gap: spacing.sm },
  due: { ...textStyles.title, color: colors.accent },
  buttons: { flexDirection: 'row', gap: spacing.sm },
  wrapping: { flexWrap: 'wrap' },
  button: { flexGrow: 1, flexBasis: 126, paddingHorizontal: spacing.xs },
  long: { flexShrink: 1 },
  input: { backgroundColor: colors.surfaceAlt },
  refund: { gap: 6, padding: spacing.md, borderRadius: radius.sm, backgroundColor: colors.accentSoft },
  withdraw: {
    alignSelf: 'flex-end',
    paddingHorizontal: spacing.md,
    paddingVertical: 6,
    borderWidth: 1,
    borderRadius: radius.sm,
    borderColor: colors.accent,
  },
});
