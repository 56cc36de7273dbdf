/*
 * Fetches pages of suggested partners, and reads and saves the member's own match profile. Replies
 * are untyped, so they go through the field readers and parsers first. A save runs as read, merge
 * and patch: the raw stored settings travel beside the parsed profile until one request body is
 * built from both.
 */
import type { MemberPage } from '@/lib/community/types';
import { http } from '@/lib/http/client';
import { qs } from '@/lib/http/qs';
import { forThisMember } from '@/lib/http/sender';
import { leadingNumber, record, records, text, type Raw } from '@/lib/read/fields';

import { parseBuddy, parseMatchSport } from './parse';
import type { BallBuddy, BuddyFilters, MatchProfile } from './types';

/** Another `seed` shuffles them anew. */
export async function getBallBuddies(
  seed: number,
  page = 1,
  pageSize = 12,
  { sportTypeId, gender }: BuddyFilters = {},
): Promise<MemberPage<BallBuddy>> {
  // A filter of 0 is handled like one that was not given.
  const query = qs({
    seed,
    page,
    page_size: pageSize,
    sport_type_id: sportTypeId || null,
    gender: gender || null,
  });
  const reply = record(await http.get(`/v1/platform/community/buddies${query}`));
  // Entries without a positive member id are dropped, so a page can be shorter than `pageSize`.
  // Whether more follow is therefore taken from the reply's own flag.
  return {
    members: records(reply.items)
      .map(parseBuddy)
      .filter((buddy) => buddy.memberId > 0),
    hasMore: Boolean(record(reply.page).has_more),
  };
}

async function readMatchProfile() {
  const reply = record(await http.get('/v1/platform/member/match_profile'));
  // The settings may be nested under `profile` or be the reply itself. They stay raw because a
  // save has to return fields that MatchProfile does not hold.
  const stored = record(reply.profile ?? reply);
  const profile: MatchProfile = { bio: text(stored.bio), sports: records(reply.sports).map(parseMatchSport) };
  return { stored, profile };
}

export const getMatchProfile = async () => (await readMatchProfile()).profile;

/**
 * The position decides which sport is primary: the first one, whatever its `isPrimary` says. The
 * switches use `??`, so a stored false survives and only a missing value becomes true.
 */
function matchProfileBody({ bio, sports }: MatchProfile, stored: Raw) {
  // With no level above 0 the stored range is kept; Math.min of an empty list would be Infinity.
  const levels = sports.map((sport) => sport.level).filter((level) => level > 0);
  return {
    enabled: Boolean(stored.enabled),
    bio: bio.trim(),
    home_city_code: stored.home_city_code ?? '',
    home_city_name: stored.home_city_name ?? '',
    home_area: stored.home_area ?? '',
    home_lat: leadingNumber(stored.home_lat),
    home_lon: leadingNumber(stored.home_lon),
    default_distance_km: leadingNumber(stored.default_distance_km, 5),
    gender_preference: leadingNumber(stored.gender_preference),
    level_min: levels.length > 0 ? Math.min(...levels) : leadingNumber(stored.level_min, 1),
    level_max: levels.length > 0 ? Math.max(...levels) : leadingNumber(stored.level_max, 5),
    time_preference: stored.time_preference ?? '',
    availability_note: stored.availability_note ?? '',
    show_age: stored.show_age ?? true,
    show_gender: stored.show_gender ?? true,
    sports: sports.map((sport, index) => ({
      sport_type_id: sport.sportTypeId,
      sport_name: sport.sportName,
      level: sport.level,
      ntrp_level: sport.ntrpLevel,
      years_playing: sport.yearsPlaying,
      tags: sport.tags.trim(),
      is_primary: index === 0,
    })),
  };
}

/**
 * The backend takes the profile whole, so what was not edited is read first and sent back. When it cannot be read
 * nothing is written: defaults would overwrite it.
 */
export async function saveMatchProfile(edits: Partial<MatchProfile>): Promise<void> {
  // Rejects when another member signs in during the read, so the settings of one are not written
  // to the other.
  const { stored, profile } = await forThisMember(readMatchProfile());
  // Edits are spread last and replace whole fields: a given `sports` list takes the place of the
  // stored one.
  await http.patch('/v1/platform/member/match_profile', matchProfileBody({ ...profile, ...edits }, stored));
}
