/*
 * Shows a cover until it is tapped, then puts the player into the same 16:9 box. The player sits
 * behind a dynamic import, and `Suspense` shows a loading state while that is pending. Once
 * started, the card does not return to its cover while it stays mounted.
 */
import { Suspense, useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { colors, Loading, Picture, radius, spacing, textStyles, withAlpha } from '@/components/ui';
import { lazyPart } from '@/lib/load/lazyPart';
import { clipSeconds } from '@/lib/motion/clip';

import { PlayBadge } from '../PlayBadge';
import type { ReplayProps } from './Replay';

/**
 * Only the type of the props is imported directly. Importing a value from the same module would
 * load it together with this card.
 */
const Replay = lazyPart(async () => (await import('./Replay')).Replay);

/** The player is created only when it is tapped. */
export function VideoCard({ poster, ...replay }: ReplayProps & { poster: string }) {
  const [started, setStarted] = useState(false);
  const { uri, startMs, endMs } = replay;
  if (!uri) return null;
  // An `endMs` of 0 plays to the end and fails this comparison, so no range is named. A clip from
  // 2000 to 5500 passes, and its length is added to the hint.
  const range = endMs > startMs ? `（分析区间 ${clipSeconds({ start: startMs, end: endMs })} 秒）` : '';

  return (
    <View style={styles.card}>
      {started ? (
        <Suspense fallback={<Loading />}>
          <Replay {...replay} />
        </Suspense>
      ) : (
        <Pressable role="button" onPress={() => setStarted(true)} style={styles.cover}>
          <Picture uri={poster} style={StyleSheet.absoluteFill} />
          <PlayBadge />
          <Text style={styles.hint}>点击回放{range}</Text>
        </Pressable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  card: { aspectRatio: 16 / 9, overflow: 'hidden', borderRadius: radius.lg, backgroundColor: colors.black },
  cover: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  hint: {
    ...textStyles.caption,
    position: 'absolute',
    left: spacing.md,
    bottom: spacing.md,
    paddingHorizontal: 10,
    paddingVertical: spacing.xs,
    borderRadius: radius.pill,
    color: colors.white,
    backgroundColor: withAlpha(colors.black, 0.5),
  },
});
