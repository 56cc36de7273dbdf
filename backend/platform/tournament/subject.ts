import { dateTimeText } from '../../core/clock.ts';
import { members } from '../../core/people.ts';
import { SPORT_NAMES, stores } from '../../core/stores.ts';
import { requireMember } from '../../http/signIn.ts';
import type { Subject } from '../../http/subject.ts';
import {
  entries,
  entryCountOf,
  entryStatusOf,
  tournaments,
  tournamentStatusOf,
  type Entry,
  type Tournament,
} from './records.ts';
import { seedTournaments } from './seed.ts';

const headOf = (tournament: Tournament) => ({
  tournament_id: tournament.id,
  cover_image: tournament.cover,
  start_date: tournament.startDay,
  address: stores.need(tournament.storeId).name,
});

const tournamentToWire = (tournament: Tournament) => ({
  ...headOf(tournament),
  title: tournament.title,
  sport_type_id: tournament.sportId,
  sport_name: SPORT_NAMES[tournament.sportId],
  status: tournamentStatusOf(tournament),
  city_name: stores.need(tournament.storeId).city,
  end_date: tournament.endDay,
  entry_count: entryCountOf(tournament),
});

function entryToWire(entry: Entry) {
  const { nickname, phone, gender } = members.need(entry.memberId);
  return {
    ...headOf(entry.tournament),
    entry_id: entry.id,
    tournament_title: entry.tournament.title,
    event_name: entry.eventName,
    name: nickname,
    phone,
    gender,
    status: entryStatusOf(entry),
    fee_cent: entry.order?.amount ?? 0,
    paid: entry.order?.state === 'paid',
    order_id: entry.order?.id ?? 0,
    created_at: dateTimeText(entry.createdAt),
  };
}

export const tournament: Subject = {
  seed: seedTournaments,
  routes: {
    'GET /v1/platform/tournament/my/entries'(call) {
      const { id } = requireMember(call);
      const own = entries.where(
        (entry) => entry.memberId === id && [0, entry.tournament.id].includes(call.int('tournament_id')),
      );
      return { items: own.map(entryToWire) };
    },
    'GET /v1/platform/tournament/my/organized'(call) {
      const { id } = requireMember(call);
      return { items: tournaments.where(({ organizerId }) => organizerId === id).map(tournamentToWire) };
    },
  },
};
