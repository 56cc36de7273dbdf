/*
 * Lets an approver approve, reject, transfer or extend an HR flow from one block. `mode` picks
 * between the decision buttons and the form for another person, and both work on the same `form`.
 * Each action goes through `submit`, which checks it, sends it and, after a success, resets the
 * note and the mode. `useWorkflowAction` supplies the busy flag, the error and the call to
 * `reload`.
 */
import { StyleSheet, Text, View } from 'react-native';

import { Button, spacing } from '@/components/ui';
import { blockStyles, HrFeedback, HrField, HrPick, useWorkflowAction } from '@/components/work/kit';
import { serverNow } from '@/lib/http/serverClock';
import { clearSent } from '@/lib/load/clearSent';
import { useKept } from '@/lib/load/useKept';
import { hrApprovalApi } from '@/lib/work/approvals/hrApprovalApi';
import type { HrFlowKind } from '@/lib/work/approvals/hrApprovalFlow';
import {
  approvalActionError,
  hrActionBody,
  newStepRow,
  type HrAction,
  type HrActionForm,
} from '@/lib/work/approvals/hrFlow';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';

interface HrApprovalActionsProps {
  kind: HrFlowKind;
  id: number;
  /** Off where the page has approve and reject buttons of its own. */
  decision?: boolean;
  /** Called after every successful action. The buttons stay busy until it has ended. */
  reload: () => unknown;
  /** Called after a success. */
  onDone?: () => void;
}

/**
 * 'transfer' and 'insert' are also action names: the confirm button passes `mode` straight to
 * `submit`. Renaming one here means renaming the action too.
 */
type Mode = 'decide' | 'transfer' | 'insert';

/**
 * The three modes share a single `note`, and only its label changes. Text typed as an opinion is
 * therefore still there after switching to a transfer, now as its reason.
 */
const NOTE_LABEL = { decide: '审批意见', transfer: '转审原因', insert: '加审原因' };

const POSITIONS = [
  { value: 'before', label: '在我之前（他先审，通过后再到我）' },
  { value: 'after', label: '在我之后（我通过后再给他审）' },
] as const;

/**
 * A function and not a constant, because the new step row depends on the server's time at the
 * moment it is made.
 */
const newForm = (): HrActionForm => ({ ...newStepRow('加审', serverNow()), note: '', position: 'before' });

/** Decides the viewer's step of an HR flow, hands it over, or adds an approver beside it. */
export function HrApprovalActions({ kind, id, decision = true, reload, onDone }: HrApprovalActionsProps) {
  // Mode and form are kept under keys made of the kind and id, so two flows do not share a draft.
  // The suffix keeps the two values apart: for id 12 the form's key ends in `12` and the mode's in
  // `12 mode`.
  const [mode, setMode] = useKept<Mode>(`${kind} ${id} mode`, 'decide');
  const [form, setForm] = useKept(`${kind} ${id}`, newForm);
  // The candidates are not requested while the viewer just approves or rejects. Until they arrive
  // `people.data` is undefined and the picker is empty; the notice that nobody can be chosen needs
  // a loaded list of length 0 and no error, so it does not show during loading.
  const people = useWorkQuery(hrApprovalApi.approvers, [kind, id], {
    enabled: mode !== 'decide',
    cached: true,
  });
  const { busy, error, setError, run } = useWorkflowAction([mode, form], reload, {
    fallback: '操作没有成功，请重试',
  });

  const edit = (changes: Partial<HrActionForm>) => setForm((held) => ({ ...held, ...changes }));

  // A fault found in the form is shown in the block through `setError`, and nothing is sent.
  // Otherwise the body is built from the action and the whole form, so `hrActionBody` has to pick
  // what that action needs.
  function submit(action: HrAction) {
    const fault = approvalActionError(action, form);
    if (fault) return setError(fault);
    return run(
      () => hrApprovalApi.act(kind, id, hrActionBody(action, form)),
      () => {
        // Clears the note that was sent, while `clearSent` is given no new value for the other
        // fields. This and the return to 'decide' come before `onDone`, which may take this
        // component off the screen.
        setForm(clearSent(form, { note: '' }));
        setMode('decide');
        onDone?.();
      },
    );
  }

  return (
    <View style={styles.block}>
      <HrField multiline label={NOTE_LABEL[mode]} value={form.note} onChange={(note) => edit({ note })} />
      {mode === 'decide' ? (
        <>
          <HrFeedback error={error} />
          {decision && (
            <View style={styles.buttons}>
              <Button
                variant="outline"
                title="驳回"
                disabled={busy}
                onPress={() => submit('reject')}
                style={styles.one}
              />
              <Button title="通过" disabled={busy} onPress={() => submit('approve')} style={styles.one} />
            </View>
          )}
          <View style={styles.buttons}>
            <Button
              size="sm"
              variant="ghost"
              title="转给别人审"
              disabled={busy}
              onPress={() => setMode('transfer')}
              style={styles.one}
            />
            <Button
              size="sm"
              variant="ghost"
              title="加一位审批人"
              disabled={busy}
              onPress={() => setMode('insert')}
              style={styles.one}
            />
          </View>
        </>
      ) : (
        <>
          <HrPick
            label={mode === 'transfer' ? '接手人' : '加审的人'}
            value={form.assigneeId}
            options={(people.data ?? []).map((person) => ({ value: String(person.id), label: person.name }))}
            onChange={(assigneeId) => edit({ assigneeId })}
          />
          {mode === 'insert' && (
            <>
              <HrPick
                label="加在哪里"
                value={form.position}
                options={POSITIONS}
                onChange={(position) => edit({ position })}
              />
              <HrField label="加审节点名称" value={form.title} onChange={(title) => edit({ title })} />
            </>
          )}
          <HrField
            label="审批截止日期 YYYY-MM-DD（18:00）"
            value={form.dueAt}
            onChange={(dueAt) => edit({ dueAt })}
          />
          {people.data?.length === 0 && !people.error && (
            <Text style={blockStyles.muted}>没有可选的人：申请人、当事人和审批链上已有的人不能再选。</Text>
          )}
          <HrFeedback error={error || people.error} />
          <View style={styles.buttons}>
            <Button
              variant="outline"
              title="返回"
              disabled={busy}
              onPress={() => setMode('decide')}
              style={styles.one}
            />
            <Button
              title={mode === 'transfer' ? '确认转审' : '确认加审'}
              loading={busy}
              onPress={() => submit(mode)}
              style={styles.two}
            />
          </View>
        </>
      )}
    </View>
  );
}

/**
 * `two` gives the confirm button twice the width of the back button: of 300 points left after the
 * gap, back gets 100 and confirm 200.
 */
const styles = StyleSheet.create({
  block: { gap: spacing.md },
  buttons: { flexDirection: 'row', gap: spacing.sm },
  one: { flex: 1 },
  two: { flex: 2 },
});
