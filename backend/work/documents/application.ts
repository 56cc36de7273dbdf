// Reads and checks what an applicant sends.

import { yuanWithUnit } from '../../core/money.ts';
import { refuse } from '../../core/refusal.ts';
import type { Staff } from '../../core/staff.ts';
import { stores } from '../../core/stores.ts';
import { totalOf } from '../../core/sums.ts';
import type { Input } from '../../http/Input.ts';
import { requireStore, type Post } from '../../http/rights.ts';
import type { CostKind, CostLine } from '../finance/costs.ts';
import { checkedMonth } from '../invoices/quota.ts';
import { isFinance, manages } from './access.ts';
import { readAttachments } from './files.ts';
import { ownerStoreId } from './flow.ts';
import {
  approvedPaymentsOf,
  KINDS,
  reimbursementsOn,
  type Account,
  type Application,
  type Booking,
  type Details,
  type Kind,
} from './records.ts';

const COST_KINDS: readonly CostKind[] = ['rent', 'operation', 'management', 'other_cost'];

/**
 * Text of spaces alone counts as missing, and what comes back is trimmed.
 */
const needed = (input: Input, name: string, label: string) =>
  input.text(name).trim() || refuse(`请填写${label}`);

/**
 * Amounts are whole fen, so 200000 is ¥2,000. Zero, negatives, fractions and anything from 2 ** 31
 * up are refused.
 */
function amountIn(input: Input): number {
  const amount = input.number('amount');
  return Number.isInteger(amount) && amount > 0 && amount < 2 ** 31 ? amount : refuse('金额不正确');
}

export const readKind = (body: Input): Kind =>
  KINDS.find((kind) => kind === body.text('kind')) ?? refuse('单据类型不正确');

/** Cost centres may be any stores of the business: their own managers approve. */
export function readBooking({ business }: Post, details: Input): Booking {
  // The lookup is limited to the caller's business, so a store of another business cannot become a
  // cost centre.
  const storeIn = (center: Input) =>
    stores.need(center.int('stadiumId'), ({ businessId }) => businessId === business.id);
  return {
    group: needed(details, 'group', '审批组'),
    channel: details.text('channel') === 'all' ? 'all' : 'standard',
    project: details.text('project'),
    region: details.text('region'),
    costCenters: details.records('costCenters').map((center) => ({
      key: center.text('key'),
      name: center.text('name'),
      stadiumId: center.has('stadiumId') ? storeIn(center).id : undefined,
    })),
  };
}

function readAccount(account: Input): Account {
  // The number stays text, which keeps leading zeros; spaces or dashes make it fail.
  if (!/^\d{8,32}$/.test(account.text('number'))) refuse('请输入 8 至 32 位银行账号');
  // Any type other than `company` is read as personal, the stricter case, since `readDetails` then
  // asks for an invoice.
  return {
    type: account.text('type') === 'company' ? 'company' : 'personal',
    name: needed(account, 'name', '账户名称'),
    number: account.text('number'),
    bank: needed(account, 'bank', '开户银行'),
    region: needed(account, 'region', '开户地区'),
    branch: account.text('branch'),
    note: account.text('note'),
  };
}

/** The reimbursements that refer to one payment request must not exceed its amount together. */
function linkedPaymentId(applicant: Staff, id: number, amount: number): number {
  // The search covers only the applicant's own approved requests, so a colleague's id is refused
  // just like an unknown one.
  const payment =
    approvedPaymentsOf(applicant.id).find((one) => one.id === id) ??
    refuse('请选择关联的本人已通过的支付申请');
  // Without this the same money could go out twice, once for the request and once for the
  // reimbursement.
  if (payment.payout) refuse('关联的支付申请已经付款，不能再报销', 409);
  // With a request over 300000 and 200000 already claimed, 100000 is left: a claim of 100000
  // passes, one of 100001 is refused.
  const left = payment.amount - totalOf(reimbursementsOn(payment));
  return amount <= left ? id : refuse(`关联的支付申请只剩 ${yuanWithUnit(left)}可报销`);
}

function readDetails(post: Post, kind: Kind, amount: number, sent: Input): Details {
  const booking = readBooking(post, sent);
  // Reads the channel as `readBooking` settled it, where anything but `all` has become `standard`.
  if ((kind === 'transfer' || booking.channel === 'all') && !isFinance(post)) {
    refuse('该类单据仅限财务发起', 403);
  }
  if (kind !== 'transfer' && booking.costCenters.length === 0) refuse('请选择成本中心');
  // Each share must hold a proper amount even when `shared` is off; only their total is then left
  // unchecked.
  const shares = sent.records('shares').map((share) => ({ key: share.text('key'), amount: amountIn(share) }));
  if (sent.flag('shared') && totalOf(shares) !== amount) refuse('成本中心分摊合计必须等于申请金额');

  const isReimbursement = kind === 'reimbursement';
  const account = isReimbursement ? readAccount(sent.record('account')) : undefined;
  // Only reimbursements have an account at this point, so other kinds pass by this check.
  if (account?.type === 'personal' && sent.text('invoice') !== 'available') {
    refuse('员工个人报销须提供发票附件');
  }
  const isLinked = isReimbursement && sent.text('approvalMode') === 'workflow';
  const approvedPaymentId = isLinked
    ? linkedPaymentId(post.staff, sent.int('approvedPaymentId'), amount)
    : undefined;
  // The raw values come first so that the checked fields replace them. In another order, an
  // unchecked account or payment id from the sender would win; here even an undefined one
  // overwrites it.
  return {
    ...sent.values,
    ...booking,
    department: sent.text('department'),
    shares,
    account,
    approvedPaymentId,
  };
}

function readAllocations(body: Input, kind: Kind, amount: number, details?: Details): CostLine[] {
  const rows = body.records('allocations');
  // Allocations are optional. Without rows nothing is allocated, and the kind does not matter.
  if (rows.length === 0) return [];
  if (kind !== 'payment' && kind !== 'reimbursement') refuse('用印、调拨和开票不自动计入费用');
  // Each row must name a store among the chosen cost centres, not just any store of the business.
  const lines = rows.map((row) => ({
    storeId:
      details?.costCenters.find(({ stadiumId }) => stadiumId === row.int('stadiumId'))?.stadiumId ??
      refuse('成本归属门店必须属于所选的成本中心'),
    period: checkedMonth(row.text('period')),
    kind: COST_KINDS.find((one) => one === row.text('kind')) ?? refuse('费用类别不正确'),
    amount: amountIn(row),
  }));
  // The rows must cover the amount exactly: 150000 and 50000 fit 200000, while a single row of 1
  // does not.
  return totalOf(lines) === amount ? lines : refuse('费用分摊合计必须等于申请金额');
}

export function readApplication(post: Post, body: Input): Application {
  const kind = readKind(body);
  if (kind === 'invoice' && !manages(post)) refuse('没有发起开票申请的权限', 403);
  // A seal request carries no money, so an amount that is sent along is ignored.
  const amount = kind === 'seal' ? 0 : amountIn(body);
  const content = needed(body, 'content', '事由');
  // The kind and amount must be known by now, because the checks on details compare against both.
  const details = kind === 'invoice' ? undefined : readDetails(post, kind, amount, body.record('details'));
  const attachments = readAttachments(body);
  if (attachments.length === 0 && kind !== 'transfer' && kind !== 'invoice') refuse('请上传申请附件');
  // With details the store follows from them and the applicant, and a `stadiumId` in the body is
  // not read. An invoice request has no details, so its store is the one sent, which must be open
  // to the caller.
  const storeId = details ? ownerStoreId(post.staff, details) : requireStore(post, body.int('stadiumId')).id;
  const payeeCompany = body.record('details').record('transfer').text('payeeCompany');
  // A blank title becomes the first 30 characters of the content, split by code point so that no
  // emoji is cut in half. The payee is the account's holder if there is one, then the transfer's
  // company, then the name sent.
  return {
    kind,
    storeId: storeId ?? refuse('当前账号没有可归属的门店'),
    // The forms of reimbursements and transfers ask for neither a title nor a payee.
    title: body.text('title').trim() || Array.from(content).slice(0, 30).join(''),
    payee: details?.account?.name ?? (payeeCompany || body.text('payee').trim()),
    content,
    amount,
    details,
    allocations: readAllocations(body, kind, amount, details),
    attachments,
  };
}
