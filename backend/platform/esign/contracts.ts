import { randomBytes } from 'node:crypto';

import { DAY, now } from '../../core/clock.ts';
import { isLive, orders, type Order } from '../../core/ledger.ts';
import { logOperation } from '../../core/log.ts';
import { at } from '../../core/queue.ts';
import { refuse } from '../../core/refusal.ts';
import type { Staff } from '../../core/staff.ts';
import { Table } from '../../core/table.ts';
import { termsInForce } from './templateRecords.ts';
import type { ContractTemplate } from './templates.ts';

const SEAL_WAIT = 7 * DAY;
const FILING_TIME = 5000;

/** Who signs with the business: a member for what they order, or someone on its staff. */
export type Signer =
  { kind: 'member'; memberId: number; orderId: number } | { kind: 'staff'; staffId: number };

export interface Contract {
  id: number;
  businessId: number;
  /** Null for staff who belong to no one store. */
  storeId: number | null;
  signer: Signer;
  template: ContractTemplate;
  /** Of its signing link. A new one makes the old link dead. */
  token: string;
  createdAt: number;
  signedAt: number | null;
  /** A PNG data URL; empty for a contract signed by consent. */
  signature: string;
  sealedAt: number | null;
  /** Its PDF is filed once both sides have signed. */
  filing: 'running' | 'done' | 'failed' | null;
}

export const contracts = new Table<Contract>('合同不存在或已失效', 301);

const contractsOfOrder = contracts.index(({ signer }) => (signer.kind === 'member' ? signer.orderId : null));
export const contractsOfMember = contracts.index(({ signer }) =>
  signer.kind === 'member' ? signer.memberId : null,
);
export const contractsOfStaff = contracts.index(({ signer }) =>
  signer.kind === 'staff' ? signer.staffId : null,
);

export const contractsOfBusiness = contracts.index(({ businessId }) => businessId);

const contractsByToken = contracts.index(({ token }) => token);

export const contractByToken = (token: string): Contract | undefined => contractsByToken(token)[0];

const newLinkToken = () => randomBytes(18).toString('base64url');

function issue(
  terms: Pick<Contract, 'businessId' | 'storeId' | 'signer' | 'template'> & { id?: number },
): Contract {
  const contract = contracts.add({
    ...terms,
    template: termsInForce(terms.businessId, terms.template),
    token: newLinkToken(),
    createdAt: now(),
    signedAt: null,
    signature: '',
    sealedAt: null,
    filing: null,
  });
  logOperation('contract', contract.id, 'create');
  return contract;
}

export function issueContract(
  { id, memberId, businessId, storeId }: Order,
  template: ContractTemplate,
  contractId?: number,
): Contract {
  const signer: Signer = {
    kind: 'member',
    memberId: memberId ?? refuse('散客订单不能签署合同'),
    orderId: id,
  };
  return issue({ id: contractId, businessId, storeId, signer, template });
}

export const issueStaffContract = (
  { id, businessId, storeIds }: Staff,
  template: ContractTemplate,
  contractId?: number,
) =>
  issue({
    id: contractId,
    businessId,
    storeId: storeIds?.[0] ?? null,
    signer: { kind: 'staff', staffId: id },
    template,
  });

export const contractsOf = (order: Order) => contractsOfOrder(order.id);

/** The contracts that stand between an order and its payment, in the order of signing. */
export const unsignedContractsOf = (order: Order) => contractsOf(order).filter(({ signedAt }) => !signedAt);

/** After a change of the order's price. The links to the old contracts lead nowhere. */
export const reissueUnsigned = (order: Order) =>
  unsignedContractsOf(order).map(({ id, template }) => {
    contracts.remove(id);
    return issueContract(order, template);
  });

/** The `beforePay` of a kind whose orders come with contracts. */
export function requireSigned(order: Order): void {
  const unsigned = unsignedContractsOf(order).map(({ id, template, token }) => ({
    id,
    title: template.name,
    signPath: `/esign/sign/${token}`,
    publicToken: token,
    requiresLogin: template.requiresLogin ?? false,
  }));
  if (unsigned.length > 0) {
    refuse('请先签署电子合同', 400, undefined, { reason: 'ESIGN_REQUIRED', contracts: unsigned });
  }
}

/** Why the contract is void: its order was cancelled or refunded. Empty while it stands. */
export function voidReasonOf({ signer }: Contract): string {
  const order = signer.kind === 'member' && orders.need(signer.orderId);
  if (!order || isLive(order)) return '';
  return order.state === 'refunded' ? '订单已退款' : '订单已取消';
}

function fileContract(contract: Contract): void {
  contract.filing = 'running';
  logOperation('contract', contract.id, 'pdf_generating');
  at(now() + FILING_TIME, () => {
    if (contract.filing !== 'running') return;
    contract.filing = 'done';
    logOperation('contract', contract.id, 'pdf_generate');
  });
}

/** Before or after the other side signs. Without a staff id, the platform does it. */
export function sealContract(contract: Contract, staffId: number | null = null): void {
  if (voidReasonOf(contract)) refuse('合同已作废');
  if (contract.sealedAt) refuse('商户已签章，请勿重复操作');
  contract.sealedAt = now();
  logOperation('contract', contract.id, 'merchant_sign', { staffId });
  if (contract.signedAt) fileContract(contract);
}

const PNG_DATA_URL = /^data:image\/png;base64,iVBORw0KGgo[A-Za-z0-9+/]+=*$/;

export function signContract(contract: Contract, signature: string): void {
  const { signer, template } = contract;
  if (contract.signedAt) refuse('合同已签署，请勿重复签署');
  if (signer.kind === 'member' && !isLive(orders.need(signer.orderId))) refuse('订单已关闭，合同已失效');
  if (template.handwritten && !PNG_DATA_URL.test(signature)) refuse('请手写签名后再提交');
  contract.signedAt = now();
  contract.signature = template.handwritten ? signature : '';
  logOperation('contract', contract.id, 'customer_sign');

  if (contract.sealedAt) fileContract(contract);
  else if (template.sealsItself || !template.handwritten) sealContract(contract);
  // A contract that staff leave lying is sealed for them.
  else at(now() + SEAL_WAIT, () => contract.sealedAt || voidReasonOf(contract) || sealContract(contract));
}
