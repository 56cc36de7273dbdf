import { useState } from 'react';
import { StyleSheet, Text } from 'react-native';

import { Button, ErrorLine, Sheet, spacing, TextField, textStyles } from '@/components/ui';
import type { Pending } from '@/components/work/kit';
import { errorText } from '@/lib/load/errorText';
import { useAction } from '@/lib/load/useAction';
import * as salesApi from '@/lib/work/facades/salesApi';
import { membersChanged } from '@/lib/work/members/api';

const LONGEST = 255;

export function RemarkSheet({ memberId, remark }: { memberId: number; remark: Pending<string> }) {
  const action = useAction();
  const [error, setError] = useState('');

  function close() {
    setError('');
    remark.close();
  }

  function save() {
    setError('');
    return action.run({
      request: () => salesApi.updateMemberRemark(memberId, remark.choice.trim()),
      announces: membersChanged,
      onDone: close,
      onError: (cause) => setError(errorText(cause, '备注保存失败，请重试')),
    });
  }

  return (
    <Sheet
      visible={remark.visible}
      title="客户信息备注"
      placement="center"
      onClose={() => action.busy || close()}
      footer={<Button fullWidth title="保存备注" loading={action.busy} onPress={save} />}
    >
      <TextField
        multiline
        label="备注"
        placeholder="填写客户信息，最多255字；清空后保存可移除备注"
        maxLength={LONGEST}
        editable={!action.busy}
        value={remark.choice}
        onChangeText={remark.setChoice}
      />
      <Text style={styles.count}>{`${remark.choice.length}/${LONGEST}`}</Text>
      <ErrorLine text={error} />
    </Sheet>
  );
}

const styles = StyleSheet.create({
  count: { ...textStyles.captionFaint, marginTop: spacing.xs, textAlign: 'right' },
});
