/*
 * Lets the user pick one or more free hours of a coach, add a note and send a booking request. The
 * ids tapped are the state; the chosen slots, their summary and the total are derived from them
 * and the loaded slots on each render. Slots named in the route start out chosen, and the page
 * scrolls once to the day of the first. Submitting sends the chosen slots, announces the order
 * change and then offers the way to the orders or back.
 */
import { router, useNavigation } from 'expo-router';
import { useRef, useState } from 'react';
import {
  Pressable,
  StyleSheet,
  Text,
  View,
  type LayoutChangeEvent,
  type ScrollViewInstance,
} from 'react-native';

import { CoachRow } from '@/components/course/CoachRow';
import { PriceBlock } from '@/components/course/PriceBlock';
import {
  AppHeader,
  Block,
  BottomBar,
  Button,
  Card,
  colors,
  LoadFace,
  radius,
  Screen,
  showAlert,
  spacing,
  TextField,
  textStyles,
} from '@/components/ui';
import type { CoachSlot } from '@/lib/booking/types';
import { getCoachDetail } from '@/lib/coach/api';
import { loadFreeSlots, requestSlots } from '@/lib/coach/booking';
import { coachBlurb, slotPriceText, slotsByDay, slotsText, totalOf } from '@/lib/coach/rules';
import type { CoachListing } from '@/lib/coach/types';
import { formatCents } from '@/lib/format/money';
import { timeSpanText } from '@/lib/format/time';
import { toggleValue } from '@/lib/format/toggleValue';
import { useAction } from '@/lib/load/useAction';
import { useLoad } from '@/lib/load/useLoad';
import { goBack } from '@/lib/navigation/goBack';
import { takeHandoff } from '@/lib/navigation/handoff';
import { useScreenParams } from '@/lib/navigation/pane';
import { showInList } from '@/lib/navigation/showInList';
import { useLeadOn } from '@/lib/navigation/useLeadOn';
import { ordersChanged } from '@/lib/orders/changes';
import { num, numbers } from '@/lib/read/fields';
import { requireAuth } from '@/lib/session/authStore';

export default function CoachBookScreen() {
  const { id, slot = '' } = useScreenParams();
  // The parameter holds ids parted by commas, such as "12,15". Their order matters, because the
  // first one decides which day is scrolled to.
  const wished = numbers(slot.split(','));
  const coachId = num(id);
  const load = useLoad(() => loadFreeSlots(coachId), [coachId]);
  const coach = useLoad(() => getCoachDetail(coachId), [coachId], { enabled: coachId !== 0 });
  // The handed-over listing fills in the name for the title until the detail has one.
  const coachName = coach.data?.nickname ?? takeHandoff<CoachListing>(`coach:${coachId}`)?.nickname;
  // The wished ids only seed the state on the first render; from then on taps alone change it.
  const [tappedIds, setTappedIds] = useState(wished);
  const [note, setNote] = useState('');
  // Looks the ids up in the order they were tapped and drops those without a loaded slot, since
  // `?? []` adds nothing. With 12, 15 and 18 tapped and only 12 and 18 loaded, the result is the
  // slots 12 and 18. A slot that vanishes on a reload therefore leaves the total and the request
  // too, though its id stays in the state. Before the slots load, the result is empty.
  const chosen = tappedIds.flatMap((tapped) => load.data?.find(({ slotId }) => slotId === tapped) ?? []);
  const { busy, run } = useAction();
  const screen = useNavigation();
  const leadOn = useLeadOn();
  const scroller = useRef<ScrollViewInstance>(null);
  // Undefined when no slot was wished or the first one is not among the loaded slots. No day then
  // gets the layout handler, and the page stays at the top.
  const wishedDay = load.data?.find(({ slotId }) => slotId === wished[0])?.date;
  // A ref, because setting it must not cause another render.
  const hasShownDay = useRef(false);

  // Layout events can come again, for instance when the width changes. Without the flag, each of
  // them would pull the page back to the wished day after the user had scrolled away. The spacing
  // subtracted leaves a gap above the day's title.
  function showDay({ nativeEvent }: LayoutChangeEvent) {
    if (hasShownDay.current) return;
    hasShownDay.current = true;
    scroller.current?.scrollTo({ y: nativeEvent.layout.y - spacing.lg, animated: false });
  }

  // Sends `chosen` and not the tapped ids, so the request matches the summary and total on screen.
  // `run` also receives the slots' reload, and its `busy` flag puts the button into its loading
  // state.
  function submit() {
    if (!requireAuth()) return;
    void run({
      request: () => requestSlots(coachId, chosen, note),
      announces: ordersChanged,
      // The second button goes back only while this screen still has the focus; otherwise the step
      // back would be taken from whichever screen is now in front.
      onMade: () =>
        showAlert('预约已提交', '已发送给教练，确认后可在「我的订单」中支付。', [
          { text: '查看订单', onPress: () => leadOn('/orders', () => showInList('/orders')) },
          { text: '好的', style: 'cancel', onPress: () => screen.isFocused() && goBack() },
        ]),
      onError: '预约失败',
      reload: load.reload,
    });
  }

  // With nothing chosen the summary line is left out and the button is disabled, so a tap cannot
  // send an empty request.
  const bar = (
    <BottomBar style={styles.bar}>
      {chosen.length > 0 && (
        <Text numberOfLines={3} style={textStyles.detail}>
          {slotsText(chosen)}
        </Text>
      )}
      <View style={styles.order}>
        <PriceBlock above={`已选 ${chosen.length} 节`} price={formatCents(totalOf(chosen))} />
        <Button size="lg" title="提交预约" disabled={chosen.length === 0} loading={busy} onPress={submit} />
      </View>
    </BottomBar>
  );

  // The slots' own load takes over as soon as the coach's has ended, whether or not it succeeded.
  // A failed coach request thus costs only the card at the top, and the hours can still be booked.
  return (
    <Screen
      scroll
      scrollProps={{ ref: scroller }}
      header={<AppHeader back title={coachName ? `约课 · ${coachName}` : '约教练'} />}
      footer={bar}
    >
      {/* Waits for the coach, who is shown above the hours: the hours must not move under a finger. */}
      <LoadFace
        load={coach.loading ? { ...coach, data: null } : load}
        empty={{ icon: 'calendar-outline', title: '教练近期暂无可约时段' }}
      >
        {(free) => (
          <>
            {coach.data && (
              <Card padded onPress={() => router.push(`/coach/${coachId}`)}>
                <CoachRow
                  size={44}
                  name={coach.data.nickname}
                  avatar={coach.data.avatar}
                  note={coachBlurb(coach.data)}
                  noteLines={2}
                />
              </Card>
            )}
            {slotsByDay(free).map(({ date, slots }) => (
              <View key={date} onLayout={date === wishedDay ? showDay : undefined}>
                <Block title={date}>
                  <View style={styles.tiles}>
                    {slots.map((slot) => (
                      <SlotTile
                        key={slot.slotId}
                        slot={slot}
                        chosen={tappedIds.includes(slot.slotId)}
                        onPress={() => setTappedIds((ids) => toggleValue(ids, slot.slotId))}
                      />
                    ))}
                  </View>
                </Block>
              </View>
            ))}
            <Block title="给教练留言">
              <TextField
                multiline
                accessibilityLabel="留言"
                placeholder="例如：水平中级，想重点突破发球（选填）"
                maxLength={200}
                value={note}
                onChangeText={setNote}
              />
            </Block>
          </>
        )}
      </LoadFace>
    </Screen>
  );
}

/**
 * Has the role of a checkbox because several hours can be chosen at once. Both texts are held to
 * one line and shrink to fit, which keeps the tiles at an even height.
 */
function SlotTile({ slot, chosen, onPress }: { slot: CoachSlot; chosen: boolean; onPress: () => void }) {
  return (
    <View style={styles.third}>
      <Pressable
        role="checkbox"
        aria-checked={chosen}
        onPress={onPress}
        style={[styles.tile, chosen && styles.chosen]}
      >
        <Text numberOfLines={1} adjustsFontSizeToFit style={[textStyles.label, chosen && styles.white]}>
          {timeSpanText(slot.startMin, slot.endMin)}
        </Text>
        <Text
          numberOfLines={1}
          adjustsFontSizeToFit
          style={[textStyles.captionMuted, chosen && styles.white]}
        >
          {slotPriceText(slot)}
        </Text>
      </Pressable>
    </View>
  );
}

/**
 * Each third carries its gap as padding inside its width, so three of them come to 99.99% and fit
 * one row. The negative margin on `tiles` cancels that padding at the outer edges, which lines the
 * tiles up with the rest of the block.
 */
const styles = StyleSheet.create({
  bar: { gap: spacing.xs },
  order: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  tiles: { flexDirection: 'row', flexWrap: 'wrap', margin: -spacing.xs },
  third: { width: '33.33%', padding: spacing.xs },
  tile: {
    alignItems: 'center',
    gap: 2,
    paddingVertical: spacing.sm,
    borderRadius: radius.md,
    backgroundColor: colors.surfaceAlt,
  },
  chosen: { backgroundColor: colors.primary },
  white: { color: colors.white },
});
