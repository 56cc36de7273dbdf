/*
 * Lets staff list, read and sign the contracts issued to them, and seeds one signed and one open
 * contract. Each route starts from the account behind the call and looks only among that person's
 * own contracts, so a colleague's id is simply not found. Signing replies with the same detail as
 * reading.
 */
import { PEOPLE } from '../../core/cast.ts';
import { isoText } from '../../core/clock.ts';
import { staffOf } from '../../core/staff.ts';
import { businesses } from '../../core/stores.ts';
import { requireStaffAccount } from '../../http/rights.ts';
import type { Call, Routes } from '../../http/subject.ts';
import {
  contracts,
  contractsOfStaff,
  issueStaffContract,
  signContract,
  type Contract,
} from '../../platform/esign/contracts.ts';
import { SAMPLE_SIGNATURE, signedHtml } from '../../platform/esign/document.ts';
import { EMPLOYMENT_CONTRACT, EMPLOYMENT_RENEWAL } from '../../platform/esign/templates.ts';
import { OWN_CONTRACT } from '../payroll/cast.ts';
import { on } from './seedSteps.ts';

const STATUS = { pending: 1, signed: 2 } as const;

/**
 * Signed means both signature and seal are there. With signedAt set and sealedAt still null, the
 * status stays 1 though customerSignedAt already has a time.
 */
const contractRow = ({ id, businessId, template, createdAt, signedAt, sealedAt }: Contract) => ({
  id,
  title: template.name,
  status: signedAt && sealedAt ? STATUS.signed : STATUS.pending,
  needSignSnapshot: Number(template.handwritten),
  sellerName: businesses.need(businessId).name,
  createdAt: isoText(createdAt),
  customerSignedAt: signedAt && isoText(signedAt),
  merchantSignedAt: sealedAt && isoText(sealedAt),
});

const contractDetail = (contract: Contract) => ({ ...contractRow(contract), content: signedHtml(contract) });

const ownContracts = (call: Call) => contractsOfStaff(requireStaffAccount(call).id);

/**
 * The comparison with includes is by identity, so it holds only while contractsOfStaff and
 * contracts hand out the same objects.
 */
function ownContract(call: Call): Contract {
  const own = ownContracts(call);
  return contracts.need(call.int('id'), (contract) => own.includes(contract));
}

export const ownContractRoutes: Routes = {
  'GET /api/esign/mine': (call) => ownContracts(call).toReversed().map(contractRow),

  'GET /api/esign/mine/:id': (call) => contractDetail(ownContract(call)),

  'POST /api/esign/mine/:id/sign'(call) {
    const contract = ownContract(call);
    signContract(contract, call.text('signImage'));
    return contractDetail(contract);
  },
};

/**
 * The renewal must come last and stay unsigned, because the list is reversed and should open with
 * a contract that can be signed.
 */
export function seedOwnContracts(): void {
  const coach = staffOf(PEOPLE.coach);
  const first = on(340, 10.5, () => issueStaffContract(coach, EMPLOYMENT_CONTRACT));
  on(339, 14.2, () => signContract(first, SAMPLE_SIGNATURE));
  on(2, 11.3, () => issueStaffContract(coach, EMPLOYMENT_RENEWAL, OWN_CONTRACT));
}
