/*
 * Lays must-confirm notices over the screen one at a time. The polled rows and the ids handled so
 * far go into mustConfirmQueue, which picks the current notice; when its card reports done, the id
 * is added and the next render moves on.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { colors, Layer, spacing, useRailInsets } from '@/components/ui';
import { useKeyboardHeight } from '@/lib/device/keyboard';
import { usePolledRows } from '@/lib/work/core/usePolledRows';
import { mustConfirmQueue, mustConfirmQueueLabel } from '@/lib/work/hr/mustConfirm';
import { mustConfirmApi } from '@/lib/work/hr/mustConfirmApi';

import { NoticeCard } from './NoticeCard';

/**
 * Passed as the layer's onClose, so a request to close changes nothing and the notice stays.
 */
const swallowBackKey = () => {};

/** Covers the workbench with one notice after another, until each is confirmed or answered. */
export function MustConfirmNotice() {
  const { rows } = usePolledRows(mustConfirmApi.list, { perPortal: false, onFailure: 'keep' });
  const [handledIds, setHandledIds] = useState<number[]>([]);
  const { current, index, total } = mustConfirmQueue(rows, handledIds);

  const insets = useSafeAreaInsets();
  const rails = useRailInsets();
  const keyboard = useKeyboardHeight(current !== null);
  // This return has to stay below the hooks, since React needs them in the same order at each
  // render, also when the queue is empty.
  if (!current) return null;

  const margins = {
    paddingTop: insets.top + spacing.md,
    paddingBottom: keyboard + insets.bottom + spacing.md,
    paddingLeft: rails.left + spacing.xl,
    paddingRight: rails.right + spacing.xl,
  };

  // The key remounts the card for each notice, so typed feedback, errors and the reading time
  // don't carry over.
  return (
    <Layer label="通知" onClose={swallowBackKey}>
      <View style={[styles.backdrop, margins]}>
        <NoticeCard
          key={current.id}
          notice={current}
          queueLabel={mustConfirmQueueLabel(index, total)}
          onDone={() => setHandledIds((ids) => [...ids, current.id])}
        />
      </View>
    </Layer>
  );
}

const styles = StyleSheet.create({
  backdrop: { flex: 1, alignItems: 'center', justifyContent: 'center', backgroundColor: colors.overlay },
});
