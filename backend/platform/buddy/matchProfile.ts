/*
 * Lets a signed-in member read and change their own match profile. Reading flattens the stored
 * record into the app's field names. A change starts from the held record, lays what was sent over
 * it, checks the bio and the sports, and is stored as one update once the checks have passed. The
 * member's id comes from the sign-in, so a request cannot name another member's profile.
 */
import { refuse } from '../../core/refusal.ts';
import { SPORT_NAMES } from '../../core/sports.ts';
import type { Input } from '../../http/Input.ts';
import { requireMember } from '../../http/signIn.ts';
import type { Routes } from '../../http/subject.ts';
import { changeMatchProfile, matchProfileOf, type MatchProfile, type MemberSport } from './records.ts';

const BIO_MAX = 120;

/**
 * The order of the sports carries meaning: the first is sent as the primary one, so sorting them
 * before this point would change a member's main sport.
 */
const matchProfileReply = ({ home, sports, ...profile }: MatchProfile) => ({
  profile: {
    enabled: profile.enabled,
    bio: profile.bio,
    home_city_code: home.cityCode,
    home_city_name: home.cityName,
    home_area: home.area,
    home_lat: home.lat,
    home_lon: home.lon,
    default_distance_km: profile.distanceKm,
    gender_preference: profile.wantedGender,
    level_min: profile.wantedLevels[0],
    level_max: profile.wantedLevels[1],
    time_preference: profile.timePreference,
    availability_note: profile.availability,
    show_age: profile.showAge,
    show_gender: profile.showGender,
  },
  sports: sports.map((sport, index) => ({
    sport_type_id: sport.sportId,
    sport_name: sport.name,
    level: sport.level,
    ntrp_level: sport.ntrp,
    years_playing: sport.years,
    tags: sport.tags,
    is_primary: index === 0,
  })),
});

/**
 * For a listed sport the name comes from SPORT_NAMES and a sent name is ignored; another id needs
 * its own non-blank name.
 */
function readSport(input: Input): MemberSport {
  const sportId = input.int('sport_type_id');
  const level = input.int('level');
  const years = input.int('years_playing');
  // Members may name sports that no venue offers.
  const name = SPORT_NAMES[sportId] ?? input.text('sport_name').trim();
  if (sportId <= 0 || !name) refuse('请选择运动项目');
  if (level < 1 || level > 5) refuse('运动水平不正确');
  if (years < 0 || years > 60) refuse('球龄不正确');
  return { sportId, name, level, ntrp: input.int('ntrp_level'), years, tags: input.text('tags').trim() };
}

/** What is not sent stays as it was. */
function readChanges(input: Input, held: MatchProfile): Omit<MatchProfile, 'id'> {
  const flag = (name: string, fallback: boolean) => (input.has(name) ? input.flag(name) : fallback);
  const bio = input.text('bio', held.bio).trim();
  // A sent list replaces the held one as a whole, so an empty list removes the member's sports and
  // with them their place among the suggestions.
  const sports = input.has('sports') ? input.records('sports').map(readSport) : held.sports;
  // Counts code points after trimming, so a simple emoji counts as one where the string's own
  // length would say two.
  if (Array.from(bio).length > BIO_MAX) refuse(`简介不能超过 ${BIO_MAX} 个字`);
  // sportOf returns the first match, so a second entry with the same id would never be found.
  if (new Set(sports.map(({ sportId }) => sportId)).size < sports.length) refuse('运动项目不能重复');
  return {
    bio,
    sports,
    home: {
      cityCode: input.text('home_city_code', held.home.cityCode),
      cityName: input.text('home_city_name', held.home.cityName),
      area: input.text('home_area', held.home.area),
      lat: input.number('home_lat', held.home.lat),
      lon: input.number('home_lon', held.home.lon),
    },
    enabled: flag('enabled', held.enabled),
    distanceKm: input.number('default_distance_km', held.distanceKm),
    wantedGender: input.int('gender_preference', held.wantedGender),
    wantedLevels: [
      input.int('level_min', held.wantedLevels[0]),
      input.int('level_max', held.wantedLevels[1]),
    ],
    timePreference: input.text('time_preference', held.timePreference),
    availability: input.text('availability_note', held.availability),
    showAge: flag('show_age', held.showAge),
    showGender: flag('show_gender', held.showGender),
  };
}

export const matchProfileRoutes: Routes = {
  'GET /v1/platform/member/match_profile': (call) =>
    matchProfileReply(matchProfileOf(requireMember(call).id)),

  'PATCH /v1/platform/member/match_profile'(call) {
    const { id } = requireMember(call);
    changeMatchProfile(id, readChanges(call, matchProfileOf(id)));
  },
};
