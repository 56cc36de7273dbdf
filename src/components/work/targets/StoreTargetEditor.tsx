/*
 * Edits the targets of one store for one month in a sheet. `useEdits` gives the draft to show and,
 * apart from it, the changes made. A save checks the draft, reads the store's targets again and
 * lays only those changes over them, so that untouched fields go out with their latest values.
 */
import { StyleSheet, View } from 'react-native';

import { Button, Sheet, showAlert, spacing, TextField } from '@/components/ui';
import { Hint } from '@/components/work/kit';
import { SIGNED_NUMBER } from '@/lib/device/keyboard';
import { forThisPlace } from '@/lib/http/workSender';
import { useAction } from '@/lib/load/useAction';
import { useEdits } from '@/lib/load/useEdits';
import * as workbenchApi from '@/lib/work/facades/workbenchApi';
import {
  STORE_TARGET_FIELDS,
  storeTargetBody,
  storeTargetDraft,
  validateStoreTarget,
} from '@/lib/work/targets/storeTargetForm';
import type { StoreTargetRow } from '@/lib/work/targets/types';

interface StoreTargetEditorProps {
  row: StoreTargetRow;
  month: string;
  /**
   * `visible` is fixed, so the sheet goes away only when the parent stops rendering it, after
   * `onSaved` as well.
   */
  onClose: () => void;
  onSaved: () => void;
}

export function StoreTargetEditor({ row, month, onClose, onSaved }: StoreTargetEditorProps) {
  const [draft, change, edits] = useEdits(storeTargetDraft(row));
  const saving = useAction();

  function save() {
    // A fault ends the save before any request and leaves the draft as typed.
    const fault = validateStoreTarget(draft);
    if (fault) return showAlert(fault.title, fault.message);
    void saving.run({
      async request() {
        const { stadiumId } = row;
        const { stores } = await forThisPlace(workbenchApi.storeTargets(month));
        // If the fresh list lacks this store, the row the sheet was given serves as the base.
        const now = storeTargetDraft(stores.find((store) => store.stadiumId === stadiumId) ?? row);
        // `edits` must come last to win. Say two fields were 100 and 20, the user makes the first
        // 120, and someone else has since made the second 25: this sends 120 and 25, where the
        // whole draft would put 20 back.
        await workbenchApi.saveStoreTarget({ stadiumId, month, ...storeTargetBody({ ...now, ...edits }) });
      },
      onDone: onSaved,
      onError: '保存失败',
    });
  }

  return (
    <Sheet
      visible
      placement="center"
      title={`${row.name} · ${month} 目标`}
      footer={<Button fullWidth title="保存目标" loading={saving.busy} onPress={save} />}
      sending={saving.busy}
      onClose={onClose}
    >
      <View style={styles.fields}>
        {STORE_TARGET_FIELDS.map(({ key, label }) => (
          <TextField
            key={key}
            label={`${label}（元）`}
            placeholder="0"
            keyboardType={SIGNED_NUMBER}
            value={draft[key]}
            onChangeText={(text) => change({ [key]: text })}
          />
        ))}
        <Hint lines={0}>门店利润 = 确消 − 门店可控成本（人力、租金、水电 / 采购 / 营销、报销）。</Hint>
      </View>
    </Sheet>
  );
}

const styles = StyleSheet.create({
  fields: { gap: spacing.md },
});
