import { num, record, text } from '@/lib/read/fields';

/** A field has one name, here and on the wire: changes to a profile are sent as they are. */
export interface User {
  /** 0 when none is known. */
  userId: number;
  nickname: string;
  avatar: string;
  phone: string;
  /** 0 when not given. */
  gender: number;
  birthday: string;
  city: string;
  province: string;
}

export type ProfileChanges = Partial<Omit<User, 'userId' | 'phone'>>;

export function parseUser(value: unknown, fallbackPhone = ''): User {
  const raw = record(value);
  return {
    userId: num(raw.platform_member_id ?? raw.user_id ?? raw.member_id ?? raw.id),
    nickname: text(raw.nickname, '球友'),
    avatar: text(raw.avatar),
    phone: text(raw.phone, fallbackPhone),
    gender: num(raw.gender),
    birthday: text(raw.birthday),
    city: text(raw.city),
    province: text(raw.province),
  };
}

/** A newer record of the member who is held: it need not repeat their id and phone. */
export function parseNewerUser(value: unknown, held: User | null): User {
  const user = parseUser(value, held?.phone);
  return { ...user, userId: user.userId || (held?.userId ?? 0) };
}
