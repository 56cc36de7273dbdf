import { formatNumber } from '@/lib/format/number';
import { joined } from '@/lib/format/text';
import { genderText } from '@/lib/tournament/labels';

import type { Athlete, AthleteCard, AthleteForm } from './types';

export const MAX_AREAS = 8;

const BEIJING_DISTRICTS =
  '海淀 朝阳 东城 西城 丰台 石景山 通州 昌平 大兴 顺义 房山 门头沟 怀柔 平谷 密云 延庆'.split(' ');

export function formOf({ profile, defaults }: Athlete): AthleteForm {
  const { phone: _, ...form } = profile ?? defaults;
  return form;
}

export function validateAthlete(form: AthleteForm): string | null {
  const required = {
    昵称: form.displayName,
    性别: genderText(form.gender),
    生日: form.birthday,
    所在城市: form.city,
    报名实名: form.registrationName,
  };
  const [missing] = Object.entries(required).find(([, value]) => !value.trim()) ?? [];
  return missing ? `请填写${missing}` : null;
}

/** The city's districts, then what the member typed. */
export const areaChoices = ({ city, activityAreas }: AthleteForm) => [
  ...new Set([...(city.includes('北京') ? BEIJING_DISTRICTS : []), ...activityAreas]),
];

export const withArea = (areas: string[], area: string) =>
  areas.includes(area) || areas.length >= MAX_AREAS ? areas : [...areas, area];

export const identityLine = ({ gender, age, city, activityAreas }: AthleteCard) =>
  joined([genderText(gender), age !== null && `${age}岁`, city, ...activityAreas]);

export const ratingOf = ({ organizations, rating }: AthleteCard) =>
  organizations.length > 1 ? '分项评级' : rating || '待评定';

export function playYearsText(years: number | null): string {
  if (years === null) return '未填写';
  return years === 0 ? '不足 1 年' : `${years} 年`;
}

export const seasonLine = ({ organizations, season, seasonPoints }: AthleteCard) =>
  joined([organizations.length > 0 && '历史平台', `${season} 赛季积分：${formatNumber(seasonPoints)}`]);
