/*
 * Holds the state of one poster view: null when closed, then loading, then a poster or an error
 * text. Opening shows the job at once, waits for the poster and stores the outcome only if that
 * job is still on show. Failures come back as a state and not as a rejection, so open needs no
 * catch.
 */
import { useState } from 'react';

import { WORK_API_BASE } from '@/lib/http/workClient';
import { errorText } from '@/lib/load/errorText';

import { posterLinkUsable } from './links';
import { referralApi } from './referralApi';
import type { ReferralJob, ReferralPoster } from './types';

export interface PosterState {
  job: ReferralJob;
  loading: boolean;
  poster?: ReferralPoster;
  error?: string;
}

async function makePoster(code: string | null, job: ReferralJob): Promise<PosterState> {
  try {
    const poster = await referralApi.poster(job.id);
    // Without a code the link cannot be checked, so the poster is held back just as with a wrong
    // link.
    if (code && posterLinkUsable(poster.link, WORK_API_BASE, code, job.id)) {
      return { job, loading: false, poster };
    }
    const error = '海报上的二维码地址暂时不对，先用「分享链接」发给对方，并把这个情况反馈给管理员。';
    return { job, loading: false, error };
  } catch (failure) {
    return { job, loading: false, error: errorText(failure, '海报生成失败，请稍后再试') };
  }
}

export function usePoster(code: string | null) {
  const [state, setState] = useState<PosterState | null>(null);

  async function open(job: ReferralJob) {
    setState({ job, loading: true });
    const made = await makePoster(code, job);
    // If job 7 is opened and then job 9, a late answer for 7 is dropped. After close, `shown` is
    // null and stays null.
    setState((shown) => (shown?.job.id === job.id ? made : shown));
  }

  return { state, open, close: () => setState(null) };
}
