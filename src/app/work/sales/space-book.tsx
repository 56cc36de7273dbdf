/*
 * Books the court slots selected on the grid for one member, either for a single day or as a batch
 * over several. WithSelection hands the selection to the form, which collects member, remark,
 * batch and way of paying. Submitting checks the form, freezes it into a draft and sends it. What
 * follows depends on the booking that comes back: the payment page, the member's orders or the
 * grid. Rights to book, to collect and to take payment on arrival each change a different part of
 * this.
 */
import { router } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { Button, Card, showAlert, spacing, textStyles, Toggle } from '@/components/ui';
import { OrderRemarkRow } from '@/components/work/checkout/OrderRemarkRow';
import { BatchPayment } from '@/components/work/courts/BatchPayment';
import { formStyles } from '@/components/work/courts/formStyles';
import { SpaceBatchFields } from '@/components/work/courts/SpaceBatchFields';
import { SpaceFormLabel } from '@/components/work/courts/SpaceFormLabel';
import { SpaceSlotDetailList } from '@/components/work/courts/SpaceSlotDetailList';
import { backToGrid, WithSelection } from '@/components/work/courts/WithSelection';
import { Divider, Hint, PickRow, WorkScreen } from '@/components/work/kit';
import { MemberPicker } from '@/components/work/members/MemberPicker';
import { useAction } from '@/lib/load/useAction';
import { useStateOf } from '@/lib/load/useStateOf';
import { useReplacements } from '@/lib/load/useReplacements';
import { orderPayPath } from '@/lib/work/checkout/rules';
import { spaceActions } from '@/lib/work/core/permissions';
import { bookError, emptyBatch } from '@/lib/work/courts/batch';
import { bookingEnd, memberText, sendBooking, type BookingDraft } from '@/lib/work/courts/bookingForm';
import { memberOrdersHref } from '@/lib/work/courts/links';
import { REMARK_MAX } from '@/lib/work/courts/orderTexts';
import { clearSpaceSelection, priceOfAll, type SpaceSelection } from '@/lib/work/courts/selection';
import type { SpaceBooking } from '@/lib/work/courts/types';
import { useBatchPay } from '@/lib/work/courts/useBatchPay';
import { formatCents } from '@/lib/work/kit/money';
import type { MemberOption } from '@/lib/work/members/types';
import { useWorkStore } from '@/lib/workSession/workStore';

const TITLE = '场地预定';

/**
 * The form is mounted through a function of the selection, so all of its hooks can count on having
 * one.
 */
export default function SpaceBookScreen() {
  return (
    <WithSelection title={TITLE} advice="回到场地资源页，点选要预定的时段后再点「预定选中」">
      {(selection) => <BookingForm selection={selection} />}
    </WithSelection>
  );
}

function BookingForm({ selection }: { selection: SpaceSelection }) {
  const rights = spaceActions(useWorkStore((s) => s.access));
  const [member, setMember] = useState<MemberOption | null>(null);
  const [picking, setPicking] = useState(false);
  // Plain state, so the batch settings stay when another member is picked. Arrival and remark
  // below are instead tied to the value made from the member's id.
  const [batch, setBatch] = useState(emptyBatch);
  const replacements = useReplacements(member?.id);
  const [arrival, setArrival] = useStateOf(replacements, false);
  const [remark, setRemark] = useStateOf(replacements, '');
  // Set once a booking has gone through, and not taken back. It keeps the button disabled after
  // busy has ended, while an alert is open or the next screen is coming, so the same slots are not
  // sent twice.
  const [finished, setFinished] = useState(false);
  const pay = useBatchPay(selection, batch, member?.id);
  const { busy, run } = useAction();
  // The switch alone is not enough: if the right is withdrawn after it was turned on, the switch
  // disappears and this becomes false, whatever the state still says.
  const arrivalPay = arrival && rights.arrival;
  // The price of the selected slots for one day. For a batch it is labelled as the daily total,
  // and the quote line from useBatchPay stands below it.
  const dayTotal = formatCents(priceOfAll(selection.slots));

  // Returns the title and message for an alert, or null when the form may be sent. The order
  // matters: the right to book comes first, then the form's fields, and the card last, as its
  // checks mean little before a member is chosen.
  function firstFault(): [title: string, message?: string] | null {
    if (!rights.book) return ['没有订场权限', '请联系管理员为当前工作端授权订场下单'];
    const fault = bookError({ memberId: member?.id, slotCount: selection.slots.length, batch });
    if (fault) return [fault];
    // A card is demanded here only for a batch paid by card. A single booking chooses its payment
    // on the page that follows.
    if (!batch.multiple || !pay.byCard) return null;
    // Loading and failure come before the missing card, because cardId may be empty merely since
    // the cards have not arrived. Otherwise a slow connection would be reported as a member
    // without a usable card.
    if (pay.cardsLoading) return ['会员卡加载中，请稍候'];
    if (pay.cardsError) return ['会员卡加载失败', pay.cardsError];
    return pay.cardId ? null : ['请选择支付会员卡', '该会员没有可用于当前门店订场的场地卡 / 通用卡'];
  }

  function finish(booking: SpaceBooking, draft: BookingDraft) {
    setFinished(true);
    // The slots are taken now, so the shared selection is emptied before leaving; the grid would
    // otherwise still show them as picked.
    clearSpaceSelection();
    const end = bookingEnd(booking, draft, rights.collect);
    // An end with a payOrderId is one still to be paid in the app. The other kind carries a title
    // and message for the alert below. Replacing the route keeps the finished form from being
    // reached again by going back.
    if ('payOrderId' in end) {
      return router.replace(orderPayPath('space', end.payOrderId, { batch: draft.batch.multiple }));
    }
    // Kept in a variable because the answer is recognised by identity: the alert resolves with the
    // pressed button, and an equal object written out twice would not match. Any other answer
    // leads back to the grid.
    const toRecords = { text: '去订场记录收款' };
    void showAlert(
      end.title,
      end.message,
      end.toCollect ? [{ text: '回到场地资源' }, toRecords] : [{ text: '好' }],
    ).then((pressed) =>
      pressed === toRecords ? router.replace(memberOrdersHref(draft.memberId)) : backToGrid(),
    );
  }

  function submit() {
    const fault = firstFault();
    if (fault) return void showAlert(...fault);
    // Built once, so the request, the check for an unpaid order and the closing step all work from
    // the same values, even if the form is rendered again while the request runs.
    const draft = { memberId: member?.id ?? 0, batch, cardId: pay.cardId, arrivalPay, remark };
    void run({
      request: () => sendBooking(selection, draft),
      onDone: (booking) => finish(booking, draft),
      // Asks bookingEnd the same question as finish does, with the same draft and rights, so both
      // agree on whether a payment is still open.
      isUnpaid: (booking) => 'payOrderId' in bookingEnd(booking, draft, rights.collect),
      onError: '预定失败',
    });
  }

  function pickMember(picked: MemberOption) {
    setMember(picked);
    setPicking(false);
  }

  return (
    <WorkScreen
      title={TITLE}
      footer={
        <Button
          title="确定"
          fullWidth
          loading={busy}
          disabled={finished || pay.quoteFailed}
          onPress={submit}
        />
      }
    >
      <View style={formStyles.field}>
        <SpaceFormLabel text="预定信息" />
        <Card style={formStyles.card}>
          <PickRow
            label="会员"
            required
            accessibilityLabel="选择会员"
            placeholder="按手机号 / 姓名搜索，可直接建档"
            value={member ? memberText(member) : ''}
            disabled={busy}
            onPress={() => setPicking(true)}
          />
          <Divider />
          <OrderRemarkRow
            placeholder="选填，订单详情里会显示"
            maxLength={REMARK_MAX}
            editable={!busy}
            value={remark}
            onChangeText={setRemark}
          />
        </Card>
      </View>
      <SpaceBatchFields kind="book" day={selection.day} value={batch} onChange={setBatch} disabled={busy} />
      <SpaceSlotDetailList selection={selection} dated={!batch.multiple} />
      <Card style={formStyles.box}>
        <Text style={textStyles.captionFaint}>{selection.stadiumName}</Text>
        <Text style={textStyles.captionFaint}>
          <Text style={textStyles.title}>{`${batch.multiple ? '单日合计' : '合计'} ${dayTotal}`}</Text>
          {!batch.multiple && '（会员优惠以下单为准）'}
        </Text>
        {batch.multiple && (
          <Text style={pay.quoteFailed ? textStyles.error : textStyles.detailMuted}>{pay.quoteLine}</Text>
        )}
      </Card>
      {!batch.multiple && rights.arrival && (
        <Card style={[formStyles.box, formStyles.row]}>
          <View style={styles.arrival}>
            <Text style={textStyles.label}>到店支付</Text>
            <Hint>先占住场地，客户到店再收款；打开后点「确定」不进支付页</Hint>
          </View>
          <Toggle label="到店支付" value={arrival} onChange={setArrival} disabled={busy} />
        </Card>
      )}
      {!batch.multiple && !arrivalPay && (
        <Hint>点「确定」生成订单并进入支付详情：优惠、会员卡、联合支付都在那一页选。</Hint>
      )}
      {batch.multiple && member && <BatchPayment pay={pay} disabled={busy} />}
      <MemberPicker
        transaction
        visible={picking}
        stadiumId={selection.stadiumId}
        onClose={() => setPicking(false)}
        onPick={pickMember}
      />
    </WorkScreen>
  );
}

/**
 * Lets the explanation fill the row and wrap, leaving the toggle its own width at the end.
 */
const styles = StyleSheet.create({
  arrival: { flex: 1, gap: spacing.xs },
});
