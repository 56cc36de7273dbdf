/*
 * Joins a form field that shows the current choice with the sheet where it is picked. The chosen
 * id belongs to the parent, and only the open state of the sheet is kept here.
 */
import { useState } from 'react';

import {
  MemberOptionSheet,
  optionLabel,
  PickerField,
  type LabeledOption,
  type OptionKind,
} from '@/components/work/kit';

interface OneOptionFieldProps {
  label: string;
  placeholder: string;
  title: string;
  list: { options: readonly LabeledOption<number>[]; loading: boolean; error: string };
  /**
   * Null is no choice and gives the field an empty text. An id missing from the options, as while
   * they load, shows `unknownText` instead, so it does not look unset.
   */
  value: number | null;
  /** Stands for a value that is not among the options. */
  unknownText?: string;
  /** Adds a row that picks none. */
  clearLabel?: string;
  kind?: OptionKind;
  required?: boolean;
  onChange: (id: number | null) => void;
}

export function OneOptionField(props: OneOptionFieldProps) {
  // What is left in `sheet`, such as `title`, `value`, `kind` and `clearLabel`, goes on to the
  // option sheet.
  const { label, placeholder, required, list, unknownText = '已选择', onChange, ...sheet } = props;
  const [picking, setPicking] = useState(false);
  return (
    <>
      <PickerField
        label={label}
        placeholder={placeholder}
        required={required}
        value={sheet.value === null ? '' : (optionLabel(list.options, sheet.value) ?? unknownText)}
        onPress={() => setPicking(true)}
      />
      <MemberOptionSheet
        {...sheet}
        {...list}
        visible={picking}
        onPick={(id) => {
          onChange(id);
          setPicking(false);
        }}
        onClose={() => setPicking(false)}
      />
    </>
  );
}
