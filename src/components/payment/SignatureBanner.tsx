/*
 * Shows a pressable banner saying that contracts have to be signed before payment. It keeps no
 * state: the count picks the wording, and a press goes straight to the caller.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { colors, Icon, radius, spacing, textStyles } from '@/components/ui';

/**
 * The number is spelled out from 2 upwards, so 3 gives "还需签署 3 份合同", while 1 gets the general
 * sentence.
 */
export function SignatureBanner({ pendingCount, onPress }: { pendingCount: number; onPress(): void }) {
  return (
    <Pressable role="button" onPress={onPress} style={styles.banner}>
      <Icon name="create-outline" size={22} color={colors.primary} />
      <View style={styles.texts}>
        <Text style={textStyles.title}>需先签署电子合同</Text>
        <Text style={textStyles.captionMuted}>
          {pendingCount > 1 ? `还需签署 ${pendingCount} 份合同，全部签完后支付` : '签署完成后继续支付'}
        </Text>
      </View>
      <Text style={styles.link}>去签署</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  banner: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    padding: spacing.lg,
    borderRadius: radius.lg,
    backgroundColor: colors.primarySoft,
  },
  texts: { flex: 1, gap: 2 },
  link: { ...textStyles.labelBold, color: colors.primary },
});
