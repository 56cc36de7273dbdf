import { router } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { AppHeader, Button, Empty, spacing, withRailContent } from '@/components/ui';
import { hasRoute } from '@/lib/navigation/routes';
import { useAuthStore } from '@/lib/session/authStore';

function ProfileScreen() {
  const user = useAuthStore((state) => state.user);
  return (
    <>
      <AppHeader title="我的" />
      <Empty icon="person-outline" title={user?.nickname ?? '还没有登录'}>
        <View style={styles.actions}>
          {!user && hasRoute('/login') && (
            <Button title="登录 / 注册" fullWidth onPress={() => router.push('/login')} />
          )}
          {hasRoute('/settings') && (
            <Button title="设置" variant="outline" fullWidth onPress={() => router.push('/settings')} />
          )}
        </View>
      </Empty>
    </>
  );
}

export default withRailContent(ProfileScreen);

const styles = StyleSheet.create({
  actions: { width: 220, gap: spacing.md, marginTop: spacing.sm },
});
