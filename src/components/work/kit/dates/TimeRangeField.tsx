import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { minToHHMM, timeSpanText } from '@/lib/format/time';
import { autoEnd } from '@/lib/work/kit/timeRange';

import { PickRow } from '../frame/PickRow';
import { TimeRangeSheet } from './TimeRangeSheet';

interface TimeRangeFieldProps {
  label?: string;
  required?: boolean;
  /** Also the title of the sheet. */
  placeholder?: string;
  startMin?: number | null;
  endMin?: number | null;
  /** The minutes by which the end follows the first start. Later it keeps its distance. */
  duration?: number;
  disabled?: boolean;
  /** A row inside a form's card, without a card of its own. */
  bare?: boolean;
  onChange: (startMin: number, endMin: number) => void;
}

const USUAL_START = 8 * 60;

export function TimeRangeField(props: TimeRangeFieldProps) {
  const { label, required, placeholder = '选择时间段', startMin, endMin, disabled, bare } = props;
  const [open, setOpen] = useState(false);
  const isSet = startMin != null && endMin != null;
  const start = startMin ?? USUAL_START;
  const duration = isSet && endMin > startMin ? endMin - startMin : props.duration;

  return (
    <View style={disabled && styles.disabled}>
      <PickRow
        label={label}
        required={required}
        card={!bare}
        disabled={disabled}
        placeholder={placeholder}
        value={isSet ? timeSpanText(startMin, endMin) : ''}
        accessibilityLabel={
          isSet ? `${placeholder}，当前${minToHHMM(startMin)}到${minToHHMM(endMin)}` : placeholder
        }
        onPress={() => setOpen(true)}
      />
      <TimeRangeSheet
        visible={open}
        title={placeholder}
        startMin={start}
        endMin={endMin ?? autoEnd(start, duration)}
        duration={duration}
        onConfirm={props.onChange}
        onClose={() => setOpen(false)}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  disabled: { opacity: 0.35 },
});
