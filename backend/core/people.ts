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
}

export const members = new Table<Member>('用户不存在', 1001);

export const memberByPhone = (phone: string) => members.find((member) => member.phone === phone);

export function addMember(fields: Partial<Member> & { phone: string }): Member {
  return members.add({
    nickname: `球友${fields.phone.slice(-4)}`,
    avatar: '',
    gender: 0,
    birthday: '',
    city: '',
    province: '',
    joinedAt: now(),
    ...fields,
  });
}
