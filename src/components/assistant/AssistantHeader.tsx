/*
 * Draws the top of the assistant's screen: logo, title, a badge that marks the answers as
 * generated, and the button for a new conversation. It keeps no state of its own, so the owner
 * says when the assistant is busy and starts the new conversation.
 */
import { StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { BrandLogo } from '@/components/shell/BrandLogo';
import { colors, Icon, IconButton, radius, readableColumn, spacing, textStyles } from '@/components/ui';

/**
 * While busy is true the button is disabled, so a new conversation can't be started from here in
 * the middle of an answer.
 */
export function AssistantHeader({ busy, onNewChat }: { busy: boolean; onNewChat: () => void }) {
  // The inset pads the outer view, not the row, so the header's background also fills the strip
  // under the status bar.
  const { top } = useSafeAreaInsets();
  return (
    <View style={[styles.header, { paddingTop: top }]}>
      <View style={[readableColumn, styles.row]}>
        <BrandLogo size={40} style={styles.logo} />
        <View style={styles.words}>
          <View style={styles.titleLine}>
            <Text role="heading" style={textStyles.heading}>
              Ralvo助手
            </Text>
            <View style={styles.badge}>
              <Icon name="sparkles" size={10} color={colors.primary} />
              <Text style={styles.badgeText}>由QuennelMyrrow AI 生成</Text>
            </View>
          </View>
          <Text style={textStyles.captionFaint}>说一句话，帮你搞定约球这件事</Text>
        </View>
        <IconButton icon="create-outline" label="开始新对话" disabled={busy} onPress={onNewChat} />
      </View>
    </View>
  );
}

/**
 * The words take the width left between logo and button, and the title line wraps, so on a narrow
 * screen the badge drops below the title.
 */
const styles = StyleSheet.create({
  header: {
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: colors.border,
    backgroundColor: colors.surface,
  },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 10,
    paddingLeft: spacing.md,
    paddingRight: spacing.sm,
    paddingVertical: 10,
  },
  logo: { borderRadius: radius.pill },
  words: { flex: 1, gap: 2 },
  titleLine: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', columnGap: 6 },
  badge: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 3,
    paddingHorizontal: 6,
    paddingVertical: 2,
    borderRadius: radius.pill,
    backgroundColor: colors.primarySoft,
  },
  badgeText: { ...textStyles.micro, color: colors.primary },
});
