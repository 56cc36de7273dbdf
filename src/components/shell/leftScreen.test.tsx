import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { useIsFocused, useNavigation } from 'expo-router';
import { Button, Text } from 'react-native';

import { Layer } from '@/components/ui/Layer';
import { createSignal } from '@/lib/load/signal';
import { useAction } from '@/lib/load/useAction';
import { useReload } from '@/lib/load/useReload';
import { deferred } from '@/testing/deferred';

import { PaneLayer } from './PaneLayer';

jest.mock('@/lib/navigation/paneScreens', () => ({ PANE_SCREENS: { '/form': () => mockForm() } }));

const changed = createSignal();
const refocused = createSignal();
const onDone = jest.fn();
const reload = jest.fn();
let reply = deferred<void>();

function Form() {
  const { run } = useAction();
  useReload(reload, { reloadOn: changed });
  const save = () => run({ request: () => reply.promise, announces: changed, onDone, onError: '保存失败' });
  return (
    <Layer onClose={jest.fn()}>
      <Text>sheet</Text>
      <Button title="保存" onPress={() => void save()} />
    </Layer>
  );
}
const mockForm = () => <Form />;

type Place = 'shown' | 'under a pane' | 'under a screen' | 'closed';

let place: Place;
const navigation = {
  isFocused: () => place !== 'under a screen',
  addListener: (_: string, listener: () => void) => refocused.listen(listener),
};

function pane() {
  jest.mocked(useIsFocused).mockReturnValue(navigation.isFocused());
  if (place === 'closed') return <Text>list</Text>;
  const route = { pathname: '/form', params: {} };
  return (
    <PaneLayer route={route} index={0} covered={place === 'under a pane'} canBack setStack={jest.fn()} />
  );
}

async function moveTo(next: Place) {
  place = next;
  await screen.rerender(pane());
  if (next === 'shown') await act(async () => refocused.announce());
}

beforeEach(async () => {
  jest.clearAllMocks();
  jest.mocked(useNavigation).mockReturnValue(navigation);
  reply = deferred();
  place = 'shown';
  await render(pane());
  await fireEvent.press(screen.getByText('保存'));
});

const sheet = () => screen.queryByText('sheet', { includeHiddenElements: true });

test.each<Place>(['under a pane', 'under a screen'])(
  '%s, a screen holds back its sheet and its next step until the user returns',
  async (away) => {
    await moveTo(away);
    await act(async () => reply.resolve());
    expect(sheet()).toBeNull();
    expect(onDone).not.toHaveBeenCalled();

    await moveTo('shown');
    expect(sheet()).not.toBeNull();
    await moveTo(away);
    await moveTo('shown');
    expect(onDone).toHaveBeenCalledTimes(1);
  },
);

test('a closed screen takes no next step, but its change is announced', async () => {
  const heard = jest.fn();
  changed.listen(heard);
  await moveTo('closed');
  await act(async () => reply.resolve());
  expect(onDone).not.toHaveBeenCalled();
  expect(heard).toHaveBeenCalledTimes(1);
});

test('a change reloads a shown screen at once, and a covered one once on the return', async () => {
  changed.announce();
  expect(reload).toHaveBeenCalledTimes(1);
  await moveTo('under a pane');
  changed.announce();
  changed.announce();
  expect(reload).toHaveBeenCalledTimes(1);
  await moveTo('shown');
  expect(reload).toHaveBeenCalledTimes(2);
});
