/*
 * Shows profiles as a row of radio chips, with an optional chip for adding one at the end. The
 * parent owns the choice: a tap only reports an id through `onChange`, and the chip looks chosen
 * once that id comes back as `value`. A long press hands over the whole profile instead of its id.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { ChipRow, colors, Icon, radius, spacing, textStyles, withAlpha } from '@/components/ui';
import type { MotionProfile } from '@/lib/motion/types';

interface ProfilePickerProps {
  profiles: readonly MotionProfile[];
  /**
   * The id of the chosen profile. An id that matches none of them leaves the row without a choice.
   */
  value: string;
  onChange: (profileId: string) => void;
  /**
   * Without it the chip for a new profile is not drawn.
   */
  onAdd?: () => void;
  /** By a long press. */
  onEdit?: (profile: MotionProfile) => void;
}

export function ProfilePicker({ profiles, value, onChange, onAdd, onEdit }: ProfilePickerProps) {
  // Without `onEdit` the long press handler is undefined, so holding a chip offers no editing.
  // With it, 350 ms are enough.
  return (
    <View role="radiogroup" aria-label="档案">
      <ChipRow contentContainerStyle={styles.row}>
        {profiles.map((profile) => {
          // The radio state and the chosen colours both follow from this one comparison, so they
          // cannot disagree.
          const chosen = profile.id === value;
          return (
            <Pressable
              key={profile.id}
              role="radio"
              aria-checked={chosen}
              delayLongPress={350}
              onPress={() => onChange(profile.id)}
              onLongPress={onEdit && (() => onEdit(profile))}
              style={[styles.chip, chosen && styles.chosen]}
            >
              <Text style={[styles.name, chosen && styles.nameChosen]}>{profile.name}</Text>
              <Text style={[textStyles.microFaint, chosen && styles.relationChosen]}>
                {profile.relationLabel}
              </Text>
            </Pressable>
          );
        })}
        {onAdd && (
          <Pressable
            role="button"
            aria-label="新建"
            onPress={() => onAdd()}
            style={[styles.chip, styles.add]}
          >
            <Icon name="add" size={16} color={colors.primary} />
            <Text style={textStyles.link}>新建</Text>
          </Pressable>
        )}
      </ChipRow>
    </View>
  );
}

/**
 * `chosen` and `add` override the background of `chip`, so they must stand after it in the style
 * arrays.
 */
const styles = StyleSheet.create({
  row: { paddingHorizontal: 0, paddingVertical: 0 },
  chip: {
    minHeight: 36,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.xs,
    paddingHorizontal: spacing.md,
    borderRadius: radius.pill,
    backgroundColor: colors.border,
  },
  chosen: { backgroundColor: colors.primary },
  name: { ...textStyles.label, color: colors.inkSecondary },
  nameChosen: { color: colors.white },
  relationChosen: { color: withAlpha(colors.white, 0.75) },
  add: { borderWidth: StyleSheet.hairlineWidth, borderColor: colors.primary, backgroundColor: 'transparent' },
});
