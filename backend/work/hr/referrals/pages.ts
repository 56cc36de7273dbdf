// What an applicant meets: the poster, and the page behind a referral link. They need no account.

import { randomUUID } from 'node:crypto';

import { refuse } from '../../../core/refusal.ts';
import { isActive, staffMembers } from '../../../core/staff.ts';
import { businesses, stores } from '../../../core/stores.ts';
import { escapeHtml } from '../../../http/replies.ts';
import type { Call, Routes } from '../../../http/subject.ts';
import { publicPage } from '../../../platform/share/layout.ts';
import { INK, posterSvg, svgReply, write } from '../../../platform/share/poster.ts';
import { messagePage, orRefusalPage } from '../../checkout/payPage.ts';
import { registerCandidate } from '../candidates/following.ts';
import { HIRING_ROLES, type HiringRequest } from '../hiring/records.ts';
import { referralCodes } from '../referralCodes.ts';
import { countView } from './funnel.ts';
import { jobWire, openJob, openJobsOf } from './jobs.ts';

const REFUSED = '暂时无法申请';
/**
 * Cuts duties into poster lines of at most 20 characters, so 45 characters give 20, 20 and 5. A
 * line break also ends a piece, since the dot does not match it, and the u flag keeps a surrogate
 * pair whole.
 */
const DUTY_LINES = /.{1,20}/gu;

const pathOf = (code: string) => `/referral/${encodeURIComponent(code)}`;

/**
 * The link a staff member passes on and the one handed to the poster both come from here, so they
 * lead to the same job.
 */
export function posterOf(origin: string, code: string, job: HiringRequest) {
  const { stadiumName, roleName } = jobWire(job);
  return {
    link: `${origin}${pathOf(code)}?job=${job.id}`,
    text: `${stadiumName}正在招${roleName}，我可以内推，扫码或点开链接即可申请：`,
    posterUrl: `${origin}${pathOf(code)}/poster?job=${job.id}`,
  };
}

/**
 * A code stops working as soon as its owner is no longer active, even though its row remains. An
 * unknown code falls back to id 0, meant to match nobody.
 */
function referralOf(call: Call) {
  const code = call.text('code');
  const referrer = staffMembers.get(referralCodes.find((row) => row.code === code)?.id ?? 0);
  return referrer && isActive(referrer) ? { code, referrer } : refuse('推荐链接已失效，请向推荐人核对', 404);
}

/**
 * foot goes in as it is, so callers must pass finished markup: the form, or the link to the job.
 */
function jobArticle(job: HiringRequest, foot: string): string {
  const { stadiumName, roleName, deadline, duties } = jobWire(job);
  return `<article><h1>${roleName}</h1><p>${escapeHtml(stadiumName)}<br>期望到岗 ${deadline || '面议'}</p>
    <p>${escapeHtml(duties)}</p>${foot}</article>`;
}

/**
 * The form has no action, so the browser posts to the page's own address and the job parameter
 * comes along for apply to read.
 */
const FORM = `<form method="post">
  <input name="name" aria-label="姓名" placeholder="姓名" maxlength="20" required>
  <input name="phone" aria-label="手机号" placeholder="手机号" inputmode="tel" pattern="1[0-9]{10}" required>
  <input name="resume" aria-label="经历简介" placeholder="用一两句话介绍你的经历（选填）" maxlength="500">
  <button>提交申请</button></form>`;

/**
 * With a job in the address the page shows that job and the form; without one, all open jobs of
 * the referrer's business, each linking to itself. A dead code or closed job is refused before
 * countView, so it adds no view.
 */
function applicationPage(call: Call): Response {
  const { referrer } = referralOf(call);
  const { businessId } = referrer;
  const job = call.has('job') ? openJob(businessId, call.int('job')) : null;
  const articles = job
    ? [jobArticle(job, FORM)]
    : openJobsOf(businessId).map((one) => jobArticle(one, `<a href="?job=${one.id}">申请这个岗位</a>`));
  const title = `${businesses.need(businessId).name}招聘`;
  const body = articles.join('<br>') || '<article><p>目前没有开放的岗位。</p></article>';
  const page = publicPage({ title, body: `<header>${escapeHtml(title)}</header>${body}` });

  // A browser without the cookie gets a random id, and each visit renews it for 31,536,000
  // seconds, or 365 days. The path covers all referral links, so one browser stays one visitor
  // across different codes.
  const visitor = /\bvisitor=([\w-]+)/.exec(call.header('cookie'))?.[1] ?? randomUUID();
  countView({ staffId: referrer.id, hiringRequestId: job?.id ?? null }, visitor);
  page.headers.set('set-cookie', `visitor=${visitor}; Path=/referral; Max-Age=31536000; HttpOnly`);
  return page;
}

/**
 * Name, phone and resume come from the posted body, trimmed, while code and job come from the
 * address. The job is looked up anew, as it may have closed while the form was being filled in.
 */
async function apply(call: Call): Promise<Response> {
  const form = new URLSearchParams(await call.request.text());
  const typed = (name: string) => form.get(name)?.trim() ?? '';
  const { code, referrer } = referralOf(call);
  const job = openJob(referrer.businessId, call.int('job'));
  registerCandidate(referrer, {
    businessId: job.businessId,
    storeId: job.storeId,
    hiringRequestId: job.id,
    position: HIRING_ROLES[job.role],
    name: typed('name') || refuse('请填写姓名'),
    phone: typed('phone'),
    resume: typed('resume'),
    source: '',
    referralCode: code,
  });
  return messagePage('申请已提交', '人事会尽快与你电话联系，请保持手机畅通。');
}

/** Headings with their lines, one below the other. */
function sections(entries: Record<string, string[]>): string[] {
  // Tracks where the next heading goes. A first section with two lines has its heading at 410 and
  // its lines at 466 and 516, and the next heading follows at 410 + 100 + 2 * 50 = 610.
  let y = 410;
  return Object.entries(entries).flatMap(([heading, lines]) => {
    const top = y;
    y += 100 + lines.length * 50;
    return [
      write(60, top, heading, { size: 32, bold: true }),
      ...lines.map((line, index) => write(60, top + 56 + index * 50, line, { size: 30, fill: INK.muted })),
    ];
  });
}

/**
 * Duties beyond five lines are left off to keep the layout within the height. With all five, the
 * headings stand at 410, 760 and 910, and the last line at 966 of 1334.
 */
function poster(call: Call): Response {
  const { code, referrer } = referralOf(call);
  const job = openJob(referrer.businessId, call.int('job'));
  const { stadiumName, roleName, deadline, duties } = jobWire(job);
  const parts = [
    write(60, 210, `诚聘${roleName}`, { size: 76, fill: INK.white, bold: true }),
    write(60, 275, stadiumName, { size: 30, fill: INK.pale }),
    ...sections({
      岗位职责: (duties || '具体职责由招聘人事说明').match(DUTY_LINES)?.slice(0, 5) ?? [],
      工作地点: [stores.need(job.storeId).address],
      期望到岗: [deadline || '面议'],
    }),
  ];
  const { link } = posterOf(call.origin, code, job);
  const invitation = '扫码查看岗位并提交申请';
  // As tall as a phone's screen, which it fills when it is sent on.
  return svgReply(posterSvg({ kind: '员工内推', parts, link, invitation, height: 1334 }));
}

export const referralPages: Routes = {
  'GET /referral/:code': (call) => orRefusalPage(() => applicationPage(call), REFUSED),
  'POST /referral/:code': (call) => orRefusalPage(() => apply(call), REFUSED),
  'GET /referral/:code/poster': poster,
};
