/*
 * Shows a review's photos one page at a time, with dots for the position and a full preview on
 * press. The scroll offset sets the page, and the page sets the lit dot; the preview keeps its own
 * index. The addresses serve as keys, so a list must not hold the same one twice.
 */
import { useState } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaFrame } from 'react-native-safe-area-context';

import {
  colors,
  ImagePreviewModal,
  Picture,
  radius,
  READABLE_WIDTH,
  SideScroller,
  spacing,
} from '@/components/ui';

export function ReviewPhotos({ photos }: { photos: readonly string[] }) {
  // One photo's width, and the divisor that turns the scroll offset into a page. At 400 a photo is
  // 300 high, and an offset of 190 rounds to page 0 while 210 rounds to page 1.
  const width = Math.min(useSafeAreaFrame().width, READABLE_WIDTH);
  const [page, setPage] = useState(0);
  // Null means closed. Compare with null and not by truthiness, since 0 is the first photo.
  const [previewed, setPreviewed] = useState<number | null>(null);

  return (
    <View>
      <SideScroller
        pagingEnabled
        scrollEventThrottle={100}
        onScroll={({ nativeEvent }) => setPage(Math.round(nativeEvent.contentOffset.x / width))}
      >
        {photos.map((uri, index) => (
          <Pressable
            key={uri}
            role="button"
            aria-label={`图片 ${index + 1}`}
            onPress={() => setPreviewed(index)}
          >
            <Picture uri={uri} transition={150} style={{ width, height: (width * 3) / 4 }} />
          </Pressable>
        ))}
      </SideScroller>
      {photos.length > 1 && (
        <View style={styles.dots}>
          {photos.map((uri, index) => (
            <View key={uri} style={[styles.dot, index === page && styles.current]} />
          ))}
        </View>
      )}
      {previewed !== null && (
        <ImagePreviewModal urls={photos} index={previewed} onClose={() => setPreviewed(null)} />
      )}
    </View>
  );
}

/**
 * The current dot is 16 wide and the others 6, so with three photos the row measures 38 on any
 * page and does not shift.
 */
const styles = StyleSheet.create({
  dots: { flexDirection: 'row', justifyContent: 'center', gap: 5, marginTop: spacing.md },
  dot: { width: 6, height: 6, borderRadius: radius.pill, backgroundColor: colors.borderStrong },
  current: { width: 16, backgroundColor: colors.accent },
});
