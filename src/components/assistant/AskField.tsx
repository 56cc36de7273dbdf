import { StyleSheet } from 'react-native';

import { colors, GrowingInput, IconButton, radius, spacing, type IconName } from '@/components/ui';

interface AskFieldProps {
  placeholder: string;
  draft: string;
  busy: boolean;
  maxLength?: number;
  sendIcon?: IconName;
  onChange: (draft: string) => void;
  onSend: () => void;
  /** Called by the stop button, which replaces the send button while an answer is on its way. */
  onStop?: () => void;
}

/** The field and the button to ask an assistant. The owner lays them out in a row. */
export function AskField({
  placeholder,
  draft,
  busy,
  maxLength,
  sendIcon = 'arrow-up',
  onChange,
  onSend,
  onStop,
}: AskFieldProps) {
  const canSend = !busy && draft.trim() !== '';
  const canStop = busy && onStop !== undefined;
  return (
    <>
      <GrowingInput
        aria-label="对助手说"
        placeholder={placeholder}
        maxLength={maxLength}
        value={draft}
        readOnly={busy}
        onChangeText={onChange}
        onSend={onSend}
        style={styles.field}
      />
      <IconButton
        icon={canStop ? 'stop' : sendIcon}
        label={canStop ? '停止' : '发送'}
        color={colors.white}
        disabled={!canSend && !canStop}
        onPress={canStop ? onStop : onSend}
        style={[styles.send, (canSend || canStop) && styles.ready]}
      />
    </>
  );
}

const styles = StyleSheet.create({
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
