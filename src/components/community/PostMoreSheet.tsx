import { useState } from 'react';

import { ActionSheet } from '@/components/ui';
import { askToBlock, askToDelete, reportReasonOptions } from '@/lib/community/moderation';
import { useWhenShown } from '@/lib/load/shown';
import { requireAuth } from '@/lib/session/authStore';

interface PostMoreSheetProps {
  visible: boolean;
  onClose: () => void;
  postId: number;
  authorId: number;
  isOwner: boolean;
  onDeleted?: () => void;
  onBlocked?: () => void;
}

export function PostMoreSheet({
  visible,
  onClose,
  postId,
  authorId,
  isOwner,
  onDeleted,
  onBlocked,
}: PostMoreSheetProps) {
  const [reporting, setReporting] = useState(false);
  const whenShown = useWhenShown();

  async function remove() {
    if (await askToDelete(postId)) whenShown(() => onDeleted?.());
  }

  async function block() {
    if (!requireAuth() || authorId <= 0) return;
    if (await askToBlock('拉黑作者', authorId)) whenShown(() => onBlocked?.());
  }

  const options = isOwner
    ? [{ label: '删除', destructive: true, onPress: remove }]
    : [
        { label: '举报内容', onPress: () => setReporting(requireAuth()) },
        { label: '拉黑作者', destructive: true, onPress: block },
      ];

  return (
    <>
      <ActionSheet visible={visible} options={options} onClose={onClose} />
      <ActionSheet
        visible={reporting}
        title="选择举报原因，我们会在 24 小时内处理"
        options={reportReasonOptions('post', postId)}
        onClose={() => setReporting(false)}
      />
    </>
  );
}
