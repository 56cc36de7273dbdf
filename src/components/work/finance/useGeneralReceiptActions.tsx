/*
 * Works out which actions a receipt allows and returns them as a footer together with the sheets
 * they open. Rights and the receipt's own state decide between collecting, revoking and asking for
 * a refund. Revoking and refunding share one request, and a successful collection reloads the
 * receipt. The caller has to render both parts, as the footer's buttons only set the state that
 * the sheets read.
 */
import { StyleSheet, View } from 'react-native';

import { Button, Sheet, showAlert, spacing, TextField } from '@/components/ui';
import { Hint } from '@/components/work/kit';
import type { Question } from '@/lib/dialog/alerts';
import { useOpened } from '@/lib/dialog/useOpened';
import { useAction } from '@/lib/load/useAction';
import { useFinanceRight } from '@/lib/work/core/useFinanceRight';
import * as financeReportsApi from '@/lib/work/facades/financeReportsApi';
import {
  cancelKindOf,
  collectTargetOf,
  isWaiting,
  revokeQuestion,
  type CollectTarget,
} from '@/lib/work/finance/general/rules';
import type { GeneralReceipt } from '@/lib/work/finance/general/types';

import { FinanceCollectSheet } from './FinanceCollectSheet';

/** The footer of a receipt's detail, null when nothing can be done, and the sheets that it opens. */
export function useGeneralReceiptActions(receipt: GeneralReceipt | null, reload: () => Promise<unknown>) {
  const mayCollect = useFinanceRight('generalCreate');
  const mayCancel = useFinanceRight('generalCancel');
  const [collecting, setCollecting] = useOpened<CollectTarget | null>(null);
  // Null means closed and a string means open, so an emptied text field keeps the sheet on screen.
  const [reason, setReason] = useOpened<string | null>(null);
  const { busy, run } = useAction();
  // Comes after the last hook, so the hook order stays the same when the receipt goes from null to
  // loaded.
  if (!receipt) return { footer: null, sheets: null };

  const target = mayCollect && isWaiting(receipt) ? collectTargetOf(receipt) : null;
  const cancelKind = mayCancel ? cancelKindOf(receipt) : null;

  // Revoking passes a question and no reason. A refund passes the reason and no question, since
  // its sheet already is the deliberate step.
  const cancel = ({ why, confirm }: { why?: string; confirm?: Question }) =>
    run({
      confirm,
      request: () => financeReportsApi.cancelGeneralReceipt(receipt.id, why),
      // The answer decides on the notice, not the button that was pressed: once a refund is merely
      // requested, the receipt goes on showing as collected.
      onMade({ refundRequested }) {
        if (refundRequested) {
          void showAlert('已提交退款申请', '退款审批通过、钱退回之前，这一单仍显示已收款。');
        }
      },
      // Closes the refund sheet; after a revocation the reason is already null and nothing
      // changes.
      onDone: () => setReason(null),
      onError: '操作失败',
      reload,
    });

  // Both buttons may stand side by side, and a lone one fills the row. The refund button opens its
  // sheet with a prefilled reason built from the title, whereas revoking starts at once with its
  // question.
  const footer = (target || cancelKind) && (
    <View style={styles.buttons}>
      {cancelKind && (
        <Button
          title={cancelKind === 'refund' ? '申请退款' : '撤销'}
          variant="outline"
          loading={busy}
          style={styles.half}
          onPress={() =>
            cancelKind === 'refund'
              ? setReason(`取消通用收款「${receipt.title}」`)
              : cancel({ confirm: revokeQuestion(receipt) })
          }
        />
      )}
      {target && (
        <Button title="收款" disabled={busy} style={styles.half} onPress={() => setCollecting(target)} />
      )}
    </View>
  );

  const sheets = (
    <>
      <FinanceCollectSheet
        target={collecting}
        onClose={() => setCollecting(null)}
        onPaid={() => {
          // The sheet closes before the reload, which is not awaited, so a slow reload does not
          // hold it open.
          setCollecting(null);
          void reload();
        }}
      />
      {reason !== null && (
        <Sheet
          visible
          placement="center"
          title="申请退款"
          sending={busy}
          onClose={() => setReason(null)}
          footer={
            <Button
              title="提交退款申请"
              fullWidth
              loading={busy}
              disabled={!reason.trim()}
              onPress={() => cancel({ why: reason.trim() })}
            />
          }
        >
          <View style={styles.form}>
            <Hint lines={0}>提交后进入退款审批，审批通过、钱退回后这一单才会变成已退款。</Hint>
            <TextField
              label="退款原因"
              multiline
              maxLength={255}
              placeholder="请填写退款原因"
              value={reason}
              onChangeText={setReason}
            />
          </View>
        </Sheet>
      )}
    </>
  );

  return { footer, sheets };
}

const styles = StyleSheet.create({
  buttons: { flexDirection: 'row', gap: spacing.sm },
  half: { flex: 1 },
  form: { gap: spacing.md },
});
