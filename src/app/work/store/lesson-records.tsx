/*
 * Pages through lesson records with filters for store, member, status, days and course. Route
 * parameters can scope the list to one schedule, member or card, which changes the filters shown
 * and the query sent. All criteria meet in one query object: its JSON form tells the list when
 * they changed, and each page request spreads it. The rows and the detail sheet share a single set
 * of record actions.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Chip, ChipRow, spacing } from '@/components/ui';
import {
  CampusChips,
  customRange,
  FilterEntry,
  FilterRow,
  rangeOn,
  rangeText,
  SearchField,
  standardRanges,
  useStadiumNames,
  useToday,
  WorkList,
  WorkScreen,
  type DateRange,
} from '@/components/work/kit';
import { RangeSheet } from '@/components/work/kit/dates/RangeSheet';
import { LessonRecordRow } from '@/components/work/plans/LessonRecordRow';
import { LessonRecordSheet } from '@/components/work/plans/LessonRecordSheet';
import { ScheduleFilters } from '@/components/work/plans/ScheduleFilters';
import { NO_DAYS } from '@/lib/format/daySpan';
import { useScreenParams } from '@/lib/navigation/pane';
import { choosesStore } from '@/lib/work/core/portalPaths';
import * as scheduleCreateApi from '@/lib/work/facades/scheduleCreateApi';
import { askPage } from '@/lib/work/kit/paging';
import { usePending } from '@/lib/work/kit/usePending';
import { plansChanged } from '@/lib/work/plans/api';
import { numbersIn, type PlanFilterValue } from '@/lib/work/plans/listRules';
import {
  daysAsked,
  RECORD_DEFAULT_STATUS,
  RECORD_STATUS,
  RECORD_STATUS_CODES,
  recordScope,
  recordsWithin,
  toggleRecordStatus,
} from '@/lib/work/plans/recordRules';
import { useRecordActions } from '@/lib/work/plans/useRecordActions';
import { useListStore } from '@/lib/workSession/useWorkScope';
import { useWorkStore } from '@/lib/workSession/workStore';

const PAGE_SIZE = 10;

export default function LessonRecordsScreen() {
  const scope = recordScope(useScreenParams());
  const portal = useWorkStore((s) => s.portal);
  const storeNames = useStadiumNames();
  const [storeId, setStoreId] = useListStore();
  // Follows each keystroke, while keyword changes only on search and is trimmed. Only keyword is
  // part of the query, so typing alone doesn't change what the list asks for.
  const [typed, setTyped] = useState('');
  const [keyword, setKeyword] = useState('');
  const [status, setStatus] = useState(RECORD_DEFAULT_STATUS);
  const [chosenRange, setRange] = useState<DateRange | null>(null);
  const today = useToday();
  // The stored choice is passed through rangeOn with the current day on each render instead of
  // being used as it stands. Null, meaning no time limit was chosen, passes straight through.
  const range = chosenRange && rangeOn(today, chosenRange, standardRanges);
  const [choices, setChoices] = useState<PlanFilterValue>({});
  const actions = useRecordActions();

  const { scheduleId, memberId, cardId, isScoped } = scope;
  // A scoped list offers no store choice, and its query below leaves the store out as well. Both
  // must go together, or a store chosen earlier would narrow the list with no control in sight to
  // change it.
  const picksStore = choosesStore(portal) && !isScoped;
  // A null store becomes undefined, which JSON.stringify omits, so an unset store doesn't show up
  // in the list's filter key. The keys from daysAsked are spread last and would win over equal
  // names above.
  const query = {
    stadiumId: isScoped ? undefined : (storeId ?? undefined),
    courseId: choices.courseId,
    scheduleId,
    memberId,
    cardId,
    keyword,
    status,
    ...daysAsked(scope, range),
  };

  // The scope is applied once more to the records received. If 10 arrive and 7 belong to the
  // scope, the page shows 7, while the other paging fields are passed on as they came.
  async function fetchPage(page: number) {
    const found = await askPage(scheduleCreateApi.lessonRecords, { ...query, page, pageSize: PAGE_SIZE });
    return { ...found, items: recordsWithin(found.items, scope) };
  }

  // Status is a single string that holds several codes: numbersIn reads them for the selected
  // marks and toggleRecordStatus returns the string with one code switched. An empty string
  // selects the 全部状态 chip. With a scheduleId, the time and course filters are left out.
  const header = (
    <View style={styles.lines}>
      <View style={styles.line}>
        {picksStore && (
          <CampusChips compact allowAll={portal === 'hq'} value={storeId} onChange={setStoreId} />
        )}
        <SearchField
          placeholder="会员姓名 / 手机号"
          value={typed}
          onChangeText={setTyped}
          onSearch={() => setKeyword(typed.trim())}
          style={styles.search}
        />
      </View>
      <ChipRow>
        <Chip size="sm" label="全部状态" selected={!status} onPress={() => setStatus('')} />
        {RECORD_STATUS_CODES.map((code) => (
          <Chip
            key={code}
            checkbox
            size="sm"
            label={RECORD_STATUS[code]?.text ?? ''}
            selected={numbersIn(status).includes(code)}
            onPress={() => setStatus(toggleRecordStatus(status, code))}
          />
        ))}
      </ChipRow>
      {!scheduleId && (
        <View style={styles.line}>
          <TimeFilter range={range} onChange={setRange} />
          <ScheduleFilters keys={['courseId']} value={choices} onChange={setChoices} />
        </View>
      )}
    </View>
  );

  // The empty text depends on whether status still equals the default, since only then are
  // cancelled and waiting-list records hidden without the user having chosen so. A change
  // signalled through plansChanged reloads the list.
  return (
    <WorkScreen raw title="上课记录" subtitle={scope.subtitle || undefined}>
      <WorkList
        fetcher={fetchPage}
        filters={[JSON.stringify(query)]}
        pageSize={PAGE_SIZE}
        reloadOn={plansChanged}
        keyExtractor={({ id }) => String(id)}
        renderItem={(record) => (
          <LessonRecordRow record={record} storeName={storeNames.get(record.stadiumId)} actions={actions} />
        )}
        header={header}
        emptyIcon="reader-outline"
        emptyTitle="没有上课记录"
        emptyText={
          status === RECORD_DEFAULT_STATUS
            ? '默认只看「等待确认」和「成功」的报名，取消和候补的可以在状态里勾上'
            : '换个状态或时间范围再看看'
        }
      />
      {actions.shown && (
        <LessonRecordSheet
          record={actions.shown}
          storeName={storeNames.get(actions.shown.stadiumId)}
          actions={actions}
        />
      )}
    </WorkScreen>
  );
}

/**
 * Shows the current range as a button and edits it in a sheet. The parent owns the range; this
 * component keeps only the pending days of the open sheet, and it reports null for no limit.
 */
function TimeFilter({
  range,
  onChange,
}: {
  range: DateRange | null;
  onChange: (range: DateRange | null) => void;
}) {
  const pending = usePending(NO_DAYS);
  // A preset shows its own label. A custom range shows its days, and null falls back to 全部时间.
  const label = range && range.key !== 'custom' ? range.label : rangeText(range, '全部时间');

  // The chip is passed into the sheet as leading content, so it has to close the sheet itself
  // before it reports null.
  function clear() {
    pending.close();
    onChange(null);
  }

  return (
    <>
      <FilterEntry
        icon="calendar-outline"
        text={label}
        active={!!range}
        accessibilityLabel={`时间范围，当前${label}`}
        onPress={() => pending.open(range ?? NO_DAYS)}
      />
      <RangeSheet
        pending={pending}
        title="时间范围"
        leading={
          <FilterRow>
            <Chip size="sm" label="全部时间" selected={!range} onPress={clear} />
          </FilterRow>
        }
        onShortcut={onChange}
        onPick={({ start, end }) => onChange(customRange(start, end))}
      />
    </>
  );
}

const styles = StyleSheet.create({
  lines: { gap: spacing.sm },
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  search: { flex: 1 },
});
