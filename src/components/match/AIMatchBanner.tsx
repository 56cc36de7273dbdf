import { Pressable, StyleSheet, Text, View } from 'react-native';

import { colors, Icon, radius, spacing, textStyles, type IconName } from '@/components/ui';

interface AIMatchBannerProps {
  title?: string;
  subtitle: string;
  icon?: IconName;
  /** In place of "去试试" and its arrow. */
  cta?: string;
  onPress: () => void;
}

export function AIMatchBanner({
  title = 'AI 智能匹配',
  subtitle,
  icon = 'sparkles',
  cta,
  onPress,
}: AIMatchBannerProps) {
  return (
    <Pressable
      role="button"
      onPress={() => onPress()}
      style={({ pressed }) => [styles.banner, pressed && styles.pressed]}
    >
      <View style={styles.tile}>
        <Icon name={icon} size={20} color={colors.white} />
      </View>
      <View style={styles.words}>
        <Text style={textStyles.title}>{title}</Text>
        <Text numberOfLines={2} style={textStyles.captionMuted}>
          {subtitle}
        </Text>
      </View>
      <View style={styles.pill}>
        <Text style={textStyles.link}>{cta || '去试试'}</Text>
        {!cta && <Icon name="arrow-forward" size={13} color={colors.primary} />}
      </View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  banner: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    padding: spacing.md,
    borderRadius: radius.lg,
    backgroundColor: colors.primarySoft,
  },
  pressed: { opacity: 0.85 },
  tile: {
    width: 40,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.md,
    backgroundColor: colors.primary,
  },
  words: { flex: 1, gap: 2 },
  pill: {
    height: 30,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 2,
    paddingHorizontal: spacing.md,
    borderRadius: radius.pill,
    backgroundColor: colors.surface,
  },
});
