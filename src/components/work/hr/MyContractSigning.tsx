/*
 * Collects a person's consent, and a handwritten signature where the contract asks for one, and
 * sends both as the signing of that contract. Pressing the button checks the consent first, then
 * an action reads the pad and sends the request. The reply is merged into the contract, which
 * decides the closing message and is handed to onSigned. Failures end up in the error line above
 * the button.
 */
import { useRef, useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { SignaturePad, type SignaturePadHandle } from '@/components/esign/SignaturePad';
import {
  Button,
  CheckRow,
  colors,
  ErrorLine,
  radius,
  showAlert,
  spacing,
  TextAction,
  textStyles,
} from '@/components/ui';
import { blockStyles } from '@/components/work/kit';
import { useAction } from '@/lib/load/useAction';
import { useReport } from '@/lib/load/useReport';
import { isInForce, withReply, type MyContract } from '@/lib/work/hr/myContracts';
import { myContractsApi, myContractsChanged } from '@/lib/work/hr/myContractsApi';

const DEVICE = 'App 工作台 · android';

interface MyContractSigningProps {
  contract: MyContract;
  onSigned(signed: MyContract): void;
  /** Reads the contract again: it may have been signed after all. */
  reload(): unknown;
}

export function MyContractSigning({ contract, onSigned, reload }: MyContractSigningProps) {
  // Stays null when the contract needs no signature, because the pad is not drawn then; hence the
  // optional calls on it.
  const pad = useRef<SignaturePadHandle>(null);
  const [agreed, setAgreed] = useState(false);
  const error = useReport([agreed]);
  const action = useAction();

  // A missing signature is thrown, not reported on the spot, so it stops the request and takes the
  // same way through onError as a failed call. Without needSignSnapshot the image may be undefined
  // and the signing still goes out.
  async function readAndSend() {
    error.say('');
    const image = await pad.current?.read();
    if (contract.needSignSnapshot && !image) throw new Error('请先在签名区签名');
    return withReply(contract, await myContractsApi.sign(contract.id, image, DEVICE));
  }

  // Consent is checked before the action starts, so nothing is read or sent without it.
  function sign() {
    if (!agreed) return error.say('请先勾选「我已阅读并同意以上合同内容」');
    void action.run({
      request: readAndSend,
      announces: myContractsChanged,
      // Signing does not always put the contract in force: the merged contract tells whether it
      // already is, or whether the company still has to confirm it with its seal.
      onMade: (signed) =>
        void showAlert(
          '签署完成',
          isInForce(signed)
            ? '合同已生效，可以随时在「我的合同」里查看。'
            : '你已签署，等公司盖章确认后生效。',
        ),
      onDone: onSigned,
      onError: (failure) => error.fail(failure, '签署失败，请稍后再试'),
      reload,
    });
  }

  return (
    <View style={styles.panel}>
      {contract.needSignSnapshot && (
        <>
          <View style={blockStyles.row}>
            <Text style={textStyles.label}>请在下方手写签名</Text>
            <TextAction label="清除" onPress={() => pad.current?.clear()} />
          </View>
          <View style={styles.pad}>
            <SignaturePad ref={pad} height={150} />
          </View>
        </>
      )}
      <CheckRow
        label="我已阅读并同意以上合同内容，签署即视为本人确认"
        checked={agreed}
        onPress={() => setAgreed(!agreed)}
      />
      <ErrorLine text={error.text} />
      <Button title="确认签署" loadingTitle="提交中…" loading={action.busy} onPress={sign} />
    </View>
  );
}

const styles = StyleSheet.create({
  panel: { gap: spacing.sm },
  pad: {
    overflow: 'hidden',
    borderWidth: StyleSheet.hairlineWidth,
    borderColor: colors.borderStrong,
    borderRadius: radius.md,
  },
});
