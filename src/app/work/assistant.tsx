import { useEffect, useRef, useState } from 'react';
import { StyleSheet, Text, type ScrollViewInstance } from 'react-native';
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
  const [conversation] = useState(createConversation);
  const messages = useStore(conversation, (state) => state.messages);
  const error = useStore(conversation, (state) => state.error);
  const scroller = useRef<ScrollViewInstance>(null);

  useEffect(() => {
    void conversation.getState().open();
    return conversation.subscribe(({ scrolls }, before) => {
      if (scrolls !== before.scrolls) setTimeout(() => scroller.current?.scrollToEnd(), SCROLL_DELAY_MS);
    });
  }, [conversation]);

  useEffect(() => {
    if (q) conversation.getState().setDraft(percentDecoded(q));
  }, [conversation, q]);

  return (
    <WorkScreen
      raw
      title="AI 助手"
      right={<HeaderAction label="新对话" onPress={() => conversation.getState().startOver()} />}
      footer={<Composer conversation={conversation} />}
    >
      <RefreshArea ref={scroller} role="log" contentContainerStyle={styles.transcript}>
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
