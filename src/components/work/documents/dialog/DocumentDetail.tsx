/*
 * Shows one finance document in full and coordinates whatever can be done with it. A single
 * workflow action is shared by all sections and both flow sheets, so one running request disables
 * the others and its outcome appears in one footer. Files take a common path too: a pressed chip
 * calls the opener, which checks the file, fetches its address and puts it into state, whereupon
 * it is displayed between the facts and the actions and scrolled to. The sheets for adding signers
 * and transferring lie beside the main one and exist only while selected.
 */
import { useEffect, useRef, useState } from 'react';
import { View, type ScrollViewInstance, type ViewInstance } from 'react-native';

import { Sheet } from '@/components/ui';
import { EvidenceFiles } from '@/components/work/finance/EvidenceFiles';
import { useWorkflowAction } from '@/components/work/kit';
import { useOpened } from '@/lib/dialog/useOpened';
import { useLatest } from '@/lib/load/useLatest';
import { financeFileRefusal } from '@/lib/work/documents/files';
import { financeCanRemark } from '@/lib/work/documents/remarks';
import { financeDocActions, type FinanceDocRights } from '@/lib/work/documents/rules';
import type { FinanceDocument } from '@/lib/work/documents/types';
import * as documentsApi from '@/lib/work/facades/documentsApi';
import type { EvidenceFile } from '@/lib/work/finance/evidence';
import { useWorkStore } from '@/lib/workSession/workStore';

import { documentStyles } from '../documentStyles';
import { AddSignSheet } from './AddSignSheet';
import { DocumentActions, type FlowSheetName } from './DocumentActions';
import { DocumentFacts } from './DocumentFacts';
import { DocumentRemarks } from './DocumentRemarks';
import { DocumentTimeline } from './DocumentTimeline';
import { ReturnedBox } from './ReturnedBox';
import { TransferSheet } from './TransferSheet';

interface DocumentDetailProps {
  /**
   * The dialog keeps no copy of the document, so what it shows after an action depends on the
   * parent passing a fresh one.
   */
  document: FinanceDocument;
  rights: FinanceDocRights;
  onClose: () => void;
  /** Of the list, from which the dialog has its document. */
  reload: () => unknown;
}

/** What stays in sight above a file that was just opened. */
const ROOM_ABOVE = 160;

export function DocumentDetail({ document, rights, onClose, reload }: DocumentDetailProps) {
  // Undefined when the session has no access record; the rules and the remark section receive it
  // as such.
  const staffId = useWorkStore((s) => s.access?.staffId);
  // Derived anew on each render, so the buttons follow the document once it is reloaded.
  const flags = financeDocActions(document, rights, staffId);
  const body = useRef<ScrollViewInstance>(null);
  const [opened, setOpened] = useState<EvidenceFile | null>(null);
  const [sheet, setSheet] = useOpened<FlowSheetName | null>(null);
  const action = useWorkflowAction([document.id, sheet], reload);

  // The refusal is thrown rather than shown here, so it reaches the action just as a failed
  // request does. State is set only once the address has arrived, so a file opened earlier stays
  // on display if this one fails.
  async function read(ref: string, name: string) {
    const refusal = financeFileRefusal(ref, name);
    if (refusal) throw new Error(refusal);
    setOpened({ name, url: await documentsApi.documentFile(document.id, ref) });
  }

  // Given to every section that lists files. Being tied to the action's busy state, it stops a
  // second file from being opened while one is loading or a decision is being sent.
  const opener = {
    documentId: document.id,
    disabled: action.busy,
    onOpen: (ref: string, name: string) => void action.run(() => read(ref, name), undefined, { saved: '' }),
  };
  const section = { document, action, opener };
  // Both sheets report through the dialog's own action and close by clearing the selected name,
  // which unmounts them.
  const flowSheet = { document, action, onClose: () => setSheet(null) };

  return (
    <>
      <Sheet
        visible
        placement="center"
        title={document.title}
        maxHeightRatio={0.94}
        bodyRef={body}
        // Shown in the footer, since the dialog is several screens long and the pressed button may be anywhere in it.
        footer={action.feedback}
        sending={action.sending}
        onClose={onClose}
      >
        <View style={documentStyles.stack}>
          <ReturnedBox {...section} maySupplement={flags.supplement} />
          <DocumentFacts {...section} />
          {opened && <OpenedFile file={opened} scrollTo={(y) => body.current?.scrollTo({ y })} />}
          <DocumentActions {...section} flags={flags} onOpenSheet={setSheet} />
          <DocumentTimeline {...section} />
          <DocumentRemarks
            {...section}
            staffId={staffId}
            mayRemark={financeCanRemark(document, staffId, rights.finance)}
          />
        </View>
      </Sheet>
      {sheet === 'add' && <AddSignSheet {...flowSheet} />}
      {sheet === 'transfer' && <TransferSheet {...flowSheet} />}
    </>
  );
}

/** Scrolls itself into view, since the chip that was pressed may be far away. */
function OpenedFile({ file, scrollTo }: { file: EvidenceFile; scrollTo: (y: number) => void }) {
  const view = useRef<ViewInstance>(null);
  // The measured y is the view's offset within its parent, the stacked body. At 500 the body
  // scrolls to 340, which leaves 160 above the file; at 100 the result would be negative and is
  // held at 0.
  const reveal = useLatest(() => view.current?.measure((_x, y) => scrollTo(Math.max(0, y - ROOM_ABOVE))));
  // Each opening stores a new file object, so pressing the same chip again also scrolls back to
  // it.
  useEffect(() => reveal(), [file, reveal]);
  return (
    <View ref={view} collapsable={false}>
      <EvidenceFiles value={[file]} />
    </View>
  );
}
