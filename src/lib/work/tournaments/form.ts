// The forms that publish and edit a tournament.
import { centsToPlainInput, toCents } from '@/lib/format/money';
import { chinaDayClock, chinaMoment, clockMinutes, HOUR_MS, nextDayAt, pad2 } from '@/lib/format/time';

import { SINGLES, type WorkTournament } from './types';

/**
 * Adding a distance here also extends SignupMode and what signupModeOf recognises.
 */
export const SIGNUP_HOURS = [24, 12, 6, 3, 2] as const;
/**
 * Levels are held times ten, so 35 is level 3.5. Keep them ascending: nextLevelRange takes the
 * first larger one as the next level.
 */
export const LEVELS = [25, 30, 35, 40, 45] as const;
/**
 * Stands for midnight at the end of the day. Times are compared as texts, and this one still sorts
 * after "23:00" within the same day.
 */
const END_OF_DAY = '23:59';

/** Hours before the start, or the stored close as it is. */
export type SignupMode = 'keep' | (typeof SIGNUP_HOURS)[number];

/**
 * Both ends are in tenths of a level and inclusive; 0 means no limit.
 */
export interface LevelRange {
  levelMin: number;
  levelMax: number;
}

export interface PublishForm extends LevelRange {
  coverImage: string;
  name: string;
  matchDate: string;
  startTime: string;
  endTime: string;
  category: number;
  drawSize: number;
  courtNo: string;
  /** Yuan, as typed. */
  fee: string;
  rulesText: string;
}

export interface TournamentForm extends PublishForm {
  organizerName: string;
  coOrganizerName: string;
  contactPhone: string;
  address: string;
  /**
   * An hour count is measured from the start in this form, so the close moves along when the start
   * is edited.
   */
  signupMode: SignupMode;
}

/**
 * Checks the shape only: "2025-13-40" passes.
 */
const isDate = (date: string) => /^\d{4}-\d\d-\d\d$/.test(date);
const isTime = (time: string) => /^\d\d:\d\d$/.test(time);

/**
 * A malformed date or time gives NaN instead of throwing. Comparisons with NaN are false, which
 * the callers rely on.
 */
export const beijingInstant = (date: string, time: string) =>
  isDate(date) && isTime(time) ? chinaMoment(date, clockMinutes(time)) : NaN;

export const beijingText = chinaDayClock;

export const startOf = ({ matchDate, startTime }: Pick<PublishForm, 'matchDate' | 'startTime'>) =>
  beijingInstant(matchDate, startTime);

/**
 * Only an exact distance counts: for a 19:00 start, a close at 13:00 gives 6, but one at 14:00 is
 * five hours ahead and gives 'keep'. A missing close makes the distance NaN, which also ends as
 * 'keep'.
 */
export function signupModeOf(tournament: WorkTournament): SignupMode {
  const ahead = (startOf(tournament) - Date.parse(tournament.signupTo)) / HOUR_MS;
  return SIGNUP_HOURS.find((hours) => hours === ahead) ?? 'keep';
}

/**
 * With 'keep' the stored close stays put even if the start moves; it is NaN when none was stored.
 */
export const formSignupInstant = (tournament: WorkTournament, form: TournamentForm) =>
  form.signupMode === 'keep' ? Date.parse(tournament.signupTo) : startOf(form) - form.signupMode * HOUR_MS;

/**
 * The fields that may not change once there are entries, in the form's shape. They are the
 * counterpart of EDITABLE_WITH_ENTRIES, so a new field belongs in one of the two.
 */
function frozenFields({
  matchDate,
  startTime,
  endTime,
  category,
  drawSize,
  levelMin,
  levelMax,
  entryFee,
}: WorkTournament) {
  const fee = entryFee > 0 ? centsToPlainInput(entryFee) : '';
  return { matchDate, startTime, endTime, category, drawSize, levelMin, levelMax, fee };
}

/**
 * Serves both as the form's first state and as the baseline that buildTournamentPatch compares
 * with, so an untouched form yields an empty patch.
 */
export function tournamentEditForm(tournament: WorkTournament): TournamentForm {
  const { name, coverImage, courtNo, organizerName, coOrganizerName, contactPhone, address, rulesText } =
    tournament;
  return {
    ...frozenFields(tournament),
    name,
    coverImage,
    courtNo,
    organizerName,
    coOrganizerName,
    contactPhone,
    address,
    rulesText,
    signupMode: signupModeOf(tournament),
  };
}

/**
 * The stored fields are spread last so that they win over edits. This also puts back the start,
 * from which a sign-up close given in hours is counted.
 */
export const lockForm = (tournament: WorkTournament, form: TournamentForm): TournamentForm => ({
  ...form,
  ...frozenFields(tournament),
});

export const levelLabel = (level: number) => (level / 10).toFixed(1);

/**
 * Works out the range after a tap. From no range, 30 gives 30–35; then 40 widens it to 30–40, 35
 * inside it moves the lower end to 35–40, 40 as the upper end shrinks it to 35–35, and 35 clears
 * it. The lower end is tested before the upper one, so tapping a single-level range clears it.
 */
export function nextLevelRange(min: number, max: number, tapped: number): LevelRange {
  // The highest level has no next one and makes a range of itself, 45–45.
  const withNext = { levelMin: tapped, levelMax: LEVELS.find((level) => level > tapped) ?? tapped };
  if (!min || !max) return withNext;
  if (tapped < min) return { levelMin: tapped, levelMax: max };
  if (tapped > max) return { levelMin: min, levelMax: tapped };
  if (tapped === min) return { levelMin: 0, levelMax: 0 };
  return tapped === max ? { levelMin: min, levelMax: min } : withNext;
}

/**
 * Without a limit no level counts as inside, so the first test is needed.
 */
export const isInLevelRange = ({ levelMin, levelMax }: LevelRange, level: number) =>
  levelMin > 0 && levelMin <= level && level <= levelMax;

/**
 * Minutes are dropped, so 19:30 gives 19, but the end of the day counts as 24 and not 23.
 */
const hourOf = (time: string) => (time === END_OF_DAY ? 24 : Math.floor(clockMinutes(time) / 60));
/**
 * Hours past midnight are capped: a 22:00 start plus three hours still ends at 23:59.
 */
const onTheHour = (hour: number) => (hour >= 24 ? END_OF_DAY : `${pad2(hour)}:00`);

const hoursBetween = (first: number, last: number) =>
  Array.from({ length: last - first + 1 }, (_, index) => onTheHour(first + index));

/**
 * Keeps a stored time that is off the hour, such as 19:30, among the choices. Sorting as text is
 * chronological because the times are zero-padded.
 */
const including = (times: string[], time: string) =>
  !time || times.includes(time) ? times : [...times, time].sort();

export const startTimeOptions = (current = '') => including(hoursBetween(7, 22), current);

/**
 * The filter drops a current end that the start has overtaken: start 22:00 with end 21:00 leaves
 * 23:00 and 23:59.
 */
export const endTimeOptions = (start: string, current = '') =>
  including(hoursBetween(hourOf(start) + 1, 24), current).filter((end) => end > start);

export const endTimeLabel = (end: string) => (end === END_OF_DAY ? '24:00' : end);

/**
 * An empty end stays empty, and an end still after the start is kept. Otherwise the end becomes
 * two hours after the start's hour.
 */
export const endTimeAfterStartChange = (start: string, end: string) =>
  !end || end > start ? end : onTheHour(hourOf(start) + 2);

export const lengthInHours = ({ startTime, endTime }: PublishForm) => hourOf(endTime) - hourOf(startTime);

/** A new tournament keeps its length when its start moves. */
export const endKeepingLength = (form: PublishForm, start: string) =>
  onTheHour(hourOf(start) + Math.max(1, lengthInHours(form)));

const feeCents = ({ fee }: PublishForm) => toCents(Number(fee));

/**
 * Returns an empty text when there is no fault. An empty fee passes as 0, while a text that is no
 * number is refused.
 */
function levelOrFeeFault({ levelMin, levelMax, fee }: PublishForm): string {
  if (levelMax > 0 && levelMin > levelMax) return '级别下限不能高于上限';
  return Number.isFinite(Number(fee)) && Number(fee) >= 0 ? '' : '报名费请填写不小于 0 的金额';
}

/**
 * Shared by firstMatchDay and newPublishForm, so the day offered is worked out for the start that
 * the form shows.
 */
const USUAL_START = '19:00';

/** Sign-up closes six hours before the start: a nearer day would open to nobody. */
export const firstMatchDay = (now: number) => nextDayAt(USUAL_START, new Date(now + 6 * HOUR_MS));

export const newPublishForm = (matchDate: string): PublishForm => ({
  coverImage: '',
  name: '',
  matchDate,
  startTime: USUAL_START,
  endTime: '21:00',
  category: SINGLES,
  drawSize: 4,
  levelMin: 0,
  levelMax: 0,
  courtNo: '',
  fee: '',
  rulesText: '',
});

export function validatePublish(form: PublishForm): string {
  if (!form.name.trim()) return '请填写比赛名称';
  return form.matchDate ? levelOrFeeFault(form) : '请选择比赛日期';
}

export type PublishBody = ReturnType<typeof publishBody>;

/**
 * Undefined members drop out of the JSON, so an unset level, court or store is not sent at all.
 * The poster is sent even when empty, and the fee is converted from yuan: "88.8" becomes 8880.
 */
export const publishBody = (form: PublishForm, stadiumId: number | null) => ({
  coverImage: form.coverImage,
  name: form.name.trim(),
  stadiumId: stadiumId ?? undefined,
  matchDate: form.matchDate,
  startTime: form.startTime,
  endTime: form.endTime,
  category: form.category,
  drawSize: form.drawSize,
  levelMin: form.levelMin || undefined,
  levelMax: form.levelMax || undefined,
  courtNo: form.courtNo.trim() || undefined,
  entryFee: feeCents(form),
  rulesText: form.rulesText.trim() || undefined,
});

/**
 * Returns the first fault, or an empty text. Date and start are checked before the sign-up close,
 * which needs a readable start to compare with.
 */
export function validateTournamentEdit(tournament: WorkTournament, form: TournamentForm): string {
  const name = form.name.trim();
  if (!name) return '请填写比赛名称';
  if (name.length > 100) return '比赛名称最多 100 个字';
  if (!isDate(form.matchDate)) return '请选择比赛日期';
  if (!isTime(form.startTime)) return '请选择开始时间';
  if (form.endTime && form.endTime <= form.startTime) return '结束时间要晚于开始时间';
  // A close equal to the start is allowed. When no close is stored the comparison is with NaN and
  // therefore false, so such a tournament can still be saved.
  const closesLate = formSignupInstant(tournament, form) > startOf(form);
  return levelOrFeeFault(form) || (closesLate ? '报名截止时间不能晚于开赛时间，请重新选择报名截止' : '');
}

/**
 * Its keys define PatchKey. The two level ends share one label, which patchLabels then lists once.
 */
const PATCH_LABELS = {
  coverImage: '赛事海报',
  name: '比赛名称',
  matchDate: '比赛日期',
  startTime: '开始时间',
  endTime: '结束时间',
  category: '单打 / 双打',
  drawSize: '签位',
  levelMin: '参赛级别',
  levelMax: '参赛级别',
  entryFee: '报名费',
  courtNo: '场地',
  organizerName: '主办',
  coOrganizerName: '承办',
  contactPhone: '联系电话',
  address: '比赛地址',
  rulesText: '竞赛规程',
  signupTo: '报名截止',
} as const;

type PatchKey = keyof typeof PATCH_LABELS;

export type TournamentPatch = Partial<Record<PatchKey, string | number | null>>;

export const EDITABLE_WITH_ENTRIES: readonly PatchKey[] = [
  'coverImage',
  'name',
  'courtNo',
  'rulesText',
  'organizerName',
  'coOrganizerName',
  'contactPhone',
  'address',
  'signupTo',
];

/** Every field in the form in which it would be sent. */
function asSent(form: TournamentForm, close: number): Required<TournamentPatch> {
  const orNull = (typed: string) => typed.trim() || null;
  // The stored and the edited form both pass through here, so added spaces do not count as a
  // change. A missing close becomes NaN, a number that buildTournamentPatch filters out.
  return {
    coverImage: form.coverImage.trim(),
    name: form.name.trim(),
    matchDate: form.matchDate,
    startTime: form.startTime,
    endTime: form.endTime || null,
    category: form.category,
    drawSize: form.drawSize,
    levelMin: form.levelMin,
    levelMax: form.levelMax,
    entryFee: feeCents(form),
    courtNo: orNull(form.courtNo),
    organizerName: orNull(form.organizerName),
    coOrganizerName: orNull(form.coOrganizerName),
    contactPhone: orNull(form.contactPhone),
    address: orNull(form.address),
    rulesText: orNull(form.rulesText),
    signupTo: Number.isFinite(close) ? new Date(close).toISOString() : NaN,
  };
}

/**
 * Sends just the fields whose value differs from the stored one. When locked, changes to the
 * frozen fields are dropped silently, whatever the form holds.
 */
export function buildTournamentPatch(
  tournament: WorkTournament,
  form: TournamentForm,
  locked: boolean,
): TournamentPatch {
  const stored = asSent(tournamentEditForm(tournament), Date.parse(tournament.signupTo));
  const wanted = Object.entries(asSent(form, formSignupInstant(tournament, form))) as [
    PatchKey,
    string | number | null,
  ][];
  // NaN differs even from itself, so the finite test is needed to keep a missing close out of the
  // patch.
  return Object.fromEntries(
    wanted
      .filter(
        ([key, value]) => value !== stored[key] && (typeof value !== 'number' || Number.isFinite(value)),
      )
      .filter(([key]) => !locked || EDITABLE_WITH_ENTRIES.includes(key)),
  );
}

export const patchLabels = (patch: TournamentPatch) => [
  ...new Set((Object.keys(patch) as PatchKey[]).map((key) => PATCH_LABELS[key])),
];
