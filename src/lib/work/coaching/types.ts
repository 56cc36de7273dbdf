/*
 * Turns raw replies about growth feedback and lesson reviews into objects with every field
 * present, so that the rules and screens need few checks. The types are derived from the parsers,
 * so a field is added or changed in one place. A growth record contains its template fields and,
 * apart from them, the values by field key. A review includes its author's fields, which is why it
 * can be passed wherever an `Author` is expected.
 */
import { num, numberOrNull, records, strictFlag, text, texts, type Raw } from '@/lib/read/fields';

/**
 * These codes are both read from a record's `status` and sent when it changes.
 */
export const GROWTH = { draft: 1, submitted: 2, published: 3, returned: 4 } as const;

/** By the key of their field. What a value looks like depends on the field's type. */
export type GrowthValues = Record<string, unknown>;

/**
 * The values are kept as they come, without conversion. If a key occurs twice, the later entry
 * wins.
 */
export const parseGrowthValues = (body: unknown): GrowthValues =>
  Object.fromEntries(records(body).map((entry) => [text(entry.fieldKey), entry.fieldValue]));

/** Each step of a scale is drawn. */
const MOST_STEPS = 100;

/**
 * Both limits are capped, so a maximum of 250 becomes 100. For a radar dimension `||` also
 * replaces 0, so a missing or zero maximum gives a scale of 5.
 */
const parseField = (raw: Raw) => ({
  fieldKey: text(raw.fieldKey),
  fieldLabel: text(raw.fieldLabel),
  fieldType: text(raw.fieldType),
  required: !!raw.required,
  helpText: text(raw.helpText),
  placeholder: text(raw.placeholder),
  maxValue: Math.min(num(raw.maxValue, 5), MOST_STEPS),
  options: texts(raw.options),
  radarDimensions: records(raw.radarDimensions).map(({ key, name, max }) => ({
    key: text(key),
    name: text(name),
    max: Math.min(num(max) || 5, MOST_STEPS),
  })),
});

export type GrowthTemplateField = ReturnType<typeof parseField>;

/**
 * A missing start or end stays null, because 0 would read as midnight.
 */
export const parseGrowthRecord = (raw: Raw) => ({
  id: num(raw.id),
  status: num(raw.status),
  traineeName: text(raw.traineeName),
  memberName: text(raw.memberName),
  memberPhoneMasked: text(raw.memberPhoneMasked),
  templateName: text(raw.templateName),
  growthTplId: num(raw.growthTplId),
  templateEnableAi: !!raw.templateEnableAi,
  templateFields: records(raw.templateFields).map(parseField),
  values: parseGrowthValues(raw.body),
  scheduleId: num(raw.scheduleId),
  scheduleName: text(raw.scheduleName),
  scheduleDate: text(raw.scheduleDate),
  scheduleStartMin: numberOrNull(raw.scheduleStartMin),
  scheduleEndMin: numberOrNull(raw.scheduleEndMin),
  memberStatus: num(raw.memberStatus),
});

export type GrowthRecord = ReturnType<typeof parseGrowthRecord>;

export const parsePendingItem = (raw: Raw) => ({
  enrollmentId: num(raw.enrollmentId),
  traineeName: text(raw.traineeName),
  memberName: text(raw.memberName),
  memberPhone: text(raw.memberPhone),
  scheduleId: num(raw.scheduleId),
  scheduleName: text(raw.scheduleName),
  startMin: numberOrNull(raw.startMin),
  endMin: numberOrNull(raw.endMin),
  hasDraft: !!raw.hasDraft,
});

export type GrowthPendingItem = ReturnType<typeof parsePendingItem>;

/** Who wrote a review or a complaint. */
export const parseAuthor = (raw: Raw) => ({
  memberId: num(raw.memberId),
  memberName: text(raw.memberName),
  memberPhone: text(raw.memberPhone),
  memberPhoneFull: strictFlag(raw.memberPhoneFull),
  anonymous: !!raw.anonymous,
});

export type Author = ReturnType<typeof parseAuthor>;

/**
 * `??` falls back to `rating` only when the overall mark is missing; a mark of 0 stays 0. A
 * missing `status` is read as 1, which leaves the review open to replies, whereas a missing
 * `handleStatus` is not given that default.
 */
export const parseLessonReview = (raw: Raw) => ({
  ...parseAuthor(raw),
  id: num(raw.id),
  scheduleId: num(raw.scheduleId),
  scheduleName: text(raw.scheduleName),
  scheduleDate: text(raw.scheduleDate),
  stadiumName: text(raw.stadiumName),
  coachName: text(raw.coachName),
  content: text(raw.content),
  /** The member's follow-up. */
  reContent: text(raw.reContent),
  imgs: texts(raw.imgs),
  collectivitySatisfaction: num(raw.collectivitySatisfaction ?? raw.rating),
  serviceSatisfaction: num(raw.serviceSatisfaction),
  lessonSatisfaction: num(raw.lessonSatisfaction),
  reply: text(raw.reply),
  replyTime: text(raw.replyTime),
  handleStatus: num(raw.handleStatus),
  /** Only 1 is open to replies. */
  status: num(raw.status, 1),
  createdAt: text(raw.createdAt),
});

export type LessonReview = ReturnType<typeof parseLessonReview>;
