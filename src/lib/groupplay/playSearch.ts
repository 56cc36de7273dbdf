// The search for stores' plays, and the filters that the device adds to it.

import { missingPlayers } from '@/lib/match/cards';
import type { AIChoiceOption } from '@/lib/match/options';
import { LEVEL_OPTIONS } from '@/lib/profile/labels';

import type { GroupPlayListing } from './types';

type PlayOrder = 'smart' | 'time' | 'fill';
type PlayKind = 'all' | 'fill' | 'double' | 'single' | 'practice' | 'match';

export const PARTY_OPTIONS = ['不限', '1人', '2人', '3人+'].map((label, value) => ({ label, value }));

export const ORDER_OPTIONS: readonly AIChoiceOption<PlayOrder>[] = [
  { label: '智能', value: 'smart' },
  { label: '时间', value: 'time' },
  { label: '补位优先', value: 'fill' },
];

export const KIND_OPTIONS: readonly AIChoiceOption<PlayKind>[] = [
  { label: '全部', value: 'all' },
  { label: '补位局', value: 'fill' },
  { label: '双打', value: 'double' },
  { label: '单打', value: 'single' },
  { label: '练习局', value: 'practice' },
  { label: '比赛局', value: 'match' },
];

export const OWN_LEVEL_OPTIONS = [{ label: '不限', value: 0 }, ...LEVEL_OPTIONS];

/** Wishes that the backend cannot search by. */
export interface PlayTaste {
  order: PlayOrder;
  kind: PlayKind;
  /** The member's own, from 1 to 5; 0 for any. */
  level: number;
}

interface PlaySearchForm extends PlayTaste {
  sport?: number;
  keyword: string;
  /** Kilometres; 0 for the whole city. */
  distance: number;
  peopleCount: number;
}

export const NEW_PLAY_SEARCH: PlaySearchForm = {
  keyword: '',
  distance: 5,
  peopleCount: 1,
  order: 'smart',
  kind: 'all',
  level: 0,
};

/** 3 for the last place, 2 for two, 1 for more, 0 when full. */
const fillPriority = (play: GroupPlayListing) => [0, 3, 2][missingPlayers(play)] ?? 1;

const kmOf = ({ distance }: GroupPlayListing) => (distance > 0 ? distance : Number.MAX_VALUE);

type Comparison = (a: GroupPlayListing, b: GroupPlayListing) => number;

const byTime: Comparison = (a, b) => Number(a.startTime > b.startTime) - Number(a.startTime < b.startTime);
const byFill: Comparison = (a, b) => fillPriority(b) - fillPriority(a) || byTime(a, b);

const COMPARISONS: Record<PlayOrder, Comparison> = {
  time: byTime,
  fill: byFill,
  smart: (a, b) => kmOf(a) - kmOf(b) || byFill(a, b),
};

// Only the words in a play's title and tags say which kind and level it is for.
const wordsOf = ({ title, tags }: GroupPlayListing) => [title, ...tags].join(' ');

const KIND_WORDS = {
  double: /双打|[混男女]双/,
  single: /单打|[男女]单/,
  practice: /练|拉球/,
  match: /赛|对抗/,
};

function isOfKind(play: GroupPlayListing, kind: PlayKind): boolean {
  if (kind === 'all') return true;
  return kind === 'fill' ? fillPriority(play) > 1 : KIND_WORDS[kind].test(wordsOf(play));
}

/** The rating that a member of each level has about. */
const RATING_OF_LEVEL = [0, 1.5, 2.5, 3, 4, 5];
const BEGINNERS_UP_TO = 3;

/** A play that names no level suits everybody. */
function suitsLevel(play: GroupPlayListing, level: number): boolean {
  if (level === 0) return true;
  const words = wordsOf(play);
  const least = /(\d\.\d)\s*(以上|\+)/.exec(words)?.[1];
  if (least) return (RATING_OF_LEVEL[level] ?? 0) >= Number(least);
  return level <= BEGINNERS_UP_TO || !/新手|入门/.test(words);
}

export const arrangePlays = (plays: readonly GroupPlayListing[], { order, kind, level }: PlayTaste) =>
  plays.filter((play) => isOfKind(play, kind) && suitsLevel(play, level)).sort(COMPARISONS[order]);
