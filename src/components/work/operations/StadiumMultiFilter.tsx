/*
 * Lets the user tick several stores in a sheet and hands their ids to the parent only on
 * confirmation. The incoming value is normalized against the options and becomes the starting
 * point of a pending choice, which the rows then change. The button and the count outside show the
 * confirmed selection, the ticks and the footer the pending one.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';

import { Button, CheckRow, colors, radius, Sheet, spacing } from '@/components/ui';
import { SwitcherButton } from '@/components/work/core/SwitcherButton';
import {
  filterOptions,
  OptionSearch,
  PickedCount,
  usePending,
  type NamedOption,
} from '@/components/work/kit';
import { formatNumber } from '@/lib/format/number';
import {
  isAllSelected,
  normalizeSelection,
  stadiumSelectionLabel,
  toggleAllStadiums,
  toggleStadium,
} from '@/lib/work/operations/stadiumSelection';

import { QuietLine } from './QuietLine';

interface StadiumMultiFilterProps {
  options: readonly NamedOption[];
  value: readonly number[];
  onChange: (ids: number[]) => void;
}

export function StadiumMultiFilter({ options, value, onChange }: StadiumMultiFilterProps) {
  const selection = normalizeSelection(options, value);
  const label = stadiumSelectionLabel(options, selection);
  const { visible, choice, setChoice, open, close } = usePending(selection);
  const [typed, setTyped] = useState('');
  const keyword = typed.trim();
  const isAll = isAllSelected(options, choice);
  // The search narrows only the rows on show. Stores it hides stay in `choice` and are still part
  // of what is confirmed.
  const shown = filterOptions(options, keyword);

  // Clears the last search and opens with the confirmed selection, so ticks from an abandoned
  // visit aren't the starting point.
  function show() {
    setTyped('');
    open(selection);
  }

  // The confirm button is disabled while nothing is ticked, so an empty list isn't sent from here.
  function confirm() {
    onChange(choice);
    close();
  }

  const confirmText = `查看${isAll ? '全部' : ''} ${formatNumber(choice.length)} 个门店`;

  // With one store or none there is nothing to choose, and the button is disabled. The select-all
  // row is hidden during a search, because it acts on all the options and not just on the rows
  // found.
  return (
    <>
      <SwitcherButton
        shrinks
        icon={selection.length === 1 ? 'storefront-outline' : 'layers-outline'}
        label={label}
        accessibilityLabel={`选择门店，当前${label}`}
        open={visible}
        disabled={options.length <= 1}
        onPress={show}
      />
      {!isAllSelected(options, selection) && <PickedCount count={selection.length} unit="家" />}
      <Sheet
        visible={visible}
        title="选择门店"
        header={<OptionSearch placeholder="输入门店名称搜索" value={typed} onChangeText={setTyped} />}
        footer={
          <Button
            fullWidth
            title={choice.length > 0 ? confirmText : '请至少选择一个门店'}
            disabled={choice.length === 0}
            onPress={confirm}
          />
        }
        onClose={close}
      >
        {!keyword && (
          <CheckRow
            label="全选"
            hint={`${choice.length}/${options.length}`}
            checked={isAll}
            onPress={() => setChoice(toggleAllStadiums(options, choice))}
            style={styles.row}
          />
        )}
        {shown.map(({ id, name }) => (
          <CheckRow
            key={id}
            label={name}
            checked={choice.includes(id)}
            onPress={() => setChoice(toggleStadium(options, choice, id))}
            style={[styles.row, choice.includes(id) && styles.ticked]}
          />
        ))}
        {shown.length === 0 && <QuietLine text={keyword ? '没有匹配的选项' : '没有可选的门店'} />}
      </Sheet>
    </>
  );
}

const styles = StyleSheet.create({
  row: { minHeight: 46, marginBottom: spacing.xs, paddingHorizontal: spacing.md, borderRadius: radius.md },
  ticked: { backgroundColor: colors.primarySoft },
});
