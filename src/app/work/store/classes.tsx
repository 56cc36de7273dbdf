/*
 * Shows the fixed classes with search, filters and paging, and leads to the class tasks, a class's
 * details and the form for a new one. The class list is loaded as a whole and worked on in memory:
 * first cut to a store, then filtered, sorted and split into pages. Student counts come from a
 * second query, joined to the rows by class id. Filter changes pass through one function that also
 * resets the page.
 */
import { router } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { LoadFace, spacing, textStyles } from '@/components/ui';
import { ClassFilters } from '@/components/work/classes/ClassFilters';
import { SideNote, SummaryCard } from '@/components/work/classes/SummaryCard';
import {
  CampusChips,
  FilterRow,
  HeaderAction,
  LinkChip,
  ListPager,
  Pill,
  SearchField,
  STATUS_TINT,
  useStadiumNames,
  WorkflowScope,
  WorkScreen,
} from '@/components/work/kit';
import { joined } from '@/lib/format/text';
import { openModeText } from '@/lib/work/classes/labels';
import { CLASS_TASKS, classHref, newClassHref } from '@/lib/work/classes/links';
import { useClasses, useInStorePortal, useStoreFilter } from '@/lib/work/classes/lookups';
import {
  catalogCan,
  classMemberCount,
  classSpaceText,
  classTimeText,
  coachNamesText,
  EMPTY_CLASS_FILTER,
  coachCountText,
  filterClasses,
  isEnabled,
  isFiltering,
  pageOf,
  sortClasses,
  type ClassFilter,
} from '@/lib/work/classes/rules';
import type { FixedClass } from '@/lib/work/classes/types';
import * as classesApi from '@/lib/work/facades/classesApi';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';
import { useWorkStore } from '@/lib/workSession/workStore';

/**
 * The scope wraps a separate component so that the hooks of the list run inside it.
 */
export default function Classes() {
  return (
    <WorkflowScope>
      <ClassList />
    </WorkflowScope>
  );
}

function ClassList() {
  const inStore = useInStorePortal();
  const canCreate = useWorkStore((s) => catalogCan(s.access, 'classes.create'));
  const [storeId, setStoreId] = useStoreFilter();
  const [filter, setFilter] = useState(EMPTY_CLASS_FILTER);
  // The page the user asked for. What is displayed is decided by `pageOf`, which also returns the
  // values that the pager needs.
  const [askedPage, setPage] = useState(1);

  const storeNames = useStadiumNames();
  const { classes, courses, coaches } = useClasses();
  const subscriptions = useWorkQuery(classesApi.subscriptions, [], { cached: true });

  // No store means the classes of every store, and a list that has not loaded counts as empty. The
  // store is a parameter so that `chooseStore` can look at a store before it becomes the current
  // one.
  const classesIn = (store: number | null) =>
    classes.data?.filter(({ stadiumId }) => !store || stadiumId === store) ?? [];
  // Cut by store alone. The filter bar receives this list and not the filtered one, so choosing a
  // course does not remove the other courses from its options.
  const ofStore = sortClasses(classesIn(storeId));
  const shown = sortClasses(filterClasses(ofStore, filter), filter.week);
  const { rows, ...pager } = pageOf(shown, askedPage);
  // Counts from the class's own member cards together with its subscriptions. Until the
  // subscriptions arrive the count rests on the cards alone, so it can change shortly after the
  // list appears.
  const studentsOf = ({ id, memberCards }: FixedClass) =>
    classMemberCount(memberCards, subscriptions.data?.filter(({ classId }) => classId === id) ?? []);

  // Returns to the first page because a narrower list may have fewer pages than the one being
  // viewed.
  function narrow(fields: Partial<ClassFilter>) {
    setFilter({ ...filter, ...fields });
    setPage(1);
  }

  /** The filters offer the courses and courts of one store, and keep none that another does not have. */
  function chooseStore(id: number | null) {
    const { courseId, spaceId } = filter;
    // Tests one field with the rest of the filter cleared. Course 5 is kept if the new store has
    // any class of course 5, even when the current keyword or week would hide it.
    const has = (fields: Partial<ClassFilter>) =>
      filterClasses(classesIn(id), { ...EMPTY_CLASS_FILTER, ...fields }).length > 0;
    // The new value is not visible until the next render, which is why the checks above use `id`
    // and not `storeId`.
    setStoreId(id);
    // Keyword, week and the other fields carry over to the new store; only course and space are
    // checked.
    narrow({ courseId: has({ courseId }) ? courseId : null, spaceId: has({ spaceId }) ? spaceId : null });
  }

  // An empty result under a filter asks for another filter. Without one, the hint to add a class
  // appears just for users who may create it.
  const empty = isFiltering(filter)
    ? { title: '没有符合条件的班级', text: '换个筛选条件试试' }
    : { title: '还没有班级', text: canCreate ? '点右上角「新增」建一个固定班级' : undefined };

  // A pull refreshes classes and subscriptions together, since the counts need both, while the
  // spinner follows the classes alone.
  return (
    <WorkScreen
      title="班级管理"
      onRefresh={() => Promise.all([classes.refresh(), subscriptions.refresh()])}
      refreshing={classes.refreshing}
      right={
        <View style={styles.line}>
          <LinkChip label="班级任务" onPress={() => router.push(CLASS_TASKS)} />
          {canCreate && (
            <HeaderAction
              icon="add"
              label="新增"
              accessibilityLabel="新增班级"
              onPress={() => router.push(newClassHref(storeId))}
            />
          )}
        </View>
      }
    >
      <FilterRow>
        {!inStore && <CampusChips compact allowAll value={storeId} onChange={chooseStore} />}
        <SearchField
          placeholder="搜索班级名称"
          value={filter.keyword}
          onChangeText={(keyword) => narrow({ keyword })}
          style={styles.search}
        />
      </FilterRow>
      <ClassFilters filter={filter} onChange={narrow} classes={ofStore} courses={courses} coaches={coaches} />
      <LoadFace
        load={classes}
        loadingText="加载中…"
        isEmpty={() => shown.length === 0}
        empty={{ icon: 'people-outline', ...empty }}
      >
        {() =>
          rows.map((row) => (
            <ClassRow
              key={row.id}
              row={row}
              storeName={inStore ? '' : storeNames.get(row.stadiumId)}
              coachText={coachNamesText(row.coachIds, coaches)}
              students={studentsOf(row)}
            />
          ))
        }
      </LoadFace>
      <ListPager {...pager} total={shown.length} onPage={setPage} />
    </WorkScreen>
  );
}

interface ClassRowProps {
  row: FixedClass;
  /**
   * Empty in the store portal, and undefined when the store's name is not known. In both cases the
   * row shows the space alone.
   */
  storeName?: string;
  coachText: string;
  students: number;
}

/**
 * Coaches fall back in three steps: their names, then a count, then a note that none is assigned.
 * A missing total is drawn as a dash, so 8 students read "8/—", whereas a total of 0 is still
 * printed as 0.
 */
function ClassRow({ row, storeName, coachText, students }: ClassRowProps) {
  const place = joined([classSpaceText(row) || '未设置场地', storeName]);
  return (
    <SummaryCard
      title={row.name}
      lines={[classTimeText(row), `${row.startDate}～${row.endDate}`, place]}
      onPress={() => router.push(classHref(row.id))}
    >
      <Text style={textStyles.title}>{`${students}/${row.totalNumber ?? '—'}`}</Text>
      <SideNote text={coachText || coachCountText(row) || '未安排教练'} lines={2} />
      <View style={styles.line}>
        <SideNote text={openModeText(row.openMode)} />
        {!isEnabled(row) && <Pill text="已停用" tint={STATUS_TINT.failed} />}
      </View>
    </SummaryCard>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  search: { flex: 1 },
});
