/*
 * Lists waitlist entries, either for the store in use or for the class named by the route, and
 * lets staff cancel a wait. The route scope decides which store and dates enter the query. Tapping
 * a row opens a detail sheet, and the cancel sheet can be reached from the row or from that sheet.
 * The shown and cancelling states together decide which sheet is visible, one at a time.
 */
import { router } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { Button, Card, Chip, ChipRow, colors, Sheet, spacing, textStyles } from '@/components/ui';
import {
  comingWeekRange,
  DateQuick,
  humanDate,
  KV,
  Pill,
  SearchField,
  useRange,
  useStadiumNames,
  ValueRow,
  WorkList,
  WorkScreen,
  type QuickRangeKey,
  useToday,
} from '@/components/work/kit';
import { CustomerPhone } from '@/components/work/leads/CustomerPhone';
import { CancelWaitSheet } from '@/components/work/plans/CancelWaitSheet';
import { SmallButton } from '@/components/work/plans/SmallButton';
import { useOpened } from '@/lib/dialog/useOpened';
import { joined } from '@/lib/format/text';
import { useScreenParams } from '@/lib/navigation/pane';
import * as scheduleCreateApi from '@/lib/work/facades/scheduleCreateApi';
import { plansChanged } from '@/lib/work/plans/api';
import { planHref } from '@/lib/work/plans/links';
import {
  daysAsked,
  isStillWaiting,
  onlySchedule,
  recordScope,
  WAITLIST_DEFAULT_STATUS,
  WAITLIST_FILTERS,
  waitlistFacts,
  waitlistPill,
  waitlistTime,
} from '@/lib/work/plans/recordRules';
import type { WaitlistEntry } from '@/lib/work/plans/types';
import { useStoreInUse } from '@/lib/workSession/useWorkScope';
import { useWorkStore } from '@/lib/workSession/workStore';

const RANGE_KEYS: QuickRangeKey[] = ['today', 'tomorrow', 'week7', 'month'];

export default function WaitlistScreen() {
  const { scheduleId, date } = useScreenParams();
  const scope = recordScope({ scheduleId, date });
  const storeInUse = useStoreInUse();
  const storeNames = useStadiumNames();
  const today = useToday();
  const [range, setRange] = useRange(comingWeekRange);
  const [status, setStatus] = useState<number | null>(WAITLIST_DEFAULT_STATUS);
  // The text being typed is kept apart from keyword, which takes the trimmed text only on search,
  // so typing alone does not change the query.
  const [typed, setTyped] = useState('');
  const [keyword, setKeyword] = useState('');
  // The entry behind the detail sheet. It stays set while the cancel sheet is open, so backing out
  // of that returns to the details.
  const [shown, setShown] = useState<WaitlistEntry | null>(null);
  const [cancelling, setCancelling] = useOpened<WaitlistEntry | null>(null);

  // A scoped visit sends no store, so the class is found even if it belongs to a store other than
  // the one in use.
  const stadiumId = scope.isScoped ? undefined : storeInUse;
  const query = { stadiumId, keyword, status, ...daysAsked(scope, range) };

  // The reply is treated as the complete list, hence hasMore is false. Narrowing to one class
  // happens here, after the reply, by scheduleId.
  const fetchAll = async () => ({
    items: onlySchedule(await scheduleCreateApi.waitlist(query), scope.scheduleId),
    hasMore: false,
  });

  // Used once a cancellation is done: clearing only cancelling would bring back the details of an
  // entry that has just changed.
  function closeSheets() {
    setCancelling(null);
    setShown(null);
  }

  // Gives the row and the sheet the same props, so both offer cancelling under the same condition.
  // onCancel only opens the cancel sheet. storeName is undefined when the store is missing from
  // the names.
  const propsOf = (entry: WaitlistEntry) => ({
    entry,
    storeName: storeNames.get(entry.stadiumId),
    onCancel: isStillWaiting(entry) ? () => setCancelling(entry) : undefined,
  });

  // The date chips are left out for a scoped visit, where the user does not choose the range.
  // Filter chips are keyed by label because code can be null, as the status state allows.
  const header = (
    <View style={styles.stack}>
      <SearchField
        placeholder="会员 / 手机号"
        value={typed}
        onChangeText={setTyped}
        onSearch={() => setKeyword(typed.trim())}
      />
      {!scope.isScoped && <DateQuick keys={RANGE_KEYS} value={range} onChange={setRange} />}
      <ChipRow>
        {WAITLIST_FILTERS.map(({ code, label }) => (
          <Chip
            key={label}
            size="sm"
            label={label}
            selected={code === status}
            onPress={() => setStatus(code)}
          />
        ))}
      </ChipRow>
    </View>
  );

  // query is a new object on each render, so it is serialised for the list to compare by content.
  // scheduleId is passed separately because it also changes the result in fetchAll. Both sheets
  // depend on cancelling: the details give way while it is set. Closing the cancel sheet clears
  // only that state, leading back to the details or, if it was opened from a row, to the list.
  return (
    <WorkScreen raw title="候补列表" subtitle={scope.subtitle || undefined}>
      <WorkList
        fetcher={fetchAll}
        filters={[JSON.stringify(query), scope.scheduleId]}
        reloadOn={plansChanged}
        keyExtractor={({ id }) => String(id)}
        renderItem={(entry) => <EntryRow {...propsOf(entry)} today={today} onPress={() => setShown(entry)} />}
        header={header}
        emptyIcon="hourglass-outline"
        emptyTitle={status === WAITLIST_DEFAULT_STATUS ? '没有等待中的候补' : '没有候补'}
        emptyText={
          scope.isScoped ? '这节课目前没有符合条件的候补记录，可以换个状态看看' : '换个日期或状态再看看'
        }
      />
      {shown && !cancelling && <EntrySheet {...propsOf(shown)} onClose={closeSheets} />}
      {cancelling && (
        <CancelWaitSheet
          entry={cancelling}
          member={cancelling.memberDisplayName}
          onDone={closeSheets}
          onClose={() => setCancelling(null)}
        />
      )}
    </WorkScreen>
  );
}

interface EntryProps {
  entry: WaitlistEntry;
  storeName?: string;
  /** Absent once the wait is over. */
  onCancel?: () => void;
}

/**
 * Only the row needs today, which humanDate takes along with the entry's date.
 */
interface EntryRowProps extends EntryProps {
  today: Date;
  onPress: () => void;
}

function EntryRow({ entry, today, storeName, onCancel, onPress }: EntryRowProps) {
  const { memberDisplayName, scheduleName, remark } = entry;
  // When this is empty, the queue time is left out of the caption instead of showing the suffix
  // alone.
  const queued = waitlistTime(entry.queuedAt);
  return (
    <Card
      padded
      role="group"
      aria-label={`${memberDisplayName} ${scheduleName}`}
      onPress={onPress}
      style={styles.card}
    >
      <View style={styles.line}>
        <Text style={textStyles.title}>{memberDisplayName}</Text>
        <Pill {...waitlistPill(entry)} />
      </View>
      <Text style={textStyles.detail}>
        {joined([scheduleName, `${humanDate(entry.date, today)} ${entry.timeText}`])}
      </Text>
      <Text style={textStyles.captionMuted}>{joined([storeName, queued && `${queued} 候补`])}</Text>
      <View style={styles.line}>
        <View style={styles.contact}>
          <CustomerPhone phone={entry.memberPhone} />
          {!!remark && <Text style={textStyles.captionMuted}>{`备注：${remark}`}</Text>}
        </View>
        {onCancel && <SmallButton title="取消候补" tint={colors.accent} onPress={onCancel} />}
      </View>
    </Card>
  );
}

/**
 * Shows one entry's details, with the phone number on a line of its own under the name because it
 * is a control, not plain text.
 */
function EntrySheet({ entry, storeName, onCancel, onClose }: EntryProps & { onClose: () => void }) {
  const portal = useWorkStore((s) => s.portal);

  // Closes the sheet before navigating. The list screen stays mounted beneath the plan, so a sheet
  // left open would still be there on return.
  function openPlan() {
    onClose();
    router.push(planHref(portal, entry.scheduleId));
  }

  // The cancel button appears only with onCancel, and pressing it swaps this sheet for the cancel
  // sheet.
  const footer = (
    <View style={styles.stack}>
      <Button fullWidth title="查看教学计划" onPress={openPlan} />
      {onCancel && <Button fullWidth variant="outline" title="取消候补" onPress={onCancel} />}
    </View>
  );

  return (
    <Sheet visible placement="center" title="候补详情" maxHeightRatio={0.9} footer={footer} onClose={onClose}>
      <KV k="会员" v={entry.memberDisplayName} />
      <ValueRow label="" control={<CustomerPhone phone={entry.memberPhone} />} />
      {waitlistFacts(entry, storeName).map(([label, value]) => (
        <KV key={label} k={label} v={value} />
      ))}
    </Sheet>
  );
}

const styles = StyleSheet.create({
  stack: { gap: spacing.sm },
  card: { gap: spacing.xs },
  line: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: spacing.sm },
  contact: { flex: 1, alignItems: 'flex-start', gap: spacing.xs },
});
