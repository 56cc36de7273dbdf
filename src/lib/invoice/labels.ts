import type { InvoiceTitleType, InvoiceType } from './types';

export const INVOICE_STATUS_TEXT: Record<number, string> = { 1: '申请中', 2: '已开票', 3: '已驳回' };

export const INVOICE_TYPE_TEXT: Record<InvoiceType, string> = { 1: '增值税普通发票', 2: '增值税专用发票' };

export const INVOICE_TITLE_TYPES: readonly { value: InvoiceTitleType; label: string }[] = [
  { value: 'company', label: '企业 / 单位' },
  { value: 'personal', label: '个人 / 非企业' },
];

export const INVOICE_GOODS_NAMES = ['体育培训服务', '场地租赁', '其他'] as const;
