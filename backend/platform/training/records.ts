// What a coach writes for a member after a lesson.

import { now } from '../../core/clock.ts';
import { notifyMember } from '../../core/memberNotices.ts';
import { refuse } from '../../core/refusal.ts';
import { staffMembers } from '../../core/staff.ts';
import { Table } from '../../core/table.ts';
import type { Lesson } from '../course/records.ts';
import type { Enrollment } from '../signup/records.ts';

export interface FollowUp {
  id: number;
  seat: Enrollment<Lesson>;
  /** A staff id. */
  coachId: number;
  writtenAt: number;
}

export interface Note {
  content: string;
  images: string[];
}

export interface Feedback extends FollowUp, Note {
  reply: Note | null;
}

export interface GrowthField {
  key: string;
  label: string;
  type: 'textarea' | 'rating' | 'radar' | 'image';
  dimensions?: { key: string; label: string; max: number }[];
}

export interface GrowthTemplate {
  id: number;
  businessId: number;
  name: string;
  fields: GrowthField[];
}

export interface GrowthRecord extends FollowUp {
  template: GrowthTemplate;
  /** By the key of their field: a text, stars, pictures, or a score for each dimension. */
  values: Record<string, string | number | string[] | Record<string, number>>;
  readAt: number | null;
}

export const feedbacks = new Table<Feedback>('反馈不存在');
export const growthTemplates = new Table<GrowthTemplate>('模板不存在');
export const growthRecords = new Table<GrowthRecord>('记录不存在');

function followUpOn(seat: Enrollment<Lesson>): Omit<FollowUp, 'id'> {
  if (seat.state !== 'enrolled') refuse('该学员未报名本节课');
  if (now() < seat.session.startsAt) refuse('课程尚未开始');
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

export function recordGrowth(
  seat: Enrollment<Lesson>,
  template: GrowthTemplate,
  values: GrowthRecord['values'],
): GrowthRecord {
  const record = growthRecords.add({ ...followUpOn(seat), template, values, readAt: null });
  tell(record, '成长档案', '/training/growth-detail');
  return record;
}
