/*
 * Shows one refund beside the payment it belongs to and offers the step the viewer may take next.
 * The refund loads first, and its payment id then switches on a second query, which supplies the
 * payment time and helps to name the payment method. The step, held in `stage`, decides between
 * action buttons in the footer and a hint about what the refund is waiting for. When an action is
 * done, both records are loaded again.
 */
import { Button } from '@/components/ui';
import { RightsScope } from '@/components/work/core/ScreenGate';
import { ApplyAttachments } from '@/components/work/finance/ApplyAttachments';
import { FinanceInvoiceInfo } from '@/components/work/finance/FinanceInvoiceInfo';
import { FinanceRefundActions } from '@/components/work/finance/FinanceRefundActions';
import { FinanceRefundCalc } from '@/components/work/finance/FinanceRefundCalc';
import {
  FinanceHeadCard,
  FinanceLogs,
  FinanceMember,
  FinanceSection,
  Hint,
  KV,
  MissingRecord,
  QueryState,
  WorkScreen,
} from '@/components/work/kit';
import { formatNumber } from '@/lib/format/number';
import { usePaneNav, useScreenParams } from '@/lib/navigation/pane';
import { routeId } from '@/lib/read/ids';
import * as financeReportsApi from '@/lib/work/facades/financeReportsApi';
import { dateTimeText } from '@/lib/work/finance/dateTimeText';
import { amountText, orderTypeText, refundStateKey, refundStateText } from '@/lib/work/finance/labels';
import { paymentHref } from '@/lib/work/finance/links';
import type { FinanceRefund } from '@/lib/work/finance/refund';
import {
  applicantText,
  paidByText,
  refundMethodText,
  refundPathText,
  storeReviewText,
  waitingHint,
} from '@/lib/work/finance/refundTexts';
import { refundDetailAction, refundTimeline, refundViewerOf } from '@/lib/work/finance/rules';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';
import { useWorkStore } from '@/lib/workSession/workStore';

const NO_REFUND = { icon: 'return-down-back-outline', title: '退款记录不存在' } as const;

export default function FinanceRefundDetailScreen() {
  const id = routeId(useScreenParams().id);
  // The key ties loaded data and child state to one refund, so a changed id starts over; an
  // unreadable id shows the empty state and sends nothing.
  return (
    <RightsScope>
      {id ? <Detail key={id} id={id} /> : <MissingRecord title="详情" empty={NO_REFUND} />}
    </RightsScope>
  );
}

function Detail({ id }: { id: number }) {
  const nav = usePaneNav();
  const access = useWorkStore((s) => s.access);
  const info = useWorkQuery(financeReportsApi.refundInfo, [id], { cached: true });
  const refund = info.data;
  // 0 means no payment is known, either because the refund hasn't loaded or because it names none.
  // The checks for `> 0` then hold back the query and hide the link to the payment.
  const paymentId = refund?.paymentId ?? 0;
  // Runs second by necessity, as its argument comes from the first query. The page doesn't wait
  // for it: the refund is shown meanwhile, with the payment time still missing.
  const payment = useWorkQuery(financeReportsApi.paymentInfo, [paymentId], {
    enabled: paymentId > 0,
    cached: true,
  });
  // Both reloads start together. The promise is dropped on purpose by `void`, so callers get
  // nothing to wait on.
  const refresh = () => void Promise.all([info.refresh(), payment.refresh()]);

  // Runs on each render, also before the refund or the access data is there, so
  // `refundDetailAction` has to cope with either one missing. A falsy `access` is passed through
  // as it is, without building a viewer.
  const stage = refundDetailAction(refund, access && refundViewerOf(access));
  // Empty until the refund loads, and worked out again when the payment arrives, so the text can
  // change once shortly after opening.
  const paidBy = refund ? paidByText(refund, payment.data) : '';

  // The actions receive a copy of the refund whose `paymentTypeName` is replaced by `paidBy`, so
  // they name the payment method just as the row on this page does. The waiting hint appears when
  // there is no `stage`, which keeps it from standing beside buttons that ask the viewer to act.
  return (
    <WorkScreen
      title="详情"
      onRefresh={refresh}
      refreshing={info.refreshing}
      footer={
        refund &&
        stage && (
          <FinanceRefundActions
            refund={{ ...refund, paymentTypeName: paidBy }}
            stage={stage}
            onDone={refresh}
          />
        )
      }
    >
      <QueryState query={info} />
      {refund && (
        <>
          <FinanceHeadCard text={`退款编号：${id}`}>
            {!stage && !!waitingHint(refund) && <Hint lines={0}>{waitingHint(refund)}</Hint>}
          </FinanceHeadCard>
          <FinanceSection title="会员信息">
            <KV k="退款编号" v={id} />
            <FinanceMember name={refund.memberName} phone={refund.memberPhone} />
            <KV k="申请人" v={applicantText(refund)} />
          </FinanceSection>
          <FinanceSection title="支付信息">
            <KV k="支付单号" v={refund.paymentId} />
            <KV k="支付订单名称" v={refund.orderTitle} />
            <KV k="支付金额" v={amountText(refund.paymentAmount)} />
            <KV k="支付完成时间" v={dateTimeText(payment.data?.paidAt)} />
            <KV k="收款方式" v={paidBy} />
            {paymentId > 0 && (
              <Button
                variant="ghost"
                size="sm"
                title={`#${paymentId} · 查看收款详情`}
                onPress={() => nav.push(paymentHref(paymentId))}
              />
            )}
          </FinanceSection>
          <FinanceSection title="发票信息">
            <FinanceInvoiceInfo invoices={refund.invoices} purchaseAmount={refund.paymentAmount} />
          </FinanceSection>
          <RefundFacts refund={refund} />
          <FinanceSection title="退款金额计算">
            <FinanceRefundCalc
              calc={refund.refundCalculation}
              handlingFee={refund.handlingFee}
              amount={refund.amount}
              exceedsRule={refund.exceedsRule}
              applicantName={refund.applicantName}
            />
          </FinanceSection>
        </>
      )}
    </WorkScreen>
  );
}

/**
 * The rows follow the refund's state. In state 'apply' the method, review remark, review time and
 * completion time are left out, and the result appears just if it has text. In any other state all
 * five rows are rendered, even where a value is empty.
 */
function RefundFacts({ refund }: { refund: FinanceRefund }) {
  const files = refund.applyAttachments;
  const isOpen = refundStateKey(refund) === 'apply';
  // The order type prefers `refundType` and falls back to `orderType`. The attachment row gives a
  // count, so three files read as 3 with a pointer to the items below, and none reads as 无.
  return (
    <FinanceSection title="退款信息">
      <KV k="退款名称" v={refund.orderTitle} />
      <KV k="订单类型" v={orderTypeText(refund.refundType || refund.orderType)} />
      <KV strong k="退款金额" v={amountText(refund.amount)} />
      <KV k="退款状态" v={refundStateText(refund)} />
      <KV k="退款申请备注" v={refund.reason} />
      <KV k="退款路径" v={refundPathText(refund)} />
      <KV k="申请附件" v={files.length > 0 ? `${formatNumber(files.length)} 个（点下面查看）` : '无'} />
      <ApplyAttachments items={files} />
      {refund.managerReview && <KV k="门店审核" v={storeReviewText(refund)} />}
      {(!isOpen || !!refund.result) && <KV k="退款结果" v={refund.result} />}
      {!isOpen && (
        <>
          <KV k="退款方式" v={refundMethodText(refund)} />
          <KV k="退款审核备注" v={refund.auditRemark} />
          <KV k="退款审核时间" v={dateTimeText(refund.reviewedAt)} />
          <KV k="退款完成时间" v={dateTimeText(refund.completedAt)} />
        </>
      )}
      <FinanceLogs logs={refundTimeline(refund)} />
    </FinanceSection>
  );
}
