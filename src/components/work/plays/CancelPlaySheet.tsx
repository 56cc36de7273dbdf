import { StyleSheet, Text, View } from 'react-native';

import { Button, ErrorLine, Sheet, spacing, TextField, textStyles } from '@/components/ui';
import type { Pending } from '@/components/work/kit';
import { LONGEST_REMARK } from '@/lib/work/plays/logs';

import { playStyles } from './playStyles';

export interface CancelDraft {
  remark: string;
  error: string;
}

interface CancelPlaySheetProps {
  draft: Pending<CancelDraft>;
  text: string;
  busy: boolean;
  onConfirm: () => void;
}

export function CancelPlaySheet({ draft, text, busy, onConfirm }: CancelPlaySheetProps) {
  const { remark, error } = draft.choice;
  return (
    <Sheet
      visible={draft.visible}
      title="确定取消该计划？"
      placement="center"
      sending={busy}
      onClose={draft.close}
      footer={
        <View style={playStyles.line}>
          <Button
            title="取消"
            variant="outline"
            disabled={busy}
            onPress={draft.close}
            style={playStyles.grow}
          />
          <Button title="确定" loading={busy} onPress={onConfirm} style={playStyles.grow} />
        </View>
      }
    >
      <View style={styles.body}>
        <Text style={textStyles.detailMuted}>{text}</Text>
        <TextField
          label="备注 *"
          placeholder="请输入取消备注"
          maxLength={LONGEST_REMARK}
          editable={!busy}
          value={remark}
          onChangeText={(typed) => draft.setChoice({ remark: typed, error: '' })}
        />
        <ErrorLine text={error} />
      </View>
    </Sheet>
  );
}

const styles = StyleSheet.create({
  body: { gap: spacing.md },
});
