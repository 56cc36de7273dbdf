import { wechatLaunches } from '@/lib/device/wechat';
import { onIncomingInvite } from '@/lib/session/inviteToken';
import * as links from '@/lib/share/links';

import { redirectSystemPath, startWechatLaunchObserver } from './incomingLinks';
import { splitSharePages, wechatLaunchRoute } from './linkRules';

jest.mock('@/lib/wechat/availability', () => ({ WX_APP_ID: 'wx1', WX_UNIVERSAL_LINK: '' }));
jest.mock('@/lib/device/wechat', () => ({
  wechatLaunches: { consumeLaunchExtInfo: jest.fn(), addListener: jest.fn(() => ({ remove() {} })) },
}));

const invited = jest.fn();
onIncomingInvite(invited);
beforeEach(() => invited.mockClear());

test.each([
  ['wx1://open?type=venue&id=12#top', '/venue/12'],
  ['wx1://open?uid=7&type=community_post&id=3', '/post?id=3'],
  ['wx1://open?type=course&id=5&path=pages%2Fc%3FstadiumId%3D%26stadiumId%3D9', '/course/5?sid=9'],
  ['wx1://open?type=group_play&id=5&path=%E0stadiumId=4', '/groupplay/5?sid=4'],
  ['wx1://open?type=course&id=5', '/course/5'],
  ['wx1://open?type=motion_intro', '/motion'],
  ['wx1://open?type=venue&id=12a', null],
  ['wx1://open?type=venue&id=..%2Fwork', null],
  ['wx1://open?type=wallet&id=1', null],
  ['wx1://pay/?ret=0', null],
  ['ralvoapp:///venue/12?type=coach&id=1', 'ralvoapp:///venue/12?type=coach&id=1'],
])('the link %s opens %s', (path, route) => {
  expect(redirectSystemPath({ path })).toBe(route);
});

test.each([
  [' ralvoapp:///venue/12?sid=3\n', '/venue/12?sid=3'],
  ['ralvoapp:////evil.example', null],
  ['ralvoapp:///(tabs)', null],
  ['https://evil.example/ralvoapp:///venue/12', null],
  [12, null],
])('launch data %j opens %s', (data, route) => {
  expect(wechatLaunchRoute(data)).toBe(route);
});

test.each([
  [
    `${links.venueShareUrl(12)}?stadium_id=12&invite_token=a.b-c&date=2026-07-18`,
    '/venue/12?date=2026-07-18',
  ],
  [links.courseShareUrl(5, 9), '/course/5?sid=9'],
  [links.groupPlayShareUrl(5, 9), '/groupplay/5?sid=9'],
  [links.userGroupPlayShareUrl(5), '/usergroup/5'],
  [links.postShareUrl(3), '/post?id=3'],
])('in a post, the share page %s is a link to %s', (address, route) => {
  const pages = [{ address, route }];
  expect(splitSharePages(`周六还有空场。\n${address}`)).toEqual({ words: '周六还有空场。', pages });
  expect(splitSharePages(`看${address}，快来`)).toEqual({ words: '看，快来', pages });
});

test.each([links.motionShareUrl(5), links.venueShareUrl('5/../../work'), 'https://evil.example/venue/5'])(
  'in a post, %s stays text',
  (words) => expect(splitSharePages(words)).toEqual({ words, pages: [] }),
);

test('launch data may be 2048 characters long', () => {
  const opens = (length: number) => wechatLaunchRoute('ralvoapp:///'.padEnd(length, 'a')) !== null;
  expect([opens(2048), opens(2049)]).toEqual([true, false]);
});

test('an invite is kept even when its link opens nothing', () => {
  expect(redirectSystemPath({ path: 'wx1://open?invite_token=abc.def' })).toBeNull();
  expect(invited).toHaveBeenCalledWith('abc.def');
});

test('a launch by WeChat opens its route and keeps its invite, also after a hand-over has failed', async () => {
  jest.useFakeTimers();
  const bridge = jest.mocked(wechatLaunches as Required<NonNullable<typeof wechatLaunches>>);
  bridge.consumeLaunchExtInfo
    .mockRejectedValueOnce(new Error())
    .mockResolvedValueOnce('ralvoapp:///course/5?invite_token=abc.def');
  const open = jest.fn();
  const stop = startWechatLaunchObserver(open);

  await jest.runAllTimersAsync();
  expect(open).not.toHaveBeenCalled();
  bridge.addListener.mock.calls[0]?.[1]();
  await jest.runAllTimersAsync();
  expect(open.mock.calls).toEqual([['/course/5?invite_token=abc.def']]);
  expect(invited).toHaveBeenCalledWith('abc.def');
  stop();
});
