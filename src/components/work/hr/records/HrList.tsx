/*
 * Runs the screen for one section of records: a filterable, paged list, a sheet for creating a
 * record and a sheet for its details. The filters determine what fetchPage asks for, and a change
 * in them or in version makes the list load again. Cards, the recruitment board and the inventory
 * tasks all open the details by setting chosenId. Saving anywhere calls onSaved, which raises
 * version and so refreshes the list and the tools in its header.
 */
import { useRef, useState } from 'react';
import { StyleSheet, View, type ScrollViewInstance } from 'react-native';

import { Chip, Sheet, spacing, TextAction } from '@/components/ui';
import { FilterRow, HeaderAction, WorkList, WorkScreen } from '@/components/work/kit';
import { hrApi } from '@/lib/work/hr/hrApi';
import {
  extraQuery,
  isFiltered,
  NO_FILTERS,
  STATUS_LABELS,
  type HrFilters,
  type LinkFilters,
} from '@/lib/work/hr/list';
import { mayCreate } from '@/lib/work/hr/rules';
import { HR_SECTIONS, hrSectionCan, type HrSection } from '@/lib/work/hr/sections';
import { useWorkStore } from '@/lib/workSession/workStore';

import { HrRecruitmentBoard } from '../board/HrRecruitmentBoard';
import { HrCreate } from '../create/HrCreate';
import { HrDetail } from '../detail/HrDetail';
import { HrInventoryTasks } from '../supplies/HrInventoryTasks';
import { HrItemMonthly } from '../supplies/HrItemMonthly';
import { HrListFilters } from './HrListFilters';
import { HrRecordCard } from './HrRecordCard';
import { TalentChips } from './TalentChips';

interface HrListProps {
  section: HrSection;
  /**
   * Opens the details at once when not null. It only seeds the state, as initialFilters does; a
   * later change of either prop has no effect while the component stays mounted.
   */
  initialId: number | null;
  initialFilters: LinkFilters;
}

export function HrList({ section, initialId, initialFilters }: HrListProps) {
  const access = useWorkStore((s) => s.access);
  const [chosenId, setChosenId] = useState(initialId);
  const [creating, setCreating] = useState(false);
  // The number has no meaning of its own; what matters is that it differs after each save.
  const [version, setVersion] = useState(0);
  // Holds the text being typed, while filters.keyword holds the submitted one. Keeping them apart
  // means that typing alone does not reload the list.
  const [search, setSearch] = useState('');
  // Later spreads win: the defaults come first and the link's filters override them.
  const [filters, setFilters] = useState<HrFilters>({ ...NO_FILTERS, archive: '', ...initialFilters });
  const detailBody = useRef<ScrollViewInstance>(null);

  const title = HR_SECTIONS[section];
  const labels = STATUS_LABELS[section];
  const filtered = isFiltered(filters);
  // Merges into the filters of the current render, so changes that belong together must go in one
  // call; of two calls from the same render, the second would undo the first.
  const filter = (changes: Partial<HrFilters>) => setFilters({ ...filters, ...changes });
  // Counts from the latest value, so a callback kept from an earlier render still raises it
  // correctly.
  const onSaved = () => setVersion((count) => count + 1);

  async function fetchPage(number: number) {
    const { keyword, status } = filters;
    // Keyword and status are sent as arguments of their own; what else applies depends on the
    // section and comes from extraQuery.
    const { rows, page, pageSize, total } = await hrApi.page(
      section,
      number,
      keyword,
      status,
      extraQuery(section, filters),
    );
    // Reckons with the page and size in the reply, not with the number asked for. With 45 records
    // and 20 a page, page 2 gives 40 < 45 and there is more; page 3 gives 60 and the list ends.
    return { items: rows, total, hasMore: page * pageSize < total };
  }

  // The typed text has to be cleared as well, or the field would go on showing a term that no
  // longer applies.
  function clearFilters() {
    setSearch('');
    filter(NO_FILTERS);
  }

  /** Also without a success: what was sent may have been filed although its reply was lost. */
  function closeForm() {
    setCreating(false);
    onSaved();
  }

  // The section 'hiring' has no tools of its own here, so its row would hold only the clear action
  // and is left out until a filter is set.
  const header = (
    <View style={styles.header}>
      <HrListFilters
        search={search}
        onSearch={setSearch}
        onSubmit={() => filter({ keyword: search.trim() })}
        status={filters.status}
        onStatus={(status) => filter({ status })}
        labels={labels}
        placeholder={section === 'hiring' ? '搜索门店、岗位或原因' : '搜索姓名、岗位或关键词'}
      />
      {(section !== 'hiring' || filtered) && (
        <FilterRow>
          {section === 'candidates' && (
            <>
              <TalentChips filters={filters} onChange={filter} />
              <HrRecruitmentBoard version={version} onCandidate={setChosenId} />
            </>
          )}
          {section === 'cases' && (
            <>
              <Chip
                size="sm"
                label="我的待办"
                selected={filters.mine}
                onPress={() => filter({ mine: !filters.mine })}
              />
              <Chip
                size="sm"
                label="仅逾期"
                selected={filters.overdue}
                onPress={() => filter({ overdue: !filters.overdue })}
              />
            </>
          )}
          {section === 'items' && (
            <>
              <HrInventoryTasks
                version={version}
                editable={hrSectionCan(access, section, 'edit')}
                onItem={setChosenId}
                onSaved={onSaved}
              />
              <HrItemMonthly version={version} />
            </>
          )}
          {filtered && <TextAction label="清除筛选 ×" onPress={clearFilters} style={styles.clear} />}
        </FilterRow>
      )}
    </View>
  );

  // The filters are passed as a JSON string, so an object rebuilt with equal contents compares as
  // unchanged. Both sheets drop their content when closed, so the form starts empty each time. The
  // key on the details gives another record a fresh component.
  return (
    <WorkScreen
      raw
      title={title}
      right={
        mayCreate(access, section) && (
          <HeaderAction label="新增" icon="add" onPress={() => setCreating(true)} />
        )
      }
    >
      <WorkList
        header={header}
        fetcher={fetchPage}
        filters={[JSON.stringify(filters)]}
        reloadKey={version}
        keyExtractor={({ id }) => String(id)}
        renderItem={(record) => (
          <HrRecordCard record={record} labels={labels} onPress={() => setChosenId(record.id)} />
        )}
        emptyTitle={filtered ? '没有符合条件的记录' : '暂无记录'}
      />
      <Sheet {...CENTRED} visible={creating} title={`新增${title}`} onClose={closeForm}>
        {creating && <HrCreate section={section} onDone={closeForm} />}
      </Sheet>
      <Sheet
        {...CENTRED}
        bodyRef={detailBody}
        visible={chosenId !== null}
        title={title}
        onClose={() => setChosenId(null)}
      >
        {chosenId !== null && (
          <HrDetail key={chosenId} section={section} id={chosenId} onSaved={onSaved} body={detailBody} />
        )}
      </Sheet>
    </WorkScreen>
  );
}

/**
 * Shared by both sheets. The const assertion keeps 'center' a literal type; as a plain string it
 * would not fit a prop that accepts only certain words.
 */
const CENTRED = { placement: 'center', maxHeightRatio: 0.92 } as const;

const styles = StyleSheet.create({
  header: { gap: spacing.sm },
  clear: { marginLeft: 'auto' },
});
