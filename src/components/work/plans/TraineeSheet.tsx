/*
 * Asks which of a member's trainees really takes the lesson, and then signs that one in. The
 * question lives in `rollCall`; the sheet only shows it and hands the picked id to `signOne`, with
 * the enrollment and status it was asked for.
 */
import { StyleSheet, Text } from 'react-native';

import { SettingRow, Sheet, spacing, textStyles } from '@/components/ui';
import type { RollCall } from '@/lib/work/plans/useRollCall';

export function TraineeSheet({ rollCall: { busy, traineeChoice, signOne } }: { rollCall: RollCall }) {
  const { visible, choice, close } = traineeChoice;
  // Nothing has been asked yet. `visible` is kept apart from `choice`, so a sheet that is hidden
  // can still have its content.
  if (!choice) return null;
  const { enrollment, signStatus, options } = choice;

  function pick(traineeId: number) {
    // Closes without waiting for the call, whose outcome is left to the roll call.
    close();
    void signOne(enrollment, signStatus, traineeId);
  }

  return (
    <Sheet visible={visible} title="选择实际上课学员" onClose={close}>
      <Text style={styles.tip}>{`${enrollment.memberName} 名下有多个学员，请选择本节课实际上课的学员`}</Text>
      {options.map(({ id, name, relation }) => (
        <SettingRow
          key={id}
          icon="person-outline"
          label={name}
          hint={relation}
          // The list is still being read anew, and a call made meanwhile would be dropped.
          disabled={busy}
          onPress={() => pick(id)}
        />
      ))}
    </Sheet>
  );
}

const styles = StyleSheet.create({
  tip: { ...textStyles.detailMuted, marginBottom: spacing.sm, lineHeight: 20 },
});
