/*
 * Shows one HR flow in full and lets the viewer act on it. It reads everything from `flow` and
 * keeps no state; the actions at the bottom send the decision, call `reload`, and return to the
 * list through `onBack`.
 */
import { StyleSheet, Text, View } from 'react-native';

import { Button } from '@/components/ui';
import { blockStyles, humanDateTime, KV } from '@/components/work/kit';
import { flowStepBadge, flowStepText, type HrApprovalFlow } from '@/lib/work/approvals/hrApprovalFlow';

import { HrApprovalActions } from './HrApprovalActions';
import { StepProgress } from './StepProgress';

interface HrFlowDetailProps {
  flow: HrApprovalFlow;
  /**
   * Used by the back button and also after a successful action, so it has to work without any
   * argument.
   */
  onBack: () => void;
  reload: () => unknown;
}

/**
 * The step whose index equals `flow.stepIndex` is marked as the current one; with a `stepIndex` of
 * 1 that is the second step. `decision` is not passed to the actions, so approve and reject are
 * shown here.
 */
export function HrFlowDetail({ flow, onBack, reload }: HrFlowDetailProps) {
  return (
    <>
      <Button size="sm" variant="ghost" title="‹ 返回列表" onPress={onBack} style={styles.back} />
      <View>
        <KV k="门店" v={flow.stadiumName} />
        <KV k="发起人" v={flow.applicantName} />
        <KV k="发起时间" v={humanDateTime(flow.createdAt)} />
        {flow.fields.map(({ label, value }) => (
          <KV key={label} k={label} v={value} />
        ))}
      </View>
      {!!flow.reason && (
        <Text selectable style={blockStyles.body}>
          {flow.reason}
        </Text>
      )}
      <StepProgress
        steps={flow.steps}
        title={flowStepText}
        badge={(step, index) => flowStepBadge(step, index === flow.stepIndex)}
      />
      <Text style={blockStyles.muted}>{`我的节点截止：${humanDateTime(flow.dueAt)}`}</Text>
      <HrApprovalActions kind={flow.kind} id={flow.id} reload={reload} onDone={onBack} />
    </>
  );
}

const styles = StyleSheet.create({
  back: { alignSelf: 'flex-start', paddingHorizontal: 0 },
});
