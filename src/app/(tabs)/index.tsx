import { useDeferredValue, useState } from 'react';
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';

import { Waterfall } from '@/components/community/Waterfall';
import { FeedSkeleton } from '@/components/home/FeedSkeleton';
import { HomeFeedCard } from '@/components/home/HomeFeedCard';
import { HomeHeader } from '@/components/home/HomeHeader';
import { HomePromoRail } from '@/components/home/HomePromoRail';
import { LocationSwitchPrompt } from '@/components/home/LocationSwitchPrompt';
import { ServicesCard } from '@/components/home/ServicesCard';
import { UpcomingRail } from '@/components/home/UpcomingRail';
import { useWhereabouts } from '@/components/home/useWhereabouts';
import { SportChips } from '@/components/match/SportChips';
import { withSplitView } from '@/components/shell/withSplitView';
import { colors, LoadError, RetryLine, Screen, spacing, textStyles, withRailContent } from '@/components/ui';
import { localDay } from '@/lib/format/time';
import { coverHeight, estimateBodyHeight, feedKeyOf } from '@/lib/home/feedCard';
import { handOverFeedItem } from '@/lib/home/handOver';
import type { HomeFeedItem } from '@/lib/home/types';
import { useHomeFeed } from '@/lib/home/useHomeFeed';
import { useToday } from '@/lib/load/useNow';
import type { PagedItems } from '@/lib/load/usePagedList';
import { useLocationStore } from '@/lib/location/store';
import { usePaneNav } from '@/lib/navigation/pane';

const heightOf = (item: HomeFeedItem, width: number) =>
  coverHeight(item, width) + estimateBodyHeight(item, width) + spacing.sm;

function HomeScreen() {
  const [sportTypeId, setSportTypeId] = useState<number>();
  const today = useToday();
  const feed = useHomeFeed(sportTypeId, localDay(today));
  const switchQuestion = useWhereabouts();
  const refreshPlace = useLocationStore((state) => state.refresh);
  const { push } = usePaneNav();

  function refresh() {
    void refreshPlace();
    return feed.refresh();
  }

  function openItem(item: HomeFeedItem) {
    const href = handOverFeedItem(item);
    if (href) push(href);
  }

  return (
    <Screen fullWidth header={<HomeHeader />}>
      <Waterfall
        items={feed.items}
        keyOf={feedKeyOf}
        heightOf={heightOf}
        renderItem={(item, width) => (
          <HomeFeedCard item={item} today={today} width={width} onPress={openItem} />
        )}
        refreshing={feed.refreshing}
        onRefresh={refresh}
        onNearEnd={feed.loadMore}
        header={
          <View style={styles.top}>
            <ServicesCard />
            <UpcomingRail style={styles.upcoming} />
            <HomePromoRail />
            <Text role="heading" style={styles.heading}>
              为你推荐
            </Text>
            <SportChips inset={spacing.md} sport={sportTypeId} onSport={setSportTypeId} />
            <FirstPageFace feed={feed} />
          </View>
        }
        footer={
          // The height is the same with and without the spinner. A change would count as reaching the end again, and
          // request a failed page over and over.
          <View style={styles.end}>
            {feed.loadingMore && <ActivityIndicator aria-label="加载中" color={colors.primary} />}
          </View>
        }
      />
      <LocationSwitchPrompt {...switchQuestion} />
    </Screen>
  );
}

export default withRailContent(withSplitView(HomeScreen, { collapsible: true }));

function FirstPageFace({ feed }: { feed: PagedItems<HomeFeedItem> }) {
  const { items, loading, error, moreFailed } = feed;
  // The waterfall draws its cards from a deferred value too. This one keeps the skeleton until they are drawn.
  const drawnItems = useDeferredValue(items);
  if (drawnItems.length === 0 && (loading || items.length > 0)) return <FeedSkeleton />;
  if (!error || moreFailed) return null;
  // The cards below may still be those of another sport or city.
  if (items.length > 0) return <RetryLine error={error} onRetry={feed.refresh} />;
  return <LoadError error={error} onRetry={feed.reload} />;
}

const styles = StyleSheet.create({
  top: { gap: spacing.md, paddingVertical: spacing.md },
  // The rail has a little more room at its sides than this page.
  upcoming: { marginLeft: -spacing.xs },
  heading: { ...textStyles.title, marginTop: spacing.xs, paddingHorizontal: spacing.md },
  end: { height: 44, justifyContent: 'center' },
});
