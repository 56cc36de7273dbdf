import { useState } from 'react';
import { View } from 'react-native';

import { PayoutChoice } from '@/components/work/finance/PayoutChoice';
import { CustomerDateField, Hint, KV, QueryState } from '@/components/work/kit';
import * as storeApi from '@/lib/work/facades/storeApi';
import type { FinanceRefund } from '@/lib/work/finance/refund';
import {
  decideRefund,
  newPayoutDraft,
  payoutOf,
  reviewOf,
  type RefundAction,
} from '@/lib/work/finance/refundDecision';
import { formatCents } from '@/lib/work/kit/money';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

import { ReviewSheet } from './ReviewSheet';

interface RefundReviewProps {
  visible: boolean;
  /** The list's row. */
  refund: FinanceRefund;
  action: RefundAction;
  /** Chosen for an earlier refund, and kept for the next ones. */
  payoutDate?: string;
  onPayoutDate: (date: string) => void;
  onClose: () => void;
  onDone: () => void;
}

const TITLES = {
  'store-approve': '门店审核通过',
  'store-refuse': '门店驳回',
  approve: '通过退款',
  refuse: '拒绝退款',
};

/** The decision on a refund of the list. */
export function RefundReview(props: RefundReviewProps) {
  const { visible, refund, action, payoutDate, onPayoutDate, onClose, onDone } = props;
  const info = useWorkQuery(storeApi.refundInfo, [refund.id]);
  const [held, setDraft] = useState(() => newPayoutDraft(refund));
  const draft = { ...held, date: payoutDate ?? held.date };
  const executes = action === 'approve';
  const payout = executes && info.data && payoutOf(info.data);
  // Takes the status from the card, as the reviewer saw it: it tells a retry from a first approval.
  const seen = { ...(info.data ?? refund), status: refund.status };

  return (
    <ReviewSheet
      visible={visible}
      title={TITLES[action]}
      {...reviewOf(action)}
      // Only the loaded detail says whether money may be paid out at all.
      disabled={executes && !info.data}
      onClose={onClose}
      onSubmit={(remark) => decideRefund(seen, action, draft, remark)}
      reload={onDone}
    >
      <View>
        <KV strong k="退款金额" v={formatCents(refund.amount)} />
        <KV k="订单" v={refund.orderTitle} />
        <KV k="原收款方式" v={refund.paymentTypeName || refund.paymentProvider} />
        {!!info.data?.handlingFee && <KV k="手续费" v={formatCents(info.data.handlingFee)} />}
      </View>
      {/* A refund to a card pays out no money, so only this text mentions it. */}
      {!!refund.result && <Hint lines={0}>{refund.result}</Hint>}
      {executes && <QueryState query={info} />}
      {payout === 'none' && (
        <Hint lines={0}>退款路径「无需实际退款」：不给会员打款，通过后只登记这笔退款已完成。</Hint>
      )}
      {payout === 'bank' && (
        <Hint lines={0} tone="warn">
          {'该退款为对公 / 现金转账路径，必须上传打款凭证，请在网页后台「财务管理 → 退款记录」中完成。'}
        </Hint>
      )}
      {payout === 'to-choose' && (
        <PayoutChoice draft={draft} onChange={setDraft} offlineLabel="已线下退款">
          <CustomerDateField
            label="退款日期"
            title="选择退款日期"
            value={draft.date}
            onChange={onPayoutDate}
          />
        </PayoutChoice>
      )}
    </ReviewSheet>
  );
}
