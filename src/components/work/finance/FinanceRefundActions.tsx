/*
 * Offers a refusing and an approving button for the current stage of a refund, and one ReviewSheet
 * that serves both. The pressed button's action goes into usePending; from it follow the sheet's
 * title, the review settings and, for the finance approval, the section on how the money is paid
 * out. Submitting passes refund, action, payout draft and remark to decideRefund. The sheet
 * receives onDone as its reload callback.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Button, spacing, TextField } from '@/components/ui';
import { ReviewSheet } from '@/components/work/approvals/ReviewSheet';
import { Hint, KV, usePending } from '@/components/work/kit';
import { isTransferRefundKind } from '@/lib/work/approvals/refundKinds';
import { amountText } from '@/lib/work/finance/labels';
import type { FinanceRefund } from '@/lib/work/finance/refund';
import {
  decideRefund,
  newPayoutDraft,
  payoutOf,
  reviewOf,
  type RefundAction,
} from '@/lib/work/finance/refundDecision';

import { PayoutChoice } from './PayoutChoice';

interface FinanceRefundActionsProps {
  refund: FinanceRefund;
  stage: 'store' | 'finance';
  onDone: () => void;
}

/**
 * The action names differ by stage, and later code relies on that: store-approve only passes the
 * refund on, whereas approve is the one that involves a payout.
 */
const BARS = {
  store: {
    hint: '门店通过后，还要财务同意才会退款。',
    no: { action: 'store-refuse', title: '门店驳回' },
    yes: { action: 'store-approve', title: '门店通过' },
  },
  finance: {
    hint: '同意后按所选方式退款；驳回要写明原因。',
    no: { action: 'refuse', title: '驳回' },
    yes: { action: 'approve', title: '同意' },
  },
} as const;

/**
 * Needs an entry for every action that BARS can open, since the sheet looks its title up here.
 */
const TITLES = {
  'store-approve': '门店审核通过',
  'store-refuse': '门店驳回',
  approve: '同意退款',
  refuse: '驳回退款审核',
};

/** The bar under a refund that the viewer may decide, and the sheet that it opens. */
export function FinanceRefundActions({ refund, stage, onDone }: FinanceRefundActionsProps) {
  // One sheet is shared by all actions. It stays in the tree when hidden, so a choice has to exist
  // from the start, and approve serves as that first value.
  const sheet = usePending<RefundAction>('approve');
  // Built once per mount from the refund. Closing the sheet does not reset it, so a half-filled
  // payout is still there on reopening.
  const [draft, setDraft] = useState(() => newPayoutDraft(refund));
  const { hint, no, yes } = BARS[stage];
  // The store hint announces a further decision by finance, which does not apply to transfer
  // refunds; for them the hint is left out.
  const endsHere = stage === 'store' && isTransferRefundKind(refund.refundKind);
  const action = sheet.choice;
  // False for every action but approve, so none of the payout sections below match. In the store
  // stage the approving button gives store-approve and shows no payout; in the finance stage it
  // gives approve, and payoutOf picks the section.
  const payout = action === 'approve' && payoutOf(refund);

  // For to-choose, the date field and both payout options edit the same draft, and every change
  // replaces it with a new object. The hint beneath follows draft.offline, so it describes the
  // option that will be submitted.
  return (
    <View style={styles.bar}>
      {!endsHere && <Hint>{hint}</Hint>}
      <View style={styles.buttons}>
        <Button
          variant="outline"
          title={no.title}
          onPress={() => sheet.open(no.action)}
          style={styles.button}
        />
        <Button title={yes.title} onPress={() => sheet.open(yes.action)} style={styles.button} />
      </View>
      <ReviewSheet
        visible={sheet.visible}
        title={TITLES[action]}
        {...reviewOf(action)}
        onClose={sheet.close}
        onSubmit={(remark) => decideRefund(refund, action, draft, remark)}
        reload={onDone}
      >
        <View>
          <KV strong k="退款金额" v={amountText(refund.amount)} />
          <KV k="订单" v={refund.orderTitle} />
          <KV k="原收款方式" v={refund.paymentTypeName || refund.paymentProvider} />
          {!!refund.handlingFee && <KV k="手续费" v={amountText(refund.handlingFee)} />}
        </View>
        {/* A refund to a card pays out no money, so only this text mentions it. */}
        {!!refund.result && <Hint lines={0}>{refund.result}</Hint>}
        {payout === 'none' && (
          <Hint lines={0}>退款路径「无需实际退款」：不给会员打款，同意后只登记这笔退款已完成。</Hint>
        )}
        {payout === 'bank' && (
          <Hint lines={0} tone="warn">
            {'这笔退款走对公 / 现金转账，必须上传打款凭证，请在网页后台「财务管理 → 退款记录」里完成。'}
          </Hint>
        )}
        {payout === 'to-choose' && (
          <>
            <PayoutChoice draft={draft} onChange={setDraft} offlineLabel="已退款">
              <TextField
                label="退款日期"
                placeholder="如 2026-01-31"
                value={draft.date}
                onChangeText={(date) => setDraft({ ...draft, date })}
              />
            </PayoutChoice>
            <Hint lines={0}>
              {draft.offline
                ? '「已退款」只是登记：钱已经在线下退给客户了，系统不会再退一次。'
                : '原路退回：系统把钱退回客户付款的账户。'}
            </Hint>
          </>
        )}
      </ReviewSheet>
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { gap: spacing.sm },
  buttons: { flexDirection: 'row', gap: spacing.sm },
  button: { flex: 1 },
});
