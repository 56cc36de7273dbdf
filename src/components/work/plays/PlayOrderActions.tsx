/*
 * Offers the actions that one enrollment allows at the moment: paying, signing, transferring,
 * cancelling, refunding or leaving the waitlist. `playOrderActions` decides which of them appear,
 * from the row, the plan and the viewer's rights. Apart from the two payment buttons, which open a
 * share sheet or another page, each goes through `act`, which checks, asks, sends and reports. One
 * shared `useAction` runs them, so while one is busy the other buttons are disabled.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { Button, colors, ErrorLine, spacing, TextField, textStyles, type ButtonProps } from '@/components/ui';
import { InviteShareSheet } from '@/components/work/home/InviteShareSheet';
import { FilterRow, Hint } from '@/components/work/kit';
import { SignButton } from '@/components/work/plans/SignButton';
import { useAction } from '@/lib/load/useAction';
import { useReport } from '@/lib/load/useReport';
import { usePaneNav } from '@/lib/navigation/pane';
import type { InviteContent } from '@/lib/work/home/invite';
import { SIGN } from '@/lib/work/plans/types';
import { playPayRoute } from '@/lib/work/plays/links';
import { playRemarkError } from '@/lib/work/plays/logs';
import {
  LONGEST_WAITLIST_REMARK,
  playOrderQuestion,
  sendPlayOrderAction,
  type PlayOrderAction,
} from '@/lib/work/plays/orderActions';
import { isOnOffer, isPaid, playOrderActions } from '@/lib/work/plays/rules';
import { payLinkContent } from '@/lib/work/plays/sharing';
import type { PlayEnrollment, PlayPlan } from '@/lib/work/plays/types';
import { usePlayRights } from '@/lib/work/plays/usePlay';

/**
 * `name` is the action that is sent and compared with `running`, while `answer` is what the sign
 * button is drawn for.
 */
const ANSWERS = [
  { name: 'signed', answer: SIGN.present, label: '签到' },
  { name: 'absent', answer: SIGN.absent, label: '未到' },
  { name: 'leave', answer: SIGN.excused, label: '请假' },
] as const;

interface PlayOrderActionsProps {
  plan: PlayPlan;
  row: PlayEnrollment;
  onChanged: () => unknown;
}

export function PlayOrderActions({ plan, row, onChanged }: PlayOrderActionsProps) {
  const nav = usePaneNav();
  const offered = playOrderActions(row, plan, usePlayRights());
  const { busy, running, run } = useAction();
  // Filled in from the start, so a refund can be requested without typing; a reason of spaces
  // alone disables its button.
  const [reason, setReason] = useState('取消约球报名');
  const [remark, setRemark] = useState('');
  const error = useReport([row.id]);
  const [done, setDone] = useState('');
  const [invite, setInvite] = useState<InviteContent | null>(null);

  function act(name: PlayOrderAction) {
    // Only leaving the waitlist is checked here. For other actions this is false, and the next
    // line turns that into an empty message.
    const fault = name === 'waitlist' && playRemarkError(remark, LONGEST_WAITLIST_REMARK);
    error.say(fault || '');
    // Both messages are cleared before a new attempt, so an earlier success does not stand beside
    // a new error.
    setDone('');
    if (fault) return;
    void run({
      name,
      confirm: playOrderQuestion(name, row, plan),
      // A refund sends the reason; every other action passes the waitlist remark, which is empty
      // unless something was typed.
      request: () => sendPlayOrderAction(name, row, name === 'refund' ? reason : remark),
      onDone(outcome) {
        // The outcome is stored before the reload, as the reloaded row may no longer offer the
        // action that was just done.
        setDone(outcome);
        return onChanged();
      },
      onError: (failure) => error.fail(failure, '操作失败，请刷新后重试'),
    });
  }

  // Spread first on each button, so later props win: the pay button's `primary` replaces
  // `outline`.
  const look = { variant: 'outline', size: 'sm', disabled: busy, style: styles.button } as const;
  // `more` comes last and can override anything, including `disabled`. That is why the refund
  // button has to repeat `busy` in its own condition.
  const button = (name: PlayOrderAction, title: string, more?: Partial<ButtonProps>) => (
    <Button {...look} title={title} loading={running === name} onPress={() => act(name)} {...more} />
  );
  // The 0 stands in for a row without an order, and only the two payment buttons use it.
  const orderId = row.orderId ?? 0;

  // Nothing is drawn only when there is also nothing to report. If cancelling was the one action
  // offered and the reloaded row offers none, `done` still holds the outcome and keeps it on
  // screen.
  if (!Object.values(offered).includes(true) && !isOnOffer(row) && !done && !error.text) {
    return null;
  }
  return (
    <View style={styles.actions}>
      {isOnOffer(row) && <Hint>该名额正在等待转让；要取消报名请先取消转让。</Hint>}
      {offered.pay && (
        <FilterRow>
          <Button {...look} title="转发付款链接" onPress={() => setInvite(payLinkContent(plan, orderId))} />
          <Button
            {...look}
            title="支付"
            variant="primary"
            onPress={() => nav.push(playPayRoute(orderId, plan.playTypeId))}
          />
        </FilterRow>
      )}
      {offered.sign && (
        <FilterRow>
          {ANSWERS.map(({ name, answer, label }) => (
            <SignButton
              key={name}
              answer={answer}
              label={label}
              busy={running === name}
              disabled={busy}
              onPress={() => act(name)}
              style={styles.button}
            />
          ))}
        </FilterRow>
      )}
      {(offered.transfer || offered.cancelTransfer || offered.cancel) && (
        <FilterRow>
          {offered.transfer && button('transfer', '转让名额')}
          {offered.cancelTransfer && button('cancelTransfer', '取消转让')}
          {offered.cancel && button('cancel', isPaid(row) ? '取消订单（退回会员卡）' : '取消订单')}
        </FilterRow>
      )}
      {offered.refundHint && <Hint>已付款报名需先申请退款，退款完成后取消报名。</Hint>}
      {offered.refund && (
        <>
          <TextField
            label="退款原因"
            maxLength={500}
            editable={!busy}
            value={reason}
            onChangeText={setReason}
          />
          <FilterRow>{button('refund', '申请退款', { disabled: busy || !reason.trim() })}</FilterRow>
        </>
      )}
      {offered.cancelWaitlist && (
        <>
          <TextField
            label="备注 *"
            placeholder="请输入备注"
            maxLength={LONGEST_WAITLIST_REMARK}
            editable={!busy}
            value={remark}
            onChangeText={setRemark}
          />
          <FilterRow>{button('waitlist', '取消候补')}</FilterRow>
        </>
      )}
      <ErrorLine text={error.text} />
      {!!done && (
        <Text selectable role="status" style={styles.done}>
          {done}
        </Text>
      )}
      <InviteShareSheet content={invite} onClose={() => setInvite(null)} />
    </View>
  );
}

const styles = StyleSheet.create({
  actions: { gap: spacing.sm, marginTop: spacing.sm },
  button: { flexGrow: 1 },
  done: { ...textStyles.detail, color: colors.teal },
});
