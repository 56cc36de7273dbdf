/*
 * Draws one approval as a card: type, title and status at the top, then the details that fit its
 * type, then who applied and who decided. It keeps no state and sends nothing itself. Decisions
 * and withdrawals go back to the parent through two optional callbacks, and a callback that is
 * left out takes its buttons away.
 */
import { StyleSheet, Text, View } from 'react-native';

import { Button, Card, colors, font, spacing, textStyles } from '@/components/ui';
import { ApplyAttachments } from '@/components/work/finance/ApplyAttachments';
import { Hint, Pill } from '@/components/work/kit';
import { APPROVAL_STATUS, type WorkApproval } from '@/lib/work/approvals/workApproval';
import { applicantLine, approverLine, leaveText, typeText } from '@/lib/work/approvals/workApprovalRules';
import type { ReviewDecision } from '@/lib/work/core/types';
import { formatCents } from '@/lib/work/kit/money';

interface ApprovalCardProps {
  /**
   * The amount line is chosen by `type` and not by the amount, so a payment of 0 still shows one.
   * Each label in `accessChanges` doubles as a React key and has to be unique within an approval.
   */
  approval: WorkApproval;
  /** The card has buttons for each of these that is given. */
  onDecide?: (decision: ReviewDecision) => void;
  /**
   * Withdrawing has its own row under the decision buttons, so a card given both callbacks shows
   * both rows.
   */
  onWithdraw?: () => void;
}

/**
 * Neither callback is guarded by a busy state or a confirmation here, so a parent that wants
 * either has to add it. Refusing passes 'refuse' and approving passes 'approve'.
 */
export function ApprovalCard({ approval, onDecide, onWithdraw }: ApprovalCardProps) {
  const { type, title, content, attachments, accessChanges } = approval;
  // The lookup may find nothing for a status, and the head then has no status pill.
  const status = APPROVAL_STATUS[approval.status];
  // An empty text means there is no approver line to show, and the second hint is left out.
  const decided = approverLine(approval);

  return (
    <Card padded role="group" aria-label={title} style={styles.card}>
      <View style={styles.head}>
        <Pill text={typeText(approval)} tint={colors.primary} />
        <Text numberOfLines={2} style={styles.title}>
          {title}
        </Text>
        {status && <Pill {...status} />}
      </View>
      {type === 'payment' && <Text style={styles.amount}>{formatCents(approval.amount)}</Text>}
      {type === 'leave' && <Text style={textStyles.detail}>{leaveText(approval)}</Text>}
      {!!content && <Text style={styles.line}>{content}</Text>}
      {accessChanges.map(({ label, value }) => (
        <Text key={label} style={styles.line}>{`${label}：${value}`}</Text>
      ))}
      {attachments.length > 0 && <ApplyAttachments items={attachments} />}
      <Hint lines={0}>{applicantLine(approval)}</Hint>
      {!!decided && <Hint lines={0}>{decided}</Hint>}
      {onDecide && (
        <View style={styles.buttons}>
          <Button size="sm" variant="outline" title="拒绝" onPress={() => onDecide('refuse')} />
          <Button size="sm" title="通过" onPress={() => onDecide('approve')} />
        </View>
      )}
      {onWithdraw && (
        <View style={styles.buttons}>
          <Button size="sm" variant="ghost" title="撤回" onPress={onWithdraw} />
        </View>
      )}
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { gap: spacing.xs },
  head: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm, marginBottom: 2 },
  title: { ...textStyles.subtitle, flex: 1 },
  amount: { fontSize: font.size.xl, fontWeight: font.weight.bold, color: colors.ink },
  line: { ...textStyles.detailMuted, lineHeight: 20 },
  buttons: { flexDirection: 'row', justifyContent: 'flex-end', gap: spacing.sm },
});
