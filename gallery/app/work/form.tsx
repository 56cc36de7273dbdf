import { useState } from 'react';

import { Button, TextField } from '@/components/ui';
import {
  attachmentHint,
  ChangeRow,
  ChoiceField,
  FieldLabel,
  Hint,
  ImageAttachments,
  InputField,
  MemberHeaderCard,
  PickerField,
  ReadonlyField,
} from '@/components/work/kit';

import { announce, Section, Specimen } from '../../Section';

const PAY_WAYS = ['微信', '支付宝', '现金', '银行卡'].map((label, value) => ({ value, label }));

export default function Form() {
  const [payWay, setPayWay] = useState(0);
  const [urls, setUrls] = useState<string[]>([]);
  const [uploading, setUploading] = useState(false);
  return (
    <Section
      title="表单"
      footer={<Button title="提交" disabled={uploading} onPress={announce(`${urls.length} 张图片`)} />}
    >
      <Specimen name="MemberHeaderCard">
        <MemberHeaderCard
          member={{ realName: '林晓雨', phone: '13800000001' }}
          onChange={announce('更换会员')}
        />
        <MemberHeaderCard member={{ phone: '13800000109', status: -2 }} />
      </Specimen>
      <Specimen name="PickerField, InputField, ReadonlyField" onCard>
        <PickerField required label="销售顾问" onPress={announce('销售顾问')} />
        <PickerField
          label="适用门店"
          value="朝阳店、海淀店、望京店、徐汇店"
          count="4 家"
          onPress={announce('适用门店')}
        />
        <PickerField disabled label="卡种" value="网球 20 次卡" />
        <InputField required label="实收金额" unit="元" placeholder="0.00" keyboardType="decimal-pad" />
        <InputField label="卡号" value="CG20250108" editable={false} />
        <ReadonlyField label="应收金额" value="2,680.00" suffix="元" />
        <ReadonlyField label="合同编号" />
      </Specimen>
      <Specimen name="ChoiceField, ChangeRow" onCard>
        <ChoiceField required label="收款方式" options={PAY_WAYS} value={payWay} onChange={setPayWay} />
        <ChoiceField inline label="退款方式" options={PAY_WAYS} value={payWay} onChange={setPayWay} />
        <ChangeRow label="剩余金额" original="1,280.00" unit="元">
          <TextField accessibilityLabel="新的剩余金额" placeholder="请输入" />
        </ChangeRow>
      </Specimen>
      <Specimen name="ImageAttachments" onCard>
        <FieldLabel required text="凭证" hint="最多 2 张，每张 1MB" />
        <ImageAttachments urls={urls} onChange={setUrls} max={2} maxMb={1} onBusy={setUploading} />
      </Specimen>
      <Specimen name="attachmentHint">
        <Hint>{attachmentHint({ max: 5, pdfOnWeb: true })}</Hint>
      </Specimen>
    </Section>
  );
}
