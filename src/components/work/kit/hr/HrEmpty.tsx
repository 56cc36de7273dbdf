import { StyleSheet, Text, View } from 'react-native';

import { colors, Icon, spacing } from '@/components/ui';

import { blockStyles } from './blockStyles';

export function HrEmpty({ title, detail }: { title: string; detail?: string }) {
  return (
    <View style={styles.block}>
      <Icon name="file-tray-outline" size={30} color={colors.inkTertiary} />
      <Text style={[blockStyles.body, styles.centred]}>{title}</Text>
      {!!detail && <Text style={[blockStyles.muted, styles.centred]}>{detail}</Text>}
    </View>
  );
}

const styles = StyleSheet.create({
  block: { alignItems: 'center', gap: 6, paddingVertical: spacing.xxl, paddingHorizontal: spacing.lg },
  centred: { textAlign: 'center' },
});
