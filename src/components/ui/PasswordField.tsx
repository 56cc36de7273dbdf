import { StyleSheet, Text } from 'react-native';

import { OLD_PASSWORD_MAX, PASSWORD_MAX, passwordUnmetRules } from '@/lib/session/passwordRules';
import { textStyles } from '@/lib/theme/textStyles';
import { colors, spacing } from '@/lib/theme/tokens';

import { IconButton } from './IconButton';
import { TextField, type TextFieldProps } from './TextField';

function EyeToggle({ shown, onToggle }: { shown: boolean; onToggle: () => void }) {
  return (
    <IconButton
      icon={shown ? 'eye-outline' : 'eye-off-outline'}
      label={shown ? '隐藏密码' : '显示密码'}
      size={20}
      color={colors.inkTertiary}
      hitSlop={8}
      onPress={onToggle}
      style={styles.eye}
    />
  );
}

interface PasswordFieldProps extends TextFieldProps {
  /** For a password that is being chosen: the system offers to make one up and to save it. */
  isNew?: boolean;
  shown?: boolean;
  /** If given, the field has an eye to show the password. */
  onToggleShown?: () => void;
}

export function PasswordField({ isNew, shown = false, onToggleShown, ...field }: PasswordFieldProps) {
  return (
    <TextField
      secureTextEntry={!shown}
      autoCapitalize="none"
      autoCorrect={false}
      autoComplete={isNew ? 'new-password' : 'current-password'}
      maxLength={isNew ? PASSWORD_MAX : OLD_PASSWORD_MAX}
      right={onToggleShown && <EyeToggle shown={shown} onToggle={onToggleShown} />}
      {...field}
    />
  );
}

/** What a new password still lacks, once the user has begun to type it. */
export function PasswordRuleHint({ password, action = '保存' }: { password: string; action?: string }) {
  const unmet = password ? passwordUnmetRules(password) : [];
  if (unmet.length === 0) return null;
  return (
    <Text role="alert" style={styles.hint}>
      {[`密码还差 ${unmet.length} 项才能${action}：`, ...unmet.map((line) => `· ${line}`)].join('\n')}
    </Text>
  );
}

const styles = StyleSheet.create({
  eye: { marginRight: -spacing.sm },
  hint: { ...textStyles.caption, lineHeight: 19, color: colors.danger },
});
