import { router } from 'expo-router';
import { Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { BackButton, colors, Icon, PageTitle, ReloadButton, spacing, usePageReload } from '@/components/ui';
import { HqStadiumFilter } from '@/components/work/core/HqStadiumFilter';
import { PortalPicker } from '@/components/work/core/PortalPicker';
import { StadiumPicker } from '@/components/work/core/StadiumPicker';
import { goBack } from '@/lib/navigation/goBack';
import { useWorkStore } from '@/lib/workSession/workStore';

import { CountBadge } from './CountBadge';

export function HomeHeader({ unread }: { unread: number }) {
  const { top } = useSafeAreaInsets();
  const portal = useWorkStore((s) => s.portal);
  const reload = usePageReload();

  return (
    <View style={[styles.header, !!reload && styles.crowded, { paddingTop: top + spacing.xs }]}>
      <PageTitle text="工作台" />
      <BackButton onPress={goBack} />
      <View style={styles.scope}>
        <PortalPicker />
        {portal === 'store' && <StadiumPicker />}
        {portal === 'hq' && <HqStadiumFilter />}
      </View>
      {reload && (
        <View style={styles.reload}>
          <ReloadButton {...reload} />
        </View>
      )}
      <Pressable
        role="button"
        aria-label={unread > 0 ? `工作通知，${unread} 条未读` : '工作通知'}
        onPress={() => router.push('/work/notifications')}
        style={styles.bell}
      >
        <Icon name="notifications-outline" size={22} />
        <CountBadge count={unread} style={styles.badge} />
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: spacing.sm,
    paddingBottom: spacing.xs,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: colors.border,
    backgroundColor: colors.surface,
  },
  // The reload button takes its room from the margins: the store's name needs all it has.
  crowded: { paddingLeft: 0, paddingRight: spacing.xs },
  reload: { marginLeft: -8, marginRight: -10 },
  scope: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: 6 },
  bell: { width: 40, height: 40, alignItems: 'center', justifyContent: 'center' },
  badge: { position: 'absolute', top: 2, right: 0 },
});
