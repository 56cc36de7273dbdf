import { wechatSdk } from '@/lib/device/wechat';

import { wechatAuth, wechatPay } from './bridge';

jest.mock('expo-crypto', () => ({ getRandomBytes: require('node:crypto').randomBytes }));
jest.mock('@/lib/device/wechat', () => ({
  wechatSdk: { registerApp: jest.fn(), isWechatInstalled: jest.fn(), pay: jest.fn(), authorize: jest.fn() },
}));

const sdk = jest.mocked(wechatSdk!);
const PARAMS = { partnerId: '1', prepayId: '2', nonceStr: '3', timeStamp: '4', sign: '5' };

beforeEach(() => {
  sdk.isWechatInstalled.mockResolvedValue(true);
  sdk.pay.mockReset().mockResolvedValue({});
});
afterEach(() => jest.useRealTimers());

test('only a clear "not installed" stops a payment, and the app registers once', async () => {
  sdk.isWechatInstalled.mockResolvedValueOnce(false).mockRejectedValueOnce(new Error('not allowed'));
  await expect(wechatPay(PARAMS)).rejects.toThrow('未检测到微信，请先安装微信后再支付');
  await wechatPay(PARAMS);
  expect(sdk.pay.mock.calls).toEqual([[PARAMS]]);
  expect(sdk.registerApp).toHaveBeenCalledTimes(1);
});

test('a payment without an answer gives up after two minutes', async () => {
  jest.useFakeTimers();
  sdk.pay.mockReturnValue(new Promise(() => {}));
  const failed = jest.fn();
  wechatPay(PARAMS).catch(failed);
  await jest.advanceTimersByTimeAsync(119_999);
  expect(failed).not.toHaveBeenCalled();
  await jest.advanceTimersByTimeAsync(1);
  expect(failed).toHaveBeenCalledWith(new Error('WECHAT_PAY_TIMEOUT'));
});

test('an authorisation counts only with a code, and only in answer to its own request', async () => {
  let earlierState = '';
  sdk.authorize.mockImplementationOnce(async ({ state }) => {
    earlierState = state;
    return { data: { code: 42, state } };
  });
  expect(await wechatAuth()).toBe('42');

  for (const answer of [
    (state: string) => ({ state }),
    () => ({ code: 'theirs', state: earlierState }),
    () => ({ code: 'theirs' }),
  ]) {
    sdk.authorize.mockImplementationOnce(async ({ state }) => answer(state));
    await expect(wechatAuth()).rejects.toThrow('未获取到微信授权码，请重试');
  }
});
