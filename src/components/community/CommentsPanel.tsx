/*
 * Shows a post's comments above an input bar and adds newly sent ones to the list. CommentsPanel
 * loads the comments and reconciles their number with the caller's count; CommentInput sends the
 * text and reports back through onSent, or reloads the list on failure. The typed text lives in a
 * small store, either the panel's own or one from the caller. A header changes the layout: it
 * scrolls with the comments, and the loading, empty and error states become compact.
 */
import { useEffect, useEffectEvent, useRef, useState, type ReactElement, type ReactNode } from 'react';
import { ActivityIndicator, StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';
import { createStore, useStore, type StoreApi } from 'zustand';

import {
  alertError,
  Avatar,
  BareInput,
  colors,
  Empty,
  Icon,
  IconButton,
  List,
  LoadError,
  Loading,
  radius,
  RetryLine,
  spacing,
  textStyles,
  type ListHandle,
} from '@/components/ui';
import { commentCommunityPost, getCommunityPost } from '@/lib/community/api';
import type { PostComment } from '@/lib/community/types';
import { DISMISS_ON_DRAG } from '@/lib/device/keyboard';
import { toggleValue } from '@/lib/format/toggleValue';
import { useAction } from '@/lib/load/useAction';
import { unlessChanged } from '@/lib/load/unlessChanged';
import { useLoad } from '@/lib/load/useLoad';
import { requireAuth, useAuthStore } from '@/lib/session/authStore';

import { CommentRow, CommentSeparator } from './CommentRow';

/**
 * A function, not a shared store, so that each owner gets a text of its own. The state is the bare
 * string, which setState replaces whole.
 */
export const createTypedText = () => createStore(() => '');

interface CommentsPanelProps {
  postId: number;
  active?: boolean;
  autoFocus?: boolean;
  /** The count that the caller holds. */
  count: number;
  /** The new count, after a comment was sent. */
  onCount?: (count: number) => void;
  /** The count to show, which is never less than the comments at hand. */
  onTotal?: (total: number) => void;
  /** Scrolls above the comments, which makes the panel's own states compact. */
  header?: ReactElement;
  /** At the end of the input bar. */
  actions?: ReactNode;
  /** For a caller who must keep the input's text longer than the panel lives. */
  typed?: StoreApi<string>;
  /**
   * Added to the input bar's own bottom padding, not used in place of it.
   */
  bottomInset?: number;
  style?: StyleProp<ViewStyle>;
}

export function CommentsPanel(props: CommentsPanelProps) {
  const {
    postId,
    active = true,
    autoFocus,
    count,
    onCount,
    onTotal,
    header,
    actions,
    typed,
    bottomInset = 0,
    style,
  } = props;
  // Nothing is requested while the panel is inactive or the post id is 0. A change of postId loads
  // the comments again.
  const { data, loading, error, reload, setData } = useLoad(
    async () => (await getCommunityPost(postId)).comments,
    [postId],
    { enabled: active && postId !== 0 },
  );
  const comments = data ?? [];
  // The function itself is passed, so React calls it for the first render only and the store
  // survives later ones. It is used unless the caller gives typed.
  const [ownTyped] = useState(createTypedText);
  // The ids of the comments with a filled heart. They are held only in this component and are gone
  // once it unmounts.
  const [marked, setMarked] = useState<number[]>([]);
  const list = useRef<ListHandle>(null);

  // The caller's count may lag behind the list: with a count of 3 and 5 comments loaded, the total
  // is 5. Before the load, when the list is empty, the count stands.
  const total = Math.max(count, comments.length);
  // An effect event calls the latest onTotal without being a dependency, so a caller who passes a
  // new function on each render does not set off the effect; only a changed total does.
  const reportTotal = useEffectEvent((shown: number) => onTotal?.(shown));
  useEffect(() => reportTotal(total), [total]);

  const mark = ({ commentId }: PostComment) => setMarked((ids) => toggleValue(ids, commentId));

  function onSent(comment: PostComment) {
    // The new comment goes to the front without a reload. There may be no data yet, for instance
    // after a failed load, and then it starts the list.
    setData((held) => [comment, ...(held ?? [])]);
    // Counts on from the caller's number, not from the list's length, since the list may hold
    // fewer comments than the post has.
    onCount?.(count + 1);
    // Without a header, offset 0 is where the new comment appears. With one, it would throw the
    // reader back to the top of the header instead.
    if (!header) list.current?.scrollToOffset({ offset: 0 });
  }

  // Shown by the list only while it has no comments, so an error from a later reload does not
  // replace comments already on screen. The error is tested first, so that a failed load never
  // reads as "no comments yet".
  function placeholder() {
    if (error) {
      return header ? (
        <RetryLine error={error} onRetry={reload} />
      ) : (
        <LoadError error={error} onRetry={reload} />
      );
    }
    if (header) return <CompactState loading={loading} />;
    if (loading) return <Loading />;
    return (
      <Empty icon="chatbubble-ellipses-outline" title="还没有评论" text="快来抢沙发，发表第一条评论吧" />
    );
  }

  // A comment with id 0 is keyed by its position instead, such as "at 1" for the second row, so
  // that several without an id do not share the key "0".
  return (
    <View style={[styles.panel, style]}>
      <List
        role="list"
        listRef={list}
        data={comments}
        keyExtractor={(comment, index) => String(comment.commentId || `at ${index}`)}
        renderItem={({ item }) => (
          <CommentRow comment={item} marked={marked.includes(item.commentId)} onMark={mark} />
        )}
        ListHeaderComponent={header}
        ListEmptyComponent={placeholder()}
        ItemSeparatorComponent={CommentSeparator}
        keyboardDismissMode={DISMISS_ON_DRAG}
        showsVerticalScrollIndicator={false}
        contentContainerStyle={styles.list}
      />
      <View style={[styles.bar, { paddingBottom: bottomInset + spacing.sm }]}>
        <CommentInput
          postId={postId}
          autoFocus={autoFocus}
          typed={typed ?? ownTyped}
          onSent={onSent}
          reload={reload}
        />
        {actions}
      </View>
    </View>
  );
}

/**
 * The loading and empty states for a panel with a header, small enough to sit below it.
 */
function CompactState({ loading }: { loading: boolean }) {
  return (
    <View style={styles.compact}>
      {loading ? (
        <ActivityIndicator aria-label="加载中" color={colors.primary} />
      ) : (
        <>
          <Icon name="chatbubble-ellipses-outline" size={16} color={colors.inkTertiary} />
          <Text style={textStyles.detailFaint}>还没有评论，快来抢沙发</Text>
        </>
      )}
    </View>
  );
}

interface CommentInputProps {
  postId: number;
  autoFocus?: boolean;
  /**
   * Passed as a store, not as a string, so that typing renders the input again but not the whole
   * list.
   */
  typed: StoreApi<string>;
  onSent: (comment: PostComment) => void;
  reload: () => unknown;
}

/**
 * Sends what is typed, by the button or by the keyboard's send key. It clears the text only on
 * success and leaves the list and the counts to onSent.
 */
function CommentInput({ postId, autoFocus, typed, onSent, reload }: CommentInputProps) {
  const user = useAuthStore((state) => state.user);
  const text = useStore(typed);
  const { busy, run } = useAction();
  // What is sent is trimmed, so spaces alone count as empty and leave the button disabled. The
  // limit of 500 applies to the text before trimming.
  const content = text.trim();

  function send() {
    // The content is checked first, so an empty text never leads to the sign-in check.
    if (!content || !requireAuth()) return;
    void run({
      request: () => commentCommunityPost(postId, content),
      onDone(comment) {
        // The input stays editable during the request, so the store may hold newer text by now.
        // Here text is still the value from the moment of sending, and unlessChanged is given it
        // for that reason.
        typed.setState(unlessChanged(text, ''));
        onSent(comment);
      },
      // The text stays, to be sent again.
      onError(error) {
        alertError('发送失败', error);
        // Loads the comments again after a failure and returns the result to run.
        return reload();
      },
    });
  }

  return (
    <>
      <Avatar uri={user?.avatar} name={user?.nickname} size={32} />
      <BareInput
        autoFocus={autoFocus}
        aria-label="评论"
        placeholder="说点什么…"
        value={text}
        onChangeText={(next) => typed.setState(next)}
        maxLength={500}
        returnKeyType="send"
        onSubmitEditing={send}
        style={styles.input}
      />
      <IconButton
        icon="arrow-up"
        label="发送"
        size={18}
        color={colors.white}
        disabled={!content || busy}
        onPress={send}
        style={[styles.send, !content && styles.dimmed]}
      />
    </>
  );
}

/**
 * With flex 1 and minWidth 0 the input can shrink below its natural width on the web, which leaves
 * room for the send button and the caller's actions.
 */
const styles = StyleSheet.create({
  panel: { flex: 1 },
  list: { paddingBottom: spacing.xl },
  compact: {
    flexDirection: 'row',
    justifyContent: 'center',
    alignItems: 'center',
    gap: 6,
    padding: spacing.xxl,
  },
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    paddingTop: spacing.sm,
    paddingHorizontal: spacing.md,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: colors.border,
  },
  input: {
    ...textStyles.body,
    flex: 1,
    minWidth: 0,
    height: 38,
    paddingHorizontal: spacing.md,
    borderRadius: radius.pill,
    backgroundColor: colors.surfaceAlt,
  },
  send: { width: 32, height: 32, borderRadius: radius.pill, backgroundColor: colors.primary },
  dimmed: { backgroundColor: colors.surfaceAlt },
});
