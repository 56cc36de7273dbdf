import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { Button, colors, ErrorLine, spacing, TextField, textStyles } from '@/components/ui';
import { withoutBlanks } from '@/lib/format/text';
import { useAction } from '@/lib/load/useAction';
import { useReport } from '@/lib/load/useReport';
import { isPayCode } from '@/lib/work/checkout/codes';
import * as orderPayApi from '@/lib/work/facades/orderPayApi';

import { ScanButton, type CodeKind } from './ScanButton';

const PAY_CODE: CodeKind = {
  name: '付款码',
  types: ['code128', 'qr'],
  button: '扫顾客付款码',
  aim: '对准顾客支付宝里的付款码',
  settingsButton: '打开相机权限设置',
};

/**
 * Charges the same payment that the QR code stands for, so the code that watches the order also reports this success.
 */
export function AlipayBarcodeInput({ paymentId }: { paymentId: number }) {
  const [typed, setTyped] = useState('');
  const [waiting, setWaiting] = useState(false);
  const error = useReport([paymentId]);
  const { busy, run } = useAction();

  function charge(entered: string) {
    const code = withoutBlanks(entered);
    setWaiting(false);
    error.say(isPayCode(code) ? '' : '付款码是 16–24 位数字，请核对后重试');
    if (!isPayCode(code)) return;
    void run({
      request: () => orderPayApi.chargeAlipayBarcode(paymentId, code).finally(() => setTyped('')),
      // The customer may still have to confirm. If the sheet is closed by then, its owner reports the payment.
      onMade: (outcome) => setWaiting(outcome.waiting),
      onError: (failure) => error.fail(failure, '付款失败，请让顾客刷新付款码后重试'),
    });
  }

  return (
    <View style={styles.block}>
      <Text style={textStyles.labelBold}>或扣顾客的支付宝付款码</Text>
      <View style={styles.row}>
        <View style={styles.field}>
          <TextField
            accessibilityLabel="付款码"
            inputMode="numeric"
            maxLength={30}
            placeholder="输入付款码下方的数字"
            editable={!busy}
            value={typed}
            onChangeText={setTyped}
            // A scanner ends each code with Enter. In a browser the field keeps the focus, and the next code takes the
            // place of one that was refused; a phone puts its keyboard away.
            submitBehavior="blurAndSubmit"
            blurOnSubmit={false}
            onSubmitEditing={({ target }) => {
              charge(typed);
              (target as Partial<HTMLInputElement> | null)?.select?.();
            }}
          />
        </View>
        <Button
          title={busy ? '正在收款…' : '扣款'}
          variant="outline"
          disabled={busy || !typed.trim()}
          onPress={() => charge(typed)}
        />
      </View>
      <ScanButton
        kind={PAY_CODE}
        disabled={busy}
        onScanned={(content) => {
          setTyped(withoutBlanks(content));
          charge(content);
        }}
        onError={error.say}
      />
      {waiting && <Text style={textStyles.detailMuted}>等待顾客在手机上确认付款，到账后会自动更新。</Text>}
      <ErrorLine text={error.text} />
    </View>
  );
}

const styles = StyleSheet.create({
  block: {
    gap: spacing.sm,
    paddingTop: spacing.md,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: colors.borderStrong,
  },
  row: { flexDirection: 'row', gap: spacing.sm },
  field: { flex: 1 },
});
