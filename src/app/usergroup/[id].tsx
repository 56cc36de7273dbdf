/*
 * Shows one member-made game and lets the viewer join it, pay for it, leave it or dissolve it. The
 * screen loads the play and hands it to the sections and to PlayBar, where the rules decide from
 * the play and the current time which single action the button offers. Joining and cancelling
 * announce changes to plays and to orders, and the play's own load listens to the first of these.
 * The bar also receives that load's reload for when its copy is out of date.
 */
import { router } from 'expo-router';
import { StyleSheet, Text, View } from 'react-native';

import { UserPlaySections } from '@/components/groupplay/UserPlaySections';
import {
  AppHeader,
  BottomBar,
  Button,
  colors,
  IconButton,
  LoadFace,
  Screen,
  showAlert,
  spacing,
  textStyles,
} from '@/components/ui';
import { playsChanged } from '@/lib/groupplay/changes';
import { playTimeText } from '@/lib/groupplay/labels';
import { userPlayButton, userPlayOffer } from '@/lib/groupplay/rules';
import type { UserGroupPlay } from '@/lib/groupplay/types';
import { cancelUserGroupPlay, joinUserGroupPlay, getUserGroupPlay } from '@/lib/groupplay/userPlayApi';
import { isRefusal } from '@/lib/http/refusal';
import { useAskShown } from '@/lib/load/shown';
import { useAction } from '@/lib/load/useAction';
import { useLoad } from '@/lib/load/useLoad';
import { useNow } from '@/lib/load/useNow';
import { useScreenParams } from '@/lib/navigation/pane';
import { ordersChanged } from '@/lib/orders/changes';
import { num } from '@/lib/read/fields';
import { requireAuth } from '@/lib/session/authStore';
import { shareUserGroupPlay } from '@/lib/share/shares';

/**
 * Announced by both joining and cancelling, since either can affect an order as well as the play.
 */
const CHANGES = [playsChanged, ordersChanged];
const DISSOLVE = { title: '取消球局', message: '取消后该球局将解散，已报名球友会被退款。确定吗？' };
/** Members who booked the court may think that it is cancelled together with the game. */
const COURT_STAYS = '\n\n订场的订单不会一起退款，要另外在「我的订单」申请。';
const LEAVE = { title: '取消报名', message: '确定取消报名吗？' };

/** Null only when the backend says that there is no such play. */
async function findPlay(playId: number): Promise<UserGroupPlay | null> {
  // An answer of null leads to the empty state, while a thrown error leaves the load failed, so
  // the two must stay apart.
  try {
    const play = await getUserGroupPlay(playId);
    // A play with id 0 stands for no play, just as a 404 does.
    return play.id === 0 ? null : play;
  } catch (error) {
    if (isRefusal(error) && error.status === 404) return null;
    // Other refusals and network failures say nothing about whether the play exists, so they must
    // not turn into null.
    throw error;
  }
}

const share = (play: UserGroupPlay) =>
  shareUserGroupPlay({
    playId: play.id,
    title: play.title,
    info: `${playTimeText(play)} · ${play.locationName}`,
  });

export default function UserGroupPlayDetailScreen() {
  const playId = num(useScreenParams().id);
  // With an id of 0 nothing is requested.
  const load = useLoad(() => findPlay(playId), [playId], {
    enabled: playId !== 0,
    reloadOn: playsChanged,
  });
  const play = load.data;

  return (
    <Screen
      scroll
      header={
        <AppHeader
          back
          title="球局详情"
          right={play && <IconButton icon="share-social-outline" label="分享" onPress={() => share(play)} />}
        />
      }
      footer={play && <PlayBar play={play} onStale={load.reload} />}
    >
      <LoadFace load={load} empty={{ icon: 'tennisball-outline', title: '球局不存在或已结束' }}>
        {(shown) => <UserPlaySections play={shown} onShare={() => share(shown)} />}
      </LoadFace>
    </Screen>
  );
}

function PlayBar({ play, onStale }: { play: UserGroupPlay; onStale: () => void }) {
  const action = useAction();
  const isShown = useAskShown();
  // One moment serves both rules below, so the button and the offer beside it cannot disagree
  // about whether a deadline has passed.
  const now = new Date(useNow());
  const button = userPlayButton(play, now);
  const offer = userPlayOffer(play, now);
  const withdraws = button.action === 'cancel';
  const pay = (orderId: number) => router.push(`/payment?orderId=${orderId}`);

  function join() {
    if (!requireAuth()) return;
    void action.run({
      request: () => joinUserGroupPlay(play.id, `报名「${play.title}」`),
      announces: CHANGES,
      // A free place is confirmed at once. One that needs payment gets its notice only if
      // isShown() is false, because onDone otherwise takes the member to the payment page.
      onMade({ needPay }) {
        if (!needPay) return showAlert('报名成功', '已加入该球局，记得准时到场！');
        return (
          isShown() || showAlert('订单待付款', `「${play.title}」付款后才算报名成功，可在「我的订单」支付。`)
        );
      },
      onDone: ({ needPay, orderId }) => needPay && pay(orderId),
      onError: '报名失败',
      reload: onStale,
    });
  }

  // The creator's cancelling dissolves the game, anyone else's only withdraws them. The court
  // warning is added when courtNo is filled; an empty courtNo adds an empty string and leaves the
  // message as it was.
  const question = play.isCreator
    ? { ...DISSOLVE, message: DISSOLVE.message + (play.courtNo && COURT_STAYS) }
    : LEAVE;

  // Dissolving and leaving send the same request with the play's id; only the question asked
  // beforehand differs.
  const cancel = () =>
    action.run({
      confirm: { ...question, cancelText: '再想想', destructive: true },
      request: () => cancelUserGroupPlay(play.id),
      announces: CHANGES,
      onError: '操作失败',
      reload: onStale,
    });

  // Keyed by the action names that userPlayButton returns, so a new action there needs an entry
  // here. A button without an action is disabled. Here `pay` opens the viewer's existing order,
  // whereas joining pays the order just made.
  const onPress = { join, cancel, pay: () => pay(play.viewerPlatformOrderId) };

  return (
    <BottomBar row>
      <View style={styles.offer}>
        <Text numberOfLines={1} style={[textStyles.title, offer.isFee && styles.fee]}>
          {offer.text}
        </Text>
        <Text style={textStyles.captionFaint}>{offer.note}</Text>
      </View>
      <Button
        title={button.label}
        variant={withdraws ? 'ghost' : 'primary'}
        disabled={!button.action}
        loading={action.busy}
        onPress={button.action && onPress[button.action]}
        style={withdraws ? styles.words : styles.button}
      />
    </BottomBar>
  );
}

const styles = StyleSheet.create({
  offer: { flexGrow: 1 },
  fee: { color: colors.accent },
  button: { minWidth: 132, flexShrink: 1 },
  // Without a fill, its words end flush with the page.
  words: { marginRight: -spacing.lg },
});
