import { StyleSheet, View } from 'react-native';
import { useStore } from 'zustand';

import { Chip, ChipRow, colors, GrowingInput, IconButton, radius, spacing } from '@/components/ui';
import type { Conversation } from '@/lib/work/assistant/conversation';

export function Composer({ conversation }: { conversation: Conversation }) {
  const { draft, busy, suggestions, setDraft, send } = useStore(conversation);
  const canSend = !busy && draft.trim() !== '';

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
        <GrowingInput
          aria-label="对助手说"
          placeholder="说说你要做什么…"
          value={draft}
          readOnly={busy}
          onChangeText={setDraft}
          onSend={send}
          style={styles.field}
        />
        <IconButton
          icon={busy ? 'hourglass-outline' : 'arrow-up'}
          label="发送"
          color={colors.white}
          disabled={!canSend}
          onPress={send}
          style={[styles.send, canSend && styles.ready]}
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  composer: { gap: spacing.sm },
  suggestions: { marginHorizontal: -spacing.md },
  row: { flexDirection: 'row', alignItems: 'flex-end', gap: spacing.sm },
  field: {
    flex: 1,
    maxHeight: 120,
    paddingHorizontal: spacing.md,
    paddingVertical: 10,
    lineHeight: 20,
    borderRadius: radius.xl,
    backgroundColor: colors.surfaceAlt,
  },
  send: { borderRadius: radius.pill, backgroundColor: colors.surfaceAlt },
  ready: { backgroundColor: colors.primary },
});
