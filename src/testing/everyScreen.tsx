import 'expo-router/testing-library';

import {
  act,
  cleanup,
  fireEvent,
  isHiddenFromAccessibility,
  render,
  screen,
} from '@testing-library/react-native';
import { ExpoRoot, router } from 'expo-router';
import { ctx } from 'expo-router/_ctx';
import { getRouteInfoFromState } from 'expo-router/build/global-state/getRouteInfoFromState';
import { navigationRef } from 'expo-router/build/global-state/navigationRef';
import { Dimensions } from 'react-native';

import { keyValueStore } from '@/lib/device/storage';
import { useAlertQueue } from '@/lib/dialog/alerts';
import { loadLayouts, loadScreen, withoutOptionalSegments } from '@/lib/navigation/routes';
import { sendSms } from '@/lib/session/api';
import { useAuthStore } from '@/lib/session/authStore';

import type { Example, Screens } from '../../e2e/testing/examples';
import { layoutFaults } from './layoutFaults';
import { isListRow, layOut, type Box, type PhoneWindow } from './phoneLayout';
import { startStandIn, type StandIn } from './standIn';
import { misjudgedScreens, type Drawn } from './whoMayOpen';

jest.mock('expo-router/_ctx', () => ({
  ctx: require('expo-router/build/testing-library/mock-config').getMockContext('src/app'),
}));

// Libraries whose native part has no usable double. Null stands for a build without the library.
jest.mock('expo-observe', () => null);
jest.mock('react-native-webview', () => ({ WebView: require('react-native').View }));
jest.mock('expo-notifications', () => null);

const TABLET = { width: 1100, height: 800, fontScale: 1 };
const PHONE = { width: 390, height: 800, fontScale: 1 };
const PHONES = [
  PHONE,
  { ...PHONE, fontScale: 1.3 },
  { ...PHONE, width: 360, fontScale: 1.3 },
  { ...PHONE, width: 360 },
];

const SMS_CODE = '246810';
const PATIENCE_MS = 10_000;

/** Texts that the app shows in place of a screen. */
const DEAD_ENDS = /页面没能打开|加载失败|不存在|请先登录|工作身份$|暂无此项权限|没有.*权限|无权|^重试$/;

const { SCREENS }: { SCREENS: Screens } = require(expect.getState().testPath!);

let standIn: StandIn;
let complaints: string[];
const drawnForStaff: Drawn[] = [];

const spinners = () =>
  screen.container
    .queryAll(
      ({ type, props }) =>
        type === 'ActivityIndicator' || props['aria-label'] === '加载中' || props.accessibilityState?.busy,
    )
    .filter((spinner) => !isHiddenFromAccessibility(spinner));

async function settle() {
  const giveUpAt = performance.now() + PATIENCE_MS;
  while (((await act(standIn.answerAll)) || spinners().length > 0) && performance.now() < giveUpAt);
}

// With a code, since not everybody has a password.
async function signIn(person: Example['as']) {
  if (!person) return;
  await sendSms(person.phone);
  await useAuthStore.getState().loginSms(person.phone, SMS_CODE);
}

function shownRoute() {
  const { segments } = getRouteInfoFromState(navigationRef.getRootState());
  return withoutOptionalSegments(`/${segments.join('/')}`);
}

/** Everything that shows that the screen is missing or incomplete. */
const faults = ({ refusal, hint }: Example) => [
  ...complaints,
  ...standIn
    .takeRefusals()
    .filter((request) => !(refusal && request.includes(refusal)))
    // Roles that may not read the store records go on to ask for the stores' names.
    .filter((request) => !/^\/api\/stadiums: .*FORBIDDEN/.test(request))
    .map((request) => `refused: ${request}`),
  ...screen
    .queryAllByText(DEAD_ENDS)
    .map((text) => `says: ${text.children.join('')}`)
    .filter((said) => !(hint && said.includes(hint))),
  ...spinners().map(() => 'a spinner that does not end'),
];

async function resizeWindow({ fontScale, ...size }: PhoneWindow) {
  const frame = { x: 0, y: 0, ...size };
  const insets = { top: 24, right: 0, bottom: 16, left: 0 };
  await act(() => Dimensions.set({ window: { ...size, scale: 2, fontScale } }));
  for (const area of screen.container.queryAll(({ type }) => type === 'RNCSafeAreaProvider')) {
    await fireEvent(area, 'insetsChange', { nativeEvent: { frame, insets } });
  }
  await settle();
}

/** Tells every view its size, as a device does. Long lists get theirs from their own test setup. */
function reportSizes(boxes: Box[]) {
  for (const { element, parent, x, y, width, height } of boxes) {
    if (isListRow(element)) continue;
    const layout = { x: x - (parent?.x ?? 0), y: y - (parent?.y ?? 0), width, height };
    element.props.onLayout?.({ nativeEvent: { layout }, persist() {} });
  }
}

async function faultsOn(phone: PhoneWindow) {
  await resizeWindow(phone);
  const boxes = await layOut(screen.container, phone);
  await act(() => reportSizes(boxes));
  return layoutFaults(await layOut(screen.container, phone), phone);
}

beforeAll(async () => {
  standIn = await startStandIn({ SMS_CODE });
  await keyValueStore.set('privacy_consent_accepted_v2', '1');
});

beforeEach(() => {
  complaints = [];
  useAlertQueue.setState([], true);
  // Clocks and animations also change the state outside `act`, which is no fault.
  const note = (...said: unknown[]) =>
    /not wrapped in act/.test(String(said[0])) || complaints.push(said.map(String).join(' '));
  jest.spyOn(console, 'error').mockImplementation(note);
  jest.spyOn(console, 'warn').mockImplementation(note);
});

afterEach(async () => {
  await cleanup();
  await useAuthStore.getState().logout();
  while (await standIn.answerAll());
  standIn.takeRefusals();
});

afterAll(() => standIn.stop());

test.each(Object.entries(SCREENS))('%s draws on a phone and then on a tablet', async (pathname, example) => {
  // Compiled before, since that may take longer than a request may.
  await loadLayouts(pathname);
  await loadScreen(pathname);
  await signIn(example.as);
  await render(<ExpoRoot context={ctx} location="/" />);
  await resizeWindow(PHONE);
  standIn.takeReads();
  await act(() => router.push({ pathname, params: example.params }));
  await settle();
  const reads = standIn.takeReads().map(({ path }) => path);
  expect(faults(example)).toEqual([]);
  expect(shownRoute()).toBe(pathname);
  if (pathname.startsWith('/work/')) drawnForStaff.push({ pathname, params: example.params, reads });

  const unreadable: string[] = [];
  for (const phone of PHONES) unreadable.push(...(await faultsOn(phone)));
  expect(unreadable).toEqual([]);

  await resizeWindow(TABLET);
  expect(faults(example)).toEqual([]);
});

// Runs last, when it is known what the screens read.
if (Object.keys(SCREENS).some((pathname) => pathname.startsWith('/work/'))) {
  test('its staff screens open to those who may read what they show', async () => {
    expect(await misjudgedScreens(standIn, SMS_CODE, drawnForStaff)).toEqual([]);
  });
}
