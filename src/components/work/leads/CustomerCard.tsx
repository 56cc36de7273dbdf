import { useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { Card, colors, Icon, spacing, textStyles } from '@/components/ui';
import { Divider, KV, LinkChip, Pill, ValueRow } from '@/components/work/kit';
import { formatNumber } from '@/lib/format/number';
import { joined } from '@/lib/format/text';
import { dayText, minuteText } from '@/lib/work/leads/dates';
import {
  CUSTOMER_CATEGORY,
  CUSTOMER_STATUS,
  followStatusPill,
  GENDER,
  INTENTION,
  labelOf,
  leadTypeText,
} from '@/lib/work/leads/labels';
import { nameOrId, poolReasonText } from '@/lib/work/leads/rules';
import type { Customer } from '@/lib/work/leads/types';
import type { CustomerLookups } from '@/lib/work/leads/useCustomerLookups';

import { CustomerPhone } from './CustomerPhone';

interface CustomerCardProps {
  lead: Customer;
  lookups: CustomerLookups;
  onOpenMember?: () => void;
}

/** All that is known of a lead, at the head of its detail. */
export function CustomerCard({ lead, lookups, onOpenMember }: CustomerCardProps) {
  const [more, setMore] = useState(false);
  const status = CUSTOMER_STATUS[lead.status];
  const poolReason = poolReasonText(lead);

  return (
    <Card padded style={styles.card}>
      <View style={styles.line}>
        <Text role="heading" numberOfLines={1} style={styles.name}>
          {lead.name || '未留姓名'}
        </Text>
        {status && <Pill {...status} />}
      </View>
      <View style={styles.line}>
        <CustomerPhone phone={lead.phone} textStyle={textStyles.body} />
        {onOpenMember && <LinkChip label="客户详情" onPress={onOpenMember} />}
      </View>
      <Divider />
      <View>
        <KV k="门店" v={nameOrId(lookups.stadiumName(lead.stadiumId), lead.stadiumId, '待分配门店')} />
        <ValueRow label="客资状态" control={<Pill {...followStatusPill(lead.followStatus)} />} />
        <KV k="跟进人" v={nameOrId(lookups.advisorName(lead.advisorId), lead.advisorId, '无')} />
        <KV k="上次跟进" v={minuteText(lead.lastFollowAt)} />
        <KV k="下次跟进" v={dayText(lead.nextFollowAt)} />
        <KV k="类别" v={labelOf(CUSTOMER_CATEGORY, lead.category)} />
        <KV k="意向" v={labelOf(INTENTION, lead.intention)} />
        <KV k="来源" v={joined([lookups.channelName(lead.channel), lead.source]) || '未知'} />
        <KV k="客资内容" v={lead.lastFollowContent || lead.remark} />
        {!!poolReason && <KV k="入公海原因" v={poolReason} />}
        <Pressable
          role="button"
          aria-label="更多资料"
          aria-expanded={more}
          onPress={() => setMore(!more)}
          style={styles.toggle}
        >
          <Text style={textStyles.captionMuted}>更多资料</Text>
          <Icon name={more ? 'chevron-up' : 'chevron-down'} size={14} color={colors.inkSecondary} />
        </Pressable>
        {more && <MoreRows lead={lead} />}
      </View>
    </Card>
  );
}

function MoreRows({ lead }: { lead: Customer }) {
  return (
    <>
      {!!lead.gender && <KV k="性别" v={labelOf(GENDER, lead.gender)} />}
      <KV k="客资类型" v={leadTypeText(lead.leadType)} />
      <KV k="累计跟进" v={`${formatNumber(lead.processCount)} 次`} />
      <KV k="邀约客服" v={nameOrId(lead.inviterName, lead.inviterId, '未指定')} />
      <KV k="录入时间" v={minuteText(lead.createdAt)} />
      {lead.contactPhones.length > 0 && <KV k="备用电话" v={lead.contactPhones.join('、')} />}
      {!!lead.remark && !!lead.lastFollowContent && <KV k="备注" v={lead.remark} />}
    </>
  );
}

const styles = StyleSheet.create({
  card: { gap: spacing.sm },
  line: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between', gap: spacing.sm },
  name: { ...textStyles.heading, flex: 1 },
  toggle: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: spacing.xs,
    minHeight: 32,
  },
});
