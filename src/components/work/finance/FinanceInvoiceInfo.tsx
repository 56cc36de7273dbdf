/*
 * Shows the invoices requested for a purchase, each as a group of label and value rows, or a
 * single row saying that none was issued. Rows that apply only in some states, such as the invoice
 * number and the reason for rejection, appear only when they have a value. InvoiceFiles is mounted
 * for issued invoices alone.
 */
import { Fragment } from 'react';

import { KV } from '@/components/work/kit';
import type { FinanceInvoice } from '@/lib/work/finance/details';
import { invoiceStatusText, isIssued, rejectionOf } from '@/lib/work/finance/detailTexts';
import { amountText } from '@/lib/work/finance/labels';

import { SubTitle } from './blockTexts';
import { InvoiceFiles } from './InvoiceFiles';

interface FinanceInvoiceInfoProps {
  invoices: readonly FinanceInvoice[];
  /**
   * Belongs to the purchase and not to an invoice, so the same amount is repeated in every group.
   */
  purchaseAmount: number | null;
}

export function FinanceInvoiceInfo({ invoices, purchaseAmount }: FinanceInvoiceInfoProps) {
  if (invoices.length === 0) return <KV k="开票状态" v="未开票" />;
  // Groups are numbered only when there are several: two invoices get headings 1 and 2, a single
  // one gets none.
  return invoices.map((invoice, index) => (
    <Fragment key={invoice.id}>
      {invoices.length > 1 && <SubTitle>{`第 ${index + 1} 张开票申请`}</SubTitle>}
      <KV k="服务名称" v={invoice.goodsName} />
      <KV k="购买金额" v={amountText(purchaseAmount)} />
      <KV k="开票金额" v={amountText(invoice.amount)} />
      <KV k="发票类型" v={invoice.invoiceType} />
      <KV k="发票抬头" v={invoice.title} />
      <KV k="纳税人识别号" v={invoice.taxNo} />
      <KV k="开票状态" v={invoiceStatusText(invoice)} />
      {!!invoice.invoiceNo && <KV k="发票号码" v={invoice.invoiceNo} />}
      {!!rejectionOf(invoice) && <KV k="驳回原因" v={rejectionOf(invoice)} />}
      {isIssued(invoice) && <InvoiceFiles id={invoice.id} />}
    </Fragment>
  ));
}
