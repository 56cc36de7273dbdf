/*
 * Turns raw records into the shapes that the class and course code works with. The main types are
 * derived from what the parsers return, so a field added to a parser appears in its type without a
 * second declaration. Classes and courses both spread `parseTerms`, which is what lets one form
 * read either of them. Days are cut to plain date texts, so later code can compare them as they
 * are.
 */
import { isRecord, list, num, numberOrNull, numbers, text, texts, type Raw } from '@/lib/read/fields';

export type FixedClass = ReturnType<typeof normalizeClassRow>;
export type CatalogCourse = ReturnType<typeof normalizeCourseRow>;
export type ClassTask = ReturnType<typeof parseClassTask>;
export type TaskOrderResult = ReturnType<typeof parseOrderResult>;
export type ClassSubscription = ReturnType<typeof parseSubscription>;

/**
 * A place has an id, a name or both; `normalizeClassSpaces` drops one that has neither.
 */
export interface ClassSpace {
  /** 0 for a place that was typed, which holds no court. */
  spaceId: number;
  spaceName: string;
}

export interface ClassMemberCard {
  memberId: number;
  cardId: number;
}

/**
 * Keeps whole numbers above zero: `[3, 0, -1, 2.5]` gives `[3]`.
 */
export const idArray = (value: unknown) => numbers(value).filter((id) => Number.isInteger(id) && id > 0);

/** Null when no places were ever set. */
export function normalizeClassSpaces(value: unknown): ClassSpace[] | null {
  // The loose `==` catches undefined as well. An empty array gets past this line and comes out as
  // an empty list, so "never set" and "set to nothing" stay apart.
  if (value == null) return null;
  // Both spellings of the keys are read, the camel-case one first. A negative id becomes 0, so
  // that place survives only by its name: `{ space_id: -5, space_name: ' A ' }` gives `{ spaceId:
  // 0, spaceName: 'A' }`.
  return list(value)
    .filter(isRecord)
    .map((space) => ({
      spaceId: Math.max(0, num(space.spaceId ?? space.space_id)),
      spaceName: text(space.spaceName ?? space.space_name).trim(),
    }))
    .filter(({ spaceId, spaceName }) => spaceId > 0 || spaceName !== '');
}

/** "1.50" reads "1.5"; empty when there is no number. */
export const unitsText = (value: unknown) => String(numberOrNull(value) ?? '');

/**
 * Keeps the date as written, with no time zone applied: '2025-03-03T08:00:00' becomes
 * '2025-03-03'. The comparisons with `today` in the task code rely on this form.
 */
const day = (value: unknown) => text(value).slice(0, 10);

/** What a class takes over from its course. */
const parseTerms = (raw: Raw) => ({
  name: text(raw.name),
  minUseCount: num(raw.minUseCount),
  confirmTime: num(raw.confirmTime),
  consumeCount: unitsText(raw.consumeCount),
  coachCount: unitsText(raw.coachCount),
  price: num(raw.price),
  experiencePrice: num(raw.experiencePrice),
  isHide: Boolean(raw.isHide),
  isAlternate: Boolean(raw.isAlternate),
  discountId: numberOrNull(raw.discountId),
  /** Not used by the app, but sent back unchanged. */
  memberTag: (raw.memberTag ?? null) as unknown,
  integralRuleId: numberOrNull(raw.integralRuleId),
});

/**
 * `spaceInfo` and `totalNumber` may be null, so a reader has to keep "not set" apart from an empty
 * list or 0.
 */
export const normalizeClassRow = (raw: Raw) => ({
  ...parseTerms(raw),
  id: num(raw.id),
  stadiumId: num(raw.stadiumId),
  courseId: num(raw.courseId),
  spaceInfo: normalizeClassSpaces(raw.spaceInfo),
  startDate: day(raw.startDate),
  endDate: day(raw.endDate),
  /** Read the two through `classWeeks`. */
  weeks: numbers(raw.weeks),
  week: num(raw.week),
  startMin: num(raw.startMin),
  endMin: num(raw.endMin),
  totalNumber: numberOrNull(raw.totalNumber),
  beforeTime: num(raw.beforeTime),
  coachIds: numbers(raw.coachIds),
  memberCards: list(raw.memberCards)
    .filter(isRecord)
    .map((student): ClassMemberCard => ({ memberId: num(student.memberId), cardId: num(student.cardId) })),
  openMode: num(raw.openMode),
  classLabel: text(raw.classLabel),
  status: num(raw.status),
});

export function normalizeCourseRow(raw: Raw) {
  // Held in a variable because its length decides the source: the single `image` is looked at only
  // when this list is empty.
  const images = texts(raw.images);
  return {
    ...parseTerms(raw),
    id: num(raw.id),
    sequence: num(raw.sequence),
    stadiumIds: idArray(raw.stadiumIds),
    regionId: numberOrNull(raw.regionId),
    projectTypeId: numberOrNull(raw.projectTypeId),
    courseCount: num(raw.courseCount),
    courseMinute: num(raw.courseMinute),
    isPrivate: Boolean(raw.isPrivate),
    content: text(raw.content),
    detail: text(raw.detail),
    status: num(raw.status),
    // Older courses have a single picture.
    images: images.length > 0 ? images : texts([raw.image]),
  };
}

/**
 * `startMin` and `endMin` can be null here, unlike those of a class row, so code that prints the
 * hours of a task must allow for it, as `slotText` does.
 */
export const parseClassTask = (raw: Raw) => ({
  id: num(raw.id),
  classId: num(raw.classId),
  className: text(raw.className),
  classStatus: num(raw.classStatus),
  stadiumId: num(raw.stadiumId),
  scheduleDate: day(raw.scheduleDate),
  startMin: numberOrNull(raw.startMin),
  endMin: numberOrNull(raw.endMin),
  openMode: num(raw.openMode),
  status: num(raw.status),
  /** 0 until the day has a plan. */
  scheduleId: num(raw.scheduleId),
  noticeInfo: text(raw.noticeInfo),
});

/**
 * The counts and `errors` are independent: an order can enrol some students, leave others pending
 * and refuse the rest, and the texts built from it show all of these together.
 */
export const parseOrderResult = (raw: Raw) => ({
  enrolled: num(raw.enrolled),
  pendingConfirm: num(raw.pendingConfirm),
  pendingPayment: num(raw.pendingPayment),
  /** One for each student who was left out. */
  errors: texts(raw.errors),
});

/**
 * Carries names and a phone beside the ids, where `ClassMemberCard` has ids alone. The trainee's
 * name is kept apart from the member's.
 */
export const parseSubscription = (raw: Raw) => ({
  id: num(raw.id),
  classId: num(raw.classId),
  memberId: num(raw.memberId),
  cardId: num(raw.cardId),
  traineeName: text(raw.traineeName),
  memberName: text(raw.memberName),
  memberNickname: text(raw.memberNickname),
  memberPhone: text(raw.memberPhone),
  cardName: text(raw.cardName),
  enrollMode: num(raw.enrollMode),
});
