/*
 * Shows a conversation from its store as an inverted list, newest at the bottom, with messages
 * still pending placed ahead of the history. Reaching the far end asks the conversation for older
 * ones. With no messages at all, an error or an invitation to write takes the place of the list. A
 * pressed photo opens a preview over the chat, and a line nobody sees announces the latest message
 * from the other side.
 */
import { useState, type Ref } from 'react';
import { StyleSheet, Text } from 'react-native';
import { useStore } from 'zustand';

import {
  Empty,
  ImagePreviewModal,
  List,
  LoadError,
  spacing,
  textStyles,
  type ListHandle,
} from '@/components/ui';
import type { Conversation } from '@/lib/chat/Conversation';
import { formatMsgTime, photosAround, quotedLine, quoteText, showsTime } from '@/lib/chat/rules';
import { useLatest } from '@/lib/load/useLatest';
import { useToday } from '@/lib/load/useNow';

import { Bubble, type BubbleHandlers } from './Bubble';

interface MessageListProps extends Omit<BubbleHandlers, 'onImagePress'> {
  conversation: Conversation;
  peerName: string;
  listRef: Ref<ListHandle>;
  onDrag: () => void;
}

export function MessageList({
  conversation,
  peerName,
  listRef,
  onDrag,
  onAvatar,
  onLongPress,
}: MessageListProps) {
  const pending = useStore(conversation.store, (state) => state.pending);
  const history = useStore(conversation.store, (state) => state.history);
  const error = useStore(conversation.store, (state) => state.error);
  const today = useToday();
  // Newest comes first, as the inverted list draws index 0 at the bottom. The message at index + 1
  // is therefore the older neighbour that the time line is judged against, and the oldest message
  // has none.
  const messages = [...pending, ...history];
  // The first match is the newest one heard. If the other side has not written yet there is none,
  // and the announced line stays empty.
  const lastHeard = history.find((message) => !message.isMine);
  const [viewed, setViewed] = useState<{ urls: string[]; index: number } | null>(null);
  // The bubbles are memoised, so a plain arrow made on each render would have all of them drawn
  // again.
  const view = useLatest((uri: string) => setViewed(photosAround(messages, uri)));

  // An error takes over only while there is nothing to show; messages already here stay on screen.
  if (messages.length === 0) {
    if (error) return <LoadError error={error} onRetry={() => conversation.readNewest()} />;
    return <Empty icon="chatbubbles-outline" title="发条消息开始聊天吧" />;
  }
  return (
    <>
      <List
        inverted
        listRef={listRef}
        data={messages}
        keyExtractor={(message) => message.id}
        renderItem={({ item, index }) => (
          <>
            {showsTime(item, messages[index + 1]) && (
              <Text style={styles.time}>{formatMsgTime(item.createdAt, today)}</Text>
            )}
            <Bubble
              m={item}
              peerName={peerName}
              quoted={quotedLine(item, messages, peerName)}
              onAvatar={onAvatar}
              onLongPress={onLongPress}
              onImagePress={view}
            />
          </>
        )}
        onEndReached={() => void conversation.loadOlder()}
        onEndReachedThreshold={0.4}
        onScrollBeginDrag={onDrag}
        contentContainerStyle={styles.list}
      />
      {/* Read out when it changes. */}
      <Text aria-live="polite" style={styles.unseen}>
        {lastHeard && `${peerName}说：${quoteText(lastHeard)}`}
      </Text>
      {viewed && <ImagePreviewModal {...viewed} onClose={() => setViewed(null)} />}
    </>
  );
}

/**
 * The announced line is transparent and one unit high instead of hidden, because screen readers
 * skip hidden text.
 */
const styles = StyleSheet.create({
  list: { paddingHorizontal: spacing.md, paddingVertical: spacing.sm },
  unseen: {
    position: 'absolute',
    height: 1,
    overflow: 'hidden',
    color: 'transparent',
    pointerEvents: 'none',
  },
  time: { ...textStyles.microFaint, paddingTop: spacing.md, paddingBottom: 6, textAlign: 'center' },
});
