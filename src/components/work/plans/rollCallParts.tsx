/*
 * Draws the parts of a roll call: a heading over the enrolled people, a bar that signs the ticked
 * ones together, and a sheet that asks which trainee attended. None of them keeps state: the
 * selection, the busy flag and the open trainee question all come from one `RollCall` object. The
 * heading turns ticking on and off through `select`, the bar counts and signs that same selection,
 * and the sheet passes the picked trainee on to `signOne`.
 */
import { StyleSheet, Text, View } from 'react-native';

import { Button, colors, SettingRow, Sheet, spacing, textStyles } from '@/components/ui';
import { SectionTitle } from '@/components/work/kit';
import { formatNumber } from '@/lib/format/number';
import { SIGN, type PlanEnrollment } from '@/lib/work/plans/types';
import type { RollCall } from '@/lib/work/plans/useRollCall';

import { SmallButton } from './SmallButton';

interface EnrollmentsHeadProps {
  active: readonly PlanEnrollment[];
  /** Absent where the viewer does not call the roll. */
  rollCall?: RollCall;
}

export function EnrollmentsHead({ active, rollCall }: EnrollmentsHeadProps) {
  const title = `报名列表 · ${formatNumber(active.length)} 人`;
  if (!rollCall || active.length === 0) return <SectionTitle title={title} />;

  // Null means that nobody is being ticked, while an empty array means that ticking is on with no
  // one chosen yet. An empty array is truthy, so `select([])` leads past the test below and
  // `select(null)` leads back to it.
  const { selection, select } = rollCall;
  if (!selection) {
    return (
      <SectionTitle
        title={title}
        right={<SmallButton title="批量点到" tint={colors.primary} onPress={() => select([])} />}
      />
    );
  }

  // Only the lengths are compared, which holds as long as the selection has distinct ids from
  // `active`. With 3 enrolled and 2 ticked, the button selects all 3 ids; with 3 ticked, it
  // empties the selection but stays in ticking mode.
  const hasAll = selection.length === active.length;
  return (
    <SectionTitle
      title={title}
      right={
        <>
          <SmallButton
            title={hasAll ? '全不选' : '全选'}
            tint={colors.primary}
            onPress={() => select(hasAll ? [] : active.map(({ id }) => id))}
          />
          <SmallButton title="取消" onPress={() => select(null)} />
        </>
      }
    />
  );
}

/** In the footer: above a long list it would scroll away while its user ticks. */
export function BatchBar({ rollCall: { selection, busy, signSelected } }: { rollCall: RollCall }) {
  // A null selection counts as 0, which disables both buttons just as an empty one does.
  const count = selection?.length ?? 0;
  const button = { disabled: busy || count === 0, style: styles.button };
  return (
    <View style={styles.bar}>
      <Text style={styles.count}>{`已勾选 ${formatNumber(count)} 人`}</Text>
      <Button
        {...button}
        title="未到"
        accessibilityLabel="勾选的学员标为未到"
        variant="danger"
        onPress={() => signSelected(SIGN.absent)}
      />
      <Button
        {...button}
        title="已到"
        accessibilityLabel="勾选的学员标为已到"
        onPress={() => signSelected(SIGN.present)}
      />
    </View>
  );
}

export function TraineeSheet({ rollCall: { traineeChoice, signOne } }: { rollCall: RollCall }) {
  const { visible, choice, close } = traineeChoice;
  // `visible` is passed on separately, so the sheet stays mounted with its content when it is
  // hidden while a choice is still held.
  if (!choice) return null;
  const { enrollment, signStatus, options } = choice;

  // The enrollment and its sign status were taken out of `choice` during render, so closing first
  // does not lose them for the call that follows.
  function pick(traineeId: number) {
    close();
    void signOne(enrollment, signStatus, traineeId);
  }

  return (
    <Sheet visible={visible} title="选择实际上课学员" onClose={close}>
      <Text style={styles.tip}>{`${enrollment.memberName} 名下有多个学员，请选择本节课实际上课的学员`}</Text>
      {options.map(({ id, name, relation }) => (
        <SettingRow key={id} icon="person-outline" label={name} hint={relation} onPress={() => pick(id)} />
      ))}
    </Sheet>
  );
}

const styles = StyleSheet.create({
  bar: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  count: { ...textStyles.captionMuted, flex: 1 },
  button: { flex: 1 },
  tip: { ...textStyles.detailMuted, marginBottom: spacing.sm, lineHeight: 20 },
});
