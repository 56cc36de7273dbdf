/*
 * Draws a list of choices that slides up from the bottom, with a cancel button set apart below it.
 * The parent owns `visible`: the backdrop, the cancel button and the options all call `onClose`,
 * and the sheet goes only when the parent then clears the flag. An option also runs its own action
 * after that call.
 */
import { Pressable, ScrollView, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { textStyles } from '@/lib/theme/textStyles';
import { colors, font, radius, spacing } from '@/lib/theme/tokens';

import { Backdrop, Layer } from './Layer';
import { useRailInsets } from './rails';

interface ActionSheetOption {
  /**
   * Also the React key of its row, so labels must differ within a sheet.
   */
  label: string;
  onPress: () => void;
  destructive?: boolean;
}

interface ActionSheetProps {
  visible: boolean;
  /**
   * Also names the layer. Without it the first row has no dividing line above: two options show
   * one line, or two with a title.
   */
  title?: string;
  options: readonly ActionSheetOption[];
  cancelText?: string;
  onClose: () => void;
}

export function ActionSheet({ visible, title, options, cancelText = '取消', onClose }: ActionSheetProps) {
  const insets = useSafeAreaInsets();
  const rails = useRailInsets();
  // The insets are added to the normal spacing, not used in its place: a bottom inset of 34 leaves
  // the cancel button 34 plus `spacing.sm` above the edge.
  const padding = {
    paddingLeft: spacing.md + rails.left,
    paddingRight: spacing.md + rails.right,
    paddingBottom: spacing.sm + insets.bottom,
  };

  return (
    <Layer visible={visible} animation="slide" label={title} onClose={onClose}>
      <Backdrop onPress={onClose} />
      <View style={[styles.panel, padding]}>
        <ScrollView style={styles.card}>
          {!!title && <Text style={styles.title}>{title}</Text>}
          {options.map(({ label, onPress, destructive }, index) => (
            <Pressable
              key={label}
              role="button"
              onPress={() => {
                // Closing comes first so that the option has the last word: if its action opens
                // another sheet through the same state, a later `onClose` would shut that one
                // again. The action does not wait for the slide to end.
                onClose();
                onPress();
              }}
              style={({ pressed }) => [
                styles.row,
                (!!title || index > 0) && styles.divided,
                pressed && styles.pressed,
              ]}
            >
              <Text style={[styles.label, destructive && styles.destructive]}>{label}</Text>
            </Pressable>
          ))}
        </ScrollView>
        <Pressable
          role="button"
          onPress={() => onClose()}
          style={({ pressed }) => [styles.card, styles.row, pressed && styles.pressed]}
        >
          <Text style={[styles.label, styles.cancel]}>{cancelText}</Text>
        </Pressable>
      </View>
    </Layer>
  );
}

/**
 * `marginTop: 'auto'` pushes the panel to the bottom. `flexGrow: 0` keeps a short list at its own
 * height, while a list too long for the 90% limit scrolls. The cancel button stands outside the
 * scroll view and stays in sight.
 */
const styles = StyleSheet.create({
  panel: {
    width: '100%',
    maxWidth: 560,
    maxHeight: '90%',
    alignSelf: 'center',
    marginTop: 'auto',
    gap: spacing.sm,
  },
  card: { flexGrow: 0, borderRadius: radius.lg, backgroundColor: colors.surface },
  title: { ...textStyles.captionFaint, padding: 14, textAlign: 'center' },
  row: { minHeight: 56, alignItems: 'center', justifyContent: 'center', paddingHorizontal: spacing.lg },
  divided: { borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: colors.border },
  pressed: { backgroundColor: colors.surfaceAlt },
  label: { fontSize: font.size.lg, textAlign: 'center', color: colors.ink },
  destructive: { color: colors.accent },
  cancel: { fontWeight: font.weight.semibold },
});
