import { Text, View } from 'react-native';

import { Button, Sheet } from '@/components/ui';
import { chinaDay } from '@/lib/format/time';
import { serverNow } from '@/lib/http/serverClock';
import { hrDateDraft, hrDateValue } from '@/lib/work/kit/hrDate';
import { usePending } from '@/lib/work/kit/usePending';

import { dateStyles } from '../dates/dateStyles';
import { DayCalendar } from '../dates/DayCalendar';
import { HrInput } from './HrInput';
import { HrPickBox } from './HrPickBox';
import { blockStyles } from './blockStyles';

interface HrDateFieldProps {
  label: string;
  /** "YYYY-MM-DD", with `time` "YYYY-MM-DD HH:mm" in Beijing time; or empty. */
  value: string;
  onChange: (value: string) => void;
  time?: boolean;
}

const TIME_PARTS = [
  ['hour', '小时（0–23）'],
  ['minute', '分钟（0–59）'],
] as const;

export function HrDateField({ label, value, onChange, time = false }: HrDateFieldProps) {
  const pending = usePending(hrDateDraft('', ''));
  const draft = pending.choice;
  const confirmed = hrDateValue(draft, time);

  function report(next: string) {
    onChange(next);
    pending.close();
  }

  const footer = (
    <View style={dateStyles.buttons}>
      <Button
        fullWidth
        title="确认日期"
        disabled={!confirmed}
        onPress={() => confirmed && report(confirmed)}
      />
      <Button fullWidth title="清空" variant="ghost" onPress={() => report('')} />
    </View>
  );

  return (
    <>
      <HrPickBox
        label={label}
        value={value}
        placeholder="请选择日期"
        icon="calendar-outline"
        onPress={() => pending.open(hrDateDraft(value, chinaDay(serverNow())))}
      />
      <Sheet
        visible={pending.visible}
        title={label}
        maxHeightRatio={0.92}
        footer={footer}
        onClose={pending.close}
      >
        <View style={dateStyles.body}>
          <DayCalendar
            firstWeekday={1}
            monthText={({ year, month }) => `${year} 年 ${month} 月`}
            selected={draft.day}
            onPick={(day) => pending.setChoice({ ...draft, day })}
          />
          <Text style={blockStyles.muted}>{`已选 ${draft.day}${time ? ' · 北京时间' : ''}`}</Text>
          {time && (
            <View style={dateStyles.toolbar}>
              {TIME_PARTS.map(([part, name]) => (
                <View key={part} style={dateStyles.fill}>
                  <HrInput
                    label={name}
                    keyboardType="number-pad"
                    value={draft[part]}
                    onChange={(typed) => pending.setChoice({ ...draft, [part]: typed })}
                  />
                </View>
              ))}
            </View>
          )}
        </View>
      </Sheet>
    </>
  );
}
