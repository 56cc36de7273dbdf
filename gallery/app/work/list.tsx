// The model of a staff list: its scope, filters, pages, and what keeps it up to date.
// For one whose rows open beside it, see src/app/work/sales/customers.tsx.
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { Chip } from '@/components/ui';
import { HqStadiumFilter } from '@/components/work/core/HqStadiumFilter';
import { FilterRow, SearchField, WorkList, WorkScreen } from '@/components/work/kit';
import { askPage } from '@/lib/work/kit/paging';
import { useStadiumParam } from '@/lib/workSession/useWorkScope';

import { getReceipts, receiptsChanged } from '../../receipts/api';
import { ReceiptRow } from '../../receipts/ReceiptRow';

const PAGE_SIZE = 10;

export default function ReceiptsScreen() {
  const stadiumId = useStadiumParam();
  const [typed, setTyped] = useState('');
  const [keyword, setKeyword] = useState('');
  const [unpaid, setUnpaid] = useState(false);

  return (
    <WorkScreen raw title="收款记录" right={<HqStadiumFilter />}>
      <WorkList
        fetcher={(page) => askPage(getReceipts, { stadiumId, keyword, unpaid, page, pageSize: PAGE_SIZE })}
        filters={[keyword, unpaid]}
        pageSize={PAGE_SIZE}
        reloadOn={receiptsChanged}
        keyExtractor={({ id }) => String(id)}
        renderItem={(receipt) => <ReceiptRow receipt={receipt} />}
        emptyTitle="暂无收款记录"
        emptyText="换个条件试试"
        header={
          <FilterRow>
            <SearchField
              placeholder="收款项目"
              value={typed}
              onChangeText={setTyped}
              onSearch={() => setKeyword(typed.trim())}
              style={styles.search}
            />
            <Chip
              checkbox
              size="sm"
              label="只看待支付"
              selected={unpaid}
              onPress={() => setUnpaid(!unpaid)}
            />
          </FilterRow>
        }
      />
    </WorkScreen>
  );
}

const styles = StyleSheet.create({
  search: { flex: 1 },
});
