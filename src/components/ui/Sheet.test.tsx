/*
 * Takes one sheet through a long run of steps to show when a tap beside it asks for closing and
 * how long typed text lasts. `onClose` is a bare mock, so the sheet stays open after each request
 * and the steps build on the same typed state. `onTop` says whether the screen is uppermost, and
 * `rerender` with `visible` false is what takes the sheet down.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { createStore } from 'zustand';

import { OnTopContext } from '@/lib/load/shown';
import { useKept } from '@/lib/load/useKept';

import { SearchBox } from './SearchBox';
import { Sheet } from './Sheet';
import { TextField } from './TextField';

jest.mock('./Icon', () => ({ Icon: () => null }));

const onClose = jest.fn();
const onTop = createStore(() => true);

function Form() {
  // Starts at 林, the value that counts as nothing typed: after 林晓 a tap beside does not close, and
  // typing 林 again lets it close.
  const [payee, setPayee] = useKept('payee', '林');
  const [query, setQuery] = useState('');
  return (
    <>
      <TextField label="收款人" value={payee} onChangeText={setPayee} />
      <SearchBox placeholder="搜索" query={query} onChange={setQuery} />
    </>
  );
}

const sheet = (visible = true) => (
  <SafeAreaInsetsContext value={{ top: 0, right: 0, bottom: 0, left: 0 }}>
    <OnTopContext value={onTop}>
      <Sheet visible={visible} title="退款" onClose={onClose}>
        <Form />
      </Sheet>
    </OnTopContext>
  </SafeAreaInsetsContext>
);

const type = (label: string, text: string) => fireEvent.changeText(screen.getByLabelText(label), text);
/**
 * Undefined while the field is not on screen, since this query gives null then instead of
 * throwing.
 */
const payee = () => screen.queryByLabelText('收款人')?.props.value as unknown;

/**
 * Clears earlier calls first, so that the answer is about this tap alone.
 */
async function closesByTapBeside() {
  onClose.mockClear();
  const [backdrop] = screen.container.queryAll(({ props }) => props['aria-hidden'] === true);
  await fireEvent.press(backdrop!);
  return onClose.mock.calls.length > 0;
}

test('what was typed survives a tap beside the sheet and a screen above it, and goes when it is closed', async () => {
  await render(sheet());
  await type('搜索', '林');
  expect(await closesByTapBeside()).toBe(true);
  await type('收款人', '林晓');
  expect(await closesByTapBeside()).toBe(false);
  await type('收款人', '林');
  expect(await closesByTapBeside()).toBe(true);

  await type('收款人', '林晓');
  await act(async () => onTop.setState(false, true));
  expect(payee()).toBeUndefined();
  await act(async () => onTop.setState(true, true));
  expect(payee()).toBe('林晓');
  expect(await closesByTapBeside()).toBe(false);

  await fireEvent.press(screen.getByLabelText('关闭弹窗'));
  expect(onClose).toHaveBeenCalled();
  await screen.rerender(sheet(false));
  await screen.rerender(sheet());
  expect(payee()).toBe('林');
  expect(await closesByTapBeside()).toBe(true);
});
