/*
 * Shows one card operation in short form and lets a reviewer approve or refuse it. ReviewSheet
 * owns the remark, the checks on it and the busy state; on submit, its trimmed remark comes back
 * and goes to `reviewOperation` together with the record and the decision. `onDone` is passed as
 * the sheet's `reload`, so it can also run after a decision that was refused.
 */
import { StyleSheet, Text, View } from 'react-native';

import { colors, spacing, textStyles } from '@/components/ui';
import { KV } from '@/components/work/kit';
import { joined } from '@/lib/format/text';
import type { CardOperationRecord } from '@/lib/work/approvals/cardOperation';
import { phoneChangeText } from '@/lib/work/approvals/operationRows';
import { holderName, reviewOperation, reviewTip, shortTypeText } from '@/lib/work/approvals/operations';
import type { ReviewDecision } from '@/lib/work/core/types';

import { ReviewSheet } from './ReviewSheet';

interface OperationReviewProps {
  visible: boolean;
  record: CardOperationRecord;
  decision: ReviewDecision;
  isOwner: boolean;
  onClose: () => void;
  onDone: () => void;
}

export function OperationReview({ record, decision, isOwner, onDone, ...sheet }: OperationReviewProps) {
  // A phone change shows the old number beside the holder and the change itself in the second row;
  // other operations show the record's member phone and the card's name there.
  const isPhone = record._phoneOperation;
  const tip = reviewTip(record, isOwner);
  return (
    <ReviewSheet
      {...sheet}
      title={decision === 'approve' ? '确定同意该操作？' : '确定拒绝该操作？'}
      decision={decision}
      onSubmit={(remark) => reviewOperation(record, decision, remark)}
      reload={onDone}
    >
      <View>
        <KV k="类型" v={shortTypeText(record)} />
        <KV k="会员" v={joined([holderName(record), isPhone ? record.oldPhone : record.memberPhone], ' ')} />
        {isPhone ? <KV k="变更" v={phoneChangeText(record)} /> : <KV k="会员卡" v={record.cardName} />}
        {!!tip && <Text style={styles.tip}>{tip}</Text>}
      </View>
    </ReviewSheet>
  );
}

const styles = StyleSheet.create({
  tip: { ...textStyles.caption, marginTop: spacing.xs, lineHeight: 18, color: colors.amber },
});
