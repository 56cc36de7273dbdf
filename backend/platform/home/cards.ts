// The cards of the home feed, one form for each kind of record.

import { dateTimeText, hhmm } from '../../core/clock.ts';
import { members } from '../../core/people.ts';
import { SPORT_NAMES } from '../../core/sports.ts';
import { stores, type Store } from '../../core/stores.ts';
import { distanceKm } from '../../http/distance.ts';
import type { Input } from '../../http/Input.ts';
import type { FreeSlot } from '../booking/cells.ts';
import { COACHED_SPORT, coaches, type CoachReview } from '../coach/records.ts';
import { commentsOn, coverOf, reactionsTo, type Post } from '../community/records.ts';
import { courseCoverOf, type Lesson } from '../course/records.ts';
import type { StorePlay } from '../groupplay/storePlays.ts';
import { freeOf, takenOf } from '../signup/places.ts';
import { clockOf, dayOfSession } from '../signup/records.ts';
import type { Review } from '../venue/records.ts';
import { echoToWire } from '../venue/reviewEcho.ts';
import { venueRow } from '../venue/wire.ts';

/** Courts of one sport that are free at the same time. */
export interface CourtOffer {
  /**
   * Slots are never empty, which the tuple type enforces: courtCard reads its hour and sport from
   * the first one without a check.
   */
  store: Store;
  day: string;
  slots: [FreeSlot, ...FreeSlot[]];
  cover: string;
}

/**
 * Without a sport, or with undefined, the default steps in and the store's main sport is named. A
 * 0 would not trigger it, so callers must turn 0 into undefined.
 */
const placeOf = (store: Store, query: Input, sportId = store.sportIds[0]) => ({
  stadium_id: store.id,
  stadium_name: store.name,
  address: store.address,
  distance: distanceKm(query, store),
  sport_type: SPORT_NAMES[sportId],
});

/**
 * A sportId of 0 means that no sport was asked for; `|| undefined` then lets placeOf fall back to
 * the store's main sport.
 */
export function venueCard(store: Store, cover: string, query: Input, sportId: number) {
  const { rating_score, review_count, min_price, tags } = venueRow(store);
  return {
    type: 'stadium',
    id: store.id,
    title: store.name,
    cover_image: cover,
    ...placeOf(store, query, sportId || undefined),
    rating_score,
    review_count,
    min_price,
    tags,
  };
}

/**
 * One card stands for all the slots of the offer: it shows the first slot's time, the lowest price
 * among them and their number. In the id, the day's digits move five places to the left to make
 * room for store and sport, so store 12 with sport 24 adds 1224. Ids stay distinct as long as
 * sport ids are below 100 and store ids below 1000.
 */
export function courtCard({ store, day, slots, cover }: CourtOffer, query: Input) {
  const [{ court, time, endTime }] = slots;
  return {
    type: 'space',
    // The same for as long as the store offers this sport on this day.
    id: Number(day.replaceAll('-', '')) * 100_000 + store.id * 100 + court.sportId,
    title: `${SPORT_NAMES[court.sportId]}场地可订`,
    cover_image: cover,
    ...placeOf(store, query, court.sportId),
    date: day,
    start_time: hhmm(time),
    end_time: hhmm(endTime),
    price: Math.min(...slots.map(({ price }) => price)),
    space_count: slots.length,
  };
}

/**
 * Lessons and plays share one form, as both are sessions. Only the cover differs: a lesson takes
 * it from its course, a play carries its own.
 */
export function sessionCard(session: Lesson | StorePlay, query: Input) {
  const [start, end] = clockOf(session);
  return {
    type: session.kind,
    id: session.id,
    title: session.name,
    cover_image: session.kind === 'schedule' ? courseCoverOf(session.course) : session.cover,
    ...placeOf(stores.need(session.storeId), query, session.sportId),
    date: dayOfSession(session),
    start_time: start,
    end_time: end,
    price: session.price,
    surplus_count: freeOf(session),
    current_count: takenOf(session),
    max_count: session.places,
  };
}

/**
 * An anonymous review answers with the flag alone and leaves before the member is looked up, so
 * neither id, name nor avatar goes out. A kind of review without that field is shown with its
 * author.
 */
function authorOf(review: Review | CoachReview) {
  if ('anonymous' in review && review.anonymous) return { is_anonymous: true };
  const { id, nickname, avatar } = members.need(review.memberId);
  return { author_member_id: id, author_name: nickname, author_avatar: avatar };
}

/**
 * Handles reviews of venues and of coaches, told apart by `coachId`. The viewer's id is 0 when
 * nobody is signed in.
 */
export function reviewCard(review: Review | CoachReview, query: Input, viewerId: number) {
  const target = 'coachId' in review ? coaches.need(review.coachId) : stores.need(review.storeId);
  // Only a coach has a storeId, so this check also narrows the type: in the other branch the
  // target is a store that placeOf accepts. A coach's card therefore carries a sport but no
  // address or distance.
  const ofCoach = 'storeId' in target;
  return {
    type: 'comment',
    id: review.id,
    cover_image: review.images[0],
    ...(ofCoach ? { sport_type: SPORT_NAMES[COACHED_SPORT] } : placeOf(target, query)),
    comment: {
      id: review.id,
      scene: ofCoach ? 'coach' : 'stadium',
      target_id: target.id,
      target_name: target.name,
      images: review.images,
      ...authorOf(review),
      rating_score: review.score,
      content: review.content,
      created_at: dateTimeText(review.writtenAt),
      ...echoToWire(review, viewerId),
    },
  };
}

/**
 * Likes are counted alike for everyone, but comments are counted for the viewer, so two people may
 * see different numbers on the same post.
 */
export function postCard(post: Post, viewerId: number) {
  const { nickname, avatar } = members.need(post.authorId);
  return {
    type: 'post',
    id: post.id,
    title: post.title,
    cover_image: coverOf(post),
    image_ratio: post.imageRatio,
    post: {
      post_id: post.id,
      author_id: post.authorId,
      author_name: nickname,
      author_avatar: avatar,
      content: post.content,
      images: post.images,
      video_url: post.videoUrl,
      like_count: reactionsTo(post.id, 'like').length,
      comment_count: commentsOn(post.id, viewerId).length,
      location_name: post.placeName,
      created_at: dateTimeText(post.writtenAt),
    },
  };
}
