import { StyleSheet, Text, View } from 'react-native';

import { spacing, textStyles } from '@/components/ui';
import { logDetail, logHead, type FinanceLogEntry } from '@/lib/work/kit/financeLogs';

import { KV } from '../frame/KV';
import { financeStyles } from './financeStyles';

export function FinanceLogs({ logs }: { logs?: readonly FinanceLogEntry[] | null }) {
  if (!logs?.length) return <KV k="操作日志" />;
  return (
    <View style={styles.log}>
      <Text style={styles.caption}>操作日志</Text>
      {logs.map((entry) => (
        <Entry key={entry.id} entry={entry} />
      ))}
    </View>
  );
}

function Entry({ entry }: { entry: FinanceLogEntry }) {
  const detail = logDetail(entry.detail);
  return (
    <View>
      <Text selectable style={styles.head}>
        {logHead(entry)}
      </Text>
      {!!detail && (
        <Text selectable style={financeStyles.line}>
          {detail}
        </Text>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  log: { gap: spacing.sm, paddingVertical: 5 },
  caption: { ...textStyles.detailMuted, lineHeight: 20 },
  head: { ...textStyles.detail, lineHeight: 20 },
});
