import { act, renderHook } from '@testing-library/react-native';

import { MINUTE_MS } from '@/lib/format/time';
import { parseAccess } from '@/lib/workSession/types';
import { useWorkStore } from '@/lib/workSession/workStore';

import { usePolledRows } from './usePolledRows';

const notices = { perPortal: false, onFailure: 'keep' } as const;
const payslips = { perPortal: true, onFailure: 'clear' } as const;

const aMinutePasses = () => act(() => jest.advanceTimersByTimeAsync(MINUTE_MS));
const switchTo = (change: { businessId: number } | { portal: 'sales' }) =>
  act(async () => useWorkStore.setState(change));

/** Holds one row. Later requests fail unless the test says otherwise. */
async function startWithRow(options: Parameters<typeof usePolledRows>[1]) {
  useWorkStore.setState({ businessId: 1, portal: 'store', access: parseAccess({ staffId: 501 }) });
  const load = jest
    .fn<Promise<string[]>, []>()
    .mockRejectedValue(new Error())
    .mockResolvedValueOnce(['held']);
  const { result } = await renderHook(() => usePolledRows(load, options).rows);
  expect(result.current).toEqual(['held']);
  return { load, result };
}

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test.each([
  ['a failure', notices, aMinutePasses, ['held']],
  ['a failure', payslips, aMinutePasses, []],
  ['another portal', notices, () => switchTo({ portal: 'sales' }), ['held']],
  ['another business', notices, () => switchTo({ businessId: 2 }), []],
])('what %s leaves of the rows polled with %j', async (_, options, happen, rows) => {
  const { load, result } = await startWithRow(options);
  await happen();
  expect(load).toHaveBeenCalledTimes(2);
  expect(result.current).toEqual(rows);
});

test("a late reply for the business before does not displace the new one's rows", async () => {
  const { load, result } = await startWithRow(notices);
  let answerLate = (_: string[]) => {};
  load.mockReturnValueOnce(new Promise((resolve) => (answerLate = resolve))).mockResolvedValueOnce(['new']);

  await aMinutePasses();
  await switchTo({ businessId: 2 });
  await act(async () => answerLate(['late']));
  expect(result.current).toEqual(['new']);
});
