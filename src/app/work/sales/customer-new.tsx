import { router } from 'expo-router';
import { useState } from 'react';
import { View } from 'react-native';

import { Button, Card, confirmAction, showAlert, TextField } from '@/components/ui';
import {
  ChoiceField,
  CustomerDateField,
  FieldLabel,
  Hint,
  InputField,
  MemberOptionSheet,
  PickerField,
  SectionTitle,
  WorkScreen,
} from '@/components/work/kit';
import { formStyles } from '@/components/work/leads/formStyles';
import { useAction } from '@/lib/load/useAction';
import { useLoad } from '@/lib/load/useLoad';
import { goBackOr } from '@/lib/navigation/goBack';
import * as salesApi from '@/lib/work/facades/salesApi';
import { labeled, optionLabel } from '@/lib/work/kit/options';
import { leadsChanged } from '@/lib/work/leads/api';
import {
  CATEGORY_OPTIONS,
  GENDER_OPTIONS,
  INTENTION_OPTIONS,
  LEAD_TYPE_OPTIONS,
} from '@/lib/work/leads/labels';
import { customerHref } from '@/lib/work/leads/links';
import {
  duplicateDecision,
  newCustomerBody,
  newCustomerDefaults,
  NO_CHANNEL,
  ofLeadType,
  validateNewCustomer,
  type DuplicateDecision,
  type NewCustomerForm,
} from '@/lib/work/leads/newForm';
import { PHONE_RULE } from '@/lib/work/leads/phone';
import { statusOptions } from '@/lib/work/leads/rules';
import { useCustomerLookups } from '@/lib/work/leads/useCustomerLookups';
import { useWorkStore } from '@/lib/workSession/workStore';

type Picked = 'stadiumId' | 'channel' | 'inviterId' | 'advisorId';

const standsInTheWay = ({ kind }: DuplicateDecision) => kind === 'blocked' || kind === 'view';

async function tellOfDuplicate(decision: DuplicateDecision) {
  if (decision.kind === 'blocked') await showAlert(decision.message);
  if (decision.kind !== 'view') return;
  const { message, customerId: id, phone, scope } = decision;
  if (await confirmAction({ title: '提示', message, confirmText: '去查看' }))
    router.push(customerHref({ id, phone }, scope));
}

export default function CustomerNewScreen() {
  const [draft, setDraft] = useState(newCustomerDefaults());
  const [picking, setPicking] = useState<Picked | null>(null);
  const change = (fields: Partial<NewCustomerForm>) => setDraft({ ...draft, ...fields });

  const lookups = useCustomerLookups();
  const { portal, stadiums, channels } = lookups;
  const isSales = portal === 'sales';
  const activeStoreId = useWorkStore((s) => (s.portal === 'store' ? s.stadiumId : null));
  const onlyStoreId = stadiums.length === 1 ? stadiums[0]?.id : undefined;
  const form = { ...draft, stadiumId: activeStoreId ?? draft.stadiumId ?? onlyStoreId };

  const staff = useLoad(salesApi.inviters, [], { fallbackError: '员工名单加载失败' });
  const staffOptions = labeled(staff.data ?? []);

  const staffId = useWorkStore((s) => s.access?.staffId);
  const { data: decision } = useLoad(
    async () => duplicateDecision(await salesApi.lookup(form.phone), { staffId, isSales }),
    [form.phone, staffId, isSales],
    { enabled: PHONE_RULE.test(form.phone), onLoaded: tellOfDuplicate },
  );

  const action = useAction();

  function submit() {
    const fault = validateNewCustomer(form);
    const unconfigured =
      fault === NO_CHANNEL && channels.length === 0 && !lookups.channelsLoading && !lookups.channelsError;
    if (fault)
      return showAlert(fault, unconfigured ? '商户还没有配置来源渠道，请联系管理员在网页后台添加' : '');
    if (decision && standsInTheWay(decision)) return tellOfDuplicate(decision);
    return action.run({
      request: () => salesApi.createCustomer(newCustomerBody(form)),
      announces: leadsChanged,
      onError: '添加失败',
      onDone({ advisorId }) {
        void showAlert('操作成功', advisorId ? '' : '这条客资没有归属销售，已放进公海客资。');
        goBackOr('/work/sales/customers');
      },
    });
  }

  const sheetFor = (field: Picked) => ({
    visible: picking === field,
    value: form[field],
    onPick: (id: number | null) => change({ [field]: id ?? undefined }),
    onClose: () => setPicking(null),
  });
  const staffChoices = {
    options: staffOptions,
    loading: staff.loading,
    emptyText: staff.error || '暂无可选的员工',
  };

  return (
    <WorkScreen
      title="新增客资"
      footer={<Button fullWidth title="添加" loading={action.busy} onPress={submit} />}
    >
      <Card padded style={formStyles.fields}>
        <InputField
          required
          label="手机号码"
          placeholder="请输入手机号码"
          keyboardType="phone-pad"
          maxLength={11}
          value={form.phone}
          onChangeText={(typed) => change({ phone: typed.replace(/\s/g, '') })}
        />
        {decision && decision.kind !== 'none' && <Hint tone="warn">{decision.message}</Hint>}
        <InputField
          required
          label="姓名"
          placeholder="请输入姓名"
          maxLength={50}
          value={form.name}
          onChangeText={(name) => change({ name })}
        />
        <ChoiceField
          inline
          label="性别"
          options={GENDER_OPTIONS}
          value={form.gender}
          onChange={(gender) => change({ gender })}
        />
        {activeStoreId === null && (
          <PickerField
            required
            label="所属门店"
            placeholder={stadiums.length > 0 ? '请选择所属门店' : '没有可选的门店'}
            value={lookups.stadiumName(form.stadiumId)}
            onPress={() => setPicking('stadiumId')}
          />
        )}
      </Card>

      <Card padded style={formStyles.fields}>
        <ChoiceField
          required
          label="客资类别"
          options={CATEGORY_OPTIONS}
          value={form.category}
          onChange={(category) => change({ category })}
        />
        <ChoiceField
          required
          label="意向"
          options={INTENTION_OPTIONS}
          value={form.intention}
          onChange={(intention) => change({ intention })}
        />
        <PickerField
          required
          label="来源渠道"
          placeholder="请选择来源渠道"
          value={lookups.channelName(form.channel)}
          onPress={() => setPicking('channel')}
        />
        <CustomerDateField
          clearable
          label="下次跟进"
          title="下次跟进时间"
          placeholder="请选择下次跟进时间"
          value={form.nextDate}
          onChange={(nextDate) => change({ nextDate })}
        />
        <View style={formStyles.labelled}>
          <FieldLabel required text="咨询内容" />
          <TextField
            multiline
            accessibilityLabel="咨询内容"
            placeholder="请填写咨询内容、客户信息等信息"
            maxLength={500}
            value={form.content}
            onChangeText={(content) => change({ content })}
          />
        </View>
      </Card>

      <Card padded style={formStyles.fields}>
        <SectionTitle title="其他（选填）" />
        <ChoiceField
          inline
          label="客资类型"
          options={LEAD_TYPE_OPTIONS}
          value={form.leadType}
          onChange={(leadType) => change(ofLeadType(leadType))}
        />
        <ChoiceField
          label="客资状态"
          options={statusOptions(form.leadType)}
          value={form.followStatus}
          onChange={(followStatus) => change({ followStatus })}
        />
        {!!staff.error && (
          <>
            <Hint tone="warn">{staff.error}</Hint>
            <Button title="重新加载员工名单" variant="soft" size="sm" onPress={staff.reload} />
          </>
        )}
        <PickerField
          label="邀约客服"
          placeholder="不指定"
          value={optionLabel(staffOptions, form.inviterId)}
          onPress={() => setPicking('inviterId')}
        />
        {!isSales && (
          <PickerField
            label="归属销售"
            placeholder="不选，客资先进公海"
            value={optionLabel(staffOptions, form.advisorId)}
            onPress={() => setPicking('advisorId')}
          />
        )}
        <InputField
          label="备注"
          placeholder="选填"
          maxLength={255}
          value={form.remark}
          onChangeText={(remark) => change({ remark })}
        />
      </Card>

      <MemberOptionSheet
        {...sheetFor('stadiumId')}
        title="选择所属门店"
        options={labeled(stadiums)}
        emptyText="没有可选的门店，请联系管理员在网页后台给你的账号分配门店"
      />
      <MemberOptionSheet
        {...sheetFor('channel')}
        title="选择来源渠道"
        options={labeled(channels)}
        loading={lookups.channelsLoading}
        error={lookups.channelsError}
        emptyText="暂无来源渠道，请联系管理员在网页后台「来源渠道」中添加"
      />
      <MemberOptionSheet
        {...sheetFor('inviterId')}
        {...staffChoices}
        title="选择邀约客服"
        clearLabel="不指定"
      />
      <MemberOptionSheet
        {...sheetFor('advisorId')}
        {...staffChoices}
        title="选择归属销售"
        clearLabel="不选（客资先进公海）"
      />
    </WorkScreen>
  );
}
