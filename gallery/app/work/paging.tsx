import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { spacing } from '@/components/ui';
import { HeaderAction, HrTabs, WorkList, WorkScreen } from '@/components/work/kit';
import { askPage } from '@/lib/work/kit/paging';

import { getReceipts } from '../../receipts/api';
import { ReceiptRow } from '../../receipts/ReceiptRow';

const MODES = [
  { value: 'pages', label: '分页' },
  { value: 'jump', label: '分页与跳页' },
  { value: 'endless', label: '滚动加载' },
];
const COUNTS = [0, 1, 25, 2000].map((value) => ({ value, label: `${value} 行` }));

export default function Paging() {
  const [mode, setMode] = useState('pages');
  const [count, setCount] = useState(25);
  const [reloads, setReloads] = useState(0);
  const endless = mode === 'endless';
  const pageSize = endless ? 20 : 10;

  return (
    <WorkScreen
      raw
      title="翻页方式"
      right={<HeaderAction label="重载" onPress={() => setReloads(reloads + 1)} />}
    >
      <WorkList
        fetcher={(page) => askPage(getReceipts, { count, page, pageSize })}
        filters={[mode, count]}
        reloadKey={reloads}
        pageSize={endless ? 0 : pageSize}
        pageJump={mode === 'jump'}
        keyExtractor={({ id }) => String(id)}
        renderItem={(receipt) => <ReceiptRow receipt={receipt} />}
        emptyTitle="暂无收款记录"
        header={
          <View style={styles.choices}>
            <HrTabs value={mode} options={MODES} onChange={setMode} />
            <HrTabs value={count} options={COUNTS} onChange={setCount} />
          </View>
        }
      />
    </WorkScreen>
  );
}

const styles = StyleSheet.create({
  choices: { gap: spacing.sm },
});
