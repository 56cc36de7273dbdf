/*
 * Shows pictures side by side, one screen wide each, with a counter when there are several. The
 * scroll position decides which page is current, and that page is told that it is active. A page
 * reports its zoom back, and while one is zoomed the list does not scroll, so a drag is left to
 * the picture.
 */
import { useState } from 'react';
import { FlatList, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { GestureHandlerRootView } from 'react-native-gesture-handler';

import { textStyles } from '@/lib/theme/textStyles';
import { colors, spacing } from '@/lib/theme/tokens';
import { withAlpha } from '@/lib/theme/withAlpha';

import { HAS_SIDE_BAR } from './SideScroller';
import { ZoomablePage } from './ZoomablePage';

interface ImagePagerProps {
  urls: readonly string[];
  /**
   * Counted from 0, and read only when the pager mounts: a later change does not move it.
   */
  firstPage: number;
  onClose: () => void;
}

export function ImagePager({ urls, firstPage, onClose }: ImagePagerProps) {
  const { width, height } = useWindowDimensions();
  const [page, setPage] = useState(firstPage);
  const [zoomedPage, setZoomedPage] = useState<number | null>(null);
  // Zoom belongs to the current page. If page 2 was zoomed and the list now stands at 3, this
  // clears it during the render, and the check for null keeps that from repeating.
  if (zoomedPage !== null && zoomedPage !== page) setZoomedPage(null);

  // Offsets depend on the width, so a turned screen remounts the list through its `key`, and
  // `initialScrollIndex` brings it back to the current page. At a width of 400, an offset of 790
  // rounds to page 2.
  return (
    // The root of the gesture library is here and not around the app, so that a phone loads the library only with this.
    <GestureHandlerRootView>
      <View style={styles.fill}>
        <FlatList
          key={width}
          horizontal
          pagingEnabled
          showsHorizontalScrollIndicator={HAS_SIDE_BAR}
          scrollEnabled={zoomedPage === null}
          data={urls}
          initialScrollIndex={page}
          initialNumToRender={1}
          windowSize={3}
          getItemLayout={(_, index) => ({ index, length: width, offset: width * index })}
          // A browser never says that a scroll has settled.
          onScroll={(event) => setPage(Math.round(event.nativeEvent.contentOffset.x / width))}
          keyExtractor={(_, index) => String(index)}
          renderItem={({ item, index }) => (
            <ZoomablePage
              url={item}
              width={width}
              height={height}
              active={index === page}
              zoomed={index === zoomedPage}
              onZoomChange={(zoomed) => setZoomedPage(zoomed ? index : null)}
              onClose={onClose}
            />
          )}
        />
      </View>
      {urls.length > 1 && <Text style={styles.counter}>{`${page + 1}/${urls.length}`}</Text>}
    </GestureHandlerRootView>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  counter: {
    ...textStyles.detail,
    position: 'absolute',
    top: 64,
    alignSelf: 'center',
    paddingHorizontal: spacing.md,
    paddingVertical: spacing.xs,
    borderRadius: 14,
    backgroundColor: withAlpha(colors.black, 0.45),
    color: colors.white,
    pointerEvents: 'none',
  },
});
