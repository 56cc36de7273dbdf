/*
 * Collects a venue, two receivers and a note, and submits them as the cost summary of the given
 * month. The chosen venue drives the options query, whose approvers fill both receiver lists.
 * Submitting goes through the caller's action, which gets `onClose` as its follow-up.
 */
import { useState } from 'react';
import { View } from 'react-native';

import { Button, Sheet } from '@/components/ui';
import { HrFeedback, HrField, HrPick, QueryState, type WorkflowAction } from '@/components/work/kit';
import {
  handoffBody,
  isHandoffFilled,
  NO_HANDOFF,
  type HandoffForm,
} from '@/lib/work/documents/handoffs/rules';
import * as documentsApi from '@/lib/work/facades/documentsApi';
import { idOptions } from '@/lib/work/kit/options';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';
import { useWorkStore } from '@/lib/workSession/workStore';

import { documentStyles } from './documentStyles';

interface HandoffSheetProps {
  visible: boolean;
  month: string;
  action: WorkflowAction;
  onClose: () => void;
}

/** Keeps its form while it is closed. */
export function HandoffSheet({ visible, month, action, onClose }: HandoffSheetProps) {
  const staffId = useWorkStore((s) => s.access?.staffId);
  const [form, setForm] = useState(NO_HANDOFF);
  // Merges into the form of the current render, so two calls in one handler would lose the first
  // change. Fields that change together go into one call.
  const edit = (changes: Partial<HandoffForm>) => setForm({ ...form, ...changes });
  // An empty venue becomes 0 and then null, while '8' becomes 8, so the options are read again for
  // each venue chosen.
  const options = useWorkQuery(documentsApi.financeDocOptions, [Number(form.stadiumId) || null], {
    enabled: visible,
    cached: true,
  });
  const { stadiums = [], approvers = [] } = options.data ?? {};
  // Leaves out the user and whoever holds the other role. With approvers 3, 5 and 9, user 3 and
  // '5' taken, only 9 remains. An empty `takenId` becomes 0, which matches no ordinary id.
  const receiversBut = (takenId: string) =>
    idOptions(approvers.filter(({ id }) => id !== staffId && id !== Number(takenId)));

  // An options error blocks submitting even when the form is filled.
  const footer = (
    <Button
      fullWidth
      title="提交当前版本"
      loading={action.busy}
      disabled={!isHandoffFilled(form) || !!options.error}
      onPress={() => action.run(() => documentsApi.submitCostHandoff(handoffBody(form, month)), onClose)}
    />
  );

  // Choosing a venue clears both receivers in the same edit, because they were picked from the
  // previous venue's approvers.
  return (
    <Sheet
      visible={visible}
      placement="center"
      title="提交成本汇总"
      footer={footer}
      sending={action.busy}
      onClose={onClose}
    >
      <View style={documentStyles.stack}>
        <QueryState query={options} />
        <HrPick
          label="门店"
          value={form.stadiumId}
          options={idOptions(stadiums)}
          onChange={(stadiumId) => edit({ stadiumId, regionalId: '', financeId: '' })}
        />
        <HrPick
          label="区域确认人（店长或管理员）"
          value={form.regionalId}
          options={receiversBut(form.financeId)}
          onChange={(regionalId) => edit({ regionalId })}
        />
        <HrPick
          label="财务接收人（财务或管理员）"
          value={form.financeId}
          options={receiversBut(form.regionalId)}
          onChange={(financeId) => edit({ financeId })}
        />
        <HrField
          multiline
          label="提交依据"
          placeholder="必填"
          value={form.note}
          onChange={(note) => edit({ note })}
        />
        <HrFeedback error={action.error} />
      </View>
    </Sheet>
  );
}
