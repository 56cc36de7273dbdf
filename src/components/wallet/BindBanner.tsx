/*
 * Draws a one-row notice that WeChat has to be bound before a withdrawal. It holds no state: the
 * parent supplies `busy` and decides what a press does. While `busy` is true the row is disabled
 * and a spinner replaces the link text, so a second tap does nothing.
 */
import { ActivityIndicator, Pressable, StyleSheet, Text } from 'react-native';

import { colors, Icon, radius, spacing, textStyles } from '@/components/ui';

/**
 * `onPress` is called without the press event, so the handler gets no argument.
 */
export function BindBanner({ busy, onPress }: { busy: boolean; onPress: () => void }) {
  return (
    <Pressable role="button" aria-busy={busy} disabled={busy} onPress={() => onPress()} style={styles.banner}>
      <Icon name="logo-wechat" color={colors.teal} />
      <Text style={styles.text}>提现需先绑定微信，用于接收零钱</Text>
      {busy ? (
        <ActivityIndicator size="small" color={colors.primary} />
      ) : (
        <Text style={styles.link}>去绑定</Text>
      )}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  banner: {
    minHeight: 48,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    paddingHorizontal: spacing.lg,
    borderRadius: radius.lg,
    backgroundColor: colors.tealSoft,
  },
  text: { ...textStyles.detail, flex: 1 },
  link: { ...textStyles.labelBold, color: colors.primary },
});
