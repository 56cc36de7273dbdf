import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { SplitSelectable } from '@/components/shell/SplitSelectable';
import { withSplitView } from '@/components/shell/withSplitView';
import { Chip, spacing } from '@/components/ui';
import {
  FilterRow,
  FinanceRecordRow,
  HeaderAction,
  HrTabs,
  SearchField,
  STATUS_TINT,
  WorkList,
  WorkScreen,
} from '@/components/work/kit';
import { usePaneNav } from '@/lib/navigation/pane';
import { shortYuan } from '@/lib/work/kit/money';

import { getReceipts, receiptCode, type Receipt } from '../../api';

const MODES = [
  { value: 'pages', label: '分页' },
  { value: 'jump', label: '分页与跳页' },
  { value: 'endless', label: '滚动加载' },
];
const COUNTS = [0, 1, 25, 2000].map((value) => ({ value, label: `${value} 行` }));
const PAID = { text: '已支付', tint: STATUS_TINT.done };
const UNPAID = { text: '待支付', tint: STATUS_TINT.pending };

// Only the app's own addresses can stand in a pane, so a receipt's page borrows one.
const DETAIL = '/work/my-contracts/[id]';
const detailOf = ({ id }: Receipt) => ({ pathname: DETAIL, params: { id } });

export default withSplitView(Lists);

function Lists() {
  const [mode, setMode] = useState('pages');
  const [count, setCount] = useState(25);
  const [typed, setTyped] = useState('');
  const [keyword, setKeyword] = useState('');
  const [unpaid, setUnpaid] = useState(false);
  const [reloads, setReloads] = useState(0);
  const endless = mode === 'endless';
  const pageSize = endless ? 20 : 10;
  const filters = [count, keyword, unpaid].join();

  return (
    <WorkScreen
      raw
      title="收款记录"
      right={<HeaderAction label="重载" onPress={() => setReloads(reloads + 1)} />}
    >
      <WorkList
        // Other filters start a paged list at its first page; a reload stays on the page shown.
        key={endless ? mode : mode + filters}
        reloadKey={filters + reloads}
        fetcher={(page) => getReceipts({ count, keyword, unpaid, page, pageSize })}
        pageSize={endless ? 0 : pageSize}
        pageJump={mode === 'jump'}
        keyExtractor={(receipt) => String(receipt.id)}
        renderItem={(receipt) => <ReceiptRow receipt={receipt} />}
        splitOpen={detailOf}
        emptyTitle="暂无收款记录"
        emptyText="换个条件试试"
        header={
          <View style={styles.filters}>
            <HrTabs value={mode} options={MODES} onChange={setMode} />
            <HrTabs value={count} options={COUNTS} onChange={setCount} />
            <FilterRow>
              <SearchField
                placeholder="收款项目"
                value={typed}
                onChangeText={setTyped}
                onSearch={() => setKeyword(typed)}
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
          </View>
        }
      />
    </WorkScreen>
  );
}

function ReceiptRow({ receipt }: { receipt: Receipt }) {
  const { id, title, memberName, cents, paid } = receipt;
  const { push } = usePaneNav();
  return (
    <SplitSelectable pathname={DETAIL} id={id}>
      <FinanceRecordRow
        title={title}
        left={[memberName]}
        code={receiptCode(id)}
        right={[`${shortYuan(cents)} 元`]}
        pills={[paid ? PAID : UNPAID]}
        onPress={() => push(detailOf(receipt))}
      />
    </SplitSelectable>
  );
}

const styles = StyleSheet.create({
  filters: { gap: spacing.sm },
  search: { flex: 1 },
});
