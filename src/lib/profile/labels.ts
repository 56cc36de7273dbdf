import { tenthsText } from '@/lib/format/display';
import { clamp } from '@/lib/format/number';
import type { PlayerRating } from '@/lib/rank/types';

export const PROFILE_GENDER_OPTIONS = ['保密', '男', '女'].map((label, value) => ({ value, label }));

export const SPORT_LEVEL_LABEL: Record<number, string> = {
  1: '入门',
  2: '基础',
  3: '进阶',
  4: '高手',
  5: '专业',
};

export const levelLabel = (level: number) => SPORT_LEVEL_LABEL[clamp(level, 1, 5)] ?? '';

export const LEVEL_OPTIONS = [1, 2, 3, 4, 5].map((value) => ({ value, label: levelLabel(value) }));

export const PROFILE_SPORT_OPTIONS = [
  { value: 1, label: '网球' },
  { value: 2, label: '羽毛球' },
  { value: 3, label: '篮球' },
  { value: 4, label: '足球' },
  { value: 5, label: '乒乓球' },
  { value: 6, label: '游泳' },
  { value: 7, label: '健身' },
  { value: 31, label: '骑行' },
] as const;

export const ntrpLabel = (tenths: number) => (tenths > 0 ? `NTRP ${tenthsText(tenths)}` : '未评');

export const NTRP_OPTIONS = [0, 15, 20, 25, 30, 35, 40, 45, 50, 55, 60, 65, 70].map((value) => ({
  value,
  label: ntrpLabel(value),
}));

export const ratingText = ({ rating, matches }: PlayerRating) =>
  rating > 0 ? `${(rating / 100).toFixed(2)}（${matches} 场）` : '暂无比赛记录';

export const DEACTIVATE_NOTES = [
  '注销后，当前账号将退出登录，本机的登录状态与缓存资料会被清除。',
  '请确保没有未完成的订单、球局或待处理的报名。',
  '会员卡没用完或钱包余额够提现时不能注销；积分会随账号作废。',
  '已公开的笔记和照片会继续展示，注销后无法再删除；不想保留的，请先到「我的发布」打开帖子，在「更多」里删除。',
  '注销为不可恢复操作，重新使用需再次用手机号登录。',
];
