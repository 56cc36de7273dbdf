import { now } from '../../core/clock.ts';
import { isLive, orders, type Order } from '../../core/ledger.ts';
import { refuse } from '../../core/refusal.ts';
import { Table } from '../../core/table.ts';

export interface ContractTemplate {
  name: string;
  /** Signed by hand; otherwise by a press on "agree". */
  handwritten: boolean;
  clauses: readonly (readonly [heading: string, text: string])[];
}

export interface Contract {
  id: number;
  orderId: number;
  memberId: number;
  storeId: number;
  template: ContractTemplate;
  createdAt: number;
  signedAt: number | null;
  /** A PNG data URL; empty for a contract signed by consent. */
  signature: string;
}

export const contracts = new Table<Contract>('合同不存在或已失效', 301);

export function issueContract(order: Order, template: ContractTemplate): Contract {
  const { id: orderId, memberId, storeId } = order;
  const unsigned = { createdAt: now(), signedAt: null, signature: '' };
  return contracts.add({ orderId, memberId, storeId, template, ...unsigned });
}

export const contractsOf = (order: Order) => contracts.where((contract) => contract.orderId === order.id);

/** The contracts that stand between an order and its payment, in the order of signing. */
export const unsignedContractsOf = (order: Order) => contractsOf(order).filter(({ signedAt }) => !signedAt);

/** The `beforePay` of a kind whose orders come with contracts. */
export function requireSigned(order: Order): void {
  if (unsignedContractsOf(order).length > 0) refuse('请先签署电子合同');
}

const PNG_DATA_URL = /^data:image\/png;base64,iVBORw0KGgo[A-Za-z0-9+/]+=*$/;

export function signContract(contract: Contract, signature: string): void {
  if (contract.signedAt) refuse('合同已签署，请勿重复签署');
  if (!isLive(orders.need(contract.orderId))) refuse('订单已关闭，合同已失效');
  const { handwritten } = contract.template;
  if (handwritten && !PNG_DATA_URL.test(signature)) refuse('请手写签名后再提交');
  contract.signedAt = now();
  contract.signature = handwritten ? signature : '';
}
