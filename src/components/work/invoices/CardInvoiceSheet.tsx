/*
 * Walks through an invoice application in one sheet: choose a payment, then fill in the form.
 * `chosenPayment` decides which of the two steps shows, and a single `Draft` carries the choice,
 * the typed form and any mismatch between title and tax number. Submitting checks locally before
 * it sends. A mismatch reported by the server goes into the draft, and while it applies it must be
 * ticked before the next attempt. The payments are loaded by the caller, which `onChanged` asks
 * for fresh ones.
 */
import { useRef, useState } from 'react';
import { StyleSheet, Text, View, type ScrollViewInstance } from 'react-native';

import { alertError, Button, CheckRow, ErrorLine, Sheet, showAlert } from '@/components/ui';
import { blockStyles, KV, LinkChip, SectionTitle } from '@/components/work/kit';
import { formatNumber } from '@/lib/format/number';
import { titleMismatchLines, titleMismatchOf, type InvoiceTitleMismatch } from '@/lib/invoice/party';
import { unlessChanged } from '@/lib/load/unlessChanged';
import { useAction } from '@/lib/load/useAction';
import * as salesApi from '@/lib/work/facades/salesApi';
import * as workbenchApi from '@/lib/work/facades/workbenchApi';
import {
  appliedText,
  buildInvoiceBody,
  creditCodeWording,
  defaultInvoiceForm,
  isSameParty,
  type InvoiceForm,
} from '@/lib/work/invoices/form';
import {
  chosenPayment,
  invoicePaymentName,
  invoiceRegionText,
  mayConfirmTitle,
  noPaymentText,
} from '@/lib/work/invoices/rules';
import type { CardInvoiceInfo, InvoiceablePayment } from '@/lib/work/invoices/types';
import { formatCents } from '@/lib/work/kit/money';
import { useWorkQuery } from '@/lib/workSession/useWorkQuery';
import { useWorkStore } from '@/lib/workSession/workStore';

import { InvoiceFormFields, QuoteBox } from './InvoiceFormFields';
import { invoiceStyles } from './invoiceStyles';
import { NoticeBox, NoticeText } from './Notice';
import { PaymentRow, ReapplyLine } from './PaymentRow';

interface CardInvoiceSheetProps {
  visible: boolean;
  /** "订单" also switches the list's wording from a card to an order. */
  subjectLabel?: string;
  cardName: string;
  /** Whether the money was for courts. */
  forCourts?: boolean;
  data?: CardInvoiceInfo | null;
  loading?: boolean;
  error?: string;
  canSuggest: boolean;
  /** The end of the success message: where the issued invoice will appear. */
  whereToCheck: string;
  onClose: () => void;
  /** Asks for `data` to be loaded again. */
  onChanged: () => unknown;
  /**
   * Without it the list offers no link to the invoices that already exist.
   */
  onViewInvoice?: (invoiceId: number) => void;
}

/**
 * `paymentId` names the payment that the other fields belong to. They are ignored as soon as a
 * different payment is the current one.
 */
interface Draft {
  paymentId: number | null;
  /** Null until something is typed. */
  form: InvoiceForm | null;
  /**
   * Comes from a refused submission. `ticked` is the user's answer to this very mismatch, so the
   * two are reset together.
   */
  mismatch: InvoiceTitleMismatch | null;
  ticked: boolean;
}

const NO_DRAFT: Draft = { paymentId: null, form: null, mismatch: null, ticked: false };

/** Applies for the invoice of one payment of a card or an order. */
export function CardInvoiceSheet(props: CardInvoiceSheetProps) {
  const {
    visible,
    subjectLabel = '会员卡',
    cardName,
    forCourts,
    data,
    canSuggest,
    onClose,
    onChanged,
  } = props;
  const confirmsTitles = useWorkStore((s) => mayConfirmTitle(s.access));
  const me = useWorkQuery(workbenchApi.staffMe, [], { enabled: visible, cached: true });
  const { busy, run } = useAction();
  const body = useRef<ScrollViewInstance>(null);
  // A ref and not state: the layout callback writes it and the error handler reads it, and no
  // render depends on it.
  const noticeTop = useRef(0);

  const [held, setDraft] = useState(NO_DRAFT);
  // A payment can be current without having been picked, when it is the only one. `held.paymentId`
  // is then still null, and `isSole` hides the link for changing the payment.
  const { payment, isSole } = chosenPayment(data?.payments ?? [], held.paymentId);
  // The form belongs to one payment, and starts empty for another.
  const draft = held.paymentId === payment?.paymentId ? held : NO_DRAFT;
  const { mismatch, ticked } = draft;
  // Until the first edit the defaults are worked out anew on each render and not stored, so they
  // follow a reloaded payment.
  const form = payment && (draft.form ?? defaultInvoiceForm(payment, forCourts));

  // Changing the party drops the mismatch and its tick, since both were about the previous title
  // and number. An edit that leaves the party alone keeps them. Writing `paymentId` each time ties
  // the form to a sole payment that was never picked from the list.
  function edit(next: InvoiceForm) {
    if (!payment || !form) return;
    setDraft({ ...(isSameParty(form, next) ? draft : NO_DRAFT), paymentId: payment.paymentId, form: next });
  }

  // Throws the draft away, so reopening starts from the beginning.
  function close() {
    setDraft(NO_DRAFT);
    onClose();
  }

  function submit() {
    // `visible` is checked as well, so a press that lands after the sheet was told to close sends
    // nothing.
    if (!visible || !payment || !form) return;
    // Comes before the body is built, so an unanswered mismatch is the first thing the user hears
    // about.
    if (mismatch && !ticked) {
      return void showAlert('还不能提交', '请核对抬头和统一社会信用代码后勾选「已核对无误」');
    }
    // The tick counts as a confirmation only for staff who may confirm titles. For others the
    // argument is false even with the box ticked.
    const built = buildInvoiceBody(payment, form, confirmsTitles && ticked);
    if (!built.ok) return void showAlert('还不能提交', creditCodeWording(built.message));
    void run({
      request: () => salesApi.applyInvoice(built.body),
      onMade: (receipt) =>
        void showAlert('已提交开票申请', appliedText(built.body.amount, receipt) + props.whereToCheck),
      // `held` is the draft as it was when submitting, and `unlessChanged` gets it for comparison,
      // so that a draft altered while the request ran is not simply overwritten. This is why
      // `close` is not reused here.
      onDone() {
        onChanged();
        setDraft(unlessChanged(held, NO_DRAFT));
        onClose();
      },
      onError(error) {
        // Splits the failures in two: a mismatch is something the user can answer in the form,
        // while any other error gets an alert.
        const found = titleMismatchOf(error);
        if (!found) {
          alertError('提交失败', error, '网络不太好，请稍后再试');
          // Reloads after a failure as well. If only the reply was lost, the application may exist
          // already, and the payments on screen would be out of date.
          return void onChanged();
        }
        // Builds on the current draft, so text typed during the request is kept. The tick is
        // cleared because an earlier answer must not count for a newly reported mismatch.
        setDraft((current) => ({ ...current, mismatch: found, ticked: false }));
        // The button is pressed at the end of a long form, and the box appears near its top.
        return body.current?.scrollTo({ y: noticeTop.current });
      },
    });
  }

  // The payment switches title, footer and content together, so the submit button exists only
  // beside a form. While a request runs, `busy ||` makes the link for changing the payment do
  // nothing, which keeps the draft in place for the result.
  return (
    <Sheet
      visible={visible}
      placement="center"
      maxHeightRatio={0.92}
      title={payment ? '开票申请' : '选择要开票的收款'}
      bodyRef={body}
      sending={busy}
      onClose={close}
      footer={payment && <Button fullWidth title="提交开票申请" loading={busy} onPress={submit} />}
    >
      {payment && form ? (
        <View style={invoiceStyles.stack}>
          <SectionTitle title="一、开票资料" />
          <PaymentFacts payment={payment} subjectLabel={subjectLabel} cardName={cardName} />
          {!isSole && <LinkChip label="换一笔收款" onPress={() => busy || setDraft(NO_DRAFT)} />}
          <View onLayout={({ nativeEvent }) => (noticeTop.current = nativeEvent.layout.y)}>
            <QuoteBox>
              <KV k="申请人" v={me.data?.name} />
              <KV k="区域" v={invoiceRegionText(payment)} />
            </QuoteBox>
          </View>
          <InvoiceFormFields
            payment={payment}
            form={form}
            canSuggest={canSuggest}
            onChange={edit}
            partyNotice={
              mismatch && (
                <NoticeBox alert>
                  <NoticeText strong>抬头与税号和历史记录不一致，请核对</NoticeText>
                  {titleMismatchLines(mismatch).map((line) => (
                    <NoticeText key={line}>{line}</NoticeText>
                  ))}
                  <CheckRow
                    label="已核对无误，仍按现在填写的抬头和税号提交"
                    checked={ticked}
                    onPress={() => setDraft({ ...draft, ticked: !ticked })}
                  />
                </NoticeBox>
              )
            }
          />
        </View>
      ) : (
        <PaymentList {...props} onChoose={(paymentId) => setDraft({ ...NO_DRAFT, paymentId })} />
      )}
    </Sheet>
  );
}

/**
 * Amounts are in cents until `formatCents`. The refund line appears only above zero. The card note
 * appears from two cards on: a payment for 3 cards gets one application covering all three, not
 * one for each.
 */
function PaymentFacts(props: { payment: InvoiceablePayment; subjectLabel: string; cardName: string }) {
  const { payment, subjectLabel, cardName } = props;
  return (
    <>
      <QuoteBox>
        <KV k={subjectLabel} v={cardName} />
        <KV k="收款" v={invoicePaymentName(payment)} />
        <KV strong k="最多可开" v={formatCents(payment.invoiceableAmount)} />
        {payment.refundedAmount > 0 && <KV k="已退款" v={formatCents(payment.refundedAmount)} />}
      </QuoteBox>
      <ReapplyLine payment={payment} />
      {payment.cardCount > 1 && (
        <Text style={blockStyles.muted}>
          {`这笔收款一共买了 ${payment.cardCount} 张卡，发票按整笔收款开，一笔收款只能申请一次。`}
        </Text>
      )}
    </>
  );
}

function PaymentList(props: CardInvoiceSheetProps & { onChoose: (paymentId: number) => void }) {
  const { subjectLabel, data, loading, error = '', onViewInvoice, onChoose } = props;
  // Anything but "订单" gives the card wording. That includes an undefined label, because the
  // default set in `CardInvoiceSheet` is not part of the props spread into this list.
  const subject = subjectLabel === '订单' ? '订单' : '卡';
  const { payments = [], hiddenCount = 0 } = data ?? {};

  // The text for "no payments" waits until loading has ended without an error, so a failed query
  // is not presented as an empty result. Once payments exist, an error is shown above them and the
  // list stays usable.
  if (payments.length === 0) {
    return (
      <View style={invoiceStyles.stack}>
        {loading && <Text style={blockStyles.muted}>{`正在查询这张${subject}的收款…`}</Text>}
        <ErrorLine text={error} />
        {!loading && !error && (
          <Text style={blockStyles.muted}>{`${noPaymentText(subject, hiddenCount)}。`}</Text>
        )}
      </View>
    );
  }
  return (
    <View style={invoiceStyles.stack}>
      <ErrorLine text={error} />
      <Text style={blockStyles.muted}>发票按收款记录开，点一笔「可开票」的收款继续。</Text>
      {payments.map(({ invoice, ...payment }) => (
        <View key={payment.paymentId}>
          <PaymentRow payment={{ ...payment, invoice }} onPress={() => onChoose(payment.paymentId)} />
          {invoice && onViewInvoice && (
            <View style={styles.link}>
              <LinkChip label="查看发票详情" onPress={() => onViewInvoice(invoice.id)} />
            </View>
          )}
        </View>
      ))}
      {hiddenCount > 0 && (
        <Text style={blockStyles.muted}>
          {`另有 ${formatNumber(hiddenCount)} 笔收款是在其他门店收的，请切换到对应门店再开票。`}
        </Text>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  link: { alignSelf: 'flex-end' },
});
