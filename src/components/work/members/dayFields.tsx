/*
 * Form fields that show a chosen day or range and open a sheet to change it. Each field owns only
 * the flag that says whether its sheet is open; the value belongs to the parent and comes back
 * through props after onChange. The sheet calls onChange before onClose, so the parent has been
 * told the new value by the time the flag drops.
 */
import { useState } from 'react';

import { PickerField } from '@/components/work/kit';
import { rangeText } from '@/lib/work/members/filters';

import { MemberDateRangeSheet, MemberDateSheet } from './dateSheets';

interface DayFieldProps {
  label: string;
  placeholder?: string;
  value: string;
  min?: string;
  onChange: (day: string) => void;
}

export function DayField({ label, placeholder = `请选择${label}`, value, min, onChange }: DayFieldProps) {
  const [picking, setPicking] = useState(false);
  return (
    <>
      <PickerField
        required
        label={label}
        placeholder={placeholder}
        value={value}
        onPress={() => setPicking(true)}
      />
      <MemberDateSheet
        visible={picking}
        title={`选择${label}`}
        value={value}
        min={min}
        onConfirm={onChange}
        onClose={() => setPicking(false)}
      />
    </>
  );
}

interface DaysFieldProps {
  label: string;
  placeholder?: string;
  start: string;
  end: string;
  onChange: (start: string, end: string) => void;
}

/**
 * Unlike the single-day field, which shows its value as it is and is marked required, this one
 * turns both ends into one text with rangeText.
 */
export function DaysField({ label, placeholder = '请选择时间范围', start, end, onChange }: DaysFieldProps) {
  const [picking, setPicking] = useState(false);
  return (
    <>
      <PickerField
        label={label}
        placeholder={placeholder}
        value={rangeText(start, end)}
        onPress={() => setPicking(true)}
      />
      <MemberDateRangeSheet
        visible={picking}
        title={`选择${label}`}
        start={start}
        end={end}
        onConfirm={onChange}
        onClose={() => setPicking(false)}
      />
    </>
  );
}
