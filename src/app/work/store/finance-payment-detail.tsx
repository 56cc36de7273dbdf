/*
 * Shows one payment with its member, cards, gateway data, invoices and refunds, and offers
 * confirmation and invoicing to staff who may do them. The route supplies the id and possibly a
 * list of confirmers; `Detail` loads the record, merges the confirmers in and works out from the
 * session's access what to offer. Confirming and invoicing both end in the same `refresh`, which
 * keeps the record and the invoice progress in step. The two components below it just lay out
 * parts of the loaded record.
 */
import { Button } from '@/components/ui';
import { RightsScope } from '@/components/work/core/ScreenGate';
import { FinanceCardInfo } from '@/components/work/finance/FinanceCardInfo';
import { FinanceInvoiceInfo } from '@/components/work/finance/FinanceInvoiceInfo';
import { PaymentReview } from '@/components/work/finance/PaymentReview';
import { PaymentInvoice } from '@/components/work/invoices/PaymentInvoice';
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
import { useOpened } from '@/lib/dialog/useOpened';
import { usePaneNav, useScreenParams } from '@/lib/navigation/pane';
import { routeId } from '@/lib/read/ids';
import { canReviewPayment, invoiceApplyAllowed } from '@/lib/work/core/permissions';
import * as financeReportsApi from '@/lib/work/facades/financeReportsApi';
import * as salesApi from '@/lib/work/facades/salesApi';
import { dateTimeText } from '@/lib/work/finance/dateTimeText';
import {
  amountText,
  awaitsReview,
  isPaid,
  paymentMethodText,
  paymentOrderTypeText,
  paymentStateText,
  reviewText,
} from '@/lib/work/finance/labels';
import { refundHref, reviewerIdsOf } from '@/lib/work/finance/links';
import type { PaymentDetail } from '@/lib/work/finance/payment';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';
import { useWorkStore } from '@/lib/workSession/workStore';

const NO_PAYMENT = { icon: 'cash-outline', title: '支付记录不存在' } as const;

export default function FinancePaymentDetailScreen() {
  const params = useScreenParams();
  // An id that can't be read leads to the empty state without a request being made.
  const id = routeId(params.id);
  return (
    <RightsScope>
      {id ? (
        <Detail key={id} id={id} linkedReviewers={reviewerIdsOf(params.reviewers)} />
      ) : (
        <MissingRecord title="详情" empty={NO_PAYMENT} />
      )}
    </RightsScope>
  );
}

function Detail({ id, linkedReviewers }: { id: number; linkedReviewers: number[] }) {
  const nav = usePaneNav();
  const access = useWorkStore((s) => s.access);
  const info = useWorkQuery(financeReportsApi.paymentInfo, [id], { cached: true });
  // One flag governs the progress query, its part in `refresh` and the invoicing panel. Keep the
  // three together: the panel reads what the query loads.
  const invoicing = invoiceApplyAllowed(access);
  const progress = useWorkQuery(salesApi.paymentInvoicePayments, [id], { enabled: invoicing, cached: true });
  // A review frees the payment for invoicing, and an application shows among the payment's invoices.
  const refresh = () => Promise.all([info.refresh(), invoicing && progress.refresh()]);
  const [reviewing, setReviewing] = useOpened(false);

  // Most links name no confirmers, so the ones in the record come first.
  const payment =
    info.data?.reviewStaffIds.length === 0 ? { ...info.data, reviewStaffIds: linkedReviewers } : info.data;
  // The check runs on the merged payment. A record with no confirmers and a link naming 4 and 9 is
  // judged with 4 and 9; a record that names 2 ignores the link. Before the record arrives
  // `payment` is undefined and the button stays hidden.
  const mayReview = !!payment && canReviewPayment(access, payment);

  // A payment awaiting review shows either the confirm button or the hint about who can handle it,
  // as both depend on `mayReview`. The invoicing panel has two conditions, the right to apply and
  // a paid payment. The confirmation sheet sits inside the `payment` check, so it is handed a
  // loaded record.
  return (
    <WorkScreen
      title="详情"
      onRefresh={refresh}
      refreshing={info.refreshing}
      footer={mayReview && <Button fullWidth title="确认收款" onPress={() => setReviewing(true)} />}
    >
      <QueryState query={info} />
      {payment && (
        <>
          <FinanceHeadCard text={`订单编号：${id}`}>
            {!mayReview && awaitsReview(payment) && (
              <Hint lines={0}>这笔收款待审核，请由有权限的到账确认人办理。</Hint>
            )}
          </FinanceHeadCard>
          <FinanceSection title="会员信息">
            <FinanceMember name={payment.memberName} phone={payment.memberPhone} />
            <FinanceCardInfo cards={payment.cards} isPaid={isPaid(payment)} />
          </FinanceSection>
          <PaymentFacts payment={payment} />
          {payment.gateway && <GatewayFacts gateway={payment.gateway} />}
          <FinanceSection title="发票信息">
            <FinanceInvoiceInfo invoices={payment.invoices} purchaseAmount={payment.amount} />
          </FinanceSection>
          {invoicing && isPaid(payment) && (
            <PaymentInvoice payment={payment} progress={progress} onChanged={refresh} />
          )}
          {payment.refunds.length > 0 && (
            <FinanceSection title="退款记录">
              {payment.refunds.map((refund) => (
                <Button
                  key={refund.id}
                  variant="ghost"
                  size="sm"
                  title={`退款单 #${refund.id} · ${amountText(refund.amount)}`}
                  onPress={() => nav.push(refundHref(refund.id))}
                />
              ))}
            </FinanceSection>
          )}
          {reviewing && (
            <PaymentReview payment={payment} onClose={() => setReviewing(false)} onSaved={refresh} />
          )}
        </>
      )}
    </WorkScreen>
  );
}

/**
 * Fallbacks use `||`, so an empty string counts as missing: without an order number the order id
 * is shown, and an empty review text reads as no review needed. The store row is left out
 * altogether when there is no name.
 */
function PaymentFacts({ payment }: { payment: PaymentDetail }) {
  return (
    <FinanceSection title="支付信息">
      <KV k="支付单号" v={payment.id} />
      <KV k="支付订单名称" v={payment.orderTitle} />
      <KV k="订单类型" v={paymentOrderTypeText(payment)} />
      <KV k="订单ID" v={payment.orderNo || payment.orderId} />
      <KV k="销售" v={payment.advisorName} />
      <KV strong k="支付金额" v={amountText(payment.amount)} />
      <KV k="支付完成时间" v={dateTimeText(payment.paidAt)} />
      <KV k="收款方式" v={paymentMethodText(payment)} />
      <KV k="支付状态" v={paymentStateText(payment.status)} />
      <KV k="审核状态" v={reviewText(payment.reviewStatus) || '无需审核'} />
      <KV k="支付备注" v={payment.reviewRemark} />
      {!!payment.stadiumName && <KV k="所属门店" v={payment.stadiumName} />}
      <FinanceLogs logs={payment.operationLogs} />
    </FinanceSection>
  );
}

/**
 * The channel decides which fields exist: WeChat has `transactionId` and `totalFee`, the other
 * branch `tradeNo` and `totalAmount`. Whatever isn't 'wechat' is shown as Alipay, so a further
 * channel would need its own branch here. The caller has already ruled out a payment without
 * gateway data.
 */
function GatewayFacts({ gateway }: { gateway: NonNullable<PaymentDetail['gateway']> }) {
  return gateway.channel === 'wechat' ? (
    <FinanceSection title="微信支付信息">
      <KV k="内部支付单号" v={gateway.outTradeNo} />
      <KV k="微信支付单号" v={gateway.transactionId} />
      <KV k="微信支付金额" v={amountText(gateway.totalFee)} />
      <KV k="微信支付状态" v={gateway.tradeStateDesc} />
    </FinanceSection>
  ) : (
    <FinanceSection title="支付宝支付信息">
      <KV k="内部支付单号" v={gateway.outTradeNo} />
      <KV k="支付宝支付单号" v={gateway.tradeNo} />
      <KV k="支付宝支付金额" v={amountText(gateway.totalAmount)} />
      <KV k="支付宝支付状态" v={gateway.tradeStatus} />
    </FinanceSection>
  );
}
