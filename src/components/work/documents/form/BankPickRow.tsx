/*
 * Shows the chosen bank in a row that opens a searchable list. A bank that is not listed can be
 * taken from the text in the search box. Only whether the list is open is kept here; the bank
 * itself belongs to the parent.
 */
import { useState } from 'react';

import { PickList } from '@/components/ui';
import { PickRow } from '@/components/work/kit';
import { firstChars } from '@/lib/format/text';
import { FINANCE_BANKS } from '@/lib/work/documents/account';
import { plainOptions } from '@/lib/work/documents/choices';

const BANKS = plainOptions(FINANCE_BANKS);

/**
 * Text equal to a listed bank gives no extra option, so that bank is not offered a second time.
 * Any other text goes through firstChars with 200 for the value, while the label quotes it as
 * typed.
 */
const otherBank = (keyword: string) =>
  FINANCE_BANKS.includes(keyword)
    ? undefined
    : { value: firstChars(keyword, 200), label: `使用「${keyword}」` };

export function BankPickRow({ value, onChange }: { value: string; onChange: (bank: string) => void }) {
  const [open, setOpen] = useState(false);
  return (
    <>
      <PickRow label="开户银行" required value={value} onPress={() => setOpen(true)} />
      <PickList
        visible={open}
        title="开户银行"
        options={BANKS}
        value={value}
        searchPlaceholder="搜索，或输入银行全称"
        matches={({ label }, keyword) => label.includes(keyword)}
        typedOption={otherBank}
        onPick={(bank) => bank !== null && onChange(bank)}
        onClose={() => setOpen(false)}
      />
    </>
  );
}
