/*
 * Shows the store that a card is sold from and opens a searchable list to change it. The current
 * store and the options come from `choice`, and a pick goes back to it; only the open flag is kept
 * here.
 */
import { useState } from 'react';

import { PickList } from '@/components/ui';
import { PickRow } from '@/components/work/kit';
import type { CardChoice } from '@/lib/work/checkout/sale/useCardChoice';

export function SaleStoreRow({ choice }: { choice: CardChoice }) {
  const [open, setOpen] = useState(false);
  // The row needs at least two options to be pressable, as one store leaves nothing to change. The
  // option whose id equals `homeId` gets a tag. A null pick is dropped, so the list cannot clear
  // the store.
  const { store, options, homeId } = choice.stores;
  return (
    <>
      <PickRow
        card
        label="所属门店"
        value={store?.name}
        placeholder="请选择所属门店"
        accessibilityLabel={`选择所属门店，当前${store?.name ?? '未选择'}`}
        disabled={options.length < 2}
        onPress={() => setOpen(true)}
      />
      <PickList
        visible={open}
        title="选择所属门店"
        options={options.map(({ id, name }) => ({
          value: id,
          label: name,
          tag: id === homeId ? '归属' : '',
        }))}
        value={store?.id}
        searchable
        searchFirst
        searchPlaceholder="输入门店名称"
        noMatchText="没有匹配的门店"
        maxHeightRatio={0.85}
        onPick={(id) => id !== null && choice.chooseStore(id)}
        onClose={() => setOpen(false)}
      />
    </>
  );
}
