/*
 * Heads the enrollment list with its size and, for a viewer who calls the roll, the batch
 * controls, whose mode is read from rollCall.selection: null is off, while an array is on, even an
 * empty one.
 */
import { colors } from '@/components/ui';
import { SectionTitle } from '@/components/work/kit';
import { formatNumber } from '@/lib/format/number';
import { type PlanEnrollment } from '@/lib/work/plans/types';
import type { RollCall } from '@/lib/work/plans/useRollCall';

import { SmallButton } from './SmallButton';

interface EnrollmentsHeadProps {
  active: readonly PlanEnrollment[];
  /** Absent where the viewer does not call the roll. */
  rollCall?: RollCall;
  onBatch: () => void;
}

export function EnrollmentsHead({ active, rollCall, onBatch }: EnrollmentsHeadProps) {
  const title = `报名列表 · ${formatNumber(active.length)} 人`;
  if (!rollCall || active.length === 0) return <SectionTitle title={title} />;

  const { selection, select } = rollCall;
  // Starts with nobody ticked. The empty array is truthy, so the next render shows the batch
  // controls.
  function startBatch() {
    select([]);
    onBatch();
  }

  if (!selection) {
    return (
      <SectionTitle
        title={title}
        right={<SmallButton title="批量点到" tint={colors.primary} onPress={startBatch} />}
      />
    );
  }

  // Compares counts only, which holds as long as the selection contains distinct ids from active.
  // With 12 enrolled and 11 ticked the button still selects all, replacing the list instead of
  // adding to it.
  const hasAll = selection.length === active.length;
  return (
    <SectionTitle
      title={title}
      right={
        <>
          <SmallButton
            title={hasAll ? '全不选' : '全选'}
            tint={colors.primary}
            onPress={() => select(hasAll ? [] : active.map(({ id }) => id))}
          />
          <SmallButton title="取消" onPress={() => select(null)} />
        </>
      }
    />
  );
}
