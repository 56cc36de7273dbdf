/*
 * Edits a member's remark in a centred sheet. The caller owns the draft and the visibility through
 * `remark`, and this component adds the save, which closes the sheet on success and shows an error
 * under the field on failure.
 */
import { StyleSheet, Text } from 'react-native';

import { Button, ErrorLine, Sheet, spacing, TextField, textStyles } from '@/components/ui';
import type { Pending } from '@/components/work/kit';
import { useAction } from '@/lib/load/useAction';
import { useReport } from '@/lib/load/useReport';
import * as salesApi from '@/lib/work/facades/salesApi';
import { membersChanged } from '@/lib/work/members/api';
import type { Member } from '@/lib/work/members/types';

/**
 * The placeholder states the same number in its text, so the two must change together.
 */
const LONGEST = 255;

interface RemarkSheetProps {
  member: Pick<Member, 'id' | 'remark'>;
  /** Null until something is typed. */
  remark: Pending<string | null>;
}

export function RemarkSheet({ member, remark }: RemarkSheetProps) {
  // `??` and not `||`, because an emptied field is a choice too and must not bring the saved
  // remark back.
  const typed = remark.choice ?? member.remark;
  const action = useAction();
  const error = useReport([remark.visible, typed]);

  function save() {
    // Clears the last failure, so a new attempt does not run under an old message.
    error.say('');
    return action.run({
      // Trimmed only on sending, so spaces can be typed freely, and a blank text removes the
      // remark.
      request: () => salesApi.updateMemberRemark(member.id, typed.trim()),
      announces: membersChanged,
      onDone: remark.close,
      onError: (cause) => error.fail(cause, '备注保存失败，请重试'),
    });
  }

  return (
    <Sheet
      visible={remark.visible}
      title="客户信息备注"
      placement="center"
      sending={action.busy}
      onClose={remark.close}
      footer={<Button fullWidth title="保存备注" loading={action.busy} onPress={save} />}
    >
      <TextField
        multiline
        label="备注"
        placeholder="填写客户信息，最多255字；清空后保存可移除备注"
        maxLength={LONGEST}
        editable={!action.busy}
        value={typed}
        onChangeText={remark.setChoice}
      />
      <Text style={styles.count}>{`${typed.length}/${LONGEST}`}</Text>
      <ErrorLine text={error.text} />
    </Sheet>
  );
}

const styles = StyleSheet.create({
  count: { ...textStyles.captionFaint, marginTop: spacing.xs, textAlign: 'right' },
});
