/*
 * Answers the calls with which players browse tournaments, follow them and enter their events.
 * Guests may browse, while following, entering and cancelling need a signed-in member. A list runs
 * from searchTournaments through platformPage to the wire format; an entry runs from the event
 * through readApplication to enter, and its entrant is saved only afterwards. The handlers keep no
 * state of their own: what they change lives in the tables and in the view counts of the
 * tournaments.
 */
import { thisMonth, today } from '../../core/clock.ts';
import type { Member } from '../../core/people.ts';
import { refuse } from '../../core/refusal.ts';
import { distanceKm } from '../../http/distance.ts';
import { platformPage } from '../../http/paging.ts';
import { optionalMember, requireMember } from '../../http/signIn.ts';
import type { Call, Routes } from '../../http/subject.ts';
import { athletes } from '../athlete/records.ts';
import { cancelEntry, enter, type Application } from './entering.ts';
import { keepEntrant, readEntrant } from './entrants.ts';
import {
  countView,
  entries,
  entriesOfMember,
  events,
  followOf,
  follows,
  tournaments,
  tournamentStatusOf,
  type TournamentEvent,
} from './records.ts';
import { mentions, searchTournaments } from './search.ts';
import { cancellationToWire, cardToWire, detailToWire, distinct, entryToWire, followToWire } from './wire.ts';

/**
 * The phone comes from the member and the rest from the athlete profile; a member without a
 * profile is refused.
 */
function profileOf({ id, phone }: Member) {
  const { registrationName, birthday, gender } = athletes.get(id)?.profile ?? refuse('请先完善选手档案');
  return { name: registrationName, phone, birthDate: birthday, gender };
}

function readApplication(call: Call, member: Member, event: TournamentEvent): Application {
  // Read for each application, but kept only if the event takes pairs.
  const partner = { name: call.text('partner_name').trim(), phone: call.text('partner_phone').trim() };
  const isSelf = call.flag('use_athlete_profile');
  // Spreading false adds nothing. For members who enter themselves, the profile's name, phone,
  // birth date and gender replace what was sent, and other details such as the school stay as
  // readEntrant gave them. An entry for somebody else has no playerId, so its results count for no
  // member's record.
  return {
    memberId: member.id,
    playerId: isSelf ? member.id : null,
    entrant: { ...readEntrant(call), ...(isSelf && profileOf(member)) },
    partner: event.pairSignup ? partner : null,
    paysOnArrival: call.text('payment_method') === 'arrival',
  };
}

export const tournamentRoutes: Routes = {
  'GET /v1/platform/tournament/list'(call) {
    const memberId = optionalMember(call)?.id;
    const { rows, page } = platformPage(call, searchTournaments(call, memberId));
    // Distances are worked out only for the rows of this page. A latitude of 0 marks an unknown
    // position and gives a distance of 0.
    const items = rows.map((tournament) => ({
      ...cardToWire(tournament, memberId),
      distance_km: tournament.place.lat ? distanceKm(call, tournament.place) : 0,
    }));
    return { items, page };
  },
  'GET /v1/platform/tournament/calendar'(call) {
    const month = call.text('month') || thisMonth();
    // Without a city the empty keyword matches each place, so only cancelled tournaments are left
    // out.
    const listed = tournaments.where(
      ({ cancelled, place }) => !cancelled && mentions(call.text('city'), place.cityName),
    );
    // A tournament of several days counts on each of them.
    const on = (date: string) => listed.filter(({ days }) => days.includes(date));
    const dates = distinct(listed.flatMap(({ days }) => days))
      .filter((day) => day.startsWith(month))
      .sort();
    // Without a date asked for, the first match day from today on is chosen, or else the last one
    // of the month. With matches on the 3rd, 10th and 20th, the 5th leads to the 10th and the 25th
    // leads back to the 20th. A month without matches gives an empty date.
    const date = call.text('date') || (dates.find((day) => day >= today()) ?? dates.at(-1) ?? '');
    return {
      month,
      date,
      days: dates.map((day) => ({ date: day, count: on(day).length })),
      items: on(date).map((tournament) => ({
        tournament_id: tournament.id,
        title: tournament.title,
        city_name: tournament.place.cityName,
        status: tournamentStatusOf(tournament),
      })),
    };
  },
  'GET /v1/platform/tournament/:id'(call) {
    const tournament = tournaments.need(call.int('id'));
    const memberId = optionalMember(call)?.id;
    countView(tournament, memberId);
    return detailToWire(tournament, memberId);
  },
  /** Pinning follows too. Without `pinned` the call flips the following, and so takes a pin away. */
  'POST /v1/platform/tournament/:id/follow'(call) {
    const memberId = requireMember(call).id;
    const tournament = tournaments.need(call.int('id'));
    const follow = followOf(tournament, memberId);
    const pinned = call.flag('pinned');
    // The old follow goes before a new one is added, so a member has at most one per tournament;
    // followOf relies on that, as it returns the first it finds.
    if (follow) follows.remove(follow.id);
    if (pinned || !follow) follows.add({ memberId, tournamentId: tournament.id, pinned });
    return followToWire(tournament, memberId);
  },

  'POST /v1/platform/tournament/:id/entries'(call) {
    const member = requireMember(call);
    // The event must belong to the tournament named in the path.
    const event = events.need(call.int('event_id'), ({ tournament }) => tournament.id === call.int('id'));
    const entry = enter(event, readApplication(call, member, event));
    // Runs after enter, so an application that is refused saves no entrant.
    if (call.flag('save_entrant')) keepEntrant(member.id, entry.entrant);
    return entryToWire(entry);
  },
  'GET /v1/platform/tournament/my/entries'(call) {
    const own = entriesOfMember(requireMember(call).id)
      .filter(({ event }) => [0, event.tournament.id].includes(call.int('tournament_id')))
      .sort((a, b) => b.createdAt - a.createdAt || b.id - a.id);
    return { items: own.map(entryToWire) };
  },
  'POST /v1/platform/tournament/entries/:id/cancel'(call) {
    const member = requireMember(call);
    // The right to cancel lies with the member who filed the entry, whoever the player is.
    return cancellationToWire(
      cancelEntry(entries.need(call.int('id'), ({ memberId }) => memberId === member.id)),
    );
  },
};
