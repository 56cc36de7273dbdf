/*
 * Draws a bordered button with a calendar icon, the chosen days and optional extras around them.
 * It holds no state and opens nothing itself: the caller supplies the finished text and reacts to
 * the press.
 */
import { Pressable, StyleSheet, Text, View, type StyleProp, type ViewStyle } from 'react-native';

import {
  colors,
  dimmedWhenPressed,
  font,
  Icon,
  radius,
  spacing,
  textStyles,
  useLines,
} from '@/components/ui';

interface DateButtonProps {
  text: string;
  /**
   * Read out in place of the visible text, so it should name the current days as well as the
   * action.
   */
  accessibilityLabel: string;
  onPress: () => void;
  /**
   * Stands in muted type before the days, while `tag` follows them as a small pill.
   */
  label?: string;
  /** Whether the text is only a placeholder, since no days are chosen. */
  muted?: boolean;
  tag?: string;
  chevron?: boolean;
  disabled?: boolean;
  /**
   * Applied after the built-in styles, so a caller can override them, as the filters do to let the
   * button grow.
   */
  style?: StyleProp<ViewStyle>;
}

/** The line that shows a filter's days and opens its sheet. */
export function DateButton(props: DateButtonProps) {
  // `onPress` is called without the press event, so a handler with optional arguments does not
  // receive it by accident. `useLines` is a hook inside the JSX and has to run on every render; do
  // not move that text behind a condition.
  const { text, accessibilityLabel, onPress, label, muted, tag, chevron, disabled, style } = props;
  return (
    <Pressable
      role="button"
      aria-label={accessibilityLabel}
      disabled={disabled}
      onPress={() => onPress()}
      style={dimmedWhenPressed([styles.button, disabled && styles.disabled, style])}
    >
      <Icon name="calendar-outline" size={16} color={colors.primary} />
      {!!label && <Text style={textStyles.detailMuted}>{label}</Text>}
      <Text numberOfLines={useLines(1)} style={[styles.text, muted && styles.muted]}>
        {text}
      </Text>
      {!!tag && (
        <View style={styles.tag}>
          <Text style={styles.tagText}>{tag}</Text>
        </View>
      )}
      {chevron && <Icon name="chevron-down" size={14} color={colors.inkTertiary} />}
    </Pressable>
  );
}

/**
 * The text both grows and shrinks, so long days are cut short before they push the tag or chevron
 * out.
 */
const styles = StyleSheet.create({
  button: {
    minHeight: 36,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 10,
    borderWidth: 1,
    borderColor: colors.border,
    borderRadius: radius.md,
    backgroundColor: colors.surface,
  },
  disabled: { opacity: 0.6 },
  text: { ...textStyles.label, flexGrow: 1, flexShrink: 1 },
  muted: { fontWeight: font.weight.regular, color: colors.inkTertiary },
  tag: { paddingHorizontal: spacing.sm, borderRadius: radius.pill, backgroundColor: colors.primarySoft },
  tagText: { ...textStyles.tag, lineHeight: 20, color: colors.primary },
});
