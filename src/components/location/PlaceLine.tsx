import { StyleSheet, Text, View } from 'react-native';

import { colors, Icon, textStyles } from '@/components/ui';

/** Where somebody is found, on one line. */
export function PlaceLine({ children }: { children: string }) {
  return (
    <View style={styles.line}>
      <Icon name="location-outline" size={13} color={colors.inkTertiary} />
      <Text numberOfLines={1} style={styles.text}>
        {children}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: 3 },
  text: { ...textStyles.captionFaint, flexShrink: 1 },
});
