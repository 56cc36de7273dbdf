import { StyleSheet, Text, View } from 'react-native';

import { blockStyles } from './blockStyles';

export function HrHeading({ title, subtitle }: { title?: string; subtitle?: string }) {
  return (
    <View style={styles.heading}>
      <Text style={blockStyles.title}>{title}</Text>
      {!!subtitle && <Text style={blockStyles.muted}>{subtitle}</Text>}
    </View>
  );
}

const styles = StyleSheet.create({
  heading: { flex: 1, gap: 2 },
});
