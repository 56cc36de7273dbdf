import { useState } from 'react';

import { optionLabel, type LabeledOption, type OptionKind } from '@/lib/work/kit/options';

import { PickerField } from '../form/PickerField';
import { MemberOptionSheet } from './MemberOptionSheet';

interface OneOptionFieldProps {
  label: string;
  placeholder: string;
  /** The title of the sheet, if it differs from the label. */
  title?: string;
  list: { options: readonly LabeledOption<number>[]; loading?: boolean; error?: string };
  value: number | null | undefined;
  /** Stands for a value that is not among the options. */
  unknownText?: string;
  /** Adds a row that picks none. */
  clearLabel?: string;
  emptyText?: string;
  kind?: OptionKind;
  required?: boolean;
  onChange: (id: number | null) => void;
}

/** A field of a form that names its choice and opens a sheet for another. */
export function OneOptionField(props: OneOptionFieldProps) {
  const { label, placeholder, title, required, list, unknownText = '已选择', onChange, ...sheet } = props;
  const [picking, setPicking] = useState(false);
  return (
    <>
      <PickerField
        label={label}
        placeholder={placeholder}
        required={required}
        value={sheet.value == null ? '' : (optionLabel(list.options, sheet.value) ?? unknownText)}
        onPress={() => setPicking(true)}
      />
      <MemberOptionSheet
        {...sheet}
        {...list}
        visible={picking}
        title={title ?? `选择${label}`}
        onPick={(id) => {
          onChange(id);
          setPicking(false);
        }}
        onClose={() => setPicking(false)}
      />
    </>
  );
}
