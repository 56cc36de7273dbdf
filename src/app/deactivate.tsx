/*
 * Closes the member's account after a ticked acknowledgement and a confirmation, then leaves for
 * the profile page. The request, the clearing of data on this device and the sign-out run in that
 * order inside closeAccount, whose answer tells the screen whether the account is gone or merely
 * this device was signed out. A failure to close the account ends the sequence before anything is
 * cleared.
 */
import { router } from 'expo-router';
import { useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { withSignIn } from '@/components/session/withSignIn';
import {
  AppHeader,
  BottomBar,
  Button,
  Card,
  colors,
  Icon,
  radius,
  Screen,
  showAlert,
  spacing,
  textStyles,
} from '@/components/ui';
import { forgetCaddieOrders } from '@/lib/caddie/store';
import { postDrafts } from '@/lib/community/drafts/store';
import { isRefusal } from '@/lib/http/refusal';
import { useAction } from '@/lib/load/useAction';
import { forgetHiddenOrders } from '@/lib/orders/hidden';
import { deactivateAccount } from '@/lib/profile/api';
import { DEACTIVATE_NOTES } from '@/lib/profile/labels';
import { useAuthStore } from '@/lib/session/authStore';
import type { User } from '@/lib/session/user';

const TITLE = '注销账号';

/** What a sign-out keeps until the member comes back. */
const forgetForGood = ({ userId }: User) =>
  Promise.allSettled([postDrafts.removeAll(userId), forgetCaddieOrders(userId), forgetHiddenOrders(userId)]);

/** Answers whether the account was closed. Where the platform closes none, only this device is signed out. */
async function closeAccount() {
  // `user` is read before the request because the session may end on the way. The copy taken here
  // still holds the userId that the clearing needs.
  const { user, fetchUser, isLoggedIn, logout } = useAuthStore.getState();
  // A refusal is a definite answer and goes straight up as a failure. Another error, such as a
  // timeout, leaves the outcome open, so the session is asked instead.
  const isClosed = await deactivateAccount().catch(async (error: unknown) => {
    if (isRefusal(error)) throw error;
    // Perhaps only the reply was lost. If so, the account is closed, and this request finds the session ended.
    await fetchUser();
    // Still being signed in means the account was not closed, and the first error is the one
    // reported. Otherwise the closing counts as done and the sequence goes on as if the reply had
    // arrived.
    if (isLoggedIn()) throw error;
    return true;
  });
  // Drafts and remembered orders go just when the account is closed; after a mere sign-out they
  // stay for the member's return. The removals are awaited with `allSettled`, so one that rejects
  // does not keep the sign-out below from running.
  if (isClosed && user) await forgetForGood(user);
  await logout({ forGood: isClosed });
  return isClosed;
}

function DeactivateScreen() {
  // Starts unticked on every visit, which keeps the button disabled until the member ticks the
  // box.
  const [acknowledged, setAcknowledged] = useState(false);

  const { busy, run } = useAction();
  const deactivate = () =>
    run({
      confirm: {
        title: '确认注销账号',
        message: '此操作不可恢复，确定要注销吗？',
        cancelText: '再想想',
        confirmText: '确认注销',
        destructive: true,
      },
      request: closeAccount,
      // A closed account gets no message. The alert is for the other outcome, where the member
      // might otherwise believe the account is gone.
      onMade(isClosed) {
        if (!isClosed) void showAlert('已退出登录', '只退出了这台设备的登录，账号仍然存在。');
      },
      onDone: () => router.dismissTo('/profile'),
      onError: '注销失败',
    });

  // The accent fill of the button depends on both the tick and `busy`, so it goes away while the
  // request runs. A `false` in the style is ignored.
  return (
    <Screen
      scroll
      header={<AppHeader title={TITLE} back />}
      footer={
        <BottomBar>
          <Button
            title="确认注销账号"
            size="lg"
            disabled={!acknowledged}
            loading={busy}
            onPress={deactivate}
            style={acknowledged && !busy && styles.armed}
          />
        </BottomBar>
      }
    >
      <View style={styles.disc}>
        <Icon name="warning" size={34} color={colors.accent} />
      </View>
      <Text role="heading" style={styles.heading}>
        注销前请知悉
      </Text>
      <Card padded style={styles.notes}>
        {DEACTIVATE_NOTES.map((note) => (
          <View key={note} style={styles.note}>
            <View style={styles.bullet} />
            <Text style={styles.text}>{note}</Text>
          </View>
        ))}
      </Card>
      <Pressable
        role="checkbox"
        aria-checked={acknowledged}
        onPress={() => setAcknowledged(!acknowledged)}
        style={styles.acknowledgement}
      >
        <Icon
          name={acknowledged ? 'checkmark-circle' : 'ellipse-outline'}
          size={22}
          color={acknowledged ? colors.accent : colors.inkTertiary}
        />
        <Text style={styles.text}>我已阅读并理解上述风险，仍要注销账号</Text>
      </Pressable>
    </Screen>
  );
}

export default withSignIn(TITLE, DeactivateScreen);

/**
 * The bullet is centred on the first line of its note: a top margin of 9 plus half its height of 5
 * gives 11.5, which is half the line height of 23. Change one of these numbers and the others must
 * follow.
 */
const styles = StyleSheet.create({
  disc: {
    width: 72,
    height: 72,
    alignItems: 'center',
    alignSelf: 'center',
    justifyContent: 'center',
    marginTop: spacing.xl,
    borderRadius: radius.pill,
    backgroundColor: colors.accentSoft,
  },
  heading: { ...textStyles.headline, marginBottom: spacing.sm, textAlign: 'center' },
  notes: { gap: spacing.md },
  note: { flexDirection: 'row', gap: 10 },
  bullet: {
    width: 5,
    height: 5,
    marginTop: 9,
    borderRadius: radius.pill,
    backgroundColor: colors.inkTertiary,
  },
  text: { ...textStyles.bodyMuted, flex: 1, lineHeight: 23 },
  acknowledgement: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm, padding: spacing.sm },
  armed: { backgroundColor: colors.accent },
});
