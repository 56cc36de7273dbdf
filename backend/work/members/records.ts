import type { MemberFile } from '../../core/memberFiles.ts';
import { members } from '../../core/people.ts';
import { refuse } from '../../core/refusal.ts';
import { Table } from '../../core/table.ts';

export const STATUS = { normal: 1, disabled: 2, deleted: -1, blacklisted: -2 } as const;

/** The texts of a profile, each with the most characters that it takes. */
export const PROFILE_TEXTS = {
  realName: 50,
  idCard: 20,
  birthday: 10,
  parentRelation: 10,
  parentName: 50,
  parentPhone: 21,
  parentIdCard: 20,
  school: 100,
} as const;

/** What staff have noted about a member. It has the id of their file. */
export interface Profile extends Record<keyof typeof PROFILE_TEXTS, string> {
  id: number;
  groupId: number | null;
  tagIds: number[];
  gender: number;
  /** For a member whose birthday is not known. */
  manualAge: number | null;
  height: number;
  weight: number;
  isStudent: number;
  /** By business type: when staff gave up on a renewal. */
  givenUpAt: Record<number, number>;
}

/** An advisor's request to give a member another number. */
export interface PhoneChange {
  id: number;
  businessId: number;
  fileId: number;
  oldPhone: string;
  newPhone: string;
  remark: string;
  state: 'pending' | 'approved' | 'refused';
  appliedBy: number;
  createdAt: number;
  review: { by: number; at: number; remark: string } | null;
}

const profiles = new Table<Profile>('会员不存在');
export const phoneChanges = new Table<PhoneChange>('申请不存在');

export const phoneChangesOf = phoneChanges.index((change) => change.businessId);
const phoneChangesOfFile = phoneChanges.index((change) => change.fileId);

export function checkNoPhoneChange(file: MemberFile): void {
  if (phoneChangesOfFile(file.id).some(({ state }) => state === 'pending')) {
    refuse('该会员已有待审核的改号申请', 409);
  }
}

export const profileOf = ({ id, memberId }: MemberFile): Profile =>
  profiles.get(id) ?? {
    id,
    groupId: null,
    tagIds: [],
    realName: '',
    idCard: '',
    gender: members.need(memberId).gender,
    birthday: '',
    manualAge: null,
    height: 0,
    weight: 0,
    isStudent: 0,
    parentRelation: '',
    parentName: '',
    parentPhone: '',
    parentIdCard: '',
    school: '',
    givenUpAt: {},
  };

export const changeProfile = (file: MemberFile, changes: Partial<Profile>) =>
  profiles.update(profiles.get(file.id) ?? profiles.add(profileOf(file)), changes);

/** A deleted file has let its number go. */
export const phoneOf = (file: MemberFile) =>
  file.state === 'deleted' ? `dl_${file.id}` : members.need(file.memberId).phone;
