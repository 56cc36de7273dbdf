/*
 * Lets staff apply for a refund of one card. The typed worth is checked against the card, and once
 * it is valid and has rested, a quote is fetched for it. The form is then put together on each
 * render from defaults, the quote and what staff typed over it, so no copy of the quote is kept in
 * state. `refundArgs` checks the result on submit, and the application goes out as a card
 * operation that announces `cardsChanged`. The payee's bank details live one level up and outlast
 * a single application.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import {
  Button,
  Chip,
  colors,
  ErrorLine,
  radius,
  RetryLine,
  Sheet,
  showAlert,
  spacing,
  TextField,
  textStyles,
} from '@/components/ui';
import { FieldLabel, FilterRow, Hint, KV } from '@/components/work/kit';
import { useAction } from '@/lib/load/useAction';
import { useDebounced } from '@/lib/load/useDebounced';
import { useLoad } from '@/lib/load/useLoad';
import { refundKindPaysMember } from '@/lib/work/approvals/refundKinds';
import { cardsChanged } from '@/lib/work/cards/api';
import { ITEM_TYPE } from '@/lib/work/cards/labels';
import {
  REFUND_WORTH_INITIAL,
  refundWorthCheck,
  REMARK_LENGTH,
  worthNoun,
} from '@/lib/work/cards/operationForms';
import {
  needsBankInfo,
  NO_BANK_INFO,
  NO_PAYOUT_NOTE,
  quotedFields,
  quoteRows,
  refundArgs,
  refundKindsOffered,
  reviewPathOf,
  type RefundBankInfo,
  type RefundForm,
} from '@/lib/work/cards/refundForm';
import type { CardRefundQuote, WorkMemberCard } from '@/lib/work/cards/types';
import { cardUnit, remainingWorth, worthWithUnit } from '@/lib/work/cards/worth';
import * as salesApi from '@/lib/work/facades/salesApi';

import { OperationAttachments } from './OperationAttachments';

/**
 * How long the worth must stay the same, in milliseconds, before a quote is asked for.
 */
const QUIET_MS = 400;

interface RefundApplySheetProps {
  /** The sheet shows while there is one. */
  card: WorkMemberCard | null;
  onClose: () => void;
  /** After an application was filed, before `onClose`. */
  onDone?: () => void;
}

/**
 * Stays mounted between cards, while the application inside exists only as long as there is a
 * card. The key on `card.id` gives another card a fresh application, so worth, entries and
 * pictures do not carry over. Only `payee` does, under the member check.
 */
export function RefundApplySheet({ card, ...leaving }: RefundApplySheetProps) {
  // A payee is kept for the same member's next card, and never offered for somebody else's.
  const [payee, setPayee] = useState({ memberId: 0, bankInfo: NO_BANK_INFO });
  return (
    card && (
      <RefundApplication
        key={card.id}
        {...leaving}
        card={card}
        bankInfo={payee.memberId === card.memberId ? payee.bankInfo : NO_BANK_INFO}
        onBankInfo={(bankInfo) => setPayee({ memberId: card.memberId, bankInfo })}
      />
    )
  );
}

interface RefundApplicationProps extends RefundApplySheetProps {
  card: WorkMemberCard;
  bankInfo: RefundBankInfo;
  onBankInfo: (bankInfo: RefundBankInfo) => void;
}

/**
 * The bank details are left out because the parent holds them. They are joined in when `form` is
 * built.
 */
type Entries = Omit<RefundForm, 'bankInfo'>;

/**
 * Holds for a field as long as neither the quote nor staff have given it a value.
 */
const BLANK: Entries = { amount: '', kind: 'actual', path: 'bank', remark: '' };

function RefundApplication({ card, bankInfo, onBankInfo, onClose, onDone }: RefundApplicationProps) {
  const { itemType, category } = card;
  // Kept as text, just as typed. The number is derived from it through `check`.
  const [typedWorth, setTypedWorth] = useState(REFUND_WORTH_INITIAL);
  const [tooMuch, setTooMuch] = useState('');
  // Only what staff have typed since they entered the worth. The quote fills in the rest.
  const [entries, setEntries] = useState<Partial<Entries>>({});
  const [attachment, setAttachment] = useState<string[]>([]);
  // Set by the attachments below. It blocks the submit button, so an application cannot leave
  // without a picture that is still on its way.
  const [uploading, setUploading] = useState(false);
  // Merges into the entries held at that moment, so two changes in one render do not undo each
  // other.
  const change = (changes: Partial<Entries>) => setEntries((held) => ({ ...held, ...changes }));

  const check = refundWorthCheck(typedWorth, card);
  // Zero stands for nothing to quote, whether the text is invalid or more than the card holds. It
  // turns the request off and picks the hint that asks for a worth.
  const worth = check.state === 'ok' ? check.worth : 0;
  // The debounced value lags behind the typed one, and they are equal only after a pause. When
  // staff type 12, the worth is 1 and then 12. If the 2 follows within the pause, nothing is asked
  // for 1.
  const isSettled = useDebounced(worth, QUIET_MS) === worth;
  // Bound to the worth, so another worth means another quote. Reloading on focus is off, so the
  // amounts do not shift under staff who leave the screen and return.
  const quoted = useLoad(() => salesApi.refundOptions(card.id, worth), [worth], {
    enabled: worth > 0 && isSettled,
    reloadOnFocus: false,
    fallbackError: '报价失败',
  });
  const quote = quoted.data;
  // The order is the rule: later parts win. If the quote fills in an amount of 80 and staff type
  // 75, the form holds 75 even after the same worth is quoted again. A field that staff emptied
  // stays empty, because an empty string is an entry too.
  const form: RefundForm = { ...BLANK, ...(quote && quotedFields(quote)), ...entries, bankInfo };
  // Worked out from the merged form, so the note about the review follows the amount and kind as
  // they are changed.
  const review = reviewPathOf(form, quote);
  // Money that was invoiced is not paid back, whatever the rules say.
  const isHeldBack = refundKindPaysMember(form.kind) && !!quote?.invoiced.length;
  const what = `退款${worthNoun(itemType)}`;
  const action = useAction();

  // A new worth makes the old amount and way of payment stale, so both are dropped and come from
  // the next quote or the defaults. The kind and the remark do not depend on the worth and are
  // kept. Entries of amount 50, kind `actual` and a remark shrink to the last two.
  function typeWorth(typed: string) {
    setTypedWorth(typed);
    setTooMuch('');
    setEntries(({ kind, remark }) => ({ ...(kind && { kind }), ...(remark && { remark }) }));
  }

  // Runs when the field loses focus, not on each key, so that staff can correct a number first.
  // The text is reset, and the next `check` no longer knows of the excess. That is why its message
  // is copied to `tooMuch` beforehand, where it stays until somebody types again.
  function checkWorth() {
    if (check.state !== 'exceeds') return;
    setTypedWorth(REFUND_WORTH_INITIAL);
    setTooMuch(check.message);
  }

  function submit() {
    const checked = refundArgs(check, form, quote);
    // `fault` holds the arguments for the alert. Nothing is sent in that case, and the sheet stays
    // open with all entries.
    if ('fault' in checked) return showAlert(...checked.fault);
    const { args } = checked;
    return action.run({
      request: () =>
        salesApi.applyCardOperation({
          cardId: card.id,
          type: 'refund',
          remark: form.remark.trim(),
          attachment,
          args,
        }),
      announces: cardsChanged,
      // `review` is the one from the render in which submit was pressed, so the message matches
      // what staff saw.
      onMade: () => void showAlert('已提交退卡申请', review?.after),
      // A method written this way does not bring its own name into scope. The call inside
      // therefore reaches the `onDone` prop and not itself.
      onDone() {
        onDone?.();
        onClose();
      },
      onError: '提交失败',
    });
  }

  // Under the worth field stands the quote, a retry line, the message about too much, or a hint.
  // The hint gets the fixed height of `awaited` only while a quote is expected, not while the
  // worth is still empty.
  return (
    <Sheet
      visible
      placement="center"
      title="申请退卡"
      maxHeightRatio={0.92}
      sending={action.busy}
      onClose={onClose}
      footer={
        <Button fullWidth title="提交退卡申请" loading={action.busy} disabled={uploading} onPress={submit} />
      }
    >
      <View style={styles.fields}>
        <View style={styles.box}>
          <KV k="会员卡" v={card.name} />
          <KV k="持卡人" v={`${card.memberName} ${card.memberPhone}`} />
          <KV k="卡内剩余" v={worthWithUnit(remainingWorth(card), itemType, category)} />
        </View>
        <TextField
          label={
            itemType === ITEM_TYPE.amount ? '退款金额（元）' : `退款数量（${cardUnit(itemType, category)}）`
          }
          placeholder={`请输入${what}`}
          keyboardType="decimal-pad"
          value={typedWorth}
          onChangeText={typeWorth}
          onBlur={checkWorth}
        />
        {check.state === 'invalid' && <ErrorLine text={check.message} />}
        <ErrorLine text={tooMuch} />
        {!!quoted.error && <RetryLine error={quoted.error} onRetry={quoted.reload} />}
        {quote && <QuoteBox form={form} quote={quote} />}
        {!quote && !quoted.error && !tooMuch && (
          <View style={worth > 0 && [styles.box, styles.awaited]}>
            <Hint>{worth > 0 ? '正在计算可退金额…' : `填写${what}后，按卡内剩余折算退款价值。`}</Hint>
          </View>
        )}
        <TextField
          label="实际退款（元）"
          placeholder="请输入实际退款"
          keyboardType="decimal-pad"
          value={form.amount}
          onChangeText={(amount) => change({ amount })}
        />
        {review && !isHeldBack && (
          <Text style={[styles.note, review.warns && styles.warning]}>{review.before}</Text>
        )}

        <FieldLabel text="退款路径" />
        <FilterRow>
          {refundKindsOffered(form, quote).map(({ value, label }) => (
            <Chip
              key={value}
              size="sm"
              label={label}
              selected={value === form.kind}
              onPress={() => change({ kind: value })}
            />
          ))}
        </FilterRow>
        {refundKindPaysMember(form.kind) ? (
          <Payout form={form} quote={quote} onPath={(path) => change({ path })} onBankInfo={onBankInfo} />
        ) : (
          <Hint lines={0}>{NO_PAYOUT_NOTE[form.kind]}</Hint>
        )}

        <TextField
          multiline
          label="备注（退费方案或计算公式）"
          placeholder="学员情况、特殊原因（审批时可见）"
          maxLength={REMARK_LENGTH}
          value={form.remark}
          onChangeText={(remark) => change({ remark })}
        />
        <OperationAttachments
          cardId={card.id}
          urls={attachment}
          disabled={action.busy}
          onChange={setAttachment}
          onBusy={setUploading}
        />
      </View>
    </Sheet>
  );
}

/**
 * The rows are worked out from the form as well as the quote, so they can follow what staff type.
 * Labels serve as keys and must differ.
 */
function QuoteBox({ form, quote }: { form: RefundForm; quote: CardRefundQuote }) {
  return (
    <View style={styles.box}>
      {quoteRows(form, quote).map(({ label, value, strong }) => (
        <View key={label} style={styles.quoteRow}>
          <Text style={textStyles.detailMuted}>{label}</Text>
          <Text style={[strong ? textStyles.title : textStyles.detail, styles.quoteValue]}>{value}</Text>
        </View>
      ))}
      {quote.invoiced.length > 0 && (
        <ErrorLine text={`购卡款已开发票（${quote.invoiced.join('、')}），需先红冲后再申请`} />
      )}
    </View>
  );
}

/**
 * Each inner array is one line of the form, with its fields side by side. `key` names the entry of
 * the bank details that the field edits, and the rest of each object is passed to the TextField as
 * props. `as const` keeps the keys literal, so that `bankInfo[key]` can be typed. A line needs at
 * least one field, since its first key also identifies the row.
 */
const BANK_ROWS = [
  [
    { key: 'accountName', label: '收款人姓名' },
    { key: 'phone', label: '联系电话', keyboardType: 'phone-pad' },
  ],
  [
    { key: 'bankName', label: '开户行' },
    { key: 'bankBranch', label: '支行' },
  ],
  [{ key: 'bankAccount', label: '银行卡号', keyboardType: 'number-pad' }],
] as const;

interface PayoutProps {
  form: RefundForm;
  /**
   * Null as long as there is no quote. Paying back the original way is disabled then, but the hint
   * that explains why appears only when the quote says `false` outright.
   */
  quote: CardRefundQuote | null;
  onPath: (path: RefundForm['path']) => void;
  onBankInfo: (bankInfo: RefundBankInfo) => void;
}

/**
 * Appears only for kinds that pay the member. Every keystroke sends the complete bank details up
 * to `RefundApplySheet`, with one field replaced, which is how they survive a change of card.
 */
function Payout({ form, quote, onPath, onBankInfo }: PayoutProps) {
  const { path, bankInfo } = form;
  return (
    <>
      <FieldLabel text="退回方式" />
      <FilterRow>
        <Chip
          size="sm"
          label="原路退回"
          selected={path === 'original'}
          disabled={!quote?.onlineFunded}
          onPress={() => onPath('original')}
        />
        <Chip size="sm" label="对公 / 转账" selected={path === 'bank'} onPress={() => onPath('bank')} />
      </FilterRow>
      {quote?.onlineFunded === false && (
        <Hint lines={0}>这笔购卡款没走线上收款方式（只有微信支付能原路退回），只能对公或现金转账退款</Hint>
      )}
      {needsBankInfo(form) &&
        BANK_ROWS.map((row) => (
          <View key={row[0].key} style={styles.row}>
            {row.map(({ key, ...field }) => (
              <View key={key} style={styles.fill}>
                <TextField
                  {...field}
                  value={bankInfo[key]}
                  onChangeText={(typed) => onBankInfo({ ...bankInfo, [key]: typed })}
                />
              </View>
            ))}
          </View>
        ))}
    </>
  );
}

const styles = StyleSheet.create({
  fields: { gap: 10 },
  box: {
    paddingVertical: spacing.sm,
    paddingHorizontal: spacing.md,
    borderRadius: radius.md,
    backgroundColor: colors.bg,
  },
  // The height of the quote, so that the fields do not move while somebody types.
  awaited: { height: 132 },
  quoteRow: { flexDirection: 'row', alignItems: 'center', gap: spacing.md, paddingVertical: 5 },
  quoteValue: { flex: 1, textAlign: 'right' },
  note: { ...textStyles.caption, lineHeight: 17, color: colors.teal },
  warning: { color: colors.accent },
  row: { flexDirection: 'row', gap: spacing.sm },
  fill: { flex: 1 },
});
