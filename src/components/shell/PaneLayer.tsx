import { Try } from 'expo-router/build/views/Try';
import { Suspense, useContext, type Dispatch, type SetStateAction } from 'react';
import { StyleSheet, View } from 'react-native';

import { PressShield } from '@/components/ui';
import type { PaneRoute } from '@/lib/navigation/matchPaneRoute';
import { PaneContext, PaneLayoutContext, type PaneState } from '@/lib/navigation/pane';
import { PANE_SCREENS } from '@/lib/navigation/paneScreens';
import { pushAbove, replaceAt, type PaneStack } from '@/lib/navigation/paneStack';
import { colors } from '@/lib/theme/tokens';

import { CrashScreen } from './CrashScreen';
import { PaneSpinner } from './PaneSpinner';
import { ScreenFrame } from './ScreenFrame';

interface Props {
  route: PaneRoute;
  index: number;
  covered: boolean;
  canBack: boolean;
  setStack: Dispatch<SetStateAction<PaneStack>>;
}

/** One screen of the pane stack. It stays mounted while covered, so that going back finds it as it was left. */
export function PaneLayer({ route, index, covered, canBack, setStack }: Props) {
  const Screen = PANE_SCREENS[route.pathname];
  const layOut = useContext(PaneLayoutContext);

  const pane: PaneState = {
    params: route.params,
    canBack,
    back: () => setStack((stack) => (canBack ? stack.slice(0, index) : stack)),
    push: (next) => setStack((stack) => pushAbove(stack, index, next)),
    replace: (next) => setStack((stack) => replaceAt(stack, index, next)),
  };

  return (
    <View style={[StyleSheet.absoluteFill, styles.layer, covered && styles.covered]} aria-hidden={covered}>
      <PaneContext value={pane}>
        <ScreenFrame covered={covered}>
          <Try catch={CrashScreen}>
            {/* The screen's code may arrive after its frame. */}
            <Suspense fallback={<PaneSpinner />}>
              <PressShield>{layOut(route, Screen && <Screen />)}</PressShield>
            </Suspense>
          </Try>
        </ScreenFrame>
      </PaneContext>
    </View>
  );
}

const styles = StyleSheet.create({
  layer: { backgroundColor: colors.bg },
  // `visibility` is for the browser, where the tab key would still reach what is merely transparent.
  covered: { opacity: 0, pointerEvents: 'none', visibility: 'hidden' },
});
