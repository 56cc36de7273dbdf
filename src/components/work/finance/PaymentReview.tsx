/*
 * Shows one payment in a centred sheet and lets a permitted user confirm or reject it. The payment
 * passed in supplies the heading and the starting draft, while a read by its id supplies the
 * evidence and must succeed before the form and the buttons appear. The form edits a single draft
 * that is held here, and both outcomes send from that draft through one shared action, so one
 * `busy` flag disables both buttons.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import { Button, confirmAction, Sheet, showAlert, spacing, textStyles } from '@/components/ui';
import { blockStyles, HrDisclosure, QueryState, useWorkflowAction } from '@/components/work/kit';
import { joined } from '@/lib/format/text';
import { canReviewPayment } from '@/lib/work/core/permissions';
import * as financeReportsApi from '@/lib/work/facades/financeReportsApi';
import * as storeApi from '@/lib/work/facades/storeApi';
import { awaitsReview } from '@/lib/work/finance/labels';
import type { PaymentDetail } from '@/lib/work/finance/payment';
import { newReviewDraft, reviewBody } from '@/lib/work/finance/paymentReview';
import { formatCents } from '@/lib/work/kit/money';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';
import { useWorkStore } from '@/lib/workSession/workStore';

import { EvidenceFiles } from './EvidenceFiles';
import { PaymentReviewForm } from './PaymentReviewForm';

interface PaymentReviewProps {
  /**
   * Seeds the draft once, at mount. A later value changes the heading but leaves what has been
   * typed.
   */
  payment: PaymentDetail;
  onClose: () => void;
  onSaved: () => void;
}

const REJECTION = {
  title: '驳回这笔收款？',
  message: '驳回后收款作废、订单取消（释放场地、课位和还没生效的会员卡），销售会收到通知，核实后重新下单。',
  cancelText: '再想想',
  confirmText: '驳回',
  destructive: true,
};

/** Confirms or rejects an offline payment. Its inputs are kept while it is mounted. */
export function PaymentReview({ payment, onClose, onSaved }: PaymentReviewProps) {
  const { id } = payment;
  const access = useWorkStore((s) => s.access);
  const read = useWorkQuery(financeReportsApi.paymentInfoWithFiles, [id], { cached: true });
  const mayReview = canReviewPayment(access, payment);
  // Needs permission, loaded data and no read error together. If a read reports an error beside
  // data it already has, the evidence stays on screen but the form and buttons go.
  const enabled = mayReview && !!read.data && !read.error;
  // Tied to `enabled`, so the choices belong to a payment that this user can review. The form
  // already shows while they are null and then offers a plain channel pick.
  const { data: options } = useWorkQuery(storeApi.paymentReviewOptions, [id], { enabled, cached: true });
  const [draft, setDraft] = useState(() => newReviewDraft(payment));
  const { busy, sending, error, run, feedback } = useWorkflowAction([draft], onSaved);

  // `options` goes along with the draft because the form offers different fields with and without
  // them.
  const confirm = () => run(() => storeApi.reviewPayment(id, reviewBody(draft, payment, options)), onClose);

  // A reason is compulsory: a remark of spaces alone counts as empty and ends in the alert, before
  // the question is asked. Declining the question sends nothing and keeps the draft.
  async function reject() {
    if (!draft.remark.trim()) {
      await showAlert('请在备注里写驳回原因', '例如：银行没有这笔到账；实际是美团团购，请用美团验券重新收款');
    } else if (await confirmAction(REJECTION)) {
      // Edits to the amount or method in the draft are left out; a rejection carries the trimmed
      // reason and the files alone.
      const rejection = { reason: draft.remark.trim(), attachments: draft.attachments };
      await run(() => storeApi.rejectPaymentReview(id, rejection), onClose);
    }
  }

  // Errors are shown beside the buttons, where they are visible however far the form is scrolled.
  const footer = (
    <View style={styles.footer}>
      {feedback}
      <View style={styles.buttons}>
        <Button variant="outline" title="驳回" disabled={busy} onPress={reject} style={styles.reject} />
        <Button title="确认实际到账" disabled={busy} onPress={confirm} style={styles.confirm} />
      </View>
    </View>
  );

  return (
    <Sheet
      visible
      placement="center"
      title="收款详情与核对"
      maxHeightRatio={0.92}
      sending={sending}
      onClose={onClose}
      // If a colleague was faster there is nothing left to decide, but the message about it is still shown.
      footer={enabled ? footer : error ? feedback : undefined}
    >
      <View style={styles.body}>
        <View>
          <Text style={textStyles.headline}>{formatCents(payment.amount)}</Text>
          <Text style={blockStyles.body}>{payment.orderTitle}</Text>
          <Text style={blockStyles.muted}>{joined([payment.stadiumName, payment.orderNo])}</Text>
        </View>
        <QueryState query={read} />
        {read.data && <Evidence payment={read.data} />}
        {enabled && (
          <PaymentReviewForm
            payment={payment}
            options={options}
            draft={draft}
            onChange={setDraft}
            busy={busy}
          />
        )}
        {!mayReview && awaitsReview(payment) && (
          <Text style={blockStyles.muted}>当前仅可查看，请由具备权限的指定到账确认人办理。</Text>
        )}
      </View>
    </Sheet>
  );
}

/**
 * Takes the payment that was read by id, not the one the sheet was opened with, so the heading and
 * the evidence come from different sources.
 */
function Evidence({
  payment: { reviewRemark, reviewAttachments, voucherImages },
}: {
  payment: PaymentDetail;
}) {
  // Vouchers are bare URLs, so names are made from their position: index 0 becomes 原始凭证 1. With no
  // vouchers the whole disclosure is left out.
  return (
    <>
      <Text style={blockStyles.muted}>{reviewRemark || '尚无确认备注'}</Text>
      <EvidenceFiles value={reviewAttachments} />
      {voucherImages.length > 0 && (
        <HrDisclosure title="原始收款凭证">
          <EvidenceFiles
            value={voucherImages.map((url, index) => ({ name: `原始凭证 ${index + 1}`, url }))}
          />
        </HrDisclosure>
      )}
    </>
  );
}

/**
 * With flex 1 against 2, confirming gets two thirds of the row's width after the gap, and
 * rejecting one third.
 */
const styles = StyleSheet.create({
  body: { gap: spacing.md },
  footer: { gap: spacing.sm },
  buttons: { flexDirection: 'row', gap: spacing.sm },
  reject: { flex: 1 },
  confirm: { flex: 2 },
});
