import { num, strictFlag, text, type Raw } from '@/lib/read/fields';

export interface MemberOption {
  id: number;
  phone: string;
  nickname: string;
  realName: string;
  status: number;
  /** The member's store is not among those of the workspace. */
  outOfScope: boolean;
  /** The member is another advisor's, or nobody's. */
  outOfOwnership: boolean;
  /** The member has no advisor, and can be claimed from the pool. */
  canLinkCustomer: boolean;
  advisorName: string;
}

export const parseMemberOption = (raw: Raw): MemberOption => ({
  id: num(raw.id),
  phone: text(raw.phone),
  nickname: text(raw.nickname),
  realName: text(raw.realName),
  status: num(raw.status),
  outOfScope: strictFlag(raw.outOfScope),
  outOfOwnership: strictFlag(raw.outOfOwnership),
  canLinkCustomer: strictFlag(raw.canLinkCustomer),
  advisorName: text(raw.advisorName),
});
