/*
 * Holds a question-and-answer chat about one motion analysis, named by the route's id. A question,
 * typed or taken from a suggestion, goes through ask, which shows it at once, sends it with the
 * earlier messages and then adds the answer. If the request fails, the list goes back to its
 * former state and the question returns to the input. The conversation lives in component state,
 * so it starts empty on each mount.
 */
import { useRef, useState } from 'react';
import { ActivityIndicator, StyleSheet, Text, View, type ScrollViewInstance } from 'react-native';

import { AskField } from '@/components/assistant/AskField';
import { withMotionLogin } from '@/components/motion/MotionLogin';
import { prose } from '@/components/motion/Remark';
import {
  AppHeader,
  BottomBar,
  Button,
  colors,
  ErrorLine,
  radius,
  Screen,
  spacing,
  textStyles,
} from '@/components/ui';
import { errorText } from '@/lib/load/errorText';
import { useAction } from '@/lib/load/useAction';
import { askMotionAnalysis } from '@/lib/motion/api';
import type { AskMessage } from '@/lib/motion/types';
import { useScreenParams } from '@/lib/navigation/pane';

const TITLE = '追问这次分析';
const SUGGESTIONS = ['我最该先改哪一项？', '这些问题在家怎么练？', '下次拍视频要注意什么？'];
const NO_ANSWER = '这个问题我暂时答不上来，换个问法试试。';

function MotionAskScreenContent() {
  const { id = '' } = useScreenParams();

  const [messages, setMessages] = useState<AskMessage[]>([]);
  const [input, setInput] = useState('');
  const [error, setError] = useState('');
  const scroller = useRef<ScrollViewInstance>(null);

  const { busy, run } = useAction();
  // Both the send button and the suggestions end here. Text of spaces alone is trimmed to nothing
  // and dropped before any state changes.
  function ask(typed: string) {
    const question = typed.trim();
    if (!question) return;
    // The new list is built apart from messages because both are needed later: asked is the base
    // for the answer, messages the one to return to on failure.
    const asked: AskMessage[] = [...messages, { role: 'user', content: question }];
    void run({
      request() {
        setMessages(asked);
        setInput('');
        setError('');
        // messages is still the list from before this question, so the question travels once, as
        // its own argument, and not a second time in the history.
        return askMotionAnalysis(id, question, messages);
      },
      // An empty answer becomes NO_ANSWER, or the user would see a blank bubble.
      onDone: ({ answer }) => setMessages([...asked, { role: 'assistant', content: answer || NO_ANSWER }]),
      onError(failure) {
        setMessages(messages);
        // The field may hold new text by the time the failure arrives. With question "A" and "B"
        // typed since, it becomes "A", a line break, then "B"; with nothing typed it is just "A".
        setInput((since) => (since ? `${question}\n${since}` : question));
        setError(errorText(failure, '发送失败，请稍后重试'));
      },
    });
  }

  const composer = (
    <BottomBar row style={styles.composer}>
      <AskField
        placeholder="问问这次动作的问题"
        maxLength={300}
        draft={input}
        busy={busy}
        onChange={setInput}
        onSend={() => ask(input)}
      />
    </BottomBar>
  );

  return (
    <Screen
      scroll
      scrollProps={{ ref: scroller, onContentSizeChange: () => scroller.current?.scrollToEnd() }}
      header={<AppHeader title={TITLE} back />}
      footer={composer}
    >
      <Text style={prose.hint}>
        AI 教练会根据这份报告回答你，报告里没有的数据不会乱编。动作细节最好还是请教练现场看。
      </Text>
      {messages.length === 0 &&
        SUGGESTIONS.map((question) => (
          <Button
            key={question}
            title={question}
            variant="soft"
            size="sm"
            onPress={() => ask(question)}
            style={styles.suggestion}
          />
        ))}
      {messages.map(({ role, content }, n) => (
        <View key={n} style={[styles.bubble, role === 'user' && styles.own]}>
          <Text selectable style={[prose.body, role === 'user' && styles.ownText]}>
            {content}
          </Text>
        </View>
      ))}
      {busy && (
        <View style={[styles.bubble, styles.thinking]}>
          <ActivityIndicator size="small" color={colors.primary} />
          <Text style={textStyles.detailMuted}>正在看你的报告…</Text>
        </View>
      )}
      <ErrorLine text={error} />
    </Screen>
  );
}

const MotionAskScreen = withMotionLogin(TITLE, MotionAskScreenContent);
export default MotionAskScreen;

/**
 * own and thinking are laid over bubble, and later entries in a style array win, so they state
 * just what differs.
 */
const styles = StyleSheet.create({
  suggestion: { alignSelf: 'flex-start' },
  bubble: {
    maxWidth: '86%',
    alignSelf: 'flex-start',
    paddingHorizontal: 14,
    paddingVertical: 10,
    borderRadius: radius.lg,
    backgroundColor: colors.surface,
  },
  own: { alignSelf: 'flex-end', backgroundColor: colors.primary },
  ownText: { color: colors.white },
  thinking: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  composer: { alignItems: 'flex-end', gap: spacing.sm },
});
