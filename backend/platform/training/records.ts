// What a coach writes for a member after a lesson.

import { now } from '../../core/clock.ts';
import { notifyMember } from '../../core/memberNotices.ts';
import { refuse } from '../../core/refusal.ts';
import { staffMembers } from '../../core/staff.ts';
import { stores } from '../../core/stores.ts';
import { Table } from '../../core/table.ts';
import type { Lesson } from '../course/records.ts';
import { enrolledIn } from '../signup/places.ts';
import type { Enrollment } from '../signup/records.ts';

export interface FollowUp {
  id: number;
  seat: Enrollment<Lesson>;
  /** A staff id. */
  coachId: number;
  writtenAt: number;
}

interface Note {
  content: string;
  images: string[];
}

export interface Feedback extends FollowUp, Note {
  reply: Note | null;
}

export interface GrowthField {
  key: string;
  label: string;
  type: 'text' | 'textarea' | 'number' | 'date' | 'rating' | 'select' | 'multiselect' | 'radar' | 'image';
  required?: boolean;
  help?: string;
  placeholder?: string;
  options?: string[];
  dimensions?: { key: string; label: string; max: number }[];
  /** Which of a coach's notes belong in a text field. */
  topic?: 'lesson' | 'attitude' | 'progress' | 'next';
}

export interface GrowthTemplate {
  id: number;
  businessId: number;
  name: string;
  /** None for the one that serves every other course. */
  courseIds: number[];
  withAi: boolean;
  fields: GrowthField[];
}

export type GrowthValue = string | number | string[] | Record<string, number>;

/** A "teaching feedback" to staff, one for each seat. The member sees it while it is published. */
export interface GrowthRecord extends FollowUp {
  template: GrowthTemplate;
  state: 'draft' | 'submitted' | 'published' | 'returned';
  /** By the key of their field: a text, stars, choices, pictures, or a score for each dimension. */
  values: Record<string, GrowthValue>;
  readAt: number | null;
}

export const feedbacks = new Table<Feedback>('反馈不存在');
export const growthTemplates = new Table<GrowthTemplate>('模板不存在');
export const growthRecords = new Table<GrowthRecord>('记录不存在');

const growthOfSeat = growthRecords.index(({ seat }) => seat.id);

export const growthOf = (seat: Enrollment): GrowthRecord | undefined => growthOfSeat(seat.id)[0];

export const isBlank = (value: GrowthValue = '') =>
  typeof value === 'object' ? Object.keys(value).length === 0 : String(value).trim() === '';

function followUpOn(seat: Enrollment<Lesson>): Omit<FollowUp, 'id'> {
  if (seat.state !== 'enrolled') refuse('该学员未报名本节课');
  if (!seat.rollCall && now() < seat.session.startsAt) refuse('课程尚未开始');
  return { seat, coachId: seat.session.coachIds[0] ?? refuse('本节课还没有教练'), writtenAt: now() };
}

function tell({ id, seat, coachId }: FollowUp, what: string, screen: string): void {
  notifyMember(seat.memberId, {
    title: `收到新的${what}`,
    content: `${staffMembers.need(coachId).name}教练为你的「${seat.session.name}」写下了${what}。`,
    link: `${screen}?id=${id}&sid=${seat.session.storeId}`,
  });
}

export function writeFeedback(seat: Enrollment<Lesson>, note: Note & { coachId?: number }): Feedback {
  const feedback = feedbacks.add({ ...followUpOn(seat), ...note, reply: null });
  tell(feedback, '课程反馈', '/training/feedback-detail');
  return feedback;
}

function templateOf({ course, storeId }: Lesson): GrowthTemplate | undefined {
  const own = growthTemplates.where(({ businessId }) => businessId === stores.need(storeId).businessId);
  return (
    own.find(({ courseIds }) => courseIds.includes(course.id)) ??
    own.find(({ courseIds }) => courseIds.length === 0)
  );
}

/** An empty draft, by the lesson's first coach unless another of them writes it. */
export function openGrowth(seat: Enrollment<Lesson>, writerId = 0): GrowthRecord {
  if (growthOf(seat)) refuse('该学员本节课已有教学反馈', 409);
  const followUp = followUpOn(seat);
  if (seat.rollCall && seat.rollCall.answer !== 'present') refuse('该学员本节课未到课');
  return growthRecords.add({
    ...followUp,
    ...(seat.session.coachIds.includes(writerId) && { coachId: writerId }),
    template: templateOf(seat.session) ?? refuse('请先配置教学反馈模板'),
    state: 'draft',
    values: {},
    readAt: null,
  });
}

export const isUntouched = ({ state, values }: GrowthRecord) =>
  state === 'draft' && Object.keys(values).length === 0;

/** After a lesson, for everyone who came and is not on trial. Removes the empty drafts of those who did not come. */
export function openGrowthsOf(lesson: Lesson, writerId: number): void {
  if (!templateOf(lesson) || lesson.coachIds.length === 0) return;
  for (const seat of enrolledIn(lesson) as Enrollment<Lesson>[]) {
    const record = growthOf(seat);
    const came = seat.rollCall?.answer === 'present';
    if (came && !seat.trial && !record) openGrowth(seat, writerId);
    if (!came && record && isUntouched(record)) growthRecords.remove(record.id);
  }
}

export function publishGrowth(record: GrowthRecord): void {
  growthRecords.update(record, { state: 'published', readAt: null });
  tell(record, '成长档案', '/training/growth-detail');
}
