/*
 * Draws the input area of a work assistant conversation: suggested phrases above, the text field
 * below. The draft, the busy flag and the suggestions live in the conversation's store, so this
 * component keeps no state.
 */
import { StyleSheet, View } from 'react-native';
import { useStore } from 'zustand';

import { AskField } from '@/components/assistant/AskField';
import { Chip, ChipRow, spacing } from '@/components/ui';
import type { Conversation } from '@/lib/work/assistant/conversation';

export function Composer({ conversation }: { conversation: Conversation }) {
  // Without a selector, any change of the store renders this again. The chips disappear while the
  // conversation is busy; tapping one sends its words directly, without putting them into the
  // draft first. The words serve as the key, so suggestions must not repeat.
  const { draft, busy, suggestions, setDraft, send } = useStore(conversation);

  return (
    <View style={styles.composer}>
      {!busy && suggestions.length > 0 && (
        <ChipRow inset={spacing.md} style={styles.suggestions}>
          {suggestions.map((words) => (
            <Chip key={words} size="sm" label={words} onPress={() => send(words)} />
          ))}
        </ChipRow>
      )}
      <View style={styles.row}>
        <AskField
          placeholder="说说你要做什么…"
          draft={draft}
          busy={busy}
          sendIcon={busy ? 'hourglass-outline' : 'arrow-up'}
          onChange={setDraft}
          onSend={send}
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  composer: { gap: spacing.sm },
  suggestions: { marginHorizontal: -spacing.md },
  row: { flexDirection: 'row', alignItems: 'flex-end', gap: spacing.sm },
});
