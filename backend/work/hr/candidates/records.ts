/*
 * Keeps the candidates in a table and defines the stages they move through. The Stage type comes
 * from the keys of STAGE_NAMES, and NEXT_STAGES decides both which moves are allowed and who still
 * counts as in progress. Two indexes find candidates by hiring request and by staff account.
 */
import { Table } from '../../../core/table.ts';
import type { HistoryEvent, StoredFile } from '../../approvals/events.ts';

export const STAGE_NAMES = {
  applied: '已投递',
  screening: '筛选中',
  interview: '面试中',
  offer: 'Offer 已发出',
  accepted: '已接受 Offer',
  hired: '已入职',
  rejected: '未录用',
  withdrawn: '主动退出',
} as const;

export type Stage = keyof typeof STAGE_NAMES;

/**
 * A stage without an entry here is final. Adding one would make its candidates count as in
 * progress, which also blocks a new application from the same phone.
 */
export const NEXT_STAGES: Partial<Record<Stage, Stage[]>> = {
  applied: ['screening', 'rejected', 'withdrawn'],
  screening: ['interview', 'rejected', 'withdrawn'],
  interview: ['offer', 'rejected', 'withdrawn'],
  offer: ['accepted', 'rejected', 'withdrawn'],
  accepted: ['hired', 'withdrawn'],
};

export const REFERRAL_SOURCE = '员工内推';

export const SOURCES = ['招聘网站', '校园招聘', '行业社群', '门店自荐', REFERRAL_SOURCE];

export interface Offer {
  position: string;
  /**
   * In cents, like cost below.
   */
  monthlySalary: number;
  expectedStart: string;
  sentAt: string;
  terms: string;
}

/** An interview or an offer, as it goes on the wire: instants are ISO texts. */
export interface Recruitment {
  kind: 'interview' | 'offer';
  result: string;
  cost?: number;
  scheduledAt?: string;
  interviewerId?: number;
  /** Left out until it is known. */
  attended?: boolean;
  /**
   * From 0 to 100. When there are evaluation rows, it is their rounded average.
   */
  score?: number;
  evaluation?: { dimension: string; score: number }[];
  offer?: Offer;
}

interface Profile {
  education: string;
  experience: string;
  tags: string[];
  archived: boolean;
}

export interface Candidate {
  id: number;
  businessId: number;
  storeId: number;
  name: string;
  phone: string;
  position: string;
  source: string;
  resume: string;
  appliedAt: number;
  hiringRequestId: number | null;
  referral: { code: string; staffId: number } | null;
  stage: Stage;
  /** When each stage so far was reached. */
  reached: Partial<Record<Stage, number>>;
  /** Their account, once they are hired. */
  staffId: number | null;
  profile: Profile;
  /**
   * Append only: an offer document is requested by the position of its event, so removing or
   * reordering events would make it point elsewhere.
   */
  events: (HistoryEvent & { recruitment?: Recruitment })[];
  files: StoredFile[];
}

export const candidates = new Table<Candidate>('候选人不存在');

export const candidatesOfRequest = candidates.index(({ hiringRequestId }) => hiringRequestId);

export const candidatesOfStaff = candidates.index(({ staffId }) => staffId);

export const isInProgress = ({ stage }: Candidate) => stage in NEXT_STAGES;
