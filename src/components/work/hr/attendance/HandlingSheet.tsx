/*
 * Records how an attendance record was handled, under the action chosen by the caller. The draft
 * starts from the record, is edited here, and is turned into the request by handlingBody together
 * with the action. The sheet closes through the callback given to the save.
 */
import { Text, View } from 'react-native';

import { Button, Sheet } from '@/components/ui';
import { blockStyles, HrField, RangeField, useWorkflowAction } from '@/components/work/kit';
import { useEdits } from '@/lib/load/useEdits';
import { attendanceApi } from '@/lib/work/hr/attendance/api';
import {
  ATTENDANCE_ACTION_TEXT,
  handlingBody,
  handlingDraft,
  type AttendanceAction,
} from '@/lib/work/hr/attendance/rules';
import type { AttendanceRecord } from '@/lib/work/hr/attendance/types';

import { sheetStyles } from '../sheetStyles';

interface HandlingSheetProps {
  record: AttendanceRecord;
  action: AttendanceAction;
  onClose: () => void;
  onSaved: () => unknown;
}

/**
 * The note is required for every action: it is trimmed for the check, so a note of three spaces
 * keeps the save button disabled. The actual times can be edited only for 'observe', where an end
 * left open stands for a missing clock-in or clock-out.
 */
export function HandlingSheet({ record, action, onClose, onSaved }: HandlingSheetProps) {
  const [draft, change] = useEdits(handlingDraft(record));
  const saving = useWorkflowAction(Object.values(draft), onSaved);

  // The body is built when the save runs, so it takes the draft as it is at that moment.
  const save = () => saving.run(() => attendanceApi.handle(record.id, handlingBody(action, draft)), onClose);

  return (
    <Sheet
      visible
      placement="center"
      title={ATTENDANCE_ACTION_TEXT[action]}
      footer={
        <Button title="保存处理结果" disabled={!draft.note.trim()} loading={saving.busy} onPress={save} />
      }
      sending={saving.sending}
      onClose={onClose}
    >
      <View style={sheetStyles.stack}>
        {action === 'observe' && (
          <>
            <RangeField
              time
              openEnded
              variant="box"
              label="实际上下班"
              placeholder="缺卡的一端设为「不限」"
              start={draft.actualStart}
              end={draft.actualEnd}
              onChange={(actualStart, actualEnd) => change({ actualStart, actualEnd })}
            />
            <Text style={blockStyles.muted}>缺卡请留空，并在说明中填写核验依据。更正后需重新复核。</Text>
          </>
        )}
        <HrField
          multiline
          label="核验依据 / 处理意见"
          placeholder="必填，写好后才能操作"
          value={draft.note}
          onChange={(note) => change({ note })}
        />
        {saving.feedback}
      </View>
    </Sheet>
  );
}
