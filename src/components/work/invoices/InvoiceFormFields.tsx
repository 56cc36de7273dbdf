/*
 * Draws the input fields of an invoice application for one payment. The form is held by the
 * caller: each edit builds a complete new form and hands it to onChange, and the hints below the
 * fields are worked out again from the form that comes back. The payment is only read, for the
 * seller, the voucher text and the highest amount. Choosing a title type is the one edit that
 * passes through a helper, since it may affect other fields.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View, type KeyboardTypeOptions } from 'react-native';

import { Chip, ChipGroup, ErrorLine, LabeledChips, spacing } from '@/components/ui';
import { blockStyles, HrField, KV, SectionTitle, bareCents } from '@/components/work/kit';
import { INVOICE_TITLE_TYPES } from '@/lib/invoice/labels';
import { paymentChannelLabel } from '@/lib/work/finance/labels';
import {
  emailHint,
  isSpecialInvoice,
  taxNoHint,
  withTitleType,
  type InvoiceForm,
} from '@/lib/work/invoices/form';
import { INVOICE_GOODS_OPTIONS, INVOICE_TYPES } from '@/lib/work/invoices/labels';
import { invoiceVoucherText } from '@/lib/work/invoices/rules';
import type { InvoiceablePayment } from '@/lib/work/invoices/types';
import { useTitleSuggestions } from '@/lib/work/invoices/useTitleSuggestions';

import { timeWithYear } from './timeWithYear';
import { TitleSuggestions } from './TitleSuggestions';

interface InvoiceFormFieldsProps {
  payment: InvoiceablePayment;
  form: InvoiceForm;
  canSuggest: boolean;
  /** Stands under the title and its tax number. */
  partyNotice: ReactNode;
  /**
   * Receives the whole form, not a set of changes, so the caller can store it as it is.
   */
  onChange: (form: InvoiceForm) => void;
}

/**
 * What a field may vary. It is spread after the default placeholder and before value and onChange,
 * so it can replace the first but not the link to the form.
 */
interface Look {
  keyboardType?: KeyboardTypeOptions;
  placeholder?: string;
  multiline?: boolean;
}

/**
 * The name serves as both value and label, so the text on the chip is also what the form stores.
 */
const GOODS = INVOICE_GOODS_OPTIONS.map((name) => ({ value: name, label: name }));

export const QuoteBox = ({ children }: { children: ReactNode }) => (
  <View style={[blockStyles.inset, styles.quote]}>{children}</View>
);

export function InvoiceFormFields(props: InvoiceFormFieldsProps) {
  const { payment, form, canSuggest, partyNotice, onChange } = props;
  // Trimmed for the lookup only; the form keeps the spaces as typed.
  const suggestions = useTitleSuggestions({ keyword: form.title.trim() }, canSuggest);
  // A personal title takes the star off the tax number label and disables the special invoice
  // types.
  const personal = form.titleType === 'personal';

  // Builds a text field from the name of a form entry. The type excludes titleType, because
  // writing that entry alone would go around withTitleType. Typing 9 into an empty taxNo hands on
  // a copy of the form in which taxNo is '9' and the rest is unchanged.
  const field = (name: Exclude<keyof InvoiceForm, 'titleType'>, label: string, look?: Look) => (
    <HrField
      label={label}
      placeholder="请填写"
      {...look}
      value={form[name]}
      onChange={(typed) => onChange({ ...form, [name]: typed })}
    />
  );

  // Picking a suggestion replaces the title, but a suggestion without a tax number leaves the
  // typed one standing. The highest amount appears as the placeholder of its field, so it is out
  // of sight once something is typed.
  return (
    <>
      <ChipGroup
        label="抬头类型 *"
        options={INVOICE_TITLE_TYPES}
        value={form.titleType}
        onChange={(titleType) => onChange(withTitleType(form, titleType))}
      />
      {field('title', '收票单位全称或个人全名 *')}
      <TitleSuggestions
        hint="以前开过的抬头，点一下直接填入"
        suggestions={suggestions}
        onPick={({ title, taxNo }) => onChange({ ...form, title, taxNo: taxNo || form.taxNo })}
      />
      {field('taxNo', personal ? '收票单位：统一社会信用代码' : '收票单位：统一社会信用代码 *')}
      <ErrorLine text={taxNoHint(form)} />
      {partyNotice}
      <QuoteBox>
        <KV k="发票章名称" v={payment.sellerName || '跟随门店收款主体'} />
      </QuoteBox>
      {field('amount', '开票【含税金额】 *', {
        keyboardType: 'decimal-pad',
        placeholder: `请填写，最多 ${bareCents(payment.invoiceableAmount)}`,
      })}
      <QuoteBox>
        <KV k="付款凭证" v={invoiceVoucherText(payment, paymentChannelLabel, timeWithYear)} />
      </QuoteBox>
      {field('bankName', '收票单位开户银行')}
      {field('bankAccount', '收票单位银行账号', { keyboardType: 'number-pad' })}
      {field('regAddress', '收票单位地址')}
      {field('regPhone', '收票单位电话', { keyboardType: 'phone-pad' })}
      {field('remark', '其他-备注或说明', { multiline: true })}
      <LabeledChips label="发票类型">
        {INVOICE_TYPES.map((invoiceType) => (
          <Chip
            key={invoiceType}
            size="sm"
            label={invoiceType}
            selected={invoiceType === form.invoiceType}
            disabled={personal && isSpecialInvoice({ invoiceType })}
            onPress={() => onChange({ ...form, invoiceType })}
          />
        ))}
      </LabeledChips>
      <ChipGroup
        label="商品名称"
        options={GOODS}
        value={form.goodsName}
        onChange={(goodsName) => onChange({ ...form, goodsName })}
      />
      <SectionTitle title="二、收件信息" />
      {field('receiverName', '收件人')}
      {field('receiverPhone', '收件电话', { keyboardType: 'phone-pad' })}
      {field('receiverEmail', '收件邮箱（接收电子发票） *', { keyboardType: 'email-address' })}
      <ErrorLine text={emailHint(form)} />
    </>
  );
}

const styles = StyleSheet.create({
  quote: { gap: 0, paddingVertical: spacing.xs },
});
