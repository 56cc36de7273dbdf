import { act } from '@testing-library/react-native';
import { router, Stack } from 'expo-router';
import { renderRouter } from 'expo-router/testing-library';

import { openOnce } from './openOnce';

jest.unmock('expo-router');
jest.unmock('expo-router/_ctx');

const Layout = () => <Stack UNSTABLE_router={openOnce} />;
const Screen = () => null;

const orders = () => router.push('/orders');
const order = (id: number) => () => router.push({ pathname: '/order/[id]', params: { id } });
const backToOrders = () => router.replace('/orders');
const back = () => router.back();

test.each<[string, (() => void)[], string[]]>([
  ['a double press opens a screen once', [orders, order(1), order(1)], ['/order/1', '/orders', '/']],
  ['another record opens above', [order(1), order(2)], ['/order/2', '/order/1', '/']],
  ['the same one opens again after the return', [order(1), back, order(1)], ['/order/1', '/']],
  ['a screen gives way to the one beneath it', [orders, order(1), backToOrders], ['/orders', '/']],
])('%s', async (_, steps, expected) => {
  const app = await renderRouter({ _layout: Layout, index: Screen, orders: Screen, 'order/[id]': Screen });
  await act(async () => steps.forEach((step) => step()));

  const wayBack = [app.getPathname()];
  while (router.canGoBack()) {
    await act(async () => back());
    wayBack.push(app.getPathname());
  }
  expect(wayBack).toEqual(expected);
});
