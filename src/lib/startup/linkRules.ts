import { percentDecoded } from '@/lib/read/percentDecoded';

const LAUNCH_PREFIX = 'ralvoapp:///';
const MAX_LAUNCH_LENGTH = 2048;

/** Unlike `URLSearchParams`, keeps a plus sign, and takes a broken escape as written. */
function queryParam(link: string, name: string): string {
  return percentDecoded(new RegExp(`[?&]${name}=([^&#]*)`).exec(link)?.[1] ?? '');
}

/** The screen behind a card that was shared to WeChat. */
export function shareDeepLinkToRoute(link: string): string | null {
  const type = queryParam(link, 'type');
  if (type === 'motion_intro') return '/motion';
  if (type === 'motion_progress') return '/motion/growth';

  const id = queryParam(link, 'id');
  if (!/^\d+$/.test(id)) return null;
  const stadiumId = /stadiumId=(\d+)/.exec(queryParam(link, 'path'))?.[1];
  const atStadium = stadiumId ? `?sid=${stadiumId}` : '';

  switch (type) {
    case 'venue':
    case 'coach':
    case 'member':
    case 'club':
    case 'tournament':
    case 'motion':
      return `/${type}/${id}`;
    case 'community_post':
      return `/post?id=${id}`;
    case 'user_group_play':
      return `/usergroup/${id}`;
    case 'course':
      return `/course/${id}${atStadium}`;
    case 'group_play':
      return `/groupplay/${id}${atStadium}`;
    default:
      return null;
  }
}

/** The screen named by the data that WeChat hands over when it opens the app. */
export function wechatLaunchRoute(launchData: unknown): string | null {
  if (typeof launchData !== 'string') return null;
  const link = launchData.trim();
  if (!link.startsWith(LAUNCH_PREFIX) || link.length > MAX_LAUNCH_LENGTH) return null;
  const rest = link.slice(LAUNCH_PREFIX.length);
  return /^[a-z]/i.test(rest) ? `/${rest}` : null;
}
