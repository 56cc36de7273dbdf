/*
 * Lists play enrollments ten to a page, either those of one play or those found by a search over
 * all plays. The route decides which: with a playId the search bar is not drawn and its fields
 * stay out of the request. SearchBar reports partial changes, which the screen merges into the
 * search it holds. The chosen statuses and a card id narrow both forms. Any change to the
 * resulting query changes the filter text given to WorkList, which is how the list learns that its
 * pages belong to another search.
 */
import { useState } from 'react';
import { View } from 'react-native';

import { Chip } from '@/components/ui';
import {
  CampusChips,
  DayRangeFilter,
  Hint,
  SearchField,
  WorkList,
  WorkScreen,
  type DateRange,
} from '@/components/work/kit';
import { ChipSheet } from '@/components/work/plays/ChipSheet';
import { PlayRecordCard } from '@/components/work/plays/enrollmentCards';
import { playStyles } from '@/components/work/plays/playStyles';
import { StatusChips } from '@/components/work/plays/StatusChips';
import { joined } from '@/lib/format/text';
import { useScreenParams } from '@/lib/navigation/pane';
import { routeId } from '@/lib/read/ids';
import * as playsApi from '@/lib/work/facades/playsApi';
import { DEFAULT_PLAY_RECORD_KINDS, togglePlayRecordKind, typesToFilterBy } from '@/lib/work/plays/filters';
import { PLAY_RECORD_STATUS_OPTIONS } from '@/lib/work/plays/labels';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';
import { useListStore } from '@/lib/workSession/useWorkScope';

/**
 * Sent with the request and also given to WorkList, so that both count in pages of the same
 * length.
 */
const PAGE_SIZE = 10;

/** The search over the enrollments of all plays. */
interface Search {
  range: DateRange | null;
  /**
   * Null is the sheet's entry for all types. A number has to be a type that the chosen store
   * offers, which pickStore sees to when the store changes.
   */
  playTypeId: number | null;
  /**
   * The trimmed text of the last search that was started. What is being typed stays in SearchBar
   * until then, so a keystroke does not change the query.
   */
  keyword: string;
}

export default function PlayOrdersScreen() {
  const params = useScreenParams();
  const playId = routeId(params.playId);
  const cardId = routeId(params.cardId);
  // A route that names a card but no store starts with null, so the card's records are not
  // narrowed to one store. With neither, undefined leaves the starting store to useListStore.
  const [stadiumId, setStadiumId] = useListStore(routeId(params.stadiumId) ?? (cardId ? null : undefined));
  const [kinds, setKinds] = useState(DEFAULT_PLAY_RECORD_KINDS);
  // The route brings only the play's id, so the name is read from the first row that arrives.
  // Until then the screen has no subtitle.
  const [playName, setPlayName] = useState('');
  const [search, setSearch] = useState<Search>({
    range: null,
    playTypeId: null,
    keyword: '',
  });

  const { range, playTypeId, keyword } = search;
  // The two forms exclude each other: with a playId the store, type, dates and keyword are not
  // sent, although their state still exists. Without a range both dates are undefined.
  const among = playId
    ? { playId }
    : { stadiumId, playTypeId, dateStart: range?.start, dateEnd: range?.end, keyword };
  // This object is new at each render, so the list is given its JSON text instead: equal contents
  // give equal text, and a render that changes nothing does not look like a new search.
  const query = { kinds, cardId, ...among };

  async function fetchPage(page: number) {
    const found = await playsApi.playRecordsPage({ page, pageSize: PAGE_SIZE, ...query });
    // A page without rows leaves the known name alone, so choosing a status that finds nothing
    // does not blank the subtitle.
    if (playId && found.items[0]) setPlayName(found.items[0].playName);
    return found;
  }

  const hint = joined([range && '按约球日期筛选', kinds.length === 0 && '未选状态 = 全部状态']);
  return (
    <WorkScreen raw title="约球记录" subtitle={playName || undefined}>
      <WorkList
        fetcher={fetchPage}
        filters={[JSON.stringify(query)]}
        pageSize={PAGE_SIZE}
        keyExtractor={({ id }) => String(id)}
        renderItem={(row) => <PlayRecordCard row={row} />}
        emptyIcon="receipt-outline"
        emptyTitle="没有约球记录"
        emptyText={playId ? '换个订单状态再看看' : '换个时间范围或订单状态再看看'}
        header={
          <View style={playStyles.filters}>
            {!!cardId && <Hint>{`会员卡：${cardId}`}</Hint>}
            {!playId && (
              <SearchBar
                search={search}
                stadiumId={stadiumId}
                onChange={(changes) => setSearch({ ...search, ...changes })}
                onStore={setStadiumId}
              />
            )}
            <StatusChips
              options={PLAY_RECORD_STATUS_OPTIONS}
              chosen={kinds}
              onToggle={(kind) => setKinds(togglePlayRecordKind(kinds, kind))}
            />
            {!!hint && <Hint>{hint}</Hint>}
          </View>
        }
      />
    </WorkScreen>
  );
}

interface SearchBarProps {
  search: Search;
  stadiumId: number | null;
  /**
   * Takes just the fields that change; the screen spreads them over the current search, so the
   * others keep their values.
   */
  onChange: (changes: Partial<Search>) => void;
  onStore: (id: number | null) => void;
}

function SearchBar({ search, stadiumId, onChange, onStore }: SearchBarProps) {
  const [typed, setTyped] = useState('');
  const [pickingType, setPickingType] = useState(false);
  const types = useWorkQuery(playsApi.playTypes, [], { cached: true }).data ?? [];
  const usable = typesToFilterBy(types, stadiumId);
  // Undefined when no type is chosen or the types have not arrived. The chip then shows its
  // general label and is not drawn as selected.
  const typeName = usable.find(({ id }) => id === search.playTypeId)?.name;

  // A type that the new store does not have would still filter the list, without being shown.
  function pickStore(chosen: number | null) {
    // With type 7 chosen, a store whose types include 7 keeps it; for a store without it find
    // gives undefined, and the search goes back to null. The types are worked out for the newly
    // chosen store, because usable still belongs to the old one.
    const kept = typesToFilterBy(types, chosen).find(({ id }) => id === search.playTypeId);
    onStore(chosen);
    onChange({ playTypeId: kept?.id ?? null });
  }

  return (
    <>
      <DayRangeFilter
        fromYesterday
        value={search.range}
        onChange={(range) => onChange({ range })}
        onClear={() => onChange({ range: null })}
        leading={<CampusChips compact allowAll value={stadiumId} onChange={pickStore} />}
      />
      <SearchField
        placeholder="会员 / 手机号 / 约球名称"
        value={typed}
        onChangeText={setTyped}
        onSearch={() => onChange({ keyword: typed.trim() })}
        right={
          usable.length > 0 && (
            <Chip
              label={`${typeName ?? '类型'} ▾`}
              accessibilityLabel={`约球类型，当前${typeName ?? '全部类型'}`}
              selected={!!typeName}
              onPress={() => setPickingType(true)}
            />
          )
        }
      />
      <ChipSheet
        visible={pickingType}
        title="约球类型"
        options={[
          { value: null, label: '全部类型' },
          ...usable.map(({ id, name }) => ({ value: id, label: name })),
        ]}
        value={search.playTypeId}
        onPick={(playTypeId) => onChange({ playTypeId })}
        onClose={() => setPickingType(false)}
      />
    </>
  );
}
