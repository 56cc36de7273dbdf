/*
 * Turns a tapped feed item into the address of its screen, and first stores what the feed already
 * knows for that screen to take over. Posts and reviews are settled before the switch on the type,
 * which handles the rest. The stored keys join a kind and an id, so they must match those the
 * receiving screens ask for.
 */
import type { Href } from 'expo-router';

import type { CourseListing } from '@/lib/course/types';
import { joined } from '@/lib/format/text';
import { clockIn } from '@/lib/format/time';
import type { GroupPlayListing } from '@/lib/groupplay/types';
import { setHandoff } from '@/lib/navigation/handoff';
import { handOverVenueName } from '@/lib/venue/handOver';
import type { Venue } from '@/lib/venue/types';

import { postOf, reviewOf } from './feedCard';
import type { HomeFeedItem, ReviewHandoff } from './types';

/**
 * Opens booking when both a venue and a readable start are known, otherwise the venue's page.
 * Hours of '9:00' and '10:30' become '09:00-10:30', and a missing end leaves just '09:00'.
 */
function handOverVenueItem(item: HomeFeedItem): Href {
  const { stadiumId, coverImage, address, ratingScore, tags } = item;
  const start = clockIn(item.startTime);
  if (stadiumId && start) {
    const pre = joined([start, clockIn(item.endTime)], '-');
    handOverVenueName(stadiumId, item.stadiumName);
    // The price of a whole venue is its lowest, not that of these hours.
    return {
      pathname: '/venue/book',
      params: {
        id: String(stadiumId),
        date: item.date,
        pre,
        ...(item.type === 'space' && { price: String(item.price) }),
      },
    };
  }
  // The item's title stands in for a missing venue name.
  const venue = {
    stadiumId,
    name: item.stadiumName || item.title,
    coverImage,
    address,
    ratingScore,
    minPrice: item.price,
    clubName: '',
    tags,
  };
  setHandoff(`venue:${stadiumId}`, venue satisfies Partial<Venue>);
  return `/venue/${stadiumId}`;
}

/** Hands what the item knows over to the screen that it opens. Answers that screen's address, if it has one. */
export function handOverFeedItem(item: HomeFeedItem): Href | null {
  const { id, stadiumId, stadiumName, coverImage, sportType, startTime, endTime } = item;
  const session = { stadiumId, coverImage, sportType, startTime, endTime };

  const post = postOf(item);
  const review = reviewOf(item);
  // Nothing is stored for a post; its id in the address is all that is passed.
  if (post) return post.videoUrl ? `/video?postId=${post.postId}` : `/post?id=${post.postId}`;
  if (review) {
    // The review is spread first so that the lines after it can fill an empty target name or a
    // target id of 0 from the item's venue.
    setHandoff(`review:${review.reviewId}`, {
      ...review,
      cover: coverImage,
      targetName: review.targetName || stadiumName,
      targetId: review.targetId || stadiumId,
    } satisfies ReviewHandoff);
    return `/review?id=${review.reviewId}`;
  }

  switch (item.type) {
    case 'schedule':
      // The feed does not know the coach or the full quota, so these are handed over blank or as
      // 0.
      setHandoff(`course:${id}`, {
        ...session,
        scheduleId: id,
        name: item.title,
        coachName: '',
        coachAvatar: '',
        date: item.date,
        stadiumName,
        price: item.price,
        maxQuota: 0,
        remainingQuota: item.surplusCount,
      } satisfies Partial<CourseListing>);
      return `/course/${id}?sid=${stadiumId}`;
    case 'group_play':
      setHandoff(`groupplay:${id}`, {
        ...session,
        id,
        title: item.title,
        venueName: stadiumName,
        currentCount: item.currentCount,
        maxCount: item.maxCount,
        minCount: 0,
        organizerName: '',
        organizerAvatar: '',
        fee: item.price,
        tags: item.tags,
      } satisfies Partial<GroupPlayListing>);
      return `/groupplay/${id}?sid=${stadiumId}`;
    case 'space':
    case 'stadium':
      return handOverVenueItem(item);
    default:
      // Reached by unknown types and by posts or comments that lack their record. Without a venue
      // there is nothing to open.
      return stadiumId ? `/venue/${stadiumId}` : null;
  }
}
