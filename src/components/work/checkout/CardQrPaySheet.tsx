/*
 * Creates an online payment for an order, shows its QR code and watches the order until the money
 * arrives. The watch starts only once there is a code; when it sees the payment, the sheet turns
 * to its paid state, desk orders are announced as changed and the owner is told. An Alipay payment
 * can also be charged by the customer's own barcode, and that success comes in through the same
 * watch. A failure that carries contracts goes to the owner if it takes them.
 */
import { useEffect, useState } from 'react';
import { ActivityIndicator, StyleSheet, Text, View } from 'react-native';

import { Button, colors, ErrorLine, Sheet, spacing, textStyles } from '@/components/ui';
import { useLatest } from '@/lib/load/useLatest';
import { useLoad } from '@/lib/load/useLoad';
import { deskOrdersChanged } from '@/lib/work/checkout/api';
import { paymentContracts, type PaymentContract } from '@/lib/work/checkout/contracts';
import { watchPayment } from '@/lib/work/checkout/watchPayment';
import * as orderPayApi from '@/lib/work/facades/orderPayApi';
import * as salesApi from '@/lib/work/facades/salesApi';
import { formatCents } from '@/lib/work/kit/money';

import { AlipayBarcodeInput } from './AlipayBarcodeInput';
import { QrPicture } from './QrPicture';

interface CardQrPaySheetProps {
  orderId: number;
  /** In cents. */
  amount: number;
  paymentTypeId: number;
  remark?: string;
  isPaid: () => Promise<boolean>;
  /** The customer may have paid since the last check, so ask once more. */
  onClose: () => void;
  /**
   * Called when the watch sees the payment, and again by the finish button if the sheet is still
   * mounted, so it must bear a second call.
   */
  onPaid: () => void;
  onContractsRequired?: (contracts: PaymentContract[]) => void;
}

/** Shows the customer a code and watches the order, while it is mounted. */
export function CardQrPaySheet(props: CardQrPaySheetProps) {
  const { orderId, amount, paymentTypeId, onClose, onPaid, onContractsRequired } = props;
  // Fixed at mounting, with a blank remark turned into undefined. Later edits by the owner do not
  // reach a payment that already exists.
  const [remark] = useState(props.remark?.trim() || undefined);
  const [paid, setPaid] = useState(false);
  const [handedOver, setHandedOver] = useState(false);

  // A change of order or payment type creates a new payment; a change of amount does not.
  const { data: code, error } = useLoad(
    async () => {
      // Must come first, because the QR code is requested by the id of this payment.
      const payment = await orderPayApi.createOnlinePayment({ orderId, paymentTypeId, remark });
      return { ...payment, ...(await salesApi.paymentQrcode(payment.paymentId)) };
    },
    [orderId, paymentTypeId],
    {
      // A reload would create another payment, while the customer may be paying the first.
      reloadOnFocus: false,
      fallbackError: '生成收款码失败',
      onFailed(failure) {
        const contracts = paymentContracts(failure);
        // Without contracts, or without an owner that handles them, the failure stays an ordinary
        // error line.
        if (contracts.length === 0 || !onContractsRequired) return;
        // Blanks the error line here, since the owner now deals with the failure.
        setHandedOver(true);
        onContractsRequired(contracts);
      },
    },
  );

  // The effect below depends on this and on `onSeenPaid`. With the bare props, an owner that
  // passes new functions on each render would restart the watch each time.
  const isPaid = useLatest(props.isPaid);
  const onSeenPaid = useLatest(() => {
    setPaid(true);
    deskOrdersChanged.announce();
    onPaid();
  });
  // What watchPayment returns becomes the cleanup, so the watch ends on unmounting or when the
  // code changes.
  useEffect(() => (code ? watchPayment(isPaid, onSeenPaid) : undefined), [code, isPaid, onSeenPaid]);

  const failure = handedOver ? '' : error;
  // Any other provider is worded as WeChat and gets no barcode input.
  const alipay = code?.provider === 'alipay_isv';
  return (
    <Sheet
      visible
      placement="center"
      title="扫码收款"
      maxHeightRatio={0.95}
      onClose={onClose}
      footer={
        paid ? (
          <Button title="已收款，完成" fullWidth onPress={onPaid} />
        ) : (
          <Button title="关闭" variant="outline" fullWidth onPress={onClose} />
        )
      }
    >
      <View style={styles.body}>
        <Text style={styles.amount}>{formatCents(code?.amount ?? amount)}</Text>
        <ErrorLine centered text={failure} />
        {!code && !failure && (
          <View style={styles.waiting}>
            <ActivityIndicator color={colors.primary} />
            <Text style={styles.hint}>正在生成收款码…</Text>
          </View>
        )}
        {code && (
          <>
            <QrPicture dataUri={code.dataUri} label="收款二维码" size={220} />
            <Text style={styles.hint}>
              {paid
                ? '已收到款项'
                : `请客户用${alipay ? '支付宝' : '微信'}扫一扫完成支付，到账后本页会自动跳转`}
            </Text>
            {alipay && !paid && <AlipayBarcodeInput paymentId={code.paymentId} />}
          </>
        )}
      </View>
    </Sheet>
  );
}

const styles = StyleSheet.create({
  body: { gap: spacing.md },
  amount: { ...textStyles.display, textAlign: 'center' },
  waiting: { height: 220, justifyContent: 'center', gap: spacing.sm },
  hint: { ...textStyles.captionMuted, textAlign: 'center' },
});
