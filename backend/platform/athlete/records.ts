import { randomUUID } from 'node:crypto';

import { isDay, today } from '../../core/clock.ts';
import type { Member } from '../../core/people.ts';
import { onAccountClosed } from '../../core/people.ts';
import { refuse } from '../../core/refusal.ts';
import { Table } from '../../core/table.ts';

export interface PlayerProfile {
  displayName: string;
  avatar: string;
  gender: number;
  birthday: string;
  city: string;
  showAge: boolean;
  activityAreas: string[];
  playYears: number | null;
  /** The legal name, for entries. Never public. */
  registrationName: string;
  isPublic: boolean;
}

export interface Athlete {
  /** The member's own. */
  id: number;
  publicId: string;
  profile: PlayerProfile;
}

export const athletes = new Table<Athlete>('选手档案不存在');

onAccountClosed((memberId) => athletes.remove(memberId));
const withPublicId = athletes.index((athlete) => athlete.publicId);

export const publicAthlete = (publicId: string) =>
  withPublicId(publicId).find(({ profile }) => profile.isPublic);

export const proposedProfile = (member: Member): PlayerProfile => ({
  displayName: member.nickname,
  avatar: member.avatar,
  gender: member.gender,
  birthday: member.birthday,
  city: member.city.replace(/市$/, ''),
  showAge: false,
  activityAreas: [],
  playYears: null,
  registrationName: '',
  isPublic: false,
});

function check({ birthday, gender, activityAreas, playYears, ...profile }: PlayerProfile): void {
  const texts = [
    ['昵称', profile.displayName, 50],
    ['所在城市', profile.city, 50],
    ['报名实名', profile.registrationName, 80],
  ] as const;
  for (const [label, text, limit] of texts) {
    if (!text) refuse(`请填写${label}`);
    if (Array.from(text).length > limit) refuse(`${label}不能超过 ${limit} 个字`);
  }
  if (!isDay(birthday) || birthday > today()) refuse('生日不正确');
  if (gender !== 1 && gender !== 2) refuse('性别不正确');
  if (activityAreas.length > 8) refuse('活动区域最多 8 个');
  if (playYears !== null && (playYears < 0 || playYears > ageOf(birthday))) refuse('球龄不能超过年龄');
}

export function savePlayerProfile(memberId: number, profile: PlayerProfile): Athlete {
  check(profile);
  const held = athletes.get(memberId);
  return held
    ? athletes.update(held, { profile })
    : athletes.add({ id: memberId, publicId: randomUUID().replaceAll('-', ''), profile });
}

export const ageOf = (birthday: string) =>
  parseInt(today()) - parseInt(birthday) - (today().slice(5) < birthday.slice(5) ? 1 : 0);
