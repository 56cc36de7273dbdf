import { serverDate } from '@/lib/http/serverClock';
import {
  firstText,
  isRecord,
  num,
  numberOrNull,
  record,
  records,
  text,
  texts,
  type Raw,
} from '@/lib/read/fields';

import type { Athlete, AthleteCard, AthleteOrganization, AthleteProfile, AthleteResult } from './types';

const parsePlayer = (raw: Raw) => ({
  displayName: text(raw.displayName),
  avatar: text(raw.avatar),
  gender: num(raw.gender),
  city: text(raw.city),
  activityAreas: texts(raw.activityAreas),
  playYears: numberOrNull(raw.playYears),
});

const parseProfile = (raw: Raw): AthleteProfile => ({
  ...parsePlayer(raw),
  birthday: text(raw.birthday),
  showAge: Boolean(raw.showAge),
  registrationName: text(raw.registrationName),
  isPublic: Boolean(raw.isPublic),
  phone: text(raw.phone),
});

const parseOrganization = (raw: Raw): AthleteOrganization => ({
  businessId: text(raw.businessId),
  name: text(raw.name),
  level: text(raw.level) || null,
  season: num(raw.season),
  seasonPoints: num(raw.seasonPoints),
  points: num(raw.points),
});

const parseEntered = (raw: Raw) => ({
  entryId: text(raw.entryId),
  title: text(raw.title),
  group: text(raw.group),
});

const parseResult = (raw: Raw): AthleteResult => ({
  ...parseEntered(raw),
  recordKey: firstText(raw.recordKey, raw.entryId),
  date: text(raw.date),
  placementLabel: text(raw.placementLabel),
});

const parseCard = (raw: Raw): AthleteCard => ({
  ...parsePlayer(raw),
  publicId: text(raw.publicId),
  age: numberOrNull(raw.age),
  rating: text(raw.rating),
  ratingSource: text(raw.ratingSource),
  played: num(raw.played),
  podiums: num(raw.podiums),
  season: num(raw.season, serverDate().getFullYear()),
  seasonPoints: num(raw.seasonPoints),
  organizations: records(raw.organizations).map(parseOrganization),
  recent: records(raw.recent).map(parseResult),
  best: records(raw.best).map(parseResult),
  records: records(raw.records).map(parseResult),
});

export function parseAthlete(reply: unknown): Athlete {
  const { profile, defaults, card, entries } = record(reply);
  return {
    profile: isRecord(profile) ? parseProfile(profile) : null,
    defaults: parseProfile(record(defaults)),
    card: isRecord(card) ? parseCard(card) : null,
    entries: records(entries).map((raw) => ({
      ...parseEntered(raw),
      progressLabel: text(raw.progressLabel),
    })),
  };
}
