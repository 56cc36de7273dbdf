/*
 * Lists the further actions for leads in a sheet and explains selection by long press. Two flags
 * decide the content: without canSelect only the tag entry remains, and inPool swaps the transfer
 * hint for the claim hint and hides the distribution entry.
 */
import { router } from 'expo-router';

import { SettingRow, Sheet } from '@/components/ui';
import { Hint } from '@/components/work/kit';

interface MoreSheetProps {
  visible: boolean;
  inPool: boolean;
  /** In the pool, leads are selected to be claimed; elsewhere, to be handed on. */
  canSelect: boolean;
  onClose: () => void;
}

const SELECTION_HINT = {
  claim: '长按客资卡片可多选，再一次认领（最多 20 条）。',
  transfer: '长按客资卡片可多选，再批量转让给其他销售（最多 20 条，离职交接用）。',
};

export function MoreSheet({ visible, inPool, canSelect, onClose }: MoreSheetProps) {
  // Closes the sheet before navigating, so that it is not still open when the user comes back.
  function open(path: string) {
    onClose();
    router.push(path);
  }

  return (
    <Sheet visible={visible} title="更多" onClose={onClose}>
      {canSelect && !inPool && (
        <SettingRow
          icon="swap-horizontal"
          label="按跟进人批量分配"
          onPress={() => open('/work/sales/customer-distribute')}
        />
      )}
      <SettingRow
        icon="pricetags-outline"
        label="常用标签管理"
        onPress={() => open('/work/sales/customer-tags')}
      />
      {canSelect && <Hint lines={0}>{SELECTION_HINT[inPool ? 'claim' : 'transfer']}</Hint>}
    </Sheet>
  );
}
