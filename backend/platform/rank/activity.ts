// What a member has done, read from the bookings that they paid for and the places that they hold.

import { dayOf, now, today } from '../../core/clock.ts';
import { ordersOfMember } from '../../core/ledger.ts';
import { memberPlays, playerIdsOf } from '../groupplay/memberPlays.ts';
import { isSettled } from '../signup/places.ts';
import { enrollmentsOfMember } from '../signup/records.ts';
import { entriesOfPlayer, isApproved } from '../tournament/records.ts';

export type ActivityKind = 'course' | 'space' | 'play' | 'tournament';

interface Activity {
  kind: ActivityKind;
  day: string;
}

const KIND_OF_ORDER: Record<string, ActivityKind> = {
  space: 'space',
  tennis_coach: 'course',
};

const on = (kind: ActivityKind, moment: number): Activity => ({ kind, day: dayOf(moment) });

/** Past and coming alike, each on the day when it takes place. */
const activitiesOf = (memberId: number): Activity[] => [
  ...ordersOfMember(memberId).flatMap(({ kind, state, period, createdAt }) => {
    const counted = KIND_OF_ORDER[kind];
    return counted && state === 'paid' ? on(counted, period?.startsAt ?? createdAt) : [];
  }),
  ...enrollmentsOfMember(memberId)
    .filter(isSettled)
    .map(({ session }) => on(session.kind === 'schedule' ? 'course' : 'play', session.startsAt)),
  ...memberPlays
    .where((play) => !play.cancelled && playerIdsOf(play).includes(memberId))
    .map((play) => on('play', play.startsAt)),
  ...entriesOfPlayer(memberId)
    .filter((entry) => isApproved(entry) && !entry.event.tournament.cancelled)
    .map(({ event }): Activity => ({ kind: 'tournament', day: event.tournament.days[0] })),
];

/** All up to and including today, or since a day. */
export const doneBy = (memberId: number, from = '') =>
  activitiesOf(memberId).filter(({ day }) => from <= day && day <= today());

/** The stores' lessons and the coaches' hours that are over, without those that the member missed. */
export const lessonsTakenBy = (memberId: number) =>
  [
    ...ordersOfMember(memberId).flatMap(({ kind, state, period }) =>
      KIND_OF_ORDER[kind] === 'course' && state === 'paid' && period ? period : [],
    ),
    ...enrollmentsOfMember(memberId)
      .filter(
        (enrollment) => isSettled(enrollment) && (enrollment.rollCall?.answer ?? 'present') === 'present',
      )
      .flatMap(({ session }) => (session.kind === 'schedule' ? session : [])),
  ].filter(({ endsAt }) => endsAt <= now());
