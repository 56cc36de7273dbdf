/*
 * Lists the contracts that still need the customer's signature, each as a card with a QR code and
 * buttons to send, copy, open or sign it on this device. A card works out its link once and hands
 * it to all of these. Signing here passes the link up to the notice, which owns the single signing
 * modal that the cards share.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { alertError, Block, Button, colors, QrCodeView, spacing, textStyles } from '@/components/ui';
import { Pill } from '@/components/work/kit';
import { MERCHANT_API_BASE } from '@/lib/http/apiBase';
import { wechatShareEnabled } from '@/lib/wechat/availability';
import {
  contractShareContent,
  contractSignUrl,
  contractTitle,
  type ContractShare,
  type PaymentContract,
} from '@/lib/work/checkout/contracts';
import {
  copyContractLink,
  openContract,
  sendContractBySystem,
  sendContractByWechat,
} from '@/lib/work/checkout/sendContract';

import { ContractSignModal } from './ContractSignModal';

interface PaymentContractNoticeProps {
  contracts: readonly PaymentContract[];
  /** Called when the customer has handed the device back. They may have signed. */
  onReturned?: () => void;
}

/** The contracts that wait for the customer, with every way of getting them signed. Staff never sign. */
export function PaymentContractNotice({ contracts, onReturned }: PaymentContractNoticeProps) {
  // The link being signed, or null while the modal is closed. One value for all cards means that
  // no two contracts can be open at once.
  const [signing, setSigning] = useState<string | null>(null);
  return (
    <View style={styles.cards}>
      {contracts.map((contract) => (
        <ContractCard key={contract.id} contract={contract} onSignHere={setSigning} />
      ))}
      <ContractSignModal
        url={signing}
        onClose={() => {
          // The modal closes first, then the caller is told. This runs on every close, signed or
          // not, so the caller has to read the contracts again to know.
          setSigning(null);
          onReturned?.();
        }}
      />
    </View>
  );
}

function ContractCard({
  contract,
  onSignHere,
}: {
  contract: PaymentContract;
  onSignHere: (url: string) => void;
}) {
  // Without a link the card has no code and no buttons, only the text that sends the customer to
  // their own account in the app.
  const url = contractSignUrl(contract, MERCHANT_API_BASE);
  // Builds a button for one way of passing the link on. The ways differ only in `send`, and a
  // rejected one ends in the same alert. The link is tested again because the check in the markup
  // below does not narrow its type inside this function.
  const way = (title: string, send: (share: ContractShare) => Promise<void>) =>
    url && (
      <Button
        title={title}
        variant="outline"
        style={styles.way}
        onPress={() =>
          send(contractShareContent(contract, url)).catch((error) => alertError('操作失败', error, '请重试'))
        }
      />
    );

  // A contract that has a link but requires login keeps its code and the sending buttons, but
  // loses the button for signing in person, since the customer must sign from their own account.
  return (
    <Block title={contractTitle(contract)} aside={<Pill text="待客户签署" tint={colors.amber} />}>
      {url ? (
        <>
          <View style={styles.code}>
            <QrCodeView value={url} size={200} />
            <Text style={styles.hint}>
              {contract.requiresLogin
                ? '请客户扫码后打开 App，用本人账号继续签署这份合同。'
                : '请客户扫码阅读并签署合同。'}
            </Text>
          </View>
          <View style={styles.ways}>
            {wechatShareEnabled() && way('发给客户微信', sendContractByWechat)}
            {way('分享到企业微信等其他应用', sendContractBySystem)}
            {way('复制签署链接', copyContractLink)}
            {!contract.requiresLogin && (
              <Button
                title="客户当面签字"
                variant="soft"
                style={styles.way}
                onPress={() => onSignHere(url)}
              />
            )}
            {way('打开合同', openContract)}
          </View>
        </>
      ) : (
        <Text style={textStyles.detailMuted}>
          此合同要求会员登录。请客户使用本人账号进入 App「我的订单」→ 对应购卡订单
          →「签约/支付」完成签署，销售不能代签。
        </Text>
      )}
    </Block>
  );
}

const styles = StyleSheet.create({
  cards: { gap: spacing.md },
  code: { alignItems: 'center', gap: spacing.sm },
  hint: { ...textStyles.detailMuted, textAlign: 'center' },
  ways: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
  way: { flexGrow: 1 },
});
