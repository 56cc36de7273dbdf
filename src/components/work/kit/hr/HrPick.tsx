import { useState } from 'react';

import { PickList } from '@/components/ui';
import { showOptionSearch, type LabeledOption } from '@/lib/work/kit/options';

import { HrPickBox } from './HrPickBox';

interface HrPickProps<Value extends string> {
  label: string;
  /** The empty text is a value like any other. */
  value: string;
  options: readonly LabeledOption<Value>[];
  onChange: (value: Value) => void;
}

const SEARCH_FROM = 6;

export function HrPick<Value extends string>({ label, value, options, onChange }: HrPickProps<Value>) {
  const [open, setOpen] = useState(false);
  const chosen = options.find((option) => option.value === value);
  return (
    <>
      <HrPickBox
        label={label}
        value={chosen?.label}
        placeholder="请选择"
        icon="chevron-down"
        onPress={() => setOpen(true)}
      />
      <PickList
        visible={open}
        title={label}
        options={options}
        value={chosen?.value}
        searchable={options.length > SEARCH_FROM || showOptionSearch(options, { title: label })}
        searchLabel="搜索选项"
        matches={(option, keyword) => option.label.toLowerCase().includes(keyword.toLowerCase())}
        onPick={(picked) => picked !== null && picked !== value && onChange(picked)}
        onClose={() => setOpen(false)}
      />
    </>
  );
}
