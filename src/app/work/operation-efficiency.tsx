/*
 * Shows the operating efficiency for a range of days and a choice of stores. Both choices are
 * turned into one query, and changing either asks for new figures. useEfficiencyStores decides
 * which store control fits and whether a store is left to ask about; with none, no request is made
 * and an empty notice takes the card's place.
 */
import { Button, Empty, ErrorLine } from '@/components/ui';
import { BoardGate } from '@/components/work/core/BoardGate';
import { StadiumScopePicker } from '@/components/work/core/StadiumScopePicker';
import {
  DateQuick,
  Hint,
  rangeText,
  REPORT_RANGE_KEYS,
  todayRange,
  useRange,
  useToday,
  WorkflowScope,
  WorkScreen,
  ymd,
} from '@/components/work/kit';
import { OperationEfficiencyCard } from '@/components/work/operations/OperationEfficiencyCard';
import { StadiumMultiFilter } from '@/components/work/operations/StadiumMultiFilter';
import { daysQuery } from '@/lib/work/core/queries';
import * as storeApi from '@/lib/work/facades/storeApi';
import { stadiumFilterQuery } from '@/lib/work/operations/stadiumSelection';
import { useEfficiencyStores } from '@/lib/work/operations/useEfficiencyStores';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

const TITLE = '运营效率';

/**
 * The content is a component of its own so that its hooks run inside the gate and the scope, not
 * ahead of them.
 */
export default function OperationEfficiencyScreen() {
  return (
    <BoardGate pathname="/work/operation-efficiency">
      <WorkflowScope>
        <EfficiencyContent />
      </WorkflowScope>
    </BoardGate>
  );
}

function EfficiencyContent() {
  // Bounds the date picker: no day after today can be its maximum.
  const today = useToday();
  const [range, setRange] = useRange(todayRange);
  const stores = useEfficiencyStores();
  const storeQuery = stadiumFilterQuery(stores.options, stores.selection);

  // Waits until the stores are ready, as an earlier request would go out with an unfinished
  // choice. Dates and stores are merged into a single argument.
  const { data, error, refresh, refreshing } = useWorkQuery(
    storeApi.operationEfficiency,
    [{ ...daysQuery(range), ...storeQuery }],
    { enabled: stores.ready && !stores.isNone, cached: true },
  );

  // At a store the selection is changed through setChosen, elsewhere the scope through setScope.
  // Each control must keep its own pair of value and setter.
  const storeControl = stores.atStore ? (
    <StadiumMultiFilter options={stores.options} value={stores.selection} onChange={stores.setChosen} />
  ) : (
    <StadiumScopePicker value={stores.scope} onChange={stores.setScope} />
  );

  // The order of the cases matters. No store comes first, since the query is then disabled. The
  // reload button replaces the card just when there is an error and nothing to show; with older
  // data at hand, the card stays below the error line. While loading, the card is rendered without
  // data.
  return (
    <WorkScreen
      title={TITLE}
      subtitle={`${rangeText(range)} · ${stores.label}`}
      onRefresh={refresh}
      refreshing={refreshing}
    >
      <DateQuick
        custom
        rangeEntry
        keys={REPORT_RANGE_KEYS}
        maxDate={ymd(today)}
        leading={storeControl}
        value={range}
        onChange={setRange}
      />
      {stores.atStore && stores.hasOthers && (
        <Hint>门店工作台只看当前门店；要看别的门店，请回首页切换。</Hint>
      )}
      <ErrorLine text={error} />
      {stores.isNone ? (
        <Empty icon="storefront-outline" title="未选门店" text="所选范围内没有你可以查看的门店" />
      ) : error && !data ? (
        <Button title="重新加载" variant="soft" loading={refreshing} onPress={refresh} />
      ) : (
        <OperationEfficiencyCard data={data} />
      )}
    </WorkScreen>
  );
}
