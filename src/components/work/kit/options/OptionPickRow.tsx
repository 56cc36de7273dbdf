import { useState } from 'react';

import { optionLabel, type LabeledOption, type OptionKey, type OptionKind } from '@/lib/work/kit/options';

import { PickRow } from '../frame/PickRow';
import { MemberOptionSheet } from './MemberOptionSheet';

interface OptionPickRowProps<Value extends OptionKey> {
  label: string;
  /** The title of the sheet, if it differs from the label. */
  title?: string;
  value: Value | null | undefined;
  options: readonly LabeledOption<Value>[];
  onChange: (value: Value) => void;
  required?: boolean;
  placeholder?: string;
  card?: boolean;
  emptyText?: string;
  kind?: OptionKind;
}

/** A form row that names its choice and opens a sheet for another. */
export function OptionPickRow<Value extends OptionKey>(props: OptionPickRowProps<Value>) {
  const { title, value, options, onChange, emptyText, kind, ...row } = props;
  const [open, setOpen] = useState(false);
  return (
    <>
      <PickRow {...row} value={optionLabel(options, value)} onPress={() => setOpen(true)} />
      <MemberOptionSheet
        visible={open}
        title={title ?? row.label}
        options={options}
        value={value}
        emptyText={emptyText}
        kind={kind}
        onPick={(picked) => picked !== null && onChange(picked)}
        onClose={() => setOpen(false)}
      />
    </>
  );
}
