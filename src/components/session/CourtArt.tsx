import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';

import { colors, radius, withAlpha } from '@/components/ui';

const CHALK = withAlpha(colors.white, 0.55);
const BALL = '#D4FA4B';

/** A tennis court from above, with the ball of the app's mark. Fills the room it is given. */
export function CourtArt() {
  return (
    <LinearGradient
      aria-hidden
      colors={[colors.primary, colors.violet]}
      start={{ x: 0.1, y: 0.1 }}
      end={{ x: 1, y: 1 }}
      style={styles.ground}
    >
      <View style={styles.court}>
        <View style={styles.singles}>
          <View style={styles.serviceBoxes}>
            <View style={styles.centreLine} />
          </View>
        </View>
        <View style={styles.net} />
        <View style={styles.ball}>
          <View style={[styles.seam, { left: -38 }]} />
          <View style={[styles.seam, { right: -38 }]} />
        </View>
      </View>
    </LinearGradient>
  );
}

const styles = StyleSheet.create({
  ground: { flex: 1, alignItems: 'center', justifyContent: 'center', overflow: 'hidden' },
  court: {
    position: 'absolute',
    width: 340,
    height: 736,
    paddingHorizontal: 40,
    borderWidth: 3,
    borderColor: CHALK,
    backgroundColor: withAlpha(colors.white, 0.08),
    transform: [{ rotate: '24deg' }],
  },
  singles: { flex: 1, justifyContent: 'center', borderLeftWidth: 3, borderRightWidth: 3, borderColor: CHALK },
  serviceBoxes: {
    height: '54%',
    alignItems: 'center',
    borderTopWidth: 3,
    borderBottomWidth: 3,
    borderColor: CHALK,
  },
  centreLine: { flex: 1, width: 3, backgroundColor: CHALK },
  net: {
    position: 'absolute',
    top: '50%',
    left: -28,
    right: -28,
    height: 6,
    borderRadius: radius.pill,
    backgroundColor: colors.white,
    boxShadow: '0 12px 16px rgba(11,18,32,0.3)',
  },
  ball: {
    position: 'absolute',
    top: '60%',
    left: '58%',
    width: 56,
    height: 56,
    overflow: 'hidden',
    borderRadius: radius.pill,
    backgroundColor: BALL,
    boxShadow: '14px 18px 20px rgba(11,18,32,0.28)',
  },
  seam: {
    position: 'absolute',
    width: 56,
    height: 56,
    borderWidth: 3,
    borderRadius: radius.pill,
    borderColor: colors.white,
  },
});
