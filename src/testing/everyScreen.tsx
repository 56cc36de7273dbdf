import 'expo-router/testing-library';

import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { ExpoRoot, router } from 'expo-router';
import { ctx } from 'expo-router/_ctx';
import { Dimensions } from 'react-native';

import { keyValueStore } from '@/lib/device/storage';
import { useAlertQueue } from '@/lib/dialog/alerts';
import { useAuthStore } from '@/lib/session/authStore';

import { COURT_ORDER } from '../../backend/platform/booking/cast';
import { CARD } from '../../backend/platform/cards/cast';
import { PEOPLE, STORE } from '../../backend/core/cast';
import { GOODS } from '../../backend/platform/mall/cast';
import { startStandIn, type StandIn } from './standIn';

jest.mock('expo-router/_ctx', () => ({
  ctx: require('expo-router/build/testing-library/mock-config').getMockContext('src/app'),
}));

// Libraries whose native halves have no usable double; null is a build without the library.
jest.mock('expo-video', () => ({}));
jest.mock('expo-observe', () => null);
jest.mock('react-native-webview', () => ({ WebView: require('react-native').View }));
jest.mock('expo-notifications', () => null);

const SEED_PASSWORD = 'Screens@1';
const FIRST_CONTRACT = 301;

/** What a screen needs to be full. Every route also gets a store as `id` and `sid`, which is enough for most. */
const PARAMS: Record<string, Record<string, number>> = {
  '/cards/[id]': { id: CARD.courtValue },
  '/esign': { esignId: FIRST_CONTRACT, stadiumId: STORE.haidian },
  '/mall/[id]': { id: GOODS.shirt },
  '/orders/[id]': { id: COURT_ORDER.coming },
  '/payment': { orderId: COURT_ORDER.unpaid },
};

/** What the app says in place of a screen. */
const DEAD_ENDS = /页面没能打开|加载失败|不存在|请先登录|工作身份$/;

const routes = ctx
  .keys()
  .filter((file) => !/\/[_+]/.test(file))
  .map((file) => file.replace(/^\.|\/\(\w+\)|(\/index)?\.tsx$/g, '') || '/');

let standIn: StandIn;
let complaints: string[];

async function settle() {
  while (await act(standIn.answerAll));
}

async function resizeWindow(width: number) {
  const frame = { x: 0, y: 0, width, height: 800 };
  const insets = { top: 24, right: 0, bottom: 16, left: 0 };
  await act(() => Dimensions.set({ window: { ...frame, scale: 2, fontScale: 1 } }));
  for (const area of screen.container.queryAll(({ type }) => type === 'RNCSafeAreaProvider')) {
    await fireEvent(area, 'insetsChange', { nativeEvent: { frame, insets } });
  }
  await settle();
}

beforeAll(async () => {
  standIn = await startStandIn({ SEED_PASSWORD });
  await keyValueStore.set('privacy_consent_accepted_v2', '1');
});

beforeEach(() => {
  complaints = [];
  useAlertQueue.setState([], true);
  // Clocks tick and animations end when they please, not only inside `act`.
  const note = (...said: unknown[]) =>
    /not wrapped in act/.test(String(said[0])) || complaints.push(said.map(String).join(' '));
  jest.spyOn(console, 'error').mockImplementation(note);
  jest.spyOn(console, 'warn').mockImplementation(note);
});

afterAll(() => standIn.stop());

describe.each([
  ['a member', PEOPLE.regular, routes.filter((route) => !route.startsWith('/work'))],
  ['the owner', PEOPLE.owner, routes.filter((route) => route.startsWith('/work'))],
])('every screen draws on Android for %s', (_, person, theirRoutes) => {
  beforeAll(() => useAuthStore.getState().loginPassword(person.phone, SEED_PASSWORD));
  afterAll(() => useAuthStore.getState().logout());

  test.each(theirRoutes)('%s, on a phone and then on a tablet', async (pathname) => {
    await render(<ExpoRoot context={ctx} location="/" />);
    await resizeWindow(390);
    const params = { id: STORE.chaoyang, sid: STORE.chaoyang, ...PARAMS[pathname] };
    await act(() => router.push({ pathname, params }));

    for (const width of [390, 1100]) {
      await resizeWindow(width);
      expect(complaints).toEqual([]);
      expect(screen.queryAllByText(DEAD_ENDS).map((text) => text.children)).toEqual([]);
    }
  });
});
