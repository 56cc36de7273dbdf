import { API_BASE, getApiBase } from '@/lib/http/apiBase';
import { settings } from '@/lib/settings';

export type ShareId = number | string;

/** What the address of each share page begins with. */
export const SHARE_PAGES = `${API_BASE}/v1/platform/share/page/`;

const page = (path: string) => SHARE_PAGES + path;

export const postShareUrl = (postId: ShareId) => page(`community-post/${postId}`);
export const venueShareUrl = (stadiumId: ShareId) => page(`venue/${stadiumId}`);
export const groupPlayShareUrl = (playId: ShareId, stadiumId: ShareId) =>
  page(`group-play/${playId}?stadium_id=${stadiumId}`);
export const courseShareUrl = (scheduleId: ShareId, stadiumId: ShareId) =>
  page(`course/${scheduleId}?stadium_id=${stadiumId}`);
export const clubShareUrl = (clubId: ShareId) => page(`club/${clubId}`);
export const tournamentShareUrl = (tournamentId: ShareId) => page(`tournament/${tournamentId}`);
export const userGroupPlayShareUrl = (playId: ShareId) => page(`user-group-play/${playId}`);
export const motionShareUrl = (analysisId: ShareId) => page(`motion/${analysisId}`);
export const motionIntroShareUrl = () => page('motion-intro/intro');
export const motionProgressShareUrl = (profileId: ShareId) => page(`motion-progress/${profileId}`);

export const venueMiniPath = (stadiumId: ShareId) => `/pages-sub/venue/index?id=${stadiumId}`;
export const clubMiniPath = (clubId: ShareId) => `/pages-sub/club/detail?clubId=${clubId}`;
export const groupPlayMiniPath = (playId: ShareId, stadiumId: ShareId) =>
  `/pages-sub/group-play/detail?id=${playId}&stadiumId=${stadiumId}`;
export const userGroupPlayMiniPath = (playId: ShareId) => `/pages-sub/group-play/user-detail?id=${playId}`;
export const postMiniPath = (postId: ShareId) => `/pages-sub/community/detail?id=${postId}`;

export function courseMiniPath(scheduleId: ShareId, stadiumId: ShareId, stadiumName?: string | null): string {
  const name = encodeURIComponent(stadiumName?.trim() ?? '');
  return `/pages-sub/training/detail?scheduleId=${scheduleId}&stadiumId=${stadiumId}&stadiumName=${name}`;
}

export function bookingMiniPath(stadiumId: ShareId, tab?: string): string {
  const miniTab = tab === 'course' ? 'training' : tab === 'play' ? 'group-play' : 'space';
  return `/pages-sub/venue-booking/index?id=${stadiumId}&tab=${miniTab}`;
}

const LOGO_PATH = '/v1/platform/share/app-logo.png';
const PROCESS = 'x-oss-process=';
const FILL_CARD = `${PROCESS}image/resize,m_fill,w_1000,h_800/quality,q_88`;

export const appLogoUrl = () => getApiBase() + LOGO_PATH;

/** The cover in the 5:4 shape of a mini-program card, where our CDN can cut it. */
export function miniCardCover(coverUrl?: string | null): string {
  const { cdnHost } = settings;
  const cover = coverUrl?.trim() ?? '';
  const lowered = cover.toLowerCase();
  if (!cover || lowered.includes(LOGO_PATH)) return appLogoUrl();

  const isOnCdn = cdnHost !== '' && lowered.includes(`${cdnHost.toLowerCase()}/`);
  if (!isOnCdn || lowered.includes(`${PROCESS}video/`)) return cover;

  const [address, ...query] = cover.split('?');
  const kept = query
    .join('?')
    .split('&')
    .filter((parameter) => parameter !== '' && !parameter.startsWith(PROCESS));
  return `${address}?${[...kept, FILL_CARD].join('&')}`;
}
