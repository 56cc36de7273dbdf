/*
 * Gives an organizer the entries of one tournament, grouped by event, with buttons to approve or
 * reject each. The full list is loaded once for the `id` parameter, and the filter and the groups
 * are derived from it in memory, so switching filters sends no request. Each card runs its own
 * review action and is handed the screen's `reload`, which brings back the new statuses. An entry
 * that is no longer pending then drops out of the default filter.
 */
import { Fragment, useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { withSignIn } from '@/components/session/withSignIn';
import { TopBar } from '@/components/tournament/TopBar';
import { StatusBadge } from '@/components/tournament/StatusBadge';
import {
  Button,
  Card,
  CardList,
  colors,
  Empty,
  font,
  Icon,
  LoadFace,
  Screen,
  Segmented,
  spacing,
  textStyles,
} from '@/components/ui';
import { dial } from '@/lib/device/dial';
import { joined } from '@/lib/format/text';
import { useAction } from '@/lib/load/useAction';
import { useLoad } from '@/lib/load/useLoad';
import { useScreenParams } from '@/lib/navigation/pane';
import { num } from '@/lib/read/fields';
import { getOrganizerEntries, reviewEntry } from '@/lib/tournament/api';
import { groupByEvent, isApproved, isPending } from '@/lib/tournament/entries';
import { genderText } from '@/lib/tournament/labels';
import type { TournamentEntry } from '@/lib/tournament/types';

const TITLE = '报名名单';

/**
 * `as const` keeps the values as literal types, so they can be matched against the keys of
 * `PASSES`.
 */
const FILTERS = [
  { value: 'pending', label: '待处理' },
  { value: 'approved', label: '已通过' },
  { value: 'all', label: '全部' },
] as const;

/**
 * One predicate for each filter value. The keys also type the filter state, so a value added to
 * `FILTERS` needs its test here.
 */
const PASSES = { pending: isPending, approved: isApproved, all: () => true };

function OrganizerEntriesScreen() {
  const id = num(useScreenParams().id);
  const load = useLoad(() => getOrganizerEntries(id), [id]);
  const [filter, setFilter] = useState<keyof typeof PASSES>('pending');
  const entries = load.data ?? [];
  // Filtering comes before grouping, so an event with no matching entry gets no heading, and the
  // number beside a heading counts the visible cards, not all entries of that event.
  const groups = groupByEvent(entries.filter(PASSES[filter]));

  // Counts the whole list whatever the filter: with 8 entries of which 3 are pending it reads 8
  // and 3, even on the approved tab. It stays blank while there are no entries, which covers the
  // time before the load ends.
  const counts =
    entries.length > 0 ? `共 ${entries.length} 条 · 待处理 ${entries.filter(isPending).length}` : '';
  // The pending filter has its own wording, because an empty pending list is normal once all
  // entries are handled.
  const empty =
    filter === 'pending'
      ? { title: '没有待处理的报名', text: '新报名会出现在这里' }
      : { title: '还没有人报名', text: '分享赛事让更多球友看到' };

  return (
    <Screen
      scroll
      header={
        <TopBar title={TITLE} subtitle={counts}>
          <View style={styles.filters}>
            <Segmented options={FILTERS} value={filter} onChange={setFilter} />
          </View>
        </TopBar>
      }
    >
      <LoadFace load={load} loadingText="加载中">
        {() => (
          <>
            {groups.length === 0 && <Empty icon="people-outline" {...empty} />}
            {groups.map(([eventName, group]) => (
              <Fragment key={eventName}>
                <Text role="heading" style={textStyles.title}>
                  {eventName} <Text style={styles.count}>{group.length}</Text>
                </Text>
                <CardList>
                  {group.map((entry) => (
                    <EntryCard key={entry.entryId} entry={entry} reload={load.reload} />
                  ))}
                </CardList>
              </Fragment>
            ))}
          </>
        )}
      </LoadFace>
    </Screen>
  );
}

export default withSignIn(TITLE, OrganizerEntriesScreen);

/**
 * The action lives in the card, not the screen, so `busy` disables the buttons of this entry alone
 * and the organizer can go on with the next one meanwhile.
 */
function EntryCard({ entry, reload }: { entry: TournamentEntry; reload: () => Promise<void> }) {
  const { entryId, name, partnerName, gender, birthDate, school, phone } = entry;

  const { busy, run } = useAction();
  // `false` serves two buttons: it rejects a pending entry and also takes back an approval. Both
  // go out as the same request, so the server sees no difference between them. No confirmation is
  // asked in either case.
  const review = (approve: boolean) =>
    run({
      request: () => reviewEntry(entryId, approve),
      onError: '操作失败',
      reload,
    });

  // The status decides the buttons: a pending entry offers reject and approve, an approved one
  // offers taking the approval back, and an entry that is neither gets none. The phone row is left
  // out when there is no number, and the line under the name falls back to a fixed text when
  // gender, birth date and school yield nothing.
  return (
    <Card padded role="listitem" style={styles.card}>
      <View style={styles.row}>
        <View style={styles.texts}>
          <Text style={textStyles.title}>
            {name}
            {!!partnerName && <Text style={styles.partner}>{` / ${partnerName}`}</Text>}
          </Text>
          <Text style={textStyles.captionMuted}>
            {joined([genderText(gender), birthDate, school]) || '未填更多信息'}
          </Text>
        </View>
        <StatusBadge kind="entry" size="sm" status={entry.status} />
      </View>
      <View style={styles.row}>
        {!!phone && (
          <Pressable role="link" onPress={() => dial(phone)} style={styles.phone}>
            <Icon name="call-outline" size={15} color={colors.primary} />
            <Text style={textStyles.link}>{phone}</Text>
          </Pressable>
        )}
        <View style={[styles.row, styles.actions]}>
          {isPending(entry) && (
            <>
              <Button
                title="拒绝"
                variant="outline"
                size="sm"
                disabled={busy}
                onPress={() => review(false)}
              />
              <Button title="通过" size="sm" disabled={busy} onPress={() => review(true)} />
            </>
          )}
          {isApproved(entry) && (
            <Button
              title="撤销通过"
              variant="outline"
              size="sm"
              disabled={busy}
              onPress={() => review(false)}
            />
          )}
        </View>
      </View>
    </Card>
  );
}

/**
 * `actions` is laid over `row`, and its auto margin keeps the buttons at the right edge even when
 * no phone number stands on the left.
 */
const styles = StyleSheet.create({
  filters: { paddingHorizontal: spacing.lg, paddingBottom: spacing.md },
  count: { ...textStyles.detailFaint, fontWeight: font.weight.regular },
  card: { gap: spacing.sm },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  texts: { flex: 1, gap: spacing.xs },
  partner: { fontWeight: font.weight.regular },
  phone: { height: 36, flexDirection: 'row', alignItems: 'center', gap: spacing.xs },
  actions: { marginLeft: 'auto' },
});
