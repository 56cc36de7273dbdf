import { wechatSharing } from '@/lib/device/wechat';
import { useAlertQueue } from '@/lib/dialog/alerts';

import { appLogoUrl, miniCardCover } from './links';
import { lastMiniShareResult, shareToWechat } from './presentShare';
import { sharePost } from './shares';

jest.mock('@/lib/settings', () => ({
  settings: {
    apiBase: 'https://api.test',
    cdnHost: 'cdn.test',
    wechatAppId: 'wx1',
    wechatMiniProgram: 'gh_1',
  },
}));
jest.mock('@/lib/device/wechat', () => ({
  wechatSdk: { registerApp() {}, isWechatInstalled: async () => true },
  wechatSharing: {},
}));

const CONTENT = { url: 'https://api.test/page', title: '球局', coverUrl: 'own.jpg', miniPath: '/pages/play' };
const CANCEL = new Error('User Cancelled');
const NO = { success: false };

/** WeChat gives these answers in turn. Answers the list that collects the cards it was sent. */
function wechatAnswers(answers: unknown[]): string[] {
  const sent: string[] = [];
  const take = (kind: string) => async (card: { thumbImageUrl?: string }) => {
    const cover = card.thumbImageUrl === appLogoUrl() ? 'logo' : (card.thumbImageUrl ?? 'bare');
    const answer = answers[sent.push(`${kind} ${cover}`) - 1];
    if (answer instanceof Error) throw answer;
    return answer;
  };
  Object.assign(wechatSharing!, { shareMiniProgram: take('mini'), shareWebpage: take('web') });
  return sent;
}

const alerts = () => useAlertQueue.getState().map(({ title, message }) => `${title}: ${message}`);

beforeEach(() => useAlertQueue.setState([], true));

test.each([
  [[true], ['mini own.jpg'], 'ok', []],
  [[CANCEL], ['mini own.jpg'], 'ok', []],
  [[false, undefined], ['mini own.jpg', 'mini logo'], 'ok-default-cover', []],
  [[NO, NO, CANCEL], ['mini own.jpg', 'mini logo', 'web own.jpg'], 'native-false', []],
  [
    [NO, new Error('broken'), NO, new Error('busy')],
    ['mini own.jpg', 'mini logo', 'web own.jpg', 'web bare'],
    'error:broken',
    ['分享失败: busy'],
  ],
])('a share to a chat falls back card by card: %j', async (answers, cards, outcome, told) => {
  const sent = wechatAnswers(answers);
  await shareToWechat(CONTENT, 'session');
  expect([sent, lastMiniShareResult()?.outcome, alerts()]).toEqual([cards, outcome, told]);
});

test('Moments never get a mini-program card', async () => {
  const sent = wechatAnswers([]);
  await shareToWechat({ ...CONTENT, coverUrl: '' }, 'timeline');
  expect(sent).toEqual(['web logo']);
  expect(lastMiniShareResult()).toMatchObject({ outcome: 'timeline', path: '/pages/play' });
});

test('a title is cut between characters, never through an emoji', () => {
  sharePost({ postId: 1, content: ` 今天\n\n${'🎾'.repeat(60)}` });
  expect(alerts()).toEqual([`分享到: 今天 ${'🎾'.repeat(47)}`]);
});

const FILL = 'x-oss-process=image/resize,m_fill,w_1000,h_800/quality,q_88';

test.each([
  ['https://cdn.test/a.jpg?x-oss-process=old&v=2', `https://cdn.test/a.jpg?v=2&${FILL}`],
  ['https://CDN.test/a.jpg?x-oss-process=old', `https://CDN.test/a.jpg?${FILL}`],
  ['https://cdn.test/a.mp4?x-oss-process=video/t_0', 'https://cdn.test/a.mp4?x-oss-process=video/t_0'],
  ['https://other.test/a.jpg', 'https://other.test/a.jpg'],
  ['https://old.test/v1/platform/share/app-logo.png', 'https://api.test/v1/platform/share/app-logo.png'],
])('the card cover of %s', (cover, expected) => expect(miniCardCover(cover)).toBe(expected));
