/*
 * Shows several chosen values in one row, as joined labels with a count, and opens a list to
 * change them. The values belong to the parent; only whether the list is open is kept here. A
 * confirmed pick is matched against the options before it goes to onChange.
 */
import { useState } from 'react';

import { PickList } from '@/components/ui';
import {
  optionLabel,
  pickedCountText,
  PickRow,
  showOptionSearch,
  type LabeledOption,
  type OptionKind,
} from '@/components/work/kit';
import { joined } from '@/lib/format/text';
import type { OptionKey } from '@/lib/work/kit/options';

interface MultiPickRowProps<Value extends OptionKey> {
  label: string;
  required?: boolean;
  options: readonly LabeledOption<Value>[];
  values: readonly Value[];
  /** In the order of the options, and without values that are no longer among them. */
  onChange: (values: Value[]) => void;
  kind?: OptionKind;
  placeholder?: string;
  emptyText?: string;
  /** The word that counts them. */
  unit?: string;
  /** The sheet has a search box however short its list. */
  always?: boolean;
}

export function MultiPickRow<Value extends OptionKey>(props: MultiPickRowProps<Value>) {
  // What stays in row goes to PickRow as it is. The label is part of it and also serves as the
  // title of the list.
  const { options, values, onChange, kind, emptyText, unit = '项', always, ...row } = props;
  const [open, setOpen] = useState(false);
  // Confirming filters the options by the pick, not the pick by the options. With options a, b, c
  // and a pick of c, x, a, the parent gets a, c.
  return (
    <>
      <PickRow
        {...row}
        value={joined(
          values.map((value) => optionLabel(options, value)),
          '、',
        )}
        count={pickedCountText(values.length, unit)}
        onPress={() => setOpen(true)}
      />
      <PickList
        multiple
        visible={open}
        title={row.label}
        options={options}
        values={values}
        searchable={showOptionSearch(options, { kind, title: row.label, always })}
        emptyText={emptyText}
        confirmText={(count) => (count > 0 ? `确定（已选 ${count} ${unit}）` : '确定')}
        onConfirm={(picked) =>
          onChange(options.map(({ value }) => value).filter((value) => picked.includes(value)))
        }
        onClose={() => setOpen(false)}
      />
    </>
  );
}
