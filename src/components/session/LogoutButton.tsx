import { ActivityIndicator, StyleSheet, Text } from 'react-native';

import { Card, colors, textStyles } from '@/components/ui';
import { useAction } from '@/lib/load/useAction';
import { useAuthStore } from '@/lib/session/authStore';

export function LogoutButton() {
  const logout = useAuthStore((state) => state.logout);
  const { busy, run } = useAction();

  const onPress = () =>
    run({
      confirm: {
        title: '退出登录',
        message: '确定要退出当前账号吗？',
        confirmText: '退出',
        destructive: true,
      },
      request: logout,
      onError: '退出失败',
    });

  return (
    <Card role="button" aria-label="退出登录" onPress={onPress} style={styles.logout}>
      {busy ? <ActivityIndicator color={colors.accent} /> : <Text style={styles.logoutText}>退出登录</Text>}
    </Card>
  );
}

const styles = StyleSheet.create({
  logout: { minHeight: 54, alignItems: 'center', justifyContent: 'center' },
  logoutText: { ...textStyles.title, color: colors.accent },
});
