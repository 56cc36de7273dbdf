/*
 * Lets people find clubs, see a club's stores and name the club that brought them. The search goes
 * through the businesses, keeps those with an open store in the city that fit the words, and
 * builds rows that are sorted and then cut into pages. The same club data also feeds the preview
 * of a shared link. A member's origin is written on the first binding and only read afterwards.
 */
import { refuse } from '../../core/refusal.ts';
import { businesses } from '../../core/stores.ts';
import { isCitySearched } from '../../http/distance.ts';
import type { Input } from '../../http/Input.ts';
import { platformPage } from '../../http/paging.ts';
import { requireMember } from '../../http/signIn.ts';
import type { Subject } from '../../http/subject.ts';
import { previewShared } from '../share/pages.ts';
import { clubProfiles, openStoresOf, origins } from './records.ts';
import { seedClubs } from './seed.ts';
import { clubRow, stadiumRows } from './wire.ts';

const needClub = (id: number) => businesses.get(id) ?? refuse('俱乐部不存在', 404);

previewShared('club', (id) => {
  // A shared link carries its id as text. An unknown club gives undefined, and no preview is built
  // from it.
  const club = businesses.get(Number(id));
  return (
    club && {
      title: club.name,
      description: clubProfiles.get(club.id)?.intro,
      cover: openStoresOf(club.id)[0]?.cover,
    }
  );
});

/** The clubs with a store in the city, the nearest first. Words find a club by its name or by such a store. */
function findClubs(query: Input) {
  // Blank input leaves an empty list of words, which every name satisfies, so a search without
  // words lists each club in the city.
  const words = query.text('keyword').toLowerCase().split(/\s+/).filter(Boolean);
  // All words must occur in the same text. With "a b", a club whose name has only "a" and whose
  // store has only "b" is not found.
  const hasWords = (known: string) => words.every((word) => known.toLowerCase().includes(word));

  return businesses
    .all()
    .flatMap((club) => {
      const local = openStoresOf(club.id).filter((store) => isCitySearched(query, store.cityCode));
      // Without words no store counts as matched, so the list of matched stores shows only what
      // the words picked out.
      const matched =
        words.length > 0 ? local.filter((store) => hasWords(`${store.name} ${store.address}`)) : [];
      // A club found by its name still needs an open store in the city; a matched store already
      // proves one.
      const isFound = matched.length > 0 || (local.length > 0 && hasWords(club.name));
      return isFound ? { ...clubRow(club, query), matched_stadiums: stadiumRows(matched, query) } : [];
    })
    .sort((a, b) => a.nearest_distance - b.nearest_distance);
}

function pageOf<T>(query: Input, all: T[]) {
  // The total counts all entries and not just those on this page.
  return { list: platformPage(query, all).rows, total: all.length };
}

export const club: Subject = {
  seed: seedClubs,
  routes: {
    'GET /v1/platform/clubs': (call) => pageOf(call, findClubs(call)),

    'GET /v1/platform/clubs/:id/stadiums'(call) {
      const business = needClub(call.int('id'));
      return { club: clubRow(business, call), ...pageOf(call, stadiumRows(openStoresOf(business.id), call)) };
    },

    'POST /v1/user/origin-binding'(call) {
      const memberId = requireMember(call).id;
      // Checked even if the member is already bound, so an unknown club is refused in either case.
      const chosen = needClub(call.int('business_id'));
      const earlier = origins.get(memberId);
      // An earlier origin wins, and the table is written only when there is none. The answer names
      // the stored club, which may differ from the chosen one.
      const { businessId } = earlier ?? origins.add({ id: memberId, businessId: chosen.id });
      return {
        origin_business_id: businessId,
        origin_business_name: businesses.need(businessId).name,
        already_bound: earlier !== undefined,
      };
    },
  },
};
