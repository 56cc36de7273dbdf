/*
 * Lets staff type a voucher code or scan it into the same field. Typed text and scanned content
 * both go through onChange to the caller, who owns the value; only the scan message is kept here.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { ErrorLine, spacing, TextField } from '@/components/ui';
import { camera } from '@/lib/device/codeCamera';
import { normalVoucherCode } from '@/lib/work/checkout/codes';

import { ScanButton, type CodeKind } from './ScanButton';

/**
 * The name is put into the scan button's error messages, so it has to read well after "请手动输入".
 */
const VOUCHER_CODE: CodeKind = {
  name: '券码',
  types: ['qr', 'code128', 'code39', 'ean13'],
  button: '扫一扫客户券码',
  aim: '对准客户的团购券二维码或条形码',
  settingsButton: '打开权限设置',
};

interface VoucherCodeInputProps {
  value: string;
  onChange: (code: string) => void;
  disabled?: boolean;
}

export function VoucherCodeInput({ value, onChange, disabled = false }: VoucherCodeInputProps) {
  // The scan button sends an empty text at the start of each try, which clears the message of the
  // try before.
  const [message, setMessage] = useState('');
  return (
    <View style={styles.block}>
      <TextField
        label="券码"
        maxLength={4096}
        placeholder={camera.canScanCodes() ? '手动输入券码，或点击扫一扫' : '输入客户出示的团购券码'}
        autoCapitalize="none"
        autoCorrect={false}
        editable={!disabled}
        value={value}
        meaning={normalVoucherCode}
        onChangeText={onChange}
      />
      <ScanButton kind={VOUCHER_CODE} disabled={disabled} onScanned={onChange} onError={setMessage} />
      <ErrorLine text={message} />
    </View>
  );
}

const styles = StyleSheet.create({
  block: { gap: spacing.sm },
});
