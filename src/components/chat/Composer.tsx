/*
 * Holds the bar under a chat where the user types, speaks, picks a photo or opens the expression
 * panel. Typed text lives in a draft kept for the chat's target, and everything sent goes through
 * one sending hook bound to the conversation. Typed words and words from the recorder meet in one
 * function, which ends the quote and puts the words back into the draft if sending fails. The
 * quoted message and the open state of the panel belong to the parent; voice mode and the chosen
 * tab are kept here.
 */
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, Text, View, type TextInputInstance } from 'react-native';

import {
  colors,
  GrowingInput,
  IconButton,
  radius,
  readableColumn,
  showAlert,
  spacing,
  textStyles,
  useBottomInset,
} from '@/components/ui';
import { VoiceRecorder } from '@/components/voice/VoiceRecorder';
import type { Conversation } from '@/lib/chat/Conversation';
import { quoteText, serverIdOf } from '@/lib/chat/rules';
import type { ChatSticker } from '@/lib/chat/stickers';
import type { ChatMessage, ChatTarget } from '@/lib/chat/types';
import { useDraft } from '@/lib/chat/useDraft';
import { useSending } from '@/lib/chat/useSending';
import { dismissKeyboard } from '@/lib/device/keyboard';
import { usePaneBack } from '@/lib/navigation/pane';

import { ExpressionPanel, type ExpressionTab } from './ExpressionPanel';

interface ComposerProps {
  target: ChatTarget;
  peerName: string;
  conversation: Conversation;
  quoted: ChatMessage | null;
  onEndQuote: () => void;
  /**
   * The parent holds this and is asked to change it. Focusing the input asks for the panel to
   * close, so keyboard and panel do not compete for the same space.
   */
  panelOpen: boolean;
  onPanel: (open: boolean) => void;
  /** A message has joined the list. */
  onShown: () => void;
}

export function Composer({
  target,
  peerName,
  conversation,
  quoted,
  onEndQuote,
  panelOpen,
  onPanel,
  onShown,
}: ComposerProps) {
  // Beside the inbox it stands on the tab bar, whose middle button rises above its edge.
  const inset = useBottomInset() + (usePaneBack().inPane ? spacing.md : 0);
  const [text, setText] = useDraft(target);
  const [speaking, setSpeaking] = useState(false);
  const [tab, setTab] = useState<ExpressionTab>('emoji');
  // Here the busy flag disables the recorder and the photo button; the send button for typed text
  // stays enabled.
  const { busy, sendText, sendVoice, sendPhoto, sendSticker } = useSending(conversation, onShown);
  const typed = text.trim();

  const input = useRef<TextInputInstance>(null);
  // Whoever quotes a message is about to write.
  useEffect(() => {
    // In voice mode the input is not mounted, so the ref is null and quoting moves no focus.
    // Otherwise the focus also closes the expression panel through the input's own focus handler.
    if (quoted) input.current?.focus();
  }, [quoted]);

  // The quote is ended before the send starts, yet the reply still refers to it: this call keeps
  // the quoted message of the render it was made in, even after the parent has cleared its own.
  async function say(words: string) {
    onEndQuote();
    // Without a quote the id passed is 0. On failure the words go ahead of whatever was typed
    // meanwhile: if "hello" fails while the draft holds "bye", the draft becomes "hello", a line
    // break, then "bye".
    if (await sendText(words, quoted ? serverIdOf(quoted) : 0)) return;
    // Nothing that was typed or spoken is lost.
    setText((since) => (since ? `${words}\n${since}` : words));
    // Leaving voice mode brings the input back, so that returned words can be seen and sent again.
    setSpeaking(false);
  }

  function sendTyped() {
    // The text is already trimmed, so a draft of nothing but spaces sends nothing and stays as it
    // is.
    if (!typed) return;
    // Emptied before the send is awaited, so the next message can be typed in the meantime.
    setText('');
    void say(typed);
  }

  // Voice mode ends either way, because a chosen emoji is added to the draft and the input has to
  // be there to show it. The keyboard is put away only when the panel is about to open; closing
  // the panel does not call it back.
  function togglePanel() {
    setSpeaking(false);
    if (!panelOpen) dismissKeyboard();
    onPanel(!panelOpen);
  }

  // A sticker is sent at once and closes the panel. An emoji only joins the end of the draft and
  // leaves the panel open for more.
  function chooseSticker({ url }: ChatSticker) {
    onPanel(false);
    void sendSticker(url);
  }

  return (
    <View style={[styles.composer, { paddingBottom: inset }]}>
      <View style={readableColumn}>
        {quoted && (
          <View style={styles.quote}>
            <View style={styles.quoteLines}>
              <Text numberOfLines={1} style={styles.quoteName}>
                回复 {quoted.isMine ? '我' : peerName}
              </Text>
              <Text numberOfLines={1} style={textStyles.detailMuted}>
                {quoteText(quoted)}
              </Text>
            </View>
            <IconButton
              icon="close"
              label="取消引用"
              size={18}
              color={colors.inkTertiary}
              onPress={onEndQuote}
            />
          </View>
        )}
        <View style={styles.bar}>
          <IconButton
            icon={speaking ? 'chatbubble-outline' : 'mic-outline'}
            label={speaking ? '文字输入' : '语音输入'}
            size={24}
            onPress={() => setSpeaking(!speaking)}
          />
          {speaking ? (
            <VoiceRecorder
              disabled={busy}
              onSendVoice={sendVoice}
              onSendText={say}
              onError={(message) => showAlert('提示', message)}
            />
          ) : (
            <GrowingInput
              ref={input}
              aria-label="消息"
              placeholder="发消息…"
              value={text}
              onChangeText={setText}
              onFocus={() => onPanel(false)}
              onSend={sendTyped}
              style={styles.input}
            />
          )}
          <IconButton
            icon="happy-outline"
            label="表情"
            size={24}
            color={panelOpen ? colors.primary : colors.ink}
            onPress={togglePanel}
          />
          <IconButton icon="image-outline" label="发送图片" size={24} disabled={busy} onPress={sendPhoto} />
          {!speaking && !!typed && (
            <IconButton
              icon="arrow-up"
              label="发送"
              size={20}
              color={colors.white}
              onPress={sendTyped}
              style={styles.send}
            />
          )}
        </View>
        {panelOpen && (
          <ExpressionPanel
            tab={tab}
            onTab={setTab}
            onEmoji={(emoji) => setText((before) => before + emoji)}
            onSticker={chooseSticker}
          />
        )}
      </View>
    </View>
  );
}

/**
 * One line of input is 22 high plus twice 9 of padding, which is exactly the minimum of 40; at 110
 * there is room for about four lines. The send button comes to the same 40, from 36 plus a margin
 * of 2 on both sides, so it lines up with a single line of text at the bottom of the bar.
 */
const styles = StyleSheet.create({
  composer: {
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: colors.border,
    backgroundColor: colors.surface,
  },
  quote: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingTop: spacing.sm,
    paddingLeft: spacing.lg,
    paddingRight: 6,
  },
  quoteLines: { flex: 1, paddingLeft: spacing.sm, borderLeftWidth: 3, borderLeftColor: colors.primary },
  quoteName: { ...textStyles.caption, color: colors.primary },
  bar: {
    flexDirection: 'row',
    alignItems: 'flex-end',
    gap: 2,
    paddingHorizontal: 6,
    paddingVertical: spacing.sm,
  },
  input: {
    flex: 1,
    minHeight: 40,
    maxHeight: 110,
    paddingHorizontal: 14,
    paddingVertical: 9,
    lineHeight: 22,
    borderRadius: radius.xl,
    backgroundColor: colors.surfaceAlt,
  },
  send: { width: 36, height: 36, margin: 2, borderRadius: radius.pill, backgroundColor: colors.primary },
});
