// Applications as the seeded staff fill them in. Amounts are given in yuan.

import { STORE } from '../../core/cast.ts';
import { thisMonth, today } from '../../core/clock.ts';
import { sellerOfStore } from '../../core/ledger.ts';
import { yuanWithUnit } from '../../core/money.ts';
import type { Staff } from '../../core/staff.ts';
import { textPdf } from '../../platform/esign/pdf.ts';
import type { StoredFile } from '../approvals/events.ts';
import type { CostKind } from '../finance/costs.ts';
import { slipPicture } from '../finance/slip.ts';
import { placeOf } from '../hq/staff/place.ts';
import type { Application, Details } from './records.ts';

/**
 * The builders below all file for this one store; only the fund transfer names a second, as its
 * payee.
 */
const storeId = STORE.chaoyang;

/**
 * These texts are stored in the document and also compared: reimbursement picks its second label
 * by testing for the marketing one.
 */
export const EXPENSE = {
  upkeep: '场馆维护（含装修）',
  marketing: '市场费',
  daily: '日常报销(采购/办公费/差旅/团建等)',
};

export function paper(title: string, rows: Record<string, string>): StoredFile {
  // The date goes in last, so a 日期 among the rows would be replaced by the current day.
  const url = slipPicture(title, { ...rows, 日期: today() });
  return { name: `${title}.png`, url, size: url.length };
}

/** A file as only the web console uploads it. */
export function pdf(title: string, paragraphs: string[]): StoredFile {
  // The size is that of the PDF itself and not of the longer base64 text in the url.
  const file = Buffer.from(textPdf([title, ...paragraphs]));
  return {
    name: `${title}.pdf`,
    url: `data:application/pdf;base64,${file.toString('base64')}`,
    size: file.length,
  };
}

/**
 * A base to be spread first, so that a builder can override parts of it, as fundTransfer does with
 * the group and cost centres.
 */
const atStore = (applicant: Staff): Details => ({
  group: '其他',
  channel: 'standard',
  department: placeOf(applicant).orgDepartment,
  project: 'Halvesk',
  region: '东区',
  costCenters: [{ key: 'center:东区/朝阳公园', name: '朝阳公园', stadiumId: storeId }],
});

interface Expense {
  title: string;
  content: string;
  /**
   * Whole yuan; spending turns them into hundredths.
   */
  yuan: number;
  /** Who sells it. */
  seller: string;
  expenseType: string;
  /** The applicant pays the seller, and is reimbursed. */
  advanced?: boolean;
  /** Spread evenly over this month and those that follow. */
  cost?: { kind: CostKind; months: number };
}

function spending({ title, content, yuan, cost }: Expense) {
  // Without a cost, months is 0 and the allocations stay empty, so the division below never runs.
  // With 7200 yuan over 3 months, 720,000 is split into 240,000 each. The months should divide the
  // amount evenly, since nothing is rounded.
  const { kind = 'other_cost', months = 0 } = cost ?? {};
  const amount = yuan * 100;
  // The first allocation falls in the current month, as ahead starts at 0.
  const allocations = Array.from({ length: months }, (_, ahead) => ({
    storeId,
    period: thisMonth(ahead),
    kind,
    amount: amount / months,
  }));
  return { storeId, title, content, amount, allocations };
}

/**
 * The seller is the payee in either case; advanced changes only the payment method. The quotation
 * is made out for the same sum as the request.
 */
export const payment = (applicant: Staff, expense: Expense): Application => ({
  ...spending(expense),
  kind: 'payment',
  payee: expense.seller,
  details: {
    ...atStore(applicant),
    paymentMethod: expense.advanced ? 'reimbursement' : 'company',
    expenseType: expense.expenseType,
    invoice: 'later',
  },
  attachments: [paper('报价单', { 供应商: expense.seller, 金额: yuanWithUnit(expense.yuan * 100) })],
});

/**
 * Here the applicant is the payee, and the seller appears only on the invoice picture, which is
 * made out to the company of the store. The account number contains the applicant's id, so two
 * claims by one person share an account while different people have different ones. optionsWire
 * relies on that number to list an account once.
 */
export function reimbursement(applicant: Staff, expense: Expense): Application {
  const payerCompany = sellerOfStore(storeId).name;
  return {
    ...spending(expense),
    kind: 'reimbursement',
    payee: applicant.name,
    details: {
      ...atStore(applicant),
      approvalMode: 'oral',
      expenseType: expense.expenseType,
      actualExpenseType:
        expense.expenseType === EXPENSE.marketing
          ? '市场费（投流推广费市场物料等）'
          : '日常报销（采购/办公费/团建等）',
      confidentialNote: '无',
      invoice: 'available',
      payerCompany,
      account: {
        type: 'personal',
        name: applicant.name,
        number: `6214830100${applicant.id}286`,
        bank: '招商银行',
        region: '北京市',
        branch: '朝阳公园支行',
        note: '',
      },
    },
    attachments: [
      paper('电子发票', {
        购买方: payerCompany,
        销售方: expense.seller,
        价税合计: yuanWithUnit(expense.yuan * 100),
      }),
    ],
  };
}

/**
 * Spreading this copies references, so requests that do not replace the two arrays share them.
 * Replace them in a builder and do not push to them.
 */
const bare = { storeId, payee: '', amount: 0, allocations: [], attachments: [] };

/**
 * Involves no money, so the amount stays 0 and the payee empty. The seal fields sit in details
 * under a key of their own, which the open index of Details allows.
 */
export const sealRequest = (applicant: Staff): Application => ({
  ...bare,
  kind: 'seal',
  title: '朝阳公园店企业包场协议需用章',
  content: '与北京青禾建筑设计有限公司签订全年包场协议，需用合同章，一式两份，盖章后邮寄一份。',
  details: {
    ...atStore(applicant),
    seal: {
      company: sellerOfStore(storeId).name,
      types: ['合同章'],
      method: '盖章',
      fileName: '企业包场服务协议',
      copies: 2,
      note: '请加盖骑缝章',
    },
  },
  attachments: [
    paper('企业包场服务协议', { 甲方: '北京青禾建筑设计有限公司', 乙方: sellerOfStore(storeId).name }),
  ],
});

/**
 * This amount does not go through spending, so it is already in hundredths: 5,000,000 is 50,000
 * yuan. The cost centres are emptied because the money moves between two companies and is not
 * booked to the store.
 */
export function fundTransfer(applicant: Staff): Application {
  const content = '徐汇滨江店下月房租与工资备付';
  const payerCompany = sellerOfStore(storeId).name;
  const payeeCompany = sellerOfStore(STORE.xuhui).name;
  return {
    ...bare,
    kind: 'transfer',
    title: content,
    content,
    payee: payeeCompany,
    amount: 5_000_000,
    details: {
      ...atStore(applicant),
      group: '职能',
      project: '网球',
      region: '职能',
      costCenters: [],
      transfer: { summary: content, category: '往来款', payerCompany, payeeCompany },
    },
  };
}

/**
 * Has no details, and its steps are given where it is raised. The amount is in hundredths, so
 * 800,000 is 8000 yuan.
 */
export const invoiceRequest = (): Application => ({
  ...bare,
  kind: 'invoice',
  title: '会员赛冠名赞助开票',
  content: '赞助款已到账，对方需要增值税普通发票，项目写广告服务费。',
  payee: '北京拾光文化传媒有限公司',
  amount: 800_000,
});
