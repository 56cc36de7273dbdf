/*
 * Draws a group play as a card with host, fee, place, time and number of players, a button to sign
 * up, and the venue's other plays in a fold. The card itself only displays and navigates; signing
 * up and paying live in JoinButton. That button combines what it remembers from its own sign-up
 * with the play's details from the server, and chooses between paying, signed up, full and open.
 * The button and the fold are keyed by the play's id, so neither carries its state over to another
 * play.
 */
import { router } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import {
  Avatar,
  Button,
  Card,
  colors,
  Icon,
  IconLine,
  radius,
  showAlert,
  spacing,
  textStyles,
} from '@/components/ui';
import { distanceText } from '@/lib/format/display';
import { joined } from '@/lib/format/text';
import { getGroupPlayDetail } from '@/lib/groupplay/api';
import { vacancyText } from '@/lib/groupplay/labels';
import { signUpForPlay } from '@/lib/groupplay/signUp';
import { awaitsPayment } from '@/lib/groupplay/storePlay';
import type { GroupPlayListing } from '@/lib/groupplay/types';
import { useAction } from '@/lib/load/useAction';
import { useLoad } from '@/lib/load/useLoad';
import { missingPlayers, otherPlayRows, playFeeText, playHostName } from '@/lib/match/cards';
import { playDateLabel, playTimeRange } from '@/lib/match/dates';
import { setHandoff } from '@/lib/navigation/handoff';
import { ordersChanged } from '@/lib/orders/changes';
import { requireAuth, useAuthStore } from '@/lib/session/authStore';

import { cardStyles } from './cardStyles';
import { ClubBadge } from './ClubBadge';
import { PlayFold } from './Fold';

/** A play that a store runs, with the other plays of its venue folded. */
export function MatchCard({ g, today }: { g: GroupPlayListing; today: Date }) {
  const host = playHostName(g);
  // Zero means full: it disables signing up and removes the accent colour from the vacancy text.
  const missing = missingPlayers(g);
  const distance = distanceText(g.distance);
  const kind = joined([g.sportType, ...g.tags]);
  // Used directly by the folded rows, for which only an id is known. They share this venue, so the
  // same stadium id fits them.
  const openPlay = (playId: number) => router.push(`/groupplay/${playId}?sid=${g.stadiumId}`);

  // Unlike a folded row, the card's own play is already loaded, so its listing is stored before
  // the page opens.
  function open() {
    setHandoff(`groupplay:${g.id}`, g);
    openPlay(g.id);
  }

  return (
    <Card role="article" aria-label={g.title} onPress={open}>
      <View style={cardStyles.body}>
        <ClubBadge
          name={host}
          logo={g.clubLogo}
          fallback={<Avatar size={18} uri={g.organizerAvatar} name={host} />}
        />
        <View style={cardStyles.row}>
          <Text numberOfLines={2} style={[textStyles.title, cardStyles.fill]}>
            {g.title}
          </Text>
          <Text style={cardStyles.price}>
            {playFeeText(g.fee)}
            {g.fee > 0 && <Text style={cardStyles.unit}>/人</Text>}
          </Text>
        </View>
        <View style={styles.facts}>
          <IconLine icon="location-outline" text={joined([g.venueName, distance && `(${distance})`], ' ')} />
          <IconLine
            icon="calendar-outline"
            text={joined([playDateLabel(g.startTime, today), playTimeRange(g.startTime, g.endTime)], ' ')}
          />
          {!!kind && <IconLine icon="stats-chart-outline" text={kind} />}
        </View>
        <View style={cardStyles.line}>
          <Text style={textStyles.title}>{`${g.currentCount}/${g.maxCount}`}</Text>
          <Text style={[textStyles.captionFaint, cardStyles.fill, missing > 0 && styles.missing]}>
            {vacancyText(missing)}
          </Text>
          <JoinButton key={g.id} play={g} full={missing === 0} />
        </View>
      </View>
      <PlayFold key={g.id} rows={otherPlayRows(g)} onOpen={openPlay} />
    </Card>
  );
}

/**
 * The cases are tested in order: an unpaid order first, then a place already held, and last the
 * plain button. A member who has a place in a full play therefore sees "已报名" and not "已满员", once
 * the details have loaded.
 */
function JoinButton({ play, full }: { play: GroupPlayListing; full: boolean }) {
  // Set only by a sign-up that returned order id 0, meaning there is nothing to pay.
  const [booked, setBooked] = useState(false);
  // Zero means no order from this button. A new id also makes the details load again.
  const [orderId, setOrderId] = useState(0);
  // Set after a sign-up has ended, even if it failed, and switches the loading of details on, so
  // the button then follows what the server says about this member.
  const [tried, setTried] = useState(false);
  const action = useAction();
  // Undefined while nobody is signed in, which keeps the details from loading. For a member they
  // load only after an attempt, for a full play, or when the listing already carries an order.
  const memberId = useAuthStore((state) => state.user?.userId);
  // The list does not say whose places are taken, so the play itself is asked whether this member has one. An order
  // that was not paid within ten minutes is gone.
  const { data: current } = useLoad(() => getGroupPlayDetail(play.id, play.stadiumId), [orderId, memberId], {
    enabled: memberId !== undefined && (tried || full || Boolean(play.myOrder)),
    reloadOn: ordersChanged,
  });
  const pay = (id: number) => router.push(`/payment?orderId=${id}`);

  function join() {
    // Without a signed-in member no request is sent.
    if (!requireAuth()) return;
    void action.run({
      request: () =>
        signUpForPlay({ stadiumId: play.stadiumId, playId: play.id }).finally(() => setTried(true)),
      onMade(newOrderId) {
        // Order id 57 is remembered and leads on to the payment page; id 0 marks the place as
        // booked and shows the message instead.
        setOrderId(newOrderId);
        setBooked(newOrderId === 0);
        if (newOrderId > 0) return;
        void showAlert('报名成功', '已提交报名，组织者确认后会在「消息」里通知你。');
      },
      onDone: (newOrderId) => newOrderId > 0 && pay(newOrderId),
      isUnpaid: (newOrderId) => newOrderId > 0,
      onError: '报名失败',
    });
  }

  // Loaded details take precedence over the remembered id. After order 57 is made the button
  // offers payment; once the details show it no longer awaits payment, this is false and the next
  // test decides.
  const unpaidId = current ? awaitsPayment(current) && current.myOrder?.orderId : orderId;
  if (unpaidId) {
    return <Button size="sm" title="继续支付" onPress={() => pay(unpaidId)} style={styles.button} />;
  }
  if (booked || current?.myOrder) {
    return (
      <View role="button" aria-disabled style={[styles.button, styles.booked]}>
        <Icon name="checkmark" size={15} color={colors.teal} />
        <Text style={[textStyles.labelBold, { color: colors.teal }]}>已报名</Text>
      </View>
    );
  }
  // Being full disables the button, while a running request shows it as loading.
  return (
    <Button
      size="sm"
      title={full ? '已满员' : '报名'}
      disabled={full}
      loading={action.busy}
      onPress={join}
      style={styles.button}
    />
  );
}

const styles = StyleSheet.create({
  facts: { gap: spacing.xs },
  missing: { color: colors.accent },
  button: { minWidth: 84 },
  booked: {
    minHeight: 36,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 2,
    borderRadius: radius.md,
    backgroundColor: colors.tealSoft,
  },
});
