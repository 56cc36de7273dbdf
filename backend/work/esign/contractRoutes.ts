/*
 * Lets staff list contracts, open one, read its log and put the business's seal on it. A handler
 * first asks for a right, then narrows the contracts to those within the caller's reach, and
 * shapes the result for the wire last. Status and signer details are worked out on each read from
 * the contract and its member or staff record, so the codes sent out are not kept on the contract.
 */
import { isoText, isoTextOrNull } from '../../core/clock.ts';
import { orders } from '../../core/ledger.ts';
import { logOf, type LogLine } from '../../core/log.ts';
import { fileOf } from '../../core/memberFiles.ts';
import { refuse } from '../../core/refusal.ts';
import { staffMembers, storeIdsOf } from '../../core/staff.ts';
import { listPage } from '../../http/paging.ts';
import { hasRight, requireRight, type Acting } from '../../http/rights.ts';
import type { Call, Routes } from '../../http/subject.ts';
import {
  contracts,
  contractsOfBusiness,
  sealContract,
  voidReasonOf,
  type Contract,
} from '../../platform/esign/contracts.ts';
import { signedHtml } from '../../platform/esign/document.ts';
import { phoneOf } from '../members/records.ts';

const STATUS = { pending: 1, signed: 2, voided: 3 };
const PDF_STATUS = { running: 2, done: 3, failed: 4 };

const requireReader = (call: Call) => requireRight(call, 'esign_contracts.view', 'esign:contract:view');

/** A colleague's own contract is for those who may see staff files. */
function reachOf(acting: Acting, storeIds = storeIdsOf(acting.staff)) {
  // Asked once per reach, outside the returned test, so filtering a long list does not repeat it.
  const seesStaff = hasRight(acting, 'hr_lifecycle.view', 'staff:staff:view');
  // A contract without a store can be reached from the hq portal alone; one with a store needs
  // that store among `storeIds`.
  return ({ businessId, storeId, signer }: Contract) =>
    businessId === acting.business.id &&
    (storeId === null ? acting.portal === 'hq' : storeIds.includes(storeId)) &&
    (signer.kind === 'member' || seesStaff);
}

const requireContract = (acting: Acting, call: Call) => contracts.need(call.int('id'), reachOf(acting));

const fileOfSigner = ({ signer, businessId }: Contract) =>
  signer.kind === 'member' ? fileOf(signer.memberId, businessId) : undefined;

/** Who signs. A colleague has no member file, but is named all the same. */
function signerToWire(contract: Contract) {
  // The wire shape has no `memberId` here, and the name comes from the staff record.
  if (contract.signer.kind === 'staff') {
    const { name, phone } = staffMembers.need(contract.signer.staffId);
    return { memberName: name, memberPhone: phone };
  }
  // A missing file leaves all three fields undefined instead of failing the whole list.
  const file = fileOfSigner(contract);
  return { memberId: file?.id, memberName: file?.name, memberPhone: file && phoneOf(file) };
}

function contractToWire(contract: Contract) {
  const { signer, signedAt, sealedAt, filing } = contract;
  const voidReason = voidReasonOf(contract);
  // A void reason outranks both signatures. Signed by the customer but not sealed gives 1, both
  // give 2, and either of these with a void reason gives 3.
  return {
    id: contract.id,
    title: contract.template.name,
    orderId: signer.kind === 'member' ? orders.need(signer.orderId).no : undefined,
    stadiumId: contract.storeId,
    ...signerToWire(contract),
    status: STATUS[voidReason ? 'voided' : signedAt && sealedAt ? 'signed' : 'pending'],
    voidReason,
    pdfStatus: filing && PDF_STATUS[filing],
    customerSignedAt: isoTextOrNull(signedAt),
    merchantSignedAt: isoTextOrNull(sealedAt),
  };
}

/** Whoever holds the link can sign, so only advisors get it, to pass it on, and only while a customer's is open. */
const signingLinkOf = ({ portal }: Acting, { signer, signedAt, token, template }: Contract) =>
  portal === 'sales' && signer.kind === 'member' && !signedAt
    ? { publicToken: token, needLoginSnapshot: template.requiresLogin ? 1 : 0 }
    : {};

/**
 * The customer's signature is credited to the contract's signer. Other lines go by `staffId`; when
 * that finds nobody, the name is 系统.
 */
const operatorOf = (contract: Contract, { action, staffId }: LogLine) =>
  action === 'customer_sign'
    ? signerToWire(contract).memberName
    : (staffMembers.get(staffId ?? 0)?.name ?? '系统');

export const contractRoutes: Routes = {
  'GET /api/esign/contracts'(call) {
    const acting = requireReader(call);
    // Zero or nothing means no member was asked for. With a member, staff contracts drop out,
    // since their signer has no file to compare. Equal creation times are ordered by id, which
    // keeps pages steady.
    const fileId = call.int('memberId');
    // A member is looked up for a contract that may be of any of the caller's stores.
    const found = contractsOfBusiness(acting.business.id)
      .filter(fileId ? reachOf(acting) : reachOf(acting, acting.storeIds))
      .filter((contract) => !fileId || fileOfSigner(contract)?.id === fileId)
      .sort((a, b) => b.createdAt - a.createdAt || b.id - a.id);
    return listPage(call, found, contractToWire);
  },

  'GET /api/esign/contracts/:id'(call) {
    const acting = requireReader(call);
    const contract = requireContract(acting, call);
    return { ...contractToWire(contract), ...signingLinkOf(acting, contract), content: signedHtml(contract) };
  },

  'GET /api/esign/contracts/:id/logs'(call) {
    const contract = requireContract(requireReader(call), call);
    // `toReversed` makes a copy, so the array that `logOf` hands over keeps its order.
    return logOf('contract', contract.id)
      .toReversed()
      .map((line) => ({
        id: line.id,
        action: line.action,
        operator: operatorOf(contract, line),
        remark: line.detail.remark,
        createdAt: isoText(line.at),
      }));
  },

  'POST /api/esign/contracts/:id/sign'(call) {
    const acting = requireRight(call, 'esign_contracts.esign_contract_sign', 'esign:contract:sign');
    // The sales portal is turned away even when the right itself is held.
    if (acting.portal === 'sales') refuse('没有操作权限', 403);
    sealContract(requireContract(acting, call), acting.staff.id);
  },
};
