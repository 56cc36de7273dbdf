/*
 * Enrolls a member in a plan, or queues them for it when terms.waitlist is set. The useEnroll hook
 * supplies the member, cards, terms and remark, and each edit goes back to it through change or
 * pick; the only state held here is whether the member picker is open. The fields below the member
 * row appear once somebody is picked, and submit comes last. A waitlist entry has no payment
 * choice, but adds the cutoffs and needs a card.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { Button, colors, radius, Sheet, TextField, textStyles, tintBg } from '@/components/ui';
import { FieldLabel, Hint, PickRow } from '@/components/work/kit';
import { MemberPicker } from '@/components/work/members/MemberPicker';
import { joined } from '@/lib/format/text';
import { formatCents } from '@/lib/work/kit/money';
import { submitTitle } from '@/lib/work/plans/enrollForm';
import type { TeachingPlan } from '@/lib/work/plans/types';
import { useEnroll } from '@/lib/work/plans/useEnroll';

import { CardChoice, Cutoffs, PayChoice, PlanSummary, Seats } from './enrollCards';

interface EnrollSheetProps {
  /**
   * Its price is in cents, as formatCents expects, and its stadiumId is handed to the member
   * picker.
   */
  schedule: TeachingPlan;
  visible: boolean;
  onClose: () => void;
  /** After every submission that was made, or may have been. The caller hides the sheet. */
  onDone: () => void;
}

/**
 * Mounted only while visible, so local state such as an open picker does not carry over to the
 * next opening.
 */
export function EnrollSheet(props: EnrollSheetProps) {
  return props.visible && <OpenSheet {...props} />;
}

function OpenSheet({ schedule, onClose, onDone }: EnrollSheetProps) {
  // The hook receives onDone, so the footer button only calls submit and does not report the end
  // itself.
  const { member, pick, cards, terms, remark, change, busy, submit } = useEnroll(schedule, onDone);
  const [picking, setPicking] = useState(false);

  // The button needs a member, and on the waitlist a card too, because the place is charged to
  // that card once it comes up. The picker is a sibling of the sheet, so the form stays mounted
  // beneath it and keeps what was entered.
  return (
    <>
      <Sheet
        visible
        placement="center"
        title={terms.waitlist ? '候补报名' : '添加报名'}
        maxHeightRatio={0.9}
        sending={busy}
        onClose={onClose}
        footer={
          <Button
            fullWidth
            title={submitTitle(terms)}
            loading={busy}
            disabled={!member || (terms.waitlist && !terms.card)}
            onPress={submit}
          />
        }
      >
        <View style={styles.body}>
          <PlanSummary plan={schedule} remaining={terms.remaining} />
          {terms.waitlist && (
            <Text style={styles.notice}>
              课程已满，本次为候补报名：需要先选一张会员卡，现在不占名额、不扣费；有正式学员退出或转让名额时按排队顺序递补，排到名额后将自动从这张卡扣除。
            </Text>
          )}
          <PickRow
            required
            label="会员"
            accessibilityLabel="选择会员"
            placeholder="按手机号 / 姓名搜索，可直接建档"
            value={member ? joined([member.realName || member.nickname, member.phone]) : ''}
            disabled={busy}
            onPress={() => setPicking(true)}
          />
          {member && (
            <>
              <FieldLabel text={terms.waitlist ? '排到名额后自动扣费的会员卡（必选）' : '收款方式'} />
              {!terms.waitlist && <PayChoice terms={terms} change={change} />}
              {terms.payMethod === 'card' ? (
                <CardChoice cards={cards} terms={terms} change={change} />
              ) : (
                <Hint lines={0}>
                  {`点「提交，去收款」生成待支付订单并进入支付详情：立减 / 折扣 / 优惠券、联合支付、线下方式都在那一页选；应收 ${formatCents(schedule.price)}（会员优惠以下单为准）。`}
                </Hint>
              )}
              {terms.waitlist && <Cutoffs terms={terms} change={change} />}
              <TextField
                label="订单备注"
                placeholder="选填，报名详情里会显示"
                maxLength={255}
                editable={!busy}
                value={remark}
                onChangeText={(typed) => change({ remark: typed })}
              />
              {!terms.singleSeat && <Seats terms={terms} change={change} />}
            </>
          )}
        </View>
      </Sheet>
      <MemberPicker
        transaction
        visible={picking}
        stadiumId={schedule.stadiumId}
        onPick={(picked) => {
          // The choice is handed to the hook before the picker is hidden. Closing the picker
          // without a choice skips this and leaves the earlier member in place.
          pick(picked);
          setPicking(false);
        }}
        onClose={() => setPicking(false)}
      />
    </>
  );
}

const styles = StyleSheet.create({
  body: { gap: 10 },
  notice: {
    ...textStyles.captionMuted,
    lineHeight: 18,
    padding: 10,
    borderRadius: radius.md,
    backgroundColor: tintBg(colors.amber),
  },
});
