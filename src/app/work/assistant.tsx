/*
 * Runs a chat with the work assistant, with the transcript above and the composer in the footer.
 * The screen creates one conversation store, reads messages and errors from it through selectors,
 * and shares it with the composer and the messages. Opening the conversation, filling the draft
 * from the route and scrolling to new content are effects around that store.
 */
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, Text, type LayoutChangeEvent, type ScrollViewInstance } from 'react-native';
import { useStore } from 'zustand';

import { Empty, RefreshArea, spacing, textStyles } from '@/components/ui';
import { Composer } from '@/components/work/assistant/Composer';
import { MessageView } from '@/components/work/assistant/MessageView';
import { HeaderAction, WorkScreen } from '@/components/work/kit';
import { useScreenParams } from '@/lib/navigation/pane';
import { percentDecoded } from '@/lib/read/percentDecoded';
import { createConversation } from '@/lib/work/assistant/conversation';

/** Time for what was added to be laid out. */
const SCROLL_DELAY_MS = 30;

const INTRODUCTION =
  '可以直接说：「明天哪些课还有空位」「给 138… 办一张 20 次卡」「今晚还有哪些场地可订」。\n查询我直接答，改动我会先列出来让你确认。';

export default function WorkAssistantScreen() {
  const { q } = useScreenParams();
  // The function is passed, not called, so React runs it once when the screen mounts and the same
  // store lasts as long as the screen.
  const [conversation] = useState(createConversation);
  const messages = useStore(conversation, (state) => state.messages);
  const error = useStore(conversation, (state) => state.error);
  const scroller = useRef<ScrollViewInstance>(null);
  // A ref, not state, because scroll events update it often and nothing drawn depends on it.
  const seen = useRef({ offset: 0, height: 0 });

  useEffect(() => {
    void conversation.getState().open();
    // A change of `scrolls` is the store's request to go to the end; other updates leave the
    // position alone. The returned unsubscribe function is the effect's cleanup. The `?.` covers a
    // timer that fires after the screen has gone.
    return conversation.subscribe(({ scrolls }, before) => {
      if (scrolls !== before.scrolls) setTimeout(() => scroller.current?.scrollToEnd(), SCROLL_DELAY_MS);
    });
  }, [conversation]);

  // Without `q` the draft stays as it is. This effect is placed after the one that opens the
  // conversation, and effects run in that order.
  useEffect(() => {
    if (q) conversation.getState().setDraft(percentDecoded(q));
  }, [conversation, q]);

  /**
   * When something such as an error appears below the transcript, the transcript scrolls so that the buttons at its end
   * stay visible.
   */
  function keepEnd({ nativeEvent: { layout } }: LayoutChangeEvent) {
    // The old height is read before it is overwritten. Example: at offset 400 a height of 600
    // shrinks to 550, so the new offset is 400 + 600 - 550 = 450 and the lower edge stays at 1000.
    // On the first layout the old height is 0, so nothing scrolls, and growth is ignored too.
    const { offset, height } = seen.current;
    seen.current.height = layout.height;
    if (layout.height < height) {
      scroller.current?.scrollTo({ y: offset + height - layout.height, animated: false });
    }
  }

  return (
    <WorkScreen
      raw
      title="AI 助手"
      right={<HeaderAction label="新对话" onPress={() => conversation.getState().startOver()} />}
      footer={<Composer conversation={conversation} />}
    >
      <RefreshArea
        ref={scroller}
        role="log"
        scrollEventThrottle={16}
        onScroll={({ nativeEvent }) => (seen.current.offset = nativeEvent.contentOffset.y)}
        onLayout={keepEnd}
        contentContainerStyle={styles.transcript}
      >
        {messages.length === 0 && (
          <Empty icon="sparkles" title="你好，我是你的工作助手" text={INTRODUCTION} />
        )}
        {messages.map((message) => (
          <MessageView key={message.id} message={message} conversation={conversation} />
        ))}
      </RefreshArea>
      {!!error && (
        <Text role="alert" style={styles.error}>
          {error}
        </Text>
      )}
    </WorkScreen>
  );
}

const styles = StyleSheet.create({
  transcript: { gap: spacing.md, padding: spacing.md },
  error: { ...textStyles.error, paddingHorizontal: spacing.md, paddingVertical: spacing.sm },
});
