import { TECHNIQUE_TAGS } from '@/lib/match/coachForm';

import type { AgentTool } from './types';

const words = (description: string) => ({ type: 'string', description });

// These stand in the list up to five times: what takes more words is explained once, in the prompt.
const sport = { ...words('运动项目'), enum: ['网球', '羽毛球', '篮球', '足球', '乒乓球', '游泳', '健身'] };
const city = words('城市名，如「上海」；用户没说就不填');
const near = words('地点：地标、商圈、道路、地铁站、小区或区，如「国贸」；城市仍填 city');
const date = words('YYYY-MM-DD，或「今天」「明天」「后天」');
const timeStart = words('最早几点开始，24 小时制，如「19:00」');
const timeEnd = words('最晚几点结束，如「21:00」');
const keyword = words(
  '点名的教练、场馆、俱乐部或课程，如「李明」「望京」「Halvesk体育」；没点名就不填，地点填 near',
);

const whereAndWhen = { sport, city, near, date, time_start: timeStart, time_end: timeEnd };

const tool = (
  name: string,
  description: string,
  properties: Record<string, object>,
  required: string[] = [],
): AgentTool => ({
  type: 'function',
  function: { name, description, parameters: { type: 'object', properties, required } },
});

/** What the model may call, as it is told with every request. */
export const TOOLS: AgentTool[] = [
  tool(
    'recommend_coaches',
    '找按小时约的教练（目前只有网球），也能用 keyword 查某位教练或某家俱乐部的教练。哪天有空要用户点开卡片看。sport 和 keyword 至少填一个。',
    {
      sport,
      city,
      keyword,
      near,
      style_tags: {
        type: 'array',
        items: { type: 'string' },
        description: `教学标签，只能选：${TECHNIQUE_TAGS.map(({ label }) => label).join('、')}`,
      },
      gender: { ...words('教练性别'), enum: ['男', '女'] },
      price_max: { type: 'number', description: '每小时最多多少元' },
    },
  ),
  tool('recommend_venues', '找可以预订的场馆和空闲时段，也能用 keyword 查某家场馆或俱乐部。', {
    ...whereAndWhen,
    keyword,
  }),
  tool(
    'recommend_courses',
    '找课程、查课表：用户想报名、想学，或问某位教练、某家场馆有什么课（名字填 keyword）。sport 和 keyword 至少填一个。',
    { ...whereAndWhen, keyword },
  ),
  tool('find_group_plays', '找可以加入的球局、球搭子、拼场：用户想和别人一起打。', whereAndWhen, ['sport']),
  tool(
    'find_videos',
    '找球友发在 App 里的教学视频和笔记，不是全网。只在用户明确想学技术、想看别人打时用。',
    {
      keyword: words('技术或话题，如「正手」「发球」「反手切削」「步伐」'),
      sport,
      video_only: { type: 'boolean', description: '用户点名要视频时填 true' },
    },
    ['keyword'],
  ),
  tool(
    'create_group_play',
    '用户想自己当发起人、新开一个球局召集球友时用：给出发起球局的入口。',
    { sport, city, date, time_start: timeStart },
    ['sport'],
  ),
];
