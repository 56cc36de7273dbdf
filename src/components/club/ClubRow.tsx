/*
 * Shows a club as one option of a radio group, with its logo, name, stadium count and nearest
 * distance. The row does not remember the choice: the caller passes selected and changes it in
 * onPress.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { colors, Icon, Picture, radius, spacing, textStyles } from '@/components/ui';
import type { Club } from '@/lib/club/types';
import { distanceText } from '@/lib/format/display';

import { Fact } from './Fact';

interface ClubRowProps {
  club: Club;
  /**
   * Drives the checked state for screen readers, the border and the icon together, so the three
   * cannot disagree.
   */
  selected: boolean;
  onPress: () => void;
}

export function ClubRow({ club, selected, onPress }: ClubRowProps) {
  return (
    <Pressable
      role="radio"
      aria-checked={selected}
      onPress={onPress}
      style={[styles.row, selected && styles.selected]}
    >
      <Picture uri={club.logo} style={styles.logo} />
      <View style={styles.lines}>
        <Text numberOfLines={1} style={textStyles.subtitle}>
          {club.name}
        </Text>
        <View style={styles.facts}>
          <Fact icon="business-outline" text={`${club.stadiumCount} 家场馆`} />
          {club.nearestDistance > 0 && <Fact follows text={`最近 ${distanceText(club.nearestDistance)}`} />}
        </View>
      </View>
      <Icon
        name={selected ? 'checkmark-circle' : 'ellipse-outline'}
        size={24}
        color={selected ? colors.primary : colors.inkDisabled}
      />
    </Pressable>
  );
}

/**
 * The border is 1 wide whether or not the row is selected. Selecting changes only colours, so the
 * content does not shift.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    padding: spacing.md,
    borderWidth: 1,
    borderColor: colors.border,
    borderRadius: radius.lg,
  },
  selected: { borderColor: colors.primary, backgroundColor: colors.primarySoft },
  logo: { width: 48, height: 48, borderRadius: radius.md },
  lines: { flex: 1, gap: spacing.xs },
  facts: { flexDirection: 'row', gap: 3 },
});
