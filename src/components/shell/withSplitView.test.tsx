import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { router } from 'expo-router';
import { BackHandler, Button, DeviceEventEmitter, Text } from 'react-native';
import { SafeAreaFrameContext, SafeAreaInsetsContext } from 'react-native-safe-area-context';

import { useReload } from '@/lib/load/useReload';
import { usePaneBack, usePaneNav, useScreenParams, useSplitAutoOpen } from '@/lib/navigation/pane';

import { withSplitView, type SplitViewOptions } from './withSplitView';

jest.mock('@/lib/navigation/routes', () => ({
  loadScreen: async () => ({ default: mockVenue }),
}));

const shownAgain = jest.fn();

function Venue() {
  const { id } = useScreenParams();
  const { push, replace } = usePaneNav();
  const { canBack, back } = usePaneBack();
  useReload(() => shownAgain(id), { reloadOnFocus: true });
  return (
    <>
      <Text>venue {id}</Text>
      {canBack && <Button title="back" onPress={back} />}
      <Button title="deeper" onPress={() => push(`/venue/${id}0`)} />
      <Button title="swap" onPress={() => replace('/venue/7')} />
      <Button title="pay" onPress={() => replace('/payment')} />
    </>
  );
}
// A detail that is a list itself must not split the pane again.
const mockVenue = withSplitView(Venue);

function Venues({ first }: { first: string | null }) {
  const { push } = usePaneNav();
  useSplitAutoOpen(first, true);
  return <Button title="second" onPress={() => push('/venue/2')} />;
}

function open({
  width = 700,
  first = '/venue/1',
  ...options
}: SplitViewOptions & { width?: number; first?: string | null }) {
  const List = withSplitView(Venues, options);
  return render(
    <SafeAreaInsetsContext value={{ top: 0, right: 0, bottom: 0, left: 0 }}>
      <SafeAreaFrameContext value={{ x: 0, y: 0, width, height: 800 }}>
        <List first={first} />
      </SafeAreaFrameContext>
    </SafeAreaInsetsContext>,
  );
}

const press = (name: string) => fireEvent.press(screen.getByText(name.toUpperCase()));
const layers = () =>
  screen.queryAllByText(/^venue/, { includeHiddenElements: true }).map((text) => text.children[1]);

beforeEach(() => jest.clearAllMocks());

test.each<[string, Parameters<typeof open>[0], string[], string[], string[]]>([
  ['the first item opens by itself', {}, [], ['1'], []],
  [
    'an initial route is left standing',
    { initial: () => ({ pathname: '/post', params: { id: '9' } }) },
    [],
    ['9'],
    [],
  ],
  ['details stack up and go back', {}, ['deeper', 'deeper', 'back'], ['1', '10'], []],
  ['the list replaces the whole stack', {}, ['deeper', 'second'], ['2'], []],
  ['a layer replaces itself', {}, ['deeper', 'swap'], ['1', '7'], []],
  ['a layer gives way to a full screen', {}, ['deeper', 'pay'], ['1'], ['/payment']],
  ['the only layer stays under a full screen', {}, ['pay'], ['1'], ['/payment']],
  ['a collapsible pane closes and stays closed', { collapsible: true }, ['back'], [], []],
  ['a narrow window leaves everything to the router', { width: 699.5 }, ['second'], [], ['/venue/2']],
])('%s', async (_, options, presses, expectedLayers, fullScreens) => {
  await open(options);
  for (const name of presses) await press(name);
  expect(layers()).toEqual(expectedLayers);
  expect(jest.mocked(router.push).mock.calls.flat()).toEqual(fullScreens);
});

test('an empty list takes the whole width until an item is opened, which has no way back', async () => {
  await open({ first: null });
  expect(screen.queryByLabelText('详情')).toBeNull();
  await press('second');
  expect(layers()).toEqual(['2']);
  expect(screen.queryByText('BACK')).toBeNull();
});

test('a layer that is uncovered counts as shown again', async () => {
  await open({});
  await press('deeper');
  expect(shownAgain).not.toHaveBeenCalled();
  await press('back');
  expect(shownAgain.mock.calls).toEqual([['1']]);
});

test.each([
  [false, [['1', '10'], ['1']]],
  [true, [['1', '10'], ['1'], []]],
])('the back key closes layers before it leaves the list (collapsible: %s)', async (collapsible, steps) => {
  const leaveList = jest.fn(() => true);
  const routersTurn = BackHandler.addEventListener('hardwareBackPress', leaveList);
  const pressBackKey = () => act(async () => DeviceEventEmitter.emit('hardwareBackPress'));
  await open({ collapsible });
  await press('deeper');
  await press('deeper');
  for (const left of steps) {
    await pressBackKey();
    expect(layers()).toEqual(left);
  }
  await pressBackKey();
  expect(leaveList).toHaveBeenCalledTimes(1);
  routersTurn.remove();
});
