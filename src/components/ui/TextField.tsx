/*
 * Builds the app's text inputs in two layers: `BareInput` joins the behaviour of several hooks to
 * a platform input, and `TextField` draws a label, a box, side slots and a length note around it.
 * Props go through the hooks in order, later ones working on what earlier ones returned, and the
 * result is spread onto the `TextInput`. The text itself belongs to the caller; the state kept
 * here is the focus, which colours the box.
 */
import { useState, type ReactNode } from 'react';
import { Platform, StyleSheet, Text, TextInput, View, type TextStyle } from 'react-native';

import { formatNumber } from '@/lib/format/number';
import { textStyles } from '@/lib/theme/textStyles';
import { colors, font, radius, spacing } from '@/lib/theme/tokens';
import { withAlpha } from '@/lib/theme/withAlpha';

import { useCompact } from './density';
import type { InputProps } from './InputProps';
import { useOpeningFocus } from './openingFocus';
import { starred } from './starred';
import { useNoteTyped } from './typed';
import { useMeaning } from './useMeaning';
import { useTextHeight } from './useTextHeight';

/**
 * Tested before `CSS` is touched below, which a phone does not have, so that loading this module
 * there does not fail.
 */
const IN_BROWSER = Platform.OS === 'web';

/** Makes a multi-line input as high as its text, between its limits. On a phone it is so by default. */
const growsWithText = IN_BROWSER && ({ fieldSizing: 'content' } as TextStyle);

/** iOS zooms the page at a tap into a field with smaller letters, and leaves it zoomed. */
const leastFontSize = IN_BROWSER && CSS.supports('-webkit-touch-callout', 'none') ? 16 : 0;

/** Without it, a phone uses the system's colour. */
const CARET = {
  cursorColor: colors.primary,
  selectionHandleColor: colors.primary,
  selectionColor: withAlpha(colors.primary, 0.3),
};

/** A text input in the app's colours and without a box, for screens that draw their own. */
export function BareInput({ style, search, ...props }: InputProps) {
  // `search` was taken out of `props` to keep it off the inputs further down, so it is handed back
  // for this call.
  const onChangeText = useNoteTyped({ ...props, search });
  // The noting handler comes after `props`, or the caller's own would replace it and typing would
  // go unnoted.
  const input = useMeaning({ ...props, onChangeText });
  const focus = useOpeningFocus(input);
  useTextHeight(focus.ref, input);
  // Later styles win, as in the list below: a caller's size of 14 beats the bare one, and is then
  // raised to 16 where `leastFontSize` is 16.
  const { fontSize } = { ...styles.bare, ...StyleSheet.flatten(style) };
  return (
    <TextInput
      placeholderTextColor={colors.inkTertiary}
      {...CARET}
      {...input}
      {...focus}
      style={[
        styles.bare,
        input.multiline && growsWithText,
        style,
        fontSize < leastFontSize && { fontSize: leastFontSize },
      ]}
    />
  );
}

export interface TextFieldProps extends InputProps {
  label?: string;
  left?: ReactNode;
  right?: ReactNode;
}

export function TextField({ label, left, right, style, onFocus, onBlur, ...input }: TextFieldProps) {
  const compact = useCompact();
  const [focused, setFocused] = useState(false);
  // These defaults serve the note below and are not passed to the input. Without `maxLength` no
  // text reaches Infinity, so the note stays away; with 200, a multi-line text shows it once it is
  // 200 long.
  const { multiline, maxLength = Infinity, value = '' } = input;

  return (
    <View style={styles.field}>
      {!!label && <Text style={styles.label}>{starred(label)}</Text>}
      <View
        style={[
          styles.box,
          compact && styles.boxCompact,
          focused && styles.focused,
          input.editable === false && styles.locked,
        ]}
      >
        {left}
        <BareInput
          aria-label={input.accessibilityLabel ?? label}
          {...input}
          onFocus={(event) => {
            // The caller's handler runs as well as the box's own, and not in its place.
            setFocused(true);
            onFocus?.(event);
          }}
          onBlur={(event) => {
            setFocused(false);
            onBlur?.(event);
          }}
          style={[
            styles.input,
            compact && styles.inputCompact,
            input.multiline && [styles.multiline, { minHeight: compact ? 76 : 104 }],
            style,
          ]}
        />
        {right}
      </View>
      {multiline && value.length >= maxLength && (
        <Text role="status" style={textStyles.captionFaint}>{`最多 ${formatNumber(maxLength)} 字`}</Text>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  // A browser's own focus ring has the style "auto", which ignores the width.
  bare: { ...textStyles.body, minWidth: 0, padding: 0, outlineStyle: 'solid', outlineWidth: 0 },
  field: { alignSelf: 'stretch', gap: 6 },
  label: { ...textStyles.label, color: colors.inkSecondary },
  box: {
    minHeight: 50,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    paddingHorizontal: 14,
    borderWidth: 1.5,
    borderColor: 'transparent',
    borderRadius: radius.md,
    backgroundColor: colors.surfaceAlt,
  },
  boxCompact: { minHeight: 42, paddingHorizontal: spacing.md, borderWidth: 1 },
  focused: { borderColor: colors.primary, backgroundColor: colors.surface },
  locked: { opacity: 0.6 },
  input: { flex: 1, alignSelf: 'stretch', fontSize: font.size.lg },
  inputCompact: { fontSize: font.size.base },
  multiline: { paddingVertical: 10, textAlignVertical: 'top' },
});
