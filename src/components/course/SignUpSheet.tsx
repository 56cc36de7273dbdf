import { router } from 'expo-router';
import { useState } from 'react';
import { Pressable, StyleSheet, Text, View, ActivityIndicator } from 'react-native';

import { BookingNoticeSheet } from '@/components/booking/BookingNoticeSheet';
import {
  Agreement,
  AgreementDocument,
  Button,
  CheckRow,
  Chip,
  colors,
  InfoLine,
  PhoneField,
  PillWrap,
  radius,
  Sheet,
  spacing,
  TextField,
  textStyles,
  tintBg,
} from '@/components/ui';
import { waitlistCardBalanceText } from '@/lib/booking/waitlist';
import { lessonPriceText, type LessonView } from '@/lib/course/lessonView';
import type { LessonSignUp } from '@/lib/course/useLessonSignUp';
import { joined } from '@/lib/format/text';
import { REFUND_TERMS } from '@/lib/orders/labels';

import { PriceBlock } from './PriceBlock';

interface SignUpSheetProps {
  form: LessonSignUp;
  lesson: LessonView;
  stadiumId: number;
}

function paymentHint({ cutoffPassed, cardState }: LessonSignUp, { waitlistMode, price }: LessonView): string {
  if (cutoffPassed) return '距开课已不足 1 小时，候补已截止，无法再加入候补。';
  if (!waitlistMode) return price === 0 ? '' : '下单后可在支付页用会员卡（课时卡/储值卡）抵扣或微信支付';
  if (cardState === 'none') return '候补需要先选择一张可用的会员卡，排到名额后自动扣卡。';
  return `${cardState === 'ready' ? '' : '请先选择一张会员卡。'}排到名额后将自动从这张卡扣除，候补期间不扣费。超过候补截止仍未排到将自动结束候补，避免临近开课才候补上来不及上课`;
}

export function SignUpSheet({ form, lesson, stadiumId }: SignUpSheetProps) {
  const { draft, change } = form;
  const [readingRules, setReadingRules] = useState(false);
  const hint = paymentHint(form, lesson);
  const footer = (
    <View style={styles.row}>
      <PriceBlock above="合计" price={lessonPriceText(lesson)} />
      <Button
        title={lesson.waitlistMode ? '加入候补' : '确认下单'}
        disabled={!form.ready}
        loading={form.submitting}
        onPress={form.confirm}
        style={styles.confirm}
      />
    </View>
  );

  return (
    <Sheet
      placement="center"
      title="确认订单"
      maxHeightRatio={0.78}
      visible={form.visible}
      onClose={form.close}
      footer={footer}
    >
      <View style={styles.body}>
        <View style={styles.head}>
          <Text style={textStyles.title}>{lesson.title}</Text>
          {!!lesson.coachName && (
            <Text style={textStyles.detailMuted}>{`授课教练 · ${lesson.coachName}`}</Text>
          )}
          <InfoLine icon="calendar-outline" text={lesson.whenText} />
          <InfoLine icon="location-outline" text={lesson.venueName} />
        </View>
        <TextField
          label="联系人"
          placeholder="报名人姓名"
          maxLength={20}
          value={draft.name}
          onChangeText={(name) => change({ name })}
        />
        <PhoneField
          label="手机号"
          placeholder="便于教练联系"
          value={draft.phone}
          onChangeText={(phone) => change({ phone })}
        />
        {lesson.waitlistMode && !form.cutoffPassed && (
          <>
            <Text style={textStyles.label}>候补截止</Text>
            <PillWrap>
              {form.cutoffOptions.map((hours) => (
                <Chip
                  key={hours}
                  size="sm"
                  label={`开课前${hours}小时`}
                  selected={hours === form.cutoffHours}
                  onPress={() => change({ cutoffHours: hours })}
                />
              ))}
            </PillWrap>
            <Text style={textStyles.label}>排到名额后扣哪张会员卡</Text>
            <CardChoice form={form} stadiumId={stadiumId} />
          </>
        )}
        {!!hint && <Text style={styles.hint}>{hint}</Text>}
        <Agreement agreed={draft.agreed} onToggle={() => change({ agreed: !draft.agreed })}>
          <AgreementDocument title="《预订规则》" onPress={() => setReadingRules(true)} />
        </Agreement>
      </View>
      <BookingNoticeSheet
        visible={readingRules}
        title="预订规则"
        data={{ notice: REFUND_TERMS }}
        onClose={() => setReadingRules(false)}
      />
    </Sheet>
  );
}

function CardChoice({ form, stadiumId }: Pick<SignUpSheetProps, 'form' | 'stadiumId'>) {
  const { cards, cardState } = form;
  function openStore() {
    form.close();
    router.push(`/venue/${stadiumId}`);
  }

  if (cardState === 'loading') {
    return (
      <View style={styles.row}>
        <ActivityIndicator color={colors.primary} />
        <Text style={styles.hint}>正在加载你的会员卡…</Text>
      </View>
    );
  }
  if (cardState === 'failed') {
    return (
      <Obstacle text="会员卡没有加载出来，暂时不能加入候补。" link="点这里重试" onPress={form.reloadCards} />
    );
  }
  return (
    <>
      {cards.map((card) => (
        <CheckRow
          key={card.cardId}
          radio
          label={card.cardName}
          hint={joined([
            waitlistCardBalanceText(card),
            !card.usable && joined(['不能用于这节课', card.reason], '：'),
          ])}
          checked={card.cardId === form.draft.cardId}
          disabled={!card.usable}
          onPress={() => form.change({ cardId: card.cardId })}
        />
      ))}
      {cardState === 'none' && (
        <Obstacle
          text={
            cards.length === 0
              ? '你在这家门店还没有可用于这节课的会员卡，暂时不能加入候补。购买会员卡后再来候补。'
              : '你的会员卡目前都不够支付这节课，暂时不能加入候补。充值或购买会员卡后再来候补。'
          }
          link="去门店页购买会员卡"
          onPress={openStore}
        />
      )}
    </>
  );
}

function Obstacle({ text, link, onPress }: { text: string; link: string; onPress: () => void }) {
  return (
    <Pressable role="button" onPress={onPress} style={styles.obstacle}>
      <Text style={styles.hint}>{text}</Text>
      <Text style={textStyles.link}>{link}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  body: { gap: spacing.md },
  head: { gap: spacing.xs },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  hint: { ...textStyles.captionMuted, lineHeight: 18 },
  confirm: { minWidth: 132 },
  obstacle: {
    gap: spacing.xs,
    padding: spacing.md,
    borderRadius: radius.md,
    backgroundColor: tintBg(colors.amber),
  },
});
