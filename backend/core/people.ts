import { now } from './clock.ts';
import { Table } from './table.ts';

export interface Member {
  id: number;
  phone: string;
  nickname: string;
  avatar: string;
  /** 0 not told, 1 male, 2 female */
  gender: number;
  birthday: string;
  city: string;
  province: string;
  joinedAt: number;
  /** The record of a closed account stays for the orders and notes that name it. */
  closed: boolean;
  /** False for a club's customer who has never signed in. Other members are not shown them. */
  usesApp: boolean;
}

export const members = new Table<Member>('用户不存在', 1001);

const membersByPhone = members.index((member) => member.phone);

export const memberByPhone = (phone: string) => membersByPhone(phone).find(({ closed }) => !closed);

/** Those whom boards, maps and searches may show. */
export const publicMembers = () => members.where(({ closed, usesApp }) => usesApp && !closed);

/** Until they choose one. */
export const firstNickname = (phone: string) => `球友${phone.slice(-4)}`;

export function addMember(fields: Partial<Member> & { phone: string }): Member {
  return members.add({
    nickname: firstNickname(fields.phone),
    avatar: '',
    gender: 0,
    birthday: '',
    city: '',
    province: '',
    joinedAt: now(),
    closed: false,
    usesApp: true,
    ...fields,
  });
}

const forgetters: ((memberId: number) => void)[] = [];

/** Registers what to delete with an account: whatever is personal, or shows the member to others. */
export const onAccountClosed = (forget: (memberId: number) => void) => void forgetters.push(forget);

/** Nothing is left of the person, and the phone is free for a new account. */
export function closeAccount(member: Member): void {
  for (const forget of forgetters) forget(member.id);
  const blank = { phone: '', avatar: '', gender: 0, birthday: '', city: '', province: '' };
  members.update(member, { ...blank, nickname: '已注销用户', closed: true });
}

export const maskedPhone = (phone: string) => phone.replace(/^(\d{3})\d{4}/, '$1****');
