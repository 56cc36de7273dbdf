/*
 * Renders the fields of a payment review as a controlled form: it holds no state and hands each
 * edit up as a whole new draft. With options it offers the seller and the method, and without them
 * a single channel pick. The remark and the files are shown in both cases.
 */
import { Text } from 'react-native';

import { blockStyles, HrField, HrPick } from '@/components/work/kit';
import type { FinancePayment, PaymentReviewOptions } from '@/lib/work/finance/payment';
import {
  channelChoices,
  chosenIn,
  methodChoices,
  sellerChoices,
  withMethod,
  type ReviewDraft,
} from '@/lib/work/finance/paymentReview';
import { formatCents } from '@/lib/work/kit/money';

import { EvidenceFiles } from './EvidenceFiles';

interface PaymentReviewFormProps {
  payment: FinancePayment;
  /** Null while they load, and when they could not be read. */
  options: PaymentReviewOptions | null;
  draft: ReviewDraft;
  onChange: (draft: ReviewDraft) => void;
  busy: boolean;
}

export function PaymentReviewForm({ payment, options, draft, onChange, busy }: PaymentReviewFormProps) {
  // Builds on the draft of the current render, so two calls within one event would both start from
  // it and the later one would win.
  const change = (changes: Partial<ReviewDraft>) => onChange({ ...draft, ...changes });
  // What the picks show is worked out from the draft and the options on each render, not stored,
  // so it follows the options as soon as they arrive.
  const chosen = options && chosenIn(draft, payment, options);

  // A method goes through `withMethod`, which also gets the options, instead of a plain merge. The
  // amount is locked just when `amountEditable` is exactly false; with null options the comparison
  // sees undefined and the field stays editable.
  return (
    <>
      {options && chosen ? (
        <>
          {chosen.fixedSeller ? (
            <Text style={blockStyles.muted}>{chosen.fixedSeller}</Text>
          ) : (
            <HrPick
              label="收款主体"
              value={chosen.sellerId}
              options={sellerChoices(options)}
              onChange={(sellerId) => change({ sellerId })}
            />
          )}
          <HrPick
            label="收款方式"
            value={chosen.typeId}
            options={methodChoices(payment, options)}
            onChange={(typeId) => onChange(withMethod(draft, options, typeId))}
          />
        </>
      ) : (
        <HrPick
          label="实际收款方式"
          value={draft.provider}
          options={channelChoices(payment)}
          onChange={(provider) => change({ provider })}
        />
      )}
      {options?.amountEditable === false ? (
        <Text style={blockStyles.muted}>
          {`实收金额：${formatCents(payment.amount)}（收款时已入账，金额不能在这里改；多收、少收请走退款或补收）`}
        </Text>
      ) : (
        <HrField
          label="实收金额（元）"
          keyboardType="decimal-pad"
          value={draft.amount}
          onChange={(amount) => change({ amount })}
        />
      )}
      <HrField
        multiline
        label="确认备注（驳回时写原因）"
        value={draft.remark}
        onChange={(remark) => change({ remark })}
      />
      <EvidenceFiles
        value={draft.attachments}
        disabled={busy}
        onChange={(attachments) => change({ attachments })}
      />
      <Text style={blockStyles.muted}>
        请核对收款主体、收款方式和实收金额再确认；确认后不能再改，改动会记进这笔收款的操作日志。钱没到账、或方式录错又改不了的，在备注写清原因后点「驳回」。
      </Text>
    </>
  );
}
