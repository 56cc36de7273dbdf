import { router } from 'expo-router';
import { ActivityIndicator, Pressable, StyleSheet, Text, View } from 'react-native';

import { BrandLogo } from '@/components/shell/BrandLogo';
import {
  Agreement,
  AgreementDocument,
  colors,
  Icon,
  radius,
  spacing,
  TextAction,
  textStyles,
  withAlpha,
  type IconName,
} from '@/components/ui';
import { APP_NAME } from '@/lib/legal/about';

export function Hero() {
  return (
    <View style={styles.hero}>
      <BrandLogo size={72} style={styles.logo} />
      <Text role="heading" style={textStyles.display}>
        {APP_NAME}
      </Text>
      <Text style={styles.slogan}>运动，让生活更精彩</Text>
    </View>
  );
}

export const fieldIcon = (name: IconName) => <Icon name={name} size={19} color={colors.inkTertiary} />;

export function TextButton({ title, onPress }: { title: string; onPress: () => void }) {
  return <TextAction label={title} onPress={onPress} style={styles.textButton} />;
}

export const FinePrint = ({ children }: { children: string }) => <Text style={styles.fine}>{children}</Text>;

export function OneTapLink({ busy, onPress }: { busy: boolean; onPress: () => void }) {
  return (
    <Pressable role="button" disabled={busy} onPress={() => onPress()} style={styles.oneTap}>
      {busy ? (
        <ActivityIndicator size="small" color={colors.primary} />
      ) : (
        <Icon name="phone-portrait-outline" size={18} color={colors.primary} />
      )}
      <Text style={textStyles.link}>本机号码一键登录</Text>
    </Pressable>
  );
}

export function CheckingNumber() {
  return (
    <View style={styles.centred}>
      <View style={styles.checking}>
        <ActivityIndicator color={colors.white} />
        <Text style={styles.checkingText}>正在获取本机号码…</Text>
      </View>
    </View>
  );
}

export function LoginTerms(tick: { agreed: boolean; onToggle: () => void }) {
  return (
    <Agreement {...tick} style={styles.terms}>
      <AgreementDocument title="《用户协议》" onPress={() => router.push('/article?type=terms')} />
      <View style={styles.and}>
        <Text style={textStyles.captionMuted}>与</Text>
        <AgreementDocument title="《隐私政策》" onPress={() => router.push('/article?type=privacy')} />
      </View>
    </Agreement>
  );
}

const styles = StyleSheet.create({
  hero: { alignItems: 'center', marginBottom: spacing.xl },
  logo: { marginBottom: spacing.md },
  slogan: { ...textStyles.bodyMuted, marginTop: spacing.xs, letterSpacing: 1 },
  textButton: { paddingVertical: spacing.xs },
  fine: { ...textStyles.captionFaint, lineHeight: 19 },
  oneTap: { minHeight: 40, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: 6 },
  centred: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  checking: {
    gap: spacing.md,
    padding: spacing.xxl,
    borderRadius: radius.lg,
    backgroundColor: withAlpha(colors.ink, 0.78),
  },
  checkingText: { ...textStyles.detail, color: colors.white },
  terms: { justifyContent: 'center' },
  and: { flexDirection: 'row', alignItems: 'center', gap: 3 },
});
