import 'expo-router/testing-library';

import { act, render } from '@testing-library/react-native';
import { ExpoRoot, Slot } from 'expo-router';
import { getMockContext } from 'expo-router/build/testing-library/mock-config';

import { acceptConsent, hasConsent } from '@/lib/startup/consent';

import { markInteractive, setMetricsConsent, withMetrics } from './metrics';

jest.unmock('expo-router');
jest.unmock('./metrics');

const mockReport = jest.fn();
const mockSetConsent = jest.fn();
jest.mock('expo-app-metrics', () => ({
  __esModule: true,
  default: {
    getMainSession: () => ({ addMetric: mockReport }),
    markInteractive: (...details: unknown[]) => mockReport(...details),
    setNetworkTracesConfig() {},
  },
  AppMetricsRoot: ({ children }: { children: unknown }) => children,
  setErrorHandlerEnabled() {},
}));
jest.mock('./expoProject', () => ({ expoProjectId: 'ralvo' }));
jest.mock('expo', () => ({
  ...jest.requireActual('expo'),
  requireNativeModule: () => ({
    configure() {},
    setBundleDefaults() {},
    setConsent: async (consent: string) => mockSetConsent(consent),
  }),
}));

test('a screen is reported by the pattern of its address alone', async () => {
  const Root = withMetrics(Slot);
  const context = getMockContext({ _layout: () => <Root />, 'customer/[id]': () => null });
  await render(<ExpoRoot context={context} location="/customer/4711?phone=13800000001" />);
  markInteractive();
  const reported = JSON.stringify(mockReport.mock.calls);
  expect(reported).toContain('/customer/[id]');
  expect(reported).not.toMatch(/4711|13800000001/);
});

test('nothing is kept or sent before the terms are accepted', async () => {
  setMetricsConsent(await hasConsent());
  await acceptConsent();
  await act(async () => {});
  expect(mockSetConsent.mock.calls).toEqual([['not-granted'], ['granted']]);
});
