import { useState, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import {
  SafeAreaFrameContext,
  SafeAreaInsetsContext,
  useSafeAreaFrame,
  useSafeAreaInsets,
} from 'react-native-safe-area-context';

import { BackKey } from '@/components/ui';
import type { PaneRoute } from '@/lib/navigation/matchPaneRoute';
import { SplitHostContext, type SplitHostState } from '@/lib/navigation/pane';
import { layerIdentity, type PaneStack } from '@/lib/navigation/paneStack';
import { SPLIT_SIDE_WIDTH } from '@/lib/navigation/wide';
import { colors } from '@/lib/theme/tokens';

import { PaneLayer } from './PaneLayer';
import { PaneSpinner } from './PaneSpinner';

interface Props {
  side: ReactNode;
  /** Read once, when the host is made. */
  initial?: PaneRoute | null;
  collapsible?: boolean;
}

/** A list in a column, and beside it a stack of the details opened from it. */
export function SplitHost({ side, initial, collapsible = false }: Props) {
  const frame = useSafeAreaFrame();
  const insets = useSafeAreaInsets();
  const [stack, setStack] = useState<PaneStack>(initial ? [initial] : []);
  const [empty, setEmpty] = useState(false);

  const canPop = stack.length > (collapsible ? 0 : 1);
  const collapsed = (collapsible || empty) && stack.length === 0;
  const current = stack[0] ?? null;
  const host: SplitHostState = {
    current,
    setEmpty,
    open(route) {
      setEmpty(false);
      setStack([route]);
    },
  };
  const paneFrame = {
    ...frame,
    x: frame.x + SPLIT_SIDE_WIDTH,
    width: Math.max(frame.width - SPLIT_SIDE_WIDTH - StyleSheet.hairlineWidth, 0),
  };

  return (
    <SplitHostContext value={host}>
      {/* The back key does what the top layer's arrow does. Without an arrow it leaves the list. */}
      {canPop && <BackKey onPress={() => setStack((layers) => layers.slice(0, -1))} />}
      <SafeAreaInsetsContext value={{ ...insets, left: 0, right: 0 }}>
        <View style={styles.row}>
          <SafeAreaFrameContext value={collapsed ? frame : { ...frame, width: SPLIT_SIDE_WIDTH }}>
            <View style={collapsed ? styles.wholeRow : styles.column}>{side}</View>
          </SafeAreaFrameContext>
          {!collapsed && (
            <SafeAreaFrameContext value={paneFrame}>
              <View style={styles.pane} role="region" aria-label="详情">
                {stack.length === 0 && <PaneSpinner />}
                {stack.map((route, index) => (
                  <PaneLayer
                    key={layerIdentity(route, index)}
                    route={route}
                    index={index}
                    covered={index < stack.length - 1}
                    canBack={index > 0 || collapsible}
                    setStack={setStack}
                  />
                ))}
              </View>
            </SafeAreaFrameContext>
          )}
        </View>
      </SafeAreaInsetsContext>
    </SplitHostContext>
  );
}

const styles = StyleSheet.create({
  row: { flex: 1, flexDirection: 'row', backgroundColor: colors.bg },
  wholeRow: { flex: 1 },
  column: { width: SPLIT_SIDE_WIDTH, overflow: 'hidden' },
  pane: {
    flex: 1,
    overflow: 'hidden',
    borderLeftWidth: StyleSheet.hairlineWidth,
    borderLeftColor: colors.border,
  },
});
