// An account is the platform's; what a business knows of that person is its own file on them.

import { now } from './clock.ts';
import { addMember, firstNickname, memberByPhone, members, type Member } from './people.ts';
import { refuse } from './refusal.ts';
import { stores } from './stores.ts';
import { Table } from './table.ts';

/** One for each account and business. Staff's routes call its `id` "memberId"; all records hold the account's. */
export interface MemberFile {
  id: number;
  businessId: number;
  memberId: number;
  /** The store that looks after them. */
  storeId: number | null;
  /** What staff call them, which need not be the account's nickname. */
  name: string;
  state: 'normal' | 'disabled' | 'blacklisted' | 'deleted';
  channelId: number | null;
  advisorId: number | null;
  coachId: number | null;
  remark: string;
  createdAt: number;
}

/** Someone who takes lessons on a member's account: a child, mostly. */
interface Trainee {
  id: number;
  fileId: number;
  name: string;
  relation: string;
}

export const memberFiles = new Table<MemberFile>('会员不存在', 200_001);
export const trainees = new Table<Trainee>('学员不存在');

const filesOfMember = memberFiles.index((file) => file.memberId);
export const filesOfBusiness = memberFiles.index((file) => file.businessId);
export const traineesOf = trainees.index((trainee) => trainee.fileId);

/** A deleted file is found too: its orders still have to name somebody. */
export const fileOf = (memberId: number, businessId: number) =>
  filesOfMember(memberId).find((file) => file.businessId === businessId);

/** The file that a staff request names. */
export const requireFile = (fileId: number, businessId: number) =>
  memberFiles.need(fileId, (file) => file.businessId === businessId && file.state !== 'deleted');

type FirstEntries = Partial<Pick<MemberFile, 'name' | 'channelId' | 'advisorId' | 'coachId' | 'remark'>>;

const watchers: ((file: MemberFile) => void)[] = [];

/** For a subject that may have known the person before they had a file. */
export const onFileOpened = (watch: (file: MemberFile) => void): void => void watchers.push(watch);

/**
 * The member's file at the business of that store. Only a file that is made now takes the store and the
 * `entries`; one that was deleted comes back.
 */
export function openMemberFile(memberId: number, storeId: number, entries: FirstEntries = {}): MemberFile {
  const { businessId } = stores.need(storeId);
  const file = fileOf(memberId, businessId);
  if (file) return file.state === 'deleted' ? memberFiles.update(file, { state: 'normal' }) : file;
  const opened = memberFiles.add({
    businessId,
    memberId,
    storeId,
    name: entries.name || members.need(memberId).nickname,
    state: 'normal',
    channelId: entries.channelId ?? null,
    advisorId: entries.advisorId ?? null,
    coachId: entries.coachId ?? null,
    remark: entries.remark ?? '',
    createdAt: now(),
  });
  for (const watch of watchers) watch(opened);
  return opened;
}

/** Puts a member's new nickname into the files in which staff have entered no name of their own. */
export function nameFiles({ id, phone, nickname }: Member): void {
  for (const file of filesOfMember(id)) {
    if (file.name === firstNickname(phone)) memberFiles.update(file, { name: nickname });
  }
}

/** How staff take on a customer. One without an account gets it now, and finds their records at the first sign-in. */
export function openFileByPhone(phone: string, storeId: number, entries?: FirstEntries): MemberFile {
  if (!/^1\d{10}$/.test(phone)) refuse('手机号格式不正确');
  return openMemberFile((memberByPhone(phone) ?? addMember({ phone })).id, storeId, entries);
}
