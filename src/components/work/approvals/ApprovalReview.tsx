/*
 * Asks for a remark and sends the viewer's decision on one approval. `ReviewSheet` supplies the
 * sheet and hands the remark to `onSubmit`, which sends it with the approval's id; `onDone` is
 * passed on as that sheet's `reload`. The rows inside repeat what is being decided, with an amount
 * for payments and a period for leave.
 */
import { View } from 'react-native';

import { Hint, KV } from '@/components/work/kit';
import type { WorkApproval } from '@/lib/work/approvals/workApproval';
import { leaveText, typeText } from '@/lib/work/approvals/workApprovalRules';
import type { ReviewDecision } from '@/lib/work/core/types';
import * as workbenchApi from '@/lib/work/facades/workbenchApi';
import { formatCents } from '@/lib/work/kit/money';

import { ReviewSheet } from './ReviewSheet';

interface ApprovalReviewProps {
  visible: boolean;
  approval: WorkApproval;
  decision: ReviewDecision;
  onClose: () => void;
  onDone: () => void;
}

/**
 * `...sheet` holds `visible`, `decision` and `onClose`, which go to `ReviewSheet` unchanged.
 */
export function ApprovalReview({ approval, onDone, ...sheet }: ApprovalReviewProps) {
  // One flag sets the title, the prefilled remark and the boolean sent to the server, so the
  // wording cannot differ from the decision. Approving starts with the remark 同意, refusing with an
  // empty one.
  const approves = sheet.decision === 'approve';
  return (
    <ReviewSheet
      {...sheet}
      title={approves ? '通过审批' : '拒绝审批'}
      defaultRemark={approves ? '同意' : ''}
      onSubmit={(remark) => workbenchApi.reviewApproval(approval.id, approves, remark)}
      reload={onDone}
    >
      <View>
        <KV k="类型" v={typeText(approval)} />
        <KV k="标题" v={approval.title} strong />
        {approval.type === 'payment' && <KV k="金额" v={formatCents(approval.amount)} />}
        {approval.type === 'leave' && <KV k="时间" v={leaveText(approval)} />}
        <KV k="申请人" v={approval.applicantName} />
        {approval.refType === 'lease_payment' && <Hint>租金付款通过后自动计入门店财务「场地租金」。</Hint>}
      </View>
    </ReviewSheet>
  );
}
