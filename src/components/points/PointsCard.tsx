/*
 * Draws the points balance of a store with the current sign-in streak and, where the store allows
 * it, a daily sign-in button. The card only displays: a press calls onSign, and the outcome comes
 * back through new props.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { colors, font, radius, spacing, textStyles } from '@/components/ui';
import { pointsText } from '@/lib/points/labels';
import type { StorePoints } from '@/lib/points/types';

interface Props {
  store: StorePoints;
  /**
   * Set by the caller while a sign-in is under way; the card never sets it itself.
   */
  signing: boolean;
  onSign: () => void;
}

export function PointsCard({ store: { points, signInfo, signEnabled }, signing, onSign }: Props) {
  // Without signInfo the streak counts as 0, which hides its line, and today counts as unsigned,
  // which leaves the button enabled.
  const days = signInfo?.continueDays ?? 0;
  const signed = signInfo?.todaySign ?? false;
  // Stops a second press both during a sign-in and after it. The label tests signed first, so
  // "今日已签" wins when both are true.
  const disabled = signed || signing;

  return (
    <View style={styles.card}>
      <View style={styles.figures}>
        <Text style={styles.quiet}>我的积分</Text>
        <Text numberOfLines={1} adjustsFontSizeToFit style={styles.points}>
          {pointsText(points)}
        </Text>
        {days > 0 && <Text style={styles.quiet}>{`已连续签到 ${days} 天`}</Text>}
      </View>
      {signEnabled && (
        <Pressable
          role="button"
          disabled={disabled}
          onPress={onSign}
          style={[styles.sign, disabled && styles.dimmed]}
        >
          <Text style={styles.signText}>{signed ? '今日已签' : signing ? '签到中…' : '每日签到'}</Text>
        </Pressable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    padding: spacing.xl,
    borderRadius: radius.xl,
    backgroundColor: colors.primary,
  },
  figures: { flex: 1, gap: 2 },
  quiet: { ...textStyles.detail, color: colors.primarySoft },
  points: { fontSize: 38, lineHeight: 48, fontWeight: font.weight.heavy, color: colors.white },
  sign: {
    height: 42,
    justifyContent: 'center',
    paddingHorizontal: spacing.xl,
    borderRadius: radius.pill,
    backgroundColor: colors.white,
  },
  dimmed: { opacity: 0.6 },
  signText: { ...textStyles.title, color: colors.primary },
});
