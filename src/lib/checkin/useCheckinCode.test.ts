import { act, renderHook } from '@testing-library/react-native';

import { deferred } from '@/testing/deferred';

import { checkCheckinQrcode, getCheckinQrcode, type CheckinAnswer } from './api';
import { useCheckinCode } from './useCheckinCode';

jest.mock('./api');
jest.useFakeTimers();

const check = jest.mocked(checkCheckinQrcode);
const DONE = { done: true, expired: false };

const pass = (seconds: number) => act(() => jest.advanceTimersByTimeAsync(seconds * 1000));

async function showCode(answer: () => Promise<CheckinAnswer>) {
  jest.mocked(getCheckinQrcode).mockResolvedValue('vexra::a');
  check.mockReset().mockImplementation(answer);
  const onSigned = jest.fn();
  const hook = await renderHook(
    (open: boolean) => useCheckinCode({ stadiumId: 1, kind: 'member' }, open, onSigned),
    {
      initialProps: true,
    },
  );
  await pass(0);
  return { ...hook, onSigned, phase: () => hook.result.current.state.phase };
}

it.each([
  ['is called expired from the start', 12, 4, async () => ({ done: false, expired: true })],
  ['cannot be checked', 63, 20, () => Promise.reject(new Error('offline'))],
])('a code that %s runs out after %d seconds and %d checks', async (_, seconds, checks, answer) => {
  const { phase } = await showCode(answer);
  await pass(seconds - 1);
  expect(phase()).toBe('showing');
  await pass(1);
  expect(phase()).toBe('expired');
  await pass(30);
  expect(check).toHaveBeenCalledTimes(checks);
});

type Shown = Awaited<ReturnType<typeof showCode>>;

it.each([
  ['the same code is still shown', async () => {}, 'done', 1],
  ['the code was renewed', ({ result }: Shown) => act(async () => result.current.renew()), 'showing', 0],
  ['the modal was closed', ({ rerender }: Shown) => rerender(false), 'loading', 0],
])('acceptances that arrive after the expiry, when %s', async (_, meanwhile, phase, signings) => {
  const late = deferred<CheckinAnswer>();
  const shown = await showCode(() => late.promise);
  await pass(63);
  await meanwhile(shown);
  await act(async () => late.resolve(DONE));
  expect(shown.phase()).toBe(phase);
  expect(shown.onSigned).toHaveBeenCalledTimes(signings);
});
