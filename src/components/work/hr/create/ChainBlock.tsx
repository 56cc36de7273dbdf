/*
 * Shows the approval chain proposed for a request and lets the user switch to editing it by hand.
 * The chain object owns the state: this block reads its flags in a fixed order, then draws either
 * the planned steps or the editor. Skipped steps are listed with their reasons in both modes.
 */
import { Text, View } from 'react-native';

import { Button, RetryLine } from '@/components/ui';
import { HrStepsEditor } from '@/components/work/approvals/HrStepsEditor';
import { blockStyles, type NamedOption } from '@/components/work/kit';
import { chinaDate } from '@/lib/work/approvals/hrFlow';
import type { FlowChain } from '@/lib/work/hr/useFlowChain';

interface ChainBlockProps {
  chain: FlowChain;
  /** Shown until a chain can be proposed. */
  waitingText: string;
  /**
   * Candidates for a step's assignee, offered in the editor.
   */
  people: NamedOption[];
}

export function ChainBlock({ chain, waitingText, people }: ChainBlockProps) {
  if (!chain.enabled) return <Text style={blockStyles.muted}>{waitingText}</Text>;
  if (chain.loading) return <Text style={blockStyles.muted}>正在解析审批链…</Text>;
  // Before the first answer this retry line is all there is to show. Once there is an answer, it
  // sits above the chain, so a later error does not hide the steps.
  const failure = !!chain.error && <RetryLine error={chain.error} onRetry={chain.reload} />;
  if (!chain.isAnswered) return failure;

  const { plan, planned, rows, custom } = chain;
  // The plan can be absent even here, and then no suffix is drawn. Any source other than
  // 'configured' reads as the system default.
  const source = plan && (plan.source === 'configured' ? '（按审批规则）' : '（系统默认）');
  // Planned steps are keyed by assignee, so one person may hold one step at most. A row added in
  // the editor copies the first row's due date, or starts with an empty one when there are no
  // rows.
  return (
    <>
      {failure}
      <View style={blockStyles.inset}>
        <View style={blockStyles.row}>
          <Text style={blockStyles.title}>审批链{source}</Text>
          {planned.length > 0 && (
            <Button
              title={chain.adjusted ? '恢复按规则' : '自定义调整'}
              variant="ghost"
              size="sm"
              onPress={chain.toggle}
            />
          )}
        </View>
        {!custom &&
          planned.map(({ title, assigneeId, assigneeName, dueAt }, index) => (
            <Text key={assigneeId} style={blockStyles.body}>
              {`${index + 1}. ${title} · ${assigneeName} · 截止 ${chinaDate(dueAt)}`}
            </Text>
          ))}
        {plan?.skipped.map(({ title, reason }) => (
          <Text key={title} style={blockStyles.muted}>{`已跳过「${title}」：${reason}`}</Text>
        ))}
        {planned.length === 0 && (
          <Text style={blockStyles.muted}>
            没有解析出审批人，请在下面手动选择；让人事在网页端「组织架构」里补上负责人后就能自动带出。
          </Text>
        )}
      </View>
      {custom && (
        <HrStepsEditor
          kind="approval"
          rows={rows}
          onChange={chain.setRows}
          people={people}
          newRow={() => ({ title: '下一节点', assigneeId: '', dueAt: rows[0]?.dueAt ?? '' })}
        />
      )}
    </>
  );
}
