import { randomBytes } from 'node:crypto';

import { now } from '../../core/clock.ts';
import { isLive, orders, type Order } from '../../core/ledger.ts';
import { logOperation } from '../../core/log.ts';
import { refuse } from '../../core/refusal.ts';
import type { Staff } from '../../core/staff.ts';
import { Table } from '../../core/table.ts';

export interface ContractTemplate {
  name: string;
  /** Signed by hand; otherwise by a press on "agree". */
  handwritten: boolean;
  /** Signed only inside the app, by the customer's own account. */
  requiresLogin?: boolean;
  clauses: readonly (readonly [heading: string, text: string])[];
}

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
}

export const contracts = new Table<Contract>('合同不存在或已失效', 301);

const contractsOfOrder = contracts.index(({ signer }) => (signer.kind === 'member' ? signer.orderId : null));
export const contractsOfMember = contracts.index(({ signer }) =>
  signer.kind === 'member' ? signer.memberId : null,
);
export const contractsOfStaff = contracts.index(({ signer }) =>
  signer.kind === 'staff' ? signer.staffId : null,
);

const contractsByToken = contracts.index(({ token }) => token);

export const contractByToken = (token: string): Contract | undefined => contractsByToken(token)[0];

export const newLinkToken = () => randomBytes(18).toString('base64url');

function issue(terms: Pick<Contract, 'businessId' | 'storeId' | 'signer' | 'template'>): Contract {
  const contract = contracts.add({
    ...terms,
    token: newLinkToken(),
    createdAt: now(),
    signedAt: null,
    signature: '',
  });
  logOperation('contract', contract.id, 'create');
  return contract;
}

export function issueContract(
  { id, memberId, businessId, storeId }: Order,
  template: ContractTemplate,
): Contract {
  const signer: Signer = {
    kind: 'member',
    memberId: memberId ?? refuse('散客订单不能签署合同'),
    orderId: id,
  };
  return issue({ businessId, storeId, signer, template });
}

export const issueStaffContract = ({ id, businessId, storeIds }: Staff, template: ContractTemplate) =>
  issue({ businessId, storeId: storeIds?.[0] ?? null, signer: { kind: 'staff', staffId: id }, template });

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
  if (unsigned.length > 0)
    refuse('请先签署电子合同', 400, undefined, { reason: 'ESIGN_REQUIRED', contracts: unsigned });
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
}
