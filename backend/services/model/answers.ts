import { isTooLateFor, wishIn, type Wish } from './understanding.ts';

export interface Message {
  role: string;
  content: string;
}

export interface Answer {
  text: string;
  call?: Wish;
}

const CARDS_SHOWN = 6;
const OFFER = '订场、约课、找局、约教练、组局，还有训练和装备的问题，都可以问我～';

const SET_ANSWERS: [RegExp, string][] = [
  [
    /退款|退钱|改订单|订单状态|投诉|物流|快递/,
    '这个我没法直接帮你办 🙏 订单和退款在「我的」里的订单页处理，其他问题可以联系商家或客服。',
  ],
  [/你是谁|什么模型|哪家.*模型/, `我是「Ralvo」App 的智能助手 😊 ${OFFER}`],
  [
    /疼|痛|受伤|扭/,
    '先停下来休息，别带伤硬打。平时打球前热身 10 分钟，打完做拉伸。如果有明显肿胀，或者疼痛一直不退，请尽快去看医生。',
  ],
  [
    /热身/,
    '【10 分钟热身】\n1. 慢跑、侧滑步 3 分钟\n2. 肩、髋、膝、踝绕环 2 分钟\n3. 弓步转体、高抬腿 2 分钟\n4. 由慢到快空挥 3 分钟\n微微出汗就可以上场啦 💪',
  ],
  [
    /训练计划|怎么练|教案/,
    '给你一份四周的计划，每周 3 次，每次 60 分钟 💪\n\n一、第 1-2 周：打基础\n· 热身与步伐 · 15 分钟\n· 定点多球 · 30 分钟 · 在身前击球\n· 拉伸 · 15 分钟\n\n二、第 3-4 周：练稳定\n· 移动中击球 · 25 分钟 · 打完就回位\n· 发球与接发 · 20 分钟\n· 计分对抗 · 15 分钟',
  ],
  [
    /球拍|球鞋|装备/,
    '入门选装备看三点：\n1. 球拍宁轻勿重，拍面大一些更容错\n2. 穿专项球鞋，侧向支撑比缓震更要紧\n3. 先在场馆租几支试打，再决定买哪支',
  ],
];

const OPENINGS: Record<string, string> = {
  recommend_venues: '好嘞，我看看哪里还有空场～',
  recommend_courses: '好嘞，我查一下课表～',
  recommend_coaches: '好嘞，帮你挑几位教练～',
  find_group_plays: '好嘞，我看看哪些局还缺人～',
};

const NEXT_STEPS: Record<string, string> = {
  个场地: '点卡片可以看场馆详情和价格。',
  节课: '点卡片看详情，合适就可以报名。',
  位教练: '点卡片可以看介绍、选时间。',
  个可加入的球局: '看中哪个，直接点「报名」就行。',
};

function answerWish(wish: Wish): Answer {
  const { name, args } = wish;
  if (!args.sport && !args.keyword) return { text: '没问题～你想玩哪个项目？网球、羽毛球，还是别的？' };
  if (name === 'recommend_coaches' && args.sport && args.sport !== '网球')
    return {
      text: `按小时约的教练目前只有网球，我帮你看看${args.sport}的课程～`,
      call: { name: 'recommend_courses', args },
    };
  if (name in OPENINGS && isTooLateFor(wish))
    return {
      text: '今天的场次已经结束啦，先帮你看看明天的～',
      call: { name, args: { ...args, date: '明天' } },
    };
  return { text: OPENINGS[name] ?? '', call: wish };
}

/** Puts what a function found into a sentence or two. */
function retell(result: string): string {
  const [, count, things = '', first] = /^找到 (\d+) (.+?)，前几.：([^(、。]+)/.exec(result) ?? [];
  const place = /「([^」]+)」(?:定位|就近|的坐标)/.exec(result)?.[1];
  const name = /和「(.+?)」相关/.exec(result)?.[1];

  if (result.includes('还没接入'))
    return '找到几家场馆，不过它们还不能在 App 里预订，需要按卡片里的地址和电话自己联系哦。';
  if (result.includes('没有可以在线预订的空场'))
    return '这个时段已经没有能在线订的空场了 😥 上面几家可以先看看，换个日期或时段我再帮你查。';
  if (count) {
    const next = result.includes('点卡片可直接') ? '点卡片就能带着选好的时段去下单 👆' : NEXT_STEPS[things];
    return `${place ? `按「${place}」的位置，` : ''}帮你挑了 ${Math.min(Number(count), CARDS_SHOWN)} ${things}，可以先看看「${first}」。${next}`;
  }
  if (result.startsWith('站内找到')) return '找到啦，是球友们发在站内的，点开就能看 🎬';
  if (result.startsWith('站内没有'))
    return '站内暂时还没有这方面的内容。要不要看看别的项目，或者我帮你找找课程？';
  if (result.startsWith('已准备好')) return '入口准备好啦！点「去发起球局」，填上时间、人数和费用就能发布 🙌';
  if (result.startsWith('工具执行失败')) return '刚才查询出了点问题，请稍后再问我一次 🙏';
  if (place) return `${place}附近这个时段没有。要不要换个时段，或者放宽到全城再找一次？`;
  if (name) return `没查到和「${name}」有关的结果。确认一下名字，或者告诉我运动项目，我再找找？`;
  return '暂时没有符合条件的 😥 换个时间或城市，我再帮你找找？';
}

export function answerTo(messages: Message[]): Answer {
  const { role, content = '' } = messages.at(-1) ?? {};
  if (role === 'tool') return { text: retell(content) };

  const set = SET_ANSWERS.find(([sign]) => sign.test(content));
  if (set && !content.includes('视频')) return { text: set[1] };

  let earlier: Wish | undefined;
  for (const said of messages.slice(0, -1))
    if (said.role === 'user') earlier = wishIn(said.content, earlier) ?? earlier;
  const wish = wishIn(content, earlier);
  return wish ? answerWish(wish) : { text: `我是「Ralvo」App 的运动助手，只懂运动这一块 😊 ${OFFER}` };
}
