/*
 * Hands the current approval step to someone else. The person and an optional note are kept
 * locally and sent through the dialog's action by the surrounding flow sheet, which closes the
 * sheet afterwards.
 */
import { useState } from 'react';
import { Text } from 'react-native';

import { blockStyles, HrField, HrPick } from '@/components/work/kit';
import { sendTransfer } from '@/lib/work/documents/acts';
import { idOptions } from '@/lib/work/kit/options';

import { FlowSheet, useFlowPeople, type FlowChangeProps } from './FlowSheet';

export function TransferSheet({ document, ...frame }: FlowChangeProps) {
  const people = useFlowPeople(document.id);
  // Held as the text the picker reports, and passed on unconverted. The confirm button depends on
  // it alone; the note may stay blank.
  const [assigneeId, setAssigneeId] = useState('');
  const [note, setNote] = useState('');
  return (
    <FlowSheet
      {...frame}
      title="转审"
      confirmTitle="确认转审"
      ready={!!assigneeId}
      send={() => sendTransfer(document.id, assigneeId, note)}
      loadError={people.error}
    >
      <HrPick label="转给谁" value={assigneeId} options={idOptions(people.data)} onChange={setAssigneeId} />
      <Text style={blockStyles.muted}>转审后这个节点由他审，你不再审批</Text>
      <HrField multiline label="转审说明（选填）" value={note} onChange={setNote} />
    </FlowSheet>
  );
}
