/*
 * Builds the home of the work area: a header, a tab bar, and either the dashboard or the personal
 * tab between them, with a floating assistant button on top. The workspace and the rights come
 * from the work store, while useWorkHome supplies the unread state, the error and the refresh. Its
 * reloadKey is passed to the dashboard and the personal tab alike. The workspace also decides
 * which tabs exist and whether the dashboard is divided between them.
 */
import { router } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import {
  Card,
  colors,
  Icon,
  radius,
  readableColumn,
  RefreshArea,
  Screen,
  spacing,
  textStyles,
  type IconName,
} from '@/components/ui';
import { BusinessSwitcher } from '@/components/work/core/BusinessSwitcher';
import { Dashboard } from '@/components/work/home/Dashboard';
import { DraggableAssistantFab } from '@/components/work/home/DraggableAssistantFab';
import { HomeHeader } from '@/components/work/home/HomeHeader';
import { WorkMeTab } from '@/components/work/home/WorkMeTab';
import { WorkTabBar } from '@/components/work/home/WorkTabBar';
import {
  resolveWorkTab,
  WORK_TAB_BAR_HEIGHT,
  WORK_TAB_HOME,
  workMeShowsStats,
  workTabsFor,
} from '@/lib/work/home/tabs';
import type { DashboardProps } from '@/lib/work/home/types';
import { useWorkHome } from '@/lib/work/home/useWorkHome';
import { workspaceNoStoreNotice } from '@/lib/work/hq/storeGaps';
import { useWorkStore } from '@/lib/workSession/workStore';

export default function WorkHomeScreen() {
  const workspace = useWorkStore((s) => s.workspace);
  const access = useWorkStore((s) => s.access);
  // With one account there is nothing to switch to, so the switcher appears from the second on.
  const severalBusinesses = useWorkStore((s) => s.accounts.length > 1);
  const { error, reloadKey, unread, refreshing, refresh } = useWorkHome();
  const [selected, setSelected] = useState(WORK_TAB_HOME);

  // The tapped tab is resolved against the workspace, whose tabs may differ. Everything below must
  // use tab, not selected, or the bar and the content could disagree.
  const tab = resolveWorkTab(selected, workspace);
  // When true, the home tab shows the dashboard's functions and the personal tab its data.
  // Otherwise home gets no view, and the personal tab gets false for its stats.
  const split = workMeShowsStats(workspace);
  const noStore = workspaceNoStoreNotice(workspace, access?.workspaceStoreGaps);
  // Gives an element for the asked view, or the empty workspace value, which renders nothing,
  // while there is none.
  const dashboard = (view: DashboardProps['view']) =>
    workspace && <Dashboard workspace={workspace} access={access} reloadKey={reloadKey} view={view} />;

  // The assistant button is a sibling of Screen, not part of the scrolling content, so it stays in
  // place while the page scrolls. Its offset is the tab bar's height, which keeps it above the
  // bar.
  return (
    <View style={styles.page}>
      <Screen
        fullWidth
        header={<HomeHeader unread={unread} />}
        footer={
          <WorkTabBar tabs={workTabsFor(workspace)} active={tab} unread={unread} onPress={setSelected} />
        }
      >
        {/* Each tab starts at its top. */}
        <RefreshArea
          key={tab}
          refreshing={refreshing}
          onRefresh={refresh}
          contentContainerStyle={styles.content}
        >
          {!!error && <Warning icon="alert-circle-outline" text={error} />}
          {!!noStore && <Warning icon="storefront-outline" text={noStore} />}
          {tab === WORK_TAB_HOME ? (
            dashboard(split ? 'functions' : undefined)
          ) : (
            <>
              {severalBusinesses && (
                <Card>
                  <BusinessSwitcher />
                </Card>
              )}
              <WorkMeTab unread={unread} reloadKey={reloadKey} stats={split && dashboard('data')} />
            </>
          )}
        </RefreshArea>
      </Screen>
      <DraggableAssistantFab
        bottomOffset={WORK_TAB_BAR_HEIGHT}
        onPress={() => router.push('/work/assistant')}
      />
    </View>
  );
}

/**
 * The alert role lets screen readers announce the text when it appears.
 */
function Warning({ icon, text }: { icon: IconName; text: string }) {
  return (
    <View role="alert" style={styles.warning}>
      <Icon name={icon} size={16} color={colors.accent} />
      <Text style={styles.warningText}>{text}</Text>
    </View>
  );
}

/**
 * readableColumn is spread first, so the values after it win where both set the same key.
 */
const styles = StyleSheet.create({
  page: { flex: 1, overflow: 'hidden' },
  // The end of the page scrolls clear of the assistant button.
  content: { ...readableColumn, flexGrow: 1, gap: 10, padding: spacing.md, paddingBottom: 84 },
  warning: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    padding: 10,
    borderRadius: radius.md,
    backgroundColor: colors.accentSoft,
  },
  warningText: { ...textStyles.error, flex: 1, lineHeight: 18 },
});
