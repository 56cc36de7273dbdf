/*
 * Shows the member's bookings in two modes, upcoming and by date range, with a filter by kind. Two
 * hooks supply the data, and the current mode picks which one feeds the tabs, the list and the
 * refresh action. Because sources can fail one kind at a time, the screen tracks which kinds may
 * be incomplete and avoids giving counts or saying "none" for them.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { BookingDays } from '@/components/booking/myBookings/BookingDays';
import { KindLinks } from '@/components/booking/myBookings/KindLinks';
import { RangeButton } from '@/components/booking/myBookings/RangeButton';
import { withSignIn } from '@/components/session/withSignIn';
import {
  AppHeader,
  Chip,
  colors,
  Empty,
  LoadError,
  Loading,
  readableColumn,
  RetryLine,
  Screen,
  Segmented,
  spacing,
} from '@/components/ui';
import { BOOKING_KINDS, BOOKING_META, type BookingKind } from '@/lib/booking/myBookingEntries';
import { useMyBookings } from '@/lib/booking/myBookings';
import { useBookingHistory } from '@/lib/booking/useBookingHistory';
import { useScreenParams } from '@/lib/navigation/pane';

type KindFilter = BookingKind | 'all';

const TITLE = '我的预约';
const FILTERS: readonly KindFilter[] = ['all', ...BOOKING_KINDS];

export default withSignIn(TITLE, BookingsScreen);

function BookingsScreen() {
  const params = useScreenParams();
  // The route's kind is accepted only if it is one of the known filters. A missing or unknown
  // value selects "all".
  const [filter, setFilter] = useState<KindFilter>(FILTERS.find((kind) => kind === params.kind) ?? 'all');
  const [mode, setMode] = useState<'upcoming' | 'history'>('upcoming');

  // Both hooks run in both modes, since hooks may not be called conditionally. The history list is
  // requested by showHistory when the user enters that mode.
  const upcoming = useMyBookings();
  const history = useBookingHistory();
  const { items, loading, refreshing, refresh } = mode === 'history' ? history : upcoming;
  const itemsOf = (kind: KindFilter) => items.filter((item) => kind === 'all' || item.kind === kind);
  const shown = itemsOf(filter);
  // History has a single error for the whole list, so a failure there marks all kinds as failed.
  // Upcoming bookings report the failed kinds one by one.
  const failedKinds = mode === 'history' ? (history.error ? BOOKING_KINDS : []) : upcoming.failedKinds;
  // A list is complete, and an empty one means "none", only when every source of that kind has answered.
  const mayLackSome = (kind: KindFilter) => failedKinds.some((failed) => kind === 'all' || failed === kind);

  // A count is shown only when it can be relied on. Five complete bookings give "全部 5"; while
  // loading, or after one kind has failed, the label is plain "全部".
  const tabs = FILTERS.map((kind) => {
    const name = kind === 'all' ? '全部' : BOOKING_META[kind].short;
    return { value: kind, label: loading || mayLackSome(kind) ? name : `${name} ${itemsOf(kind).length}` };
  });

  // In history mode a load error takes the place of the title, which is why body has no separate
  // error face for that mode.
  const empty =
    mode === 'history'
      ? { title: history.error || '这段时间没有预约记录', text: '可以点上方日期换一个时间段' }
      : {
          title: filter === 'all' ? '暂无预约' : `暂无${BOOKING_META[filter].short}预约`,
          text: '约好的课程、场地、球局和赛事会显示在这里',
        };

  // Pressing the chip again while history is already open does not request the list a second time.
  function showHistory() {
    if (mode !== 'history') history.loadHistory();
    setMode('history');
  }

  // The order of the checks matters. Bookings already at hand stay visible during a refresh or
  // after a partial failure, and only an empty selection goes on to the loading, error and empty
  // faces. The key on BookingDays changes with mode and filter, so its inner state starts anew for
  // each combination.
  function body() {
    if (shown.length > 0) {
      return (
        <>
          {mayLackSome(filter) && <RetryLine error="部分预约加载失败" onRetry={refresh} />}
          <BookingDays
            key={`${mode} ${filter}`}
            bookings={shown}
            refreshing={refreshing}
            onRefresh={refresh}
          />
        </>
      );
    }
    if (loading || refreshing) return <Loading />;
    // Must come before the empty face; otherwise a kind that failed to load would be reported as
    // having no bookings.
    if (mode === 'upcoming' && mayLackSome(filter)) {
      return <LoadError error="暂时无法获取预约，请稍后重试" onRetry={refresh} />;
    }
    return <Empty icon="calendar-outline" {...empty} />;
  }

  const header = (
    <>
      <AppHeader title={TITLE} back borderless />
      <View style={styles.band}>
        <View style={styles.controls}>
          <View style={styles.modes}>
            <Chip
              label="未开始"
              size="sm"
              selected={mode === 'upcoming'}
              onPress={() => setMode('upcoming')}
            />
            <Chip label="按日期查看" size="sm" selected={mode === 'history'} onPress={showHistory} />
            {mode === 'history' && <RangeButton range={history.range} onApply={history.setRange} />}
          </View>
          <Segmented options={tabs} value={filter} onChange={setFilter} />
        </View>
      </View>
    </>
  );

  return (
    <Screen header={header}>
      {filter !== 'all' && <KindLinks kind={filter} />}
      {body()}
    </Screen>
  );
}

const styles = StyleSheet.create({
  band: {
    alignItems: 'center',
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: colors.border,
    backgroundColor: colors.surface,
  },
  controls: {
    ...readableColumn,
    gap: spacing.sm,
    paddingHorizontal: spacing.lg,
    paddingBottom: spacing.md,
  },
  modes: { minHeight: 36, flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: spacing.sm },
});
