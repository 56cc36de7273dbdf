/*
 * Turns feedback and growth records into the shapes the app reads. Both start from the same lesson
 * and coach block. A growth record then splits into two parallel lists, the template's fields and
 * their values, from which blank fields are gone.
 */
import { dateTimeText } from '../../core/clock.ts';
import { staffMembers } from '../../core/staff.ts';
import { reviewOf, reviewToWire } from '../course/reviews.ts';
import { lessonInfoToWire } from '../course/wire.ts';
import { isBlank, type Feedback, type FollowUp, type GrowthField, type GrowthRecord } from './records.ts';

function followUpToWire({ seat, coachId }: FollowUp) {
  const { name, avatar } = staffMembers.need(coachId);
  const lesson = lessonInfoToWire(seat.session);
  return {
    stadium_id: lesson.stadium_id,
    stadium_name: lesson.stadium_name,
    schedule_info: lesson,
    coach: { user_name: name, user_avatar: avatar },
  };
}

/**
 * Without a reply both reply fields are undefined and so drop out of the JSON; an empty picture
 * list stays as an empty array.
 */
export const feedbackToWire = (feedback: Feedback) => ({
  ...followUpToWire(feedback),
  feedback_detail_id: feedback.id,
  content: feedback.content,
  content_time: dateTimeText(feedback.writtenAt).slice(0, 16),
  imgs: feedback.images,
  reply: feedback.reply?.content,
  reply_imgs: feedback.reply?.images,
});

/** A dimension that the coach left open would read as a score of nought. */
const fieldToWire = ({ key, label, type, dimensions }: GrowthField, { values }: GrowthRecord) => ({
  field_key: key,
  field_label: label,
  field_type: type,
  radar_dimensions: dimensions
    ?.filter((dimension) => dimension.key in Object(values[key]))
    .map((dimension) => ({
      dimension_key: dimension.key,
      dimension_label: dimension.label,
      max_score: dimension.max,
    })),
});

// The app shows only absolute links in a field, and those stand inside JSON text.
function valueToWire({ key, type }: GrowthField, { values }: GrowthRecord, origin: string) {
  const value = values[key];
  if (type === 'image' && Array.isArray(value)) {
    // A path such as `/a/b.jpg` is resolved against the origin, while a link that is already
    // absolute keeps its own host.
    return JSON.stringify(value.map((link) => new URL(link, origin).href));
  }
  // Scores by dimension leave as JSON text, as pictures do. Other kinds keep their type: a rating
  // of 3 stays the number 3.
  return type === 'radar' ? JSON.stringify(value) : value;
}

/**
 * `origin` is needed only for picture links; the caller passes that of the current call.
 */
export function growthToWire(record: GrowthRecord, origin: string) {
  const review = reviewOf(record.seat);
  // Both lists below are made from this one, so each field has its value at the same position. A
  // missing value, blank text or an empty list counts as blank, but the number 0 does not and is
  // kept.
  const filled = record.template.fields.filter(({ key }) => !isBlank(record.values[key]));
  return {
    ...followUpToWire(record),
    record_id: record.id,
    growth_tpl: { fields: filled.map((field) => fieldToWire(field, record)) },
    body_data: filled.map((field) => ({
      field_key: field.key,
      field_value: valueToWire(field, record, origin),
    })),
    review: review && reviewToWire(review),
  };
}
