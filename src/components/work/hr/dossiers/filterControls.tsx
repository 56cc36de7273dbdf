/*
 * Offers two ways to narrow a list of employees: a button that opens a sheet of pickers, and a row
 * of role badges with head counts. Neither keeps the filter itself. Both get the current choice as
 * props and report a new one through a callback, so the caller has to store it and pass it back
 * before the controls change. The only state here is whether the sheet is open.
 */
import { useState } from 'react';
import { Pressable, View } from 'react-native';

import { Button, ChipRow, pressedState, Sheet } from '@/components/ui';
import { FilterFooter } from '@/components/work/hr/FilterFooter';
import { HrBadge, hrOptions, HrPick, type NamedOption } from '@/components/work/kit';
import { formatNumber } from '@/lib/format/number';
import {
  activeFilterCount,
  DEFAULT_FILTERS,
  EMPLOYMENT_STATE_TEXT,
  roleCounts,
  type EmployeeFilters,
} from '@/lib/work/hr/dossiers/filters';
import type { HrEmployee } from '@/lib/work/hr/types';
import { filterCountText } from '@/lib/work/kit/options';
import { ROLE_LABEL } from '@/lib/workSession/workspaces';

import { sheetStyles } from '../sheetStyles';

interface EmployeeFilterProps {
  filters: EmployeeFilters;
  regions: readonly string[];
  stores: readonly NamedOption[];
  onChange: (filters: EmployeeFilters) => void;
}

/**
 * Builds the leading option of a picker. Its empty value is the same one that RoleBadges sends
 * when no role is chosen.
 */
const all = (label: string) => ({ value: '', label });

export function EmployeeFilter({ filters, regions, stores, onChange }: EmployeeFilterProps) {
  const [open, setOpen] = useState(false);
  const count = activeFilterCount(filters);
  // Ties a picker to one filter by its name. The other filters are copied, so picking store '7'
  // sends the current filters with only store replaced. The change goes out at once and does not
  // wait for the sheet to close.
  const field = (name: keyof EmployeeFilters) => ({
    value: filters[name],
    onChange: (value: string) => onChange({ ...filters, [name]: value }),
  });

  // Reset sends the defaults and leaves the sheet open. Done merely closes it, since each pick has
  // already been reported.
  const footer = <FilterFooter onReset={() => onChange(DEFAULT_FILTERS)} onDone={() => setOpen(false)} />;

  return (
    <>
      <Button
        title={filterCountText(count)}
        accessibilityLabel={count > 0 ? `筛选，已选 ${count} 项` : '筛选'}
        variant={count > 0 ? 'soft' : 'outline'}
        size="sm"
        onPress={() => setOpen(true)}
      />
      <Sheet visible={open} title="筛选员工" footer={footer} onClose={() => setOpen(false)}>
        <View style={sheetStyles.stack}>
          <HrPick label="在职状态" options={hrOptions(EMPLOYMENT_STATE_TEXT)} {...field('state')} />
          {regions.length > 1 && (
            <HrPick
              label="片区"
              options={[all('全部片区'), ...regions.map((name) => ({ value: name, label: name }))]}
              {...field('region')}
            />
          )}
          <HrPick
            label="归属门店"
            options={[all('全部门店'), ...stores.map(({ id, name }) => ({ value: String(id), label: name }))]}
            {...field('store')}
          />
          <HrPick label="岗位" options={[all('全部岗位'), ...hrOptions(ROLE_LABEL)]} {...field('role')} />
        </View>
      </Sheet>
    </>
  );
}

interface RoleBadgesProps {
  employees: readonly HrEmployee[];
  chosen: string;
  onChoose: (role: string) => void;
}

export function RoleBadges({ employees, chosen, onChoose }: RoleBadgesProps) {
  const roles = roleCounts(employees);
  // A single role leaves nothing to choose between, so the row is hidden. A chosen role keeps it
  // visible even then, because otherwise the choice could not be undone from here.
  if (roles.length < 2 && !chosen) return null;
  const total = formatNumber(employees.length);
  return (
    <ChipRow>
      <Pressable
        role="button"
        aria-label={`全部岗位，${total} 人`}
        {...pressedState(!chosen)}
        onPress={() => onChoose('')}
      >
        <HrBadge tone={chosen ? 'neutral' : 'blue'}>{`全部 ${total}`}</HrBadge>
      </Pressable>
      {roles.map(({ role, label, known, count }) => {
        // A role that is not known still shows its count, but its badge is disabled and can't
        // appear selected. Pressing the selected badge sends '' and so lifts the filter.
        const selected = known && role === chosen;
        return (
          <Pressable
            key={role}
            role="button"
            aria-label={`只看${label}，${formatNumber(count)} 人`}
            {...pressedState(selected)}
            disabled={!known}
            onPress={() => onChoose(selected ? '' : role)}
          >
            <HrBadge tone={selected ? 'blue' : 'neutral'}>{`${label} ${formatNumber(count)}`}</HrBadge>
          </Pressable>
        );
      })}
    </ChipRow>
  );
}
