import { router } from 'expo-router';
import { useEffect } from 'react';

import { onForeground } from '@/lib/device/appState';
import { wechatLaunches } from '@/lib/device/wechat';
import { inviteTokenFromUrl, pushIncomingInvite } from '@/lib/session/inviteToken';
import { WX_APP_ID, WX_UNIVERSAL_LINK } from '@/lib/wechat/availability';

import { shareDeepLinkToRoute, wechatLaunchRoute } from './linkRules';

/** Keeps the sales invite that a link carries, whatever screen it opens. */
export function captureInvite(link: string | null): void {
  const token = inviteTokenFromUrl(link);
  if (token) pushIncomingInvite(token);
}

// A build without WeChat has neither prefix, and an empty prefix would match every link.
const isShareLink = (link: string) =>
  [WX_APP_ID && `${WX_APP_ID}://`, WX_UNIVERSAL_LINK].some((prefix) => prefix && link.startsWith(prefix));

/** The path to open for a link from outside; null opens nothing, as for WeChat's own answers to a payment. */
export function redirectSystemPath({ path }: { path: string }): string | null {
  captureInvite(path);
  return isShareLink(path) ? shareDeepLinkToRoute(path) : path;
}

/** Opens the routes that WeChat hands over when it brings the app up. Answers how to stop. */
export function startWechatLaunchObserver(open: (route: string) => void): () => void {
  if (!wechatLaunches?.consumeLaunchExtInfo) return () => {};

  async function drain() {
    const route = wechatLaunchRoute(await wechatLaunches?.consumeLaunchExtInfo?.().catch(() => null));
    if (!route) return;
    captureInvite(route);
    open(route);
  }

  const timer = setTimeout(drain, 0);
  const launches = wechatLaunches.addListener?.('LaunchFromWX', drain);
  const stopWatchingForeground = onForeground(drain);
  return () => {
    clearTimeout(timer);
    launches?.remove();
    stopWatchingForeground();
  };
}

export function useWechatLaunchObserver(): void {
  useEffect(() => startWechatLaunchObserver((route) => router.push(route)), []);
}
