import { requireOptionalNativeModule } from 'expo';

import type { WechatLaunches, WechatSdk, WechatSharing } from './wechat.types';

// The module around the WeChat Open SDK is linked by installations that have a WeChat account; null otherwise.
const native = requireOptionalNativeModule<WechatSdk & WechatSharing & WechatLaunches>('RalvoWechat');

export const wechatSdk: WechatSdk | null = native;
export const wechatSharing: WechatSharing | null = native;
export const wechatLaunches: WechatLaunches | null = native;
