import { settings } from '@/lib/settings';

import type { WechatLaunches, WechatSdk, WechatSharing } from './wechat.types';
import { wechatStandIn } from './wechatStandIn';

export const wechatSdk: WechatSdk | null = settings.usesStandIn ? wechatStandIn : null;
export const wechatSharing: WechatSharing | null = null;
export const wechatLaunches: WechatLaunches | null = null;
