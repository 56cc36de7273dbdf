import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';

import { colors, radius } from '@/lib/theme/tokens';

interface ProgressBarProps {
  percent: number;
  style?: StyleProp<ViewStyle>;
  barStyle?: StyleProp<ViewStyle>;
}

/** Hidden from screen readers, since the figures are written beside it. */
export function ProgressBar({ percent, style, barStyle }: ProgressBarProps) {
  return (
    <View style={[styles.track, style]}>
      <View style={[styles.bar, { width: `${percent}%` }, barStyle]} />
    </View>
  );
}

const styles = StyleSheet.create({
  track: { height: 8, borderRadius: radius.pill, backgroundColor: colors.surfaceAlt },
  bar: { height: '100%', borderRadius: radius.pill, backgroundColor: colors.primary },
});
