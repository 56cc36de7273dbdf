import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { Chip, ChipRow, colors, IconButton, spacing } from '@/components/ui';
import {
  FilterEntry,
  OptionSheet,
  pickedOptionsText,
  RangeFilter,
  SearchField,
  type NamedOption,
} from '@/components/work/kit';
import type { OptionKey } from '@/lib/work/kit/options';
import { staffChoices, TRIAL_PAY_STATE_OPTIONS, TRIAL_STATUS_OPTIONS } from '@/lib/work/trials/labels';
import { staffShown, type TrialListMode, type TrialListView } from '@/lib/work/trials/listView';
import { useTrialStaff } from '@/lib/work/trials/useTrialStaff';
import { useWorkStore } from '@/lib/workSession/workStore';

const named = ({ key, label }: { key: string; label: string }) => ({ id: key, name: label });

const STATES = TRIAL_STATUS_OPTIONS.map(named);
const PAY_STATES = TRIAL_PAY_STATE_OPTIONS.map(named);

interface TrialFiltersProps {
  mode: TrialListMode;
  view: TrialListView;
  onChange: (changes: Partial<TrialListView>) => void;
}

export function TrialFilters({ mode, view, onChange }: TrialFiltersProps) {
  const shown = staffShown(useWorkStore((state) => state.portal));
  const staff = useTrialStaff(shown);
  const [typed, setTyped] = useState(view.keyword);

  function search(keyword: string) {
    setTyped(keyword);
    onChange({ keyword });
  }

  return (
    <View style={styles.header}>
      <ChipRow>
        {shown.coach && (
          <Several
            counted
            title="选择教练（可多选）"
            allText="全部教练"
            options={staffChoices(staff.coaches, '教练')}
            loading={staff.loadsCoaches}
            value={view.coachIds}
            onChange={(coachIds) => onChange({ coachIds })}
          />
        )}
        {shown.advisor && (
          <Several
            counted
            title="选择顾问（可多选）"
            allText="全部顾问"
            options={staffChoices(staff.advisors, '顾问')}
            loading={staff.loadsAdvisors}
            value={view.advisorIds}
            onChange={(advisorIds) => onChange({ advisorIds })}
          />
        )}
        <RangeFilter label="体验时间" value={view.range} onChange={(range) => onChange({ range })} />
        <Several
          title="状态"
          allText="全部状态"
          options={STATES}
          value={view.states}
          onChange={(states) => onChange({ states })}
        />
        {mode === 'coach' ? (
          <Chip
            checkbox
            size="sm"
            label="待反馈"
            selected={view.awaitsFeedback}
            onPress={() => onChange({ awaitsFeedback: !view.awaitsFeedback })}
          />
        ) : (
          <Several
            title="缴费情况（可多选）"
            allText="缴费情况"
            clearLabel="全部"
            options={PAY_STATES}
            value={view.payStates}
            onChange={(payStates) => onChange({ payStates })}
          />
        )}
      </ChipRow>
      <SearchField
        placeholder="姓名 / 手机号"
        maxLength={100}
        value={typed}
        onChangeText={setTyped}
        onSearch={() => search(typed.trim())}
        right={
          !!view.keyword &&
          typed === view.keyword && (
            <IconButton
              icon="close-circle"
              label="清除搜索"
              size={18}
              color={colors.inkTertiary}
              onPress={() => search('')}
            />
          )
        }
      />
    </View>
  );
}

interface SeveralProps<Key extends OptionKey> {
  title: string;
  allText: string;
  clearLabel?: string;
  options: readonly NamedOption<Key>[];
  value: readonly Key[];
  onChange: (picked: Key[]) => void;
  loading?: boolean;
  counted?: boolean;
}

function Several<Key extends OptionKey>({
  allText,
  clearLabel = allText,
  counted,
  ...choice
}: SeveralProps<Key>) {
  const [open, setOpen] = useState(false);
  const { options, value, onChange } = choice;
  return (
    <>
      <FilterEntry
        text={pickedOptionsText(options, value, allText)}
        active={value.length > 0}
        count={counted ? value.length : 0}
        onPress={() => setOpen(true)}
        onClear={() => onChange([])}
      />
      <OptionSheet
        {...choice}
        multiple
        visible={open}
        clearLabel={clearLabel}
        onClose={() => setOpen(false)}
      />
    </>
  );
}

const styles = StyleSheet.create({
  header: { gap: spacing.sm },
});
