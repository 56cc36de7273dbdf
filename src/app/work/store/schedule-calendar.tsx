/*
 * Shows one week of teaching plans in a grid and can copy them to the following week. Store, week,
 * status and the other choices form the query; its plans feed the grid, the empty hint and the
 * copy action. Picking a plan opens its summary, whose choice and visibility come from usePending.
 * WeekSwitch holds no week of its own and reports each move back to the screen.
 */
import { useState } from 'react';
import { ActivityIndicator, Pressable, StyleSheet, Text, View } from 'react-native';

import { colors, Icon, IconButton, RetryLine, showAlert, spacing, textStyles } from '@/components/ui';
import { CampusChips, HeaderAction, Hint, useToday, WorkScreen, ymd } from '@/components/work/kit';
import { PlanSummary, StatusSelect, WeekSheet } from '@/components/work/plans/calendarSheets';
import { ScheduleFilters } from '@/components/work/plans/ScheduleFilters';
import { WEEK_GRID_WIDTH, WeekGrid } from '@/components/work/plans/WeekGrid';
import { useAction } from '@/lib/load/useAction';
import { useLatest } from '@/lib/load/useLatest';
import { choosesStore, storeParam } from '@/lib/work/core/portalPaths';
import * as scheduleCreateApi from '@/lib/work/facades/scheduleCreateApi';
import { usePending } from '@/lib/work/kit/usePending';
import { plansChanged } from '@/lib/work/plans/api';
import { CALENDAR_FILTER_KEYS, shiftWeek, weekLabel, weekRange, type Week } from '@/lib/work/plans/calendar';
import { withoutStoreChoices, type PlanFilterValue } from '@/lib/work/plans/listRules';
import { mayCreatePlans } from '@/lib/work/plans/rights';
import { PLAN_STATUS, type TeachingPlan } from '@/lib/work/plans/types';
import { copyEach, copyQuestion, copyWholeWeek } from '@/lib/work/plans/weekCopy';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';
import { useListStore } from '@/lib/workSession/useWorkScope';
import { useWorkStore } from '@/lib/workSession/workStore';

/**
 * One shared array keeps plans the same object between renders while there is no data; a literal
 * [] in the component would hand the grid a new prop each time.
 */
const NO_PLANS: TeachingPlan[] = [];

export default function ScheduleCalendarScreen() {
  const portal = useWorkStore((s) => s.portal);
  const mayCopy = useWorkStore((s) => mayCreatePlans(s.access, s.portal));
  const today = ymd(useToday());
  const [storeId, setStoreId] = useListStore();
  // The state stays undefined until a week is picked, and the default is worked out on each
  // render. Until then the shown week follows today; afterwards it stays where the user put it.
  const [week = weekRange(today), setWeek] = useState<Week>();
  const [status, setStatus] = useState('');
  const [choices, setChoices] = useState<PlanFilterValue>({});
  const summary = usePending<TeachingPlan | null>(null);
  const openSummary = useLatest(summary.open);

  const [monday, sunday] = week;
  const picksStore = choosesStore(portal);
  // The store goes through storeParam because its meaning depends on the portal. Portals without a
  // store picker load at once, while the others wait until storeId is no longer null.
  const query = {
    stadiumId: storeParam(portal, storeId),
    dateStart: monday,
    dateEnd: sunday,
    status,
    ...choices,
  };
  const { data, loading, error, refreshing, reload, refresh } = useWorkQuery(
    scheduleCreateApi.weekSchedules,
    [query],
    { enabled: !picksStore || storeId !== null },
  );
  const plans = data ?? NO_PLANS;

  const copying = useAction();

  // Copies the shown week forward after a confirmation, then moves the calendar to the week that
  // received the copies. The two early returns show an alert and never reach copying.run.
  function copyToNextWeek() {
    // Cancelled plans count neither towards the number in the question nor towards the plans
    // handed to copyEach.
    const standing = plans.filter((plan) => plan.status !== PLAN_STATUS.cancelled);
    if (standing.length === 0) return showAlert('这一周没有可复制的教学计划');
    if (!storeId) return showAlert('请先选择门店');
    // Object.keys counts a key even if its value is undefined, so choices must lose a key
    // altogether to count as unfiltered.
    const filtered = status !== '' || Object.keys(choices).length > 0;
    return copying.run({
      confirm: copyQuestion(standing.length, monday, filtered),
      // A filtered view must copy only what it shows. If a filter leaves 5 plans and 1 is
      // cancelled, copyEach gets the other 4. Without a filter, a single call names the store and
      // the Monday instead of listing plans.
      request: () => (filtered ? copyEach(standing) : copyWholeWeek(storeId, monday)),
      announces: plansChanged,
      // The outcome is a list of arguments, spread into showAlert.
      onMade: (outcome) => void showAlert(...outcome),
      onDone: () => setWeek(shiftWeek(monday, 1)),
      onError: '复制失败',
    });
  }

  // Choices tied to the previous store must not stay in the query for the new one. React batches
  // both updates, so no render pairs the new store with the old choices.
  function chooseStore(id: number | null) {
    setStoreId(id);
    setChoices(withoutStoreChoices(choices));
  }

  // The copy button is disabled during loading because plans is the empty fallback on a first
  // load, and copying then would wrongly report an empty week. The empty hint waits for loading
  // and errors to clear for the same reason. The spinner lies over the grid but ignores touches.
  return (
    <WorkScreen
      raw
      fullWidth
      title="教学日历"
      right={
        mayCopy && (
          <HeaderAction
            icon="copy-outline"
            label={copying.busy ? '复制中…' : '复制到下一周'}
            disabled={copying.busy || loading}
            onPress={copyToNextWeek}
          />
        )
      }
    >
      <View style={styles.page}>
        <View style={styles.top}>
          <View style={styles.line}>
            {picksStore && <CampusChips compact value={storeId} onChange={chooseStore} />}
            <WeekSwitch week={week} today={today} isNarrow={picksStore} onChange={setWeek} />
          </View>
          <View style={styles.line}>
            <StatusSelect value={status} onChange={setStatus} />
            <ScheduleFilters
              keys={CALENDAR_FILTER_KEYS[portal ?? 'coach']}
              value={choices}
              stadiumId={storeId}
              onChange={setChoices}
            />
          </View>
          {!!error && <RetryLine error={error} onRetry={reload} />}
          {!loading && !error && plans.length === 0 && <Hint>这一周没有教学计划</Hint>}
        </View>
        <WeekGrid
          monday={monday}
          today={today}
          plans={plans}
          refreshing={refreshing}
          onRefresh={refresh}
          onPick={openSummary}
        />
        {loading && <ActivityIndicator aria-label="加载中" color={colors.primary} style={styles.spinner} />}
      </View>
      {summary.choice && (
        <PlanSummary plan={summary.choice} visible={summary.visible} onClose={summary.close} />
      )}
    </WorkScreen>
  );
}

interface WeekSwitchProps {
  week: Week;
  today: string;
  /**
   * True when the store picker shares the row; it is passed to weekLabel, which writes the label.
   */
  isNarrow: boolean;
  onChange: (week: Week) => void;
}

function WeekSwitch({ week, today, isNarrow, onChange }: WeekSwitchProps) {
  const [open, setOpen] = useState(false);
  // Counts from the first day of the week on show, not from today: -1 is the week before it and 1
  // the week after.
  const move = (weeks: number) => onChange(shiftWeek(week[0], weeks));
  return (
    <View style={styles.weeks}>
      <IconButton icon="chevron-back" label="上一周" size={20} onPress={() => move(-1)} />
      <Pressable
        role="button"
        aria-label={`选择日期，跳到那一周，当前 ${week.join(' 至 ')}`}
        onPress={() => setOpen(true)}
        style={styles.label}
      >
        <Text numberOfLines={1} style={textStyles.subtitle}>
          {weekLabel(week, today, isNarrow)}
        </Text>
        <Icon name="chevron-down" size={12} color={colors.inkTertiary} />
      </Pressable>
      <IconButton icon="chevron-forward" label="下一周" size={20} onPress={() => move(1)} />
      {open && <WeekSheet week={week} today={today} onPick={onChange} onClose={() => setOpen(false)} />}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1 },
  top: {
    width: '100%',
    maxWidth: WEEK_GRID_WIDTH,
    alignSelf: 'center',
    gap: spacing.xs,
    paddingHorizontal: spacing.md,
    paddingTop: spacing.xs,
    paddingBottom: spacing.sm,
  },
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  weeks: { flex: 1, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  label: { minHeight: 40, flexShrink: 1, flexDirection: 'row', alignItems: 'center', gap: spacing.xs },
  spinner: { position: 'absolute', top: '45%', alignSelf: 'center', pointerEvents: 'none' },
});
