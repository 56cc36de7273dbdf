import type { IconName } from '@/lib/theme/icons';
import { colors } from '@/lib/theme/tokens';

import type { NotificationCategory } from './types';

interface CategoryLook {
  title: string;
  icon: IconName;
  color: string;
  empty: { icon: IconName; title: string; text: string };
}

export const CATEGORY_LOOKS: Record<NotificationCategory, CategoryLook> = {
  reactions: {
    title: '赞和收藏',
    icon: 'heart',
    color: colors.accent,
    empty: { icon: 'heart-outline', title: '暂无赞和收藏', text: '有人赞或收藏你的帖子后会显示在这里' },
  },
  follows: {
    title: '新增关注',
    icon: 'person-add',
    color: colors.primary,
    empty: { icon: 'person-add-outline', title: '暂无新增关注', text: '有人关注你后会显示在这里' },
  },
  comments: {
    title: '评论和@',
    icon: 'chatbubble-ellipses',
    color: colors.teal,
    empty: {
      icon: 'chatbubble-ellipses-outline',
      title: '暂无评论和@',
      text: '有人评论或 @ 你后会显示在这里',
    },
  },
  system: {
    title: '系统通知',
    icon: 'notifications',
    color: colors.amber,
    empty: {
      icon: 'notifications-outline',
      title: '暂无系统通知',
      text: '平台公告、订单变化和课程动态会显示在这里',
    },
  },
};
