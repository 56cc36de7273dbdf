/*
 * Lists the post drafts that one account keeps on this device, and lets the member go on editing
 * or delete them. The page wrapper supplies the account's id, DraftList loads and deletes by that
 * id, and DraftRow draws a draft and reports taps. A deletion goes through the store first and is
 * then taken out of the loaded list, without a second read.
 */
import { router } from 'expo-router';
import { ActivityIndicator, Pressable, StyleSheet, Text, View } from 'react-native';

import { OwnListPage, ReloadNotice } from '@/components/community/OwnListPage';
import {
  Button,
  Card,
  colors,
  Empty,
  Icon,
  IconButton,
  List,
  Loading,
  Picture,
  radius,
  spacing,
  textStyles,
} from '@/components/ui';
import { isVideoNote } from '@/lib/community/drafts/rules';
import { postDrafts } from '@/lib/community/drafts/store';
import type { StoredPostDraft } from '@/lib/community/drafts/types';
import { useAction } from '@/lib/load/useAction';
import { useLoad } from '@/lib/load/useLoad';

export default function DraftsScreen() {
  return (
    <OwnListPage
      title="草稿箱"
      hint="仅当前账号可见，保存在本机。卸载应用或清除应用数据后无法恢复。"
      signInText="登录后查看草稿"
    >
      {(owner) => <DraftList owner={owner} />}
    </OwnListPage>
  );
}

function DraftList({ owner }: { owner: number }) {
  // The owner is part of every store call here and of the dependencies, so a change of account
  // loads that account's drafts.
  const drafts = useLoad(() => postDrafts.list(owner), [owner], {
    fallbackError: '草稿读取失败',
  });
  // `busy` says that some deletion is under way, `running` says which one. The draft's id serves
  // as the action's name so that the row concerned can be found.
  const { busy, running, run } = useAction();

  const remove = ({ id }: StoredPostDraft) =>
    run({
      name: id,
      confirm: {
        title: '删除草稿？',
        message: '删除后无法恢复，已发布的帖子不会受影响。',
        confirmText: '删除',
        destructive: true,
      },
      request: () => postDrafts.remove(owner, id),
      // `all` may be undefined when nothing has been loaded, hence the check before filtering.
      // Other drafts keep their order.
      onDone: () => drafts.setData((all) => all && all.filter((draft) => draft.id !== id)),
      onError: '删除失败',
    });

  // The invitation to write a first post must wait for loading to end, or it would appear for a
  // moment to members who do have drafts.
  const placeholder = drafts.loading ? (
    <Loading />
  ) : (
    <Empty icon="document-text-outline" title="还没有草稿" text="发帖时自动保存，也可以点击“存草稿”。">
      <Button title="写一篇" onPress={() => router.push('/publish')} />
    </Empty>
  );

  // After a failed read the list's own placeholder is withheld, because "no drafts yet" would
  // contradict the error notice above it.
  return (
    <>
      <Button
        title="查看已提交的帖子及审核进度"
        variant="soft"
        onPress={() => router.push('/my-posts')}
        style={styles.submitted}
      />
      <ReloadNotice error={drafts.error} onReload={drafts.reload} />
      <List
        data={drafts.data ?? []}
        keyExtractor={(draft) => draft.id}
        renderItem={({ item }) => (
          <DraftRow draft={item} locked={busy} deleting={running === item.id} onDelete={remove} />
        )}
        ListEmptyComponent={drafts.error ? undefined : placeholder}
        refreshing={drafts.refreshing}
        onRefresh={drafts.refresh}
        gap={spacing.md}
        contentContainerStyle={styles.list}
      />
    </>
  );
}

/**
 * While one draft is being deleted all rows are locked, but just the one with `deleting` shows the
 * spinner in place of its bin.
 */
interface DraftRowProps {
  draft: StoredPostDraft;
  locked: boolean;
  deleting: boolean;
  onDelete: (draft: StoredPostDraft) => void;
}

function DraftRow({ draft, locked, deleting, onDelete }: DraftRowProps) {
  // The first text that is not empty wins: a draft with no title and the content `周末打球` is listed
  // as `周末打球`. The same text goes into the accessibility label.
  const title = draft.title || draft.content || '未命名草稿';
  const isVideo = isVideoNote(draft.media);
  // A video without a cover gives null on purpose, since its first media entry is the video and
  // not a picture. An image draft uses its first picture, and one without media gives undefined;
  // both empty cases fall back to an icon.
  const picture = draft.videoCover || (isVideo ? null : draft.media[0]?.uri);

  // The bin stands beside the pressable area, not inside it, so a tap on it does not also open the
  // draft. A draft of text alone is counted as `0 张图片`.
  return (
    <Card style={styles.row}>
      <Pressable
        role="link"
        aria-label={`继续编辑：${title}`}
        disabled={locked}
        onPress={() => router.push(`/publish?draftId=${draft.id}`)}
        style={styles.body}
      >
        <View style={styles.thumbnail}>
          {picture ? (
            <Picture uri={picture} style={StyleSheet.absoluteFill} />
          ) : (
            <Icon
              name={isVideo ? 'videocam-outline' : 'document-text-outline'}
              size={26}
              color={colors.inkTertiary}
            />
          )}
        </View>
        <View style={styles.texts}>
          <Text numberOfLines={2} style={textStyles.subtitle}>
            {title}
          </Text>
          <Text style={textStyles.captionFaint}>
            {`${isVideo ? '视频' : `${draft.media.length} 张图片`} · ${new Date(draft.updatedAt).toLocaleString()}`}
          </Text>
          <Text style={textStyles.link}>继续编辑</Text>
        </View>
      </Pressable>
      {deleting ? (
        <ActivityIndicator aria-label="删除中" color={colors.primary} style={styles.spinner} />
      ) : (
        <IconButton
          icon="trash-outline"
          label="删除草稿"
          size={20}
          color={colors.inkTertiary}
          disabled={locked}
          onPress={() => onDelete(draft)}
        />
      )}
    </Card>
  );
}

/**
 * The thumbnail's picture fills its frame absolutely, so the frame needs its fixed size, and
 * `overflow: 'hidden'` to clip the picture to the rounded corners.
 */
const styles = StyleSheet.create({
  submitted: { marginHorizontal: spacing.lg },
  list: { padding: spacing.lg },
  row: { flexDirection: 'row', alignItems: 'center', padding: spacing.md, paddingRight: spacing.xs },
  body: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  thumbnail: {
    width: 76,
    height: 76,
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    borderRadius: radius.md,
    backgroundColor: colors.surfaceAlt,
  },
  texts: { flex: 1, gap: spacing.xs },
  spinner: { width: 40 },
});
