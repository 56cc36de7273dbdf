/*
 * Logs a member in by password, SMS code or one tap, and leads to the form for a forgotten
 * password. `Login` is mounted once the stored session has been read, and holds the phone number
 * for all its modes, so it survives switching between them. Sending a code and logging in from the
 * form both pass through `onceAgreed`, which puts the question about the terms first. Form and
 * one-tap logins share the same `leave` callback.
 */
import { useState } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';

import { ForgotForm } from '@/components/session/ForgotForm';
import { LoginPage } from '@/components/session/LoginPage';
import {
  CheckingNumber,
  fieldIcon,
  FinePrint,
  Hero,
  LoginTerms,
  OneTapLink,
  TextButton,
} from '@/components/session/loginControls';
import { useLeaveAfterLogin } from '@/components/session/useLeaveAfterLogin';
import { useOneTap } from '@/components/session/useOneTap';
import {
  alertError,
  Button,
  PasswordField,
  PhoneField,
  showAlert,
  SmsCodeField,
  spacing,
  useCodeSender,
} from '@/components/ui';
import { isRefusal } from '@/lib/http/refusal';
import { useAction } from '@/lib/load/useAction';
import { goBack } from '@/lib/navigation/goBack';
import { useAuthStore } from '@/lib/session/authStore';
import { isPhone, passwordLoginReady, smsLoginReady, type LoginMethod } from '@/lib/session/passwordRules';

/**
 * `forgot` is a view of this page and not a way to log in, so the stored last method cannot start
 * the page there.
 */
type Mode = LoginMethod | 'forgot';

const AGREEMENT_QUESTION = {
  title: '用户协议与隐私政策',
  message: '登录即代表你已阅读并同意《用户协议》与《隐私政策》',
  cancelText: '不同意',
  confirmText: '同意并继续',
};

export default function LoginScreen() {
  // The form starts from the last login, which is known only once the stored session has been read.
  return useAuthStore((state) => state.hydrated) && <Login />;
}

function Login() {
  const { lastPhone, lastMethod, sendSms, loginSms, loginPassword } = useAuthStore();
  // The initial value counts only on mount. Mounted before the session was read, the form would
  // keep whatever the store held at that moment.
  const [mode, setMode] = useState<Mode>(lastMethod);
  const [phone, setPhone] = useState(lastPhone);
  const [code, setCode] = useState('');
  const [password, setPassword] = useState('');
  const [shown, setShown] = useState(false);
  const [agreed, setAgreed] = useState(false);

  const leave = useLeaveAfterLogin();
  const oneTap = useOneTap(() => setMode('sms'), leave);
  const sender = useCodeSender();
  const login = useAction();

  const byPassword = mode === 'password';
  // Each mode has its own rule, so a password left over from the other mode does not enable an SMS
  // login.
  const ready = byPassword ? passwordLoginReady(phone, password) : smsLoginReady(phone, code);

  // The focused field may disappear with the old mode, so the keyboard is closed first.
  function switchTo(next: Mode) {
    Keyboard.dismiss();
    setMode(next);
  }

  // Builds the part of an action that deals with the terms. The box is ticked inside `request`,
  // which runs after the question is accepted, so declining leaves it unticked. A member who
  // agrees when asking for a code is not asked again at login.
  function onceAgreed<R>(request: () => Promise<R>) {
    return {
      confirm: agreed ? undefined : AGREEMENT_QUESTION,
      request() {
        setAgreed(true);
        return request();
      },
    };
  }

  // The number is checked before the terms come up, so nobody is asked to agree for a code that
  // cannot be sent.
  function onSendCode() {
    if (isPhone(phone)) sender.send(onceAgreed(() => sendSms(phone)));
    else void showAlert('提示', '请输入正确的手机号');
  }

  // A function and not a started promise, so nothing is sent while the question is still open.
  const doLogin = () => (byPassword ? loginPassword(phone, password) : loginSms(phone, code));

  function onLogin() {
    // The keyboard's submit key gets here without passing the disabled button, so the check is
    // repeated.
    if (!ready) return;
    void login.run({
      ...onceAgreed(doLogin),
      onDone: leave,
      onError(error) {
        // Without an answer the code may be used up, so another one can be requested at once.
        if (!isRefusal(error)) sender.reset();
        alertError('登录失败', error, byPassword ? '请检查手机号和密码' : '请检查验证码');
      },
    });
  }

  // These returns have to stay below all the hooks, as React needs the same hooks in the same
  // order on every render.
  if (oneTap.stage === 'checking') return <CheckingNumber />;
  if (oneTap.stage === 'carrier') return null;

  if (mode === 'forgot') {
    return (
      <LoginPage fade={oneTap.fade} onClose={goBack}>
        <ForgotForm
          phone={phone}
          onPhoneChange={setPhone}
          onBack={() => switchTo('password')}
          onDone={() => {
            // The typed password dates from before the reset, so it is emptied. Going back without
            // a reset keeps it.
            setPassword('');
            switchTo('password');
          }}
        />
      </LoginPage>
    );
  }

  return (
    <LoginPage fade={oneTap.fade} onClose={goBack}>
      <Hero />
      <PhoneField
        // Browsers find and fill in a saved password by the user name in the field before it.
        autoComplete={byPassword ? 'username' : 'tel-national'}
        left={fieldIcon('phone-portrait-outline')}
        value={phone}
        onChangeText={setPhone}
      />
      {byPassword ? (
        <PasswordField
          accessibilityLabel="密码"
          placeholder="请输入密码"
          left={fieldIcon('lock-closed-outline')}
          value={password}
          onChangeText={setPassword}
          shown={shown}
          onToggleShown={() => setShown(!shown)}
          returnKeyType="done"
          onSubmitEditing={onLogin}
        />
      ) : (
        <SmsCodeField
          left={fieldIcon('shield-checkmark-outline')}
          value={code}
          onChangeText={setCode}
          sender={sender}
          onSend={onSendCode}
          onSubmitEditing={onLogin}
        />
      )}
      <View style={styles.links}>
        <TextButton
          title={byPassword ? '验证码登录' : '密码登录'}
          onPress={() => switchTo(byPassword ? 'sms' : 'password')}
        />
        {byPassword && <TextButton title="忘记密码？" onPress={() => switchTo('forgot')} />}
      </View>
      <Button
        title={byPassword ? '登录' : '登录 / 注册'}
        size="lg"
        fullWidth
        disabled={!ready}
        loading={login.busy}
        onPress={onLogin}
      />
      {oneTap.available && <OneTapLink busy={oneTap.busy} onPress={oneTap.open} />}
      {byPassword && (
        <FinePrint>
          第一次用密码登录？点「忘记密码？」，用短信验证码设置一个。门店员工：这个密码同时也是电脑端后台的登录密码，在这里重置后两边一起生效。
        </FinePrint>
      )}
      <LoginTerms agreed={agreed} onToggle={() => setAgreed(!agreed)} />
    </LoginPage>
  );
}

const styles = StyleSheet.create({
  links: { flexDirection: 'row', justifyContent: 'space-between', marginBottom: spacing.xs },
});
