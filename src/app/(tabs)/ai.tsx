import { useEffect } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useShallow } from 'zustand/react/shallow';

import { AssistantComposer } from '@/components/assistant/AssistantComposer';
import { AssistantHeader } from '@/components/assistant/AssistantHeader';
import { AI_INDENT, Bubble, WorkingBubble } from '@/components/assistant/bubbles';
import { useFollowEnd } from '@/components/assistant/useFollowEnd';
import {
  colors,
  Icon,
  radius,
  Screen,
  showAlert,
  spacing,
  textStyles,
  withRailContent,
} from '@/components/ui';
import { cleanText } from '@/lib/assistant/rules';
import { useAssistant } from '@/lib/assistant/store';
import { useCopied } from '@/lib/device/useCopied';
import { useToday } from '@/lib/load/useNow';

const COPY_NOTICE_MS = 1400;

const SUGGESTIONS = [
  '帮我订今晚的网球场',
  '附近有什么网球局可以加入',
  '帮我找个网球教练',
  '帮我约一节网球课',
  '周末想打网球，帮我组个局',
];

function AIAssistantScreen() {
  const ids = useAssistant(useShallow((state) => state.messages.map(({ id }) => id)));
  const { busy, streaming, restore, send, startOver } = useAssistant(
    useShallow((state) => ({
      busy: state.busy,
      streaming: state.openId !== null,
      restore: state.restore,
      send: state.send,
      startOver: state.startOver,
    })),
  );
  const today = useToday();
  const scroller = useFollowEnd();
  const { copied, copy } = useCopied(COPY_NOTICE_MS);

  useEffect(() => void restore(), [restore]);

  function copyMessage(message: string) {
    const plain = cleanText(message).trim();
    if (plain) void copy(plain);
  }

  const askNewChat = () =>
    showAlert('开始新对话', '当前这段聊天记录会被清掉，确定吗？', [
      { text: '取消', style: 'cancel' },
      { text: '清空', style: 'destructive', onPress: startOver },
    ]);

  return (
    <>
      <Screen
        scroll
        scrollProps={{ ref: scroller }}
        contentStyle={styles.conversation}
        header={<AssistantHeader busy={busy} onNewChat={askNewChat} />}
        footer={<AssistantComposer />}
      >
        {ids.map((id) => (
          <Bubble key={id} id={id} today={today} onHold={copyMessage} />
        ))}
        {busy && !streaming && <WorkingBubble />}
        {ids.length <= 1 && !busy && (
          <View style={styles.suggestions}>
            {SUGGESTIONS.map((words) => (
              <Pressable key={words} role="button" onPress={() => send(words)} style={styles.suggestion}>
                <Text style={textStyles.link}>{words}</Text>
              </Pressable>
            ))}
          </View>
        )}
      </Screen>
      {copied && (
        <View role="status" style={styles.notice}>
          <Icon name="checkmark-circle" size={16} color={colors.white} />
          <Text style={styles.noticeText}>已复制</Text>
        </View>
      )}
    </>
  );
}

export default withRailContent(AIAssistantScreen);

const pill = { paddingHorizontal: 14, paddingVertical: 10, borderRadius: radius.pill };

const styles = StyleSheet.create({
  conversation: { paddingHorizontal: spacing.md, paddingBottom: spacing.lg },
  suggestions: { alignItems: 'flex-start', gap: spacing.sm, paddingLeft: AI_INDENT },
  suggestion: { ...pill, backgroundColor: colors.primarySoft },
  notice: {
    ...pill,
    position: 'absolute',
    bottom: 110,
    alignSelf: 'center',
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    backgroundColor: colors.ink,
    pointerEvents: 'none',
  },
  noticeText: { ...textStyles.label, color: colors.white },
});
