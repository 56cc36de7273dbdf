/*
 * Turns a tool call from the model into text it can read and a group of results. The tool's name
 * picks a runner, the argument text is parsed and checked against the parameters declared in
 * TOOLS, and the runner's result becomes numbered lines. A search that finds nothing moves on in
 * steps: another kind of offer where one is set, then the sport without the keyword, then a
 * summary that nothing was found. An unknown name gets an ordinary reply, while unreadable
 * arguments reject.
 */
import { eventJson } from '@/lib/http/eventStream';
import { isRecord, type Raw } from '@/lib/read/fields';

import { findCoaches } from './coaches';
import { findCourses } from './courses';
import { createPlay } from './createPlay';
import { nothingFound } from './nothingFound';
import { findPlays } from './plays';
import { readSearch, refuse, type Search } from './readSearch';
import { PRICES_FOR, TOOLS } from './tools';
import type { Found, ToolResult } from './types';
import { findVenues } from './venues';
import { findVideos } from './videos';

type Find = (search: Search) => Promise<Found | null>;

/**
 * Wishes that are dropped when the search goes on with classes: those have no data about the coach, and no price by the
 * hour.
 */
const ONLY_BY_THE_HOUR = { gender: '', style_tags: [], hours: 0, price_max: 0 };

/** `other` is searched when nothing is found, and `note` then says so. */
const looksFor = (thing: string, find: Find, other?: { find: Find; note: string }) =>
  async function look(args: Raw): Promise<Found> {
    const search = await readSearch(args);
    const { keyword, sportTypeId } = search;
    const looked = `查询条件：${search.conditions}`;
    const found = await find(search);
    if (found) return { ...found, looked };

    // The blanks are spread last so that they override the call's own wishes. Conditions are read
    // again, because the reply must state what the second search really used.
    const wider = await readSearch({ ...args, ...ONLY_BY_THE_HOUR });
    const instead = await other?.find(wider);
    if (other && instead) {
      return { ...instead, looked: `查询条件：${wider.conditions}`, notes: [other.note, ...instead.notes] };
    }
    // Without a sport, dropping the keyword would leave no sport to search by. The second look
    // repeats all the steps, and its empty keyword keeps it from coming back here. Its notes
    // follow this one, so the reply tells the changes in order.
    if (keyword && sportTypeId) {
      const unnamed = await look({ ...args, keyword: '' });
      return { ...unnamed, notes: [`没有叫「${keyword}」的${thing}，改按项目查`, ...unnamed.notes] };
    }
    return { group: null, looked, summary: await nothingFound(thing, search), notes: [], cards: [] };
  };

const RUN: Record<string, (args: Raw) => Promise<Found>> = {
  recommend_coaches: looksFor('教练', findCoaches, {
    find: findCourses,
    note: '没有这样按小时约的教练，这些是班课，教练的性别、专长和价格不限',
  }),
  recommend_courses: looksFor('课', findCourses, {
    find: findCoaches,
    note: '没有这样的班课，这些教练按小时约，价格不限',
  }),
  // The default stands before the spread, so a `price_for` in the call wins.
  recommend_venues: (args) => looksFor('场馆', findVenues)({ price_for: PRICES_FOR[0], ...args }),
  find_group_plays: looksFor('球局', findPlays),
  find_videos: findVideos,
  create_group_play: createPlay,
};

function readArguments(name: string, argumentsText: string): Raw {
  const args = eventJson(argumentsText || '{}');
  if (!isRecord(args)) throw new Error('参数不是完整的 JSON，没有查询，请重新调用');
  const tool = TOOLS.find((each) => each.function.name === name);
  const known = Object.keys(tool?.function.parameters.properties ?? {});
  // A name missing from TOOLS has no known keys, so each argument would count as unknown. A tool
  // added to RUN needs its entry there too.
  const unknown = Object.keys(args).filter((key) => !known.includes(key));
  if (unknown.length > 0) refuse(`没有参数 ${unknown.join('、')}，只有 ${known.join('、')}`);
  return args;
}

/**
 * `first` is the number of its first card: members speak of "the second one". Rejects when a search fails, and when the
 * arguments cannot be read.
 */
export async function executeTool(name: string, argumentsText: string, first = 1): Promise<ToolResult> {
  const run = RUN[name];
  if (!run) return { group: null, summary: `未知工具 ${name}` };
  const { group, looked = '', summary, notes, cards } = await run(readArguments(name, argumentsText));
  const remarks = notes.filter(Boolean);
  // Numbering goes on from `first`: with 4 and two cards, the lines start with "4." and "5.".
  const lines = [
    cards.length > 0 ? `${summary}，卡片 ${cards.length} 张` : summary,
    looked,
    ...remarks.map((note) => `⚠️ ${note}`),
    ...cards.map((words, index) => `${first + index}. ${words}`),
  ];
  return {
    group: group && { ...group, first, told: [looked, ...remarks].filter(Boolean) },
    summary: lines.filter(Boolean).join('\n'),
  };
}
