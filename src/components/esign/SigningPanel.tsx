import { useRef } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { alertError, Button, colors, radius, showAlert, TextAction, textStyles } from '@/components/ui';
import { signEsign } from '@/lib/esign/api';
import { signFailureText } from '@/lib/esign/rules';
import type { EsignDetail } from '@/lib/esign/types';
import { useAction } from '@/lib/load/useAction';
import { ordersChanged } from '@/lib/orders/changes';

import { SignaturePad, type SignaturePadHandle } from './SignaturePad';

interface SigningPanelProps {
  contract: EsignDetail;
  stadiumId: number;
  onSigned(): void;
  /** Reads the contract again: it may have been signed before. */
  reload(): unknown;
}

export function SigningPanel({ contract, stadiumId, onSigned, reload }: SigningPanelProps) {
  const { esignId, needSign } = contract;
  const pad = useRef<SignaturePadHandle>(null);
  const action = useAction();

  /** Answers whether the contract was signed. */
  async function readAndSend(): Promise<boolean> {
    const signature = (await pad.current?.read()) ?? '';
    if (needSign && !signature) {
      void showAlert('请先签名', '请在签名区手写您的签名后再确认。');
      return false;
    }
    if (esignId <= 0 || stadiumId <= 0) {
      void showAlert('参数缺失', '合同信息不完整，请退出重新进入签署页。');
      return false;
    }
    await signEsign(esignId, stadiumId, signature);
    return true;
  }

  const sign = () =>
    action.run({
      request: readAndSend,
      announces: ordersChanged,
      onDone: (signed) => signed && onSigned(),
      onError: (error) => alertError('签署失败', error, undefined, signFailureText(error)),
      reload,
    });

  if (!needSign) {
    return (
      <>
        <Text style={styles.consent}>请阅读以上合同条款，点击下方按钮表示同意并签署。</Text>
        <Button title="同意并签署" size="lg" loading={action.busy} onPress={sign} />
      </>
    );
  }
  return (
    <>
      <View style={styles.head}>
        <Text style={textStyles.subtitle}>请在下方手写签名</Text>
        <TextAction label="清除" onPress={() => pad.current?.clear()} />
      </View>
      <View style={styles.frame}>
        <SignaturePad ref={pad} />
      </View>
      <Button title="确认签署" size="lg" loading={action.busy} onPress={sign} />
    </>
  );
}

const styles = StyleSheet.create({
  consent: { ...textStyles.detailMuted, textAlign: 'center' },
  head: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  frame: {
    overflow: 'hidden',
    borderWidth: 1,
    borderStyle: 'dashed',
    borderColor: colors.inkDisabled,
    borderRadius: radius.md,
  },
});
