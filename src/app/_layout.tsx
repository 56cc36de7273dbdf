import { StatusBar } from 'expo-status-bar';
import { useEffect } from 'react';
import { Dimensions } from 'react-native';
import { initialWindowMetrics, SafeAreaProvider } from 'react-native-safe-area-context';

import { ConsentGate } from '@/components/shell/ConsentGate';
import { CrashScreen } from '@/components/shell/CrashScreen';
import { NextScreens } from '@/components/shell/NextScreens';
import { RootStack } from '@/components/shell/RootStack';
import { UpdateGate } from '@/components/shell/UpdateGate';
import { AlertHost, RailSafeArea } from '@/components/ui';
import { outliveErrors } from '@/lib/device/appRun';
import { useBackKey } from '@/lib/device/backKey';
import { markInteractive, withMetrics } from '@/lib/device/metrics';
import { useModalFocus } from '@/lib/device/modalFocus';
import { usePressKeys } from '@/lib/device/pressKeys';
import { useNotificationObserver } from '@/lib/session/useNotificationObserver';
import { useWechatLaunchObserver } from '@/lib/startup/incomingLinks';
import { startUp } from '@/lib/startup/startUp';

export { CrashScreen as ErrorBoundary };

// If a screen crashes, the tabs and the screens below it stay.
export const unstable_settings = { screenErrorBoundary: CrashScreen };

// A browser reports its frame only after the first render, so a wide list would be built twice.
const { width, height } = Dimensions.get('window');
const firstMetrics = initialWindowMetrics ?? {
  frame: { x: 0, y: 0, width, height },
  insets: { top: 0, right: 0, bottom: 0, left: 0 },
};

function RootLayout() {
  usePressKeys();
  useModalFocus();
  useBackKey();
  useNotificationObserver();
  useWechatLaunchObserver();
  useEffect(() => {
    // Errors before the first screen must end the app, because that is how a faulty update is taken back.
    outliveErrors();
    void startUp().then(markInteractive);
  }, []);

  return (
    <SafeAreaProvider initialMetrics={firstMetrics}>
      <RailSafeArea>
        <StatusBar style="dark" />
        <RootStack />
        <ConsentGate />
        <UpdateGate />
        <NextScreens />
        <AlertHost />
      </RailSafeArea>
    </SafeAreaProvider>
  );
}

export default withMetrics(RootLayout);
