/*
 * Shows one general receipt together with its payment, printing card, log and available actions.
 * The receipt is found by id and number, and its paymentId then drives a second query for the
 * payment, which runs only for users with the payments right. Fields that need the payment fall
 * back to the receipt or stay empty without it. Actions from the shared hook and outside changes
 * to desk orders both go through the same refresh.
 */
import { Button } from '@/components/ui';
import { ReceiptPrintCard } from '@/components/work/checkout/ReceiptPrintCard';
import { RightsScope } from '@/components/work/core/ScreenGate';
import { useFinanceRight } from '@/lib/work/core/useFinanceRight';
import { useGeneralReceiptActions } from '@/components/work/finance/useGeneralReceiptActions';
import {
  FinanceHeadCard,
  FinanceLogs,
  FinanceMember,
  FinanceSection,
  Hint,
  KV,
  MissingRecord,
  QueryState,
  useStaffOptions,
  WorkScreen,
} from '@/components/work/kit';
import { useReload } from '@/lib/load/useReload';
import { usePaneNav, useScreenParams } from '@/lib/navigation/pane';
import { routeId } from '@/lib/read/ids';
import { deskOrdersChanged } from '@/lib/work/checkout/api';
import { receiptPrintable } from '@/lib/work/checkout/receipts';
import * as financeReportsApi from '@/lib/work/facades/financeReportsApi';
import { dateTimeText } from '@/lib/work/finance/dateTimeText';
import { isRefundUnderWay, receiptStateText, typeNameOf } from '@/lib/work/finance/general/rules';
import { amountText, paymentMethodText, refundProgressText } from '@/lib/work/finance/labels';
import { paymentHref } from '@/lib/work/finance/links';
import { generalReceiptTimeline } from '@/lib/work/finance/rules';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

const NO_RECEIPT = { icon: 'cash-outline', title: '收款单不存在' } as const;

export default function FinanceGeneralDetailScreen() {
  const { id: typedId, no } = useScreenParams();
  const id = routeId(typedId);
  // The lookup needs both the id and the receipt number, so a link with just one of them shows the
  // missing record screen. The key gives each receipt a fresh Detail, with no open sheet or other
  // state left from the last one.
  return (
    <RightsScope>
      {id && no ? <Detail key={id} id={id} no={no} /> : <MissingRecord title="详情" empty={NO_RECEIPT} />}
    </RightsScope>
  );
}

function Detail({ id, no }: { id: number; no: string }) {
  const nav = usePaneNav();
  const seesPayments = useFinanceRight('payments');

  const found = useWorkQuery(financeReportsApi.findReceipt, [id, no], { cached: true });
  const receipt = found.data;
  const paymentId = receipt?.paymentId;
  // Waits for the receipt, since the payment id comes from it. The 0 only fills the argument while
  // the query is disabled.
  const info = useWorkQuery(financeReportsApi.paymentInfo, [paymentId ?? 0], {
    enabled: seesPayments && !!paymentId,
    cached: true,
  });
  // Left out of refresh below: it just supplies category names for the receipt.
  const types = useWorkQuery(financeReportsApi.generalTypes, [], { cached: true });
  const { names } = useStaffOptions();

  const refresh = () => Promise.all([found.refresh(), info.refresh()]);
  // Other screens can change desk orders while this one is open; listening here keeps the receipt
  // and its payment in step with them.
  useReload(refresh, { reloadOn: deskOrdersChanged });
  // The hook gets the receipt even while it is undefined, because hooks can't be called
  // conditionally. Its sheets are rendered outside the receipt block, so they stay mounted if the
  // receipt is briefly absent.
  const { footer, sheets } = useGeneralReceiptActions(receipt, refresh);

  const payment = info.data;
  // Empty when the payment hasn't loaded or the user may not see it; used both in the payment
  // section and in the timeline.
  const methodName = payment ? paymentMethodText(payment) : '';
  // A receipt without an orderId passes null instead of its status, so receiptPrintable can tell
  // it from one that belongs to a desk order.
  const print = receiptPrintable('general', receipt?.orderId ? receipt.status : null);

  // Without a paymentId, the orderId tells two cases apart: with an order the receipt hasn't been
  // paid yet, without one it is an old manual entry that never had a payment. An advisor missing
  // from the staff names is shown by number, e.g. #7.
  return (
    <WorkScreen title="详情" onRefresh={refresh} refreshing={found.refreshing} footer={footer}>
      <QueryState query={found.error || !info.error ? found : info} />
      {receipt && (
        <>
          <FinanceHeadCard text={`订单编号：${receipt.receiptNo}`}>
            {isRefundUnderWay(receipt) && (
              <Hint lines={0}>{refundProgressText(receipt.refundStatus)}，结果出来前不能重复申请。</Hint>
            )}
          </FinanceHeadCard>
          <FinanceSection title="会员信息">
            <KV k="订单编号" v={receipt.receiptNo} />
            <FinanceMember name={receipt.memberName} phone={receipt.memberPhone} />
          </FinanceSection>
          <FinanceSection title="支付信息">
            {paymentId ? (
              <>
                <Button
                  title={`支付单号：${paymentId}（点击查看）`}
                  variant="ghost"
                  size="sm"
                  onPress={() => nav.push(paymentHref(paymentId))}
                />
                <KV k="支付订单名称" v={payment?.orderTitle || receipt.title} />
                <KV k="支付金额" v={amountText(payment?.amount)} />
                <KV k="支付完成时间" v={dateTimeText(payment?.paidAt)} />
                <KV k="收款方式" v={methodName} />
              </>
            ) : (
              <KV k="支付单号" v={receipt.orderId ? '还没有收款' : '历史手工收款，没有支付单'} />
            )}
          </FinanceSection>
          {print.show && (
            <ReceiptPrintCard kind="general" id={id} stadiumId={receipt.stadiumId} pending={print.pending} />
          )}
          <FinanceSection title="订单信息">
            <KV k="订单名称" v={receipt.title} />
            <KV k="收款类别" v={typeNameOf(receipt, types.data)} />
            <KV strong k="订单金额" v={amountText(receipt.amount)} />
            <KV k="订单状态" v={receiptStateText(receipt)} />
            <KV k="订单申请备注" v={receipt.remark} />
            <KV
              k="销售顾问"
              v={receipt.advisorId ? (names.get(receipt.advisorId) ?? `#${receipt.advisorId}`) : ''}
            />
            <KV k="创建时间" v={dateTimeText(receipt.createdAt)} />
            <FinanceLogs
              logs={generalReceiptTimeline(receipt, {
                creatorName: names.get(receipt.createdBy ?? 0),
                methodName,
                paidAt: payment?.paidAt,
              })}
            />
          </FinanceSection>
        </>
      )}
      {sheets}
    </WorkScreen>
  );
}
