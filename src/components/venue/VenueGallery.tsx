/*
 * A paged strip of venue pictures with a counter over it. Block, pictures and page calculation all
 * use the same width, which is what makes the scroll offset translate into a page number.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaFrame } from 'react-native-safe-area-context';

import { colors, Picture, radius, READABLE_WIDTH, SideScroller, spacing, textStyles } from '@/components/ui';

/**
 * Height divided by width: a gallery 400 wide is 264 high.
 */
export const VENUE_PICTURE_RATIO = 0.66;

export function VenueGallery({ pictures }: { pictures: readonly string[] }) {
  // Capped, so that on a wide window the pictures do not grow past the readable column.
  const width = Math.min(useSafeAreaFrame().width, READABLE_WIDTH);
  const size = { width, height: Math.round(width * VENUE_PICTURE_RATIO) };
  // Counted from 0. At width 390 an offset of 800 gives 2.05, rounded to 2 and shown as 3.
  // Rounding makes the counter change halfway between two pictures. With a single picture no
  // counter is drawn.
  const [page, setPage] = useState(0);

  return (
    <View style={[styles.block, size]}>
      <SideScroller
        pagingEnabled
        role="group"
        aria-label="场馆图片"
        scrollEventThrottle={100}
        // A browser never says that a scroll has settled.
        onScroll={(event) => setPage(Math.round(event.nativeEvent.contentOffset.x / width))}
      >
        {pictures.map((uri) => (
          <Picture key={uri} uri={uri} style={size} />
        ))}
      </SideScroller>
      {pictures.length > 1 && <Text style={styles.counter}>{`${page + 1}/${pictures.length}`}</Text>}
    </View>
  );
}

const styles = StyleSheet.create({
  block: { backgroundColor: colors.surfaceAlt },
  counter: {
    ...textStyles.caption,
    position: 'absolute',
    right: spacing.md,
    bottom: spacing.xxxl,
    paddingHorizontal: 10,
    paddingVertical: 3,
    borderRadius: radius.pill,
    backgroundColor: colors.overlay,
    color: colors.white,
    pointerEvents: 'none',
  },
});
