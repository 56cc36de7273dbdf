import { useCallback } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { UpcomingRail } from '@/components/home/UpcomingRail';
import { GuestHeader, MemberHeader } from '@/components/profile/ProfileHeader';
import { WorkbenchCard } from '@/components/profile/WorkbenchCard';
import { LogoutButton } from '@/components/session/LogoutButton';
import { QuickGrid, Screen, spacing, textStyles, withRailContent } from '@/components/ui';
import { useMyBookings } from '@/lib/booking/myBookings';
import { useLoad } from '@/lib/load/useLoad';
import { useShownEffect } from '@/lib/load/useShownEffect';
import { openEntry, PROFILE_GROUPS } from '@/lib/profile/entries';
import { useAuthStore } from '@/lib/session/authStore';
import { memberSupport } from '@/lib/support/api';
import { useWorkStore } from '@/lib/workSession/workStore';

function ProfileScreen() {
  const insets = useSafeAreaInsets();
  const user = useAuthStore((state) => state.user);
  const userId = user?.userId;

  const { counts } = useMyBookings();
  const unread = useLoad(memberSupport.unread, [userId], { enabled: user !== null });
  const badges = { ...counts, support: unread.data ?? 0 };

  useShownEffect(
    useCallback(() => {
      if (userId === undefined) return;
      if (userId <= 0) void useAuthStore.getState().fetchUser();
      // The member may have become staff since they signed in.
      else void useWorkStore.getState().exchange();
    }, [userId]),
  );

  return (
    // Signing in or out at the foot of the page leads back to the top, which shows who is signed in now.
    <Screen key={userId} scroll contentStyle={{ paddingTop: insets.top + spacing.xxl }}>
      {user ? <MemberHeader user={user} /> : <GuestHeader />}
      <UpcomingRail style={styles.rail} />
      <WorkbenchCard />
      {PROFILE_GROUPS.map(({ title, entries }) => (
        <View key={title} style={styles.group}>
          <Text role="heading" style={textStyles.title}>
            {title}
          </Text>
          <QuickGrid
            items={entries.map((entry) => ({
              ...entry,
              key: entry.label,
              badge: entry.badge && badges[entry.badge],
              onPress: () => openEntry(entry),
            }))}
          />
        </View>
      ))}
      {user && <LogoutButton />}
      <Text style={styles.footer}>Ralvo · 运动，让生活更精彩</Text>
    </Screen>
  );
}

export default withRailContent(ProfileScreen);

const styles = StyleSheet.create({
  rail: { marginHorizontal: -spacing.lg },
  group: { gap: spacing.sm, marginTop: spacing.xs },
  footer: { ...textStyles.captionFaint, marginTop: spacing.md, textAlign: 'center' },
});
