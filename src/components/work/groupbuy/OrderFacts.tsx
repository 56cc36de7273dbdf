import { Pressable, StyleSheet, Text, View } from 'react-native';

import { colors, spacing, textStyles } from '@/components/ui';
import { FinanceHeadCard, FinanceSection, KV, ValueRow } from '@/components/work/kit';
import { CustomerPhone } from '@/components/work/leads/CustomerPhone';
import { yesOrNo } from '@/lib/format/text';
import { dateTimeText } from '@/lib/work/finance/dateTimeText';
import { groupOrderStatusText, groupStatusText } from '@/lib/work/groupbuy/labels';
import type { OrderView } from '@/lib/work/groupbuy/loads';
import { firstAmount } from '@/lib/work/groupbuy/rules';
import { teamIdOf } from '@/lib/work/groupbuy/teams';
import {
  balanceText,
  expiryText,
  groupLogText,
  launcherText,
  memberNameText,
} from '@/lib/work/groupbuy/texts';
import { centsWithUnit } from '@/lib/work/kit/money';

import { ActivityFacts } from './ActivityFacts';

type OpenPayment = (paymentId: number) => void;

export function OrderFacts({ view, onOpenPayment }: { view: OrderView; onOpenPayment?: OpenPayment }) {
  const { detail, row, team, config, activity, logs, goodsName } = view;
  return (
    <>
      <FinanceHeadCard text={`订单编号：${detail.orderId ?? detail.id}`} />
      <FinanceSection title="支付信息">
        <PaymentIdRow label="定金支付ID" id={detail.paymentId} onOpen={onOpenPayment} />
        <PaymentIdRow label="尾款支付ID" id={detail.balancePaymentId} onOpen={onOpenPayment} />
        <KV k="支付订单名称" v={detail.orderTitle || goodsName} />
        <KV k="定金金额" v={centsWithUnit(detail.initialPayment?.amount ?? firstAmount(detail, config))} />
        <KV k="尾款金额" v={balanceText(detail)} />
        <KV strong k="状态" v={groupOrderStatusText(detail.orderStatus)} />
      </FinanceSection>
      <FinanceSection title="会员信息">
        <KV k="会员姓名" v={memberNameText(row?.memberName) || `会员 #${detail.memberId}`} />
        <ValueRow
          label="会员手机"
          control={row?.memberPhone ? <CustomerPhone phone={row.memberPhone} /> : undefined}
          style={styles.phone}
        />
        <KV k="销售顾问" v={row?.advisorName || '-'} />
        <KV k="创建时间" v={dateTimeText(detail.createdAt)} />
        <KV k="是否是团长" v={yesOrNo(detail.isLeader)} />
        <KV k="是否发放" v={yesOrNo(detail.isGrant)} />
        {logs?.length ? (
          <View style={styles.log}>
            <Text style={textStyles.detailMuted}>操作日志</Text>
            {logs.map((line) => (
              <Text key={line.id} selectable style={textStyles.caption}>
                {`${dateTimeText(line.at)}  ${groupLogText(line)}`}
              </Text>
            ))}
          </View>
        ) : (
          <KV k="操作日志" v={logs ? '' : '暂时取不到'} />
        )}
      </FinanceSection>
      <ActivityFacts activity={activity} config={config} goodsName={goodsName} />
      <FinanceSection title="团购信息">
        <KV k="团购ID" v={teamIdOf(detail)} />
        <KV k="发起时间" v={team && dateTimeText(team.createdAt)} />
        <KV k="失效时间" v={team && expiryText(team)} />
        <KV k="参团人数" v={team?.count} />
        <KV k="发起人" v={team && launcherText(team)} />
        <KV k="团购状态" v={team && groupStatusText(team.status)} />
      </FinanceSection>
    </>
  );
}

function PaymentIdRow({ label, id, onOpen }: { label: string; id: number | null; onOpen?: OpenPayment }) {
  if (!id || !onOpen) return <KV k={label} v={id ?? '-'} />;
  return (
    <Pressable role="link" aria-label={`${label} ${id}，查看收款详情`} onPress={() => onOpen(id)}>
      <ValueRow label={label} value={id} valueStyle={styles.link} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  phone: { alignItems: 'center' },
  log: { gap: spacing.xs, paddingVertical: 5 },
  link: { color: colors.primary },
});
