/*
 * Answers with a page of possible partners, for visitors as well as signed-in members. The
 * profiles open to suggestion are filtered, put in an order drawn from the request's seed, and cut
 * to a page. The visits behind the labels and usual stores are read after the cut, for the rows on
 * that page alone.
 */
import { createHash } from 'node:crypto';

import { DAY, dayOf, now, today } from '../../core/clock.ts';
import { members } from '../../core/people.ts';
import { stores } from '../../core/stores.ts';
import { platformPage } from '../../http/paging.ts';
import { optionalMember } from '../../http/signIn.ts';
import type { Call, Routes } from '../../http/subject.ts';
import { memberRow } from '../community/memberWire.ts';
import { areEstranged } from '../community/relations.ts';
import { doneBy } from '../rank/activity.ts';
import { openToSuggestion, sportOf, type MatchProfile } from './records.ts';
import { visitsOf, type Visit } from './visits.ts';

/** The same seed gives the same order, whatever the filters and the page. */
const lotOf = (seed: number, id: number) =>
  createHash('sha1').update(`${seed} ${id}`).digest().readUInt32BE();

/**
 * Filter and reply both go by this value. A hidden gender counts as 0, so a member who hides it
 * drops out when a gender is asked for, instead of being revealed by the match.
 */
const shownGenderOf = ({ id, showGender }: MatchProfile) => (showGender ? members.need(id).gender : 0);

/**
 * The first test goes by calendar day, the others by elapsed time: at 01:00, a visit that began at
 * 23:00 the evening before is two hours old yet gets the weekly label.
 */
function activeLabel(lastVisitAt: number): string {
  if (dayOf(lastVisitAt) === today()) return '今天打过球';
  if (now() - lastVisitAt < 7 * DAY) return '一周内打过球';
  return now() - lastVisitAt < 30 * DAY ? '近期活跃' : '';
}

/** Where they have been most often for their own sports in their own city, if they name one, and more than once. */
function usualStoreOf({ home, sports }: MatchProfile, visits: Visit[]) {
  // Visits come latest first and sorting is stable, so of two stores with equally many visits the
  // one visited last wins.
  return [...Map.groupBy(visits, ({ storeId }) => stores.need(storeId))]
    .filter(([store, own]) => ['', store.cityCode].includes(home.cityCode) && own.length > 1)
    .filter(([store]) => sports.some(({ sportId }) => store.sportIds.includes(sportId)))
    .sort(([, a], [, b]) => b.length - a.length)[0]?.[0];
}

function buddyToWire(profile: MatchProfile, viewerId: number) {
  const visits = visitsOf(profile.id);
  const store = usualStoreOf(profile, visits);
  return {
    ...memberRow(profile.id, viewerId),
    gender: shownGenderOf(profile),
    sports: profile.sports.map(({ name }) => name),
    play_count: doneBy(profile.id).length,
    home_stadium: store?.name ?? '',
    home_stadium_id: store?.id ?? 0,
    active_label: visits[0] ? activeLabel(visits[0].at) : '',
  };
}

function suggestBuddies(call: Call) {
  const viewerId = optionalMember(call)?.id ?? 0;
  const sportId = call.int('sport_type_id');
  // Sport 0 and gender 0 stand for no filter.
  const found = openToSuggestion()
    .filter(({ id }) => id !== viewerId && !areEstranged(id, viewerId) && (!sportId || sportOf(id, sportId)))
    .filter((profile) => [0, shownGenderOf(profile)].includes(call.int('gender')))
    .map((profile) => ({ profile, lot: lotOf(call.int('seed'), profile.id) }))
    .sort((a, b) => a.lot - b.lot);
  const { rows, page } = platformPage(call, found);
  return { items: rows.map(({ profile }) => buddyToWire(profile, viewerId)), page };
}

export const suggestionRoutes: Routes = { 'GET /v1/platform/community/buddies': suggestBuddies };
