/*
 * Answers a wish for a trial lesson with venues instead of timetable entries. The trial words are
 * cut from the keyword, and what is left becomes a sport or a name to search venues by. Venues
 * that do not teach, or not this sport, drop out, and those where the user is no member yet are
 * preferred. Details, member cards and earlier applications may each fail to load without losing
 * the answer.
 */
import { getMyCards } from '@/lib/cards/api';
import { isStoreMember } from '@/lib/cards/offers';
import { withoutBlanks } from '@/lib/format/text';
import type { Raw } from '@/lib/read/fields';
import { useAuthStore } from '@/lib/session/authStore';
import { getTrialStatus } from '@/lib/trial/api';
import { getStadiumDetail, searchVenues } from '@/lib/venue/api';
import type { Venue } from '@/lib/venue/types';

import { venueWords } from './cardWords';
import { searchLessons } from './lessons';
import { withoutChildren } from './names';
import { wordsOf } from './readArgs';
import { readSearch } from './readSearch';
import { resolveSport } from './resolvers';
import { CARDS, findAll } from './results';
import * as say from './summaries';
import type { FoundCards } from './types';
import { ANY_TIME, nothingFound } from './wayOut';

/**
 * Takes the words around it along: 「网球免费体验课」 leaves 「网球」, and 「体验一节课」 leaves nothing. Without the
 * `g` flag, `test` keeps no position between calls and `replace` cuts the first match only.
 */
const TRIAL = /(免费|成人)*(体验|试听|试上|试课)[一节堂]*课?/;

export const isTrial = (args: Raw) => TRIAL.test(wordsOf(args.keyword));

/** No timetable has trial lessons: they are asked for on the page of a venue that teaches. */
export async function findTrials(args: Raw): Promise<FoundCards> {
  const { keyword, sport, near } = args;
  const rest = withoutBlanks(wordsOf(keyword).replace(TRIAL, ''));
  // A sport left in the keyword must not be searched as a venue's name, so it moves to `sport`,
  // where it wins over the argument, and the name stays empty.
  const namedSport = resolveSport(rest) && rest;
  const name = namedSport ? '' : withoutChildren(rest);
  // Day, hours and price are not passed on: they would narrow the venues by free courts or court
  // prices, not by lessons.
  const wish = { sport: namedSport || sport, city: args.city, near, keyword: name };
  const search = await readSearch(wish);
  // Twice the number of cards, because the filters below drop some. This also limits how many
  // details are requested.
  const found = (await findAll(searchVenues, { ...search.query, bookableOnly: true })).slice(0, 2 * CARDS);
  // A failed request leaves null in its place, so that `details[index]` still belongs to
  // `found[index]`.
  const details = await Promise.all(
    found.map(({ stadiumId }) => getStadiumDetail(stadiumId).catch(() => null)),
  );
  // A hall for badminton with a table for table tennis teaches only the one.
  const { sportTypeId } = search.query;
  // One lesson of the sport is proof enough that a venue teaches it, so keyword, price and time
  // must not narrow this search.
  const ofSport = { ...search.query, keyword: '', priceMax: 0, ...ANY_TIME };
  // Without a known sport there is nothing to compare, and `teaches` lets each venue pass.
  const lessons = sportTypeId ? (await searchLessons(ofSport)).items : [];
  const teaches = ({ stadiumId }: Venue) =>
    !sportTypeId || lessons.some((lesson) => lesson.stadiumId === stadiumId);
  // Only a clear `false` excludes a venue. One whose detail failed to load stays.
  const offers = found
    .map((venue, index) => ({ venue, detail: details[index] ?? null }))
    .filter(({ venue, detail }) => detail?.supportEdu !== false && teaches(venue));
  if (offers.length === 0) return nothingFound('体验课', search, () => Promise.resolve(''));
  const isSignedIn = useAuthStore.getState().user !== null;
  // Signed out or after a failed request the list is empty, so no venue counts as the user's own.
  const known = isSignedIn ? await getMyCards().catch(() => []) : [];
  const isMember = ({ venue }: (typeof offers)[number]) => isStoreMember(known, venue.stadiumId);
  const ownVenues = offers.filter(isMember).map(({ venue }) => venue.name);
  const open = offers.filter((offer) => !isMember(offer));
  // If the user is a member everywhere, these venues are still shown, but with 「电话咨询」 as the offer
  // and `isTaken` set.
  const shown = (open.length > 0 ? open : offers).slice(0, CARDS);
  // Only venues with a card are asked about. A failed request counts as not applied.
  const hasApplied = await Promise.all(
    shown.map(
      ({ venue }) =>
        isSignedIn &&
        getTrialStatus(venue.stadiumId).then(
          ({ exists }) => exists,
          () => false,
        ),
    ),
  );
  const appliedAt = shown.filter((_, index) => hasApplied[index]).map(({ venue }) => venue.name);
  const remark =
    (ownVenues.length > 0 ? say.noTrialFor(ownVenues) : '') +
    (appliedAt.length > 0 ? say.hasTrialAt(appliedAt) : '');
  // Cards and words both follow `shown`, in the same order, while the number told is that of all
  // offers.
  return {
    group: {
      kind: 'venues',
      items: shown.map(({ venue }) => venue),
      offer: open.length > 0 ? '预约体验课' : '电话咨询',
    },
    ...say.found(
      '家场馆有体验课，前几家',
      offers.length,
      // What its courts cost would pass for the price of the lesson.
      shown.map(({ venue, detail }) => ({
        ...venueWords({ ...venue, minPrice: 0 }, search.query, detail, null, false),
        isTaken: open.length === 0,
      })),
      search,
      remark + (open.length > 0 ? say.TRIALS + say.TRIAL_TIME : ''),
      say.TRIAL_STEPS,
    ),
  };
}
