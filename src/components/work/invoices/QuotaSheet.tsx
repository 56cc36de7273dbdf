/*
 * Edits the invoice quota of one seller, starting from a given month. The typed text is turned
 * into cents on each render, and that result drives both the error line and the save button.
 * Saving and removing share one call, which goes through `run` with `onClose` handed along.
 */
import { useState } from 'react';
import { Text, View } from 'react-native';

import { Button, ErrorLine, Sheet, TextField } from '@/components/ui';
import { blockStyles, useWorkflowAction } from '@/components/work/kit';
import * as financeReportsApi from '@/lib/work/facades/financeReportsApi';
import {
  canSaveQuota,
  invoiceQuotaCents,
  isOwnSetting,
  quotaInputText,
  quotaNote,
} from '@/lib/work/invoices/quota';
import type { SellerInvoiceQuota } from '@/lib/work/invoices/types';

import { invoiceStyles } from './invoiceStyles';

interface QuotaSheetProps {
  seller: SellerInvoiceQuota;
  label: string;
  month: string;
  onClose: () => void;
  onChanged: () => unknown;
}

export function QuotaSheet({ seller, label, month, onClose, onChanged }: QuotaSheetProps) {
  // Filled from the seller on mount only; a later change of the `seller` prop does not replace
  // what stands in the field.
  const [typed, setTyped] = useState(quotaInputText(seller));
  const { busy, sending, run, feedback } = useWorkflowAction([typed], onChanged);
  // Null means that the text is not a usable amount. `canSaveQuota` must refuse it, because
  // `save(null)` is the call that removes the setting.
  const cents = invoiceQuotaCents(typed);
  // Null and 0 differ: null takes away the month's own setting, while 0 is stored as a quota and
  // means no limit. Test for null here, not for a falsy value.
  const save = (quota: number | null) =>
    run(() => financeReportsApi.setInvoiceQuota(seller.sellerId, quota, month), onClose);

  return (
    <Sheet
      visible
      placement="center"
      title="开票额度"
      sending={sending}
      onClose={onClose}
      footer={
        <View style={invoiceStyles.buttons}>
          {isOwnSetting(seller) && (
            <Button variant="outline" title="去掉这个月的设置" disabled={busy} onPress={() => save(null)} />
          )}
          <Button
            title="保存"
            disabled={busy || !canSaveQuota(seller, cents)}
            onPress={() => save(cents)}
            style={invoiceStyles.fill}
          />
        </View>
      }
    >
      <View style={invoiceStyles.stack}>
        <Text style={blockStyles.title}>{label}</Text>
        <Text style={blockStyles.muted}>{quotaNote(seller, month)}</Text>
        <TextField
          label={`${month} 起的额度（元，0 表示不限制）`}
          keyboardType="decimal-pad"
          value={typed}
          onChangeText={setTyped}
        />
        {cents === null && <ErrorLine text="请输入不小于 0 的金额，最多两位小数" />}
        {feedback}
      </View>
    </Sheet>
  );
}
