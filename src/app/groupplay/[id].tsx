/*
 * Shows one group play at a venue, with a bar for signing up, joining the waiting list, paying or
 * opening the order. The ids come from the route, with a handed-over listing as a second source
 * for the venue, and drive a single load. Until that load has a result, or when something is
 * wrong, `Notice` replaces the whole page. `PlayBar` makes the booking and calls back when it
 * turns out stale, which reloads the play and so works out the button afresh.
 */
import { router } from 'expo-router';
import { useState } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';

import { StorePlaySections } from '@/components/groupplay/StorePlaySections';
import {
  alertError,
  BottomBar,
  Button,
  colors,
  HeroButtons,
  Picture,
  Screen,
  spacing,
  TextAction,
  textStyles,
  useHero,
} from '@/components/ui';
import { Tag } from '@/components/venue/Tag';
import { useSignUp } from '@/lib/booking/useSignUp';
import { yuan } from '@/lib/format/money';
import { getGroupPlayDetail } from '@/lib/groupplay/api';
import { signUpForPlay } from '@/lib/groupplay/signUp';
import { playEndMs, reductionOf, storePlayButton, storePlayFace } from '@/lib/groupplay/storePlay';
import type { GroupPlayDetail, GroupPlayListing } from '@/lib/groupplay/types';
import { useNow } from '@/lib/load/useNow';
import { useLoad } from '@/lib/load/useLoad';
import { playFeeText } from '@/lib/match/cards';
import { takeHandoff } from '@/lib/navigation/handoff';
import { usePaneBack, useScreenParams } from '@/lib/navigation/pane';
import { ordersChanged } from '@/lib/orders/changes';
import { seenInWaits } from '@/lib/orders/seen';
import { num } from '@/lib/read/fields';
import { requireAuth } from '@/lib/session/authStore';
import { shareGroupPlay } from '@/lib/share/shares';

/**
 * Height divided by width. The cover style needs width over height and inverts it, so a width of
 * 390 gives a height of 234. `useHero` gets the same number, which keeps the header in step with
 * the picture.
 */
const PICTURE_RATIO = 0.6;

export default function GroupPlayDetailScreen() {
  const params = useScreenParams();
  const playId = num(params.id);
  const listed = takeHandoff<GroupPlayListing>(`groupplay:${playId}`);
  // Uses `||` because 0 means a missing id here. Without a usable `sid`, a listing for venue 12
  // gives 12, and no listing gives 0, which leaves `isNamed` false.
  const stadiumId = num(params.sid) || (listed?.stadiumId ?? 0);
  const isNamed = playId !== 0 && stadiumId !== 0;

  const hero = useHero(PICTURE_RATIO);
  // A dependency of the load below, so raising it starts a new load. This is how the retry link
  // works, while the bar uses `reload`.
  const [attempt, setAttempt] = useState(0);
  const {
    data: play,
    error,
    reload,
  } = useLoad(() => getGroupPlayDetail(playId, stadiumId), [playId, stadiumId, attempt], {
    enabled: isNamed,
    reloadOn: ordersChanged,
    fallbackError: '球局加载失败',
  });

  // Missing ids are checked first because the load is then disabled and reports no error of its
  // own. Without this text the page would keep saying that it is loading.
  const fault = isNamed ? error : '分享链接缺少球局或场馆信息，请重新获取分享链接';
  // A fault takes the place of the page even if a play is held. No fault and no play means that
  // the load is still under way.
  if (fault || !play) return <Notice fault={fault} onRetry={() => setAttempt(attempt + 1)} />;

  const { title, cover } = storePlayFace(play, listed);
  return (
    <Screen footer={<PlayBar play={play} stadiumId={stadiumId} onStale={reload} />}>
      <ScrollView {...hero.scroll}>
        <Picture uri={cover} style={styles.cover} />
        <View style={styles.cards}>
          <StorePlaySections play={play} listed={listed} />
        </View>
      </ScrollView>
      <HeroButtons
        title={title}
        isPast={hero.isPast}
        onShare={() => shareGroupPlay({ playId, stadiumId, title, coverUrl: cover })}
      />
    </Screen>
  );
}

/** Stands alone while the play loads, and when it cannot be shown. */
function Notice({ fault, onRetry }: { fault: string; onRetry: () => void }) {
  // An empty `fault` stands for loading: the text says so, and no retry is offered next to a load
  // that is already running.
  const { canBack, back } = usePaneBack();
  return (
    <Screen contentStyle={styles.notice}>
      <Text style={styles.noticeText}>{fault || '正在加载球局…'}</Text>
      {!!fault && <TextAction label="重新加载" onPress={onRetry} />}
      {canBack && <TextAction label="返回" onPress={back} />}
    </Screen>
  );
}

interface PlayBarProps {
  play: GroupPlayDetail;
  stadiumId: number;
  /** Called when the booking was refused, most likely because the last place has gone meanwhile. */
  onStale: () => void;
}

function PlayBar({ play, stadiumId, onStale }: PlayBarProps) {
  // `onStale` is passed to the sign-up hook, so a refused booking refreshes the play this bar was
  // drawn from.
  const { busy, signUp } = useSignUp(onStale);
  // The button depends on the time as well as on the play, so it can change while the page is
  // simply left open.
  const button = storePlayButton(play, useNow(10_000, playEndMs(play)));
  // Both values are drawn only above 0, so a play without a reduction shows just its price. A
  // `tenths` of 8 reads 8折, which is 80% of the former price.
  const { formerPrice, tenths } = reductionOf(play);

  // The one flag picks both the request and the success notice, so a member put on the waiting
  // list is not told that a place was booked.
  const book = (isAlternate: boolean) =>
    signUp({
      request: () => signUpForPlay({ stadiumId, playId: play.playId, isAlternate }),
      notice: isAlternate
        ? { title: '已加入候补', message: '有空位时将优先通知你。', ...seenInWaits(stadiumId) }
        : { title: '报名成功', message: '已提交报名。' },
      onError: (error) => alertError('报名失败', error),
    });

  // Signing in comes first, then an existing order decides. Without one, the press books, as an
  // alternate if the action is `wait`. With one, it never books again: order 88 opens
  // `/payment?orderId=88` when the action is `pay`, and `/orders/88` otherwise.
  function onPress() {
    if (!requireAuth()) return;
    if (!play.myOrder) return book(button.action === 'wait');
    const { orderId } = play.myOrder;
    router.push(button.action === 'pay' ? `/payment?orderId=${orderId}` : `/orders/${orderId}`);
  }

  return (
    <BottomBar row>
      <View style={styles.offer}>
        <View style={styles.prices}>
          <Text style={styles.price}>{playFeeText(play.price)}</Text>
          {formerPrice > 0 && <Text style={styles.former}>{yuan(formerPrice)}</Text>}
          {tenths > 0 && <Tag text={`${tenths}折`} color={colors.accent} />}
        </View>
        <Text style={textStyles.captionFaint}>每人</Text>
      </View>
      <Button
        size="lg"
        title={button.label}
        disabled={!button.action}
        loading={busy}
        onPress={onPress}
        style={styles.button}
      />
    </BottomBar>
  );
}

/**
 * The negative top margin of `cards` pulls the first card up over the lower edge of the cover.
 */
const styles = StyleSheet.create({
  cover: { width: '100%', aspectRatio: 1 / PICTURE_RATIO, backgroundColor: colors.surfaceAlt },
  cards: {
    gap: spacing.md,
    marginTop: -spacing.xl,
    paddingHorizontal: spacing.md,
    paddingBottom: spacing.xl,
  },
  notice: { alignItems: 'center', justifyContent: 'center', gap: spacing.xl, padding: spacing.xxl },
  noticeText: { ...textStyles.bodyMuted, textAlign: 'center' },
  offer: { flex: 1 },
  prices: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 6 },
  price: { ...textStyles.figure, color: colors.accent },
  former: { ...textStyles.captionFaint, textDecorationLine: 'line-through' },
  button: { minWidth: 132 },
});
