import { Pressable, StyleSheet, Text, type StyleProp, type ViewStyle } from 'react-native';

import { colors, radius, spacing, textStyles, withAlpha } from '@/components/ui';
import { SIGN_STATUS } from '@/lib/work/plans/labels';

interface SignButtonProps {
  /** One of `SIGN`. It gives the button its colour. */
  answer: number;
  label: string;
  /** Left out where the chosen answer is shown elsewhere. */
  chosen?: boolean;
  busy: boolean;
  disabled?: boolean;
  onPress: () => unknown;
  style?: StyleProp<ViewStyle>;
}

/**
 * A button to answer the roll call, used wherever a roll is called: framed in its own colour, and filled once it is
 * chosen.
 */
export function SignButton({ answer, label, chosen, busy, disabled, onPress, style }: SignButtonProps) {
  const tint = SIGN_STATUS[answer]?.tint ?? colors.ink;
  return (
    <Pressable
      role={chosen === undefined ? 'button' : 'radio'}
      aria-label={label}
      aria-checked={chosen}
      aria-busy={busy}
      disabled={disabled}
      onPress={() => onPress()}
      style={[
        styles.button,
        { borderColor: tint },
        chosen && { backgroundColor: withAlpha(tint, 0.25) },
        busy && styles.busy,
        style,
      ]}
    >
      <Text style={chosen ? textStyles.labelBold : textStyles.label}>{label}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  button: {
    minHeight: 36,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: spacing.md,
    borderWidth: 1,
    borderRadius: radius.md,
    backgroundColor: colors.surface,
  },
  busy: { opacity: 0.5 },
});
