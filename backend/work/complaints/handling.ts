/*
 * Stores one handling step and moves the complaint to the status that came with it; the seed and
 * the process route both go through here.
 */
import { now } from '../../core/clock.ts';
import {
  complaints,
  complaintSteps,
  type Complaint,
  type ComplaintStep,
} from '../../platform/support/complaints.ts';

export const STATUS_NAMES: Record<number, string> = { 1: '待处理', 2: '跟进中', 3: '已经处理', 4: '不处理' };

/** With content it is a reply, without it a marking. */
export function addStep(
  complaint: Complaint,
  staffId: number,
  status: number,
  { content, images }: Pick<ComplaintStep, 'content' | 'images'> = { content: '', images: [] },
): void {
  // With status 3 and no content this gives 标记为已经处理.
  const action = content ? '回复' : `标记为${STATUS_NAMES[status]}`;
  complaintSteps.add({ complaintId: complaint.id, staffId, action, content, images, createdAt: now() });
  complaints.update(complaint, { status });
}
