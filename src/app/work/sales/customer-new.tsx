/*
 * Draws the form for adding a lead, split into contact data, inquiry and optional extras.
 * useNewCustomer owns the form values, the lookups and the submit; the three sections receive that
 * whole object as props and report edits through its change function, each passing only the fields
 * it touches. The sections hold no form state of their own, so a value set in one is visible to
 * the others on the next render. Only the staff list is loaded here, by the last section.
 */
import { View } from 'react-native';

import { Block, Button, Card, RetryLine } from '@/components/ui';
import {
  ChoiceField,
  CustomerDateField,
  FieldLabel,
  Hint,
  InputField,
  OneOptionField,
  WorkScreen,
} from '@/components/work/kit';
import { ContentField } from '@/components/work/leads/ContentField';
import { formStyles } from '@/components/work/leads/formStyles';
import { useLoad } from '@/lib/load/useLoad';
import * as salesApi from '@/lib/work/facades/salesApi';
import { labeled } from '@/lib/work/kit/options';
import {
  CATEGORY_OPTIONS,
  GENDER_OPTIONS,
  INTENTION_OPTIONS,
  LEAD_TYPE_OPTIONS,
} from '@/lib/work/leads/labels';
import { ofLeadType } from '@/lib/work/leads/newForm';
import { statusOptions } from '@/lib/work/leads/rules';
import { useNewCustomer, type NewCustomer } from '@/lib/work/leads/useNewCustomer';

export default function CustomerNewScreen() {
  // Called once, in the parent: a call inside each section would give every section its own form,
  // and submit would see only part of the input.
  const customer = useNewCustomer();
  return (
    <WorkScreen
      title="新增客资"
      footer={<Button fullWidth title="添加" loading={customer.busy} onPress={customer.submit} />}
    >
      <Contact {...customer} />
      <Inquiry {...customer} />
      <Others {...customer} />
    </WorkScreen>
  );
}

/**
 * The store field exists only when picksStore is set. A cleared pick arrives as null and is stored
 * as undefined, the form's mark for "not chosen"; the channel and staff fields do the same.
 */
function Contact({ form, change, lookups, picksStore, warning }: NewCustomer) {
  // An empty store list has two meanings. While stadiumsKnown is false the placeholder still
  // invites a choice; once it is true, an empty list reads 没有可选的门店.
  const { stadiums, stadiumsKnown } = lookups;
  return (
    <Card padded style={formStyles.fields}>
      <InputField
        phone
        required
        label="手机号码"
        placeholder="请输入手机号码"
        value={form.phone}
        onChangeText={(phone) => change({ phone })}
      />
      {!!warning && <Hint tone="warn">{warning}</Hint>}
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
      {picksStore && (
        <OneOptionField
          required
          label="所属门店"
          placeholder={stadiums.length > 0 || !stadiumsKnown ? '请选择所属门店' : '没有可选的门店'}
          list={{ options: labeled(stadiums) }}
          emptyText="没有可选的门店，请联系管理员在网页后台给你的账号分配门店"
          value={form.stadiumId}
          onChange={(id) => change({ stadiumId: id ?? undefined })}
        />
      )}
    </Card>
  );
}

/**
 * The retry line for channels appears only when there is an error and no channel to offer. If a
 * refresh fails while earlier channels are still held, the user can go on choosing from them. The
 * next follow-up date can be cleared here, whereas the follow-up form requires one unless 不跟进 is
 * chosen.
 */
function Inquiry({ form, change, lookups }: NewCustomer) {
  return (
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
      {lookups.channels.length === 0 && !!lookups.channelsError && (
        <RetryLine error={lookups.channelsError} onRetry={lookups.refresh} />
      )}
      <OneOptionField
        required
        label="来源渠道"
        placeholder="请选择来源渠道"
        list={{
          options: labeled(lookups.channels),
          loading: lookups.channelsLoading,
          error: lookups.channelsError,
        }}
        emptyText="暂无来源渠道，请联系管理员在网页后台「来源渠道」中添加"
        value={form.channel}
        onChange={(id) => change({ channel: id ?? undefined })}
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
        <ContentField value={form.content} onChange={(content) => change({ content })} />
      </View>
    </Card>
  );
}

/**
 * The status options are computed from the current lead type, so a type change passes through
 * ofLeadType, and whatever fields that returns are merged in one change. The 归属销售 field is left
 * out when isSales is set; for others, its labels say that leaving it empty sends the lead to the
 * public pool first.
 */
function Others({ form, change, isSales }: NewCustomer) {
  // The empty dependency list means one load when the section mounts; typing in the form does not
  // repeat it, and the retry button calls reload.
  const staff = useLoad(salesApi.inviters, [], { fallbackError: '员工名单加载失败' });
  // Both staff fields share this one list. Until the data arrives the options are an empty array,
  // and after a failure the error text takes the place of the usual empty text, so a failed load
  // does not read as "no staff".
  const choices = {
    list: { options: labeled(staff.data ?? []), loading: staff.loading },
    emptyText: staff.error || '暂无可选的员工',
  };
  return (
    <Block title="其他（选填）">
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
      <OneOptionField
        {...choices}
        label="邀约客服"
        placeholder="不指定"
        clearLabel="不指定"
        value={form.inviterId}
        onChange={(id) => change({ inviterId: id ?? undefined })}
      />
      {!isSales && (
        <OneOptionField
          {...choices}
          label="归属销售"
          placeholder="不选，客资先进公海"
          clearLabel="不选（客资先进公海）"
          value={form.advisorId}
          onChange={(id) => change({ advisorId: id ?? undefined })}
        />
      )}
      <InputField
        label="备注"
        placeholder="选填"
        maxLength={255}
        value={form.remark}
        onChangeText={(remark) => change({ remark })}
      />
    </Block>
  );
}
