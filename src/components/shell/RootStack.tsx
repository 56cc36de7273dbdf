import { Stack, type NativeStackNavigationOptions } from 'expo-router';
import { Fragment, useState, type PropsWithChildren } from 'react';

import { colors, RailContent } from '@/components/ui';
import { openOnce } from '@/lib/navigation/openOnce';
import { useAuthStore } from '@/lib/session/authStore';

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

/** Nobody finds what another member typed: the screen starts anew for them, and goes on for the same one and a guest. */
function NewForOthers({ children }: PropsWithChildren) {
  const member = useAuthStore((state) => state.user?.userId);
  const [owner, setOwner] = useState({ member, key: 0 });
  if (member && member !== owner.member) setOwner({ member, key: owner.key + (owner.member ? 1 : 0) });
  return <Fragment key={owner.key}>{children}</Fragment>;
}

export function RootStack() {
  return (
    <Stack
      screenOptions={DEFAULTS}
      UNSTABLE_router={openOnce}
      screenLayout={({ route, children }) => {
        const frame = <ScreenFrame>{children}</ScreenFrame>;
        // The login has to outlast its own success.
        const screen = route.name === 'login/index' ? frame : <NewForOthers>{frame}</NewForOthers>;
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
