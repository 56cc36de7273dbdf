import type { AgentTool } from './types';

const words = (description: string) => ({ type: 'string', description });

const sport = { ...words('运动项目'), enum: ['网球', '羽毛球', '篮球', '足球', '乒乓球', '游泳', '健身'] };
const city = words('城市名，如「上海」。用户没提城市就不要填，系统会用用户当前所在的城市');
const date = words('日期，可以是「今天」「明天」「周六」「周末」，或 YYYY-MM-DD');
const timeStart = words('想要的开始时间，如「18:00」，或「晚上」这样的时段');
const timeEnd = words('想要的结束时间，如「20:00」');
const keyword = words(
  '用户点名的教练、场馆、俱乐部或课程的名字，如「李明」「望京校区」「Halvesk体育」。没有点名就留空；不要填地点，地点填在 near',
);
const near = words(
  '地点：地标、商圈、道路、地铁站或小区，如「鸟巢」「国贸」「知春路」。用户说某地附近、周边时填写，系统会换成坐标按距离查找；城市仍然填在 city',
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
    '约教练：按运动项目和城市推荐教练；也可以用 keyword 查某位教练，或某家俱乐部的教练。sport 和 keyword 至少填一个。',
    {
      sport,
      city,
      keyword,
      near,
      style_tags: {
        type: 'array',
        items: { type: 'string' },
        description: '技术或教学标签，如「发球」「正手」「反手」「步伐」「成人入门」',
      },
      gender: { ...words('希望的教练性别'), enum: ['男', '女'] },
      price_max: { type: 'number', description: '每小时最高价格，单位：元' },
    },
  ),
  tool('recommend_venues', '订场：推荐可以预订的场馆和可订时段；查某家场馆或俱乐部时，把名字填在 keyword。', {
    ...whereAndWhen,
    keyword,
  }),
  tool(
    'recommend_courses',
    '约课、查课表：推荐课程和班课，也能查某位教练或某家场馆有什么课（名字填在 keyword）。用户想报名、想学、想上课，或问教练的课表时使用。sport 和 keyword 至少填一个。',
    { ...whereAndWhen, keyword },
  ),
  tool(
    'find_group_plays',
    '找局：查找可以加入的球局、球搭子或拼场。用户想和别人一起打、想加入现成的局时使用。',
    whereAndWhen,
    ['sport'],
  ),
  tool(
    'find_videos',
    '找教学视频和笔记：用户想学某项技术，或想看别人怎么打时使用。只搜索球友发在 App 里的内容，不是全网。仅在用户明确想学、想看时调用；订场、约课、找球友各用各的工具。',
    {
      keyword: words('技术或话题，如「正手」「发球」「反手切削」「步伐」'),
      sport,
      video_only: { type: 'boolean', description: '只要视频。用户点名要视频时填 true' },
    },
    ['keyword'],
  ),
  tool(
    'create_group_play',
    '组局：由用户当发起人，新开一个球局来召集球友。用户想自己组织时使用。',
    { sport, city, date, time_start: timeStart },
    ['sport'],
  ),
];
