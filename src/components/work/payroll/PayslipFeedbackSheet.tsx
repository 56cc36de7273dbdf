import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { Button, Sheet, TextField } from '@/components/ui';
import { blockStyles } from '@/components/work/kit';

import { payrollStyles } from './payrollStyles';

interface PayslipFeedbackSheetProps {
  visible: boolean;
  late: boolean;
  busy: boolean;
  /** Answers whether it was accepted. */
  onSend(content: string): Promise<boolean>;
  onClose(): void;
}

/** The text is kept until it has been sent. */
export function PayslipFeedbackSheet({ visible, late, busy, onSend, onClose }: PayslipFeedbackSheetProps) {
  const [text, setText] = useState('');

  async function send() {
    if (!(await onSend(text.trim()))) return;
    setText('');
    onClose();
  }

  return (
    <Sheet
      visible={visible}
      placement="center"
      title="工资反馈"
      onClose={onClose}
      footer={<Button title="提交反馈" fullWidth loading={busy} disabled={!text.trim()} onPress={send} />}
    >
      <View style={payrollStyles.stack}>
        {late && (
          <Text style={[blockStyles.muted, payrollStyles.warning]}>
            已过确认截止时间，这条反馈会按「逾期 ·
            薪资特殊通道」提交给人事；原工资不改，核实后在后续月份更正。
          </Text>
        )}
        <TextField
          multiline
          maxLength={500}
          aria-label="反馈内容"
          placeholder="说明你对哪一项有疑问"
          value={text}
          onChangeText={setText}
          style={styles.input}
        />
      </View>
    </Sheet>
  );
}

const styles = StyleSheet.create({
  input: { minHeight: 110, textAlignVertical: 'top' },
});
