import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import {
  Button,
  Card,
  Chip,
  colors,
  HIT_SLOP_TEXT,
  Icon,
  Pressable,
  spacing,
  starred,
  TextField,
  textStyles,
} from '@/components/ui';
import { formatCents } from '@/lib/format/money';
import { INVOICE_TITLE_TYPES, INVOICE_TYPE_TEXT } from '@/lib/invoice/labels';
import { validateInvoice, withTitleType, type InvoiceDraft, type InvoiceTarget } from '@/lib/invoice/rules';
import { INVOICE_TYPE } from '@/lib/invoice/types';

interface DraftProps {
  draft: InvoiceDraft;
  onChange: (draft: InvoiceDraft) => void;
}

interface InvoiceFormProps extends DraftProps {
  target: InvoiceTarget;
  submitting: boolean;
  onSubmit: () => void;
}

export function InvoiceForm({ target, draft, onChange, submitting, onSubmit }: InvoiceFormProps) {
  const { paymentIds, goodsName, totalPrice } = target;
  const personal = draft.titleType === 'personal';
  const fault = draft.title.trim() ? validateInvoice(draft) : null;
  const field = (name: Exclude<keyof InvoiceDraft, 'invoiceType' | 'titleType'>) => ({
    value: draft[name],
    onChangeText: (value: string) => onChange({ ...draft, [name]: value }),
  });

  return (
    <>
      <Card padded style={styles.summary}>
        <Text numberOfLines={2} style={styles.name}>
          {paymentIds ? `${paymentIds.length} 笔订单合开一张` : goodsName}
        </Text>
        <Text style={textStyles.figure}>{formatCents(totalPrice)}</Text>
      </Card>

      <Card padded style={styles.group}>
        <View style={styles.field}>
          <Text style={styles.label}>{starred('抬头类型 *')}</Text>
          <View style={styles.choices}>
            {INVOICE_TITLE_TYPES.map(({ value, label }) => (
              <Chip
                key={value}
                label={label}
                selected={value === draft.titleType}
                onPress={() => onChange(withTitleType(draft, value))}
              />
            ))}
          </View>
        </View>
        <TextField label="发票抬头（单位全称或个人全名） *" placeholder="请填写" {...field('title')} />
        <View style={styles.field}>
          <TextField
            label={personal ? '统一社会信用代码（税号）' : '统一社会信用代码（税号） *'}
            placeholder={personal ? '个人可不填' : '请填写营业执照上的 18 位代码'}
            autoCapitalize="characters"
            autoCorrect={false}
            {...field('taxNo')}
          />
          {!!fault && (
            <Text role="alert" style={styles.fault}>
              {fault}
            </Text>
          )}
        </View>
      </Card>

      <Card padded style={styles.group}>
        <TextField label="开户银行" placeholder="选填" {...field('bank')} />
        <TextField label="银行账号" placeholder="选填" keyboardType="number-pad" {...field('bankAccount')} />
        <TextField label="单位地址" placeholder="选填" {...field('address')} />
        <TextField label="单位电话" placeholder="选填" keyboardType="phone-pad" {...field('phone')} />
        <TextField label="备注或说明" placeholder="选填，有特别要求写在这里" {...field('remark')} />
      </Card>

      <Card padded style={styles.group}>
        <TextField
          label="接收邮箱"
          placeholder="用于接收电子发票（选填）"
          keyboardType="email-address"
          autoCapitalize="none"
          {...field('email')}
        />
        <TextField phone label="接收手机号" placeholder="选填" {...field('mobile')} />
        <InvoiceTypeFold draft={draft} onChange={onChange} />
      </Card>

      <Button
        size="lg"
        title={submitting ? '提交中…' : '提交申请'}
        disabled={submitting}
        onPress={onSubmit}
      />
      <Text style={styles.footer}>
        {paymentIds
          ? '几笔订单合开一张发票，由商家开具；每笔消费仅可成功申请一次。'
          : '发票由消费门店商家开具；同一笔消费仅可成功申请一次。'}
      </Text>
    </>
  );
}

function InvoiceTypeFold({ draft, onChange }: DraftProps) {
  const [open, setOpen] = useState(false);
  return (
    <>
      <Pressable
        role="button"
        aria-expanded={open}
        hitSlop={HIT_SLOP_TEXT}
        onPress={() => setOpen(!open)}
        style={styles.fold}
      >
        <Text style={textStyles.link}>{open ? '收起更多开票信息' : '更多开票信息（发票类型）'}</Text>
        <Icon name={open ? 'chevron-up' : 'chevron-down'} size={14} color={colors.primary} />
      </Pressable>
      {open && (
        <View style={styles.choices}>
          {Object.values(INVOICE_TYPE).map((invoiceType) => (
            <Chip
              key={invoiceType}
              label={INVOICE_TYPE_TEXT[invoiceType]}
              selected={invoiceType === draft.invoiceType}
              disabled={invoiceType === INVOICE_TYPE.special && draft.titleType === 'personal'}
              onPress={() => onChange({ ...draft, invoiceType })}
            />
          ))}
        </View>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  summary: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  name: { ...textStyles.subtitle, flex: 1 },
  group: { gap: spacing.lg },
  field: { gap: spacing.sm },
  label: { ...textStyles.label, color: colors.inkSecondary },
  choices: { flexDirection: 'row', flexWrap: 'wrap', gap: spacing.sm },
  fault: { ...textStyles.caption, lineHeight: 18, color: colors.accent },
  fold: { flexDirection: 'row', alignItems: 'center', alignSelf: 'flex-start', gap: spacing.xs },
  footer: { ...textStyles.captionFaint, lineHeight: 18, textAlign: 'center' },
});
