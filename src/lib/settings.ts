import { standInBase } from '@/lib/device/standInBase';

// The bundler replaces `process.env.EXPO_PUBLIC_*` by its text, so each variable is written out in full.
const configuredBase = process.env.EXPO_PUBLIC_API_BASE?.replace(/\/+$/, '');
const apiBase = configuredBase || standInBase(process.env.EXPO_PUBLIC_STAND_IN_PORT);
// No secret: it opens nothing but the stand-in's speech service and model.
const standInToken = configuredBase ? '' : '0'.repeat(48);

/** What differs from one installation to the next. Without any variable the app talks to the stand-in. */
export const settings = {
  apiBase,
  usesStandIn: !configuredBase,
  mapBase: process.env.EXPO_PUBLIC_MAP_BASE || apiBase,
  mapKey: process.env.EXPO_PUBLIC_MAP_KEY ?? '',
  navigationBase: process.env.EXPO_PUBLIC_NAVIGATION_BASE || 'https://uri.amap.com',
  mapSearchBase: process.env.EXPO_PUBLIC_MAP_SEARCH_BASE || 'https://maps.apple.com',
  cdnHost: process.env.EXPO_PUBLIC_CDN_HOST ?? '',
  contactEmail: process.env.EXPO_PUBLIC_CONTACT_EMAIL ?? '',
  // The stand-in serves the app itself.
  appStoreUrl: process.env.EXPO_PUBLIC_APP_STORE_URL || (configuredBase ? '' : apiBase),
  wechatAppId: process.env.EXPO_PUBLIC_WECHAT_APP_ID ?? (configuredBase ? '' : 'wx0000000000000000'),
  wechatMiniProgram: process.env.EXPO_PUBLIC_WECHAT_MINI_PROGRAM ?? '',
  wechatUniversalLink: process.env.EXPO_PUBLIC_WECHAT_UNIVERSAL_LINK ?? '',
  featuredClubId: Number(process.env.EXPO_PUBLIC_FEATURED_CLUB_ID) || (configuredBase ? null : 3),
  shareTestVenueId: Number(process.env.EXPO_PUBLIC_SHARE_TEST_VENUE_ID) || 1,
  shareTestCover: process.env.EXPO_PUBLIC_SHARE_TEST_COVER || `${apiBase}/pictures/venues/tennis/1.webp`,
  chatCompletionBase: process.env.EXPO_PUBLIC_CHAT_COMPLETION_BASE || apiBase,
  chatCompletionToken: process.env.EXPO_PUBLIC_CHAT_COMPLETION_TOKEN || standInToken,
  tournamentOrganizer: process.env.EXPO_PUBLIC_TOURNAMENT_ORGANIZER || '本俱乐部',
  tournamentHost: process.env.EXPO_PUBLIC_TOURNAMENT_HOST || '当前门店',
  tournamentPhone: process.env.EXPO_PUBLIC_TOURNAMENT_PHONE || '同门店电话',
  tournamentAddress: process.env.EXPO_PUBLIC_TOURNAMENT_ADDRESS || '同门店地址',
  ownBrandFacts: process.env.EXPO_PUBLIC_OWN_BRAND_FACTS ?? '',
  speechBase: process.env.EXPO_PUBLIC_SPEECH_BASE || apiBase.replace(/^http/, 'ws'),
  speechToken: process.env.EXPO_PUBLIC_SPEECH_TOKEN || standInToken,
} as const;
