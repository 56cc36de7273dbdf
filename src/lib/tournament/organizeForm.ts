/*
 * Carries a tournament through the organiser's form, from a loaded record or nothing to the input
 * that is sent. draftOf fills the draft, the small helpers return changed days and events, and
 * validateOrganize names the first problem. organizeInput then trims the draft and merges it with
 * the loaded tournament, which it needs again for the fields that the draft lacks. The city comes
 * from that tournament or from the member's whereabouts.
 */
import { formatCents } from '@/lib/format/money';
import { joined } from '@/lib/format/text';
import { toggleValue } from '@/lib/format/toggleValue';
import { matchCityCode } from '@/lib/location/cities';
import type { LocationState } from '@/lib/location/types';
import { isPhone } from '@/lib/session/passwordRules';
import { sportName, SPORTS } from '@/lib/sports/catalogue';

import { categoryText } from './labels';
import {
  EventCategory,
  EventGender,
  FeeMode,
  type OrganizeEventInput,
  type OrganizeInput,
  type TournamentDetail,
  type TournamentEvent,
} from './types';

export const TENNIS = 1;

export interface OrganizeDraft extends Pick<
  TournamentDetail,
  | 'title'
  | 'coverImage'
  | 'sportTypeId'
  | 'address'
  | 'matchDates'
  | 'organizerName'
  | 'contactName'
  | 'contactPhone'
  | 'rulesText'
  | 'refundNote'
> {
  /** The last day of sign-up; empty for none. */
  deadline: string;
  /**
   * Entries may be new, without an eventId, or loaded ones that still carry theirs.
   */
  events: OrganizeEventInput[];
}

/**
 * draftOf puts this very object into a new draft, so an edit has to make a copy, as withCategory
 * does, or the next blank form would start with the edited values.
 */
export const BLANK_EVENT: OrganizeEventInput = {
  name: '',
  category: EventCategory.Single,
  genderLimit: EventGender.Any,
  pairSignup: false,
  signupLimit: 0,
  feeCent: 0,
  feeMode: FeeMode.Offline,
};

/**
 * Most fields fall back on null alone, but the sport uses `||`, so a stored 0 also becomes the
 * first sport. The deadline keeps the day of signupTo, "2025-05-01 23:59" becoming "2025-05-01",
 * and organizeInput adds the time again. An empty list of events becomes one blank event, so the
 * form has a row to fill in.
 */
export const draftOf = (loaded: TournamentDetail | null): OrganizeDraft => ({
  title: loaded?.title ?? '',
  coverImage: loaded?.coverImage ?? '',
  sportTypeId: loaded?.sportTypeId || SPORTS[0].id,
  address: loaded?.address ?? '',
  matchDates: loaded?.matchDates ?? [],
  deadline: loaded?.signupTo.slice(0, 10) ?? '',
  organizerName: loaded?.organizerName ?? '',
  contactName: loaded?.contactName ?? '',
  contactPhone: loaded?.contactPhone ?? '',
  rulesText: loaded?.rulesText ?? '',
  refundNote: loaded?.refundNote ?? '',
  events: loaded?.events.length ? loaded.events : [BLANK_EVENT],
});

/** The projects of the form, and those that were deleted there although somebody has entered them. */
export const withEntered = (
  events: OrganizeEventInput[],
  kept: readonly TournamentEvent[],
): OrganizeEventInput[] => [
  ...events,
  ...kept.filter((old) => old.signupCount > 0 && !events.some(({ eventId }) => eventId === old.eventId)),
];

/**
 * Days written as "YYYY-MM-DD" sort by date when sorted as text. The order matters to
 * dateRangeText, which recognises a run of days only in sequence.
 */
export const toggleDay = (days: readonly string[], day: string) => toggleValue(days, day).sort();

export const GENDER_OPTIONS = [
  { value: EventGender.Any, label: '不限' },
  { value: EventGender.Male, label: '男子' },
  { value: EventGender.Female, label: '女子' },
  { value: EventGender.Mixed, label: '混合' },
];

/**
 * A signupLimit that is missing or 0 adds no part, and an unset or unknown gender limit reads as
 * open to all.
 */
export function eventSummary(event: OrganizeEventInput): string {
  const { category, genderLimit, signupLimit = 0, feeMode, feeCent } = event;
  return joined([
    categoryText(category) || '单打',
    (genderLimit && GENDER_OPTIONS.find(({ value }) => value === genderLimit)?.label) || '不限性别',
    signupLimit > 0 && `限${signupLimit}人`,
    feeMode === FeeMode.Online && feeCent > 0 ? formatCents(feeCent) : '免费/线下收',
  ]);
}

/**
 * Pair sign-up belongs to doubles: choosing another category clears it, and going back to doubles
 * does not bring it back.
 */
export const withCategory = (event: OrganizeEventInput, category: number): OrganizeEventInput => ({
  ...event,
  category,
  pairSignup: category === EventCategory.Double && event.pairSignup,
});

/**
 * Cents become yuan without trailing zeros: 5000 is "50" and 1250 is "12.5". An amount of 0 leaves
 * the field empty.
 */
export const feeFieldText = (cents: number) => (cents ? String(cents / 100) : '');

/**
 * Returns at the first problem, so the order of the checks decides which one is reported. Null
 * means that the draft can be sent.
 */
export function validateOrganize(draft: OrganizeDraft): [title: string, message?: string] | null {
  if (!draft.title.trim()) return ['请填写赛事名称'];
  if (!draft.sportTypeId) return ['请选择运动项目'];
  if (!draft.address.trim()) return ['请填写比赛地点'];
  if (draft.matchDates.length === 0) return ['请选择比赛日期', '可以多选，支持不连续的日期'];
  if (!isPhone(draft.contactPhone.trim())) return ['请填写正确的联系电话'];
  return draft.events.some(({ name }) => !name.trim()) ? ['比赛项目名称不能为空'] : null;
}

/** Fields that the form does not show are sent back as they came; the position only if the place is the same. */
function keptOf(loaded: TournamentDetail, address: string, cityName: string) {
  const { tournamentId, seriesCode, seriesName, audienceType, areaName, lat, lon, signupFrom } = loaded;
  // False when the place has changed, and spreading false adds nothing: the old coordinates are
  // then left out instead of being sent with a new address.
  const spot = address === loaded.address && cityName === loaded.cityName && { areaName, lat, lon };
  return { tournamentId, seriesCode, seriesName, audienceType, signupFrom, ...spot };
}

type Whereabouts = Pick<LocationState, 'city' | 'cityCode'>;

/** An edited tournament stays in its city if the app knows that city's code: a tournament comes with the name only. */
export function cityFields(loaded: TournamentDetail | null, { city, cityCode }: Whereabouts) {
  const cityName = loaded?.cityName ?? '';
  const known = matchCityCode(cityName);
  // Name and code are taken from the same source in either case, so the code never belongs to a
  // different city than the name.
  return known ? { cityName, cityCode: known.code } : { cityName: city, cityCode };
}

/** Takes the member's city at most, never their position: that is often their home. */
export function organizeInput(
  { deadline, ...draft }: OrganizeDraft,
  loaded: TournamentDetail | null,
  here: Whereabouts,
): OrganizeInput {
  const address = draft.address.trim();
  // Settled before the object is built, because keptOf compares this city's name with the loaded
  // one to decide about the position.
  const city = cityFields(loaded, here);
  // Later entries win: the draft comes first, then the kept fields and the city, and the trimmed
  // texts replace the draft's raw ones. `deadline` is taken out of the draft in the parameters, so
  // it goes out only as signupTo, and an empty one stays empty.
  return {
    ...draft,
    ...(loaded && keptOf(loaded, address, city.cityName)),
    ...city,
    title: draft.title.trim(),
    sportName: sportName(draft.sportTypeId),
    address,
    signupTo: deadline && `${deadline} 23:59`,
    organizerName: draft.organizerName.trim(),
    contactName: draft.contactName.trim(),
    contactPhone: draft.contactPhone.trim(),
    rulesText: draft.rulesText.trim(),
    refundNote: draft.refundNote.trim(),
  };
}
