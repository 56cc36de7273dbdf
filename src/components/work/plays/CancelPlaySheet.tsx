/*
 * Asks for a remark before a plan is cancelled, in a centred sheet with its two buttons in the
 * footer. It holds no state: typing goes out through `remark.setChoice` and comes back as
 * `remark.choice`. Checking the remark and sending it are up to `onConfirm`, whose outcome returns
 * as `error` and `busy`.
 */
import { StyleSheet, Text, View } from 'react-native';

import { Button, ErrorLine, Sheet, spacing, TextField, textStyles } from '@/components/ui';
import type { Pending } from '@/components/work/kit';
import { LONGEST_REMARK } from '@/lib/work/plays/logs';

import { playStyles } from './playStyles';

interface CancelPlaySheetProps {
  /**
   * Carries both the open state and the text typed so far.
   */
  remark: Pending<string>;
  error: string;
  text: string;
  /**
   * While true, the field is locked and the cancel button disabled, so the remark on screen stays
   * the one being sent.
   */
  busy: boolean;
  onConfirm: () => void;
}

export function CancelPlaySheet({ remark, error, text, busy, onConfirm }: CancelPlaySheetProps) {
  return (
    <Sheet
      visible={remark.visible}
      title="确定取消该计划？"
      placement="center"
      sending={busy}
      onClose={remark.close}
      footer={
        <View style={playStyles.line}>
          <Button
            title="取消"
            variant="outline"
            disabled={busy}
            onPress={remark.close}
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
          value={remark.choice}
          onChangeText={remark.setChoice}
        />
        <ErrorLine text={error} />
      </View>
    </Sheet>
  );
}

const styles = StyleSheet.create({
  body: { gap: spacing.md },
});
