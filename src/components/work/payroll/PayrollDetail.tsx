/*
 * Loads one salary record and switches the sheet between its audit view and the sources of one
 * value. The draft and the chosen source are held here, above PayrollAudit, so typed text survives
 * a look at the sources. Steps run through `action`, which supplies the busy state and the message
 * for the footer.
 */
import { useRef, useState, type ReactNode } from 'react';
import { Text, View, type ScrollViewInstance } from 'react-native';

import { Button, Sheet } from '@/components/ui';
import { blockStyles, HrFeedback, useWorkflowAction } from '@/components/work/kit';
import { clearSent } from '@/lib/load/clearSent';
import type { MaybeAccess } from '@/lib/work/core/permissions';
import { salaryAuditApi } from '@/lib/work/payroll/api';
import { NOTHING_TYPED } from '@/lib/work/payroll/forms';
import type { SalaryParamDetail } from '@/lib/work/payroll/types';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

import { MessageLine } from './MessageLine';
import { PayrollAudit } from './PayrollAudit';
import { payrollStyles } from './payrollStyles';
import { SalarySources } from './SalarySources';

interface PayrollDetailProps {
  id: number;
  access: MaybeAccess;
  onSaved(): void;
  onClose(): void;
}

/** One record in full, or the sources of one of its values. It is open for as long as it is mounted. */
export function PayrollDetail({ id, access, onSaved, onClose }: PayrollDetailProps) {
  const query = useWorkQuery(salaryAuditApi.detail, [id], { cached: true });
  const [draft, setDraft] = useState(NOTHING_TYPED);
  // The record is reloaded first, and `onSaved` is called only once that promise has fulfilled.
  const action = useWorkflowAction([draft], () => query.reload().then(onSaved), { fallback: '操作失败' });
  const [source, setSource] = useState<SalaryParamDetail | null>(null);
  const body = useRef<ScrollViewInstance>(null);
  const error = action.error || query.error;
  const record = query.data;

  // Both views share one scroll body, which could otherwise keep the offset from far down the
  // record.
  function showSources(param: SalaryParamDetail) {
    setSource(param);
    body.current?.scrollTo({ y: 0, animated: false });
  }

  const sourceHead = source && (
    <View style={blockStyles.row}>
      <Text style={[blockStyles.title, payrollStyles.column]}>{source.paramName}</Text>
      <Button title="‹ 返回工资明细" variant="ghost" size="sm" onPress={() => setSource(null)} />
    </View>
  );

  // Shows one outcome at most: an action's error comes before the query's, and either before a
  // message.
  let outcome: ReactNode;
  if (error) outcome = <HrFeedback error={error} />;
  else if (action.message) outcome = <MessageLine text={action.message} />;

  // The record stays loaded behind the sources, so going back needs no new read. The outcome is
  // left out there, since it belongs to the record. A step that names no sent fields clears
  // nothing from the draft.
  return (
    <Sheet
      visible
      placement="center"
      maxHeightRatio={0.92}
      title="工资明细与人事审核"
      bodyRef={body}
      header={sourceHead}
      footer={source ? undefined : outcome}
      sending={action.sending}
      onClose={onClose}
    >
      {query.loading && <Text style={blockStyles.muted}>加载明细…</Text>}
      {source && <SalarySources recordId={id} paramKey={source.key} />}
      {record && !source && (
        <PayrollAudit
          record={record}
          access={access}
          draft={draft}
          busy={action.busy}
          onChange={setDraft}
          onStep={(step, sent = {}) => action.run(step, () => setDraft(clearSent(draft, sent)))}
          onSources={showSources}
        />
      )}
    </Sheet>
  );
}
