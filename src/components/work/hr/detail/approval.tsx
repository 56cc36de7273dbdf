// The approval of a hiring request or a case, as its detail shows it.
import { Text, View } from 'react-native';

import { Button } from '@/components/ui';
import { HrApprovalActions } from '@/components/work/approvals/HrApprovalActions';
import { StepProgress } from '@/components/work/approvals/StepProgress';
import { blockStyles, HrDisclosure, HrPanel, humanDateTime, KV } from '@/components/work/kit';
import type { ApprovalStep } from '@/lib/work/approvals/steps';
import type { StepAction } from '@/lib/work/hr/recordsApi';
import { stepBadge, type NameOf } from '@/lib/work/hr/texts';

import { sheetStyles } from '../sheetStyles';

/**
 * StepProgress calls the child function for a step to get its details. The note is turned into a
 * boolean first, so an empty string is not rendered outside a Text.
 */
export function ApprovalProgress({ steps, nameOf }: { steps: ApprovalStep[]; nameOf: NameOf }) {
  return (
    <HrPanel title="审批进度">
      <StepProgress steps={steps} badge={stepBadge}>
        {(step) => (
          <>
            <View>
              <KV k="负责人" v={nameOf(step.assigneeId)} />
              <KV k="截止时间" v={humanDateTime(step.dueAt)} />
            </View>
            {!!step.note && <Text style={blockStyles.body}>{step.note}</Text>}
          </>
        )}
      </StepProgress>
    </HrPanel>
  );
}

/**
 * Passing titles replaces both labels, as the record type requires one for each action; the
 * actions reported stay 'reject' and 'approve'.
 */
interface DecisionButtonsProps {
  titles?: Record<StepAction, string>;
  disabled: boolean;
  onDecide: (action: StepAction) => void;
}

const STEP_TITLES = { reject: '驳回', approve: '通过当前节点' };

/**
 * Sends nothing itself: the caller's onDecide makes the request, and disabled covers both buttons
 * at once.
 */
export function DecisionButtons({ titles = STEP_TITLES, disabled, onDecide }: DecisionButtonsProps) {
  return (
    <View style={sheetStyles.pair}>
      <Button
        title={titles.reject}
        variant="outline"
        disabled={disabled}
        style={sheetStyles.fill}
        onPress={() => onDecide('reject')}
      />
      <Button
        title={titles.approve}
        disabled={disabled}
        style={sheetStyles.fill}
        onPress={() => onDecide('approve')}
      />
    </View>
  );
}

/**
 * kind and id are handed on unchanged to the approval actions, so they must belong to the same
 * record.
 */
interface MyStepProps {
  kind: 'hiring' | 'case';
  id: number;
  /** The viewer has the section's own buttons to decide with. */
  decidesAbove: boolean;
  reload: () => Promise<unknown>;
}

/**
 * decidesAbove avoids two sets of decision buttons. When true, the part starts closed and is
 * titled for transfer or an added step; when false, it starts open and includes the decision
 * itself.
 */
export function MyStep({ kind, id, decidesAbove, reload }: MyStepProps) {
  return (
    <HrDisclosure title={decidesAbove ? '转审 / 加审' : '审批（轮到我）'} initialOpen={!decidesAbove}>
      <HrApprovalActions kind={kind} id={id} decision={!decidesAbove} reload={reload} />
    </HrDisclosure>
  );
}
