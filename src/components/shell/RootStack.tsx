import { Stack, type NativeStackNavigationOptions } from 'expo-router';

import { colors, RailContent } from '@/components/ui';
import { openOnce } from '@/lib/navigation/openOnce';

import { ScreenFrame } from './ScreenFrame';

const DEFAULTS: NativeStackNavigationOptions = {
  headerShown: false,
  contentStyle: { backgroundColor: colors.bg },
};

const PRESENTATIONS: Record<string, NativeStackNavigationOptions> = {
  '(tabs)': {},
  favorites: {},
  'login/index': {
    presentation: 'transparentModal',
    animation: 'fade',
    contentStyle: { backgroundColor: 'transparent' },
  },
  // Articles open above the login too, and would otherwise take on its presentation.
  article: { presentation: 'card' },
  'onboarding/bind-club': { presentation: 'modal', gestureEnabled: false },
  notifications: {},
  post: { presentation: 'card' },
  publish: { presentation: 'fullScreenModal' },
  video: { animation: 'fade', contentStyle: { backgroundColor: colors.black } },
};

export function RootStack() {
  return (
    <Stack
      screenOptions={DEFAULTS}
      UNSTABLE_router={openOnce}
      screenLayout={({ route, children }) => {
        const screen = <ScreenFrame>{children}</ScreenFrame>;
        // The tab bar runs from edge to edge, so each tab keeps clear of the rails by itself.
        return route.name === '(tabs)' ? screen : <RailContent>{screen}</RailContent>;
      }}
    >
      {Object.entries(PRESENTATIONS).map(([name, options]) => (
        <Stack.Screen key={name} name={name} options={options} />
      ))}
    </Stack>
  );
}
