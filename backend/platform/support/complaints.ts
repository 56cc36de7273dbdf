// What members tell a store about itself. The store's staff work on these same records.

import { now } from '../../core/clock.ts';
import { fileOf } from '../../core/memberFiles.ts';
import { refuse } from '../../core/refusal.ts';
import { stores } from '../../core/stores.ts';
import { Table } from '../../core/table.ts';

/** Members' codes count these from 1. */
export const COMPLAINT_TARGETS = ['stadium', 'coach', 'advisor', 'company'] as const;

/** A line of a complaint's history: a reply, or, without content, a change of its status. */
export interface ComplaintStep {
  id: number;
  complaintId: number;
  staffId: number;
  action: string;
  content: string;
  images: string[];
  createdAt: number;
}

export interface Complaint {
  id: number;
  memberId: number;
  storeId: number;
  about: (typeof COMPLAINT_TARGETS)[number];
  coachId: number | null;
  advisorId: number | null;
  anonymous: boolean;
  content: string;
  images: string[];
  /** 1 waiting, 2 being followed up, 3 dealt with, 4 set aside */
  status: number;
  createdAt: number;
}

export const complaints = new Table<Complaint>('投诉不存在');

export const complaintsAbout = complaints.index((complaint) => complaint.storeId);

export const complaintSteps = new Table<ComplaintStep>('这条回复不存在或已被删除');

export const stepsOf = complaintSteps.index((step) => step.complaintId);

/** A complaint about an advisor, or about a coach who is not named, is about the one who looks after the member. */
export function fileComplaint(
  complaint: Omit<Complaint, 'id' | 'advisorId' | 'status' | 'createdAt'>,
): Complaint {
  const file = fileOf(complaint.memberId, stores.need(complaint.storeId).businessId);
  if (complaint.content.length < 5) refuse('请填写至少 5 个字的内容');
  return complaints.add({
    ...complaint,
    coachId: complaint.coachId ?? ((complaint.about === 'coach' && file?.coachId) || null),
    advisorId: (complaint.about === 'advisor' && file?.advisorId) || null,
    status: 1,
    createdAt: now(),
  });
}
