/*
 * Renders one lead as a pressable card for a list. Names come from the caller, and the rules and
 * label helpers turn the lead's codes into text. The pool reason and the next follow-up are worked
 * out before rendering, because each may be absent and then drops its line. The row holds no state
 * itself; showing the full phone number is left to CustomerPhone.
 */
import { StyleSheet, Text, View } from 'react-native';

import { Card, colors, font, spacing, textStyles } from '@/components/ui';
import { Pill, STATUS_TINT, useNow } from '@/components/work/kit';
import { formatNumber } from '@/lib/format/number';
import { minuteText } from '@/lib/work/leads/dates';
import { CUSTOMER_CATEGORY, followStatusPill, INTENTION, labelOf } from '@/lib/work/leads/labels';
import { isConverted, isRenewal, nameOrId, nextFollowLine, poolReasonText } from '@/lib/work/leads/rules';
import type { Customer } from '@/lib/work/leads/types';

import { CustomerPhone } from './CustomerPhone';
import { Fact, FactColumns, PillFact } from './Fact';

interface CustomerRowProps {
  item: Customer;
  advisorName?: string;
  /**
   * Wins over the source stored on the lead. If both are empty, the row shows "未知".
   */
  channelName?: string;
  onPress?: () => void;
}

export function CustomerRow({ item, advisorName, channelName, onPress }: CustomerRowProps) {
  // The line depends on the current time as well as on the lead, so the same lead can turn overdue
  // without any change to its data. useNow is a hook and has to run on every render, hence its
  // place at the top.
  const next = nextFollowLine(item, useNow());
  const poolReason = poolReasonText(item);

  // The time shown is the first of updatedAt, lastFollowAt and createdAt that is not null: with no
  // updatedAt but a lastFollowAt, the last follow-up is shown. The content uses || instead, so an
  // empty follow-up text also gives way to the remark. The !! before the pool reason keeps an
  // empty string from being passed to the Card as a child.
  return (
    <Card padded onPress={onPress} style={styles.card}>
      <View style={styles.head}>
        <Text numberOfLines={1} style={styles.name}>
          {item.name || '-'}
        </Text>
        <CustomerPhone phone={item.phone} />
      </View>
      <PillFact label="客资状态">
        <Pill {...followStatusPill(item.followStatus)} />
        {isRenewal(item.leadType) && <Pill text="续费" tint={colors.amber} />}
        {isConverted(item) && <Pill text="已转会员" tint={STATUS_TINT.done} />}
      </PillFact>
      <FactColumns
        left={
          <>
            <Fact label="跟进人">{nameOrId(advisorName, item.advisorId, '无')}</Fact>
            <Fact label="客资类别">{labelOf(CUSTOMER_CATEGORY, item.category)}</Fact>
            <Fact label="客资来源">{channelName || item.source || '未知'}</Fact>
          </>
        }
        right={
          <>
            <Fact label="累计跟进">
              <Text style={styles.count}>{formatNumber(item.processCount)}</Text> 次
            </Fact>
            <Fact label="意向度">{labelOf(INTENTION, item.intention)}</Fact>
            <Fact label="时间" lines={2}>
              {minuteText(item.updatedAt ?? item.lastFollowAt ?? item.createdAt)}
            </Fact>
          </>
        }
      />
      <Fact label="客资内容" lines={2}>
        {item.lastFollowContent || item.remark}
      </Fact>
      {!!poolReason && <Fact label="入公海">{poolReason}</Fact>}
      {next && <Text style={[styles.next, next.overdue && styles.overdue]}>{next.text}</Text>}
    </Card>
  );
}

/**
 * The name's flex: 1 takes the width that the phone number and its buttons leave. The overdue
 * style comes after next in the style array, so its colour replaces the primary one.
 */
const styles = StyleSheet.create({
  card: { gap: 6 },
  head: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  name: { ...textStyles.title, flex: 1 },
  count: { color: colors.primary, fontWeight: font.weight.bold },
  next: { ...textStyles.caption, color: colors.primary },
  overdue: { color: colors.accent, fontWeight: font.weight.semibold },
});
