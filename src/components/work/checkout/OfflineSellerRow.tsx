import { useState } from 'react';

import { MemberOptionSheet, optionLabel, PickRow } from '@/components/work/kit';
import { useLoad } from '@/lib/load/useLoad';
import type { MaybeChannel } from '@/lib/work/checkout/channels';
import { canPickOfflineSeller, offlineSellerOptions } from '@/lib/work/checkout/sellers';
import * as cardPayApi from '@/lib/work/facades/cardPayApi';

interface OfflineSellerRowProps {
  channel: MaybeChannel;
  /** Null for the store's own company. */
  value?: number | null;
  onChange: (sellerId: number | null) => void;
  disabled?: boolean;
  card?: boolean;
}

/** Draws nothing for a channel that names no company, and while there is none to offer. */
export function OfflineSellerRow({ channel, value, onChange, disabled, card }: OfflineSellerRowProps) {
  const applies = canPickOfflineSeller(channel);
  const [wanted, setWanted] = useState(applies);
  if (applies && !wanted) setWanted(true);
  const [open, setOpen] = useState(false);

  // A chosen company that the row cannot show is dropped, or it would get the money unseen.
  const keepAmong = (offered: readonly { value: number }[]) => {
    if (value && !offered.some((option) => option.value === value)) onChange(null);
  };
  const { data: options } = useLoad(async () => offlineSellerOptions(await cardPayApi.sellers()), [], {
    enabled: wanted,
    // A reload that fails would drop the choice.
    reloadOnFocus: false,
    onLoaded: keepAmong,
    onFailed: () => keepAmong([]),
  });

  if (!applies || !options?.length) return null;
  return (
    <>
      <PickRow
        label="收款主体"
        placeholder="跟随门店"
        value={optionLabel(options, value)}
        card={card}
        disabled={disabled}
        onPress={() => setOpen(true)}
      />
      <MemberOptionSheet
        visible={open}
        title="收款主体"
        kind="stadium"
        clearLabel="跟随门店的收款主体"
        options={options}
        value={value}
        onPick={onChange}
        onClose={() => setOpen(false)}
      />
    </>
  );
}
