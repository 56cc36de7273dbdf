/*
 * Settles which hiring requests take applicants and how they are shown. Lookups for pages, posters
 * and shares go through isOpenJob, so a job that is filled stops being offered in all of them.
 */
import { refuse } from '../../../core/refusal.ts';
import { stores } from '../../../core/stores.ts';
import {
  HIRING_ROLES,
  hiringRequests,
  isRecruiting,
  remainingOf,
  type HiringRequest,
  type HiringRole,
} from '../hiring/records.ts';

/** What the company announces for a hire, in cents. For the other roles HR decides afterwards. */
const ANNOUNCED_REWARDS: Partial<Record<HiringRole, number>> = { coach: 80_000, advisor: 50_000, other: 0 };

export const isOpenJob = (request: HiringRequest) => isRecruiting(request) && remainingOf(request) > 0;

export const openJobsOf = (businessId: number) =>
  hiringRequests.where((request) => request.businessId === businessId && isOpenJob(request));

export const openJob = (businessId: number, id: number) =>
  openJobsOf(businessId).find((job) => job.id === id) ?? refuse('该岗位已停止招聘', 404);

/**
 * A rewardAmount of 0 announces no reward and null one still to be decided, so the fallback must
 * be ?? and not ||.
 */
export const jobWire = ({ id, storeId, role, deadline, duties }: HiringRequest) => ({
  id,
  stadiumName: stores.need(storeId).name,
  roleName: HIRING_ROLES[role],
  deadline,
  rewardAmount: ANNOUNCED_REWARDS[role] ?? null,
  duties,
});
