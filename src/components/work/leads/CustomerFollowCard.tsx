import { StyleSheet, Text, View } from 'react-native';

import { Card, colors, spacing, textStyles } from '@/components/ui';
import { Pill } from '@/components/work/kit';
import { dayText, minuteText } from '@/lib/work/leads/dates';
import {
  CUSTOMER_CATEGORY,
  FOLLOW_TYPE,
  followStatusPill,
  INTENTION,
  labelOf,
  leadTypeText,
} from '@/lib/work/leads/labels';
import type { CustomerFollow } from '@/lib/work/leads/types';

import { Fact, FactColumns, PillFact } from './Fact';

/**
 * The two pills treat gaps differently. A falsy followStatus keeps its label and shows "-", while
 * a null leadType removes label and pill together, leaving the right column empty. The test is
 * against null, so a leadType of 0 would still get its pill.
 */
export function CustomerFollowCard({ item }: { item: CustomerFollow }) {
  const { followStatus, leadType, call } = item;
  // The call line appears only if the record has a call. An incoming call with a duration of 45
  // reads "来电：45 秒"; a duration of 0 or none reads "未接通". The content passes lines={0} to Fact,
  // the value for text without a line limit.
  return (
    <Card padded style={styles.card}>
      <View style={styles.head}>
        <Text numberOfLines={1} style={styles.name}>{`跟进人：${item.userName || '无'}`}</Text>
        <Pill text={labelOf(FOLLOW_TYPE, item.followType, '跟进')} tint={colors.primary} />
      </View>
      <FactColumns
        left={
          <PillFact label="客资状态">
            {followStatus ? (
              <Pill {...followStatusPill(followStatus)} />
            ) : (
              <Text style={textStyles.caption}>-</Text>
            )}
          </PillFact>
        }
        right={
          leadType !== null && (
            <PillFact label="客资类型">
              <Pill text={leadTypeText(leadType)} tint={colors.teal} />
            </PillFact>
          )
        }
      />
      <FactColumns
        left={
          <>
            <Fact label="客资类别">{labelOf(CUSTOMER_CATEGORY, item.category)}</Fact>
            <Fact label="上次跟进" lines={2}>
              {minuteText(item.createdAt)}
            </Fact>
          </>
        }
        right={
          <>
            <Fact label="意向度">{labelOf(INTENTION, item.intention)}</Fact>
            <Fact label="下次跟进">{dayText(item.nextFollowAt) || '-'}</Fact>
          </>
        }
      />
      {call && (
        <Fact label={call.incoming ? '来电' : '去电'}>
          {call.duration ? `${call.duration} 秒` : '未接通'}
        </Fact>
      )}
      <Fact label="客资内容" lines={0}>
        {item.content}
      </Fact>
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { gap: 6 },
  head: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  name: { ...textStyles.label, flex: 1 },
});
