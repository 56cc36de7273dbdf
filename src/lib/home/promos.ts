import { friendlyDate, rating } from '@/lib/format/display';
import { joined } from '@/lib/format/text';
import { localDay } from '@/lib/format/time';
import type { FrequentStadium } from '@/lib/orders/types';
import type { RankBoard } from '@/lib/rank/types';
import { colors } from '@/lib/theme/tokens';
import type { AvailableSpaceVenue } from '@/lib/venue/types';

export interface Promo {
  title: string;
  titleTint: string;
  subtitle: string;
  picture: string;
  name: string;
  highlight: string;
  highlightTint: string;
  meta: string;
  href: string;
}

const frequentPromo = (venue: FrequentStadium): Promo => ({
  title: '我的常订',
  titleTint: colors.teal,
  subtitle: '一键再订',
  picture: venue.cover,
  name: venue.name,
  highlight: `常订 · 已订 ${venue.times} 次`,
  highlightTint: colors.teal,
  meta: joined([
    venue.spaceTimes && `订场 ${venue.spaceTimes}`,
    venue.scheduleTimes && `约课 ${venue.scheduleTimes}`,
    venue.playTimes && `畅打 ${venue.playTimes}`,
  ]),
  href: `/venue/${venue.stadiumId}`,
});

const topRatedPromo = ({ title, items: [venue] }: RankBoard): Promo | undefined =>
  venue && {
    title,
    titleTint: colors.primary,
    subtitle: '口碑指南',
    picture: venue.coverImage || venue.clubLogo,
    name: venue.name,
    highlight: `好评榜第 ${venue.rank} 名`,
    highlightTint: colors.accent,
    meta: joined([
      venue.ratingScore && rating(venue.ratingScore),
      venue.distanceKm && `${venue.distanceKm}km`,
    ]),
    href: '/rank',
  };

const bookablePromo = (
  { availableSlots: [slot], ...venue }: AvailableSpaceVenue,
  now: Date,
): Promo | undefined =>
  slot && {
    title: '今日可订',
    titleTint: colors.accent,
    subtitle: '就近开打',
    picture: venue.coverImage || venue.clubLogo,
    name: venue.name,
    // Late in the evening the next free court is tomorrow's.
    highlight: joined(
      [
        slot.date > localDay(now) && friendlyDate(slot.date, now),
        joined([slot.startTime, slot.endTime], '-'),
      ],
      ' ',
    ),
    highlightTint: colors.accent,
    meta: joined([venue.sportType, slot.spaceName]),
    href: '/ai/venue',
  };

/** Null while the source has not answered, undefined when it has nothing. */
interface PromoSources {
  frequent: FrequentStadium | null | undefined;
  board: RankBoard | null | undefined;
  venues: readonly AvailableSpaceVenue[] | null | undefined;
}

/**
 * The member's usual venue or else the best rated one, and beside it a venue with a free court. Null while one of them
 * is still loading: another venue must not replace the one that is shown just as it is pressed.
 */
export function promosOf({ frequent, board, venues }: PromoSources, now: Date): (Promo | null)[] {
  const usual = frequent && frequentPromo(frequent);
  const known = usual === undefined ? board && topRatedPromo(board) : usual;
  const free = venues && venues.map((venue) => bookablePromo(venue, now)).find(Boolean);
  return [known, free].filter((promo) => promo !== undefined);
}
