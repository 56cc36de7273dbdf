/*
 * Lists call records page by page, filtered by direction and date range. Both filters live in this
 * component's state, feed the request and are folded into one key that the list watches. The total
 * from each response decides whether there is another page and is also shown in the header. Each
 * row opens the detail screen by id.
 */
import { router } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { spacing, textStyles } from '@/components/ui';
import { RightsScope } from '@/components/work/core/ScreenGate';
import {
  type DateRange,
  FinanceRecordRow,
  ReportDateRange,
  ReportFilterBar,
  singleFilter,
  WorkList,
  WorkScreen,
} from '@/components/work/kit';
import { CALL_DIRECTION_OPTIONS } from '@/lib/work/calls/labels';
import {
  CALL_PAGE_SIZE,
  callRecordQuery,
  callRecordsPersonal,
  callRowLines,
  callRowPills,
} from '@/lib/work/calls/records';
import * as cccApi from '@/lib/work/facades/cccApi';
import { useStadiumParam } from '@/lib/workSession/useWorkScope';
import { useWorkStore } from '@/lib/workSession/workStore';

const TITLE = '呼叫记录';

export default function CallRecordsScreen() {
  return (
    <RightsScope>
      <Records />
    </RightsScope>
  );
}

function Records() {
  // This only adds the note that the user sees their own calls. It is not part of the request
  // built below.
  const personal = useWorkStore((s) => callRecordsPersonal(s.portal));
  const stadiumId = useStadiumParam();
  const [direction, setDirection] = useState('');
  const [range, setRange] = useState<DateRange | null>(null);
  // One string stands for both filters, so renders with equal values give an equal key even if the
  // range object is a new one. With no range chosen, both date places in the key are null.
  const filterKey = JSON.stringify([direction, range?.start, range?.end]);

  async function loadPage(page: number) {
    const { items, total } = await cccApi.callRecords(callRecordQuery(page, { direction, range, stadiumId }));
    // The page counts from 1. With a page size of 20 and a total of 45, page 2 gives 40 < 45 and
    // there is more, while page 3 gives 60 < 45 and the list ends. A total of exactly 40 ends at
    // page 2, with no empty page after it. A missing total counts as 0 and stops the paging.
    return { items, total, hasMore: page * CALL_PAGE_SIZE < (total ?? 0) };
  }

  return (
    <WorkScreen raw title={TITLE}>
      <WorkList
        fetcher={loadPage}
        filters={[filterKey]}
        pageSize={CALL_PAGE_SIZE}
        keyExtractor={({ id }) => String(id)}
        renderItem={(call) => (
          <FinanceRecordRow
            {...callRowLines(call)}
            pills={callRowPills(call)}
            onPress={() => router.push(`/work/store/call-record-detail?id=${call.id}`)}
          />
        )}
        emptyTitle="暂无呼叫记录"
        emptyText="试试调整通话方向或时间"
        emptyIcon="call-outline"
        header={(total) => (
          <View style={styles.header}>
            <View style={styles.line}>
              <View style={styles.filter}>
                <ReportFilterBar
                  items={[
                    singleFilter(
                      'direction',
                      '全部通话方向',
                      CALL_DIRECTION_OPTIONS,
                      direction,
                      setDirection,
                    ),
                  ]}
                />
              </View>
              <Text numberOfLines={1} style={textStyles.captionMuted}>
                共 {total} 条{personal && ' · 只显示我承接的通话'}
              </Text>
            </View>
            <ReportDateRange label="通话时间" allowEmpty value={range} onChange={setRange} />
          </View>
        )}
      />
    </WorkScreen>
  );
}

/**
 * The filter takes the width left over on its line, so the count beside it keeps its natural size.
 */
const styles = StyleSheet.create({
  header: { gap: spacing.sm },
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  filter: { flex: 1 },
});
