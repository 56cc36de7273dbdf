import { getRandomBytes } from 'expo-crypto';

import { wechatSdk, wechatSharing } from '@/lib/device/wechat';
import {
  WXSceneFavorite,
  WXSceneSession,
  WXSceneTimeline,
  type WechatPayParams,
} from '@/lib/device/wechat.types';
import { firstText, record } from '@/lib/read/fields';

import {
  wechatAuthEnabled,
  wechatMiniProgramShareEnabled,
  wechatPayEnabled,
  wechatShareEnabled,
  WX_APP_ID,
  WX_MINIPROGRAM_USERNAME,
  WX_UNIVERSAL_LINK,
} from './availability';

export type { WechatPayParams };

/** A chat, Moments, or the favourites. */
export type ShareScene = 'session' | 'timeline' | 'favorite';

export interface WechatCard {
  webpageUrl: string;
  title: string;
  description?: string;
  coverUrl?: string;
}

// Codes, not words for the user: callers compare them and say something of their own.
export const WECHAT_PAY_TIMEOUT = 'WECHAT_PAY_TIMEOUT';
export const WECHAT_AUTH_TIMEOUT = 'WECHAT_AUTH_TIMEOUT';
export const WECHAT_TRANSFER_TIMEOUT = 'WECHAT_TRANSFER_TIMEOUT';

const ANSWER_WAIT_MS = 120_000;
const RELEASED_MINI_PROGRAM = 0;
const MISSING_FOR_PAY = '未检测到微信，请先安装微信后再支付';

function fail(message: string): never {
  throw new Error(message);
}

let registered = false;

function ensureRegistered(): void {
  if (registered || !wechatPayEnabled()) return;
  try {
    wechatSdk?.registerApp(WX_APP_ID, WX_UNIVERSAL_LINK);
    registered = true;
  } catch (error) {
    console.warn('[wechat] registerApp failed', error);
  }
}

async function ensureWechatInstalled(missing = '未检测到微信，请先安装微信后再分享'): Promise<void> {
  ensureRegistered();
  // Some phones refuse the question although WeChat is there.
  if (!(await wechatSdk?.isWechatInstalled().catch(() => true))) fail(missing);
}

/** A user who leaves WeChat by the task switcher never produces an answer. */
function answerInTime<T>(answer: Promise<T>, timeoutCode: string): Promise<T> {
  return new Promise((resolve, reject) => {
    const timer = setTimeout(() => reject(new Error(timeoutCode)), ANSWER_WAIT_MS);
    void answer.then(resolve, reject).then(() => clearTimeout(timer));
  });
}

/** Completion only says that WeChat answered: the server knows whether the order is paid. */
export async function wechatPay(params: WechatPayParams): Promise<void> {
  const sdk = wechatSdk ?? fail(MISSING_FOR_PAY);
  await ensureWechatInstalled(MISSING_FOR_PAY);
  await answerInTime(sdk.pay(params), WECHAT_PAY_TIMEOUT);
}

/** Answers the code by which the server binds the user's WeChat account. */
export async function wechatAuth(): Promise<string> {
  const sdk = (wechatAuthEnabled() && wechatSdk) || fail('当前环境不支持微信授权');
  await ensureWechatInstalled('未检测到微信，请先安装微信');

  const state = `bind${Array.from(getRandomBytes(16), (byte) => byte.toString(16)).join('')}`;
  const answer = record(
    await answerInTime(sdk.authorize({ scope: 'snsapi_userinfo', state }), WECHAT_AUTH_TIMEOUT),
  );
  const field = (name: string) => firstText(answer[name], record(answer.data)[name]);
  // An answer to another request would bind somebody else's account for the withdrawals.
  return (field('state') === state && field('code')) || fail('未获取到微信授权码，请重试');
}

/** Opens the page on which the user confirms the receipt of a withdrawal. */
export async function wechatMerchantTransfer(transfer: {
  mchId: string;
  packageInfo: string;
}): Promise<void> {
  const sdk = (wechatPayEnabled() && wechatSdk) || fail('当前环境不支持微信提现');
  ensureRegistered();
  const request = { mchId: transfer.mchId, package: transfer.packageInfo };
  await answerInTime(sdk.confirmTransfer(request), WECHAT_TRANSFER_TIMEOUT);
}

function resolveScene(scene?: ShareScene): number {
  if (scene === 'timeline') return WXSceneTimeline;
  return scene === 'favorite' ? WXSceneFavorite : WXSceneSession;
}

const requireSharing = () => (wechatShareEnabled() && wechatSharing) || fail('当前环境不支持微信分享');

/** Answers what WeChat said; see `wasTaken`. */
export async function shareWebpageToWechat(card: WechatCard & { scene?: ShareScene }): Promise<unknown> {
  const { coverUrl, scene, ...texts } = card;
  const sharing = requireSharing();
  await ensureWechatInstalled();
  return sharing.shareWebpage({ ...texts, thumbImageUrl: coverUrl, scene: resolveScene(scene) });
}

/** Answers what WeChat said; see `wasTaken`. */
export async function shareMiniProgramToWechat(card: WechatCard & { path: string }): Promise<unknown> {
  const { coverUrl, path, ...texts } = card;
  const sharing = (wechatMiniProgramShareEnabled() && wechatSharing) || fail('当前环境不支持小程序分享');
  if (!sharing.shareMiniProgram) fail('WECHAT_NO_MINIPROGRAM_API');
  await ensureWechatInstalled();
  return sharing.shareMiniProgram({
    ...texts,
    userName: WX_MINIPROGRAM_USERNAME,
    path: path.replace(/^\/+/, ''),
    thumbImageUrl: coverUrl,
    miniProgramType: RELEASED_MINI_PROGRAM,
  });
}

export async function shareImageToWechat(imageUrl: string, scene?: ShareScene): Promise<void> {
  const sharing = requireSharing();
  await ensureWechatInstalled();
  await sharing.shareImage({ imageUrl, scene: resolveScene(scene) });
}

export async function shareTextToWechat(text: string, scene?: ShareScene): Promise<void> {
  const sharing = requireSharing();
  await ensureWechatInstalled();
  await sharing.shareText({ text, scene: resolveScene(scene) });
}

/** Whether WeChat took a card: every answer counts but an explicit no. */
export const wasTaken = (answer: unknown) => answer !== false && record(answer).success !== false;

export const isWechatCancel = (error: unknown) =>
  error instanceof Error && /cancel|取消/i.test(error.message);
