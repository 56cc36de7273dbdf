/*
 * Turns the choices of a coach request form into the body that is sent and into a one-line
 * summary. For level, budget, age and height the form holds a row's position in an option table,
 * and `coachWishes` looks up the bounds at that position. `coachMatchBody` builds on those wishes
 * and adds the time, the place and the city. It accepts a form without a place, so
 * `validateCoachMatch` has to be asked first.
 */
import { coachWishFields } from '@/lib/coach/api';
import type { CoachMatchRequest, CoachSearchQuery } from '@/lib/coach/types';
import { districtToCityCode } from '@/lib/location/cities';
import type { PostLocation } from '@/lib/location/types';

import { optionsOf, type AIChoiceOption } from './options';

const TENNIS = 1;

/** Its value is its position in the table. A side without a bound has none. */
interface RangeOption extends AIChoiceOption<number> {
  min?: number;
  max?: number;
}

/**
 * The row 不限 goes in front, so position 0 has no bounds in any table built here. Values follow the
 * order of the rows: moving or inserting one changes what a number already held in a form means.
 */
const ranges = (...rows: Omit<RangeOption, 'value'>[]): RangeOption[] =>
  [{ label: '不限' }, ...rows].map((row, value) => ({ ...row, value }));

/**
 * The label doubles as the value, so rewording a tag also changes what the request carries.
 */
const tags = (...labels: string[]) => labels.map((label) => ({ label, value: label }));

export const COACH_SORT_OPTIONS = optionsOf({
  综合: 'default',
  评分: 'rating',
  距离: 'distance',
  价格: 'price',
});

/** In tenths of a point. */
export const NTRP_OPTIONS = ranges(
  { label: '3.0 以下', max: 29 },
  { label: '3.0 - 4.0', min: 30, max: 40 },
  { label: '4.0 - 5.0', min: 40, max: 50 },
  { label: '5.0 以上', min: 50 },
);

/**
 * Bounds are in hundredths of a yuan: 20_000 is ¥200.
 */
export const COACH_BUDGET_OPTIONS = ranges(
  { label: '¥200 以下', max: 20_000 },
  { label: '¥200-400', min: 20_000, max: 40_000 },
  { label: '¥400-600', min: 40_000, max: 60_000 },
  { label: '¥600 以上', min: 60_000 },
);

export const COACH_AGE_OPTIONS = ranges(
  { label: '25 岁以下', max: 25 },
  { label: '25-35 岁', min: 25, max: 35 },
  { label: '35-45 岁', min: 35, max: 45 },
  { label: '45 岁以上', min: 45 },
);

export const COACH_HEIGHT_OPTIONS = ranges(
  { label: '165cm 以下', max: 165 },
  { label: '165-175cm', min: 165, max: 175 },
  { label: '175-185cm', min: 175, max: 185 },
  { label: '185cm 以上', min: 185 },
);

/**
 * Unlike the range tables, these values are passed on as they are, not used as positions.
 */
export const COACH_GENDER_OPTIONS = optionsOf({ 不限: 0, 男: 1, 女: 2 });

export const RADIUS_KM_OPTIONS = [3, 5, 10, 20, 50, 100].map((km) => ({ label: `${km}km`, value: km }));

// prettier-ignore
export const TECHNIQUE_TAGS = tags(
  '正手', '反手', '发球', '截击', '挑高球', '高压球', '步伐', '体能', '战术', '心理',
  '双打', '青少年培训', '成人入门', '应赛备战', '视频纠错',
);

// prettier-ignore
export const TEACHING_STYLE_TAGS = tags(
  '耐心细致', '严格高效', '善于鼓励', '技术分析', '趣味教学', '基础扎实', '应赛导向', '陪练对抗',
);

export interface CoachMatchForm {
  place: PostLocation | null;
  radiusKm: number;
  ntrp: number;
  budget: number;
  gender: number;
  age: number;
  height: number;
  focus: string[];
  styles: string[];
  message: string;
}

/**
 * Each 0 among the range fields picks the row 不限.
 */
export const NEW_COACH_FORM: CoachMatchForm = {
  place: null,
  radiusKm: 10,
  ntrp: 0,
  budget: 0,
  gender: 0,
  age: 0,
  height: 0,
  focus: [],
  styles: [],
  message: '',
};

/**
 * Gives the message to show, or null when the form may go. A name of blanks counts as no place.
 */
export const validateCoachMatch = ({ place }: CoachMatchForm) =>
  place?.name.trim() ? null : '请先选择上课场地（教练约到哪里）';

/**
 * A missing bound comes out as undefined: `ntrp` 1 gives a maximum of 29 and no minimum. A
 * position outside its table gives neither.
 */
export const coachWishes = (form: CoachMatchForm): CoachSearchQuery => ({
  ntrpMin: NTRP_OPTIONS[form.ntrp]?.min,
  ntrpMax: NTRP_OPTIONS[form.ntrp]?.max,
  priceMin: COACH_BUDGET_OPTIONS[form.budget]?.min,
  priceMax: COACH_BUDGET_OPTIONS[form.budget]?.max,
  ageMin: COACH_AGE_OPTIONS[form.age]?.min,
  ageMax: COACH_AGE_OPTIONS[form.age]?.max,
  heightMin: COACH_HEIGHT_OPTIONS[form.height]?.min,
  heightMax: COACH_HEIGHT_OPTIONS[form.height]?.max,
  gender: form.gender,
  tags: form.focus,
  teachingStyles: form.styles,
});

/**
 * Hours become minutes of the day, so 18 to 20 is sent as 1080 to 1200. An empty message becomes
 * undefined, and the member's own city stands in when the place yields no city code.
 */
export const coachMatchBody = (
  form: CoachMatchForm,
  { date, startHour, endHour }: { date: string; startHour: number; endHour: number },
  ownCityCode: string,
): CoachMatchRequest => ({
  sport_type_id: TENNIS,
  date,
  start_min: startHour * 60,
  end_min: endHour * 60,
  radius_km: form.radiusKm,
  ...coachWishFields(coachWishes(form)),
  student_message: form.message || undefined,
  place_name: form.place?.name,
  place_lat: form.place?.lat,
  place_lon: form.place?.lon,
  // A place that was searched for carries its district's code.
  city_code: districtToCityCode(form.place?.cityCode ?? '') || ownCityCode,
});

/**
 * Position 0 gets wording of its own, since a bare 不限 would not tell which field it belongs to.
 */
export const coachMatchSummary = ({ place, ntrp, budget }: CoachMatchForm) =>
  [
    place?.name || '未选场地',
    ntrp ? NTRP_OPTIONS[ntrp]?.label : '全水平',
    budget ? COACH_BUDGET_OPTIONS[budget]?.label : '不限预算',
  ].join(' · ');
