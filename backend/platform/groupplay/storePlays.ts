// The group plays that stores run.

import { dateTimeText, endMinutesOf, minutesOf, now } from '../../core/clock.ts';
import { SPORT_NAMES } from '../../core/sports.ts';
import { businesses, stores } from '../../core/stores.ts';
import { platformPage } from '../../http/paging.ts';
import { optionalMember } from '../../http/signIn.ts';
import type { Call, Routes } from '../../http/subject.ts';
import { ORDER_STATUS } from '../orders/wire.ts';
import { previewShared } from '../share/pages.ts';
import { enrollmentOf, freeOf, previewRowsOf, queueOf, takenOf } from '../signup/places.ts';
import { clockOf, courtNamesOf, dayOfSession, orderOf, type Session } from '../signup/records.ts';
import {
  answerSignup,
  attendeesToWire,
  kmToSession,
  namedSession,
  searchRows,
  searchSessions,
  sessionsOfDay,
  storeToWire,
} from '../signup/requests.ts';
import { resaleToWire } from '../signup/resale.ts';
import { SessionTable } from '../signup/SessionTable.ts';
import { defineSignupKind } from '../signup/signups.ts';

/**
 * A signup session with what a play shows besides. The literal `kind` is what lets the home feed's
 * sessionCard tell a play from a lesson.
 */
export interface StorePlay extends Session {
  kind: 'group_play';
  /** The template that it was made from. */
  typeId: number | null;
  cover: string;
  description: string;
  listPrice: number;
  tags: string[];
}

/**
 * The numbers that clients receive for each state. playDetail looks a play's state up here, so a
 * new state needs an entry too.
 */
export const PLAY_STATUS = { open: 1, confirmed: 2, running: 3, completed: 4, cancelled: -1 } as const;

/**
 * Caps only the further plays listed under a search row; the total beside them still counts every
 * one.
 */
const VENUE_SESSIONS_SHOWN = 10;

export const storePlays = new SessionTable<StorePlay>('play', '球局不存在或暂不可查看');

/**
 * Describes an order by its play as it stands when asked: current_count is taken from the live
 * enrollments, not from the time of the order.
 */
export const playOrders = defineSignupKind<StorePlay>('group_play', {
  describe({ detail: { session } }) {
    const [start, end] = clockOf(session);
    return {
      play_name: session.name,
      court_names: courtNamesOf(session).join('、'),
      start_time: start,
      end_time: end,
      current_count: takenOf(session),
      max_count: session.places,
    };
  },
  // Only the store puts a play's place on offer.
  topFields: (order) => ({ transfer: resaleToWire(order).transfer }),
});

/**
 * The short form used by the day list, and the base of the detail page. Times go out as minutes
 * here, while briefPlayToWire sends date and time as text.
 */
const playToWire = (play: StorePlay) => ({
  play_id: play.id,
  play_name: play.name,
  play_date: dayOfSession(play),
  start_time: minutesOf(play.startsAt),
  end_time: endMinutesOf(play.endsAt),
  play_price: play.price,
  use_count: takenOf(play),
  max_count: play.places,
  space_info: courtNamesOf(play).map((name) => ({ space_name: name })),
});

/**
 * Open to visitors who are not signed in: without a member there is no enrollment to find, and the
 * page simply lacks an order of their own.
 */
function playDetail(call: Call) {
  const play = namedSession(call, storePlays, 'id');
  const enrollment = enrollmentOf(play, optionalMember(call)?.id);
  // Stays undefined when the viewer has no enrollment, and my_order with it, so the key drops out
  // of the JSON.
  const own = enrollment && orderOf(enrollment);
  return {
    play: {
      ...playToWire(play),
      cover_image: play.cover,
      play_des: play.description,
      play_status: PLAY_STATUS[play.state],
      type: { play_name: SPORT_NAMES[play.sportId] },
      times: [clockOf(play).join('-')],
      guide_price: play.listPrice,
      min_count: play.minPlaces,
      confirm_time: play.confirmMinutes,
      is_alternate: Number(play.takesWaitlist),
      alternate_count: queueOf(play).length,
      my_order: own && { platform_order_id: own.id, status: ORDER_STATUS[own.state] },
    },
    orders: attendeesToWire(play),
    stadium: storeToWire(play),
  };
}

/**
 * Serves both the leading play of a search row and the further ones listed beneath it, so the two
 * keep the same shape.
 */
const briefPlayToWire = (play: StorePlay) => ({
  id: play.id,
  title: play.name,
  start_time: dateTimeText(play.startsAt),
  end_time: dateTimeText(play.endsAt),
  current_count: takenOf(play),
  max_count: play.places,
  fee: play.price,
});

function searchPlays(call: Call) {
  // A party of 0 sets no limit, so full plays are found as well; a party of 3 keeps only plays
  // with at least three free places.
  const party = call.int('people_count');
  const found = searchSessions(call, storePlays, call.number('distance'), (play) => play.tags).filter(
    (play) => party === 0 || freeOf(play) >= party,
  );
  // Paging counts rows, not plays: a row may stand for several, its first play and the others
  // gathered with it. So the grouping has to come before the page is cut.
  const { rows, page } = platformPage(call, searchRows(found, call.text('mode') === 'venue'));
  // The first play gives the row its cover, sport and distance. With 13 others, venue_sessions
  // lists 10 and venue_session_total says 14, the first one included.
  const items = rows.map(({ first, others }) => {
    const store = stores.need(first.storeId);
    const club = businesses.need(store.businessId);
    return {
      ...briefPlayToWire(first),
      stadium_id: store.id,
      venue_name: store.name,
      cover_image: first.cover,
      sport_type: SPORT_NAMES[first.sportId],
      distance: kmToSession(call, first),
      min_count: first.minPlaces,
      tags: first.tags,
      organizer: { name: club.name, avatar: club.logo },
      club_name: club.name,
      club_logo: club.logo,
      venue_sessions: others.slice(0, VENUE_SESSIONS_SHOWN).map(briefPlayToWire),
      venue_session_total: others.length + 1,
    };
  });
  return { items, page };
}

export const storePlayRoutes: Routes = {
  // Unlike lessons, plays have no face for what is over.
  'GET /v1/platform/group_play/list': (call) => ({
    list: sessionsOfDay(call, storePlays, 'play_date[]', (play) => play.startsAt > now()).map(playToWire),
  }),
  'POST /v1/platform/group_play/search': searchPlays,
  'GET /v1/platform/group_play/:id': playDetail,
  'POST /v1/platform/group_play/book': (call) =>
    answerSignup(call, namedSession(call, storePlays, 'play_id'), 'group-play'),
};

// Answers undefined for a play that is unknown or cancelled, so that no preview is drawn from it.
// Plays that are running or completed can still be previewed.
previewShared('group-play', (id) => {
  const play = storePlays.get(Number(id));
  if (!play || play.state === 'cancelled') return undefined;
  return {
    title: play.name,
    description: play.description,
    cover: play.cover,
    rows: previewRowsOf(play),
  };
});
