export const PRESET_TOPICS: readonly string[] = [
  '运动',
  '网球',
  '羽毛球',
  '篮球',
  '足球',
  '乒乓球',
  '游泳',
  '健身',
  '同城约球',
  '约球搭子',
  '新手入门',
  '球馆探店',
  '训练日常',
  '运动穿搭',
  '装备分享',
  '赛事现场',
  '周末运动',
];

export const POST_CATEGORIES = [
  { label: '攻略', value: 'guide' },
  { label: '教学', value: 'tutorial' },
  { label: '装备', value: 'equipment' },
  { label: '打卡', value: 'checkin' },
  { label: '赛事', value: 'event' },
  { label: '日常', value: 'daily' },
] as const;
