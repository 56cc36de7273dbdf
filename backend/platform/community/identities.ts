import { onAccountClosed } from '../../core/people.ts';
import { Table } from '../../core/table.ts';

export type Role = 'star' | 'talent' | 'coach' | 'caddie';

/** A role that the platform has certified a member for. */
export interface Certification {
  id: number;
  memberId: number;
  role: Role;
  /** Shown in place of the role's usual name. */
  label: string;
}

const certifications = new Table<Certification>('认证不存在');

/** The first is the one that stands beside the member's name. */
export const certificationsOf = certifications.index((certification) => certification.memberId);

onAccountClosed((memberId) => certificationsOf(memberId).forEach(({ id }) => certifications.remove(id)));

export const isCertified = (memberId: number, role: Role) =>
  certificationsOf(memberId).some((certification) => certification.role === role);

export function certify(memberId: number, role: Role, label = ''): void {
  if (!isCertified(memberId, role)) certifications.add({ memberId, role, label });
}

export const certifiedAs = (role: Role) =>
  certifications.where((certification) => certification.role === role);
