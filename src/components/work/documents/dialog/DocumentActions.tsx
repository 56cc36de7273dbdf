/*
 * Gathers an approver's, applicant's or finance clerk's possible actions around one written
 * opinion. The flags decide which groups of buttons appear, and the decisions and the payment all
 * send that same opinion, so they stay disabled until it has been written. Adding signers and
 * transferring are different: they only ask the parent to open a sheet, where the change gets its
 * own note. The shared action's busy state locks the buttons while something is being sent.
 */
import { View } from 'react-native';

import { Button } from '@/components/ui';
import { EvidenceFiles } from '@/components/work/finance/EvidenceFiles';
import { HrDisclosure, HrField } from '@/components/work/kit';
import { clearSent } from '@/lib/load/clearSent';
import { useKept } from '@/lib/load/useKept';
import { localInput } from '@/lib/work/core/workflow';
import {
  decideDocument,
  NO_NOTE,
  sendPayout,
  type Decision,
  type PayoutDraft,
} from '@/lib/work/documents/acts';
import { FINANCE_FILE_WEB_ONLY } from '@/lib/work/documents/labels';
import type { FinanceDocActionFlags } from '@/lib/work/documents/rules';

import { documentStyles } from '../documentStyles';
import { NoteImages } from './NoteImages';
import type { SectionProps } from './section';

/**
 * The parent dialog compares against these names to mount the matching sheet, so a new name needs
 * a branch there.
 */
export type FlowSheetName = 'add' | 'transfer';

interface DocumentActionsProps extends SectionProps {
  flags: FinanceDocActionFlags;
  onOpenSheet: (sheet: FlowSheetName) => void;
}

/** A text field for an opinion, and all the actions that it is sent with. */
export function DocumentActions({ document, action, flags, onOpenSheet }: DocumentActionsProps) {
  // One draft serves all the buttons: text typed for an approval is also what a rejection or a
  // payment would send. Images are offered only to reviewers but travel in the same draft.
  const [opinion, setOpinion] = useKept('opinion', NO_NOTE);
  // The receipt is missing from the initial draft and is held as a single file, while the file
  // picker works with lists. It is therefore wrapped as a list of one or none, and taking the
  // first entry of an emptied list gives undefined, which disables the payment button again.
  const [payout, setPayout] = useKept<PayoutDraft>('payout', () => ({
    paidAt: localInput(),
    bankReference: '',
  }));
  // Has to come after the hooks, since React needs them to run in the same order on each render.
  // The flow flag is not tested: on its own it does not bring up the section.
  if (!flags.review && !flags.withdraw && !flags.cost && !flags.pay) return null;

  const { busy, run } = action;
  // Trimming means that an opinion of spaces alone still blocks. The payment button adds two
  // conditions to this one, a bank reference and a receipt.
  const blocked = busy || !opinion.note.trim();
  // Builds the props that a decision button spreads, so that all of them share the same block and
  // the same way of sending.
  const decides = (decision: Decision) => ({
    disabled: blocked,
    // Both callbacks close over the opinion of the render in which the button was pressed, so
    // clearSent is given the very draft that was sent, even if the field has been edited since.
    onPress: () =>
      run(
        () => decideDocument(document.id, decision, opinion),
        () => setOpinion(clearSent(opinion, NO_NOTE)),
      ),
  });
  // Checks only for a running action, not for a written opinion, since these buttons send nothing
  // themselves.
  const opens = (sheet: FlowSheetName) => ({ disabled: busy, onPress: () => onOpenSheet(sheet) });

  return (
    <>
      <HrField
        multiline
        label={flags.pay ? '办理意见 / 付款说明' : '办理意见'}
        placeholder={flags.flow ? '必填：同意 / 驳回写意见；退回补材料请写明缺什么' : '必填，写好后才能操作'}
        value={opinion.note}
        onChange={(note) => setOpinion({ ...opinion, note })}
      />
      {flags.review && (
        <>
          <NoteImages
            hint={`意见附件（选填，App 可附图片；${FINANCE_FILE_WEB_ONLY}）`}
            value={opinion.images}
            disabled={busy}
            onChange={(images) => setOpinion({ ...opinion, images })}
          />
          <View style={documentStyles.buttons}>
            <Button variant="outline" title="驳回" {...decides('reject')} style={documentStyles.fill} />
            <Button title="通过当前节点" {...decides('approve')} style={documentStyles.fill} />
          </View>
        </>
      )}
      {flags.flow && (
        <View style={documentStyles.buttons}>
          <Button variant="outline" title="退回补材料" {...decides('return')} style={documentStyles.grow} />
          <Button variant="ghost" title="加签" {...opens('add')} style={documentStyles.grow} />
          <Button variant="ghost" title="转审" {...opens('transfer')} style={documentStyles.grow} />
        </View>
      )}
      {flags.withdraw && <Button variant="outline" title="撤回本人申请" {...decides('withdraw')} />}
      {flags.cost &&
        (document.costConfirmed ? (
          <Button variant="outline" title="撤销成本确认并留痕" {...decides('cost-revoke')} />
        ) : (
          <Button title="财务确认成本入报表" {...decides('cost-confirm')} />
        ))}
      {flags.pay && (
        <HrDisclosure title="登记实际付款" subtitle="已在银行完成付款后登记">
          <HrField
            label="付款时间 YYYY-MM-DD HH:mm"
            value={payout.paidAt}
            onChange={(paidAt) => setPayout({ ...payout, paidAt })}
          />
          <HrField
            label="银行流水号"
            placeholder="必填"
            value={payout.bankReference}
            onChange={(bankReference) => setPayout({ ...payout, bankReference })}
          />
          <EvidenceFiles
            required
            max={1}
            value={payout.receipt ? [payout.receipt] : []}
            disabled={busy}
            onChange={([receipt]) => setPayout({ ...payout, receipt })}
          />
          <Button
            title="凭证核对后登记付款"
            disabled={blocked || !payout.bankReference.trim() || !payout.receipt}
            onPress={() =>
              run(
                () => sendPayout(document.id, opinion.note, payout),
                () => setOpinion(clearSent(opinion, NO_NOTE)),
              )
            }
          />
        </HrDisclosure>
      )}
    </>
  );
}
