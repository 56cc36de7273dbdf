/*
 * Shows one cost handoff with its total, breakdown and history, and lets staff act on it.
 * `handoffActions` decides from the handoff and the user's access whether the review buttons, the
 * withdraw button or neither appear. The buttons share one opinion field and one way of sending.
 */
import { useState } from 'react';
import { Text, View } from 'react-native';

import { Button } from '@/components/ui';
import { EventHistory } from '@/components/work/approvals/EventHistory';
import { blockStyles, HrField, HrPanel, type WorkflowAction } from '@/components/work/kit';
import { unlessChanged } from '@/lib/load/unlessChanged';
import { handoffActions, handoffBadge } from '@/lib/work/documents/handoffs/rules';
import type { CostHandoff } from '@/lib/work/documents/handoffs/types';
import * as documentsApi from '@/lib/work/facades/documentsApi';
import { formatCents } from '@/lib/work/kit/money';
import { useWorkStore } from '@/lib/workSession/workStore';

import { documentStyles } from './documentStyles';
import { StateBadge } from './StateBadge';

interface HandoffCardProps {
  handoff: CostHandoff;
  /**
   * Only a missing name falls back to the id, as in 门店 #8 for stadium 8; an empty string would be
   * shown as it is.
   */
  stadiumName?: string;
  /**
   * Owned by the caller, so its busy state also covers other requests the caller runs through it.
   */
  action: WorkflowAction;
}

export function HandoffCard({ handoff, stadiumName, action }: HandoffCardProps) {
  const { id, stadiumId, total, summary, events } = handoff;
  const access = useWorkStore((s) => s.access);
  const { review, withdraw, approveTitle } = handoffActions(handoff, access);
  const [opinion, setOpinion] = useState('');
  // Builds the props shared by the three buttons. An opinion of spaces alone trims to nothing and
  // keeps them disabled, but the text is sent untrimmed.
  const sends = (request: () => Promise<unknown>) => ({
    disabled: action.busy || !opinion.trim(),
    // `opinion` is the text of the render in which the button was pressed, the same text that the
    // request carries, so it is the right base for telling whether the field has been edited
    // since.
    onPress: () => action.run(request, () => setOpinion(unlessChanged(opinion, ''))),
  });

  // The opinion field appears only along with a button that needs it. Summary names serve as keys
  // and must differ within one handoff.
  return (
    <HrPanel title={stadiumName ?? `门店 #${stadiumId}`} action={<StateBadge {...handoffBadge(handoff)} />}>
      <Text style={documentStyles.amount}>{formatCents(total)}</Text>
      <View>
        {summary.map(({ name, amount }) => (
          <Text key={name} style={blockStyles.body}>{`${name} · ${formatCents(amount)}`}</Text>
        ))}
      </View>
      {(review || withdraw) && (
        <HrField label="处理意见" placeholder="必填，写好后才能操作" value={opinion} onChange={setOpinion} />
      )}
      {review && (
        <View style={documentStyles.buttons}>
          <Button
            variant="outline"
            title="退回人事"
            {...sends(() => documentsApi.reviewCostHandoff(id, 'reject', opinion))}
            style={documentStyles.fill}
          />
          <Button
            title={approveTitle}
            {...sends(() => documentsApi.reviewCostHandoff(id, 'approve', opinion))}
            style={documentStyles.fill}
          />
        </View>
      )}
      {withdraw && (
        <Button
          variant="outline"
          title="撤回当前交接"
          {...sends(() => documentsApi.withdrawCostHandoff(id, opinion))}
        />
      )}
      <EventHistory title="交接历史" events={events} />
    </HrPanel>
  );
}
