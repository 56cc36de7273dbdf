import { qs } from '@/lib/http/qs';
import { percentDecoded } from '@/lib/read/percentDecoded';
import { SHARE_PAGES } from '@/lib/share/links';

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
  return sharedScreen(type, id, { sid: /stadiumId=(\d+)/.exec(queryParam(link, 'path'))?.[1] });
}

/** The screen behind the address of a share page. Null for others, and for a report, which only its owner can open. */
function sharePageToRoute(address: string): string | null {
  const page = address.startsWith(SHARE_PAGES) ? address.slice(SHARE_PAGES.length) : '';
  const [, kind = '', id = ''] = /^([a-z-]+)\/(\d+)(?:\?|$)/.exec(page) ?? [];
  if (kind === 'motion') return null;
  const [sid, date] = ['stadium_id', 'date'].map((name) => queryParam(address, name));
  return sharedScreen(kind.replaceAll('-', '_'), id, { sid, date });
}

export interface SharePage {
  address: string;
  route: string;
}

/** What a text says beside the addresses of share pages, and these pages. Other addresses stay in the text. */
export function splitSharePages(text: string): { words: string; pages: SharePage[] } {
  const pages: SharePage[] = [];
  const words = text.replace(/https?:\/\/[\w.:/?=&%~+-]+/g, (address) => {
    const route = sharePageToRoute(address);
    if (route) pages.push({ address, route });
    return route ? '' : address;
  });
  return { words: words.trim(), pages };
}

function sharedScreen(type: string, id: string, { sid, date }: { sid?: string; date?: string }) {
  const atStadium = qs({ sid });
  switch (type) {
    case 'venue':
      return `/venue/${id}${qs({ date })}`;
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
