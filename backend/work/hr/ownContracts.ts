import { PEOPLE } from '../../core/cast.ts';
import { daysAgo, isoText } from '../../core/clock.ts';
import { staffOf } from '../../core/staff.ts';
import { businesses } from '../../core/stores.ts';
import { requireStaffAccount } from '../../http/rights.ts';
import type { Routes } from '../../http/subject.ts';
import {
  contractsOfStaff,
  issueStaffContract,
  signContract,
  type Contract,
} from '../../platform/esign/contracts.ts';
import { SAMPLE_SIGNATURE } from '../../platform/esign/document.ts';
import { EMPLOYMENT_CONTRACT, EMPLOYMENT_RENEWAL } from '../../platform/esign/templates.ts';

const STATUS = { unsigned: 1, signed: 2 } as const;

const contractRow = ({ id, businessId, template, createdAt, signedAt }: Contract) => ({
  id,
  title: template.name,
  status: signedAt ? STATUS.signed : STATUS.unsigned,
  sellerName: businesses.need(businessId).name,
  createdAt: isoText(createdAt),
  customerSignedAt: signedAt && isoText(signedAt),
});

export const ownContractRoutes: Routes = {
  'GET /api/esign/mine': (call) =>
    contractsOfStaff(requireStaffAccount(call).id).toReversed().map(contractRow),
};

export function seedOwnContracts(): void {
  const coach = staffOf(PEOPLE.coach);
  const first = daysAgo(340, () => issueStaffContract(coach, EMPLOYMENT_CONTRACT));
  daysAgo(339, () => signContract(first, SAMPLE_SIGNATURE));
  daysAgo(2, () => issueStaffContract(coach, EMPLOYMENT_RENEWAL));
}
