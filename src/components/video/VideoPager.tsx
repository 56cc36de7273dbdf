import { useLayoutEffect, useRef, type ReactNode } from 'react';
import { ScrollView, type ScrollViewInstance } from 'react-native';

import type { CommunityPost } from '@/lib/community/types';
import { pageInView } from '@/lib/video/rules';

import { SnapPage } from './SnapPage';

/** The pages that are drawn on each side of the one in view. */
const PAGES_DRAWN = 2;

interface VideoPagerProps {
  posts: readonly CommunityPost[];
  index: number;
  height: number;
  onIndex: (index: number) => void;
  renderPage: (post: CommunityPost, isActive: boolean) => ReactNode;
}

/** One post a screen. All pages have one height, so those far away are empty boxes and nothing is measured. */
export function VideoPager({ posts, index, height, onIndex, renderPage }: VideoPagerProps) {
  const scroller = useRef<ScrollViewInstance>(null);
  const reached = useRef({ index: -1, height: 0 });

  // The index also moves without a swipe: at the opening, and when posts before it come or go.
  function follow() {
    if (reached.current.index === index && reached.current.height === height) return;
    scroller.current?.scrollTo({ y: index * height, animated: false });
  }
  useLayoutEffect(follow, [index, height]);

  return (
    <ScrollView
      ref={scroller}
      pagingEnabled
      disableIntervalMomentum
      decelerationRate="fast"
      showsVerticalScrollIndicator={false}
      scrollEventThrottle={16}
      onContentSizeChange={() => {
        follow();
        reached.current = { index, height };
      }}
      onScroll={({ nativeEvent: { contentOffset, layoutMeasurement } }) => {
        const page = pageInView(contentOffset.y, height);
        // A browser tells of the end of a swipe a moment later. If another screen lies above by then, it tells of zero.
        if (page === null || layoutMeasurement.height === 0) return;
        reached.current = { index: page, height };
        if (page !== index) onIndex(page);
      }}
    >
      {posts.map((post, at) => (
        <SnapPage key={post.postId} height={height}>
          {Math.abs(at - index) <= PAGES_DRAWN && renderPage(post, at === index)}
        </SnapPage>
      ))}
    </ScrollView>
  );
}
