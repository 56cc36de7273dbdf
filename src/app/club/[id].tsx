/*
 * Shows one club with its stadiums as a paged list under a picture header, with the brand
 * introduction in a sheet. One hook supplies both the club and the list, and the list's state
 * decides between the page and the placeholder. Opening a stadium, by tap or automatically in the
 * split view, goes through the same helper, which leaves the known fields for the venue page
 * before its path is used.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { BrandIntro } from '@/components/club/BrandIntro';
import { CLUB_PICTURE_RATIO, ClubHeader } from '@/components/club/ClubHeader';
import { StadiumRow } from '@/components/club/StadiumRow';
import { withSplitView } from '@/components/shell/withSplitView';
import {
  AppHeader,
  HeroButtons,
  PagedListView,
  Placeholder,
  Screen,
  Sheet,
  spacing,
  useHero,
} from '@/components/ui';
import { distanceTo, picturesOf } from '@/lib/club/rules';
import type { ClubStadium } from '@/lib/club/types';
import { useClubDetail } from '@/lib/club/useClubDetail';
import { useArea } from '@/lib/location/store';
import { setHandoff } from '@/lib/navigation/handoff';
import { usePaneNav, useScreenParams, useSplitAutoOpen } from '@/lib/navigation/pane';
import { num } from '@/lib/read/fields';
import { shareClub } from '@/lib/share/shares';

function ClubDetailScreen() {
  const clubId = num(useScreenParams().id);
  const { push } = usePaneNav();
  const area = useArea();
  const { club, stadiums } = useClubDetail(clubId);
  // The club's own count wins even when it is 0, because `??` skips only null and undefined. With
  // a count of 12 and 10 stadiums loaded, 12 is shown; until the club is there, the loaded 10
  // stand in. The header gets null for a 0 that comes with loading or an error, so an unknown
  // count is not shown as none.
  const stadiumCount = club?.stadiumCount ?? stadiums.items.length;
  const hero = useHero(CLUB_PICTURE_RATIO);
  const [introOpen, setIntroOpen] = useState(false);

  // Stores the handoff first and then returns the path, so a caller must use the result to
  // navigate. Key and path share the id: stadium 7 is stored under `venue:7` and opened at
  // `/venue/7`.
  function handOver({ stadiumId, name, coverImage, address, ratingScore, minPrice }: ClubStadium) {
    const venue = { stadiumId, name, coverImage, address, ratingScore, minPrice };
    setHandoff(`venue:${stadiumId}`, { ...venue, clubName: club?.name ?? '', tags: [] });
    return `/venue/${stadiumId}`;
  }

  const share = () =>
    shareClub({ clubId, name: club?.name, intro: club?.intro, stadiumCount, coverUrl: picturesOf(club)[0] });

  // Takes the first item in the order the list holds them, or undefined when it is empty. The
  // arrow function delays the handoff until the pane really opens the stadium.
  const [nearest] = stadiums.items;
  useSplitAutoOpen(nearest && (() => handOver(nearest)), !stadiums.loading);

  // Placed after the hooks, which React needs to be called in the same order on each render.
  if (stadiums.missing || clubId === 0) {
    return (
      <Screen header={<AppHeader back title="俱乐部" />}>
        <Placeholder load={stadiums} empty={{ icon: 'business-outline', title: '俱乐部不存在' }} />
      </Screen>
    );
  }
  return (
    <Screen>
      <PagedListView
        {...hero.scroll}
        list={stadiums}
        keyExtractor={(stadium) => String(stadium.stadiumId)}
        renderItem={({ item }) => (
          <StadiumRow stadium={item} km={distanceTo(item, area)} onPress={() => push(handOver(item))} />
        )}
        ListHeaderComponent={
          <ClubHeader
            club={club}
            stadiumCount={stadiumCount === 0 && (stadiums.loading || stadiums.error) ? null : stadiumCount}
            byDistance={area.lat !== 0 && area.lon !== 0}
            onIntro={() => setIntroOpen(true)}
          />
        }
        ListEmptyComponent={<View />}
        onRefresh={undefined}
        onEndReachedThreshold={0.4}
        gap={spacing.sm}
        contentContainerStyle={styles.list}
      />
      <HeroButtons title={club?.name ?? '俱乐部'} isPast={hero.isPast} onShare={share} />
      <Sheet
        visible={introOpen}
        onClose={() => setIntroOpen(false)}
        title="品牌介绍"
        placement="center"
        maxHeightRatio={0.86}
      >
        <BrandIntro club={club} />
      </Sheet>
    </Screen>
  );
}

export default withSplitView(ClubDetailScreen);

const styles = StyleSheet.create({
  list: { paddingBottom: spacing.xxl },
});
