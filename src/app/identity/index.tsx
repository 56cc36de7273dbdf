/*
 * Lets a member choose the role to apply for and shows how the last application stands. The status
 * is loaded for the signed-in user, and it decides both the banner and whether the role cards can
 * be pressed. A press passes the sign-in check and then opens the form with the role in the route.
 * Signed-out visitors see the cards as well, without a banner.
 */
import { router } from 'expo-router';
import { StyleSheet, Text, View } from 'react-native';

import {
  AppHeader,
  Card,
  colors,
  Icon,
  radius,
  RetryLine,
  Screen,
  spacing,
  textStyles,
  tintBg,
} from '@/components/ui';
import { getApplyStatus } from '@/lib/identity/api';
import { auditLabel, auditState, ROLE_CONFIG } from '@/lib/identity/roles';
import { useLoad } from '@/lib/load/useLoad';
import { requireAuth, useAuthStore } from '@/lib/session/authStore';

/**
 * Each `role` is used as a key of `ROLE_CONFIG` and as the route parameter of the form, so the
 * three uses must agree. `as const` keeps the literal types which that lookup needs.
 */
const ROLE_CARDS = [
  { role: 'coach', text: '发布课程、接受约课，开启教学收入', icon: 'school', tint: colors.teal },
  { role: 'caddie', text: '提供陪练 / 球童服务，灵活接单', icon: 'walk', tint: colors.primary },
  { role: 'talent', text: '优质内容创作者，获得更多曝光与权益', icon: 'star', tint: colors.amber },
] as const;

/**
 * Indexed by the result of `auditState`, so every state it can return needs an entry. An `ending`
 * is appended to the status label and therefore starts with a comma or is empty.
 */
const BANNERS = {
  none: { ending: '', icon: 'time', tint: colors.amber, fill: colors.surface },
  review: { ending: '，请耐心等待审核结果', icon: 'time', tint: colors.amber, fill: colors.surface },
  passed: { ending: '', icon: 'checkmark-circle', tint: colors.teal, fill: colors.tealSoft },
  rejected: {
    ending: '，可重新提交申请',
    icon: 'close-circle',
    tint: colors.accent,
    fill: colors.accentSoft,
  },
} as const;

export default function IdentityScreen() {
  const userId = useAuthStore((state) => state.user?.userId);
  const load = useLoad(getApplyStatus, [userId], { enabled: userId !== undefined });
  // 0 stands for no known application: signed out, not loaded yet or failed to load. The banner is
  // hidden then.
  const status = load.data?.auditStatus ?? 0;
  const banner = BANNERS[auditState(status)];
  const underReview = auditState(status) === 'review';
  // Cards are closed during loading too, because an application under review may not be known yet.
  // An error does not close them by itself.
  const closed = underReview || load.loading;
  // The route changes only if `requireAuth` returns true.
  const open = (role: string) => requireAuth() && router.push(`/identity/apply?role=${role}`);

  // `aria-disabled` only announces the state, so a closed card loses its `onPress` as well.
  return (
    <Screen scroll header={<AppHeader back title="申请身份入驻" />}>
      <Text role="heading" style={textStyles.headline}>
        成为认证身份
      </Text>
      <Text style={textStyles.detailMuted}>认证后即可在平台提供专业服务、获得身份标识与更多曝光</Text>
      {!!load.error && <RetryLine error={load.error} onRetry={load.reload} />}
      {status !== 0 && (
        <Card padded flat style={[styles.row, { backgroundColor: banner.fill }]}>
          <Icon name={banner.icon} size={20} color={banner.tint} />
          <Text style={[textStyles.label, styles.texts]}>
            {`当前申请状态：${auditLabel(status)}${banner.ending}`}
          </Text>
        </Card>
      )}
      {ROLE_CARDS.map(({ role, text, icon, tint }) => (
        <Card
          key={role}
          padded
          role="button"
          aria-disabled={closed}
          onPress={closed ? undefined : () => open(role)}
          style={styles.row}
        >
          <View style={[styles.mark, { backgroundColor: tintBg(tint) }]}>
            <Icon name={icon} size={24} color={tint} />
          </View>
          <View style={styles.texts}>
            <Text style={textStyles.title}>{ROLE_CONFIG[role].title}</Text>
            <Text style={textStyles.captionMuted}>{text}</Text>
          </View>
          <Icon name="chevron-forward" size={16} color={colors.inkTertiary} />
        </Card>
      ))}
      <Text style={styles.tip}>
        {underReview
          ? '你有一个正在审核中的申请，审核完成后可再次操作。'
          : '提交申请后，平台将在 1-3 个工作日内完成审核。'}
      </Text>
    </Screen>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  texts: { flex: 1, gap: spacing.xs },
  mark: { padding: spacing.md, borderRadius: radius.md },
  tip: { ...textStyles.captionFaint, textAlign: 'center' },
});
