import { fireEvent, render, screen } from '@testing-library/react-native';
import type { ReactElement } from 'react';
import { StyleSheet, View } from 'react-native';
import { SafeAreaInsetsContext } from 'react-native-safe-area-context';

import { AboveBar } from './bottomInset';
import { Layer } from './Layer';
import { List } from './List';
import { Screen } from './Screen';

jest.mock('./Icon', () => ({ Icon: () => null }));

const SYSTEM_BAR = 48;

const list = (
  <List data={[]} renderItem={() => null} keyExtractor={String} contentContainerStyle={{ padding: 16 }} />
);
const footer = <View testID="footer" />;

const draw = (page: ReactElement) =>
  render(
    <SafeAreaInsetsContext value={{ top: 0, right: 0, bottom: SYSTEM_BAR, left: 0 }}>
      {page}
    </SafeAreaInsetsContext>,
  );

function roomAtEnd(): number {
  const [scrollView] = screen.container.queryAll((node) => 'contentContainerStyle' in node.props);
  const { padding, paddingBottom } = StyleSheet.flatten(scrollView?.props.contentContainerStyle);
  return paddingBottom ?? padding;
}

test.each([
  ['a scrolling page', () => <Screen scroll contentStyle={{ paddingBottom: 16 }} />, SYSTEM_BAR],
  ['a list', () => <Screen>{list}</Screen>, SYSTEM_BAR],
  ['a list above a footer', () => <Screen footer={footer}>{list}</Screen>, 0],
  [
    'a list above the tabs',
    () => (
      <AboveBar>
        <Screen>{list}</Screen>
      </AboveBar>
    ),
    0,
  ],
  [
    'a list in a layer over the tabs',
    () => (
      <AboveBar>
        <Layer onClose={jest.fn()}>{list}</Layer>
      </AboveBar>
    ),
    SYSTEM_BAR,
  ],
])("%s keeps clear of the system's bar, once", async (_, page, inset) => {
  await draw(page());
  expect(roomAtEnd()).toBe(16 + inset);
});

test('while a footer draws nothing, the list keeps clear of the bar itself', async () => {
  await draw(<Screen footer={footer}>{list}</Screen>);
  const layOut = (height: number) =>
    fireEvent(screen.getByTestId('footer').parent!, 'layout', { nativeEvent: { layout: { height } } });

  await layOut(0);
  expect(roomAtEnd()).toBe(16 + SYSTEM_BAR);
  await layOut(120);
  expect(roomAtEnd()).toBe(16);
});
