/*
 * Shows the bar at the foot of the conversation, where the member types or speaks to the
 * assistant. The draft, the busy flag and the actions come from the assistant's store, while the
 * choice between typing and speaking is state of this component. Typed text goes through the draft
 * and is sent from there, whereas the recorder hands its text straight to send.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { BottomBar, colors, IconButton, radius, showAlert, spacing, textStyles } from '@/components/ui';
import { VoiceRecorder } from '@/components/voice/VoiceRecorder';
import { useAssistant } from '@/lib/assistant/store';

import { AskField } from './AskField';
import { withPages } from './bubbles';

/**
 * The name in 「」 goes through withPages, so it becomes a link as soon as bubbles.tsx knows a page
 * by exactly that name.
 */
const LIMITS = '助手只查不订，订没订好以「我的订单」为准';

export function AssistantComposer() {
  const draft = useAssistant((state) => state.draft);
  const busy = useAssistant((state) => state.busy);
  const setDraft = useAssistant((state) => state.setDraft);
  const send = useAssistant((state) => state.send);
  const stop = useAssistant((state) => state.stop);
  // Switching to voice unmounts AskField, but a half-typed draft survives, since it lives in the
  // store.
  const [speaking, setSpeaking] = useState(false);

  return (
    <BottomBar style={styles.bar}>
      <Text style={styles.limits}>{withPages(LIMITS)}</Text>
      <View style={styles.row}>
        <IconButton
          icon={speaking ? 'keypad-outline' : 'mic-outline'}
          label={speaking ? '文字输入' : '语音输入'}
          onPress={() => setSpeaking(!speaking)}
          style={styles.round}
        />
        {speaking ? (
          <VoiceRecorder
            textOnly
            label="按住 说话"
            onSendText={send}
            onError={(message) => showAlert('语音输入', message)}
          />
        ) : (
          <AskField
            placeholder="想约什么？比如「订今晚的网球场」"
            draft={draft}
            busy={busy}
            onChange={setDraft}
            onSend={send}
            onStop={stop}
          />
        )}
      </View>
    </BottomBar>
  );
}

const styles = StyleSheet.create({
  // The tab bar's logo rises into the bottom of this bar.
  bar: { gap: 6, paddingHorizontal: 10, paddingTop: 6, paddingBottom: spacing.sm },
  limits: { ...textStyles.captionFaint, textAlign: 'center' },
  row: { flexDirection: 'row', alignItems: 'flex-end', gap: 6 },
  round: { borderRadius: radius.pill, backgroundColor: colors.surfaceAlt },
});
