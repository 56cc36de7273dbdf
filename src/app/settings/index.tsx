/*
 * Lists the legal articles, the app version and, for signed-in members, the account entries and
 * the logout button. Rows mostly just navigate; the version row instead counts taps, and the hook
 * behind it decides when the developer entry appears. Everything about the account hangs on
 * whether the session holds a user, so those parts come and go with signing in and out.
 */
import { router } from 'expo-router';
import { StyleSheet, Text } from 'react-native';

import { LogoutButton } from '@/components/session/LogoutButton';
import { useDevOptions } from '@/components/session/useDevOptions';
import { AppHeader, Screen, SettingGroup, SettingRow, spacing, textStyles } from '@/components/ui';
import { APP_NAME, versionLabel } from '@/lib/legal/about';
import { useAuthStore } from '@/lib/session/authStore';
import { passwordEntryLabel } from '@/lib/session/passwordRules';
import { useHasPassword } from '@/lib/session/useHasPassword';

/**
 * The type goes into the article address and also serves as the row's key, so it must be unique
 * and one the article page knows. The const assertion keeps the icon names as literals instead of
 * widening them to plain strings.
 */
const ARTICLES = [
  { type: 'about', label: '关于我们', icon: 'information-circle-outline' },
  { type: 'terms', label: '用户协议', icon: 'document-text-outline' },
  { type: 'privacy', label: '隐私政策', icon: 'shield-checkmark-outline' },
  { type: 'consumer', label: '消费者权益保障措施说明', icon: 'ribbon-outline' },
  { type: 'merchant', label: '商户入驻平台协议', icon: 'storefront-outline' },
] as const;

export default function SettingsScreen() {
  // Only the presence of a user matters here, so the selector reduces it to a boolean.
  const signedIn = useAuthStore((state) => state.user !== null);
  // The tap count belongs to this hook. The version row shows no chevron, as tapping it leads
  // nowhere by itself.
  const devOptions = useDevOptions();

  return (
    <Screen scroll header={<AppHeader back title="设置与帮助" />}>
      <SettingGroup>
        {ARTICLES.map(({ type, label, icon }) => (
          <SettingRow
            key={type}
            icon={icon}
            label={label}
            onPress={() => router.push(`/article?type=${type}`)}
          />
        ))}
        <SettingRow
          icon="sparkles-outline"
          label="应用版本"
          value={versionLabel()}
          chevron={false}
          onPress={devOptions.countTap}
        />
        {devOptions.unlocked && (
          <SettingRow icon="construct-outline" label="开发者选项" onPress={() => router.push('/dev')} />
        )}
      </SettingGroup>
      {signedIn && <AccountRows />}
      {signedIn && <LogoutButton />}
      <Text style={styles.footer}>{`${APP_NAME} · ${versionLabel()}`}</Text>
    </Screen>
  );
}

/**
 * A component of its own so that the password lookup runs only while someone is signed in: the
 * parent mounts it only then, and a hook can't be called conditionally.
 */
function AccountRows() {
  // This is undefined until the lookup has an answer, so the label function has to cope with that
  // as well as with yes and no.
  const hasPassword = useHasPassword().data;
  return (
    <SettingGroup>
      <SettingRow
        icon="key-outline"
        label={passwordEntryLabel(hasPassword)}
        onPress={() => router.push('/password')}
      />

      <SettingRow
        destructive
        icon="trash-outline"
        label="注销账号"
        onPress={() => router.push('/deactivate')}
      />
    </SettingGroup>
  );
}

const styles = StyleSheet.create({
  footer: { ...textStyles.captionFaint, marginTop: spacing.md, textAlign: 'center' },
});
