// What a course and a class have in common: on the wire, in a request, and in who may change them.

import { MOST_CENTS } from '../../core/money.ts';
import { refuse } from '../../core/refusal.ts';
import type { Input } from '../../http/Input.ts';
import { hasRight, requireStaff, type Acting } from '../../http/rights.ts';
import type { Call } from '../../http/subject.ts';
import type { Course } from '../../platform/course/records.ts';

const TERMS = [
  'name',
  'price',
  'trialPrice',
  'places',
  'minPlaces',
  'confirmMinutes',
  'unitsPerSeat',
  'unitsPerCoach',
  'takesWaitlist',
  'hidden',
] as const;

export type Terms = Pick<Course, (typeof TERMS)[number]>;

/** What a class takes from its course, and a lesson from its class. */
export const termsOf = (source: Terms) => Object.fromEntries(TERMS.map((key) => [key, source[key]])) as Terms;

export const STATUS_CODE = { active: 1, stopped: 2, deleted: -1 } as const;

export const termsToWire = (terms: Terms) => ({
  name: terms.name,
  price: terms.price,
  experiencePrice: terms.trialPrice,
  minUseCount: terms.minPlaces,
  confirmTime: terms.confirmMinutes,
  consumeCount: terms.unitsPerSeat.toFixed(2),
  coachCount: terms.unitsPerCoach.toFixed(2),
  isAlternate: terms.takesWaitlist,
  isHide: terms.hidden,
  discountId: null,
  memberTag: null,
  integralRuleId: null,
});

export function readTerms(input: Input, placesField: string): Terms {
  const name = input.text('name').trim() || refuse('请填写名称');
  const numbers = {
    price: input.int('price', -1),
    trialPrice: input.int('experiencePrice'),
    places: input.int(placesField),
    minPlaces: input.int('minUseCount'),
    confirmMinutes: input.int('confirmTime'),
    unitsPerSeat: input.number('consumeCount', -1),
    unitsPerCoach: input.number('coachCount', -1),
  };
  if (name.length > 100) refuse('名称不能超过 100 个字');
  const isOff = Object.values(numbers).some((value) => value < 0 || value > MOST_CENTS);
  if (isOff) refuse('价格、课时或人数不正确');
  if (numbers.places < 1) refuse('人数必须大于 0');
  if (numbers.minPlaces > numbers.places) refuse('最小开课人数不能超过总人数');
  return { name, ...numbers, takesWaitlist: input.flag('isAlternate'), hidden: input.flag('isHide') };
}

export const readState = (input: Input) =>
  input.int('status') === STATUS_CODE.stopped ? 'stopped' : 'active';

/** No API code grants these rights: of the default roles, only managers have them. */
export function requireCatalogRight(call: Call, key: string): Acting {
  const acting = requireStaff(call);
  const byRole = acting.role === 'manager' && !acting.template;
  return byRole || hasRight(acting, key) ? acting : refuse('没有操作权限', 403);
}
