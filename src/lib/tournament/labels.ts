/*
 * Words tournaments, events, entries and matches for the screen: codes, dates, limits and fees go
 * in, short Chinese texts and badge colours come out. Statuses are looked up in tables that hold
 * text and colours side by side, so the two stay in step, and a code that no table knows gives an
 * empty text and the quiet colours. Date texts are built up from single day labels to spans and
 * lists. The functions keep no state and read just the fields they are given.
 */
import { formatCents } from '@/lib/format/money';
import { joined } from '@/lib/format/text';
import { addDays, localDay, parseDay, weekdayText } from '@/lib/format/time';
import { colors } from '@/lib/theme/tokens';

import type { TournamentMatch } from './drawTypes';
import {
  EntryStatus,
  EventCategory,
  EventGender,
  FeeMode,
  MatchStatus,
  TournamentStatus,
  type TournamentEvent,
  type TournamentListItem,
} from './types';

export interface BadgeColors {
  bg: string;
  fg: string;
}

/**
 * `satisfies` checks the shape of each tone but keeps their names as known keys, so a misspelt
 * tone fails to compile.
 */
export const TONES = {
  quiet: { bg: colors.surfaceAlt, fg: colors.inkTertiary },
  good: { bg: colors.tealSoft, fg: '#00806E' },
  waiting: { bg: '#FFF3DC', fg: '#9A6400' },
  alert: { bg: colors.accentSoft, fg: '#C2143A' },
  info: { bg: colors.primarySoft, fg: colors.primary },
} satisfies Record<string, BadgeColors>;

/**
 * Position 0 is the text and position 1 the colours; the four lookups below read them by index.
 */
type Badges = Record<number, [text: string, colors: BadgeColors]>;

const STATUSES: Badges = {
  [TournamentStatus.Draft]: ['未发布', TONES.quiet],
  [TournamentStatus.Signup]: ['报名中', TONES.good],
  [TournamentStatus.SignupEnd]: ['报名截止', TONES.waiting],
  [TournamentStatus.Drawing]: ['抽签中', TONES.waiting],
  [TournamentStatus.Ongoing]: ['进行中', TONES.alert],
  [TournamentStatus.Finished]: ['已结束', TONES.quiet],
  [TournamentStatus.Cancelled]: ['已取消', TONES.quiet],
};

const ENTRY_STATUSES: Badges = {
  [EntryStatus.PendingPay]: ['待支付', TONES.waiting],
  [EntryStatus.PendingReview]: ['待审核', TONES.info],
  [EntryStatus.Approved]: ['已通过', TONES.good],
  [EntryStatus.Rejected]: ['未通过', TONES.quiet],
  [EntryStatus.Cancelled]: ['已取消', TONES.quiet],
};

/**
 * The `?.` and the fallback are needed although the type promises an entry: a Record keyed by
 * number does not warn about a code that is absent.
 */
export const statusText = (status: number) => STATUSES[status]?.[0] ?? '';
export const statusColor = (status: number) => STATUSES[status]?.[1] ?? TONES.quiet;
export const entryStatusText = (status: number) => ENTRY_STATUSES[status]?.[0] ?? '';
export const entryStatusColor = (status: number) => ENTRY_STATUSES[status]?.[1] ?? TONES.quiet;

const CATEGORY_TEXT: Record<number, string> = {
  [EventCategory.Single]: '单打',
  [EventCategory.Double]: '双打',
  [EventCategory.Team]: '团体',
};

export const categoryText = (category: number) => CATEGORY_TEXT[category] ?? '';

/**
 * Gender 1 reads index 0 and 2 reads index 1. An unset gender of 0 reads index -1, which is
 * undefined and becomes an empty text.
 */
export const genderText = (gender: number) => ['男', '女'][gender - 1] ?? '';

/**
 * Drops the first character of the weekday's name, since the day labels below put 周 in front
 * themselves. A day that cannot be parsed gives an empty text.
 */
export const weekdayShort = (day: string) => {
  const date = parseDay(day);
  return date ? weekdayText(date).slice(1) : '';
};

const dayLabel = (day: string) => `${day}（周${weekdayShort(day)}）`;
/**
 * Leaves out the year: "2025-05-03" becomes "05-03". It serves the later days of a range, whose
 * first day shows the year.
 */
const shortDayLabel = (day: string) => `${day.slice(5)}（周${weekdayShort(day)}）`;
const spanText = (first: string, last: string) => `${dayLabel(first)} ~ ${shortDayLabel(last)}`;

/**
 * A day that cannot be parsed gives null, which equals no day text, so dateRangeText then falls
 * back to a list.
 */
function dayAfter(day = ''): string | null {
  const date = parseDay(day);
  return date && localDay(addDays(date, 1));
}

/** Days that follow one another read as a span, any others as a list, in the order given. */
export function dateRangeText(matchDates: readonly string[], startDate: string, endDate: string): string {
  // Without single match days the start and end dates decide: a missing end date, or one equal to
  // the start, gives one day, and a missing start gives an empty text.
  const [first, ...later] = matchDates;
  if (first === undefined) {
    if (!startDate) return '';
    return endDate && endDate !== startDate ? spanText(startDate, endDate) : dayLabel(startDate);
  }
  // Undefined when there is just one match day.
  const last = later.at(-1);
  // `later` starts one place further on than matchDates, so an index in it points at the day
  // before in matchDates: later[0] is compared with the day after matchDates[0]. A repeated or
  // unsorted day breaks the run.
  const isRun = later.every((day, before) => day === dayAfter(matchDates[before]));
  // `every` is true for an empty list, so `last` must be tested too, or a single day would count
  // as a span. 2025-05-03, 05-04 and 05-05 read as a span from the first to the last; without
  // 05-04 the two others are listed.
  return last && isRun ? spanText(first, last) : [dayLabel(first), ...later.map(shortDayLabel)].join('、');
}

export const datesOf = ({
  matchDates,
  startDate,
  endDate,
}: Pick<TournamentListItem, 'matchDates' | 'startDate' | 'endDate'>) =>
  dateRangeText(matchDates, startDate, endDate);

/**
 * The address wins; the city stands in when there is none.
 */
export const placeOf = ({ address, cityName }: Pick<TournamentListItem, 'address' | 'cityName'>) =>
  address || cityName;

/**
 * A dash marks the end that is missing; with both missing there is no text.
 */
export const signupWindowText = ({
  signupFrom,
  signupTo,
}: Pick<TournamentEvent, 'signupFrom' | 'signupTo'>) =>
  signupFrom || signupTo ? `${signupFrom || '—'} 至 ${signupTo || '—'}` : '';

const GENDER_LIMIT_TEXT: Record<number, string> = {
  [EventGender.Male]: '男子',
  [EventGender.Female]: '女子',
  [EventGender.Mixed]: '混双',
};

export const signupRequirementText = ({ genderLimit, pairSignup }: TournamentEvent) =>
  (GENDER_LIMIT_TEXT[genderLimit] ?? '不限性别') + (pairSignup ? '两人一起报名' : '单人报名');

/**
 * Ratings are stored in hundredths and 0 means no limit: ratingMin 300 with ratingMax 450 gives
 * "3.00 ≤ 评级 ≤ 4.50" when no system is named, and ratingMax 0 gives "评级 ≥ 3.00".
 */
export function ratingRangeText({ ratingSystem, ratingMin, ratingMax }: TournamentEvent): string {
  const name = ratingSystem || '评级';
  const [min, max] = [ratingMin, ratingMax].map((limit) => (limit / 100).toFixed(2));
  if (ratingMin && ratingMax) return `${min} ≤ ${name} ≤ ${max}`;
  if (ratingMin) return `${name} ≥ ${min}`;
  return ratingMax ? `${name} ≤ ${max}` : '';
}

export const birthRangeText = ({ birthFrom, birthTo }: TournamentEvent) =>
  joined([birthFrom && `${birthFrom} 之后`, birthTo && `${birthTo} 之前`], ' ');

/**
 * A limit of 0 means none and adds no phrase.
 */
export const quotaText = ({ signupLimit, paidLimit }: TournamentEvent) =>
  joined(
    [
      signupLimit > 0 && `最多${signupLimit}名选手/组合报名`,
      paidLimit > 0 && `最多${paidLimit}名选手/组合付款`,
    ],
    '，',
  );

export const signupCountText = ({ signupCount, approvedCount }: TournamentEvent) =>
  `${signupCount}名选手/组合已报名，${approvedCount}名已审核`;

/**
 * The offline mode hides the amount even if one is set, and an amount of 0 reads as free in the
 * online modes too.
 */
export function feeText({ feeMode, feeCent }: TournamentEvent): string {
  if (feeMode === FeeMode.Offline || feeCent <= 0) return '免费/线下收取';
  return joined([formatCents(feeCent), feeMode === FeeMode.OnlineOrArrival && '在线或到店付款']);
}

const MATCH_STATUS_TEXT: Record<number, string> = {
  [MatchStatus.Pending]: '待开赛',
  [MatchStatus.Ongoing]: '进行中',
  [MatchStatus.Finished]: '已结束',
  [MatchStatus.Dispute]: '争议中',
};

/**
 * A bye comes before a walkover and a walkover before the status, because the first two say more
 * than "finished". The side named is the one that withdrew, not the winner.
 */
export function matchStatusText({ bye, walkover, sideAName, sideBName, status }: TournamentMatch): string {
  if (bye) return '轮空晋级';
  if (walkover === 1 || walkover === 2) return `${(walkover === 1 ? sideAName : sideBName) || '一方'}弃赛`;
  return MATCH_STATUS_TEXT[status] ?? '';
}

/**
 * A set start time beats "follows the previous match", which beats "not before". A full stamp such
 * as "2025-05-03 09:30:00" is cut to "09:30:00"; a shorter text is shown as it came.
 */
export function matchTimeText({ startAt, followsPrev, notBefore }: TournamentMatch): string {
  if (startAt) return `开始时间 ${startAt.length >= 19 ? startAt.slice(11, 19) : startAt}`;
  if (followsPrev) return '紧跟前场';
  return notBefore ? `不早于${notBefore}` : '待定';
}

export const roundText = ({ round, roundLabel }: Pick<TournamentMatch, 'round' | 'roundLabel'>) =>
  roundLabel || `第${round}轮`;

/**
 * The parts stand together without a space: draw number 5, name 张三 and seed 2 give "5张三[2]".
 */
export const playerLabel = (name: string, drawNo: number, seed: number) =>
  joined([drawNo > 0 && String(drawNo), name, seed > 0 && `[${seed}]`], '');

export const hasScore = (match: TournamentMatch) => match.setScores.length > 0;

const EVENT_COLORS = ['#E8C46B', '#9BA7E8', '#C4A6E0', '#8FC7A8', '#E8A89B', '#7FBEDB', '#D9B08C', '#A8C68F'];

/**
 * The same event gets the same colour everywhere without storing it. There are eight colours, so
 * events 3 and 11 share one. `Math.abs` keeps the index from going negative, and event 0, which is
 * none, takes the border colour.
 */
export const eventColor = (eventId: number): string =>
  (eventId !== 0 && EVENT_COLORS[Math.abs(eventId) % EVENT_COLORS.length]) || colors.borderStrong;
