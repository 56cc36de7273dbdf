import { useState, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { Button, Sheet, showAlert, spacing, TextField } from '@/components/ui';
import { useAction } from '@/lib/load/useAction';

interface ReviewSheetProps {
  visible: boolean;
  title: string;
  decision: 'approve' | 'refuse';
  /** What the remark is set to whenever the sheet opens. */
  defaultRemark?: string;
  /** Holds the decision back, while something that it needs is missing. */
  disabled?: boolean;
  onClose: () => void;
  /** Carries the decision out. A refusal is shown, and the sheet stays open. */
  onSubmit: (remark: string) => Promise<unknown>;
  /** Called after a decision, whether it was accepted or refused. */
  reload: () => unknown;
  /** A summary of what is being decided. */
  children?: ReactNode;
}

/** Approves or refuses something, always with a remark. It cannot be closed while the decision is under way. */
export function ReviewSheet(props: ReviewSheetProps) {
  const { visible, title, decision, disabled, onClose, onSubmit, reload, children } = props;
  const approves = decision === 'approve';
  const prefill = props.defaultRemark ?? (approves ? '审核通过' : '');
  const { busy, run } = useAction(visible);

  const [remark, setRemark] = useState(prefill);
  const opening = `${visible} ${decision} ${prefill}`;
  const [drawnFor, setDrawnFor] = useState(opening);
  if (drawnFor !== opening) {
    setDrawnFor(opening);
    if (visible) setRemark(prefill);
  }

  function submit() {
    if (!remark.trim()) return void showAlert('请填写审核意见');
    void run({
      request: () => onSubmit(remark.trim()),
      onDone: onClose,
      onError: approves ? '通过失败' : '拒绝失败',
      reload,
    });
  }

  return (
    <Sheet
      visible={visible}
      placement="center"
      title={title}
      sending={busy}
      onClose={onClose}
      footer={
        <Button
          fullWidth
          title={approves ? '确认通过' : '确认拒绝'}
          variant={approves ? 'primary' : 'dark'}
          loading={busy}
          disabled={disabled}
          onPress={submit}
        />
      }
    >
      <View style={styles.body}>
        {children}
        <TextField
          multiline
          label="审核意见"
          placeholder="必填"
          maxLength={255}
          value={remark}
          onChangeText={setRemark}
        />
      </View>
    </Sheet>
  );
}

const styles = StyleSheet.create({
  body: { gap: spacing.md },
});
