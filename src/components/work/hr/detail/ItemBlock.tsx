/*
 * Shows a stock item with its procurement and its past movements, and lets those with the edit
 * right book a new movement. The form keeps its own draft but borrows the note and the run of the
 * shared handling, so booking follows the same path as other changes to the record. Procurement
 * makes its own requests and gets handling.reload for afterwards.
 */
import { Text, View } from 'react-native';

import { Button } from '@/components/ui';
import { blockStyles, HrField, HrPick } from '@/components/work/kit';
import { clearSent } from '@/lib/load/clearSent';
import { useKept } from '@/lib/load/useKept';
import { movementBody, movementStaff, stockActionOptions } from '@/lib/work/hr/movement';
import { stockApi } from '@/lib/work/hr/recordsApi';
import { hrSectionCan } from '@/lib/work/hr/sections';
import { itemLine, movementEntry } from '@/lib/work/hr/texts';
import type { HrItem } from '@/lib/work/hr/types';
import { useWorkStore } from '@/lib/workSession/workStore';

import { HrProcurement } from '../supplies/HrProcurement';
import type { BlockProps } from './handling';
import { TextLines } from './TextLines';

export function ItemBlock(props: BlockProps<HrItem>) {
  const { row, handling, reads } = props;
  const canCreate = useWorkStore((s) => hrSectionCan(s.access, 'items', 'create'));
  const canEdit = useWorkStore((s) => hrSectionCan(s.access, 'items', 'edit'));
  return (
    <>
      <Text style={blockStyles.body}>{itemLine(row)}</Text>
      {canEdit && <MovementForm {...props} />}
      <HrProcurement itemId={row.id} canCreate={canCreate} canEdit={canEdit} onSaved={handling.reload} />
      <TextLines lines={(reads.movements.data ?? []).map(movementEntry)} />
    </>
  );
}

function MovementForm({ row, handling, reads }: BlockProps<HrItem>) {
  const [draft, setDraft] = useKept('movement', { action: '', quantity: '', staffId: '' });
  // Builds on the latest draft, so edits that follow each other closely do not undo one another.
  const edit = (changes: Partial<typeof draft>) => setDraft((now) => ({ ...now, ...changes }));
  const people = reads.people.data ?? [];
  // Depends on the chosen action; when it yields nothing, the staff picker is hidden.
  const staff = movementStaff(draft.action, people);

  // After a success the reset aims at the action alone. An empty action hides the quantity and
  // disables the button, so the same movement is not booked twice by a second press.
  const book = () =>
    handling.run(
      () => stockApi.move(row.id, movementBody(draft, people, handling.note)),
      () => setDraft(clearSent(draft, { action: '' })),
    );

  // Choosing an action also resets the quantity. 'count' starts at '', which keeps the button
  // disabled until the counted stock is typed; other actions start at '1'.
  return (
    <View style={blockStyles.card}>
      <HrPick
        label="库存操作"
        value={draft.action}
        options={stockActionOptions(row)}
        onChange={(action) => edit({ action, quantity: action === 'count' ? '' : '1' })}
      />
      {!!draft.action && (
        <HrField
          label={draft.action === 'count' ? '盘点后的实际库存' : '数量'}
          keyboardType="number-pad"
          value={draft.quantity}
          onChange={(quantity) => edit({ quantity })}
        />
      )}
      {staff && (
        <HrPick
          label="员工"
          value={draft.staffId}
          options={staff}
          onChange={(staffId) => edit({ staffId })}
        />
      )}
      <Button
        title="记录库存变动"
        disabled={!handling.ready || !draft.action || !draft.quantity.trim()}
        onPress={book}
      />
    </View>
  );
}
