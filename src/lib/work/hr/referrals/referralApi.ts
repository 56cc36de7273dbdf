/*
 * Requests for a staff member's own referrals, for the team's figures and for decisions on
 * rewards. Answers are parsed before they leave, so callers get typed rows and not raw data. Own
 * referrals live under `OWN`, the team's figures and rewards under HR's paths.
 */
import { workHttp } from '@/lib/http/workClient';
import { record, records, text, type Raw } from '@/lib/read/fields';
import { seenOn } from '@/lib/work/core/seenOn';

import type { RewardBody } from './rewards';
import {
  parseFunnel,
  parseJob,
  parseJobStats,
  parseMyReferral,
  parsePoster,
  parseReward,
  parseStaffStats,
  type TeamStats,
} from './types';

const OWN = '/api/hr-referrals';

/**
 * Shared by the own and the team's figures; the team's answer adds the rows per staff member.
 */
const parseStats = (raw: Raw) => ({
  totals: parseFunnel(record(raw.totals)),
  jobs: records(raw.jobs).map(parseJobStats),
});

export const referralApi = {
  // An empty code becomes null, so callers have one value to check for having none.
  mine: () =>
    workHttp.getOne(`${OWN}/mine`, (raw) => ({
      code: text(raw.code) || null,
      rows: records(raw.rows).map(parseMyReferral),
    })),
  createCode: () => workHttp.ask(`${OWN}/code`, {}),
  jobs: () => workHttp.getOne(`${OWN}/jobs`, (raw) => ({ jobs: records(raw.jobs).map(parseJob) })),
  // `ask` takes no parser here, unlike `getOne`, so its answer is made a record and parsed
  // afterwards.
  poster: async (jobId: number) => parsePoster(record(await workHttp.ask(`${OWN}/jobs/${jobId}/poster`, {}))),
  stats: () => workHttp.getOne(`${OWN}/stats`, parseStats),
  teamStats: () =>
    workHttp.getOne('/api/hr/referral-stats', (raw): TeamStats => ({
      ...parseStats(raw),
      staff: records(raw.staff).map(parseStaffStats),
    })),
  /** Never fails, and nothing waits for it but a reload of the figures. */
  trackShare: (channel: 'link' | 'copy' | 'poster', hiringRequestId?: number) =>
    workHttp.ask(`${OWN}/shares`, { channel, hiringRequestId }).catch(() => {}),
};

/**
 * `list` returns the rewards of all referrers it is given; `decide` sends the body that
 * `rewardBody` builds, with the action in it, to the reward's own path.
 */
export const rewardApi = {
  list: () => workHttp.getAll('/api/hr/referral-rewards', parseReward),
  decide: (id: number, body: RewardBody) =>
    workHttp.post(`/api/hr/referral-rewards/${id}`, body, {
      repeatable: true,
      ...seenOn('referral-rewards'),
    }),
};
