/*
 * Offers the choices for filtering the tournament list and turns a selection into what the screen
 * and the backend need. A selection is a ListFilters object that holds plain keys and codes, not
 * the options themselves. listQuery and filterSummary look those keys up in the option tables, the
 * first to build the request and the second to describe it in words. listScope flattens the same
 * selection, with city and keyword, into one string. withStatus keeps tab and status from
 * contradicting each other.
 */
import { joined } from '@/lib/format/text';
import { sportName } from '@/lib/sports/catalogue';

import { EventCategory, EventGender, TournamentStatus, type TournamentListQuery } from './types';

const { Single, Double, Team } = EventCategory;
const { Male, Female, Mixed } = EventGender;

/**
 * `key` tells the tabs apart on screen, while `tab` and `audience` are what is sent: recommend,
 * youth and adult all send 'recommend' and differ in the audience, 0, 1 or 2. `as const` keeps the
 * keys literal, and ListFilters takes its type from them.
 */
export const TOURNAMENT_TABS = [
  { key: 'recommend', label: '推荐赛事', tab: 'recommend', audience: 0 },
  { key: 'signup', label: '报名中', tab: 'signup', audience: 0 },
  { key: 'youth', label: '青少年赛事', tab: 'recommend', audience: 1 },
  { key: 'adult', label: '成人赛事', tab: 'recommend', audience: 2 },
  { key: 'finished', label: '往届', tab: 'finished', audience: 0 },
] as const;

export const TOURNAMENT_SERIES = [
  { code: '', label: '全部' },
  { code: 'CUTR', label: 'CUTR分级赛' },
  { code: 'CTJ', label: 'CTJ积分赛' },
  { code: 'CTS', label: 'CTS' },
  { code: 'CPT', label: 'CPT' },
  { code: 'CLUB', label: '俱乐部赛' },
];

/**
 * A choice without a category or genderLimit leaves that field undefined in the query. So 'double'
 * asks for doubles of any gender, and 'md' adds the male limit to the same category.
 */
export const TOURNAMENT_PROJECTS = [
  { key: 'all', label: '全部项目' },
  { key: 'single', label: '单打', category: Single },
  { key: 'double', label: '双打', category: Double },
  { key: 'ms', label: '男单', category: Single, genderLimit: Male },
  { key: 'ws', label: '女单', category: Single, genderLimit: Female },
  { key: 'md', label: '男双', category: Double, genderLimit: Male },
  { key: 'wd', label: '女双', category: Double, genderLimit: Female },
  { key: 'mixed', label: '混双', category: Double, genderLimit: Mixed },
  { key: 'team', label: '团体', category: Team },
];

/**
 * 0 stands for no choice; filterSummary tests for it and shows a general label instead of this
 * one.
 */
export const TOURNAMENT_STATUSES = [
  { value: 0, label: '默认（不含已取消）' },
  { value: TournamentStatus.Signup, label: '报名中' },
  { value: TournamentStatus.SignupEnd, label: '报名结束' },
  { value: TournamentStatus.Drawing, label: '签表中' },
  { value: TournamentStatus.Ongoing, label: '进行中' },
  { value: TournamentStatus.Finished, label: '已结束' },
  { value: TournamentStatus.Cancelled, label: '已取消' },
];

export interface ListFilters {
  tab: (typeof TOURNAMENT_TABS)[number]['key'];
  series: string;
  sport: number;
  project: string;
  status: number;
}

/**
 * The starting selection. Its empty and zero values are the ones that the option tables list as
 * "all" or default.
 */
export const NO_FILTERS: ListFilters = { tab: 'recommend', series: '', sport: 0, project: 'all', status: 0 };

/** Choosing a status leaves the two tabs that stand for a status themselves. */
export const withStatus = (filters: ListFilters, status: number): ListFilters => ({
  ...filters,
  status,
  tab: filters.tab === 'signup' || filters.tab === 'finished' ? 'recommend' : filters.tab,
});

/**
 * An unknown key gives undefined, which the callers pass over with `?.`, so it filters by no
 * project.
 */
const projectOf = ({ project }: ListFilters) => TOURNAMENT_PROJECTS.find(({ key }) => key === project);

export const filterSummary = (filters: ListFilters) =>
  joined([
    sportName(filters.sport) || '全部运动',
    projectOf(filters)?.label,
    filters.status ? TOURNAMENT_STATUSES.find(({ value }) => value === filters.status)?.label : '赛事状态',
  ]);

/**
 * For example, tab 'youth' with project 'ws' sends tab 'recommend', audienceType 1, category
 * Single and genderLimit Female.
 */
export function listQuery(filters: ListFilters): TournamentListQuery {
  const tab = TOURNAMENT_TABS.find(({ key }) => key === filters.tab);
  const project = projectOf(filters);
  return {
    tab: tab?.tab,
    audienceType: tab?.audience,
    status: filters.status,
    sportTypeId: filters.sport,
    category: project?.category,
    genderLimit: project?.genderLimit,
    seriesCode: filters.series,
  };
}

/**
 * Changing one filter, the city or the keyword changes the string, so results under different
 * selections can be told apart. The parts are listed by hand: a new filter has to be added here as
 * well.
 */
export const listScope = (
  { tab, series, sport, project, status }: ListFilters,
  cityCode: string,
  keyword: string,
) => [tab, series, cityCode, keyword, sport, project, status].join('-');

export const MATCH_PROGRESS_OPTIONS = [
  { value: '', label: '全部' },
  { value: 'pending', label: '未结束' },
  { value: 'finished', label: '已结束' },
];
