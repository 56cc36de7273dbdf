/*
 * Collects a request for a trial lesson at the venue given by `sid`. One draft object holds all
 * the text fields, and both actions read it when pressed: sending a code checks the phone alone,
 * while submitting needs a signed-in member and a draft that passes validation. A request that
 * succeeds announces trialsChanged, shows a notice and then leads on to the status page of the
 * same venue.
 */
import { router } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import {
  AppHeader,
  BottomBar,
  Button,
  Card,
  colors,
  Icon,
  PhoneField,
  radius,
  Screen,
  showAlert,
  SmsCodeField,
  spacing,
  TextField,
  textStyles,
  useCodeSender,
} from '@/components/ui';
import { qs } from '@/lib/http/qs';
import { useAction } from '@/lib/load/useAction';
import { useScreenParams } from '@/lib/navigation/pane';
import { useLeadOn } from '@/lib/navigation/useLeadOn';
import { num } from '@/lib/read/fields';
import { requireAuth, useAuthStore } from '@/lib/session/authStore';
import { applyTrial } from '@/lib/trial/api';
import { trialsChanged } from '@/lib/trial/changes';
import { phoneFault, validateTrial } from '@/lib/trial/rules';
import { useVenueName } from '@/lib/venue/useVenueName';

export default function TrialApplyScreen() {
  // The form starts from the member's name and phone, which are known only once the session has been read.
  return useAuthStore((state) => state.hydrated) && <TrialForm />;
}

/**
 * The draft takes its initial values on the first render only, so this must not mount before the
 * session is read. A user who changes later does not overwrite what has been typed.
 */
function TrialForm() {
  const stadiumId = num(useScreenParams().sid);
  const name = useVenueName(stadiumId);
  const user = useAuthStore((state) => state.user);
  const sendSms = useAuthStore((state) => state.sendSms);
  const [draft, setDraft] = useState({
    trialName: user?.nickname ?? '',
    trialPhone: user?.phone ?? '',
    smsCode: '',
    preferredTime: '',
    levelText: '',
  });
  // Gives a field its value and its setter as one object to spread, so `bind('smsCode')` reads and
  // writes draft.smsCode.
  const bind = (field: keyof typeof draft) => ({
    value: draft[field],
    // Merging into the earlier draft, not the rendered one, keeps both edits when two fields
    // change before the next render.
    onChangeText: (typed: string) => setDraft((earlier) => ({ ...earlier, [field]: typed })),
  });
  const sender = useCodeSender();
  const { busy, run } = useAction();
  const leadOn = useLeadOn();

  function sendCode() {
    // Only the phone is judged here, since the member asks for a code while other fields may still
    // be empty.
    const fault = phoneFault(draft.trialPhone);
    if (fault) return void showAlert('提示', fault);
    sender.send({ request: () => sendSms(draft.trialPhone.trim()) });
  }

  function submit() {
    // Comes before validation, so a signed-out member is not told about form faults first.
    if (!requireAuth()) return;
    const fault = validateTrial({ ...draft, stadiumId });
    if (fault) return void showAlert('提示', fault);
    void run({
      request: () => applyTrial({ ...draft, stadiumId }),
      announces: trialsChanged,
      async onMade() {
        await showAlert('申请成功', '我们会尽快与你联系安排体验课～', [{ text: '查看状态' }]);
        // Runs after the notice has been awaited. Handing over replace instead of push keeps the
        // sent form from being what the member goes back to.
        leadOn(`/trial/status${qs({ sid: stadiumId })}`, router.replace);
      },
      onError: '申请失败',
    });
  }

  return (
    <Screen
      scroll
      header={<AppHeader back title="申请预约体验课" />}
      footer={
        <BottomBar>
          <Button title="提交申请" loading={busy} onPress={submit} />
        </BottomBar>
      }
    >
      <View style={styles.banner}>
        <Icon name="ribbon" size={22} color={colors.primary} />
        <Text style={styles.bannerText}>{`${name}\n体验课名额有限，留下信息教练联系你安排`}</Text>
      </View>
      <Card padded style={styles.fields}>
        <TextField label="体验人姓名" placeholder="孩子/本人姓名" maxLength={20} {...bind('trialName')} />
        <PhoneField label="手机号" placeholder="便于教练联系" {...bind('trialPhone')} />
        <SmsCodeField
          label="验证码"
          placeholder="短信验证码"
          sender={sender}
          onSend={sendCode}
          {...bind('smsCode')}
        />
        <TextField
          label="期望时间"
          placeholder="选填，如「周末上午」"
          maxLength={40}
          {...bind('preferredTime')}
        />
        <TextField label="目前水平" placeholder="选填，如「零基础」" maxLength={40} {...bind('levelText')} />
      </Card>
      <Text style={textStyles.captionFaint}>同一门店同一手机号仅可申请一次体验课。</Text>
    </Screen>
  );
}

const styles = StyleSheet.create({
  banner: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    padding: spacing.lg,
    borderRadius: radius.lg,
    backgroundColor: colors.primarySoft,
  },
  bannerText: { ...textStyles.link, flex: 1, lineHeight: 20 },
  fields: { gap: spacing.lg },
});
