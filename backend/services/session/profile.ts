/*
 * Turns a member into the profile that replies carry, and applies the profile changes that a call
 * brings.
 */
import { isDay, today } from '../../core/clock.ts';
import { nameFiles } from '../../core/memberFiles.ts';
import type { Member } from '../../core/people.ts';
import { refuse } from '../../core/refusal.ts';
import type { Input } from '../../http/Input.ts';

const NICKNAME_MAX = 20;

/**
 * Any other field of `Member` goes out with the reply unless it is taken out here, as `joinedAt`
 * is.
 */
export const profileOf = ({ id, joinedAt: _, ...details }: Member) => ({
  platform_member_id: id,
  ...details,
});

/** Changes the fields that are given: all of them, or none when one is refused. */
export function changeProfile(member: Member, input: Input): void {
  const changed = {
    nickname: input.text('nickname', member.nickname).trim(),
    avatar: input.text('avatar', member.avatar),
    gender: input.int('gender', member.gender),
    birthday: input.text('birthday', member.birthday),
    province: input.text('province', member.province),
    city: input.text('city', member.city),
  };
  const { nickname, gender, birthday } = changed;
  if (!nickname) refuse('请填写昵称');
  // Counts code points, not UTF-16 units: a simple emoji is 1 here, where `length` would say 2.
  if (Array.from(nickname).length > NICKNAME_MAX) refuse(`昵称不能超过 ${NICKNAME_MAX} 个字`);
  if (![0, 1, 2].includes(gender)) refuse('性别不正确');
  // An empty birthday passes, so it can be left unset.
  if (birthday && !(isDay(birthday) && birthday <= today())) refuse('生日不正确');
  // Nothing is written above this line, so a refusal leaves the member as it was.
  Object.assign(member, changed);
  nameFiles(member);
}
