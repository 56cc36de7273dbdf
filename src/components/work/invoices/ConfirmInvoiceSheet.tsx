/*
 * Draws the dialog in which a staff member issues the invoice for one request. Every date, number,
 * image and tick goes into a single draft, which decides whether the confirm button is enabled and
 * from which the request body is built. A failed send comes back either as changes to that draft,
 * which can bring up a notice with a further tick box, or as an error line at the bottom. The user
 * can then answer the notice and confirm again from the same draft, so nothing has to be typed
 * twice.
 */
import { useRef, useState } from 'react';
import { StyleSheet, Text, View, type ScrollViewInstance } from 'react-native';

import { Button, CheckRow, ErrorLine, Picture, radius, Sheet, spacing } from '@/components/ui';
import { blockStyles, FieldLabel, HrField } from '@/components/work/kit';
import { pickMedia } from '@/lib/device/pickMedia';
import { formatNumber } from '@/lib/format/number';
import { useAction } from '@/lib/load/useAction';
import { useReport } from '@/lib/load/useReport';
import * as financeReportsApi from '@/lib/work/facades/financeReportsApi';
import {
  afterFailure,
  canConfirm,
  confirmationBody,
  INVOICE_IMAGE_QUALITY,
  invoiceImageOf,
  newConfirmation,
  type ConfirmationDraft,
} from '@/lib/work/invoices/confirmation';
import { creditCodeWording } from '@/lib/work/invoices/form';
import { mergedCount, orderNoText } from '@/lib/work/invoices/texts';
import { formatCents } from '@/lib/work/kit/money';

import { type DecisionProps } from './DecisionProps';
import { invoiceStyles } from './invoiceStyles';
import { NoticeBox, NoticeText } from './Notice';

/**
 * The sheet is visible for as long as it is mounted, so the parent opens and closes it by mounting
 * and unmounting it. Each opening therefore starts with a new draft.
 */
export function ConfirmInvoiceSheet({ request, onClose, onDone }: DecisionProps) {
  const { busy, run } = useAction();
  // Lets the block of refusals at the bottom scroll itself into view. The scroll hangs on the
  // layout of that block, so it runs once the new text has a height, and again when that height
  // changes.
  const body = useRef<ScrollViewInstance>(null);
  // The function runs on the first render only. If the request is loaded again while the sheet is
  // open, the values already entered stay.
  const [draft, setDraft] = useState(() => newConfirmation(request));
  // Merges into the state held at that moment, not into the draft of this render. Picking an image
  // takes time, and an invoice number typed meanwhile would be lost if the older draft were
  // written back.
  const change = (changes: Partial<ConfirmationDraft>) => setDraft((held) => ({ ...held, ...changes }));
  const { mismatch, quotaWarning } = draft;
  const error = useReport([draft]);
  const { title, amount, order, appliedByName, titleCheck } = request;
  const merged = mergedCount(request);
  // A count of 0 gives an empty text, so a single order shows just title and amount. A count of 3
  // adds the note that 3 orders share one invoice.
  const together = merged ? `（合并 ${formatNumber(merged)} 笔订单，一起开一张）` : '';

  const confirm = () =>
    run({
      // Empties the message of the last try before sending, so that an old refusal does not stand
      // beside a new attempt.
      request() {
        error.say('');
        return financeReportsApi.confirmInvoice(request.id, confirmationBody(request, draft));
      },
      onDone,
      // Failures that the form can answer arrive as draft changes and are merged in, as long as
      // the report is still open. In the other cases the failure goes to the error line, with the
      // given text as its fallback.
      onError(failure) {
        const doubt = afterFailure(failure);
        if (doubt && error.isOpen()) change(doubt);
        else error.fail(failure, '开票失败，请重试');
      },
    });

  // One builder for the three confirmations, each of which stands in its own notice. The name is
  // both the flag it reads and the key it flips, so a new tick box needs a boolean field of that
  // name in the draft.
  const tick = (name: 'orderChecked' | 'titleChecked' | 'forced', label: string) => (
    <CheckRow label={label} checked={draft[name]} onPress={() => change({ [name]: !draft[name] })} />
  );

  return (
    <Sheet
      visible
      placement="center"
      title="确认开票"
      bodyRef={body}
      sending={busy}
      onClose={onClose}
      footer={
        <Button
          fullWidth
          title="确认开票"
          loading={busy}
          disabled={!canConfirm(request, draft)}
          onPress={confirm}
        />
      }
    >
      <View style={invoiceStyles.stack}>
        <Text
          style={blockStyles.title}
        >{`${title || '未填写抬头'} · ${formatCents(amount)}${together}`}</Text>
        {!!titleCheck.error && (
          <ErrorLine
            text={`这张申请的抬头或税号还不能开票：${creditCodeWording(titleCheck.error)}。请在网页端「修改开票信息」改正后再开。`}
          />
        )}
        {request.requiresOrderReview && (
          <NoticeBox>
            <NoticeText>
              {`这张申请由「${appliedByName || '员工'}」提交，关联订单 ${orderNoText(order?.orderNo || '-')}。开票前请核对抬头、金额与这张销售订单是否对应。`}
            </NoticeText>
            {tick('orderChecked', '已人工核对发票申请与关联销售订单一致')}
          </NoticeBox>
        )}
        {mismatch && (
          <NoticeBox>
            <NoticeText strong>抬头与税号和以往开票记录不一致，请核对</NoticeText>
            <History lead="这个税号以前开票用的抬头是：" entries={mismatch.historyTitles} />
            <History lead="这个抬头以前开票用的税号是：" entries={mismatch.historyTaxNos} />
            {tick('titleChecked', '已核对无误，按申请填写的抬头和税号开票')}
          </NoticeBox>
        )}
        <HrField
          label="开票日期（必填） YYYY-MM-DD"
          value={draft.invoiceDate}
          onChange={(invoiceDate) => change({ invoiceDate })}
        />
        <InvoiceImage image={draft.image} onChange={(image) => change({ image })} />
        <HrField
          label="发票号码"
          placeholder="选填"
          value={draft.invoiceNo}
          onChange={(invoiceNo) => change({ invoiceNo })}
        />
        {!!(quotaWarning || error.text) && (
          // The text of a refusal comes last, where a small screen would hide it.
          <View onLayout={() => body.current?.scrollToEnd()} style={invoiceStyles.stack}>
            {!!quotaWarning && (
              <NoticeBox>
                <NoticeText>{quotaWarning}</NoticeText>
                {tick('forced', '已知超出月度额度，仍要强制开具（会在发票备注里记一笔）')}
              </NoticeBox>
            )}
            <ErrorLine text={error.text} />
          </View>
        )}
      </View>
    </Sheet>
  );
}

/**
 * An empty list gives false, which React draws as nothing, so the lead never stands alone. Two
 * entries A and B read as the lead followed by A、B.
 */
const History = ({ lead, entries }: { lead: string; entries: string[] }) =>
  entries.length > 0 && <NoticeText>{lead + entries.join('、')}</NoticeText>;

/**
 * Has a busy state of its own, apart from that of the sheet, so reading a file does not show as
 * sending the invoice.
 */
function InvoiceImage({ image, onChange }: { image: string; onChange: (image: string) => void }) {
  const { busy, run } = useAction();
  const pick = () =>
    run({
      async request() {
        // An empty result leaves picked undefined, and then the image chosen before stays in the
        // draft. The base64 data is requested because the image is kept as one string, which also
        // feeds the preview.
        const [picked] = await pickMedia({ quality: INVOICE_IMAGE_QUALITY, base64: true });
        if (picked) onChange(invoiceImageOf(picked));
      },
      onError: '选择发票文件失败',
    });

  // Busy is tested before the image, so choosing a replacement reads as loading and not as an
  // offer to choose again.
  return (
    <View style={styles.field}>
      <FieldLabel text="已开具的发票文件（必填）" />
      {!!image && <Picture uri={image} alt="发票图片" cachePolicy="memory" style={styles.preview} />}
      <Button
        variant="outline"
        size="sm"
        title={busy ? '读取中…' : image ? '重新选择发票图片' : '选择发票图片'}
        disabled={busy}
        onPress={pick}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  field: { alignItems: 'flex-start', gap: spacing.sm },
  preview: { width: 96, height: 96, borderRadius: radius.md },
});
