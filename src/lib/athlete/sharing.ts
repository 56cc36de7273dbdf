import { openLink } from '@/lib/device/openLink';
import { alertError } from '@/lib/dialog/alerts';
import { presentShare } from '@/lib/share/presentShare';
import { wechatShareEnabled } from '@/lib/wechat/availability';
import { isWechatCancel, shareImageToWechat } from '@/lib/wechat/bridge';

import { athletePoster, athleteUrl } from './api';
import type { AthleteCard } from './types';

export async function openPoster({ publicId }: AthleteCard): Promise<void> {
  if (!(await openLink(athletePoster(publicId)))) throw new Error('无法打开名片图片');
}

export async function shareCardImage(card: AthleteCard): Promise<void> {
  try {
    await (wechatShareEnabled() ? shareImageToWechat(athletePoster(card.publicId)) : openPoster(card));
  } catch (error) {
    if (!isWechatCancel(error)) alertError('分享失败', error);
  }
}

export const shareCardLink = ({ displayName, publicId }: AthleteCard) =>
  presentShare({
    title: `${displayName}的网球档案`,
    description: 'Ralvo · 每一场比赛都值得记录',
    url: athleteUrl(publicId),
  });
