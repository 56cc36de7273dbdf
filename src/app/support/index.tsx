/*
 * Lists support tickets for the face that the route's scope resolves to. The exported screen picks
 * one of two wrapped forms of the same list component, so staff and members share the loading,
 * tabs and rows. Face and status tab together decide what is requested. The reply feeds three
 * things: the counts in the tab labels, the rows, and the ticket that a split view may open by
 * itself. Rows open through the pane navigator, while the new-ticket form is pushed on the router.
 */
import { router } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { withSignIn } from '@/components/session/withSignIn';
import { withSplitView } from '@/components/shell/withSplitView';
import { TicketRow } from '@/components/support/TicketRow';
import {
  AppHeader,
  Chip,
  ChipRow,
  colors,
  FLOATING_BUTTON_ROOM,
  FloatingButton,
  IconButton,
  List,
  LoadFace,
  readableColumn,
  Screen,
  spacing,
} from '@/components/ui';
import { useLoad } from '@/lib/load/useLoad';
import { useToday } from '@/lib/load/useNow';
import { usePaneNav, useScreenParams, useSplitAutoOpen } from '@/lib/navigation/pane';
import { useListState } from '@/lib/navigation/showInList';
import { supportApiFor } from '@/lib/support/api';
import { ticketsChanged } from '@/lib/support/changes';
import { TICKET_STATUS_TABS } from '@/lib/support/labels';
import { faceOf, supportHref, tabText } from '@/lib/support/rules';
import type { SupportTicketList } from '@/lib/support/types';

const TITLE = '问题反馈';

const NO_TICKETS = {
  icon: 'chatbubbles-outline',
  title: '还没有反馈记录',
  text: '遇到问题可以提交给我们，写清楚现象、期望和复现步骤，处理进度会在这里更新。',
} as const;

function TicketList() {
  const face = faceOf(useScreenParams().scope);
  const nav = usePaneNav();
  // Starts on the tab whose key is 0. The '/support' key matches the first argument the new-ticket
  // form gives showInList, so change the two together.
  const [status, setStatus] = useListState('/support', 0);
  // The counts are the same for every tab, and stay while another one loads.
  const [counts, setCounts] = useState<SupportTicketList['counts']>();
  // Asks for page 1 of the chosen status again whenever the face or the tab changes, and also on
  // ticketsChanged.
  const tickets = useLoad(() => supportApiFor(face).list(status, 1), [face, status], {
    reloadOn: ticketsChanged,
    onLoaded: (reply) => setCounts(reply.counts),
  });
  // Undefined while nothing has loaded and when the chosen tab is empty. In both cases the call
  // below gets no address to open. With a first ticket of id 12 it gets supportHref(face, '/12').
  const first = tickets.data?.list[0];
  useSplitAutoOpen(first && supportHref(face, `/${first.id}`), !tickets.loading);

  const report = () => router.push(supportHref(face, '/new'));

  const today = useToday();

  const header = (
    <View style={styles.header}>
      <AppHeader
        back
        borderless
        title={TITLE}
        right={<IconButton icon="add-circle-outline" label="新建反馈" size={24} onPress={report} />}
      />
      <View style={readableColumn}>
        <ChipRow contentContainerStyle={styles.tabs}>
          {TICKET_STATUS_TABS.map((tab) => (
            <Chip
              key={tab.key}
              size="sm"
              tone="dark"
              label={tabText(tab, counts)}
              selected={tab.key === status}
              onPress={() => setStatus(tab.key)}
            />
          ))}
        </ChipRow>
      </View>
    </View>
  );

  return (
    <Screen header={header}>
      <LoadFace load={tickets} empty={NO_TICKETS} isEmpty={({ list }) => list.length === 0}>
        {({ list }) => (
          <List
            data={list}
            keyExtractor={(ticket) => String(ticket.id)}
            renderItem={({ item }) => (
              <TicketRow
                ticket={item}
                face={face}
                today={today}
                onPress={() => nav.push(supportHref(face, `/${item.id}`))}
              />
            )}
            gap={spacing.md}
            refreshing={tickets.refreshing}
            onRefresh={tickets.refresh}
            contentContainerStyle={styles.list}
          />
        )}
      </LoadFace>
      <FloatingButton label="提交反馈" icon="pencil" onPress={report} />
    </Screen>
  );
}

/**
 * Wrapped once at module level, because wrapping during a render would make a new component type
 * each time, and React would remount the list and drop its state.
 */
const StaffTickets = withSplitView(TicketList);
/**
 * Sign-in goes outside the split view, so the member form is the staff one with one more layer
 * around it.
 */
const MemberTickets = withSignIn(TITLE, StaffTickets);

export default function SupportListScreen() {
  return faceOf(useScreenParams().scope) === 'staff' ? <StaffTickets /> : <MemberTickets />;
}

const styles = StyleSheet.create({
  header: {
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: colors.border,
    backgroundColor: colors.surface,
  },
  tabs: { paddingHorizontal: spacing.lg, paddingBottom: spacing.md },
  list: { padding: spacing.lg, paddingBottom: FLOATING_BUTTON_ROOM },
});
