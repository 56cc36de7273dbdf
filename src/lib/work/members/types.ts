import { isRecord, num, numberOrNull, positiveOrNull, strictFlag, text, type Raw } from '@/lib/read/fields';

export interface MemberOption {
  /** 0 for a lead that has no member file yet. */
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
  /** Only on a lead's row, like the next two. */
  customerId?: number;
  advisorId?: number | null;
  linkedMemberId?: number;
  /** The number that was to be a new member's is already this one's. */
  reused: boolean;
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
  reused: strictFlag(raw.reused),
});

/** What a list tells of a member. */
export type ListedMember = ReturnType<typeof parseListedMember>;

export const parseListedMember = (raw: Raw) => ({
  id: num(raw.id),
  phone: text(raw.phone),
  nickname: text(raw.nickname),
  realName: text(raw.realName),
  name: text(raw.name),
  status: num(raw.status),
  stadiumId: positiveOrNull(raw.stadiumId),
  eduMemberType: num(raw.eduMemberType),
  spaceMemberType: num(raw.spaceMemberType),
  playMemberType: num(raw.playMemberType),
  commonMemberType: num(raw.commonMemberType),
  createdAt: text(raw.createdAt),
});

export type Member = ReturnType<typeof parseMember>;

export const parseMember = ({ lead, ...raw }: Raw) => ({
  ...parseListedMember(raw),
  avatar: text(raw.avatar),
  channelId: positiveOrNull(raw.channelId),
  groupId: positiveOrNull(raw.groupId),
  advisorId: positiveOrNull(raw.advisorId),
  coachId: positiveOrNull(raw.coachId),
  remark: text(raw.remark),
  idCard: text(raw.idCard),
  gender: num(raw.gender),
  birthday: text(raw.birthday),
  manualAge: numberOrNull(raw.manualAge),
  height: num(raw.height),
  weight: num(raw.weight),
  isStudent: num(raw.isStudent),
  parentRelation: text(raw.parentRelation),
  parentName: text(raw.parentName),
  parentPhone: text(raw.parentPhone),
  parentIdCard: text(raw.parentIdCard),
  school: text(raw.school),
  integral: num(raw.integral),
  /** The wallet is the platform's, and stays with the phone number. */
  hasWalletMoney: strictFlag(raw.hasWalletMoney),
  lead: isRecord(lead)
    ? { category: num(lead.category), intention: num(lead.intention), content: text(lead.content) }
    : null,
});

export type MemberLog = ReturnType<typeof parseMemberLog>;

export const parseMemberLog = (raw: Raw) => ({
  id: num(raw.id),
  createdAt: text(raw.createdAt),
  staffName: text(raw.staffName),
  action: text(raw.action),
});

export type MemberFollow = ReturnType<typeof parseMemberFollow>;

export const parseMemberFollow = (raw: Raw) => ({
  id: num(raw.id),
  userName: text(raw.userName),
  createdAt: text(raw.createdAt),
  followType: num(raw.followType),
  content: text(raw.content),
  /** Seconds, milliseconds or a time as text. */
  nextFollowAt: numberOrNull(raw.nextFollowAt) ?? text(raw.nextFollowAt),
});

interface TrialCoachInfo {
  coachId: number;
  coachName: string;
  appointAt: string;
}

export function parseTrialCoach(raw: Raw): TrialCoachInfo | null {
  const coachId = numberOrNull(raw.coachId);
  return coachId ? { coachId, coachName: text(raw.coachName), appointAt: text(raw.appointAt) } : null;
}
