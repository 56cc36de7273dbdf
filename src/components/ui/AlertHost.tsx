import { Modal, Pressable, ScrollView, StyleSheet, Text, View } from 'react-native';

import { isCancel, useAlertQueue } from '@/lib/dialog/alerts';
import { textStyles } from '@/lib/theme/textStyles';
import { colors, font, radius, spacing } from '@/lib/theme/tokens';

import { useLayersShown } from './Layer';
import { PressShield } from './PressShield';

/** Shows the oldest open alert. Mounted once, in the root layout. */
export function AlertHost() {
  const alert = useAlertQueue((queue) => queue[0]);
  const layersShown = useLayersShown();
  if (!alert) return null;

  const { id, title, message, buttons } = alert;
  const stacked = buttons.length > 2 || buttons.some((button) => button.text.length > 7);
  const cancels = buttons.filter(isCancel);
  const others = buttons.filter((button) => !isCancel(button));

  // The modal that was mounted last lies on top, so the alert is mounted anew whenever a layer has come up.
  return (
    <Modal
      key={`${id}:${layersShown}`}
      transparent
      statusBarTranslucent
      navigationBarTranslucent
      onRequestClose={() => alert.answer()}
    >
      <PressShield isWindow>
        <View style={styles.backdrop}>
          <View role="alertdialog" aria-label={title} tabIndex={-1} style={styles.card}>
            <ScrollView>
              <View style={styles.texts}>
                {!!title && <Text style={styles.title}>{title}</Text>}
                {!!message && <Text style={styles.message}>{message}</Text>}
              </View>
            </ScrollView>
            <ScrollView style={styles.buttons} contentContainerStyle={!stacked && styles.row}>
              {(stacked ? [...others, ...cancels] : [...cancels, ...others]).map((button, index) => (
                <Pressable
                  key={index}
                  role="button"
                  onPress={() => alert.answer(button)}
                  style={({ pressed }) => [
                    styles.button,
                    !stacked && styles.shared,
                    !stacked && index > 0 && styles.second,
                    pressed && styles.pressed,
                  ]}
                >
                  <Text style={[styles.label, styles[(others.length > 0 && button.style) || 'default']]}>
                    {button.text}
                  </Text>
                </Pressable>
              ))}
            </ScrollView>
          </View>
          {/* After the card, since a browser gives the focus to the first part that can have it. */}
          {alert.closesOnBackdrop && (
            <Pressable
              aria-hidden
              tabIndex={-1}
              onPress={() => alert.answer()}
              style={StyleSheet.absoluteFill}
            />
          )}
        </View>
      </PressShield>
    </Modal>
  );
}

const styles = StyleSheet.create({
  backdrop: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    padding: spacing.xxxl,
    backgroundColor: colors.overlay,
  },
  card: {
    zIndex: 1,
    width: '100%',
    maxWidth: 320,
    maxHeight: '90%',
    overflow: 'hidden',
    borderRadius: radius.xl,
    backgroundColor: colors.surface,
  },
  texts: { gap: spacing.sm, paddingHorizontal: spacing.xl, paddingVertical: spacing.xxl },
  title: { ...textStyles.heading, lineHeight: 24, textAlign: 'center' },
  message: { ...textStyles.bodyMuted, lineHeight: 22, textAlign: 'center' },
  buttons: { flexShrink: 0, maxHeight: 325 },
  row: { flexDirection: 'row' },
  button: {
    minHeight: 50,
    justifyContent: 'center',
    padding: spacing.sm,
    borderTopWidth: StyleSheet.hairlineWidth,
    borderColor: colors.borderStrong,
  },
  shared: { flex: 1 },
  second: { borderLeftWidth: StyleSheet.hairlineWidth },
  pressed: { backgroundColor: colors.surfaceAlt },
  label: { fontSize: font.size.lg, fontWeight: font.weight.semibold, textAlign: 'center' },
  default: { color: colors.primary },
  cancel: { color: colors.inkSecondary, fontWeight: font.weight.regular },
  destructive: { color: colors.accent },
});
