import { router } from 'expo-router';
import { useCallback } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { UpcomingRail } from '@/components/home/UpcomingRail';
import { WorkbenchCard } from '@/components/profile/WorkbenchCard';
import { LogoutButton } from '@/components/session/LogoutButton';
import { Avatar, Button, QuickGrid, Screen, spacing, textStyles, withRailContent } from '@/components/ui';
import type { BookingKind } from '@/lib/booking/myBookingEntries';
import { useMyBookings } from '@/lib/booking/myBookings';
import { useShownEffect } from '@/lib/load/useShownEffect';
import { PROFILE_GROUPS, type ProfileEntry } from '@/lib/profile/entries';
import { requireAuth, useAuthStore } from '@/lib/session/authStore';
import { maskPhone } from '@/lib/session/passwordRules';
import type { User } from '@/lib/session/user';
import { useWorkStore } from '@/lib/workSession/workStore';

function ProfileScreen() {
  const insets = useSafeAreaInsets();
  const user = useAuthStore((state) => state.user);
  const signedIn = user !== null;
  const { counts } = useMyBookings();

  // A member may have been taken on as staff since they signed in.
  useShownEffect(
    useCallback(() => {
      if (signedIn) void useWorkStore.getState().exchange();
    }, [signedIn]),
  );

  return (
    <Screen scroll contentStyle={{ paddingTop: insets.top + spacing.xxl }}>
      <Identity user={user} />
      <WorkbenchCard />
      <UpcomingRail style={styles.rail} />
      {PROFILE_GROUPS.map(({ title, entries }) => (
        <View key={title} style={styles.group}>
          <Text role="heading" style={textStyles.title}>
            {title}
          </Text>
          <QuickGrid items={entries.map((entry) => gridItem(entry, counts))} />
        </View>
      ))}
      {signedIn && <LogoutButton />}
      <Text style={styles.footer}>Ralvo · 运动，让生活更精彩</Text>
    </Screen>
  );
}

export default withRailContent(ProfileScreen);

const gridItem = (
  { href, open, bookingKind, ...look }: ProfileEntry,
  counts: Record<BookingKind, number>,
) => ({
  ...look,
  key: href,
  badge: bookingKind && counts[bookingKind],
  onPress() {
    if (open || requireAuth()) router.push(href);
  },
});

function Identity({ user }: { user: User | null }) {
  return (
    <View style={styles.identity}>
      <Avatar size={64} uri={user?.avatar} name={user?.nickname} />
      <View style={styles.names}>
        <Text numberOfLines={1} style={textStyles.figure}>
          {user?.nickname ?? '未登录'}
        </Text>
        <Text style={textStyles.detailMuted}>{user ? maskPhone(user.phone) : '登录后体验全部功能'}</Text>
      </View>
      {!user && <Button title="登录" size="sm" onPress={() => router.push('/login')} />}
    </View>
  );
}

const styles = StyleSheet.create({
  identity: { flexDirection: 'row', alignItems: 'center', gap: spacing.md, marginBottom: spacing.sm },
  names: { flex: 1, gap: spacing.xs },
  rail: { marginHorizontal: -spacing.lg },
  group: { gap: spacing.sm, marginTop: spacing.xs },
  footer: { ...textStyles.captionFaint, marginTop: spacing.md, textAlign: 'center' },
});
