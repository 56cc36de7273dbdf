import { StyleSheet, Text, View } from 'react-native';

import { hrStyles } from './hrStyles';

export function HrHeading({ title, subtitle }: { title?: string; subtitle?: string }) {
  return (
    <View style={styles.heading}>
      <Text style={hrStyles.title}>{title}</Text>
      {!!subtitle && <Text style={hrStyles.muted}>{subtitle}</Text>}
    </View>
  );
}

const styles = StyleSheet.create({
  heading: { flex: 1, gap: 2 },
});
