/*
 * Shows a player's level in large type with a line of explanation below, and can act as a link.
 */
import { StyleSheet, Text, View } from 'react-native';

import { Card, colors, font, Icon, spacing, textStyles } from '@/components/ui';
import { UNRATED } from '@/lib/rank/levels';

interface LevelCardProps {
  /**
   * An empty string is replaced by UNRATED, and the unit "级" follows in both cases.
   */
  level: string;
  line: string;
  /** Makes the whole card a link. */
  action?: { label: string; onPress: () => void };
}

/**
 * Without an action the card gets no press handler and also drops the label and chevron, so it
 * doesn't look pressable. The unit is nested in the level's text to share its baseline.
 */
export function LevelCard({ level, line, action }: LevelCardProps) {
  return (
    <Card padded onPress={action?.onPress} style={styles.card}>
      <View style={styles.top}>
        <Text style={styles.level}>
          {level || UNRATED}
          <Text style={styles.unit}> 级</Text>
        </Text>
        {action && (
          <>
            <Text style={textStyles.link}>{action.label}</Text>
            <Icon name="chevron-forward" size={14} color={colors.primary} />
          </>
        )}
      </View>
      <Text style={textStyles.detailMuted}>{line}</Text>
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { gap: spacing.xs },
  top: { flexDirection: 'row', alignItems: 'center', gap: 2 },
  level: { ...textStyles.display, flex: 1, color: colors.primary },
  unit: { ...textStyles.detailFaint, fontWeight: font.weight.regular },
});
