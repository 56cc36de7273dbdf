/*
 * Holds the fixed brand texts of one featured club and decides whether a given club is that one.
 * `parseClub` asks for the intro while it builds a club, so the text from here replaces the one
 * the backend sent, and any other club keeps its own.
 */
import { settings } from '@/lib/settings';

import type { Club, ClubBrandProfile } from './types';

export const FEATURED_CLUB_ID = settings.featuredClubId;

const PROFILE: ClubBrandProfile = {
  clubId: FEATURED_CLUB_ID,
  name: 'Halvesk体育',
  listIntro: '以网球培训为核心，兼顾匹克球与体能训练，提供课程、订场、约球一站式服务。',
  tagline: '从第一次挥拍，到第一场比赛。',
  story: [
    'Halvesk体育是一家以网球为核心的运动品牌，为青少年和成人提供从启蒙、进阶到参赛的分级训练。',
    '我们的室内外场馆与校区分布在北京、上海、广州、杭州等城市，各地沿用同一套教学标准，换一座城市也能接着练。',
  ],
  stats: [
    { key: 'stadiums', value: '8', label: '校区场馆', caption: '多城就近训练' },
    { key: 'sports', value: '3', label: '运动项目', caption: '球类与体能' },
    { key: 'services', value: '3', label: '可约服务', caption: '课程 订场 约球' },
  ],
  tags: ['网球培训', '室内外球场', '青少年课程', '成人提高', '约球活动', '体能训练'],
  highlights: [
    { title: '体系化课程', text: '按年龄和水平分班，每个阶段都有明确的目标与测评。', icon: 'school-outline' },
    { title: '多校区场馆网络', text: '室内外球场相互补充，刮风下雨也不耽误训练。', icon: 'business-outline' },
    { title: '训练与社交结合', text: '课后和水平相近的球友约一场，把练过的用出来。', icon: 'people-outline' },
    {
      title: '专项体能训练',
      text: '围绕步法、核心和肩部安排训练，打得更久，也更少受伤。',
      icon: 'fitness-outline',
    },
  ],
};

/**
 * Everything is optional, so a caller may ask with a club that is only partly loaded, or with
 * none.
 */
type Named = Partial<Pick<Club, 'id' | 'name'>> | null | undefined;

/** The app carries the profile of one club, which it knows by id or by name. */
export const getClubBrandProfile = (club: Named): ClubBrandProfile | null =>
  club?.id === PROFILE.clubId || club?.name?.trim() === PROFILE.name ? PROFILE : null;

/**
 * The fallback counts only for other clubs: the featured one gets `listIntro` even when an intro
 * was sent.
 */
export const getClubDisplayIntro = (club: Named, fallback = '') =>
  getClubBrandProfile(club)?.listIntro ?? fallback;
