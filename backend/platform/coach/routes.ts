/*
 * Serves the search for coaches, their details and slots, and the booking of lessons. A search
 * filters the coaches by the request, ranks them and only then cuts the page, so the order holds
 * across pages. Distance and city are those of the store where a coach teaches. Booking hands the
 * chosen slots over to be made into orders, then sends word of each lesson.
 */
import { dayOf, minutesOf } from '../../core/clock.ts';
import { distanceKm, isInSearchedCity } from '../../http/distance.ts';
import { stores } from '../../core/stores.ts';
import { platformPage } from '../../http/paging.ts';
import { requireMember } from '../../http/signIn.ts';
import type { Call, Routes } from '../../http/subject.ts';
import { hasEnded } from '../orders/wire.ts';
import { coaches, matchRequests, type Coach } from './records.ts';
import { bookCoach, liveOrdersOf, slotsOf, tellOfConfirmation } from './slots.ts';

/**
 * Ratings go out in tenths as stored, while the level becomes text: 35 turns into "3.5". The
 * served count adds the lessons that have ended to those given before the ledger begins.
 */
function coachToWire(coach: Coach) {
  const { name, address } = stores.need(coach.storeId);
  return {
    coach_id: coach.id,
    nickname: coach.name,
    avatar: coach.avatar,
    age: coach.age,
    height_cm: coach.heightCm,
    play_years: coach.playYears,
    level_label: (coach.level / 10).toFixed(1),
    avg_rating: coach.rating,
    rating_count: coach.ratingCount,
    served_count: coach.servedBefore + liveOrdersOf(coach).filter(hasEnded).length,
    // The coaches of this world confirm every request.
    accept_rate: 100,
    price_per_hour: coach.pricePerHour,
    self_intro: coach.intro,
    skill_tags: JSON.stringify(coach.skills),
    teaching_styles: JSON.stringify(coach.styles),
    service_location_name: name,
    service_address: address,
    stadiums: [{ stadium_name: name, address }],
  };
}

function matches(call: Call, coach: Coach): boolean {
  // Both ends are included. An upper bound of 0 means no limit, so ntrp_min=30 with ntrp_max=0
  // lets a level of 35 through.
  const within = (name: string, value: number) =>
    call.int(`${name}_min`) <= value && value <= (call.int(`${name}_max`) || Infinity);
  // One shared word is enough, and a filter without words lets everyone pass.
  const anyOf = (name: string, own: string[]) =>
    call.list(name).length === 0 || own.some((word) => call.list(name).includes(word));
  // The keyword must lie within a single one of these texts; it is not split into words. An empty
  // keyword is part of any text and so shuts nobody out.
  const words = [coach.name, stores.need(coach.storeId).name, ...coach.skills, ...coach.styles];
  return (
    isInSearchedCity(call, stores.need(coach.storeId)) &&
    words.some((word) => word.includes(call.text('keyword').trim())) &&
    [0, coach.gender].includes(call.int('gender')) &&
    within('ntrp', coach.level) &&
    within('price', coach.pricePerHour) &&
    within('age', coach.age) &&
    within('height', coach.heightCm) &&
    anyOf('tags', coach.skills) &&
    anyOf('teaching_styles', coach.styles)
  );
}

function searchCoaches(call: Call) {
  const kmTo = (coach: Coach) => distanceKm(call, stores.need(coach.storeId));
  const rankBy: Record<string, (coach: Coach) => number> = {
    // Negative, because ranks are sorted from low to high and the best rating should come first.
    rating: (coach) => -coach.rating,
    price: (coach) => coach.pricePerHour,
    distance: kmTo,
  };
  // Unless an order is named, a tenth of a star makes up for a kilometre.
  const rank = rankBy[call.text('sort')] ?? ((coach: Coach) => kmTo(coach) - coach.rating);
  // By the default rank, a coach with 48 at 10 km gets -38 and one with 45 at 5 km gets -40, so
  // the second comes first. An unknown `sort` falls back to this rank as well.
  const found = coaches.where((coach) => matches(call, coach)).toSorted((a, b) => rank(a) - rank(b));
  const { rows, page } = platformPage(call, found);
  // The distance is added here and not in the shared row, because it depends on the position in
  // the request.
  return { list: rows.map((coach) => ({ ...coachToWire(coach), distance_km: kmTo(coach) })), page };
}

export const routes: Routes = {
  'POST /v1/platform/tennis_coach/search': searchCoaches,
  'GET /v1/platform/tennis_coach/:id': (call) => ({ coach: coachToWire(coaches.need(call.int('id'))) }),

  'GET /v1/platform/tennis_coach/:id/slots'(call) {
    const coach = coaches.need(call.int('id'));
    // Minutes count from midnight, so a slot at 9:00 runs from 540 to 600, and a status of 1 means
    // taken. The dates are compared as text, with both ends included; without `to`, each date is
    // compared with itself and there is no upper end.
    return slotsOf(coach)
      .map(({ id, startsAt, taken }) => ({
        slot_id: id,
        date: dayOf(startsAt),
        start_min: minutesOf(startsAt),
        end_min: minutesOf(startsAt) + 60,
        status: Number(taken),
        price_per_hour: coach.pricePerHour,
        stadium_name: stores.need(coach.storeId).name,
      }))
      .filter(({ date }) => call.text('from') <= date && date <= (call.text('to') || date));
  },
  'POST /v1/platform/tennis_coach/book'(call) {
    const memberId = requireMember(call).id;
    const coach = coaches.need(call.int('coach_id'));
    // The slots may become several lessons, one for each unbroken run of hours.
    const lessons = bookCoach(coach, memberId, call.ints('slot_ids'), call.text('student_message'));
    lessons.forEach(tellOfConfirmation);
    // Only the first lesson's order is named, even when the booking made more; the others are
    // found in the member's list of orders.
    return { order_id: lessons[0]?.id };
  },
  'POST /v1/platform/tennis_coach_match/create': (call) => ({
    request_id: matchRequests.add({ memberId: requireMember(call).id, wishes: call.values }).id,
    status: 'matching',
  }),
};
