import { joined } from '@/lib/format/text';
import { isInCity } from '@/lib/location/cityFilter';
import { colors } from '@/lib/theme/tokens';

/** A member whom the platform has certified as a creator of sports content, or as a public figure. */
export interface Talent {
  id: number;
  /** 0 for one without a member page. */
  memberId: number;
  name: string;
  avatar: string;
  identityType: 'star' | 'talent';
  identityLabel: string;
  roleTitle: string;
  cityName: string;
  cityCode: string;
  locationName: string;
  sports: string[];
  tags: string[];
  followerCount: number;
  postCount: number;
  likeCount: number;
  intro: string;
  detailedIntro: string;
  verifiedReason: string;
}

export const TALENT_CITIES = [
  { label: '全部', code: 'all' },
  { label: '北京', code: '110100' },
  { label: '上海', code: '310100' },
  { label: '广州', code: '440100' },
  { label: '深圳', code: '440300' },
] as const;

export const identityTint = ({ identityType }: Talent) =>
  identityType === 'star' ? '#7C3AED' : colors.accent;

export const talentPlace = ({ cityName, locationName }: Talent) => joined([cityName, locationName]) || '线上';

const searchText = ({ name, roleTitle, cityName, locationName, intro, tags, sports }: Talent) =>
  [name, roleTitle, cityName, locationName, intro, ...tags, ...sports].join(' ');

const popularity = ({ followerCount, likeCount }: Talent) => followerCount + likeCount;

/** The most popular first. */
export const findTalents = (talents: readonly Talent[], city: string, keyword: string) =>
  talents
    .filter((talent) => isInCity(talent, city) && searchText(talent).includes(keyword.trim()))
    .sort((a, b) => popularity(b) - popularity(a));
