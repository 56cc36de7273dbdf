// What members tell a store about itself. The store's staff work on these same records.

import { now } from '../../core/clock.ts';
import { refuse } from '../../core/refusal.ts';
import { stores } from '../../core/stores.ts';
import { Table } from '../../core/table.ts';

/** Members' codes count these from 1. */
export const COMPLAINT_TARGETS = ['stadium', 'coach', 'advisor', 'company'] as const;

export interface Complaint {
  id: number;
  memberId: number;
  storeId: number;
  about: (typeof COMPLAINT_TARGETS)[number];
  coachId: number | null;
  anonymous: boolean;
  content: string;
  images: string[];
  /** 1 waiting, 2 being followed up, 3 dealt with, 4 set aside */
  status: number;
  createdAt: number;
}

export const complaints = new Table<Complaint>('投诉不存在');

export const complaintsAbout = complaints.index((complaint) => complaint.storeId);

export function fileComplaint(complaint: Omit<Complaint, 'id' | 'status' | 'createdAt'>): Complaint {
  stores.need(complaint.storeId);
  if (complaint.content.length < 5) refuse('请填写至少 5 个字的内容');
  return complaints.add({ ...complaint, status: 1, createdAt: now() });
}
