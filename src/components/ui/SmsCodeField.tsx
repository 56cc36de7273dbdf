import { StyleSheet, Text } from 'react-native';

import { useAction, type Change } from '@/lib/load/useAction';
import { useCountdown } from '@/lib/load/useCountdown';
import { textStyles } from '@/lib/theme/textStyles';
import { colors, spacing } from '@/lib/theme/tokens';

import { dimmedWhenPressed } from './dimmedWhenPressed';
import { Pressable } from './Pressable';
import { TextField, type TextFieldProps } from './TextField';

interface CodeSender {
  sending: boolean;
  /** Seconds until another code may be asked for. */
  left: number;
  send(change: Pick<Change<void>, 'confirm' | 'request'>): void;
  /** Allows another code at once, for when the last one may be used up. */
  reset(): void;
}

/** Held by the form and not by the field, so that the countdown goes on while the field is not shown. */
export function useCodeSender(): CodeSender {
  const { busy, run } = useAction();
  const { left, start, stop } = useCountdown();
  return {
    sending: busy,
    left,
    reset: stop,
    send: (change) => void run({ ...change, onDone: start, onError: '发送失败' }),
  };
}

interface SmsCodeFieldProps extends TextFieldProps {
  sender: CodeSender;
  onSend: () => void;
}

export function SmsCodeField({ sender: { sending, left }, onSend, ...field }: SmsCodeFieldProps) {
  const waiting = sending || left > 0;
  const idleTitle = sending ? '发送中' : '获取验证码';
  return (
    <TextField
      accessibilityLabel={field.label ?? '验证码'}
      placeholder="请输入验证码"
      inputMode="numeric"
      autoComplete="one-time-code"
      maxLength={6}
      right={
        <Pressable
          role="button"
          disabled={waiting}
          hitSlop={6}
          onPress={() => onSend()}
          style={dimmedWhenPressed(styles.send)}
        >
          <Text style={[styles.title, waiting && styles.waiting]}>{left > 0 ? `${left}s` : idleTitle}</Text>
        </Pressable>
      }
      {...field}
    />
  );
}

const styles = StyleSheet.create({
  send: { minWidth: 84, alignSelf: 'stretch', justifyContent: 'center', paddingLeft: spacing.sm },
  title: { ...textStyles.subtitle, fontVariant: ['tabular-nums'], color: colors.primary, textAlign: 'right' },
  waiting: { color: colors.inkTertiary },
});
