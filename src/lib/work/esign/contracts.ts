/*
 * Turns a parsed contract into what a screen shows, and decides who may view or seal it. Two
 * sources are kept apart: the contract's own `status` and `pdfStatus`, and the signature of each
 * party as worked out by `esignSigned`. `contractPills` shows both side by side, and
 * `canMerchantSign` needs both to agree.
 */
import { joined } from '@/lib/format/text';
import { canWorkAction, type MaybeAccess } from '@/lib/work/core/permissions';
import type { FinanceLogEntry } from '@/lib/work/kit/financeLogs';
import { STATUS_TINT, type TintRole } from '@/lib/work/kit/statusTint';
import type { Portal } from '@/lib/workSession/workspaces';

import type { EsignContract, EsignContractLog } from './types';

export const ESIGN_PAGE_SIZE = 10;

const STATUS = { pending: 1, signed: 2, voided: 3 };

interface State {
  text: string;
  tone: TintRole;
}

/**
 * Other values of `pdfStatus` have no entry, and the lookup's undefined makes `esignContractState`
 * fall back to the plain signed text.
 */
const FILING: Record<number, State> = {
  2: { text: '生成PDF中', tone: 'active' },
  3: { text: '合同已生成', tone: 'done' },
  4: { text: '合同生成失败', tone: 'failed' },
};

const LOG_ACTIONS = new Map([
  ['create', '创建合同'],
  ['edit', '修订正文'],
  ['merchant_sign', '商户签章'],
  ['customer_sign', '客户签署'],
  ['void', '作废合同'],
  ['reject', '驳回'],
  ['pdf_generating', '开始生成 PDF'],
  ['pdf_generate', 'PDF 已归档'],
  ['pdf_failed', 'PDF 生成失败'],
]);

export const mayViewContracts = (access: MaybeAccess) =>
  canWorkAction(access, 'esign_contracts.view', ['esign:contract:view']);

/**
 * The sales portal is refused whatever its permissions; a null portal still goes on to the
 * permission check.
 */
export const maySeal = (access: MaybeAccess, portal: Portal | null) =>
  portal !== 'sales' && canWorkAction(access, 'esign_contracts.esign_contract_sign', ['esign:contract:sign']);

export const contractTitle = ({ id, title }: EsignContract) => title || `合同 #${id}`;

/**
 * An explicit flag wins, even when false; only null falls back to the evidence. With
 * `merchantSigned` false and a `signImage`, the merchant counts as unsigned.
 */
export const esignSigned = (contract: EsignContract) => ({
  customer: contract.customerSigned ?? !!contract.customerSignedAt,
  merchant: contract.merchantSigned ?? !!(contract.merchantSignedAt || contract.signImage),
});

export const esignPartyState = (signed: boolean): State =>
  signed ? { text: '签章完成', tone: 'active' } : { text: '待签署', tone: 'pending' };

export function esignContractState({ status, pdfStatus }: EsignContract): State {
  // Comes first so that a voided contract whose PDF exists (3, 3) reads 已作废 and not 合同已生成.
  if (status === STATUS.voided) return { text: '已作废', tone: 'canceled' };
  // The PDF matters only once signed: status 2 with `pdfStatus` 4 reads 合同生成失败, with 1 it reads
  // 签章完成, and status 0 with 3 stays 待签署.
  return (status === STATUS.signed && FILING[pdfStatus]) || esignPartyState(status === STATUS.signed);
}

export function contractPills(contract: EsignContract) {
  const { customer, merchant } = esignSigned(contract);
  const pill = (whose: string, { text, tone }: State) => ({
    text: `${whose} ${text}`,
    tint: STATUS_TINT[tone],
  });
  // The last pill follows `status`, so it can still read 待签署 when one party's pill reads 签章完成.
  return [
    pill('客户签章', esignPartyState(customer)),
    pill('商户签章', esignPartyState(merchant)),
    pill('签章', esignContractState(contract)),
  ];
}

/** The business may sign before the customer does. */
export const canMerchantSign = (contract: EsignContract, hasRight: boolean) =>
  hasRight && contract.status === STATUS.pending && !esignSigned(contract).merchant;

export const esignContractRemark = ({ status, voidReason }: EsignContract) =>
  status === STATUS.voided ? joined(['已作废', voidReason.trim()], '：') : '';

/**
 * An action without a label is shown as its raw code.
 */
export const esignLogActionText = (action: string) => LOG_ACTIONS.get(action) ?? action;

export const esignLogLines = (logs: readonly EsignContractLog[]): FinanceLogEntry[] =>
  logs.map(({ id, action, operator, remark, createdAt }) => ({
    id,
    action: esignLogActionText(action),
    operatorName: operator,
    detail: remark,
    createdAt,
  }));
