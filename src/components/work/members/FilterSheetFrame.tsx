/*
 * Gives filter sheets a common frame with reset and confirm buttons. The fields come in as
 * children and edit a draft in pending; only confirming passes that draft to onApply, so closing
 * the sheet applies nothing.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Sheet, spacing } from '@/components/ui';
import type { Pending } from '@/components/work/kit';

import { ResetAndConfirm } from './ResetAndConfirm';

export interface FilterSheetProps<Filters> {
  pending: Pending<Filters>;
  onApply: (filters: Filters) => void;
}

interface FrameProps<Filters> extends FilterSheetProps<Filters> {
  maxHeightRatio: number;
  /** What a reset goes back to. */
  initial: Filters;
  children: ReactNode;
}

export function FilterSheetFrame<Filters>({
  pending,
  onApply,
  maxHeightRatio,
  initial,
  children,
}: FrameProps<Filters>) {
  // Applies the draft before closing. A reset only replaces the draft with initial and still needs
  // confirming.
  function confirm() {
    onApply(pending.choice);
    pending.close();
  }
  return (
    <Sheet
      visible={pending.visible}
      title="筛选"
      maxHeightRatio={maxHeightRatio}
      onClose={pending.close}
      footer={
        <ResetAndConfirm resetTitle="重置" onReset={() => pending.setChoice(initial)} onConfirm={confirm} />
      }
    >
      <View style={styles.fields}>{children}</View>
    </Sheet>
  );
}

const styles = StyleSheet.create({
  fields: { gap: spacing.md },
});
