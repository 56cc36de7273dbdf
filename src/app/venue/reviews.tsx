/*
 * Lists a stadium's reviews page by page and shows the pictures of one review in a preview over
 * the list. The stadium id comes from the route, and each page is fetched through `loadReviews`,
 * which gives each review a key. A row hands its pictures up through `onView`, and having them in
 * state is what mounts the preview.
 */
import { useState } from 'react';

import { AppHeader, colors, ImagePreviewModal, PagedListView, Screen, spacing } from '@/components/ui';
import { ReviewRow, type ViewedPictures } from '@/components/venue/ReviewRow';
import { usePagedList } from '@/lib/load/usePagedList';
import { useScreenParams } from '@/lib/navigation/pane';
import { num } from '@/lib/read/fields';
import { listStadiumReviews } from '@/lib/venue/api';
import { useVenueName } from '@/lib/venue/useVenueName';

/** A review has no id: it is known by its place in the list. */
async function loadReviews(stadiumId: number, page: number) {
  const { items, hasMore } = await listStadiumReviews(stadiumId, page);
  // The index restarts at 0 on each page, so the page number keeps keys of different pages apart:
  // the third review of page 2 gets "2-2".
  return { items: items.map((review, index) => ({ review, place: `${page}-${index}` })), hasMore };
}

export default function StadiumReviewsScreen() {
  const stadiumId = num(useScreenParams().id);
  const name = useVenueName(stadiumId);
  const list = usePagedList((page) => loadReviews(stadiumId, page), [stadiumId], {
    keyOf: (row) => row.place,
  });
  // Null means no preview. Closing sets it back to null, which unmounts the modal.
  const [viewed, setViewed] = useState<ViewedPictures | null>(null);

  return (
    <Screen
      background={colors.surface}
      header={<AppHeader title={name ? `${name} · 评价` : '全部评价'} back />}
    >
      <PagedListView
        list={list}
        keyExtractor={(row) => row.place}
        renderItem={({ item, index }) => (
          <ReviewRow review={item.review} divided={index > 0} onView={setViewed} />
        )}
        empty={{ icon: 'chatbubble-ellipses-outline', title: '还没有评价' }}
        onRefresh={undefined}
        onEndReachedThreshold={0.4}
        contentContainerStyle={{ paddingHorizontal: spacing.lg, paddingBottom: spacing.xxl }}
      />
      {viewed && <ImagePreviewModal {...viewed} onClose={() => setViewed(null)} />}
    </Screen>
  );
}
