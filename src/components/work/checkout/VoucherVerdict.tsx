/*
 * Draws the result of a screenshot check as a coloured card with a summary, the facts that were
 * read and a list of issues. The verdict picks the colours, while the status decides whether the
 * label and the facts are shown at all.
 */
import { StyleSheet, Text, View } from 'react-native';

import { colors, Icon, radius, spacing, textStyles } from '@/components/ui';
import { joined } from '@/lib/format/text';
import { issuesToList } from '@/lib/work/checkout/screenshots';
import type { VoucherCheck } from '@/lib/work/checkout/types';
import { formatCents } from '@/lib/work/kit/money';

/**
 * Keyed by verdict. The ink colours the icon, the label and the issues alike.
 */
const LOOKS = {
  pass: { label: 'AI 核对通过', icon: 'checkmark-circle', fill: '#E8F8F0', ink: '#0F9D58' },
  warn: { label: 'AI 提示注意', icon: 'alert-circle', fill: '#FFF7E0', ink: '#B26A00' },
  fail: { label: 'AI 发现异常', icon: 'close-circle', fill: '#FDECEC', ink: colors.accent },
} as const;

/** Advice only: finance decides. */
export function VoucherVerdict({ check }: { check: VoucherCheck }) {
  const { status, verdict, summary, amount, expectedAmount, payee, payTime } = check;
  // Any verdict other than pass or fail gets the look of warn, so an unexpected value still draws
  // a card and does not break the lookup.
  const { label, icon, fill, ink } = LOOKS[verdict === 'pass' || verdict === 'fail' ? verdict : 'warn'];
  // With any other status the card says that finance must check by hand and leaves out the
  // amounts, but keeps the colours of the verdict.
  const read = status === 'ok';
  // A missing payee or payment time stays in the list as an empty entry, and an amount that was
  // not read shows as a dash.
  const facts = [
    `识别金额 ${formatCents(amount, { empty: '—' })} · 应收 ${formatCents(expectedAmount)}`,
    payee && `收款方 ${payee}`,
    payTime && `付款时间 ${payTime}`,
  ];
  return (
    <View role="status" style={[styles.card, { backgroundColor: fill }]}>
      <View style={styles.head}>
        <Icon name={read ? icon : 'eye-outline'} size={16} color={ink} />
        <Text style={[textStyles.labelBold, { color: ink }]}>{read ? label : '待财务人工核对'}</Text>
      </View>
      <Text style={textStyles.caption}>{summary}</Text>
      {read && <Text style={textStyles.captionMuted}>{joined(facts, '\n')}</Text>}
      {issuesToList(check).map((issue) => (
        <Text key={issue} style={[textStyles.caption, { color: ink }]}>
          · {issue}
        </Text>
      ))}
      {verdict === 'fail' && (
        <Text style={textStyles.captionMuted}>请核实后重新上传；确实无误也可提交，由财务最终确认。</Text>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  card: { gap: spacing.xs, padding: spacing.md, borderRadius: radius.md },
  head: { flexDirection: 'row', alignItems: 'center', gap: spacing.xs },
});
