import { joined } from '@/lib/format/text';
import { records, text } from '@/lib/read/fields';

export interface CourseCoach {
  name: string;
  avatar: string;
  intro: string;
}

export const parseCoachs = (value: unknown): CourseCoach[] =>
  records(value)
    .map((raw) => ({
      name: text(raw.user_name ?? raw.name).trim(),
      avatar: text(raw.user_avatar ?? raw.avatar),
      intro: text(raw.user_intro ?? raw.user_introduction),
    }))
    .filter((coach) => coach.name !== '');

export const coachNamesText = (coaches: readonly CourseCoach[]) =>
  joined([...new Set(coaches.map((coach) => coach.name))], '、');
