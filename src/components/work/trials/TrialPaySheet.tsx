import { StyleSheet, Text, View } from 'react-native';

import { Button, ErrorLine, Loading, QrCodeView, Sheet, spacing, textStyles } from '@/components/ui';
import { PayTypeChips } from '@/components/work/checkout/PayTypeChips';
import { FieldLabel } from '@/components/work/kit';
import { formatCents } from '@/lib/work/kit/money';
import { FEE_ORDER_CLOSED } from '@/lib/work/trials/labels';
import { useTrialCashier } from '@/lib/work/trials/useTrialCashier';

interface TrialPaySheetProps {
  trialId: number;
  /** The money may have come since the last check, so ask once more. */
  onClose: () => void;
  onPaid: () => void;
}

/** Shows the code for a trial's fee, while it is mounted. */
export function TrialPaySheet(props: TrialPaySheetProps) {
  return <OpenSheet key={props.trialId} {...props} />;
}

function OpenSheet({ trialId, onClose, onPaid }: TrialPaySheetProps) {
  const { view, qrText, paid, awaits, closed, error, busy, create } = useTrialCashier(trialId, onPaid);
  const accounts = view?.channels ?? [];
  const [only] = accounts.length === 1 ? accounts : [];
  const needsCode = awaits && !qrText;

  return (
    <Sheet
      visible
      placement="center"
      title="微信扫码收体验费"
      maxHeightRatio={0.95}
      onClose={onClose}
      footer={
        <Button
          title={paid ? '已收款，完成' : '关闭'}
          variant={paid ? 'primary' : 'outline'}
          fullWidth
          onPress={onClose}
        />
      }
    >
      <View style={styles.body}>
        {view?.order && <Text style={styles.amount}>{formatCents(view.order.amount)}</Text>}
        <ErrorLine centered text={error} />
        {!view && !error && <Loading text="正在读取收款信息…" />}
        {needsCode && accounts.length === 0 && (
          <ErrorLine
            centered
            text={view?.unavailableReason || '门店还没有配置微信收款，请让学员到前台付款'}
          />
        )}
        {needsCode && accounts.length > 1 && (
          <>
            <FieldLabel text="选择收款账户" />
            <PayTypeChips types={accounts} disabled={busy} onPress={({ id }) => create(id)} />
          </>
        )}
        {busy && !qrText && <Loading text="正在生成收款码…" />}
        {closed && <ErrorLine centered text={FEE_ORDER_CLOSED} />}
        {!!qrText && !closed && (
          <>
            <View role="img" aria-label="收款二维码" style={styles.code}>
              <QrCodeView value={qrText} size={220} />
            </View>
            <Text style={styles.hint}>
              {paid
                ? '已收到款项，体验券已生效'
                : '请学员用微信扫一扫付款，到账后这里会自动更新。没付完可以先关掉，稍后在体验详情里继续收。'}
            </Text>
          </>
        )}
        {needsCode && !!error && only && (
          <Button
            title="重新生成收款码"
            variant="outline"
            fullWidth
            loading={busy}
            onPress={() => create(only.id)}
          />
        )}
      </View>
    </Sheet>
  );
}

const styles = StyleSheet.create({
  body: { gap: spacing.md },
  amount: { ...textStyles.display, textAlign: 'center' },
  code: { alignSelf: 'center' },
  hint: { ...textStyles.captionMuted, lineHeight: 18, textAlign: 'center' },
});
