// Who and what is in the world from the start, by name: for seeds, walks and the table that `npm start` prints.

export const BUSINESS = { chenguang: 1, feiyu: 2 } as const;

/** The stores that sell online. The first five are 晨光's, the others 飞羽's. */
export const STORE = {
  chaoyang: 1,
  haidian: 2,
  wangjing: 3,
  xuhui: 4,
  closed: 5,
  fengtai: 6,
  tongzhou: 7,
} as const;

/** 晨光's channels. */
export const CHANNEL = { walkIn: 1, app: 2, referral: 3, reviewSite: 4, shortVideo: 5, street: 6 } as const;

export interface Person {
  id: number;
  phone: string;
  name: string;
  gender: 1 | 2;
  about: string;
}

const person = (id: number, name: string, gender: 1 | 2, about: string): Person => ({
  id,
  phone: `138${String(id).padStart(8, '0')}`,
  name,
  gender,
  about,
});

export const PEOPLE = {
  regular: person(1, '林晓雨', 2, 'member with cards, orders, points and a wallet'),
  rival: person(2, '周子航', 1, 'member with one card'),
  newcomer: person(3, '许安然', 2, 'member with nothing yet'),
  owner: person(11, '陈国栋', 1, 'owner of 晨光体育'),
  manager: person(12, '王丽娜', 2, 'store manager, also advisor'),
  finance: person(13, '赵敏', 2, 'finance'),
  operations: person(14, '孙浩', 1, 'operations'),
  hr: person(15, '李婉', 2, 'HR'),
  academic: person(16, '吴佳琪', 2, 'academic affairs'),
  advisor: person(17, '郑凯', 1, 'sales advisor'),
  coach: person(18, '马骁', 1, 'coach'),
  twoBusinesses: person(19, '何静', 2, 'manager at 晨光体育 and owner of 飞羽运动'),
  configured: person(20, '高远', 1, 'front desk with a configured set of rights'),
  storeless: person(21, '唐悦', 2, 'advisor without a store'),
  withNotices: person(22, '冯雪', 2, 'advisor who must confirm two notices'),
  withPayslip: person(23, '韩东', 1, 'coach who is prompted to confirm a payslip'),
} as const satisfies Record<string, Person>;

/** Members who fill courts, lessons, feeds and draws, from id 101: a man, a woman, and so on. Add at the end. */
export const CROWD: readonly Person[] = [
  '风一样的老张',
  '小鹿爱运动',
  '反手切削',
  '周末不宅家',
  '阿哲',
  '橘子汽水',
  '底线防守王',
  'Mia',
  '杀球不过网',
  '晚风',
  '大刘',
  '一颗柠檬',
  '上旋小王子',
  '桃桃乌龙',
  '老周爱双打',
  'Yuki',
  '三分雨',
  '七喜',
  '海淀穿线师',
  '跑跳的鱼',
  '左手将',
  '南瓜不说话',
  'Leo',
  '半糖去冰',
  '网前小霸王',
  '苏苏',
  '胖虎减脂中',
  '山茶',
  '直板横打',
  'Coco',
  '早六打球人',
  '元气小满',
  '后场老炮',
  '阿宁',
  '中场发动机',
  '薄荷绿',
  '一发进球',
  '糯米团子',
  '五环外的风',
  '向日葵',
].map((name, index) => person(101 + index, name, index % 2 === 0 ? 1 : 2, 'member'));
