// A new tournament and its events, unchecked. What is left out is plain: open to all, free, without limits.

import {
  AUDIENCE,
  CATEGORY,
  events,
  FEE_MODE,
  GENDER_LIMIT,
  SIGNUP_MODE,
  tournaments,
  type Tournament,
  type TournamentEvent,
} from './records.ts';

/**
 * Four fields have no sensible default and are required; whatever else is missing is filled in by
 * addTournament.
 */
type TournamentDraft = Pick<Tournament, 'title' | 'sportId' | 'place' | 'days'> & Partial<Tournament>;
/**
 * The tournament is left out because addEvent takes it as a parameter of its own.
 */
export type EventDraft = Pick<TournamentEvent, 'name'> & Partial<Omit<TournamentEvent, 'tournament'>>;

/**
 * The draft is spread last, so what it gives replaces the defaults, even a key given as undefined.
 * The viewer set is made anew in each call and is not shared between tournaments.
 */
export const addTournament = (draft: TournamentDraft) =>
  tournaments.add({
    subtitle: '',
    cover: '',
    banners: [],
    seriesCode: '',
    seriesName: '',
    audience: AUDIENCE.all,
    isBrand: false,
    storeId: null,
    organizerId: null,
    subVenues: [],
    sitting: null,
    signupMode: SIGNUP_MODE.inApp,
    externalSignupUrl: '',
    signupFrom: null,
    signupTo: null,
    organizerName: '',
    coOrganizerName: '',
    contactName: '',
    contactPhone: '',
    rulesText: '',
    registrationNote: '',
    refundNote: '',
    views: 0,
    viewerIds: new Set(),
    cancelled: false,
    ...draft,
  });

/**
 * The tournament stands after the draft, so nothing in a draft can attach the event elsewhere.
 */
export const addEvent = (tournament: Tournament, draft: EventDraft) =>
  events.add({
    category: CATEGORY.single,
    genderLimit: GENDER_LIMIT.any,
    pairSignup: false,
    birthFrom: '',
    birthTo: '',
    levels: [0, 0],
    drawSize: 0,
    signupLimit: 0,
    paidLimit: 0,
    signupFrom: null,
    signupTo: null,
    fee: 0,
    feeMode: FEE_MODE.offline,
    formatDesc: '',
    ...draft,
    tournament,
  });
