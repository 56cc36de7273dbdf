import { StyleSheet, Text, View } from 'react-native';

import {
  Button,
  Card,
  colors,
  Empty,
  Icon,
  Loading,
  radius,
  spacing,
  textStyles,
  tintBg,
} from '@/components/ui';
import { INVOICE_STATUS_TEXT } from '@/lib/invoice/labels';
import { standingText, type InvoiceTarget } from '@/lib/invoice/rules';
import { INVOICE_STATUS } from '@/lib/invoice/types';
import type { InvoiceRequest } from '@/lib/invoice/useInvoiceRequest';

/** Shown in place of the form: the loading face, a failure, or the request that exists already. */
export function InvoiceStanding({ target, request }: { target: InvoiceTarget; request: InvoiceRequest }) {
  const { querying, error, status, titleNeedsReview, refresh } = request;
  if (querying) return <Loading text="正在查询开票状态…" />;

  const refreshButton = !target.paymentIds && <Button title="刷新状态" variant="soft" onPress={refresh} />;
  if (error || status === null) {
    return (
      <Empty icon="cloud-offline-outline" title={error}>
        {refreshButton}
      </Empty>
    );
  }

  const issued = status === INVOICE_STATUS.issued;
  const tint = issued ? colors.teal : colors.primary;
  return (
    <Card style={styles.card}>
      <View style={[styles.badge, { backgroundColor: tintBg(tint) }]}>
        <Icon name={issued ? 'checkmark-circle' : 'time'} size={34} color={tint} />
      </View>
      <Text style={textStyles.headline}>{INVOICE_STATUS_TEXT[status] ?? '已申请'}</Text>
      <Text style={styles.text}>{standingText(status, target)}</Text>
      {titleNeedsReview && (
        <Text role="alert" style={styles.notice}>
          抬头或税号与以往开票记录不一致，提交后由财务核对。核对无误后才会开票，有问题会驳回并告诉你原因。
        </Text>
      )}
      {refreshButton}
    </Card>
  );
}

const styles = StyleSheet.create({
  card: {
    alignItems: 'center',
    gap: spacing.md,
    paddingHorizontal: spacing.lg,
    paddingVertical: spacing.xxxl,
  },
  badge: { padding: spacing.lg, borderRadius: radius.pill },
  text: { ...textStyles.detailMuted, marginBottom: spacing.xs, lineHeight: 20, textAlign: 'center' },
  notice: {
    ...textStyles.detail,
    padding: spacing.md,
    borderRadius: radius.md,
    backgroundColor: tintBg(colors.amber),
    lineHeight: 20,
  },
});
