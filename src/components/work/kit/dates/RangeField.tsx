import { useRef, useState } from 'react';
import { StyleSheet, View, type ScrollViewInstance } from 'react-native';

import { Button, ErrorLine, Sheet } from '@/components/ui';
import { NO_DAYS, type DaySpan } from '@/lib/format/daySpan';
import {
  periodConfirmText,
  periodDraft,
  periodText,
  periodValue,
  validatePeriod,
  type PeriodRules,
} from '@/lib/work/kit/period';
import { usePending } from '@/lib/work/kit/usePending';

import { PickRow } from '../frame/PickRow';
import { HrPickBox } from '../hr/HrPickBox';
import { DateButton } from './DateButton';
import { dateStyles } from './dateStyles';
import { PeriodPicker } from './PeriodPicker';

interface RangeFieldProps extends PeriodRules {
  label: string;
  /** "YYYY-MM-DD", with `time` "YYYY-MM-DD HH:mm"; empty for an open end. */
  start: string | null | undefined;
  end: string | null | undefined;
  onChange: (start: string, end: string) => void;
  defaultTime?: readonly [string, string];
  disabled?: boolean;
  placeholder?: string;
  maxDate?: string;
  variant?: 'row' | 'box' | 'entry';
}

const WORKING_HOURS = ['09:00', '18:00'] as const;

export function RangeField(props: RangeFieldProps) {
  const { label, onChange, time, openEnded, required, maxDate, defaultTime = WORKING_HOURS } = props;
  const value = { start: props.start ?? '', end: props.end ?? '' };
  const pending = usePending(periodDraft(NO_DAYS, defaultTime));
  const [error, setError] = useState('');
  const body = useRef<ScrollViewInstance>(null);

  function show() {
    setError('');
    pending.open(periodDraft(value, defaultTime, openEnded));
  }

  function report({ start, end }: DaySpan) {
    onChange(start, end);
    pending.close();
  }

  function confirm() {
    const fault = validatePeriod(pending.choice, { time, openEnded, required });
    if (fault) setError(fault);
    else report(periodValue(pending.choice, time));
  }

  const footer = (
    <View style={dateStyles.body}>
      <ErrorLine centered text={error} />
      <View style={dateStyles.toolbar}>
        {!required && (
          <Button title="清空" variant="outline" onPress={() => report(NO_DAYS)} style={styles.clear} />
        )}
        <Button title={periodConfirmText(pending.choice)} onPress={confirm} style={styles.confirm} />
      </View>
    </View>
  );

  return (
    <>
      <Trigger {...props} text={periodText(value)} onPress={show} />
      <Sheet
        visible={pending.visible}
        title={`选择${label}`}
        maxHeightRatio={0.92}
        footer={footer}
        bodyRef={body}
        onClose={pending.close}
      >
        <PeriodPicker
          draft={pending.choice}
          time={time}
          openEnded={openEnded}
          maxDate={maxDate}
          onClockShown={() => body.current?.scrollToEnd()}
          onChange={(draft) => {
            setError('');
            pending.setChoice(draft);
          }}
        />
      </Sheet>
    </>
  );
}

function Trigger(props: RangeFieldProps & { text: string; onPress: () => void }) {
  const { label, text, onPress, disabled, required, variant = 'row' } = props;
  const placeholder = props.placeholder ?? (props.time ? '请选择开始和结束时间' : '请选择开始和结束日期');
  const field = { label, disabled, onPress };

  if (variant === 'row') {
    // A row is too narrow for two times: each gets its own line.
    const value = props.time ? text.replace(' 至 ', ' 至\n') : text;
    return <PickRow {...field} value={value} placeholder={placeholder} required={required} />;
  }
  if (variant === 'box') {
    return <HrPickBox {...field} value={text} placeholder={placeholder} icon="calendar-outline" />;
  }
  return (
    <DateButton
      {...field}
      chevron
      text={text || placeholder}
      muted={!text}
      accessibilityLabel={`${label}：${text || placeholder}，点击修改`}
    />
  );
}

const styles = StyleSheet.create({
  // Two full dates need more than two thirds of a phone's width, so the buttons share only the spare room.
  clear: { flexGrow: 1 },
  confirm: { flexGrow: 2, flexShrink: 1 },
});
