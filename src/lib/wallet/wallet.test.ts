import { act, renderHook } from '@testing-library/react-native';

import { useAlertQueue } from '@/lib/dialog/alerts';
import {
  WECHAT_AUTH_TIMEOUT,
  WECHAT_TRANSFER_TIMEOUT,
  wechatAuth,
  wechatMerchantTransfer,
} from '@/lib/wechat/bridge';
import { deferred } from '@/testing/deferred';
import { fakeServer, jsonReply, platformReply, settle } from '@/testing/fakeServer';

import { typedCents, validateWithdrawal } from './rules';
import { EMPTY_BALANCE } from './types';
import { useWallet } from './useWallet';

jest.mock('@/lib/wechat/availability', () => ({ wechatAuthEnabled: () => true }));
jest.mock('@/lib/wechat/bridge');

const LIMITS = { minWithdraw: 100, maxWithdraw: 20_000 };

it.each([
  ['', '请输入正确的提现金额'],
  ['-5', '请输入正确的提现金额'],
  ['abc', '请输入正确的提现金额'],
  ['0.5', '单笔最低 1.00 元'],
  ['0.995', null],
  ['12.3abc', '请输入正确的提现金额'],
  ['12.305', '超出可提现余额'],
  ['200', '超出可提现余额'],
  ['200.01', '单笔最高 200.00 元，请分多次提现'],
])('judges "%s" as %s against a balance of 12.30', (typed, fault) => {
  const balance = { ...EMPTY_BALANCE, ...LIMITS, available: 1230 };
  expect(validateWithdrawal(typedCents(typed), balance)).toBe(fault);
});

async function openWallet(bound: boolean, withdrawReply: () => Response) {
  const sent = fakeServer({
    '/v1/payment/balance': () => platformReply({ available: 5000, min_withdraw: 100, wechat_bound: bound }),
    '/v1/payment/withdraw': withdrawReply,
  });
  const { result } = await renderHook(useWallet);
  await act(settle);
  await act(async () => result.current.setAmountText('20'));
  const outcome = () => ({
    withdrawals: sent.filter(({ path }) => path === '/v1/payment/withdraw').length,
    alerts: useAlertQueue.getState().map(({ title }) => title),
    amountText: result.current.amountText,
  });
  return { press: () => result.current.submit(), outcome };
}

beforeEach(() => {
  useAlertQueue.setState([], true);
  jest.mocked(wechatAuth).mockResolvedValue('code');
  jest.mocked(wechatMerchantTransfer).mockRejectedValue(new Error(WECHAT_TRANSFER_TIMEOUT));
});

it('withdraws once when pressed again while WeChat is being bound', async () => {
  const authorisation = deferred<string>();
  jest.mocked(wechatAuth).mockReturnValue(authorisation.promise);
  const { press, outcome } = await openWallet(false, () => platformReply({}));
  await act(async () => {
    const presses = [press(), press()];
    authorisation.resolve('code');
    await Promise.all(presses);
  });
  expect(outcome()).toEqual({ withdrawals: 1, alerts: ['提现已提交'], amountText: '' });
});

it.each([
  ['提现处理中', '', () => platformReply({ mch_id: '1', package_info: 'p' })],
  ['已绑定微信', '20', () => jsonReply({ status: 1, msg: '请先绑定微信' })],
  ['提现失败', '20', () => jsonReply({ status: 1, msg: '今日提现次数已用完' })],
])('ends in %s with「%s」in the field, and never sends again by itself', async (title, amountText, reply) => {
  const { press, outcome } = await openWallet(true, reply);
  await act(press);
  expect(outcome()).toEqual({ withdrawals: 1, alerts: [title], amountText });
});

it('sends nothing when WeChat does not answer the binding', async () => {
  jest.mocked(wechatAuth).mockRejectedValue(new Error(WECHAT_AUTH_TIMEOUT));
  const { press, outcome } = await openWallet(false, () => platformReply({}));
  await act(press);
  expect(outcome()).toEqual({ withdrawals: 0, alerts: ['绑定微信'], amountText: '20' });
  expect(useAlertQueue.getState()[0]?.message).toBe('微信授权超时，请重试');
});
