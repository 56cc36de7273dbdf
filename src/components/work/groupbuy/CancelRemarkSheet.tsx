/*
 * Collects a remark, checks it and passes it on. The sheet neither sends the cancellation nor
 * closes itself: the owner does the work, reports it through `busy` and unmounts the sheet.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { Button, ErrorLine, Sheet, spacing, TextField, textStyles } from '@/components/ui';
import { cancelRemarkError } from '@/lib/work/groupbuy/rules';

interface CancelRemarkSheetProps {
  title: string;
  note: string;
  placeholder: string;
  busy: boolean;
  onConfirm: (remark: string) => void;
  onClose: () => void;
}

/** Asks why something is cancelled. Open while it is mounted. */
export function CancelRemarkSheet({
  title,
  note,
  placeholder,
  busy,
  onConfirm,
  onClose,
}: CancelRemarkSheetProps) {
  // Text and error share one state, so each keystroke replaces both and an old error vanishes with
  // the edit.
  const [{ remark, error }, setDraft] = useState({ remark: '', error: '' });

  // The check sees the remark as typed, and the owner receives it trimmed. A fault keeps the text,
  // so the user can correct it.
  function confirm() {
    const fault = cancelRemarkError(remark);
    if (fault) setDraft({ remark, error: fault });
    else onConfirm(remark.trim());
  }

  return (
    <Sheet
      visible
      placement="center"
      title={title}
      sending={busy}
      onClose={onClose}
      footer={<Button fullWidth title="确定" loading={busy} onPress={confirm} />}
    >
      <View style={styles.sheet}>
        <Text style={styles.note}>{note}</Text>
        <TextField
          label="备注"
          placeholder={placeholder}
          maxLength={255}
          value={remark}
          onChangeText={(typed) => setDraft({ remark: typed, error: '' })}
        />
        <ErrorLine text={error} />
      </View>
    </Sheet>
  );
}

const styles = StyleSheet.create({
  sheet: { gap: spacing.md },
  note: { ...textStyles.detailMuted, lineHeight: 20 },
});
