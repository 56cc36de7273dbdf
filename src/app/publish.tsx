/*
 * Opens the post editor, either blank or on a stored draft. The screen picks the signed-in owner
 * and the draft id and hands them to an inner loader, which reads the draft only when both are
 * present. The editor appears once nothing is left to wait for; until then the same page frame
 * holds a spinner, the read error or a sign-in prompt.
 */
import { PublishEditor } from '@/components/community/editor/PublishEditor';
import { AppHeader, Button, Empty, Loading, Screen } from '@/components/ui';
import { newDraft } from '@/lib/community/drafts/rules';
import { postDrafts } from '@/lib/community/drafts/store';
import { useLoad } from '@/lib/load/useLoad';
import { useScreenParams } from '@/lib/navigation/pane';
import { requireAuth, useAuthStore } from '@/lib/session/authStore';

export default function PublishScreen() {
  const { draftId = '' } = useScreenParams();
  const owner = useAuthStore((state) => state.user?.userId ?? 0);
  // The key joins both values, so a change of account or draft remounts the loader. Its load has
  // an empty dependency list and relies on that to read again.
  return <DraftEditorLoader key={`${owner} ${draftId}`} owner={owner} draftId={draftId} />;
}

function DraftEditorLoader({ owner, draftId }: { owner: number; draftId: string }) {
  const { text, image } = useScreenParams();
  const hydrated = useAuthStore((state) => state.hydrated);
  const { data: opened, error } = useLoad(() => postDrafts.get(owner, draftId), [], {
    enabled: owner > 0 && draftId !== '',
    fallbackError: '草稿读取失败',
  });

  // With no draft id the read is disabled and opened stays empty, so that case must pass here or
  // the editor would never open.
  if (owner > 0 && (!draftId || opened)) {
    return <PublishEditor owner={owner} opened={opened} blank={newDraft(text, image)} />;
  }

  // The order matters: owner is also 0 before the session is restored, so hydrated is tested
  // first, or a signed-in member would briefly be asked to log in.
  function obstacle() {
    if (!hydrated) return <Loading />;
    if (error) return <Empty icon="document-text-outline" title={error} />;
    if (owner > 0) return <Loading text="正在读取草稿…" />;
    return (
      <Empty icon="lock-closed-outline" title="请登录后发布或使用草稿箱">
        <Button title="去登录" onPress={requireAuth} />
      </Empty>
    );
  }
  return <Screen header={<AppHeader title="发布笔记" back />}>{obstacle()}</Screen>;
}
