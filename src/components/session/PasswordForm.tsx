import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import {
  Button,
  Card,
  PasswordField,
  PasswordRuleHint,
  Segmented,
  showAlert,
  SmsCodeField,
  spacing,
  textStyles,
  useCodeSender,
} from '@/components/ui';
import { useAction } from '@/lib/load/useAction';
import { usePaneBack } from '@/lib/navigation/pane';
import { useAuthStore } from '@/lib/session/authStore';
import {
  changeWays,
  checkChangeForm,
  maskPhone,
  PASSWORD_RULE_TEXT,
  passwordEntryLabel,
  type ChangeDraft,
} from '@/lib/session/passwordRules';

const WAY_LABELS = { old: '旧密码验证', sms: '短信验证' };

export function PasswordForm({ hasPassword, phone }: { hasPassword: boolean; phone: string }) {
  const ways = changeWays(hasPassword);
  const verb = hasPassword ? '修改' : '设置';
  const sendMyPasswordSms = useAuthStore((state) => state.sendMyPasswordSms);
  const changePassword = useAuthStore((state) => state.changePassword);
  const [draft, setDraft] = useState<ChangeDraft>({
    way: ways[0],
    oldPassword: '',
    code: '',
    password: '',
    confirm: '',
  });
  const { back } = usePaneBack();
  const sender = useCodeSender();
  const change = useAction();

  const edit = (changes: Partial<ChangeDraft>) => setDraft((before) => ({ ...before, ...changes }));

  function submit() {
    const fault = checkChangeForm(draft);
    if (fault) return void showAlert('提示', fault);
    void change.run({
      request: () => changePassword(draft),
      onMade: () =>
        showAlert(
          `${verb}成功`,
          '以后可以用手机号 + 密码登录，电脑端后台也用这个密码。其它设备上的登录已退出。',
          [{ text: '好的' }],
        ),
      onDone: back,
      onError: `${verb}失败`,
    });
  }

  return (
    <>
      <Card padded style={styles.card}>
        {ways.length > 1 ? (
          <Segmented
            options={ways.map((value) => ({ value, label: WAY_LABELS[value] }))}
            value={draft.way}
            onChange={(way) => edit({ way })}
          />
        ) : (
          <Text style={styles.intro}>
            {'还没有设置过登录密码。验证手机号后设置一个，以后就可以用手机号 + 密码登录。'}
          </Text>
        )}
        {draft.way === 'old' ? (
          <PasswordField
            label="旧密码"
            placeholder="请输入旧密码"
            value={draft.oldPassword}
            onChangeText={(oldPassword) => edit({ oldPassword })}
          />
        ) : (
          <SmsCodeField
            label={`验证码（发送到 ${maskPhone(phone)}）`}
            value={draft.code}
            onChangeText={(code) => edit({ code })}
            sender={sender}
            onSend={() => sender.send({ request: sendMyPasswordSms })}
          />
        )}
        <View style={styles.withHint}>
          <PasswordField
            isNew
            label="新密码"
            placeholder="请输入新密码"
            value={draft.password}
            onChangeText={(password) => edit({ password })}
          />
          <PasswordRuleHint password={draft.password} action={verb} />
        </View>
        <PasswordField
          isNew
          label="确认密码"
          placeholder="请再次确认密码"
          value={draft.confirm}
          onChangeText={(confirm) => edit({ confirm })}
          returnKeyType="done"
          onSubmitEditing={submit}
        />
        <Button
          title={passwordEntryLabel(hasPassword)}
          size="lg"
          fullWidth
          loading={change.busy}
          onPress={submit}
          style={styles.submit}
        />
      </Card>
      <Text style={styles.note}>
        {`${PASSWORD_RULE_TEXT}。\n门店员工：这个密码同时也是电脑端后台的登录密码，${verb}后两边一起生效。其它设备和电脑端上的登录会退出，本机不受影响。`}
      </Text>
    </>
  );
}

const styles = StyleSheet.create({
  card: { gap: spacing.lg },
  intro: { ...textStyles.detailMuted, lineHeight: 21 },
  withHint: { gap: spacing.sm },
  submit: { marginTop: spacing.xs },
  note: { ...textStyles.captionFaint, paddingHorizontal: spacing.xs, lineHeight: 19 },
});
