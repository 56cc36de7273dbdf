/*
 * Lays out the read-only side of a document, from its basic data through the approval chain to
 * cost allocation, attachments and payment. Labels, rows and status texts come from the document
 * helpers; the code here decides just which panels appear. Files are not opened in place: the
 * buttons and chips pass a reference and a name to the dialog's opener, which does the loading and
 * displays the result elsewhere.
 */
import { Text, View } from 'react-native';

import { Button } from '@/components/ui';
import { StepProgress } from '@/components/work/approvals/StepProgress';
import { blockStyles, HrPanel, humanDateTime, KV } from '@/components/work/kit';
import { financeFileRef } from '@/lib/work/documents/files';
import { financeKindLabel, financeStatusBadge } from '@/lib/work/documents/labels';
import { financeDocumentRows } from '@/lib/work/documents/rows';
import {
  financeAllocationLine,
  financeAssigneeLine,
  financeCcLine,
  financeStepExtra,
  financeStepState,
} from '@/lib/work/documents/texts';

import { documentStyles } from '../documentStyles';
import { StateBadge } from '../StateBadge';
import { FileChips } from './FileChips';
import type { SectionProps } from './section';

/** What was applied for, who approves it, and what became of its cost and payment. */
export function DocumentFacts({ document, opener }: Omit<SectionProps, 'action'>) {
  // Three kinds of file reference start from this document. An attachment is named by its own
  // index as text, so index 2 becomes "2"; the payment receipt by the fixed word "receipt"; and
  // files of an approval step by a reference built from the step's position.
  const { id, kind, status, allocations, costConfirmed, attachments, payout } = document;
  // Sections without data vanish completely: no allocations means no cost panel, and no payout
  // means no payment panel. The confirmation flag changes the wording of the cost heading, not the
  // lines below it.
  return (
    <>
      <HrPanel
        title={financeKindLabel(kind)}
        subtitle={`单据编号 ${id}`}
        action={<StateBadge {...financeStatusBadge(status)} />}
      >
        <View>
          {financeDocumentRows(document, (instant) => humanDateTime(instant, true)).map(
            ({ label, value }) => (
              <KV key={label} k={label} v={value} />
            ),
          )}
        </View>
      </HrPanel>
      <Chain document={document} opener={opener} />
      {allocations.length > 0 && (
        <HrPanel title={`费用归属月份（${costConfirmed ? '已确认入报表' : '待财务确认'}）`}>
          {allocations.map((allocation, index) => (
            <Text key={index} style={blockStyles.body}>
              {financeAllocationLine(allocation)}
            </Text>
          ))}
        </HrPanel>
      )}
      {attachments.map(({ index, name }) => (
        <Button
          key={index}
          variant="outline"
          title={`查看 ${name}`}
          disabled={opener.disabled}
          onPress={() => opener.onOpen(String(index), name)}
        />
      ))}
      {payout && (
        <HrPanel title="已登记实际付款">
          <Text style={blockStyles.body}>
            {`${humanDateTime(payout.paidAt)} · 银行流水 ${payout.bankReference}`}
          </Text>
          <Button
            variant="outline"
            title="查看付款凭证"
            onPress={() => opener.onOpen('receipt', '付款凭证')}
          />
        </HrPanel>
      )}
    </>
  );
}

/**
 * Draws the approval steps with their state, assignees, note and files. The step's index goes into
 * its file references, so the steps must be passed on in the document's own order; sorting or
 * filtering them first would make the chips point at files of another step.
 */
function Chain({ document, opener }: Omit<SectionProps, 'action'>) {
  // Turned into a boolean before it guards the block, because React Native does not accept a bare
  // string outside a Text, and an empty one would otherwise be rendered.
  const copied = financeCcLine(document);
  return (
    <HrPanel title={`审批流程 · ${financeStatusBadge(document.status).text}`}>
      <StepProgress steps={document.steps} badge={(step) => financeStepState(document, step)}>
        {(step, index) => (
          <>
            {!!financeStepExtra(step) && <Text style={blockStyles.muted}>{financeStepExtra(step)}</Text>}
            <Text style={blockStyles.muted}>{financeAssigneeLine(document, step)}</Text>
            {!!step.note && <Text style={blockStyles.body}>{step.note}</Text>}
            <FileChips files={step.files} refOf={(file) => financeFileRef('s', index, file)} {...opener} />
          </>
        )}
      </StepProgress>
      {!!copied && (
        <View style={blockStyles.inset}>
          <Text style={documentStyles.name}>抄送人</Text>
          <Text style={blockStyles.muted}>{copied}</Text>
        </View>
      )}
    </HrPanel>
  );
}
