/*
 * Confirms a booking before it becomes an order. The caddie id and slot ids come from the route,
 * and the slots are read afresh, so what is shown, priced and sent rests on the slots that are
 * both wanted and still open. Submitting goes through one action: a created order replaces this
 * screen, while an empty answer leads to an alert and another read of the slots. The message is
 * the one thing the member edits here.
 */
import { router } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { Amount } from '@/components/caddie/Amount';
import { CaddieCard } from '@/components/caddie/CaddieCard';
import { CaddieNotFound } from '@/components/caddie/CaddieNotFound';
import { InfoRow } from '@/components/caddie/InfoRow';
import { PriceBar } from '@/components/caddie/PriceBar';
import { Section } from '@/components/caddie/Section';
import {
  AppHeader,
  BareInput,
  Button,
  colors,
  LoadFace,
  PillWrap,
  radius,
  Screen,
  showAlert,
  spacing,
  TextPill,
  textStyles,
} from '@/components/ui';
import { getCaddieById } from '@/lib/caddie/catalogue';
import { centToPrice, slotRange } from '@/lib/caddie/labels';
import { feeFor, isOpen } from '@/lib/caddie/rules';
import { createCaddieOrder, listCaddieSlots } from '@/lib/caddie/store';
import type { Caddie } from '@/lib/caddie/types';
import { useAction } from '@/lib/load/useAction';
import { useLoad } from '@/lib/load/useLoad';
import { useScreenParams } from '@/lib/navigation/pane';
import { num, numbers } from '@/lib/read/fields';

/**
 * Resolving the caddie here lets Confirmation run its hooks unconditionally with a caddie that is
 * known to exist.
 */
export default function CaddieBookScreen() {
  // The default lets split run when the parameter is absent. A value of "12,13" is split into "12"
  // and "13" before numbers reads them.
  const { caddieId, slotIds = '' } = useScreenParams();
  const caddie = getCaddieById(num(caddieId));
  if (!caddie) return <CaddieNotFound title="确认预约" icon="clipboard-outline" />;
  return <Confirmation caddie={caddie} wantedIds={numbers(slotIds.split(','))} />;
}

function Confirmation({ caddie, wantedIds }: { caddie: Caddie; wantedIds: number[] }) {
  // The parent builds a new wantedIds array on each render, so the joined text stands in for it as
  // a dependency. Ids 12 and 13 give "12,13" each time, whereas the array itself would look
  // changed.
  const load = useLoad(() => listCaddieSlots(caddie.id), [caddie.id, wantedIds.join()]);
  // An id in the route is a wish, not a reservation. If 12 and 13 were wanted and 13 has since
  // been taken, 12 alone remains, and the fee and request follow. Until data arrives the list is
  // empty.
  const slots = load.data?.filter((slot) => isOpen(slot) && wantedIds.includes(slot.slotId)) ?? [];
  const fee = feeFor(caddie, slots);
  const [message, setMessage] = useState('');
  const action = useAction();

  // Sends the ids of the filtered slots, the same ones the fee was worked out from, so the amount
  // on screen and the order match. Trimming turns a message of blanks into an empty one.
  const submit = () =>
    action.run({
      request: () =>
        createCaddieOrder(
          caddie.id,
          slots.map(({ slotId }) => slotId),
          message.trim(),
        ),
      // A missing order is a normal answer here and gets its own alert, apart from onError. On
      // success, replace drops this form from the history, so going back from the order does not
      // land on slots already booked. Otherwise the reload lets the filter above drop what is
      // gone.
      onDone(order) {
        if (order) return router.replace(`/caddie/order/${order.orderId}`);
        void showAlert('预约失败', '所选时段已不可预约，请重新选择');
        return load.reload();
      },
      onError: '预约失败',
    });

  // Without a bookable slot this is false and no footer is drawn, so nothing can be submitted
  // while the slots load or once all are taken.
  const bar = slots.length > 0 && (
    <PriceBar
      button={
        <Button
          title={action.busy ? '提交中...' : '提交预约'}
          onPress={submit}
          style={action.busy && styles.busy}
        />
      }
    >
      <Text style={textStyles.captionFaint}>应付</Text>
      <Amount cents={fee} />
    </PriceBar>
  );

  // The first slot's date stands for the whole booking. That holds for ids from the slot screen,
  // which takes its choice from a single day.
  return (
    <Screen scroll header={<AppHeader back title="确认预约" subtitle={caddie.name} />} footer={bar}>
      <LoadFace
        load={load}
        isEmpty={() => slots.length === 0}
        empty={{ icon: 'calendar-outline', title: '所选时段已不可预约', text: '返回重新选择可约时段' }}
      >
        {() => (
          <>
            <CaddieCard portrait={caddie.avatar} size={54} name={caddie.name} place={caddie.locationName}>
              <Text style={styles.hourly}>{`${centToPrice(caddie.pricePerHour)}/小时`}</Text>
            </CaddieCard>
            <Section title="预约信息">
              <InfoRow label="服务日期" value={slots[0]?.date ?? ''} />
              <PillWrap>
                {slots.map(({ slotId, startMin, endMin }) => (
                  <TextPill
                    key={slotId}
                    icon="time-outline"
                    text={slotRange(startMin, endMin)}
                    tint={colors.primary}
                  />
                ))}
              </PillWrap>
              <InfoRow label="服务地点" value={caddie.locationName} last />
            </Section>
            <Section title="费用">
              <InfoRow label="球童服务费" value={centToPrice(fee)} />
              <View style={styles.total}>
                <Text style={textStyles.title}>应付</Text>
                <Amount cents={fee} />
              </View>
              <Text style={textStyles.captionFaint}>球童确认后订单成立，用户需在 30 分钟内支付。</Text>
            </Section>
            <Section title="留言">
              <BareInput
                multiline
                aria-label="留言"
                placeholder="可选，例如训练类型、是否需要计分或协助儿童课程"
                value={message}
                onChangeText={setMessage}
                maxLength={200}
                style={styles.message}
              />
            </Section>
          </>
        )}
      </LoadFace>
    </Screen>
  );
}

/**
 * Android centres text vertically in a tall input by default, so textAlignVertical keeps the
 * message starting at the top.
 */
const styles = StyleSheet.create({
  busy: { opacity: 0.7 },
  hourly: { ...textStyles.labelBold, color: colors.accent },
  total: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  message: {
    ...textStyles.body,
    minHeight: 120,
    padding: spacing.md,
    borderRadius: radius.md,
    backgroundColor: colors.bg,
    textAlignVertical: 'top',
  },
});
