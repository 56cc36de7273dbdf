import { alertError, confirmAction, showAlert } from '@/lib/dialog/alerts';
import { requireAuth } from '@/lib/session/authStore';

import { deleteCommunityPost, reportContent } from './api';
import { postsChanged } from './changes';
import { useFeedStore } from './feedStore';
import { blockMember } from './memberApi';
import type { ReportTarget } from './types';

export const REPORT_REASONS = ['色情低俗', '辱骂攻击/骚扰', '垃圾广告', '违法违规', '其他'];

const REPORT_TARGET_LABEL: Record<ReportTarget, string> = { post: '内容', comment: '评论', user: '用户' };

export const reportReasonOptions = (target: ReportTarget, targetId: number) =>
  REPORT_REASONS.map((reason) => ({
    label: reason,
    onPress: () =>
      void reportContent(target, targetId, reason).then(
        () => showAlert('举报已提交', '感谢反馈，我们会尽快处理。'),
        (error) => alertError('举报失败', error),
      ),
  }));

export function promptReport(target: ReportTarget, targetId: number): void {
  if (!requireAuth()) return;
  void showAlert(`举报${REPORT_TARGET_LABEL[target]}`, '请选择举报原因，我们会在 24 小时内处理：', [
    ...reportReasonOptions(target, targetId).map(({ label, onPress }) => ({ text: label, onPress })),
    { text: '取消', style: 'cancel' },
  ]);
}

/** Asks, and blocks. Answers whether the member is blocked now. */
export async function askToBlock(title: string, memberId: number): Promise<boolean> {
  const message = '拉黑后将不再看到 TA 的内容，且会通知我们审核。确定拉黑吗？';
  if (!(await confirmAction({ title, message, confirmText: '拉黑', destructive: true }))) return false;
  try {
    await blockMember(memberId);
  } catch (error) {
    alertError('拉黑失败', error);
    return false;
  } finally {
    postsChanged.announce();
  }
  useFeedStore.getState().dropAuthor(memberId);
  return true;
}

export const tellBlocked = (buttonText = '确定') =>
  showAlert('已拉黑', 'TA 的内容已从你的浏览中移除。', [{ text: buttonText }]);

/** Asks, and deletes. Answers whether the post is gone. */
export async function askToDelete(postId: number): Promise<boolean> {
  const question = { title: '删除帖子', message: '删除后不可恢复，确定删除吗？' };
  if (!(await confirmAction({ ...question, confirmText: '删除', destructive: true }))) return false;
  try {
    await deleteCommunityPost(postId);
  } catch (error) {
    alertError('删除失败', error);
    return false;
  } finally {
    // Also after a failure: if only the answer was lost, the post is gone.
    postsChanged.announce();
  }
  return true;
}
