import { useState } from 'react';

import {
  ChoiceRow,
  CustomerDateField,
  HrField,
  hrOptions,
  HrPick,
  OptionPickRow,
  RangeField,
  SwitchRow,
} from '@/components/work/kit';

import { Section, Specimen } from '../../Section';

const POSTS = hrOptions({
  '': '全部岗位',
  manager: '店长',
  advisor: '销售顾问',
  coach: '教练',
  academic: '教务',
  finance: '财务',
  hr: 'HR 专员',
});
const ACCOUNTS = hrOptions({ bank: '招商银行基本户', wechat: '微信商户号', cash: '门店备用金' });

function usePeriod() {
  const [period, setPeriod] = useState({ start: '', end: '' });
  return { ...period, onChange: (start: string, end: string) => setPeriod({ start, end }) };
}

function useText(first = '') {
  const [value, onChange] = useState(first);
  return { value, onChange };
}

export default function Fields() {
  const correction = usePeriod();
  const contract = usePeriod();
  const followUp = useText();
  const paidAt = useText();
  const remark = useText();
  const post = useText();
  const account = useText('bank');
  const [seated, setSeated] = useState(true);

  return (
    <Section title="日期与选择字段">
      <Specimen name="RangeField" onCard>
        <RangeField time openEnded label="补卡时间" {...correction} />
        <RangeField required label="合同期限" {...contract} />
        <RangeField disabled label="试用期" {...contract} />
        <RangeField variant="box" label="借调期间" {...contract} />
        <RangeField variant="entry" label="统计区间" {...contract} />
      </Specimen>
      <Specimen name="CustomerDateField" onCard>
        <CustomerDateField required clearable label="下次跟进" title="下次跟进日期" {...followUp} />
        <CustomerDateField {...followUp} />
      </Specimen>
      <Specimen name="HrField, HrPick" onCard>
        <HrField label="付款时间 YYYY-MM-DD HH:mm" {...paidAt} />
        <HrPick label="岗位" options={POSTS} {...post} />
        <HrField multiline label="备注" placeholder="请填写" {...remark} />
      </Specimen>
      <Specimen name="OptionPickRow, ChoiceRow, SwitchRow" onCard>
        <OptionPickRow required label="付款账户" options={ACCOUNTS} {...account} />
        <ChoiceRow required label="付款账户" options={ACCOUNTS} {...account} />
        <SwitchRow
          label="占用名额"
          hint="关闭后，体验学员不计入满班人数"
          value={seated}
          onChange={setSeated}
        />
        <SwitchRow disabled label="二次预约" value={false} onChange={setSeated} />
      </Specimen>
    </Section>
  );
}
