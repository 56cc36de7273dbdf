import { StyleSheet, Text, View } from 'react-native';

import { colors, font, spacing } from '@/components/ui';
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
  caption: { fontSize: font.size.md, lineHeight: 20, color: colors.inkSecondary },
  head: { fontSize: font.size.md, lineHeight: 20, color: colors.ink },
});
