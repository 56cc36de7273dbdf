import { copyText } from '@/lib/device/clipboard';
import { openSystemShare } from '@/lib/device/systemShare';
import { alertError, showAlert } from '@/lib/dialog/alerts';
import { APP_NAME } from '@/lib/legal/about';
import { errorText } from '@/lib/load/errorText';
import { wechatMiniProgramShareEnabled, wechatShareEnabled } from '@/lib/wechat/availability';
import {
  isWechatCancel,
  shareMiniProgramToWechat,
  shareWebpageToWechat,
  wasTaken,
  type ShareScene,
  type WechatCard,
} from '@/lib/wechat/bridge';

import { appLogoUrl, miniCardCover } from './links';
import type { MiniShareOutcome, MiniShareResult, ShareContent } from './types';

let lastResult: MiniShareResult | null = null;

export const lastMiniShareResult = () => lastResult;

function note({ miniPath = '' }: ShareContent, outcome: MiniShareOutcome): void {
  lastResult = { at: Date.now(), path: miniPath, outcome };
}

const cardOf = ({ url, title, description }: ShareContent): WechatCard => ({
  webpageUrl: url,
  title,
  description,
});

async function tryMiniCard(card: WechatCard & { path: string }): Promise<MiniShareOutcome> {
  try {
    if (!wasTaken(await shareMiniProgramToWechat(card))) return 'native-false';
    return card.coverUrl === appLogoUrl() ? 'ok-default-cover' : 'ok';
  } catch (error) {
    return isWechatCancel(error) ? 'ok' : `error:${errorText(error, 'unknown')}`;
  }
}

/** Whether the share is over: a card was sent, or the member cancelled. */
async function sendMiniCard(content: ShareContent, path: string): Promise<boolean> {
  for (const coverUrl of new Set([miniCardCover(content.coverUrl), appLogoUrl()])) {
    const outcome = await tryMiniCard({ ...cardOf(content), path, coverUrl });
    note(content, outcome);
    if (outcome === 'ok' || outcome === 'ok-default-cover') return true;
  }
  return false;
}

async function sendWebCard(content: ShareContent, scene: ShareScene): Promise<void> {
  const card = { ...cardOf(content), scene };
  const coverUrl = content.coverUrl || appLogoUrl();
  if (await shareWebpageToWechat({ ...card, coverUrl }).then(wasTaken, isWechatCancel)) return;

  // What WeChat refuses is most often the cover.
  await shareWebpageToWechat(card).catch((error) => {
    if (!isWechatCancel(error)) alertError('分享失败', error);
  });
}

export async function shareToWechat(content: ShareContent, scene: ShareScene): Promise<void> {
  if (scene !== 'session') note(content, 'timeline');
  else if (!content.miniPath) note(content, 'no-mini-path');
  else if (!wechatMiniProgramShareEnabled()) note(content, 'disabled');
  else if (await sendMiniCard(content, content.miniPath)) return;
  await sendWebCard(content, scene);
}

export async function systemShare({ title, url }: ShareContent): Promise<void> {
  if (await openSystemShare(APP_NAME, `${title} - ${APP_NAME}\n${url}`)) return;
  if (await copyText(url)) void showAlert('链接已复制', '粘贴给好友即可分享');
  else void showAlert('请手动复制链接', url);
}

export function presentShare(content: ShareContent): void {
  if (!wechatShareEnabled()) return void systemShare(content);
  void showAlert('分享到', content.title, [
    { text: '微信好友', onPress: () => shareToWechat(content, 'session') },
    { text: '朋友圈', onPress: () => shareToWechat(content, 'timeline') },
    { text: '更多…', onPress: () => systemShare(content) },
    { text: '取消', style: 'cancel' },
  ]);
}
