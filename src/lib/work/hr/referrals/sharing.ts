/*
 * Sends a referral link or a poster out of the app, with the clipboard as the fallback. A link
 * tries the share sheet first and a poster tries WeChat first; a failure there ends in
 * copyPosterText. Alerts and tracking calls are started without being awaited, so they do not hold
 * up the answer.
 */
import { copyText } from '@/lib/device/clipboard';
import { SHARE_DISMISSED, shareMessage } from '@/lib/device/systemShare';
import { showAlert } from '@/lib/dialog/alerts';
import { WORK_API_BASE } from '@/lib/http/workClient';
import { errorText } from '@/lib/load/errorText';
import { wechatShareEnabled } from '@/lib/wechat/availability';
import { shareImageToWechat, type ShareScene } from '@/lib/wechat/bridge';

import { jobShareText, referralLink, shareCompleted } from './links';
import { referralApi } from './referralApi';
import type { ReferralJob, ReferralPoster } from './types';

/** Answers whether the link went out. Where there is no share sheet it is copied. */
export async function shareReferralLink(code: string, job?: ReferralJob): Promise<boolean> {
  const link = referralLink(WORK_API_BASE, code, job?.id);
  const message = job ? jobShareText(job, link) : `欢迎加入我们的团队，查看开放岗位并提交申请：${link}`;
  const result = await shareMessage(message);
  // Any result from the sheet ends here, so the copy below runs only when shareMessage gives none.
  if (result) return shareCompleted(result, SHARE_DISMISSED);

  const copied = await copyText(message);
  void (copied ? showAlert('已复制', '分享文字和链接已复制，可以直接粘贴发送') : showAlert('复制失败', link));
  return copied;
}

export async function copyPosterText({ text, link }: ReferralPoster, jobId: number): Promise<boolean> {
  const copied = await copyText(text + link);
  // Also reached after a failed WeChat share, which then counts as a copy and not as a poster.
  if (copied) void referralApi.trackShare('copy', jobId);
  else void showAlert('复制失败', link);
  return copied;
}

export async function sendPosterToWechat(poster: ReferralPoster, jobId: number, scene: ShareScene) {
  try {
    // Thrown inside the try so that missing WeChat support takes the same copy path as a failed
    // share.
    if (!wechatShareEnabled()) throw new Error('当前环境不支持微信分享');
    await shareImageToWechat(poster.posterUrl, scene);
    void referralApi.trackShare('poster', jobId);
  } catch (error) {
    // A failed copy has already shown its own alert with the link, so no second one follows.
    if (!(await copyPosterText(poster, jobId))) return;
    const reason = errorText(error, '微信分享不可用');
    void showAlert('已复制文字和链接', `${reason}。可以粘贴到微信发送，或截屏保存这张海报后发图。`);
  }
}
