import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { colors, Picture, radius, SideScroller, spacing, withAlpha } from '@/components/ui';
import { pagerHeight } from '@/lib/community/rules';

interface PostPagerProps {
  pictures: readonly string[];
  width: number;
  /** Without one, the pager is as high as the picture on show needs. */
  height?: number;
  background?: string;
  dotsBottom?: number;
}

export function PostPager({
  pictures,
  width,
  height,
  background = colors.surfaceAlt,
  dotsBottom = 10,
}: PostPagerProps) {
  const [page, setPage] = useState(0);
  const [ratios, setRatios] = useState<Record<number, number>>({});
  const box = { width, height: height ?? pagerHeight(width, ratios[page]), backgroundColor: background };

  return (
    <View style={box}>
      <SideScroller
        pagingEnabled
        role="group"
        aria-label="笔记图片"
        scrollEventThrottle={100}
        onScroll={({ nativeEvent }) => setPage(Math.round(nativeEvent.contentOffset.x / width))}
      >
        {pictures.map((uri, at) => (
          <Picture
            key={at}
            uri={uri}
            contentFit="contain"
            onLoad={({ source }) => {
              if (source.width && source.height) {
                setRatios((known) => ({ [at]: source.width / source.height, ...known }));
              }
            }}
            style={box}
          />
        ))}
      </SideScroller>
      {pictures.length > 1 && (
        <View
          role="img"
          aria-label={`第 ${page + 1} 张，共 ${pictures.length} 张`}
          style={[styles.dots, { bottom: dotsBottom }]}
        >
          {pictures.map((_, at) => (
            <View key={at} style={[styles.dot, at === page && styles.dotShown]} />
          ))}
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  dots: {
    position: 'absolute',
    alignSelf: 'center',
    flexDirection: 'row',
    gap: spacing.xs,
    padding: spacing.xs,
    borderRadius: radius.pill,
    backgroundColor: withAlpha(colors.ink, 0.2),
    pointerEvents: 'none',
  },
  dot: { width: 6, height: 6, borderRadius: radius.pill, backgroundColor: withAlpha(colors.white, 0.5) },
  dotShown: { width: 16, backgroundColor: colors.white },
});
