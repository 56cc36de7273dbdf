/*
 * Shows a complete set of rows as a paged list. One key, made from the query and the picked filter
 * values, identifies the set for both the pager and the list. The header shows the filters, the
 * total with its unit and an optional hint.
 */
import { useState, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { spacing, type EmptyProps } from '@/components/ui';
import { Hint, ReportFilterBar, WorkList, type ReportFilterItem } from '@/components/work/kit';
import { GROUP_PAGE_SIZE } from '@/lib/work/groupbuy/teams';
import { wholeListPages } from '@/lib/work/kit/wholeListPages';

interface GroupBuyListProps<Row> {
  /** What `load` asks by, besides the filters. */
  query: object;
  filters: ReportFilterItem[];
  /**
   * Must depend on nothing beyond `query` and the filter values, as a change elsewhere would not
   * alter the list's key.
   */
  load: () => Promise<Row[]>;
  renderRow: (row: Row) => ReactNode;
  /** What the count line counts. */
  unit: string;
  hint?: string;
  empty: EmptyProps;
}

/** Rows that are loaded all at once and paged on the device, under their filters and their count. */
export function GroupBuyList<Row extends { id: number }>(props: GroupBuyListProps<Row>) {
  const { query, filters, load, renderRow, unit, hint, empty } = props;
  // Created once per mount, so later pages are asked of the same pager that served the first.
  const [pageOf] = useState(() => wholeListPages<Row>(GROUP_PAGE_SIZE));
  // Only the picked values count; a changed label or option list leaves the key alone.
  const listKey = JSON.stringify([query, filters.map(({ values }) => values)]);

  return (
    <WorkList
      fetcher={(page) => pageOf(listKey, page, load)}
      filters={[listKey]}
      pageSize={GROUP_PAGE_SIZE}
      keyExtractor={({ id }) => String(id)}
      renderItem={renderRow}
      emptyTitle={empty.title}
      emptyText={empty.text}
      emptyIcon={empty.icon}
      header={(total) => (
        <View style={styles.header}>
          <View style={styles.line}>
            <View style={styles.filters}>
              <ReportFilterBar items={filters} />
            </View>
            <Hint lines={1}>{`共 ${total} ${unit}`}</Hint>
          </View>
          {!!hint && <Hint lines={1}>{hint}</Hint>}
        </View>
      )}
    />
  );
}

const styles = StyleSheet.create({
  header: { gap: spacing.sm },
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  filters: { flex: 1 },
});
