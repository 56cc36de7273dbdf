import { parseLessonInfo, parseReviewScores } from '@/lib/course/orderParse';
import { clamp } from '@/lib/format/number';
import { isRecord, num, record, records, text, texts, type Raw } from '@/lib/read/fields';

import type {
  CoachFeedback,
  GrowthRecordField,
  MemberGrowthRecord,
  RadarScore,
  TrainingStore,
} from './types';

export const GROWTH_FIELD_LABEL = new Map([
  ['Content', '整体表现'],
  ['Summary', '训练总结'],
  ['NextGoal', '下次目标'],
  ['Photos', '训练照片'],
  ['Ability', '能力评估'],
]);

const PICTURE_TYPES = ['image', 'media', 'file'];
const NOTHING = '—';

const labelOf = (key: string) => GROWTH_FIELD_LABEL.get(key) ?? key;
const keyOf = (entry: Raw) => text(entry.field_key ?? entry.fieldKey);
const firstList = (...values: unknown[]) => records(values.find(Array.isArray));

/** What a text holds as JSON; any other value, and a text that does not parse, as it is. */
function decoded(value: unknown): unknown {
  if (typeof value !== 'string') return value;
  try {
    return JSON.parse(value);
  } catch {
    return value;
  }
}

export function fieldImages(value: unknown): string[] {
  const items = text(value).trim().startsWith('[') ? decoded(value) : value;
  const links = [items].flat().map((item) => text(item).trim());
  return [...new Set(links.filter((link) => /^(https?:\/\/|data:image\/)/.test(link)))];
}

export function parseRadar(definition: Raw, value: unknown): RadarScore[] {
  const scores = record(decoded(value));
  const ofScores = Object.keys(scores).map((key) => ({ key }));
  return firstList(definition.radar_dimensions, definition.radarDimensions, ofScores).map((raw, index) => {
    const key = text(raw.dimension_key ?? raw.dimensionKey ?? raw.key, `dimension${index + 1}`);
    const max = Math.max(1, num(raw.max_score ?? raw.maxScore ?? raw.max) || 100);
    return {
      key,
      label: text(raw.dimension_label ?? raw.dimensionLabel ?? raw.name, labelOf(key)),
      score: clamp(num(scores[key]), 0, max),
      max,
    };
  });
}

function displayText(value: unknown): string {
  if (Array.isArray(value)) return value.join('、') || NOTHING;
  return isRecord(value) ? NOTHING : String(value ?? '') || NOTHING;
}

function parseField(definition: Raw, value: unknown): GrowthRecordField {
  const key = keyOf(definition);
  const type = text(definition.field_type ?? definition.fieldType, 'textarea').toLowerCase();
  return {
    key,
    label: text(definition.field_label ?? definition.fieldLabel, labelOf(key)),
    type,
    text: displayText(value),
    rating: num(value),
    images: PICTURE_TYPES.includes(type) ? fieldImages(value) : [],
    radar: type === 'radar' ? parseRadar(definition, value) : [],
  };
}

const guessDefinition = (key: string): Raw => ({
  field_key: key,
  field_type: /photo|image|img/i.test(key) ? 'image' : 'textarea',
});

function parseFields(raw: Raw): GrowthRecordField[] {
  const body = firstList(raw.body_data, raw.bodyData, raw.body);
  const values = new Map(body.map((entry) => [keyOf(entry), entry.field_value ?? entry.fieldValue]));
  const template = record(raw.growth_tpl ?? raw.growthTpl);
  const defined = firstList(template.fields, template.field, raw.template_fields, raw.templateFields);
  return (defined.length > 0 ? defined : [...values.keys()].map(guessDefinition))
    .filter(keyOf)
    .map((definition) => parseField(definition, values.get(keyOf(definition))));
}

function parseTaught(raw: Raw, schedule: Raw, coach: Raw, store: TrainingStore) {
  const { name, date, times } = parseLessonInfo(schedule);
  return {
    stadiumId: num(raw.stadium_id, store.stadiumId),
    courseName: name,
    date,
    times,
    coachName: text(coach.user_name),
    coachAvatar: text(coach.user_avatar),
    images: texts(raw.imgs),
  };
}

export function parseGrowth(raw: Raw, store: TrainingStore): MemberGrowthRecord {
  const schedule = record(raw.schedule ?? raw.schedule_info);
  const { review } = raw;
  return {
    ...parseTaught(raw, schedule, record(raw.coach), store),
    recordId: num(raw.record_id ?? raw.growth_record_id),
    stadiumName: text(raw.stadium_name, store.stadiumName),
    spaceName: text(schedule.space_name),
    review: isRecord(review) ? { ...parseReviewScores(review), content: text(review.content) } : null,
    fields: parseFields(raw),
  };
}

export function parseFeedback(raw: Raw, store: TrainingStore): CoachFeedback {
  const schedule = record(raw.schedule_info ?? raw.schedule);
  return {
    ...parseTaught(raw, schedule, record(raw.coach ?? records(schedule.coachs)[0]), store),
    feedbackId: num(raw.feedback_detail_id ?? raw.id),
    stadiumName: store.stadiumName,
    content: text(raw.content),
    contentTime: text(raw.content_time ?? raw.created_at),
    replyContent: text(raw.reply ?? raw.reply_content),
    replyImages: texts(raw.reply_imgs),
  };
}
