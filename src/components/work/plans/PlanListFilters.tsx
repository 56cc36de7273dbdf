/*
 * Draws the filters above a list of plans in two layouts, one for picking a plan on a single day
 * and one for browsing a range of days. Nothing chosen is kept here: each control builds a new
 * view from the current one and hands it to `onChange`, while the store travels through its own
 * callback. The portal decides whether stores can be chosen, which drop-downs exist and which
 * statuses are offered. The only local state is whether the status sheet is open.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Button, Chip, Sheet, spacing } from '@/components/ui';
import {
  CampusChips,
  DayRangeFilter,
  DayStrip,
  FieldLabel,
  FilterEntry,
  FilterRow,
  ymd,
} from '@/components/work/kit';
import { serverDate } from '@/lib/http/serverClock';
import { choosesStore } from '@/lib/work/core/portalPaths';
import { PLAN_KINDS } from '@/lib/work/plans/labels';
import { numbersIn, planFilterKeys, withoutStoreChoices } from '@/lib/work/plans/listRules';
import {
  filterLabel,
  SIGNUP_FILTER_TEXT,
  statusChipsOf,
  withRange,
  withSignups,
  withStatus,
  type PlanListView,
} from '@/lib/work/plans/listView';
import { useWorkStore } from '@/lib/workSession/workStore';

import { ScheduleFilters } from './ScheduleFilters';

interface ViewProps {
  view: PlanListView;
  onChange: (view: PlanListView) => void;
}

interface PlanListFiltersProps extends ViewProps {
  /**
   * Kept outside the view, and also handed to the drop-downs so that those which depend on a store
   * load the matching options.
   */
  storeId: number | null;
  onStoreChange: (id: number | null) => void;
  /**
   * Selects the layout with the day strip and the trial checkbox. Without it, the range and status
   * filters are shown instead.
   */
  picking: boolean;
}

export function PlanListFilters(props: PlanListFiltersProps) {
  const { view, onChange, storeId, onStoreChange, picking } = props;
  const portal = useWorkStore((s) => s.portal);
  const keys = planFilterKeys(portal);

  // A change of store makes two calls, because store and view are owned separately. The choices go
  // through `withoutStoreChoices`, as a class or court picked for the previous store could
  // otherwise go on filtering the list for the new one.
  function chooseStore(id: number | null) {
    onStoreChange(id);
    onChange({ ...view, choices: withoutStoreChoices(view.choices) });
  }

  // This is `false` when the portal does not choose a store. The layouts below test that same
  // value to decide where the kind chips go.
  const stores = choosesStore(portal) && (
    <CampusChips compact allowAll={portal === 'hq'} value={storeId} onChange={chooseStore} />
  );
  // Exactly one kind is in force at a time: a press replaces `view.kind`, and pressing the
  // selected chip again does not clear it.
  const kinds = PLAN_KINDS.map(({ key, label }) => (
    <Chip
      key={key}
      size="sm"
      label={label}
      selected={view.kind === key}
      onPress={() => onChange({ ...view, kind: key })}
    />
  ));
  const dropdowns = (
    <ScheduleFilters
      keys={keys}
      value={view.choices}
      stadiumId={storeId}
      onChange={(choices) => onChange({ ...view, choices })}
    />
  );

  // With a store picker the first row is already occupied, so the kinds move to a row of their own
  // below the day strip. Without one they join the trial checkbox in the first row.
  if (picking) {
    return (
      <View style={styles.lines}>
        <FilterRow>
          {stores}
          <Chip
            checkbox
            size="sm"
            label="仅看可预约体验"
            selected={view.onlyForTrial}
            onPress={() => onChange({ ...view, onlyForTrial: !view.onlyForTrial })}
          />
          {!stores && kinds}
        </FilterRow>
        <DayStrip value={view.pickDay} onChange={(pickDay) => onChange({ ...view, pickDay })} />
        {stores && <FilterRow>{kinds}</FilterRow>}
        {dropdowns}
      </View>
    );
  }
  // `ScheduleFilters` renders nothing for an empty list of keys, so the layout must follow the
  // same condition. With drop-downs, the status filter shares their line and the kinds stand
  // above; without them, the kinds fill the space beside the status filter.
  const hasDropdowns = keys.length > 0;
  return (
    <View style={styles.lines}>
      <DayRangeFilter
        fromYesterday
        leading={stores}
        value={view.range}
        onChange={(range) => onChange(withRange(view, range, portal, ymd(serverDate())))}
      />
      {hasDropdowns && <FilterRow>{kinds}</FilterRow>}
      <View style={styles.line}>
        {!hasDropdowns && kinds}
        <View style={hasDropdowns ? styles.half : styles.rest}>
          <StatusFilter view={view} onChange={onChange} />
        </View>
        {dropdowns}
      </View>
    </View>
  );
}

/**
 * Each press in the sheet changes the view at once, so there is no draft to confirm or discard.
 * Statuses can be combined, whereas the enrolment filter holds one value, with `undefined`
 * standing for all.
 */
function StatusFilter({ view, onChange }: ViewProps) {
  const portal = useWorkStore((s) => s.portal);
  const [open, setOpen] = useState(false);
  // The chips and the toggle come from the same portal lookup and must stay paired. The selected
  // codes are kept as text in `view.status`: `numbersIn` reads them back for the ticks, and an
  // empty text selects the chip for all statuses.
  const { table, toggle } = statusChipsOf(portal);
  const label = filterLabel(view, portal);
  // The footer button and dismissing the sheet do the same thing, since the choices have already
  // been applied.
  const close = () => setOpen(false);

  return (
    <>
      <FilterEntry
        icon="options-outline"
        text={label}
        active={!!view.status || !!view.signups}
        accessibilityLabel={`筛选，当前${label}`}
        onPress={() => setOpen(true)}
      />
      <Sheet
        visible={open}
        title="筛选"
        onClose={close}
        footer={<Button fullWidth title="完成" onPress={close} />}
      >
        <View style={styles.groups}>
          <FieldLabel text="上课状态（可多选）" />
          <FilterRow>
            <Chip label="全部状态" selected={!view.status} onPress={() => onChange(withStatus(view, ''))} />
            {table.map((entry) => (
              <Chip
                checkbox
                key={entry.code}
                label={entry.label}
                selected={numbersIn(view.status).includes(entry.code)}
                onPress={() => onChange(withStatus(view, toggle(view.status, entry.code)))}
              />
            ))}
          </FilterRow>
          <FieldLabel text="报名情况" />
          <FilterRow>
            {([undefined, 'enrolled', 'risk'] as const).map((signups) => (
              <Chip
                key={signups ?? 'all'}
                label={signups ? SIGNUP_FILTER_TEXT[signups] : '全部报名情况'}
                selected={view.signups === signups}
                onPress={() => onChange(withSignups(view, signups))}
              />
            ))}
          </FilterRow>
        </View>
      </Sheet>
    </>
  );
}

/**
 * `half` keeps a long status label from taking more than half of the line that it shares with the
 * drop-downs.
 */
const styles = StyleSheet.create({
  lines: { gap: spacing.sm },
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  half: { maxWidth: '50%' },
  rest: { flexShrink: 1 },
  groups: { gap: spacing.md },
});
