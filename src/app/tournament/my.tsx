/*
 * Lists the member's tournament entries in two tabs, those still running and those that have
 * ended, and lets the member pay for or cancel one. A single load feeds both tabs, which are
 * filtered from it on each render. Cancelling asks for confirmation, calls the server, then
 * announces the change; the load listens to that same signal, so the list catches up without being
 * edited locally. Cards hold no state and report a cancel to the screen, which runs one shared
 * action for all of them.
 */
import { router } from 'expo-router';
import { StyleSheet, Text, View } from 'react-native';

import { withSignIn } from '@/components/session/withSignIn';
import { SmallCover } from '@/components/tournament/covers';
import { TopBar } from '@/components/tournament/TopBar';
import { StatusBadge } from '@/components/tournament/StatusBadge';
import {
  Button,
  Card,
  CardList,
  colors,
  Empty,
  Icon,
  IconButton,
  LoadFace,
  Screen,
  showAlert,
  spacing,
  TabRow,
  textStyles,
} from '@/components/ui';
import { yuan } from '@/lib/format/money';
import { joined } from '@/lib/format/text';
import { useAction } from '@/lib/load/useAction';
import { useLoad } from '@/lib/load/useLoad';
import { useListState } from '@/lib/navigation/showInList';
import { ordersChanged } from '@/lib/orders/changes';
import { tournamentsChanged } from '@/lib/tournament/actions';
import { cancelEntry, getMyEntries } from '@/lib/tournament/api';
import {
  awaitsPayment,
  canMemberCancelEntry,
  entryCancelConfirmText,
  entryCancelResultText,
  hasEnded,
  MY_ENTRY_TABS,
  payStateText,
} from '@/lib/tournament/entries';
import { TONES } from '@/lib/tournament/labels';
import type { TournamentEntry } from '@/lib/tournament/types';

const TITLE = '我的赛事';

/**
 * These keys define the tab type, and the same keys index `rows`. A new tab therefore needs an
 * entry here, in `rows` and in `MY_ENTRY_TABS`. The texts are spread into `Empty`, so `history`
 * can go without a second line.
 */
const EMPTY_TEXTS = {
  active: { title: '还没有进行中的报名', text: '去赛事列表找一场适合自己水平的比赛' },
  history: { title: '暂无历史报名' },
};

function MyTournamentsScreen() {
  // `cancel` below announces `tournamentsChanged` as well, which is how a cancelled entry gets its
  // new status here.
  const load = useLoad(() => getMyEntries(), [], { reloadOn: tournamentsChanged });
  const [tab, setTab] = useListState<keyof typeof EMPTY_TEXTS>('/tournament/my', 'active');
  const entries = load.data ?? [];
  // Both lists test the same predicate, one negated, so an entry lands in exactly one tab. While
  // nothing has loaded both are empty.
  const rows = { active: entries.filter((entry) => !hasEnded(entry)), history: entries.filter(hasEnded) };
  // The active tab carries its count: with three running entries the parts are the label and `3`,
  // set apart by a space. With none running, or on the history tab, `false` is passed in place of
  // the number, so no zero is shown.
  const tabs = MY_ENTRY_TABS.map(({ key, label }) => ({
    value: key,
    label: joined([label, key === 'active' && rows.active.length > 0 && `${rows.active.length}`], ' '),
  }));

  // `running` is compared with entry ids below, so it has to match the `name` given to `run`. That
  // is what puts the spinner on the pressed card and not on its neighbours.
  const { running, run } = useAction();
  const cancel = (entry: TournamentEntry) =>
    run({
      name: entry.entryId,
      confirm: {
        title: '取消这条报名？',
        message: `${entry.tournamentTitle} · ${whatAndWho(entry)}\n\n${entryCancelConfirmText(entry)}`,
        cancelText: '再想想',
        confirmText: '确认取消',
        destructive: true,
      },
      // An entry can have an order behind it (`orderId`), so a cancel tells the listeners of
      // orders as well as those of tournaments.
      request: () => cancelEntry(entry.entryId),
      announces: [tournamentsChanged, ordersChanged],
      // The outcome text depends on what the server returned. With an empty message no alert
      // appears; otherwise the alert's own result is handed back to `run`.
      onMade(result) {
        const { title, message } = entryCancelResultText(result);
        return message && showAlert(title, message);
      },
      onError: '取消失败',
    });

  const entrants = (
    <IconButton
      icon="people-outline"
      label="常用报名人"
      onPress={() => router.push('/tournament/entrants')}
    />
  );
  return (
    <Screen
      scroll
      refreshing={load.refreshing}
      onRefresh={load.refresh}
      header={
        <TopBar title={TITLE} right={entrants}>
          <TabRow options={tabs} value={tab} onChange={setTab} />
        </TopBar>
      }
    >
      <LoadFace load={load} loadingText="加载中">
        {() =>
          rows[tab].length === 0 ? (
            <Empty icon="trophy-outline" {...EMPTY_TEXTS[tab]} />
          ) : (
            <CardList>
              {rows[tab].map((entry) => (
                <EntryCard
                  key={entry.entryId}
                  entry={entry}
                  cancelling={running === entry.entryId}
                  onCancel={() => cancel(entry)}
                />
              ))}
            </CardList>
          )
        }
      </LoadFace>
    </Screen>
  );
}

export default withSignIn(TITLE, MyTournamentsScreen);

/** Not every entry is the member's own: a parent enters a child. */
const whatAndWho = ({ eventName, name, partnerName }: TournamentEntry) =>
  joined([eventName, joined([name, partnerName], ' / ')]);

interface EntryCardProps {
  entry: TournamentEntry;
  cancelling: boolean;
  onCancel: () => void;
}

/**
 * Optional parts are guarded by real booleans, `feeCent > 0` and `!!remark`, because React Native
 * would try to render a bare `0` or empty string, and text outside a `Text` is an error. A free
 * entry thus shows neither price nor payment state. The notice about changed details is held back
 * once the entry has ended, however many fields changed.
 */
function EntryCard({ entry, cancelling, onCancel }: EntryCardProps) {
  const { tournamentId, startDate, feeCent, remark } = entry;
  return (
    <Card role="listitem" onPress={() => router.push(`/tournament/${tournamentId}`)} style={styles.card}>
      <View style={styles.top}>
        <SmallCover uri={entry.coverImage} />
        <View style={styles.texts}>
          <Text numberOfLines={2} style={textStyles.title}>
            {entry.tournamentTitle}
          </Text>
          <Text numberOfLines={1} style={textStyles.detailMuted}>
            {whatAndWho(entry)}
          </Text>
          {!!startDate && <Text style={textStyles.captionMuted}>{startDate}</Text>}
        </View>
      </View>
      <View style={styles.footer}>
        <View>
          <StatusBadge kind="entry" size="sm" status={entry.status} />
        </View>
        {feeCent > 0 && (
          <>
            <Text style={styles.fee}>{yuan(feeCent)}</Text>
            <Text style={textStyles.captionMuted}>{payStateText(entry)}</Text>
          </>
        )}
        <View style={styles.buttons}>
          {awaitsPayment(entry) && (
            <Button
              title="继续支付"
              size="sm"
              onPress={() => router.push(`/payment?orderId=${entry.orderId}`)}
            />
          )}
          {canMemberCancelEntry(entry.status) && (
            <Button title="取消报名" variant="outline" size="sm" loading={cancelling} onPress={onCancel} />
          )}
        </View>
      </View>
      {entry.changedFields.length > 0 && !hasEnded(entry) && (
        <View style={styles.hint}>
          <Icon name="alert-circle-outline" size={15} color={colors.amber} />
          <Text style={styles.hintText}>赛事信息在你报名后有更新，点开查看</Text>
        </View>
      )}
      {!!remark && <Text style={textStyles.captionFaint}>{remark}</Text>}
    </Card>
  );
}

/**
 * The footer wraps, so a long price and payment state push the buttons to a new line instead of
 * squeezing them; `marginLeft: 'auto'` keeps the buttons at the right edge.
 */
const styles = StyleSheet.create({
  card: { gap: 10, padding: spacing.md },
  top: { flexDirection: 'row', gap: spacing.md },
  texts: { flex: 1, justifyContent: 'center', gap: 6 },
  footer: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 6 },
  fee: { ...textStyles.labelBold, color: colors.accent },
  buttons: { flexDirection: 'row', gap: 6, marginLeft: 'auto' },
  hint: { flexDirection: 'row', alignItems: 'center', gap: spacing.xs },
  hintText: { ...textStyles.caption, color: TONES.waiting.fg },
});
