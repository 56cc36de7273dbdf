import { useState } from 'react';

import { Button, RangeCalendar, Sheet } from '@/components/ui';
import type { DaySpan } from '@/lib/format/daySpan';

/** Shows a range of days, and opens a calendar on which another is picked and confirmed. */
export function RangeButton({ range, onApply }: { range: DaySpan; onApply(range: DaySpan): void }) {
  const [visible, setVisible] = useState(false);
  const [picked, setPicked] = useState(range);
  const isComplete = picked.start !== '' && picked.end !== '';

  function open() {
    setPicked(range);
    setVisible(true);
  }

  function apply() {
    setVisible(false);
    onApply({ ...picked });
  }

  return (
    <>
      <Button
        title={`${range.start.slice(5)} 至 ${range.end.slice(5)}`}
        icon="calendar-outline"
        variant="soft"
        size="sm"
        onPress={open}
      />
      <Sheet
        visible={visible}
        title="选择日期范围"
        onClose={() => setVisible(false)}
        footer={
          <Button
            fullWidth
            title={isComplete ? `查看 ${picked.start} 至 ${picked.end}` : '请选择起止日期'}
            disabled={!isComplete}
            onPress={apply}
          />
        }
      >
        <RangeCalendar {...picked} onChange={(start, end) => setPicked({ start, end })} />
      </Sheet>
    </>
  );
}
