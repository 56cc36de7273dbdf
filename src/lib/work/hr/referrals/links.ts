/*
 * Builds referral links, checks the link on a poster against the expected code and job, and words
 * the message for sharing.
 */
import type { ShareResult } from '@/lib/device/systemShare.types';

import type { ReferralJob } from './types';

const pathOf = (code: string) => `/referral/${encodeURIComponent(code)}`;

export const referralLink = (base: string, code: string, jobId?: number | null) =>
  `${base.replace(/\/+$/, '')}${pathOf(code)}${jobId ? `?job=${jobId}` : ''}`;

/** A poster may name another host than ours, but only one that an applicant's phone can reach. */
export function posterLinkUsable(link: string, base: string, code: string, jobId: number): boolean {
  // Our own link passes whatever its host, even a private address over http.
  if (link === referralLink(base, code, jobId)) return true;
  // The host ends at a colon, so a port falls into `path` and fails the comparison below. Without
  // a match `host` is empty and so not public.
  const [, host = '', path, job] = /^https:\/\/([^/?#:]+)([^?#]*)\?job=(\d+)$/.exec(link) ?? [];
  const isPublic = host.includes('.') && !/^[\d.]+$|\.(local|internal|lan)$/i.test(host);
  return isPublic && path === pathOf(code) && job === String(jobId);
}

export const jobShareText = ({ stadiumName, roleName, deadline }: ReferralJob, link: string) =>
  `${stadiumName}正在招${roleName}${deadline && `，希望 ${deadline} 前到岗`}。我可以内推，点开链接查看岗位并提交申请：${link}`;

/**
 * No result counts as not shared, just like a dismissal.
 */
export const shareCompleted = (result: ShareResult | null | undefined, dismissal: string) =>
  !!result && result.action !== dismissal;
