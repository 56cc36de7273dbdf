import {
  FilterRow,
  FinanceHeadCard,
  FinanceLogs,
  FinanceMember,
  FinanceRecordRow,
  FinanceSection,
  Pill,
  STATUS_TINT,
} from '@/components/work/kit';

import { announce, Section, Specimen } from '../../Section';

const PILLS = [
  { text: '已支付', tint: STATUS_TINT.done },
  { text: '退款中', tint: STATUS_TINT.pending },
];

const LOGS = [
  { id: 1, createdAt: '2025-05-01T09:30:00', operatorName: '王丽娜', action: '创建收款', detail: '球拍穿线' },
  { id: 2, createdAt: '2025-05-01T09:31:00', action: '收款成功', detail: 0 },
  { id: 3, operatorName: '赵敏', action: '申请退款', detail: { content: '', reason: '顾客重复付款' } },
];

export default function Finance() {
  return (
    <Section title="财务记录">
      <Specimen name="FinanceRecordRow">
        <FinanceRecordRow
          title="青少年网球春季班（周六上午，含球拍租借）"
          left={['林晓雨', '', '2025-05-01 09:30']}
          code="SK202505010018"
          right={['2,680.00 元', '微信支付']}
          pills={PILLS}
          onPress={announce('查看详情')}
        />
        <FinanceRecordRow title="场地灯光费" left={['散客']} code="SK202505010019" />
      </Specimen>
      <Specimen name="FinanceHeadCard, FinanceSection, FinanceMember, FinanceLogs">
        <FinanceHeadCard text="订单编号：SK202505010018">
          <FilterRow>
            {PILLS.map((pill) => (
              <Pill key={pill.text} {...pill} />
            ))}
          </FilterRow>
        </FinanceHeadCard>
        <FinanceHeadCard text="分机号：8012">
          <Pill text="已停用" />
        </FinanceHeadCard>
        <FinanceSection title="会员信息">
          <FinanceMember name="林晓雨" phone="13800000001" />
          <FinanceLogs logs={LOGS} />
        </FinanceSection>
        <FinanceSection>
          <FinanceMember />
          <FinanceLogs />
        </FinanceSection>
      </Specimen>
    </Section>
  );
}
