/*
 * Draws the row of filters above a staff list: role and region open a sheet of choices, while the
 * states and the store gap filter are chips tapped in place. The current filter comes from the
 * owner, and each tap reports only the field it changes. The only state kept here is whether a
 * ChipFilter sheet is open.
 */
import { useState } from 'react';

import { Chip, ChipRow, Sheet } from '@/components/ui';
import { FilterEntry, FilterRow } from '@/components/work/kit';
import {
  regionLabel,
  STAFF_ROLE_FILTERS,
  STAFF_STATE_OPTIONS,
  type StaffCounts,
  type StaffFilter,
} from '@/lib/work/hq/staff/directory';
import type { StaffRegionEntry } from '@/lib/work/hq/staff/types';

interface StaffFiltersProps {
  filter: StaffFilter;
  onChange: (changes: Partial<StaffFilter>) => void;
  regions: readonly StaffRegionEntry[];
  /** Unknown until the first load. */
  counts?: StaffCounts;
}

/**
 * The entry with an empty key stands for all roles and gets its own label here.
 */
const ROLES = STAFF_ROLE_FILTERS.map(({ key, label }) => ({ value: key, label: key ? label : '全部岗位' }));

export function StaffFilters({ filter, onChange, regions, counts }: StaffFiltersProps) {
  // Tests the counts object and not the number, so a count of 0 is still shown: with gaps at 0 the
  // chip reads '工作台未分配门店 0', and before the first load just '工作台未分配门店'.
  const counted = (label: string, key: keyof StaffCounts) => (counts ? `${label} ${counts[key]}` : label);
  // The label is worked out from the region together with the whole list, while the plain name is
  // kept for the button, where space is short.
  const regionChoices = regions.map((region) => ({
    value: region.id,
    label: regionLabel(region, regions),
    name: region.name,
  }));

  // The three states exclude each other, and tapping the selected one sends the same state again
  // rather than clearing it. The gap chip is a toggle and combines with whichever state is set.
  // The region filter is left out while there are no regions.
  return (
    <ChipRow>
      <ChipFilter
        title="按岗位筛选"
        choices={ROLES}
        value={filter.role}
        onChange={(role) => onChange({ role })}
      />
      {regions.length > 0 && (
        <ChipFilter
          title="按片区筛选"
          choices={[{ value: undefined, label: '全部片区' }, ...regionChoices]}
          value={filter.regionId}
          onChange={(regionId) => onChange({ regionId })}
        />
      )}
      {(['active', 'disabled', 'left'] as const).map((state) => (
        <Chip
          key={state}
          size="sm"
          label={counted(STAFF_STATE_OPTIONS[state], state)}
          selected={state === filter.state}
          onPress={() => onChange({ state })}
        />
      ))}
      <Chip
        size="sm"
        label={counted('工作台未分配门店', 'gaps')}
        selected={filter.gapsOnly}
        onPress={() => onChange({ gapsOnly: !filter.gapsOnly })}
      />
    </ChipRow>
  );
}

interface ChipFilterProps<Value> {
  title: string;
  /** The first stands for all. `name` is what the button shows, where that is shorter than the label. */
  choices: readonly { value: Value; label: string; name?: string }[];
  value: Value;
  onChange: (value: Value) => void;
}

function ChipFilter<Value>({ title, choices, value, onChange }: ChipFilterProps<Value>) {
  const [open, setOpen] = useState(false);
  // A value that matches no choice takes the text of the first one, and an empty list gives an
  // empty text, so the button can be drawn in both cases.
  const chosen = choices.find((choice) => choice.value === value) ?? choices[0];
  const text = chosen?.name ?? chosen?.label ?? '';

  // The choice applies at once and closes the sheet; there is no separate step to confirm it.
  function choose(next: Value) {
    onChange(next);
    setOpen(false);
  }

  return (
    <>
      <FilterEntry
        text={text}
        active={value !== choices[0]?.value}
        accessibilityLabel={`${title}，当前${text}`}
        onPress={() => setOpen(true)}
      />
      <Sheet visible={open} title={title} onClose={() => setOpen(false)}>
        <FilterRow>
          {choices.map((choice) => (
            <Chip
              key={String(choice.value)}
              label={choice.label}
              selected={choice.value === value}
              onPress={() => choose(choice.value)}
            />
          ))}
        </FilterRow>
      </Sheet>
    </>
  );
}
