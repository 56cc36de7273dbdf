import { today } from '../../core/clock.ts';
import type { Member } from '../../core/people.ts';
import { businesses } from '../../core/stores.ts';
import { sumOf } from '../../core/sums.ts';
import { LEVEL_STAGE, levelOf, levelText } from '../rank/levels.ts';
import { careerOf, type Result } from './career.ts';
import { ageOf, athletes, proposedProfile, type Athlete } from './records.ts';

const resultToWire = ({ entryId, title, date, group, placementLabel }: Result) => ({
  entryId,
  title,
  date,
  group,
  placementLabel,
});

const pointsOf = (results: Result[]) => sumOf(results, ({ points }) => points);

/** What anybody may see of a public player: no birthday, legal name or phone. */
export function cardOf({ id, publicId, profile }: Athlete) {
  const { displayName, avatar, gender, city, activityAreas, playYears } = profile;
  const { results } = careerOf(id);
  const season = parseInt(today());
  const inSeason = ({ date }: Result) => parseInt(date) === season;
  // What members say of themselves is no rating until they have played at it.
  const standing = levelOf(id);
  const rating =
    standing && (standing.stage > LEVEL_STAGE.selfAssessed || results.length > 0)
      ? levelText(standing.level)
      : '';

  const organizations = businesses.all().flatMap(({ id: businessId, name }) => {
    const there = results.filter((result) => result.businessId === businessId);
    const points = { seasonPoints: pointsOf(there.filter(inSeason)), points: pointsOf(there) };
    return there.length > 0 ? [{ businessId, name, level: rating || null, season, ...points }] : [];
  });

  return {
    publicId,
    displayName,
    avatar,
    gender,
    age: profile.showAge ? ageOf(profile.birthday) : null,
    city,
    activityAreas,
    playYears,
    rating,
    ratingSource: '',
    played: results.length,
    podiums: results.filter(({ place }) => place <= 3).length,
    season,
    seasonPoints: pointsOf(results.filter(inSeason)),
    organizations,
    recent: results.slice(0, 3).map(resultToWire),
    best: results
      .toSorted((a, b) => a.place - b.place)
      .slice(0, 3)
      .map(resultToWire),
    records: results.map(resultToWire),
  };
}

export type Card = ReturnType<typeof cardOf>;

export function athleteToWire(member: Member) {
  const athlete = athletes.get(member.id);
  const { phone } = member;
  return {
    profile: athlete ? { ...athlete.profile, phone } : null,
    defaults: { ...proposedProfile(member), phone },
    card: athlete ? cardOf(athlete) : null,
    entries: careerOf(member.id).entries,
  };
}
