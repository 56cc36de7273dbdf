// A request in words: for the applicant's detail, and for finance's.
import { joined } from '@/lib/format/text';
import { ORDER_STATUS, ORDER_TYPE_TEXT, PAYMENT_STATUS } from '@/lib/work/core/labels';
import type { EvidenceFile } from '@/lib/work/finance/evidence';
import { paymentChannelLabel } from '@/lib/work/finance/labels';
import { dateOnly, hm, humanDateTime } from '@/lib/work/kit/dates';
import { formatCents } from '@/lib/work/kit/money';

import { INVOICE_PROVIDER_TEXT, INVOICE_STATUS_TEXT, INVOICE_STEP_STATE_TEXT } from './labels';
import { isIssuedInvoice, isOpenInvoice, isRejectedInvoice, type TimeText } from './rules';
import type {
  InvoiceFlowStep,
  InvoiceMergeItem,
  InvoiceOrder,
  InvoicePayment,
  InvoiceRequest,
  ListedInvoice,
  SellerLabel,
} from './types';

export interface InvoiceRow {
  label: string;
  value: string;
}

export interface InvoiceDetailSection {
  title: string;
  rows: InvoiceRow[];
}

/** A row whose value is `false` does not apply. */
const rowsOf = (values: Record<string, string | number | null | undefined | false>): InvoiceRow[] =>
  Object.entries(values).flatMap(([label, value]) =>
    value === false ? [] : { label, value: String(value ?? '').trim() },
  );

const filledRowsOf: typeof rowsOf = (values) => rowsOf(values).filter(({ value }) => value);

const money = (cents: number | null | undefined) => formatCents(cents, { empty: '' });

export const invoiceStatusText = ({ status }: InvoiceRequest) => INVOICE_STATUS_TEXT[status] ?? '未知';

/** The first has no title, and begins with the request's number. */
export function invoiceDetailSections(request: InvoiceRequest): InvoiceDetailSection[] {
  const { member, order, payment, seller } = request;
  const paidAt = payment?.paidAt;
  const sections = [
    {
      title: '',
      rows: rowsOf({
        发票编号: request.id,
        '货物/服务名称': request.goodsName,
        创建日期: dateOnly(request.createdAt),
      }),
    },
    {
      title: '订单信息',
      rows: rowsOf({
        客户名称: member.name,
        手机号码: member.phone,
        订单编号: order?.orderNo || payment?.id,
        订单名称: order?.title,
        订单金额: money(payment?.amount ?? order?.amount),
        交易时间: dateOnly(paidAt) && `${dateOnly(paidAt)} ${hm(paidAt)}`,
        申请来源: request.byMember ? '客户自助申请' : '后台申请',
        申请人: request.appliedByName.trim() || false,
        开票状态: invoiceStatusText(request),
        驳回原因: isRejectedInvoice(request) && (request.rejectReason || request.invoiceRemark),
      }),
    },
    {
      title: '开票信息',
      rows: rowsOf({
        发票类型: request.invoiceType,
        发票抬头: request.title,
        纳税人识别号: request.taxNo,
        纳税人电话: request.regPhone,
        纳税人地址: request.regAddress,
        纳税人开户行: request.bankName,
        纳税人账号: request.bankAccount,
        '货物/服务名称': request.goodsName,
        开票金额: money(request.amount),
        申请备注: request.remark,
        接收邮箱: request.receiverEmail.trim() || false,
        接收手机号: request.receiverPhone.trim() || false,
      }),
    },
  ];
  if (!isIssuedInvoice(request)) return sections;
  const rows = rowsOf({
    销售方名称: seller.name,
    销售方税号: seller.taxNo,
    销售方地址: seller.address,
    销售方开户行: seller.bankName,
    销售方账号: seller.account,
    发票代码: request.invoiceCode,
    发票号码: request.invoiceNo,
    开票日期: request.invoiceDate,
    校验码: request.checkCode,
    开票人: '',
    收款人: '',
    复核人: '',
    备注: request.invoiceRemark,
  });
  return [...sections, { title: '发票信息', rows }];
}

export function invoiceStepLines(
  { title, state, who, at, note, events }: InvoiceFlowStep,
  timeText: TimeText,
) {
  return {
    head: `${title}（${INVOICE_STEP_STATE_TEXT[state] ?? state}）`,
    lines: [
      joined([who, !!at && timeText(at)]),
      note,
      ...events.map((event) => joined([timeText(event.at), event.text], ' ')),
    ].filter(Boolean),
  };
}

export function invoiceReviewerText(request: ListedInvoice): string {
  const { reviewerName, reviewerUnavailable, unavailableReviewerName: gone } = request;
  if (reviewerName) return reviewerName;
  return reviewerUnavailable ? `财务办理（原指定审核人${gone && `「${gone}」`}不可用）` : '财务办理';
}

export const flowNodeText = ({ flowNode }: ListedInvoice) =>
  flowNode ? `${flowNode.handler} · ${flowNode.text}` : '';

export const invoiceFlowNodeText = (request: ListedInvoice) =>
  flowNodeText(request) || invoiceReviewerText(request);

export function invoiceHandlingNotes(request: InvoiceRequest): string[] {
  if (!isOpenInvoice(request)) return [];
  const own = '这张申请是你本人提交的，订单关联不能由本人核对，请其他有发票办理权限的同事核对后开票。';
  return [request.handlingBlock, request.selfReviewBlocked ? own : ''].filter(Boolean);
}

export const issueLine = (request: ListedInvoice) =>
  joined([
    `开票日期：${request.invoiceDate || (isIssuedInvoice(request) ? '未登记' : '尚未开票')}`,
    request.invoiceNo && `发票号 ${request.invoiceNo}`,
  ]);

export const handlingTime: TimeText = (time) => humanDateTime(time, true) || '未记录';

/** Orders taken over from the previous system carry a prefix. */
export const orderNoText = (orderNo: string) => orderNo.replace(/^vexr:(.*)/s, '$1（老系统订单号）');

/** 0 unless it covers several orders. */
export const mergedCount = ({ mergeItems }: InvoiceRequest) =>
  mergeItems.length > 1 ? mergeItems.length : 0;

export const mergeItemTexts = (item: InvoiceMergeItem) => ({
  no: orderNoText(item.orderNo) || `#${item.orderId ?? '-'}`,
  about: joined([item.orderTitle, item.stadiumName, item.businessDate || humanDateTime(item.paidAt, true)]),
});

export const orderRows = ({ orderNo, orderType, status, ...order }: InvoiceOrder) =>
  filledRowsOf({
    订单号: orderNoText(orderNo),
    订单类型: ORDER_TYPE_TEXT[orderType] ?? orderType,
    订单状态: ORDER_STATUS[status ?? 0]?.text ?? status,
    门店: order.stadiumName,
    下单时间: handlingTime(order.createdAt),
    业务发生日期: order.businessDate,
  });

export const paymentStatusText = ({ status }: InvoicePayment) =>
  PAYMENT_STATUS[status ?? 0]?.text ?? String(status ?? '');

export const paymentRows = ({ provider, refundedAmount, ...payment }: InvoicePayment) =>
  filledRowsOf({
    支付单号: payment.id,
    收款方式: payment.paymentTypeName || INVOICE_PROVIDER_TEXT[provider] || paymentChannelLabel(provider),
    支付时间: handlingTime(payment.paidAt),
    渠道交易号: payment.providerTxnId,
    已退款: refundedAmount > 0 && money(refundedAmount),
  });

export const invoiceRows = (request: InvoiceRequest, sellerLabel: SellerLabel) =>
  filledRowsOf({
    发票抬头: request.title,
    税号: request.taxNo,
    商品名称: request.goodsName,
    发票类型: request.invoiceType,
    开票主体: sellerLabel(request.sellerId ?? request.seller.id, request.seller.name),
    接收人: request.receiverName,
    邮箱: request.receiverEmail,
    电话: request.receiverPhone,
    申请说明: request.remark,
    申请人: !request.byMember && request.appliedByName,
    审核人: request.flowNode?.handler || invoiceReviewerText(request),
    发票号码: request.invoiceNo,
    开票日期: request.invoiceDate,
    处理说明: request.invoiceRemark || request.rejectReason,
  });

const invoiceFileName = (name: string, index: number) => name || `发票文件 ${index + 1}`;

export function invoiceFilesOf({ invoiceFiles, invoiceUrl }: InvoiceRequest): EvidenceFile[] {
  if (invoiceFiles) {
    return invoiceFiles.map(({ name, url }, index) => ({ name: invoiceFileName(name, index), url }));
  }
  // The backend sometimes sends a list here, as text, in place of an address.
  const isAddress = invoiceUrl !== '' && !invoiceUrl.trimStart().startsWith('[');
  return isAddress ? [{ name: '发票原件', url: invoiceUrl }] : [];
}
