import { useState } from 'react';

import { Button, Chip, TextAction } from '@/components/ui';
import {
  Divider,
  FilterRow,
  HeaderAction,
  Hint,
  KV,
  LinkChip,
  PickRow,
  Pill,
  SearchField,
  SectionCard,
  STATUS_TINT,
} from '@/components/work/kit';

import { announce, Section, Specimen } from '../../Section';

const POLICY =
  '退款将按原支付方式退回，微信支付一般在 1 至 3 个工作日内到账；使用会员卡支付的部分立即退回卡内。';

export default function Frame() {
  const [keyword, setKeyword] = useState('');
  return (
    <Section
      title="页面框架"
      subtitle="晨光网球中心（朝阳店）"
      right={<HeaderAction label="新增" icon="add" onPress={announce('新增')} />}
      onRefresh={announce('刷新')}
      footer={<Button title="保存" onPress={announce('保存')} />}
    >
      <Specimen name="SectionTitle, Section, SectionCard">
        <SectionCard title="今日待办" hint="按截止时间排序" action="全部" onAction={announce('全部')}>
          <KV k="待审批" v="3" />
        </SectionCard>
      </Specimen>
      <Specimen name="SearchField, FilterRow">
        <SearchField
          placeholder="姓名 / 手机号"
          value={keyword}
          onChangeText={setKeyword}
          onSearch={announce(`搜索 ${keyword}`)}
        />
        <SearchField
          soft
          placeholder="订单号"
          right={<Chip label="筛选" size="sm" onPress={announce('筛选')} />}
        />
      </Specimen>
      <Specimen name="KV, Divider" onCard>
        <KV k="实收金额" v="1,280.00" strong />
        <KV k="剩余次数" v={0} />
        <KV k="销售顾问" />
        <Divider />
        <KV k="退款到账时间与退回方式的说明" v={POLICY} />
      </Specimen>
      <Specimen name="Pill, HeaderAction, LinkChip, TextAction" onCard>
        <FilterRow>
          {Object.entries(STATUS_TINT).map(([role, tint]) => (
            <Pill key={role} text={role} tint={tint} />
          ))}
          <Pill text="默认" />
        </FilterRow>
        <FilterRow>
          <HeaderAction label="新对话" onPress={announce('新对话')} />
          <HeaderAction label="导出" icon="download-outline" disabled />
          <HeaderAction icon="settings-outline" accessibilityLabel="设置" onPress={announce('设置')} />
          <LinkChip label="会员卡" icon="card-outline" onPress={announce('会员卡')} />
          <TextAction label="更换" onPress={announce('更换')} />
        </FilterRow>
      </Specimen>
      <Specimen name="PickRow">
        <PickRow card required label="门店" onPress={announce('门店')} />
        <PickRow
          card
          label="教练"
          value="马骁、刘一鸣、张若楠、韩子墨、苏晴、陆远"
          count="6 人"
          onPress={announce('教练')}
        />
        <PickRow card value="网球 · 成人初级班" onPress={announce('课程')} />
        <PickRow card label="所属机构" value="晨光体育" />
      </Specimen>
      <Specimen name="Hint">
        <Hint>{POLICY.repeat(3)}</Hint>
        <Hint tone="warn" lines={0}>
          该会员有一笔退款正在审批，暂不能转卡。
        </Hint>
      </Specimen>
    </Section>
  );
}
