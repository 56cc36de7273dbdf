import { formatCount } from '@/lib/format/display';
import { colors } from '@/lib/theme/tokens';

import type { CommunityPost, PostProgress } from './types';

export const postTitle = (post: CommunityPost) => post.title || post.content || '运动笔记';

export const commentsTitle = (count: number) => `共 ${formatCount(count)} 条评论`;

const OWN_POST_STATUS: Record<number, { text: string; tint: string }> = {
  1: { text: '已发布', tint: colors.teal },
  3: { text: '审核中', tint: colors.amber },
  4: { text: '未通过审核', tint: colors.accent },
};

export const ownPostStatus = (status: number) =>
  OWN_POST_STATUS[status] ?? { text: '不可用', tint: colors.inkTertiary };

export function postProgressText({ status, processing, videoStatus }: PostProgress): string {
  if (status !== 3) return ownPostStatus(status).text;
  if (!processing) return '视频处理失败，可撤回后重新上传';
  return videoStatus === 1 || videoStatus === 2 ? '视频处理中，通过审核后会发布' : '审核中，尚未公开';
}
