import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { BottomBar, colors, IconButton, radius, showAlert, spacing } from '@/components/ui';
import { VoiceRecorder } from '@/components/voice/VoiceRecorder';
import { useAssistant } from '@/lib/assistant/store';

import { AskField } from './AskField';

export function AssistantComposer() {
  const draft = useAssistant((state) => state.draft);
  const busy = useAssistant((state) => state.busy);
  const setDraft = useAssistant((state) => state.setDraft);
  const send = useAssistant((state) => state.send);
  const stop = useAssistant((state) => state.stop);
  const [speaking, setSpeaking] = useState(false);

  return (
    <BottomBar row style={styles.bar}>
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
    </BottomBar>
  );
}

const styles = StyleSheet.create({
  // The tab bar's logo rises into the bottom of this bar.
  bar: { alignItems: 'flex-end', gap: 6, paddingHorizontal: 10, paddingTop: 10, paddingBottom: spacing.sm },
  round: { borderRadius: radius.pill, backgroundColor: colors.surfaceAlt },
});
