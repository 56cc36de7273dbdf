/*
 * Joins the venue handlers to their routes and names the seed that fills their tables. Searching,
 * map and review replies are handled elsewhere and only bound here; details, reviews, follows and
 * visit events are answered in place from the stores and the venue records. Reading a venue works
 * for guests, while follows ask for a signed-in member.
 */
import { now } from '../../core/clock.ts';
import { refuse } from '../../core/refusal.ts';
import { stores } from '../../core/stores.ts';
import { platformPage } from '../../http/paging.ts';
import { optionalMember, requireMember } from '../../http/signIn.ts';
import type { Subject } from '../../http/subject.ts';
import { locationCounts } from './counts.ts';
import { districtMap, districtPicture, PICTURE_PATH } from './districtMap.ts';
import { followOf, follows, reviewsOf, venueEvents } from './records.ts';
import { reviewEchoRoutes } from './reviewEcho.ts';
import { searchFreeCourts, searchVenues } from './search.ts';
import { seedVenues } from './seed.ts';
import { reviewRow, venueDetail, venueRow } from './wire.ts';

export const venue: Subject = {
  seed: seedVenues,
  routes: {
    ...reviewEchoRoutes,

    'GET /v1/platform/stadium/location-counts': locationCounts,
    'POST /v1/platform/stadium/search': searchVenues,
    'POST /v1/platform/space/search': searchFreeCourts,
    'GET /v1/platform/stadium/map': districtMap,
    [`GET ${PICTURE_PATH}`]: districtPicture,

    'GET /v1/stadium/:id': (call) => venueDetail(stores.need(call.int('id')), optionalMember(call)),

    'GET /v1/stadium/:id/reviews'(call) {
      // Going through the store first makes an unknown id fail as such, and not pass for a venue
      // without reviews.
      const { rows, page } = platformPage(call, reviewsOf(stores.need(call.int('id')).id));
      return { items: rows.map(reviewRow), total: page.total };
    },

    'POST /v1/stadium/follow'(call) {
      const memberId = requireMember(call).id;
      const storeId = stores.need(call.int('stadium_id')).id;
      const action = call.text('action');
      // Checked before the table is touched, as both conditions below would silently pass over an
      // unknown action.
      if (action !== 'follow' && action !== 'unfollow') refuse('不支持的操作');
      const follow = followOf(memberId, storeId);
      // Following twice, or unfollowing what is not followed, changes nothing and is no error, so
      // a client may repeat a request.
      if (action === 'follow' && !follow) follows.add({ memberId, storeId, at: now() });
      if (action === 'unfollow' && follow) follows.remove(follow.id);
    },

    'GET /v1/member/follows'(call) {
      const memberId = requireMember(call).id;
      // Reversed before paging, so that the first page holds the newest follows.
      const latestFirst = follows.where((follow) => follow.memberId === memberId).toReversed();
      const { rows, page } = platformPage(call, latestFirst);
      return { list: rows.map(({ storeId }) => venueRow(stores.need(storeId))), total: page.total };
    },

    'POST /v1/platform/track/stadium'(call) {
      for (const event of call.records('events')) {
        // `get` and not `need`: an event that names an unknown venue is skipped, and the rest of
        // the batch is still recorded. The time is the server's own.
        const store = stores.get(event.int('stadium_id'));
        if (store) venueEvents.add({ storeId: store.id, type: event.int('event_type'), at: now() });
      }
    },
  },
};
