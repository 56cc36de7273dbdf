/*
 * Fills its space with a waiting display: a turning icon on a badge, a disc that pulses behind it,
 * a label, and a caption that changes by itself. One animated value loops from 0 to 1, and the
 * rotation, scale and opacity are all interpolated from it, so they stay in step. The captions run
 * on their own interval in a separate component, so a new caption does not render the animated
 * part again.
 */
import { useEffect, useState } from 'react';
import { Animated, Easing, StyleSheet, Text, View } from 'react-native';

import { colors, Icon, radius, spacing, textStyles } from '@/components/ui';
import { HAS_NATIVE_DRIVER } from '@/lib/device/nativeDriver';

const CAPTIONS = ['正在理解你的偏好…', '正在筛选附近资源…', '正在为你智能排序…', '马上就好…'];
const CAPTION_MS = 1200;
const CYCLE_MS = 1400;

// Everything in the pulse is computed from one turning value: a single timing loops without the script's thread, and a
// sequence does not.
const MOMENTS = Array.from({ length: 21 }, (_, step) => step / 20);
/**
 * Rises from 0 at moment 0 to 1 at moment 0.5 and falls back to 0 at moment 1, so the loop
 * restarts without a jump.
 */
const swell = (moment: number) => Easing.out(Easing.ease)(1 - Math.abs(1 - 2 * moment));
/**
 * Samples the curve at 21 points, since an interpolation takes lists of numbers. pulse(1, 1.18)
 * gives 1 at both ends and 1.18 at 0.5.
 */
const pulse = (from: number, to: number) => ({
  inputRange: MOMENTS,
  outputRange: MOMENTS.map((moment) => from + (to - from) * swell(moment)),
});

export function AIMatchingOverlay({ label = 'AI 正在为你匹配' }: { label?: string }) {
  const [turn] = useState(() => new Animated.Value(0));
  useEffect(() => {
    const loop = Animated.loop(
      Animated.timing(turn, {
        toValue: 1,
        duration: CYCLE_MS,
        easing: Easing.linear,
        useNativeDriver: HAS_NATIVE_DRIVER,
      }),
    );
    loop.start();
    // Without this the loop would go on after the overlay is gone.
    return () => loop.stop();
  }, [turn]);

  const rotate = turn.interpolate({ inputRange: [0, 1], outputRange: ['0deg', '360deg'] });
  const scale = turn.interpolate(pulse(1, 1.18));
  const opacity = turn.interpolate(pulse(0.35, 0));

  return (
    <View role="status" style={styles.overlay}>
      <View style={styles.emblem}>
        <Animated.View style={[styles.disc, { opacity, transform: [{ scale }] }]} />
        <View style={styles.badge}>
          <Animated.View style={{ transform: [{ rotate }] }}>
            <Icon name="sparkles" size={34} color={colors.white} />
          </Animated.View>
        </View>
      </View>
      <Text style={textStyles.heading}>{label}</Text>
      <Caption />
    </View>
  );
}

function Caption() {
  const [step, setStep] = useState(0);
  useEffect(() => {
    // The remainder wraps the index: after caption 3 comes (3 + 1) % 4 = 0.
    const timer = setInterval(() => setStep((shown) => (shown + 1) % CAPTIONS.length), CAPTION_MS);
    return () => clearInterval(timer);
  }, []);
  return <Text style={textStyles.detailMuted}>{CAPTIONS[step]}</Text>;
}

const styles = StyleSheet.create({
  overlay: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: spacing.sm },
  emblem: {
    width: 112,
    height: 112,
    alignItems: 'center',
    justifyContent: 'center',
    marginBottom: spacing.lg,
  },
  disc: { position: 'absolute', inset: 0, borderRadius: radius.pill, backgroundColor: colors.primary },
  badge: {
    width: 76,
    height: 76,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.xxl,
    backgroundColor: colors.primary,
  },
});
