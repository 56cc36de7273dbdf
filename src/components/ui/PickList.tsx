import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { formatNumber } from '@/lib/format/number';
import { toggleValue } from '@/lib/format/toggleValue';
import { spacing } from '@/lib/theme/tokens';

import { Button } from './Button';
import { ChoiceSheet, type ChoicesProps } from './ChoiceSheet';

interface PickOne<T> extends ChoicesProps<T> {
  multiple?: false;
  value: T | null | undefined;
  /** Null comes from the row of `clearLabel`. */
  onPick: (value: T | null) => void;
  /** Shown on the chosen row in place of the tick. */
  chosenText?: string;
}

interface PickMany<T> extends ChoicesProps<T> {
  multiple: true;
  values: readonly T[];
  onConfirm: (values: T[]) => void;
  /** Every tap reaches `onConfirm` at once, and the button only closes the sheet. */
  live?: boolean;
  /** False removes the button "清空". */
  clearable?: boolean;
  /** "清空" confirms the empty choice at once, instead of only unticking everything. */
  clearConfirms?: boolean;
  confirmText?: (count: number) => string;
}

/** A sheet of choices. One is picked by a tap; many stay pending until they are confirmed. */
export function PickList<T extends string | number>(props: PickOne<T> | PickMany<T>) {
  return props.multiple ? <ManyPickList {...props} /> : <OnePickList {...props} />;
}

function OnePickList<T extends string | number>({ value, onPick, ...sheet }: PickOne<T>) {
  function choose(picked: T | null) {
    onPick(picked);
    sheet.onClose();
  }
  return <ChoiceSheet {...sheet} chosen={value == null ? [] : [value]} onChoose={choose} />;
}

const countedConfirm = (count: number) => (count > 0 ? `确定（已选 ${formatNumber(count)} 项）` : '确定');

function ManyPickList<T extends string | number>({
  values,
  onConfirm,
  live = false,
  clearable = true,
  clearConfirms = false,
  confirmText = countedConfirm,
  ...sheet
}: PickMany<T>) {
  const { visible, onClose } = sheet;
  const [draft, setDraft] = useState({ visible, pending: values });
  if (draft.visible !== visible) setDraft({ visible, pending: visible ? values : draft.pending });
  const chosen = live ? values : draft.pending;

  function confirm(confirmed: readonly T[]) {
    onConfirm([...confirmed]);
    onClose();
  }

  function choose(value: T | null) {
    const next = value === null ? [] : toggleValue(chosen, value);
    if (live) onConfirm(next);
    else if (value === null) confirm(next);
    else setDraft({ visible, pending: next });
  }

  const footer = (
    <View style={styles.buttons}>
      {clearable && (
        <Button
          title="清空"
          variant="outline"
          onPress={() => (clearConfirms ? confirm([]) : setDraft({ visible, pending: [] }))}
          style={styles.clear}
        />
      )}
      <Button
        title={confirmText(chosen.length)}
        onPress={() => (live ? onClose() : confirm(chosen))}
        style={styles.confirm}
      />
    </View>
  );
  return <ChoiceSheet {...sheet} chosen={chosen} onChoose={choose} footer={footer} />;
}

const styles = StyleSheet.create({
  buttons: { flexDirection: 'row', gap: spacing.md },
  clear: { flex: 1 },
  confirm: { flex: 2 },
});
