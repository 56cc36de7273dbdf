/*
 * Draws a white play icon on a half-transparent black disc. It handles no press itself, so the
 * element around it must.
 */
import { StyleSheet, View } from 'react-native';

import { colors, Icon, radius, withAlpha } from '@/components/ui';

export function PlayBadge() {
  return (
    <View style={styles.badge}>
      <Icon name="play" size={26} color={colors.white} />
    </View>
  );
}

/**
 * The left padding moves the centred icon 1.5 to the right, half of its 3.
 */
const styles = StyleSheet.create({
  badge: {
    width: 56,
    height: 56,
    alignItems: 'center',
    justifyContent: 'center',
    paddingLeft: 3,
    borderRadius: radius.pill,
    backgroundColor: withAlpha(colors.black, 0.5),
  },
});
