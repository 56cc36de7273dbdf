import { distanceText } from '@/lib/format/display';
import { joined } from '@/lib/format/text';

import type { StadiumDetail, Venue } from './types';

export type ServiceTab = 'space' | 'course' | 'play';

/** The services that can be booked. The bookable flags count only once the backend has computed them. */
export function offeredServices(detail: StadiumDetail): ServiceTab[] {
  const unchecked = detail.bookableAt === '';
  const offered = {
    space: detail.supportSpace && (unchecked || detail.bookableSpace),
    course: detail.supportEdu && (unchecked || detail.bookableCourse),
    play: detail.supportPlay,
  };
  return (['space', 'course', 'play'] as const).filter((tab) => offered[tab]);
}

interface VenueFace {
  /** Empty while it is not known. */
  name: string;
  address: string;
  score: number;
  minPrice: number;
  pictures: string[];
}

/** What the page shows of a venue: the detail, or until it has loaded, what the list knew. */
export function venueFace(detail: StadiumDetail | null, listed: Partial<Venue> = {}): VenueFace {
  const listedPictures = listed.coverImage ? [listed.coverImage] : [];
  return {
    name: detail?.name || listed.name || '',
    address: detail?.address || listed.address || '',
    score: detail?.ratingScore || listed.ratingScore || 0,
    minPrice: detail?.minPrice ?? listed.minPrice ?? 0,
    pictures: detail?.images.length ? detail.images : listedPictures,
  };
}

export const indoorText = ({ indoorType }: StadiumDetail) => ['', '室内', '室外'][indoorType] ?? '';

/** The text after the stars: the number of reviews, and the facts of the place. */
export function figuresText(detail: StadiumDetail, score: number) {
  const { reviewCount, courtCount, areaSqm } = detail;
  const facts = [courtCount && `${courtCount} 片场地`, areaSqm && `${areaSqm}㎡`, indoorText(detail)].filter(
    Boolean,
  );
  if (!score) return facts.join(' · ');
  return [reviewCount ? `${reviewCount} 评价` : '', ...facts].join(' · ').trim();
}

export const hasSubScores = ({ envScore, serviceScore, priceScore }: StadiumDetail) =>
  Math.max(envScore, serviceScore, priceScore) > 0;

export const wholeStars = (score: number) => Math.round(score / 10) * 10;

/** Splits a name that ends in its branch, in brackets. Any other name has no branch. */
export function splitBranch(name: string): { brand: string; branch: string } {
  const [, brand = name, branch = ''] = /^(.+)([（(][^（(]+[）)])$/.exec(name) ?? [];
  return { brand, branch };
}

export const whereText = ({ districtName, distanceKm, address }: Venue) =>
  joined([districtName, distanceText(distanceKm)]) || address;

export const favoritesFirst = (venues: readonly Venue[], favoriteIds: readonly number[]): Venue[] => [
  ...venues.filter((venue) => favoriteIds.includes(venue.stadiumId)),
  ...venues.filter((venue) => !favoriteIds.includes(venue.stadiumId)),
];
