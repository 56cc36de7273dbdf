import { StyleSheet } from 'react-native';

import { font } from '@/components/ui';

import { ValueRow, type RowValue } from './ValueRow';

export function KV({ k, v, strong }: { k: string; v?: RowValue; strong?: boolean }) {
  return <ValueRow label={k} value={v} valueStyle={strong && styles.strong} />;
}

const styles = StyleSheet.create({
  strong: { fontWeight: font.weight.bold },
});
