import { wechatSdk, wechatSharing } from '@/lib/device/wechat';
import { settings } from '@/lib/settings';

export const WX_APP_ID = settings.wechatAppId;
export const WX_UNIVERSAL_LINK = settings.wechatUniversalLink;
export const WX_MINIPROGRAM_USERNAME = settings.wechatMiniProgram;

// These say what this installation can do. Whether WeChat itself is on the phone is asked by each operation.

export const wechatPayEnabled = () => WX_APP_ID.startsWith('wx') && wechatSdk !== null;

export const wechatAuthEnabled = wechatPayEnabled;

export const wechatShareEnabled = () => wechatPayEnabled() && wechatSharing !== null;

export const wechatMiniProgramShareEnabled = () => wechatShareEnabled() && WX_MINIPROGRAM_USERNAME !== '';

export const nativeMiniShareSupported = () =>
  wechatShareEnabled() && Boolean(wechatSharing?.shareMiniProgram);
