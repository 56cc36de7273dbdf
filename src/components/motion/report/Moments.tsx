/*
 * Lays the frames of a report out in three columns and opens the tapped one in a preview. The
 * first render uses a percentage width; `onLayout` then stores the real grid width, from which the
 * tiles get whole pixels.
 */
import { useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { Block, colors, ImagePreviewModal, Picture, radius, textStyles, withAlpha } from '@/components/ui';
import { joined } from '@/lib/format/text';
import { isKeyPhase, type MotionMoment } from '@/lib/motion/moments';

import { prose } from '../Remark';

/**
 * Used for the grid's `gap` and in the tile width. If the two differed, the third tile could wrap.
 */
const GAP = 8;

export function Moments({ moments }: { moments: readonly MotionMoment[] }) {
  const [gridWidth, setGridWidth] = useState(0);
  // The position in `moments`, not the frame's own `index`, because the preview takes its urls in
  // that order. The first position is 0, so closed has to be null.
  const [opened, setOpened] = useState<number | null>(null);
  // Stands after the hooks, which React needs in the same order on every render.
  if (moments.length === 0) return null;
  // Rounded down so that a row fits: a width of 360 gives (360 - 16) / 3 = 114.67, so 114, and
  // three tiles with two gaps take 358.
  const width = gridWidth > 0 ? Math.floor((gridWidth - 2 * GAP) / 3) : '31%';

  return (
    <Block title="精彩瞬间">
      <Text style={prose.hint}>报告里说的「第 N 帧」就是下面对应的那张，点开看大图</Text>
      <View onLayout={({ nativeEvent }) => setGridWidth(nativeEvent.layout.width)} style={styles.grid}>
        {moments.map(({ url, index, phase }, n) => (
          <Pressable key={index} role="button" onPress={() => setOpened(n)} style={[styles.tile, { width }]}>
            <Picture uri={url} style={StyleSheet.absoluteFill} />
            <Text numberOfLines={1} style={[styles.tag, isKeyPhase(phase) && styles.keyTag]}>
              {joined([String(index), phase])}
            </Text>
          </Pressable>
        ))}
      </View>
      {opened !== null && (
        <ImagePreviewModal
          urls={moments.map(({ url }) => url)}
          index={opened}
          onClose={() => setOpened(null)}
        />
      )}
    </Block>
  );
}

const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', gap: GAP },
  tile: {
    aspectRatio: 4 / 3,
    alignItems: 'flex-start',
    justifyContent: 'flex-end',
    overflow: 'hidden',
    borderRadius: radius.sm,
    backgroundColor: colors.surfaceAlt,
  },
  tag: {
    ...textStyles.tag,
    maxWidth: '100%',
    paddingHorizontal: 6,
    paddingVertical: 2,
    borderTopRightRadius: radius.sm,
    color: colors.white,
    backgroundColor: withAlpha(colors.black, 0.55),
  },
  keyTag: { backgroundColor: colors.primary },
});
