import { oneTapModule, type OneTapModule } from '@/lib/device/oneTap';
import { fakeServer, noNetwork, platformReply } from '@/testing/fakeServer';

import { prepareOneTap, startOneTap } from './oneTap';
import { runOneTap } from './runOneTap';

jest.mock('@/lib/device/oneTap', () => ({
  oneTapModule: { init: jest.fn(), login: jest.fn(), prefetch: () => Promise.reject(new Error('no signal')) },
}));

const carrier = jest.mocked(oneTapModule as OneTapModule);
const offered = () => platformReply({ enabled: true, sdk_key: 'key' });

test.each([
  ['ready', offered, '600024', true],
  ['refused by the carrier', offered, '600017', false],
  ['switched off', () => platformReply({ enabled: false, sdk_key: 'key' }), '600000', false],
  ['unreachable', noNetwork, '600000', false],
  ['too slow', () => new Promise<Response>(() => {}), '600000', false],
])('the service is %s', async (_, config, code, available) => {
  fakeServer({ '/v1/platform/auth/onetap/config': config });
  carrier.init.mockResolvedValue({ code });
  expect(await prepareOneTap(available ? undefined : 50)).toBe(available);
});

test.each([
  [true, { code: '600000', token: 'good' }, ['close', 'done']],
  [true, { code: '600000', token: 'bad' }, ['form', 'paint', 'close', '登录失败 号码校验未通过']],
  [true, { code: '700000' }, ['close', 'leave']],
  [false, { code: '700000' }, ['close']],
  [true, { code: '700001' }, ['sms form', 'paint', 'close']],
  [true, { code: '600008' }, ['fading form']],
  [false, { code: '600007' }, ['一键登录不可用 没有检测到 SIM 卡，请用验证码登录']],
  [false, { code: '600000' }, ['一键登录不可用 一键登录暂不可用，请用验证码登录']],
])('automatic: %s, the carrier answers %j', async (auto, answer, expected) => {
  const seen: string[] = [];
  carrier.login.mockResolvedValue(answer);
  await runOneTap(auto, {
    start: startOneTap,
    login: async (token) =>
      token === 'good' ? { isNewUser: false } : Promise.reject(new Error('号码校验未通过')),
    close: () => seen.push('close'),
    showForm: ({ sms, fade }) => seen.push(`${sms ? 'sms ' : ''}${fade ? 'fading ' : ''}form`),
    afterPaint: async () => void seen.push('paint'),
    leave: () => seen.push('leave'),
    done: () => seen.push('done'),
    alert: (title, message) => seen.push(`${title} ${message}`),
  });
  expect(seen).toEqual(expected);
});
