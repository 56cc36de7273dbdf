import { useState } from 'react';

import {
  MemberOptionSheet,
  optionLabel,
  pickedCountText,
  PickerField,
  useMemberOptions,
} from '@/components/work/kit';
import type { NamedOption } from '@/lib/work/kit/options';

interface ManyOptionsFieldProps {
  label: string;
  placeholder: string;
  load: () => Promise<readonly NamedOption[]>;
  ids: readonly number[];
  onChange: (ids: number[]) => void;
  /** Stands before an id that is not among the options. */
  unknownPrefix?: string;
  emptyText?: string;
  /** The title of the sheet, if it differs from the label. */
  title?: string;
  /** What is counted. */
  unit?: string;
  /** Words the choice in place of the list of its names. */
  textOf?: (options: NamedOption[]) => string;
}

/** Picks any number out of a list that it loads. */
export function ManyOptionsField(props: ManyOptionsFieldProps) {
  const {
    label,
    placeholder,
    load,
    ids,
    onChange,
    unknownPrefix = '#',
    emptyText,
    title,
    unit,
    textOf,
  } = props;
  const list = useMemberOptions(true, load);
  const [picking, setPicking] = useState(false);
  const names = ids.map((id) => optionLabel(list.options, id) ?? `${unknownPrefix}${id}`);
  const text = textOf?.(list.options.map((option) => ({ id: option.value, name: option.label })));
  return (
    <>
      <PickerField
        label={label}
        placeholder={placeholder}
        value={list.loading && ids.length > 0 ? '…' : (text ?? names.join('、'))}
        count={pickedCountText(ids.length, unit)}
        onPress={() => setPicking(true)}
      />
      <MemberOptionSheet
        multiple
        {...list}
        visible={picking}
        title={title ?? `选择${label}`}
        values={ids}
        emptyText={emptyText}
        onConfirm={(picked) => {
          onChange(picked);
          setPicking(false);
        }}
        onClose={() => setPicking(false)}
      />
    </>
  );
}
