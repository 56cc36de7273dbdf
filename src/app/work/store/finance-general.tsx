/*
 * Lists general receipts for a date range, a store and a set of chips, and gives staff with the
 * right a menu for adding one. Dates, store, type and adviser go into the request, while statuses
 * are applied to the answer on the device. All of them are serialised into one key, which the list
 * and the pager share, so that a changed filter counts as a new list. The menu either opens the
 * fixed-code sheet in place or pushes the screen that creates a receipt.
 */
import { router } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { SettingRow, Sheet, spacing } from '@/components/ui';
import { RightsScope } from '@/components/work/core/ScreenGate';
import { FinanceFixedQrSheet } from '@/components/work/finance/FinanceFixedQrSheet';
import { useOpened } from '@/lib/dialog/useOpened';
import { useFinanceRight } from '@/lib/work/core/useFinanceRight';
import {
  FinanceRecordRow,
  HeaderAction,
  Hint,
  ReportDateRange,
  ReportFilterBar,
  reportRanges,
  singleFilter,
  todayDefault,
  useRange,
  useStaffOptions,
  WorkList,
  WorkScreen,
} from '@/components/work/kit';
import { usePaneNav } from '@/lib/navigation/pane';
import * as financeReportsApi from '@/lib/work/facades/financeReportsApi';
import * as salesApi from '@/lib/work/facades/salesApi';
import { filterByStatuses, GENERAL_STATUS_OPTIONS, PAGE_SIZE } from '@/lib/work/finance/filters';
import { enabledTypes, receiptRow, typeFilterOptions } from '@/lib/work/finance/general/rules';
import type { GeneralReceipt, GeneralType } from '@/lib/work/finance/general/types';
import { generalReceiptHref } from '@/lib/work/finance/links';
import { wholeListPages } from '@/lib/work/kit/wholeListPages';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';
import { useStadiumParam } from '@/lib/workSession/useWorkScope';
import { useWorkStore } from '@/lib/workSession/workStore';

export default function FinanceGeneralScreen() {
  return (
    <RightsScope>
      <Receipts />
    </RightsScope>
  );
}

function Receipts() {
  const nav = usePaneNav();
  const portal = useWorkStore((s) => s.portal);
  const stadiumId = useStadiumParam();
  // Governs the header menu and the empty-list text together, so the text doesn't point to a
  // button that isn't there.
  const mayCreate = useFinanceRight('generalCreate');

  const [range, setRange] = useRange(todayDefault, reportRanges);
  const [type, setType] = useState('');
  const [advisor, setAdvisor] = useState('');
  const [statuses, setStatuses] = useState<string[]>([]);

  const staff = useStaffOptions();
  const types = useWorkQuery(financeReportsApi.generalTypes, [], { cached: true });
  // Created through the state initialiser so that one pager lasts as long as the screen. A new one
  // on each render would lose what it keeps between pages.
  const [pageOf] = useState(() => wholeListPages<GeneralReceipt>(PAGE_SIZE));

  // The chips hold strings, with '' for no choice. `Number('')` is 0 and becomes undefined, which
  // leaves that filter unset; '12' becomes 12.
  const query = {
    dateStart: range.start,
    dateEnd: range.end,
    stadiumId,
    generalTypeId: Number(type) || undefined,
    advisorId: Number(advisor) || undefined,
  };
  // Statuses belong in the key although the server isn't sent them, because the loader's result
  // depends on them. `JSON.stringify` drops undefined fields, so an unset type or adviser simply
  // doesn't appear in the key.
  const filterKey = JSON.stringify([query, statuses]);
  // Takes no page number: it fetches what matches the query, narrows it by status, and leaves the
  // cutting into pages to `pageOf`. Filtering after paging would give pages of uneven length.
  const loadReceipts = async () => filterByStatuses(await financeReportsApi.generalReceipts(query), statuses);

  // In the sales portal the adviser chip is dropped at the end. Since that chip is the one way to
  // change `advisor`, the value stays '' there and no adviser is sent.
  const chips = [
    singleFilter('type', '全部收款类别', typeFilterOptions(types.data), type, setType, {
      hint: types.error && `收款类别加载失败：${types.error}`,
    }),
    singleFilter('advisor', '全部销售', staff.advisors, advisor, setAdvisor, { hint: staff.hint }),
    {
      key: 'status',
      placeholder: '全部状态',
      multiple: true,
      options: GENERAL_STATUS_OPTIONS,
      values: statuses,
      onChange: setStatuses,
    },
  ].filter(({ key }) => key !== 'advisor' || portal !== 'sales');

  // The menu gets the enabled types, because it creates new receipts. The rows and the type chip
  // get the full loaded list, so that older receipts can still be matched to their type.
  return (
    <WorkScreen raw title="通用收款" right={mayCreate && <AddMenu types={enabledTypes(types.data)} />}>
      <WorkList
        fetcher={(page) => pageOf(filterKey, page, loadReceipts)}
        filters={[filterKey]}
        pageSize={PAGE_SIZE}
        keyExtractor={({ id }) => String(id)}
        renderItem={(receipt) => (
          <FinanceRecordRow
            {...receiptRow(receipt, types.data, staff.names)}
            onPress={() => nav.push(generalReceiptHref(receipt))}
          />
        )}
        emptyTitle="暂无收款单"
        emptyText={mayCreate ? '点右上角「新增」创建收款' : undefined}
        emptyIcon="cash-outline"
        header={(total) => (
          <View style={styles.header}>
            <ReportFilterBar items={chips} />
            <ReportDateRange value={range} onChange={setRange} />
            <Hint lines={1}>{`共 ${total} 笔 · 按创建时间`}</Hint>
          </View>
        )}
      />
    </WorkScreen>
  );
}

/**
 * One state value covers both sheets, so they can't be open together, and choosing the fixed code
 * swaps the menu for the code sheet in a single update.
 */
function AddMenu({ types }: { types: GeneralType[] }) {
  const [open, setOpen] = useOpened<'menu' | 'code' | null>(null);
  // A store id just in the head-office portal with a store chosen. Any other portal, or no chosen
  // store, gives undefined.
  const onlyStoreId = useWorkStore((s) => (s.portal === 'hq' && s.hqStadiumId) || undefined);
  const advisors = useWorkQuery(salesApi.sellAdvisors, [], { cached: true });

  return (
    <>
      <HeaderAction
        label="新增"
        icon="add"
        accessibilityLabel="新增：生成固定码、创建收款"
        onPress={() => setOpen('menu')}
      />
      <Sheet visible={open === 'menu'} title="通用收款" onClose={() => setOpen(null)}>
        <SettingRow
          icon="qr-code-outline"
          label="生成固定码"
          hint="客户扫码自己填金额付款"
          onPress={() => setOpen('code')}
        />
        <SettingRow
          icon="add-circle-outline"
          label="创建收款"
          hint="填好名称和金额，当面收款"
          onPress={() => {
            // `push` keeps this screen mounted underneath, so the menu has to be closed first or
            // it would still be open on the way back.
            setOpen(null);
            router.push('/work/store/finance-general-new');
          }}
        />
      </Sheet>
      <FinanceFixedQrSheet
        visible={open === 'code'}
        types={types}
        advisors={advisors.data ?? []}
        stadiumId={onlyStoreId}
        onClose={() => setOpen(null)}
      />
    </>
  );
}

const styles = StyleSheet.create({
  header: { gap: spacing.sm },
});
