/*
 * Shows the salaries of one store's staff for a month, with totals above the list. The store comes
 * from the shared work store, and without one only a hint appears. SalaryList loads pages through
 * WorkList, and each reply is split: the rows go to the list, while the total and summary are held
 * for the header. Those held figures carry a key naming the filters they belong to.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { Card, colors, font, spacing, textStyles } from '@/components/ui';
import { blockStyles, ChipStrip, Hint, HrMonth, Pill, WorkList, WorkScreen } from '@/components/work/kit';
import { formatNumber } from '@/lib/format/number';
import { useLatest } from '@/lib/load/useLatest';
import { useOpenedAt } from '@/lib/load/useNow';
import { useStadiumsLoad } from '@/lib/work/core/useSessionLoads';
import * as storeApi from '@/lib/work/facades/storeApi';
import {
  currentSalaryMonth,
  STORE_SALARY_PAGE_SIZE,
  STORE_SALARY_STATUS_OPTIONS,
  storeSalaryAmounts,
  storeSalaryPill,
  storeSalaryTotals,
  type StoreSalaryAmount,
  type StoreSalaryPage,
  type StoreSalaryRow,
} from '@/lib/work/payroll/storeSalary';
import { useWorkScopeKey } from '@/lib/workSession/useWorkScope';
import { useWorkStore } from '@/lib/workSession/workStore';

type Totals = Pick<StoreSalaryPage, 'total' | 'summary'>;

/**
 * null is the value for no status filter, and also the starting choice.
 */
const STATUS_CHIPS = [{ value: null, label: '全部状态' }, ...STORE_SALARY_STATUS_OPTIONS];

export default function StoreStaffSalaryScreen() {
  useStadiumsLoad();
  const storeId = useWorkStore((state) => state.stadiumId);
  // Stays undefined while the loaded stores do not include the current id, which leaves the
  // subtitle out.
  const storeName = useWorkStore((state) => state.stadiums.find(({ id }) => id === state.stadiumId)?.name);
  return (
    <WorkScreen raw title="本店人员工资" subtitle={storeName}>
      {storeId ? (
        <SalaryList storeId={storeId} />
      ) : (
        <Hint lines={0} style={styles.hint}>
          请先在工作台首页选择门店
        </Hint>
      )}
    </WorkScreen>
  );
}

function SalaryList({ storeId }: { storeId: number }) {
  const openedAt = useOpenedAt();
  const [chosen, setMonth] = useState<string>();
  // Until a month is chosen, it is derived from the time the screen was opened.
  const month = chosen ?? currentSalaryMonth(openedAt);
  const [status, setStatus] = useState<number | null>(null);
  const [held, setHeld] = useState<(Totals & { key: string }) | null>(null);
  // Identifies the work scope and filters that a set of totals belongs to.
  const listKey = [useWorkScopeKey(), month, status].join(':');
  // Totals held for another key are hidden at once when a filter changes, with no reset step
  // needed.
  const totals = held?.key === listKey ? held : null;

  // key dates from the render that sent the request, and listKey from the latest one, so a late
  // reply for the previous month is dropped. Page 1 always replaces the totals; a later page only
  // fills them in when none are held.
  const hold = useLatest((key: string, page: number, reply: Totals) => {
    if (key === listKey && (page === 1 || !totals)) setHeld({ ...reply, key });
  });

  // Totals are held before the page is returned. hasMore compares rows covered so far with the
  // total: with a page size of 20 and 45 records, pages 1 and 2 cover 20 and 40, so more follow,
  // while page 3 reaches 60 and ends the list.
  async function fetchPage(page: number) {
    const { list, ...reply } = await storeApi.fetchStoreSalary(month, storeId, status, page);
    hold(listKey, page, reply);
    return { items: list, total: reply.total, hasMore: page * STORE_SALARY_PAGE_SIZE < reply.total };
  }

  return (
    <WorkList
      fetcher={fetchPage}
      filters={[month, status]}
      pageSize={STORE_SALARY_PAGE_SIZE}
      keyExtractor={({ id }) => String(id)}
      renderItem={(row) => <SalaryRow row={row} />}
      emptyIcon="cash-outline"
      emptyTitle="本月暂无工资记录"
      emptyText={status ? '换个状态试试' : '人事核算后会显示在这里'}
      header={
        <View style={styles.stack}>
          <HrMonth value={month} onChange={setMonth} />
          <ChipStrip options={STATUS_CHIPS} value={status} onChange={setStatus} />
          {totals && totals.total > 0 && (
            <Card padded role="group" aria-label="本月工资合计" style={styles.stack}>
              <Text style={textStyles.label}>当前筛选合计 · 共 {formatNumber(totals.total)} 条</Text>
              <Amounts items={storeSalaryTotals(totals.summary)} />
            </Card>
          )}
        </View>
      }
    />
  );
}

function SalaryRow({ row }: { row: StoreSalaryRow }) {
  return (
    <Card padded style={styles.stack}>
      <View>
        <View style={blockStyles.row}>
          <Text style={blockStyles.title}>{row.name}</Text>
          <Pill {...storeSalaryPill(row)} />
        </View>
        <Text style={blockStyles.muted}>{row.terms}</Text>
      </View>
      <Amounts items={storeSalaryAmounts(row)} />
    </Card>
  );
}

function Amounts({ items }: { items: StoreSalaryAmount[] }) {
  return (
    <View style={styles.grid}>
      {items.map(({ label, value, strong }) => (
        <View key={label} style={styles.cell}>
          <Text style={textStyles.microFaint}>{label}</Text>
          <Text numberOfLines={1} adjustsFontSizeToFit style={[styles.value, strong && styles.strong]}>
            {value}
          </Text>
        </View>
      ))}
    </View>
  );
}

/**
 * Three cells of 33.33% take up 99.99% of a row, so the space between them has to be padding
 * inside the cell. A column gap would push the third cell onto the next line.
 */
const styles = StyleSheet.create({
  hint: { padding: spacing.md },
  stack: { gap: spacing.sm },
  grid: { flexDirection: 'row', flexWrap: 'wrap', rowGap: spacing.sm },
  cell: { width: '33.33%', gap: 2, paddingRight: spacing.xs },
  value: { ...textStyles.detail, fontVariant: ['tabular-nums'] },
  strong: { color: colors.primary, fontWeight: font.weight.bold },
});
