/*
 * Renders the kit's small components, and runs its `useWorkflowAction` hook, to check what a user
 * sees and a caller gets. The first tests compare a component's whole visible text in order, so a
 * surplus text fails as surely as a missing one. The later ones give the hook actions whose
 * promises they settle themselves, and look at its state before and after the answer. Alerts go to
 * the shared `useAlertQueue` store, whose first entry is the one the tests read.
 */
import { act, fireEvent, render, renderHook, screen } from '@testing-library/react-native';
import { useState } from 'react';

import { Button } from '@/components/ui';
import { CustomerPhone } from '@/components/work/leads/CustomerPhone';
import { useAlertQueue } from '@/lib/dialog/alerts';
import { ReplyError, Unconfirmed } from '@/lib/http/refusal';

import { FinanceLogs } from './finance/FinanceLogs';
import { KV } from './frame/KV';
import { PickRow } from './frame/PickRow';
import { HrMonth } from './hr/HrMonth';
import { MoneyTile } from './tiles/MoneyTile';
import { StatTile } from './tiles/StatTile';
import { useWorkflowAction } from './workflow/useWorkflowAction';

/**
 * Joins the children of each text element to one string, so a line built from several pieces
 * counts as one text. The pattern needs at least one character, so an empty text is not listed.
 */
const shownTexts = () => screen.queryAllByText(/./).map((element) => element.children.join(''));

// A dash takes the unit with it, and a loading tile also drops its delta: the value 8 with unit 人
// and delta 0 shows only "—" and the hint. Once a delta is shown it replaces the hint, and its
// sign turns into words: -3.2 reads 环比下降 and 3.2%.
test.each([
  [<KV key="" k="余额" v={0} />, ['余额', '0']],
  [<KV key="" k="余额" v="" />, ['余额', '—']],
  [<StatTile key="" label="到店" value={0} unit="人" hint="今日" />, ['到店', '0', '人', '今日']],
  [
    <StatTile key="" label="到店" value={1234.5} hint="今日" delta={-3.2} />,
    ['到店', '1,234.5', '环比下降', '3.2%'],
  ],
  [<StatTile key="" label="到店" value={8} unit="人" hint="今日" delta={0} loading />, ['到店', '—', '今日']],
  [<MoneyTile key="" label="退款" cents={0} delta={0} />, ['退款', '0.00', '元', '环比持平', '0%']],
  [<MoneyTile key="" label="退款" />, ['退款', '—']],
])('zero is a value and a missing one a dash (%#)', async (element, texts) => {
  await render(element);
  expect(shownTexts()).toEqual(texts);
});

test('a picker row names its choice, counts only a choice, and is disabled without a picker', async () => {
  await render(
    <>
      <PickRow label="教练" value="马骁" count="1 人" onPress={() => {}} />
      <PickRow label="门店" count="0 家" />
    </>,
  );
  // The accessible name is made of the label, the value and then the count. Without a value, 请选择
  // takes the place of both.
  expect(screen.getByRole('button', { name: '教练：马骁，1 人' })).toBeEnabled();
  expect(screen.getByRole('button', { name: '门店：请选择' })).toBeDisabled();
  expect(screen.queryByText('0 家')).toBeNull();
});

test('a log line leaves out what is missing and finds its note under any name', async () => {
  const logs = [
    { id: 1, createdAt: '2024-05-01T01:30:00Z', operatorName: '赵敏', action: '收款成功', detail: 0 },
    { id: 2, action: '申请退款', detail: { content: '', reason: '重复付款', message: '其他' } },
  ];
  await render(<FinanceLogs logs={logs} />);
  // The UTC time 01:30 is shown as 09:30, eight hours on. In the second log the missing time
  // leaves a dash and the missing operator nothing at all. Its empty `content` is passed over and
  // `reason` comes before `message`, while a detail of 0 gives no note.
  expect(shownTexts()).toEqual([
    '操作日志',
    '2024-05-01 09:30 · 赵敏 · 收款成功',
    '— · 申请退款',
    '重复付款',
  ]);
});

// At these two ends of a year, changing the month number alone would give month 13 or month 0.
test.each([
  ['2024-01', '上个月', '2023-12'],
  ['2024-12', '下个月', '2025-01'],
])('from %s, %s carries into the year', async (month, step, reached) => {
  const onChange = jest.fn();
  await render(<HrMonth value={month} onChange={onChange} />);
  await fireEvent.press(screen.getByLabelText(step));
  expect(onChange).toHaveBeenCalledWith(reached);
});

test('a revealed phone number hides by itself, and never reveals the next one in its row', async () => {
  // Must come before the press: a hiding timer started on the real clock would not move with
  // `advanceTimersByTime`.
  jest.useFakeTimers();
  await render(<CustomerPhone phone="13800000001" />);
  await fireEvent.press(screen.getByLabelText('查看完整号码'));
  expect(shownTexts()).toEqual(['13800000001']);
  await act(() => jest.advanceTimersByTime(3000));
  expect(shownTexts()).toEqual(['138****0001']);

  await fireEvent.press(screen.getByLabelText('查看完整号码'));
  // The same mounted component gets another number while the first is revealed. The new one has to
  // be masked at once, without waiting for the timer.
  await screen.rerender(<CustomerPhone phone="13900000002" />);
  expect(shownTexts()).toEqual(['139****0002']);
  jest.useRealTimers();
});

test('a double tap saves once, a failed reload leaves it reported as saved, and a refusal or no answer reloads', async () => {
  const save = jest.fn(async () => {});
  const after = jest.fn();
  const reload = jest.fn(() => Promise.reject(new Error('网络超时')));
  const { result } = await renderHook(() => useWorkflowAction([], reload));

  // Both calls use the `run` of one render, so the second cannot see a `busy` state that the first
  // has set.
  await act(() => Promise.all([result.current.run(save, after), result.current.run(save, after)]));
  expect(save).toHaveBeenCalledTimes(1);
  // The save went through and only the reload was rejected, so the success message and the
  // reload's error stand side by side.
  expect(result.current).toMatchObject({ busy: false, message: '已保存', error: '网络超时' });
  // The form is edited.
  await act(() => result.current.setError(''));
  // Clearing the error takes the success message away too.
  expect(result.current).toMatchObject({ message: '', error: '' });

  // A bare string carries no message, so the general text is shown. `after` stays at its one call
  // from the first save.
  await act(() => result.current.run(() => Promise.reject('?'), after));
  expect(after).toHaveBeenCalledTimes(1);
  expect(result.current).toMatchObject({ busy: false, message: '', error: '操作失败，请重试' });

  // Forgets the calls but keeps the rejecting implementation. The refusal's own text must
  // therefore outlast the failing reload that follows it.
  reload.mockClear();
  await act(() => result.current.run(() => Promise.reject(new ReplyError('该申请已处理', 409, true))));
  expect([reload.mock.calls.length, result.current.error]).toEqual([1, '该申请已处理']);
  await act(() => result.current.run(() => Promise.reject(new Unconfirmed('没有收到答复'))));
  // The count runs on from the refusal, hence 2. An unconfirmed result leaves `error` empty and is
  // told through the alert queue instead.
  expect([reload.mock.calls.length, result.current.error]).toEqual([2, '']);
  expect(useAlertQueue.getState()[0]?.message).toBe('没有收到答复');
  // The queue outlives this test and the next one reads its first entry, so this alert is answered
  // here.
  await act(() => useAlertQueue.getState()[0]?.answer());
});

test('what an action reports goes with what it was about, and comes as an alert if that has gone before it', async () => {
  const { result, rerender } = await renderHook(
    ({ month }: { month: string }) => {
      const [note, setNote] = useState('依据');
      return { ...useWorkflowAction([month, note], () => {}), setNote };
    },
    { initialProps: { month: '2026-05' } },
  );

  // The action's own `after` changes the note, which is part of its subject. The message has to
  // survive that change, and goes only with the next edit.
  await act(() =>
    result.current.run(
      async () => {},
      () => result.current.setNote(''),
    ),
  );
  expect(result.current.message).toBe('已保存');
  await act(() => result.current.setNote('下一条'));
  expect(result.current.message).toBe('');

  const refusal = new Error('这个月还没有已结算的人力成本');
  await act(() => result.current.run(() => Promise.reject(refusal)));
  expect(result.current.error).toBe(refusal.message);
  await rerender({ month: '2026-06' });
  expect(result.current.error).toBe('');

  const answer = Promise.withResolvers<void>();
  // `void` keeps `act` from waiting for a run that cannot end before `answer` is settled below.
  await act(() => void result.current.run(() => answer.promise));
  await rerender({ month: '2026-07' });
  await act(async () => answer.reject(refusal));
  expect(result.current.error).toBe('');
  expect(useAlertQueue.getState()[0]?.message).toBe(refusal.message);
});

test('of buttons that one change disables, the pressed one shows that it is at work', async () => {
  function Decision() {
    const { busy, run } = useWorkflowAction([], () => {});
    // `answer` is declared further down, but is read only on a press, when it has been set.
    const decide = () => run(() => answer.promise);
    return ['驳回', '通过'].map((title) => (
      <Button key={title} title={title} disabled={busy} onPress={decide} />
    ));
  }
  const answer = Promise.withResolvers<void>();
  await render(<Decision />);
  await fireEvent.press(screen.getByText('驳回'));
  expect(screen.getByRole('button', { name: '驳回' })).toBeBusy();
  expect(screen.getByRole('button', { name: '通过' })).not.toBeBusy();
  await act(async () => answer.resolve());
  expect(screen.getByRole('button', { name: '驳回' })).not.toBeBusy();
});
