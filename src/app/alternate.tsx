/*
 * Shows the member's waiting-list entries and lets them cancel one or go on to payment. Loading
 * and cancelling are tied together by ordersChanged: the cancel action announces it and the load
 * listens for it, so the list is fetched again instead of being edited in place. What an entry
 * allows is decided by alternateActions, and the cards only draw the matching buttons.
 */
import { router } from 'expo-router';
import { StyleSheet, Text, View } from 'react-native';

import { withSignIn } from '@/components/session/withSignIn';
import {
  AppHeader,
  Button,
  Card,
  InfoLine,
  LoadFace,
  RetryLine,
  Screen,
  spacing,
  textStyles,
} from '@/components/ui';
import { Tag } from '@/components/venue/Tag';
import { cancelAlternate } from '@/lib/booking/alternatesApi';
import { alternateCategoryTint, alternateStatusTint } from '@/lib/course/labels';
import { listAllAlternates } from '@/lib/course/ordersApi';
import { alternateActions } from '@/lib/course/rules';
import type { AlternateEntry } from '@/lib/course/types';
import { joined } from '@/lib/format/text';
import { useAction } from '@/lib/load/useAction';
import { useLoad } from '@/lib/load/useLoad';
import { useScreenParams } from '@/lib/navigation/pane';
import { ordersChanged } from '@/lib/orders/changes';
import { seenInWaits } from '@/lib/orders/seen';
import { num } from '@/lib/read/fields';

const TITLE = '我的候补';

function AlternateScreen() {
  // The sid parameter of the route is passed to the listing and is also the load's dependency, so
  // a different value loads a new list.
  const stadiumId = num(useScreenParams().sid);
  const load = useLoad(() => listAllAlternates(stadiumId), [stadiumId], { reloadOn: ordersChanged });
  const { running, run } = useAction();
  // The entry's id names the action. Comparing it with running below puts the loading state on the
  // button of the entry being cancelled and leaves the others alone. The confirm texts travel with
  // the request, so the card itself needs no dialog.
  const cancel = (entry: AlternateEntry) =>
    run({
      name: entry.alternateId,
      confirm: {
        title: '取消候补',
        message: `确定取消「${entry.name}」的候补吗？`,
        cancelText: '再想想',
        confirmText: '取消候补',
        destructive: true,
      },
      // The stadium id comes from the entry and not from the route, because the list can hold
      // entries of several stadiums. The row key joins both ids for the same reason.
      request: () => cancelAlternate(entry.stadiumId, entry.alternateId, seenInWaits(entry.stadiumId)),
      announces: ordersChanged,
      onError: '取消失败',
    });

  // An empty result counts as "no entries" only when it is complete. With nothing found and
  // isPartial true, the empty face is skipped and the retry line appears alone, so a failed source
  // is not mistaken for an empty list. The retry line gives way when load.error is set.
  return (
    <Screen scroll header={<AppHeader back title={TITLE} />}>
      <LoadFace
        load={load}
        isEmpty={({ found, isPartial }) => found.length === 0 && !isPartial}
        empty={{
          icon: 'hourglass-outline',
          title: '暂无候补',
          text: '课程或球局约满时可加入候补，有空位会自动兑现',
        }}
      >
        {({ found, isPartial }) => (
          <>
            {isPartial && !load.error && <RetryLine error="部分候补加载失败" onRetry={load.reload} />}
            {found.map((entry) => (
              <EntryCard
                key={`${entry.stadiumId}-${entry.alternateId}`}
                entry={entry}
                busy={running === entry.alternateId}
                onCancel={() => cancel(entry)}
              />
            ))}
          </>
        )}
      </LoadFace>
    </Screen>
  );
}

/**
 * EntryCard and styles may stand below this line because they are first used on render. TITLE has
 * to stand above it, since its value is read right here.
 */
export default withSignIn(TITLE, AlternateScreen);

function EntryCard({
  entry,
  busy,
  onCancel,
}: {
  entry: AlternateEntry;
  busy: boolean;
  onCancel: () => void;
}) {
  // Payment is offered only inside the canCancel block, so an entry with canPay but without
  // canCancel shows no buttons. Paying happens on the orders page, to which the button leads.
  const { canCancel, canPay } = alternateActions(entry);
  return (
    <Card padded role="group" aria-label={entry.name} style={styles.card}>
      <View style={styles.row}>
        <Tag text={entry.categoryText} color={alternateCategoryTint(entry.category)} />
        <Text numberOfLines={1} style={styles.name}>
          {entry.name}
        </Text>
        <Text style={[textStyles.label, { color: alternateStatusTint(entry.status) }]}>
          {entry.statusText}
        </Text>
      </View>
      <InfoLine icon="location-outline" text={entry.stadiumName} />
      <InfoLine icon="calendar-outline" text={joined([entry.dateText, entry.timeText])} />
      {canCancel && (
        <View style={styles.row}>
          <Button size="sm" variant="outline" title="取消候补" loading={busy} onPress={onCancel} />
          {canPay && <Button size="sm" title="去支付" onPress={() => router.push('/orders')} />}
        </View>
      )}
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { gap: spacing.sm },
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-end', gap: spacing.sm },
  name: { ...textStyles.title, flex: 1 },
});
