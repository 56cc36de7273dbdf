import facts from '../../../assets/legal/facts.json' with { type: 'json' };
import { escapeHtml } from '../../http/replies.ts';
import type { Call } from '../../http/subject.ts';
import { publicPage } from './layout.ts';

export const LOGO_PATH = '/v1/platform/share/app-logo.png';

/** For each kind of thing that is shared: what to call one, and its screen in the app. */
const KINDS = {
  venue: { title: '运动场馆', screen: '/venue/:id' },
  club: { title: '运动俱乐部', screen: '/club/:id' },
  course: { title: '培训课程', screen: '/course/:id' },
  'group-play': { title: '球局', screen: '/groupplay/:id' },
  'user-group-play': { title: '一起来打球', screen: '/usergroup/:id' },
  'community-post': { title: '运动笔记', screen: '/post?id=:id' },
  tournament: { title: '赛事', screen: '/tournament/:id' },
  order: { title: '订单', screen: '/orders/:id' },
  athlete: { title: '运动员名片', screen: '/' },
  // A report opens only for its owner: others read it on its page, and are led to make their own.
  motion: { title: 'AI 动作分析报告', screen: '/motion' },
  'motion-intro': { title: 'AI 动作分析', screen: '/motion' },
  'motion-progress': { title: '我的进步', screen: '/motion' },
};

type ShareKind = keyof typeof KINDS;

export interface SharePreview {
  title: string;
  description?: string;
  cover?: string;
  /** Lines of a small table under the description. */
  rows?: [label: string, value: string][];
}

const previews = new Map<ShareKind, (id: string) => SharePreview | undefined>();

/** Lets a subject say what anybody with the link may see of its records; nothing, for one that is gone. */
export function previewShared(kind: ShareKind, preview: (id: string) => SharePreview | undefined): void {
  previews.set(kind, preview);
}

const isKind = (kind: string): kind is ShareKind => Object.hasOwn(KINDS, kind);

const BRAND = `<header><img src="${LOGO_PATH}" width="32" height="32" alt="">${facts.APP_NAME}</header>`;

const gonePage = () =>
  publicPage({
    title: '内容不存在',
    body: `${BRAND}<article><h1>内容不存在</h1><p>它可能已经下架或被删除。</p></article>`,
    status: 404,
  });

/** The shared thing's address in the app, with the store, the day and the sales invite that the link carries. */
function screenOf(kind: ShareKind, call: Call): string {
  const url = new URL(KINDS[kind].screen.replace(':id', encodeURIComponent(call.text('id'))), call.origin);
  if (call.has('stadium_id')) url.searchParams.set('sid', call.text('stadium_id'));
  if (call.has('date')) url.searchParams.set('date', call.text('date'));
  if (call.has('invite_token')) url.searchParams.set('invite_token', call.text('invite_token'));
  return url.pathname + url.search;
}

/** What can be read only on its page leads into the app, not to a screen of its own. */
function linksOf(kind: ShareKind, call: Call): string {
  const screen = escapeHtml(screenOf(kind, call));
  return KINDS[kind].screen.includes(':id')
    ? `<a href="ralvoapp://${screen}">在 App 中打开</a><a href="${screen}">在网页中查看</a>`
    : `<a href="${screen}">打开 ${facts.APP_NAME}</a>`;
}

const rowMarkup = ([label, value]: [string, string]) =>
  `<dl><dt>${escapeHtml(label)}</dt><dd>${escapeHtml(value)}</dd></dl>`;

export const sharePageUrl = (origin: string, kind: ShareKind, id: string | number) =>
  `${origin}/v1/platform/share/page/${kind}/${id}`;

export function sharePage(call: Call): Response {
  const kind = call.text('kind');
  if (!isKind(kind)) return gonePage();
  const describe = previews.get(kind);
  const preview: SharePreview | undefined = describe ? describe(call.text('id')) : KINDS[kind];
  if (!preview) return gonePage();

  const title = escapeHtml(preview.title);
  const description = escapeHtml(preview.description || '运动，让生活更精彩');
  const image = escapeHtml(URL.parse(preview.cover || LOGO_PATH, call.origin)?.href ?? '');
  return publicPage({
    title: `${preview.title} - ${facts.APP_NAME}`,
    head: Object.entries({ title, description, image })
      .map(([name, content]) => `<meta property="og:${name}" content="${content}">`)
      .join(''),
    body: `${BRAND}
      <article>
        ${preview.cover ? `<img class="cover" src="${image}" alt="">` : ''}<h1>${title}</h1><p>${description}</p>
        ${preview.rows?.map(rowMarkup).join('') ?? ''}
      </article>
      ${linksOf(kind, call)}`,
  });
}
