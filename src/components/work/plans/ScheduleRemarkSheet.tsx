import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { Button, ErrorLine, Sheet, spacing, TextField, textStyles } from '@/components/ui';
import { useAction } from '@/lib/load/useAction';
import { cancelRemarkError } from '@/lib/work/plans/rules';

interface ScheduleRemarkSheetProps {
  visible: boolean;
  title: string;
  tip?: string;
  confirmText?: string;
  placeholder?: string;
  /** Another change is under way, and this one cannot be sent before it has ended. */
  busy?: boolean;
  onClose: () => void;
  /** The caller hides the sheet once its action has succeeded, and reports its own failures. */
  onConfirm: (remark: string) => unknown;
}

const BLANK = { text: '', error: '' };

/** Asks for the remark without which an action is not taken. */
export function ScheduleRemarkSheet({
  visible,
  title,
  tip,
  confirmText = '确定',
  placeholder = '请输入备注',
  busy = false,
  onClose,
  onConfirm,
}: ScheduleRemarkSheetProps) {
  const action = useAction();
  const [draft, setDraft] = useState(BLANK);
  const [wasVisible, setWasVisible] = useState(visible);
  if (visible !== wasVisible) {
    setWasVisible(visible);
    if (visible) setDraft(BLANK);
  }

  function confirm() {
    const error = cancelRemarkError(draft.text);
    if (error) return setDraft({ ...draft, error });
    return action.run({ request: async () => onConfirm(draft.text.trim()), onError: '操作失败' });
  }

  return (
    <Sheet
      visible={visible}
      title={title}
      placement="center"
      onClose={onClose}
      footer={<Button fullWidth title={confirmText} loading={busy || action.busy} onPress={confirm} />}
    >
      <View style={styles.body}>
        {!!tip && <Text style={styles.tip}>{tip}</Text>}
        <TextField
          multiline
          label="备注 *"
          accessibilityLabel="备注"
          placeholder={placeholder}
          maxLength={255}
          value={draft.text}
          onChangeText={(text) => setDraft({ text, error: '' })}
        />
        <ErrorLine text={draft.error} />
      </View>
    </Sheet>
  );
}

const styles = StyleSheet.create({
  body: { gap: spacing.sm },
  tip: { ...textStyles.detailMuted, lineHeight: 20 },
});
