/*
 * Edits one payee account in a local copy and hands it over only when a save succeeds. The outer
 * component mounts the form while the sheet is visible; the form checks the account at each render
 * and gives its fields one shared function for patching it. Saving cleans the account, passes it
 * to onSave and then closes, while cancelling closes without calling onSave.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { Button, Sheet, spacing, TextField } from '@/components/ui';
import { blockStyles, ChoiceRow, HrFeedback, hrOptions } from '@/components/work/kit';
import {
  ACCOUNT_NOTE_MAX,
  cleanFinanceAccount,
  financeAccountError,
  newFinanceAccount,
} from '@/lib/work/documents/account';
import { FINANCE_ACCOUNT_TYPE_LABEL, FINANCE_PLACEHOLDER } from '@/lib/work/documents/labels';
import type { FinanceAccount } from '@/lib/work/documents/types';

import { BankPickRow } from './BankPickRow';

interface FinanceAccountSheetProps {
  visible: boolean;
  /** None for a new account. */
  initial?: FinanceAccount;
  onClose: () => void;
  onSave: (account: FinanceAccount) => void;
}

const ACCOUNT_TYPES = hrOptions(FINANCE_ACCOUNT_TYPE_LABEL);

/** Every opening starts afresh: an abandoned edit never comes back. */
export function FinanceAccountSheet({ visible, ...sheet }: FinanceAccountSheetProps) {
  // Unmounting the form drops its state, so the next opening reads initial again. Keeping it
  // mounted and only hiding it would bring old edits back.
  return visible && <OpenSheet {...sheet} />;
}

function OpenSheet({ initial, onClose, onSave }: Omit<FinanceAccountSheetProps, 'visible'>) {
  // initial is read at mount only, so a later change of the prop does not reach an open form. When
  // it is absent, React gets newFinanceAccount itself as the initialiser and calls it.
  const [account, setAccount] = useState(initial ?? newFinanceAccount);
  // Holds the error back until the first press of save. From then on the message follows the
  // edits, since error is worked out anew at each render.
  const [tried, setTried] = useState(false);
  const error = financeAccountError(account);
  // Merges into the latest state, so two patches made before a redraw both survive: { name }
  // followed by { bank } ends in one account with both.
  const change = (patch: Partial<FinanceAccount>) => setAccount((before) => ({ ...before, ...patch }));

  function save() {
    setTried(true);
    // The sheet stays open and keeps what was typed. setTried has to come before this line, or the
    // first failed save would show no message.
    if (error) return;
    // The check ran on the fields as typed, but the parent gets the cleaned account.
    onSave(cleanFinanceAccount(account));
    onClose();
  }

  // The error is shown beside the buttons, where it is visible however far the fields are scrolled.
  const footer = (
    <View style={styles.column}>
      <HrFeedback error={tried ? error : ''} />
      <View style={blockStyles.row}>
        <Button title="取消" variant="outline" onPress={onClose} style={styles.button} />
        <Button title="保存" onPress={save} style={styles.button} />
      </View>
    </View>
  );

  // Visible for as long as this component is mounted, so the sheet goes away only when the parent
  // answers onClose by turning its own visible off.
  return (
    <Sheet
      visible
      placement="center"
      maxHeightRatio={0.92}
      title={initial ? '修改收款账户' : '添加账户'}
      footer={footer}
      onClose={onClose}
    >
      <View style={styles.column}>
        <ChoiceRow
          label="账户类型"
          required
          options={ACCOUNT_TYPES}
          value={account.type}
          onChange={(type) => change({ type })}
        />
        <TextField
          label="账户名称 *"
          placeholder="请输入收款人姓名"
          maxLength={200}
          value={account.name}
          onChangeText={(name) => change({ name })}
        />
        <TextField
          label="卡号 *"
          placeholder="请输入收款人银行卡号"
          inputMode="numeric"
          maxLength={32}
          value={account.number}
          onChangeText={(number) => change({ number })}
        />
        <BankPickRow value={account.bank} onChange={(bank) => change({ bank })} />
        <TextField
          label="开户地区 *"
          placeholder={FINANCE_PLACEHOLDER.text}
          maxLength={200}
          value={account.region}
          onChangeText={(region) => change({ region })}
        />
        <TextField
          label="开户支行"
          placeholder={FINANCE_PLACEHOLDER.text}
          maxLength={200}
          value={account.branch}
          onChangeText={(branch) => change({ branch })}
        />
        <TextField
          label="备注"
          placeholder="审批流程中人员可见，最多20个字"
          multiline
          maxLength={ACCOUNT_NOTE_MAX}
          value={account.note}
          onChangeText={(note) => change({ note })}
        />
        <Text style={blockStyles.muted}>随本次申请保存，后续可从本人历史账户选择。</Text>
      </View>
    </Sheet>
  );
}

const styles = StyleSheet.create({
  column: { gap: spacing.sm },
  button: { flex: 1 },
});
