/*
 * A row that shows the chosen staff member and opens a sheet to choose another. The choice belongs
 * to the parent, and only whether the sheet is open is kept here.
 */
import { useState } from 'react';

import { OptionSheet, PickRow } from '@/components/work/kit';
import { optionName } from '@/lib/work/kit/options';
import type { StaffOption } from '@/lib/work/trials/types';

interface StaffPickRowProps {
  label: string;
  placeholder: string;
  options: readonly StaffOption[];
  loading: boolean;
  value: number | null;
  /** The name of a `value` that is not among the options. */
  knownName?: string;
  /** Otherwise the placeholder is a choice too. */
  required?: boolean;
  onChange: (id: number | null) => void;
}

/**
 * The sheet works with arrays and the row with one id or null. An id of 7 goes in as [7] and a
 * null as []; coming back, an empty array gives null through the default in the destructuring.
 * Without required, the placeholder doubles as the sheet's entry for clearing the choice.
 */
export function StaffPickRow(props: StaffPickRowProps) {
  const { label, placeholder, options, loading, value, knownName, required, onChange } = props;
  const [open, setOpen] = useState(false);
  return (
    <>
      <PickRow
        label={label}
        required={required}
        placeholder={placeholder}
        value={optionName(options, value) || knownName}
        onPress={() => setOpen(true)}
      />
      <OptionSheet
        visible={open}
        title={`选择${label}`}
        clearLabel={required ? undefined : placeholder}
        options={options}
        loading={loading}
        value={value === null ? [] : [value]}
        onChange={([id = null]) => onChange(id)}
        onClose={() => setOpen(false)}
      />
    </>
  );
}
