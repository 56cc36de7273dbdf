import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import {
  Button,
  PasswordField,
  PhoneField,
  showAlert,
  SmsCodeField,
  spacing,
  textStyles,
  useCodeSender,
} from '@/components/ui';
import { useAction } from '@/lib/load/useAction';
import { useAuthStore } from '@/lib/session/authStore';
import { checkForgotForm, checkPhone, PASSWORD_RULE_TEXT } from '@/lib/session/passwordRules';

import { fieldIcon, FinePrint, TextButton } from './loginControls';

interface ForgotFormProps {
  phone: string;
  onPhoneChange: (phone: string) => void;
  onBack: () => void;
  onDone: () => void;
}

export function ForgotForm({ phone, onPhoneChange, onBack, onDone }: ForgotFormProps) {
  const sendResetSms = useAuthStore((state) => state.sendResetSms);
  const resetPassword = useAuthStore((state) => state.resetPassword);
  const [code, setCode] = useState('');
  const [password, setPassword] = useState('');
  const [confirm, setConfirm] = useState('');
  const [shown, setShown] = useState(false);
  const sender = useCodeSender();
  const reset = useAction();

  function sendCode() {
    const fault = checkPhone(phone);
    if (fault) return void showAlert('提示', fault);
    sender.send({ request: () => sendResetSms(phone) });
  }

  function submit() {
    const fault = checkForgotForm({ phone, code, password, confirm });
    if (fault) return void showAlert('提示', fault);
    void reset.run({
      request: () => resetPassword(phone, code.trim(), password),
      onDone: () =>
        void showAlert('密码已重置', '请用新密码登录。其它设备上的登录已退出。', [{ text: '去登录' }]).then(
          onDone,
        ),
      onError: '重置失败',
    });
  }

  return (
    <>
      <View style={styles.heading}>
        <Text role="heading" style={textStyles.display}>
          重置密码
        </Text>
        <Text style={styles.subtitle}>
          验证手机号后设置新的登录密码。门店员工在电脑端后台的登录密码会一起改成新密码。
        </Text>
      </View>
      <PhoneField
        placeholder="请输入手机号码"
        left={fieldIcon('phone-portrait-outline')}
        value={phone}
        onChangeText={onPhoneChange}
      />
      <SmsCodeField
        left={fieldIcon('shield-checkmark-outline')}
        value={code}
        onChangeText={setCode}
        sender={sender}
        onSend={sendCode}
      />
      <PasswordField
        isNew
        accessibilityLabel="新密码"
        placeholder="请输入新密码"
        left={fieldIcon('lock-closed-outline')}
        value={password}
        onChangeText={setPassword}
        shown={shown}
        onToggleShown={() => setShown(!shown)}
      />
      <PasswordField
        isNew
        accessibilityLabel="确认密码"
        placeholder="请再次确认密码"
        left={fieldIcon('lock-closed-outline')}
        value={confirm}
        onChangeText={setConfirm}
        shown={shown}
        returnKeyType="done"
        onSubmitEditing={submit}
      />
      <FinePrint>{`${PASSWORD_RULE_TEXT}。`}</FinePrint>
      <View style={styles.back}>
        <TextButton title="返回登录" onPress={onBack} />
      </View>
      <Button title="确定" size="lg" fullWidth loading={reset.busy} onPress={submit} />
    </>
  );
}

const styles = StyleSheet.create({
  heading: { gap: spacing.sm, marginBottom: spacing.md },
  subtitle: { ...textStyles.detailMuted, lineHeight: 21 },
  back: { alignItems: 'flex-end' },
});
