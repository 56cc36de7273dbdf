/*
 * Builds the function descriptions that tell the model what it may call and with which arguments.
 * Small helpers make the parameter schemas; those that several tools share are constants, so one
 * change of wording reaches each tool that uses them. Nothing here runs a search: the list is
 * plain data, built once when the module loads.
 */
import { TECHNIQUE_TAGS } from '@/lib/match/coachForm';

import type { AgentTool } from './types';

/**
 * Gives a new object on each call, so a caller can spread it and add an `enum` without changing
 * another schema.
 */
const words = (description: string) => ({ type: 'string', description });

// Used by up to five tools, so these are short. Longer explanations are given once, in the prompt.
const sport = {
  ...words('运动项目'),
  enum: ['网球', '羽毛球', '篮球', '足球', '乒乓球', '游泳', '健身', '匹克球'],
};
const city = words('城市；用户没说就不填');
const near = words('地标、商圈、道路或区');
/**
 * One string can carry several days. Starting a play takes a single day, so that tool has its own
 * wording.
 */
const date = words('YYYY-MM-DD，几天用逗号隔开');
const timeStart = words('最早几点开始，如 19:00');
const timeEnd = words('最晚几点结束');
const keyword = words('点名的教练、场馆或俱乐部，或课名里的字，如「李明」「望京」「少儿」');
const number = (description: string) => ({ type: 'number', description });
/**
 * The unit leads the text: `price('每节')` reads 「每节最多几元」. The same `price_max` is thus per hour,
 * per lesson or per person, depending on the tool.
 */
const price = (unit: string) => number(`${unit}最多几元`);
/** The price of one court for an hour, or the sum for all courts and hours. */
export const PRICES_FOR = ['每片每小时', '总共'];

const hours = number('要连着几小时');

const when = { date, time_start: timeStart, time_end: timeEnd };

/**
 * `required` can only demand fixed fields. That one of `sport` and `keyword` must be filled is
 * therefore said in the description, and such tools leave `required` empty.
 */
const tool = (
  name: string,
  description: string,
  properties: Record<string, object>,
  required: string[] = [],
): AgentTool => ({
  type: 'function',
  function: { name, description, parameters: { type: 'object', properties, required } },
});

/** The tools that the model can call. They are sent with every request. */
export const TOOLS: AgentTool[] = [
  tool(
    'recommend_coaches',
    '找按小时约的网球教练，或用 keyword 查某位教练。填了时间就会查谁有空。sport 和 keyword 至少填一个。',
    {
      sport,
      city,
      keyword,
      near,
      ...when,
      hours,
      style_tags: {
        type: 'array',
        items: { type: 'string', enum: TECHNIQUE_TAGS.map(({ label }) => label) },
        description: '擅长的技术',
      },
      gender: { ...words('教练性别'), enum: ['男', '女'] },
      price_max: price('每小时'),
    },
  ),
  tool('recommend_venues', '找可以预订的场馆和空场，或用 keyword 查某一家的电话、须知、空场。', {
    sport,
    city,
    near,
    ...when,
    hours,
    courts: number('同时要几片场地'),
    court: words('指定的场地，如「全场」「半场」「3号场」'),
    roof: { ...words('只要室内或室外时填'), enum: ['室内', '室外'] },
    keyword,
    price_max: number('最多几元'),
    price_for: { ...words('price_max 指什么'), enum: PRICES_FOR },
  }),
  tool(
    'recommend_courses',
    '找课程、查课表：想报名、想学，或问某位教练、某家场馆有什么课。sport 和 keyword 至少填一个。',
    { sport, city, near, ...when, keyword, price_max: price('每节') },
  ),
  tool(
    'find_group_plays',
    '找可以加入的球局、球搭子、拼场：用户想和别人一起打。',
    { sport, city, near, ...when, price_max: price('每人') },
    ['sport'],
  ),
  tool(
    'find_videos',
    '找球友发在 App 里的教学视频和笔记。只在用户明确想学技术、想看别人打时用。',
    {
      keyword: words('技术或话题，如「正手」「发球」「反手切削」「步伐」'),
      sport,
      video_only: { type: 'boolean', description: '用户点名要视频时填 true' },
    },
    ['keyword'],
  ),
  tool(
    'create_group_play',
    '用户想自己发起球局、召集球友时用。',
    { sport: words('运动项目，骑行、瑜伽等也行'), city, date: words('YYYY-MM-DD'), time_start: timeStart },
    ['sport'],
  ),
];
