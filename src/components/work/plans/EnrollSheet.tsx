import { router } from 'expo-router';
import { useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import {
  Button,
  Chip,
  colors,
  Icon,
  IconButton,
  radius,
  RetryLine,
  Sheet,
  showAlert,
  spacing,
  TextField,
  textStyles,
  tintBg,
} from '@/components/ui';
import { FieldLabel, FilterRow, Hint, PickRow, shortYuan } from '@/components/work/kit';
import { MemberPicker } from '@/components/work/members/MemberPicker';
import { joined } from '@/lib/format/text';
import { timeSpanText } from '@/lib/format/time';
import { useAction } from '@/lib/load/useAction';
import { useLoad, type Load } from '@/lib/load/useLoad';
import { orderPayPath } from '@/lib/work/checkout/rules';
import * as coachApi from '@/lib/work/facades/coachApi';
import type { MemberOption } from '@/lib/work/members/types';
import { plansChanged, type EnrollResult } from '@/lib/work/plans/api';
import {
  chargedText,
  enrollBody,
  enrollTerms,
  MOST_SEATS,
  NEW_ENROLLMENT,
  seatsHint,
  submitTitle,
  waitlistDeadlineText,
  type EnrollDraft,
  type EnrollTerms,
} from '@/lib/work/plans/enrollForm';
import { SCHEDULE_STATUS } from '@/lib/work/plans/labels';
import { cardWorthText } from '@/lib/work/plans/rules';
import { sendEnrollment } from '@/lib/work/plans/sending';
import type { PaymentCard, TeachingPlan } from '@/lib/work/plans/types';

interface EnrollSheetProps {
  schedule: TeachingPlan;
  visible: boolean;
  onClose: () => void;
  /** After every submission that succeeded. The caller hides the sheet. */
  onDone: () => void;
}

interface PartProps {
  terms: EnrollTerms;
  change: (changes: Partial<EnrollDraft>) => void;
}

const NO_CARD = '该会员没有可用于本课程的培训卡 / 通用卡';

export function EnrollSheet(props: EnrollSheetProps) {
  return props.visible && <OpenSheet {...props} />;
}

function OpenSheet({ schedule, onClose, onDone }: EnrollSheetProps) {
  const { stadiumId, courseId } = schedule;
  const [member, setMember] = useState<MemberOption | null>(null);
  const [picking, setPicking] = useState(false);
  const [draft, setDraft] = useState(NEW_ENROLLMENT);
  const change = (changes: Partial<EnrollDraft>) => setDraft({ ...draft, ...changes });

  const cards = useLoad(
    () => coachApi.paymentCards({ memberId: member?.id ?? 0, stadiumId, courseId }),
    [member, stadiumId, courseId],
    {
      enabled: !!member,
      fallbackError: '会员卡加载失败',
    },
  );
  const terms = enrollTerms(schedule, draft, cards.data);
  const action = useAction();

  function pick(picked: MemberOption) {
    setMember(picked);
    change({ payChoice: null, cardId: null, pickedAt: Date.now() });
    setPicking(false);
  }

  function finish({ waitlist, waitlistDeadline, paid, orderId }: EnrollResult) {
    onDone();
    if (waitlist) {
      const until = waitlistDeadlineText(waitlistDeadline);
      void showAlert(
        '已进入候补',
        `课程已满，会员已进入候补队列。现在不扣费，有名额时自动用所选会员卡扣课，不用再手动收款。${until}`,
      );
    } else if (paid) void showAlert('报名成功', chargedText(terms.seats));
    else if (orderId) router.push(orderPayPath('schedule', orderId));
    else void showAlert('报名成功');
  }

  function submit() {
    if (!member) return;
    if (terms.payMethod === 'card' && !terms.card) {
      const why = cards.data
        ? '该会员没有可用的培训卡 / 通用卡，可改用其他方式生成待支付订单'
        : '会员卡还没有加载出来，请稍候或重试';
      return showAlert('请选择支付会员卡', why);
    }
    return action.run({
      request: () => sendEnrollment(schedule.id, enrollBody(member.id, terms, draft.remark)),
      announces: plansChanged,
      onDone: finish,
      onError: terms.waitlist ? '未能加入候补' : '报名失败',
    });
  }

  return (
    <>
      <Sheet
        visible
        placement="center"
        title={terms.waitlist ? '候补报名' : '添加报名'}
        maxHeightRatio={0.9}
        onClose={() => action.busy || onClose()}
        footer={
          <Button
            fullWidth
            title={submitTitle(terms)}
            loading={action.busy}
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
            disabled={action.busy}
            onPress={() => setPicking(true)}
          />
          {member && (
            <>
              <FieldLabel text={terms.waitlist ? '排到名额后自动扣费的会员卡（必选）' : '收款方式'} />
              {!terms.waitlist && <PayChoice terms={terms} change={change} />}
              {terms.payMethod === 'card' ? (
                <Cards cards={cards} terms={terms} change={change} />
              ) : (
                <Hint lines={0}>
                  {`点「提交，去收款」生成待支付订单并进入支付详情：立减 / 折扣 / 优惠券、联合支付、线下方式都在那一页选；应收 ¥${shortYuan(schedule.price)}（会员优惠以下单为准）。`}
                </Hint>
              )}
              {terms.waitlist && <Cutoffs terms={terms} change={change} />}
              <TextField
                label="订单备注"
                placeholder="选填，报名详情里会显示"
                maxLength={255}
                editable={!action.busy}
                value={draft.remark}
                onChangeText={(remark) => change({ remark })}
              />
              {!terms.singleSeat && <Seats terms={terms} change={change} />}
            </>
          )}
        </View>
      </Sheet>
      <MemberPicker
        transaction
        visible={picking}
        stadiumId={stadiumId}
        onPick={pick}
        onClose={() => setPicking(false)}
      />
    </>
  );
}

function PlanSummary({ plan, remaining }: { plan: TeachingPlan; remaining: number }) {
  const lines = [
    `开课场地：${plan.spaceName || '未排场地'}`,
    `开课时间：${plan.date} ${timeSpanText(plan.startMin, plan.endMin)}`,
    `价格：¥${shortYuan(plan.price)} · 体验价格：¥${shortYuan(plan.experiencePrice)}`,
    `状态：${SCHEDULE_STATUS[plan.status]?.text ?? '—'}`,
  ];
  return (
    <View style={styles.summary}>
      <Text style={textStyles.label}>{seatsHint(plan, remaining)}</Text>
      {lines.map((line) => (
        <Text key={line} style={textStyles.captionMuted}>
          {line}
        </Text>
      ))}
    </View>
  );
}

function PayChoice({ terms: { payMethod }, change }: PartProps) {
  return (
    <FilterRow>
      <Chip
        label="会员卡立即扣费"
        selected={payMethod === 'card'}
        onPress={() => change({ payChoice: 'card' })}
      />
      <Chip
        label="其他方式（待支付订单）"
        selected={payMethod === 'cash'}
        onPress={() => change({ payChoice: 'cash', seats: 1 })}
      />
    </FilterRow>
  );
}

function Cards({ cards, terms, change }: PartProps & { cards: Load<PaymentCard[]> }) {
  if (cards.error) return <RetryLine error={cards.error} onRetry={cards.reload} />;
  if (!cards.data) return <Hint>加载会员卡…</Hint>;
  if (cards.data.length === 0) {
    return (
      <Hint tone="warn" lines={0}>
        {terms.waitlist
          ? `${NO_CARD}，不能候补。候补需要先选择一张可用的会员卡，排到名额后自动扣卡；请先为会员办卡或充值。`
          : NO_CARD}
      </Hint>
    );
  }
  return cards.data.map((card) => (
    <Pressable
      key={card.id}
      role="radio"
      aria-checked={card === terms.card}
      onPress={() => change({ cardId: card.id, ...(card.singleSeatPerSchedule && { seats: 1 }) })}
      style={[styles.card, card === terms.card && styles.chosenCard]}
    >
      <View style={styles.fill}>
        <Text style={textStyles.label}>{card.name}</Text>
        <Text style={textStyles.captionMuted}>
          {joined([cardWorthText(card), card.singleSeatPerSchedule && '每节限一个名额'])}
        </Text>
      </View>
      {card === terms.card && <Icon name="checkmark-circle" color={colors.primary} />}
    </Pressable>
  ));
}

function Cutoffs({ terms: { cutoffs, cutoff, card }, change }: PartProps) {
  return (
    <>
      <FieldLabel text="候补承接截止" />
      {cutoffs.length > 0 && (
        <FilterRow>
          {cutoffs.map(({ minutes, label }) => (
            <Chip
              key={minutes}
              label={label}
              selected={minutes === cutoff}
              onPress={() => change({ cutoff: minutes })}
            />
          ))}
        </FilterRow>
      )}
      <Hint lines={0}>
        {cutoffs.length > 0
          ? '过了这个时间，正式学员再释放的名额不会自动分给这位候补，也不会自动扣课时。'
          : '距开课已不足 30 分钟，来不及再设承接截止：有名额时仍按排队顺序递补，直到开课。'}
        {card && '\n排到名额后将自动从这张卡扣除，候补期间不扣费。'}
      </Hint>
    </>
  );
}

function Seats({ terms: { seats }, change }: PartProps) {
  return (
    <View style={styles.seats}>
      <View style={styles.fill}>
        <FieldLabel text="报名名额" />
      </View>
      <IconButton
        icon="remove"
        label="减少名额"
        size={18}
        disabled={seats <= 1}
        onPress={() => change({ seats: seats - 1 })}
        style={styles.step}
      />
      <Text style={styles.count}>{seats}</Text>
      <IconButton
        icon="add"
        label="增加名额"
        size={18}
        disabled={seats >= MOST_SEATS}
        onPress={() => change({ seats: seats + 1 })}
        style={styles.step}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  body: { gap: 10 },
  fill: { flex: 1, gap: 2 },
  summary: { gap: spacing.xs, padding: spacing.md, borderRadius: radius.md, backgroundColor: colors.bg },
  notice: {
    ...textStyles.captionMuted,
    lineHeight: 18,
    padding: 10,
    borderRadius: radius.md,
    backgroundColor: tintBg(colors.amber),
  },
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: spacing.md,
    paddingVertical: spacing.sm,
    borderWidth: 1,
    borderColor: colors.borderStrong,
    borderRadius: radius.md,
  },
  chosenCard: { borderColor: colors.primary, backgroundColor: colors.primarySoft },
  seats: { flexDirection: 'row', alignItems: 'center', gap: spacing.xs },
  step: { width: 32, height: 32, borderRadius: radius.pill, backgroundColor: colors.surfaceAlt },
  count: { ...textStyles.title, minWidth: 32, textAlign: 'center' },
});
