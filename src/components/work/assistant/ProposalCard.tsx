/*
 * Shows an action that the assistant proposes, tinted by its status, with its summary and any
 * failure. The confirm and cancel buttons exist only while the proposal is pending, and they
 * merely report the choice: the parent carries it out and says through `deciding` that it is under
 * way.
 */
import { StyleSheet, Text, View } from 'react-native';

import { Button, colors, ErrorLine, radius, spacing, textStyles, withAlpha } from '@/components/ui';
import { joined } from '@/lib/format/text';
import { PROPOSAL_STATUS_TEXT, PROPOSAL_STATUS_TINT } from '@/lib/work/assistant/labels';
import { failureOf, isPending } from '@/lib/work/assistant/rules';
import type { WorkAssistantProposal } from '@/lib/work/assistant/types';

interface ProposalCardProps {
  proposal: WorkAssistantProposal;
  deciding: boolean;
  /**
   * True from the confirm button, false from cancel. While `deciding` is set, cancel is disabled
   * and confirm shows its loading title.
   */
  onDecide: (approve: boolean) => void;
}

export function ProposalCard({ proposal, deciding, onDecide }: ProposalCardProps) {
  const { status, label, summary } = proposal;
  // A status without a tint falls back to the secondary ink, which then colours the title, the
  // border and the background alike.
  const tint = PROPOSAL_STATUS_TINT[status] ?? colors.inkSecondary;
  // Also the accessible name of the whole card, so the status is announced together with the
  // label.
  const title = joined([PROPOSAL_STATUS_TEXT[status], label]);
  const failure = failureOf(proposal);
  // The alphas are written as hex bytes over 255: 0x66 is 102, which gives 0.4 for the border, and
  // 0x0f is 15, which gives about 0.06 for the background. Both come from the status tint, so a
  // new status needs just one colour.
  const plate = { borderColor: withAlpha(tint, 0x66 / 255), backgroundColor: withAlpha(tint, 0x0f / 255) };

  return (
    <View role="group" aria-label={title} style={[styles.card, plate]}>
      <Text style={[textStyles.labelBold, { color: tint }]}>{title}</Text>
      <Text style={styles.summary}>{summary}</Text>
      <ErrorLine text={failure} />
      {isPending(proposal) && (
        <View style={styles.buttons}>
          <Button
            title="取消"
            size="sm"
            variant="outline"
            disabled={deciding}
            onPress={() => onDecide(false)}
          />
          <Button
            title="确认执行"
            size="sm"
            loading={deciding}
            loadingTitle="执行中…"
            onPress={() => onDecide(true)}
          />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    width: '100%',
    maxWidth: 440,
    gap: 6,
    padding: spacing.md,
    borderWidth: 1,
    borderRadius: radius.md,
  },
  summary: { ...textStyles.detail, lineHeight: 20 },
  buttons: { flexDirection: 'row', justifyContent: 'flex-end', gap: spacing.sm, marginTop: 2 },
});
