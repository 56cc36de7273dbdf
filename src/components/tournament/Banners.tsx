/*
 * Shows a tournament's banners as a sideways pager, falling back to the cover image, and gives
 * other cards the same side gutter so that their edges line up.
 */
import { StyleSheet, View } from 'react-native';
import { useSafeAreaFrame } from 'react-native-safe-area-context';

import { FallbackImage, radius, READABLE_WIDTH, SideScroller } from '@/components/ui';
import { BANNER_MARGIN, bannerSize, NARROW_FRAME } from '@/lib/tournament/rules';
import type { TournamentDetail } from '@/lib/tournament/types';

const useFrameWidth = () => Math.min(useSafeAreaFrame().width, READABLE_WIDTH);

/** The space beside the first banner, which the cards below it have too. */
export function useBannerGutter(): number {
  // In a narrow frame the gutter centres a lone banner, but is not less than BANNER_MARGIN: a
  // frame of 360 with a banner of 320 gives (360 - 320) / 2 = 20.
  const frame = useFrameWidth();
  return frame > NARROW_FRAME
    ? BANNER_MARGIN
    : Math.max(BANNER_MARGIN, (frame - bannerSize(frame, 1).width) / 2);
}

export function Banners({ tournament: { banners, coverImage } }: { tournament: TournamentDetail }) {
  const pictures = banners.length > 0 ? banners : [coverImage].filter(Boolean);
  // Both hooks run before the early return, as React needs the same hooks on each render. One page
  // is a banner plus its two margins, so a width of 300 with gutters of 16 snaps every 332.
  const size = bannerSize(useFrameWidth(), pictures.length);
  const gutter = useBannerGutter();
  if (pictures.length === 0) return null;

  return (
    <View>
      <SideScroller pagingEnabled snapToInterval={size.width + 2 * gutter} decelerationRate="fast">
        {pictures.map((uri) => (
          <FallbackImage
            key={uri}
            sources={[uri]}
            style={[styles.banner, size, { marginHorizontal: gutter }]}
          />
        ))}
      </SideScroller>
    </View>
  );
}

const styles = StyleSheet.create({
  banner: { borderRadius: radius.lg },
});
