import { router } from 'expo-router';
import { StyleSheet, Text } from 'react-native';

import {
  Agreement,
  AgreementDocument,
  Block,
  Button,
  Card,
  showAlert,
  spacing,
  TextAction,
  textStyles,
} from '@/components/ui';
import { capitalCode } from '@/lib/format/text';
import { BLANK_STORE, type MerchantDraft, type StoreEntry } from '@/lib/identity/merchant';

import { Field } from './Field';

interface StepProps {
  draft: MerchantDraft;
  onChange: (fields: Partial<MerchantDraft>) => void;
}

export function MerchantSteps({ step, ...form }: StepProps & { step: number }) {
  if (step === 0) return <VenueStep {...form} />;
  return step === 1 ? <StoresStep {...form} /> : <RealNameStep {...form} />;
}

const bind = ({ draft, onChange }: StepProps, field: Exclude<keyof MerchantDraft, 'stores' | 'agreed'>) => ({
  value: draft[field],
  onChangeText: (typed: string) => onChange({ [field]: typed }),
});

function VenueStep(form: StepProps) {
  return (
    <>
      <Text style={textStyles.detailMuted}>无需登录，填写资料提交后由平台审核，通过即开通商家后台。</Text>
      <Card padded style={styles.fields}>
        <Field
          required
          label="场馆名称"
          placeholder="如 星耀网球中心"
          maxLength={40}
          {...bind(form, 'venueName')}
        />
        <Field
          label="主营项目"
          placeholder="如 网球、羽毛球、匹克球"
          hint="多个用顿号分隔"
          maxLength={60}
          {...bind(form, 'sports')}
        />
        <Field
          required
          label="负责人姓名"
          placeholder="填写真实姓名"
          maxLength={20}
          {...bind(form, 'contactName')}
        />
        <Field
          phone
          required
          label="手机号"
          placeholder="常用手机号"
          hint="用于审核联系及后台登录"
          {...bind(form, 'phone')}
        />
        <Field
          label="邀请码"
          placeholder="选填"
          hint="有 BD 邀请码可加速审核，选填"
          autoCapitalize="characters"
          maxLength={20}
          {...bind(form, 'inviteCode')}
        />
      </Card>
    </>
  );
}

function StoresStep({ draft: { stores }, onChange }: StepProps) {
  const edit = (at: number, fields: Partial<StoreEntry>) =>
    onChange({ stores: stores.map((store, index) => (index === at ? { ...store, ...fields } : store)) });
  const remove = (at: number) => onChange({ stores: stores.filter((_, index) => index !== at) });
  return (
    <>
      <Text style={textStyles.detailMuted}>请填写至少一家门店，后续可在后台继续增加。</Text>
      {stores.map((store, index) => (
        <Block
          key={index}
          title={`门店 ${index + 1}`}
          aside={stores.length > 1 && <TextAction label="移除" onPress={() => remove(index)} />}
        >
          <Field
            required
            label="门店名称"
            placeholder="如 总店、望京店"
            maxLength={40}
            value={store.name}
            onChangeText={(name) => edit(index, { name })}
          />
          <Field
            label="门店地址"
            placeholder="详细地址（选填）"
            maxLength={80}
            value={store.address}
            onChangeText={(address) => edit(index, { address })}
          />
        </Block>
      ))}
      <Button
        variant="soft"
        icon="add"
        title="增加门店"
        onPress={() => onChange({ stores: [...stores, BLANK_STORE] })}
      />
    </>
  );
}

function RealNameStep(form: StepProps) {
  const { draft, onChange } = form;
  return (
    <>
      <Text style={textStyles.detailMuted}>完成负责人实名认证可加速审核，也可跳过，稍后在后台补充。</Text>
      <Card padded style={styles.fields}>
        <Field
          label="负责人姓名"
          placeholder="与身份证一致"
          hint="需与身份证一致"
          maxLength={20}
          {...bind(form, 'idName')}
        />
        <Field
          label="身份证号"
          placeholder="18 位身份证号"
          meaning={capitalCode}
          autoCapitalize="characters"
          maxLength={18}
          {...bind(form, 'idNumber')}
        />
        <Button
          variant="soft"
          icon="shield-checkmark-outline"
          title="发起实名认证"
          disabled={!draft.idName.trim() || !draft.idNumber.trim()}
          onPress={() => showAlert('实名认证', '实名认证接口待后台接入，可先跳过，提交后在商家后台补充。')}
        />
      </Card>
      <Agreement agreed={draft.agreed} onToggle={() => onChange({ agreed: !draft.agreed })}>
        <AgreementDocument
          title="《商户入驻平台协议》"
          onPress={() => router.push('/article?type=merchant')}
        />
      </Agreement>
    </>
  );
}

const styles = StyleSheet.create({
  fields: { gap: spacing.lg },
});
