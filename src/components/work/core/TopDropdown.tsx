/*
 * Drops a panel from under a button, over a layer whose remaining area closes it. The hook
 * measures the button and keeps the panel's position and visibility; the component takes these as
 * props and works out how tall the panel may grow. The hook's `anchor` must be attached to the
 * button before `open` is called for the position to be measured.
 */
import { useRef, useState, type ComponentRef, type ReactNode } from 'react';
import { Pressable, ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';

import { colors, Layer, radius, spacing, useRailInsets } from '@/components/ui';
import { useKeyboardHeight } from '@/lib/device/keyboard';

/** `anchor` goes on the button that the panel drops from, `gap` points under it. */
export function useTopDropdown(gap = 10) {
  const anchor = useRef<ComponentRef<typeof View>>(null);
  const [visible, setVisible] = useState(false);
  const [top, setTop] = useState(0);

  function open() {
    // Without a mounted anchor the panel still opens, at the last measured `top`, or 0 if there
    // was none.
    if (!anchor.current) return setVisible(true);
    anchor.current.measureInWindow((_x, y, _width, height) => {
      // With y 60, height 30 and the default gap of 10, `top` becomes 100. It is set before
      // `visible`, so the panel does not first appear at an old position.
      setTop(Math.max(0, y + height + gap));
      setVisible(true);
    });
  }

  return { anchor, open, close: () => setVisible(false), visible, top };
}

interface TopDropdownProps {
  /** What a screen reader calls it. */
  label: string;
  visible: boolean;
  top: number;
  onClose: () => void;
  /** Stays put above the list. */
  header?: ReactNode;
  children: ReactNode;
}

const MIN_HEIGHT = 160;

export function TopDropdown({ label, visible, top, onClose, header, children }: TopDropdownProps) {
  const rails = useRailInsets();
  const room = useWindowDimensions().height - top;
  const keyboard = useKeyboardHeight(visible);
  // In a window of 800 with `top` at 100, room is 700 and the panel gets at most 420. A keyboard
  // of 300 lowers that to 400 less the small spacing. The minimum of 160 wins even when less room
  // than that is left.
  const maxHeight = Math.max(MIN_HEIGHT, Math.min(0.6 * room, room - keyboard - spacing.sm));
  const sides = { paddingLeft: spacing.lg + rails.left, paddingRight: spacing.lg + rails.right };

  return (
    <Layer visible={visible} label={label} onClose={onClose}>
      <Pressable
        role="button"
        aria-label="收起"
        onPress={onClose}
        style={[styles.outside, { height: top }]}
      />
      <View style={styles.below}>
        <Pressable
          role="button"
          aria-label="收起"
          onPress={onClose}
          style={[styles.outside, styles.dimmed]}
        />
        <View style={[styles.panel, { maxHeight }]}>
          {!!header && <View style={[styles.header, sides]}>{header}</View>}
          <ScrollView bounces={false} keyboardShouldPersistTaps="handled" contentContainerStyle={sides}>
            {children}
          </ScrollView>
        </View>
      </View>
    </Layer>
  );
}

const styles = StyleSheet.create({
  outside: { cursor: 'auto' },
  below: { flex: 1 },
  dimmed: { position: 'absolute', inset: 0, backgroundColor: `${colors.black}66` },
  panel: {
    paddingVertical: spacing.sm,
    borderBottomLeftRadius: radius.lg,
    borderBottomRightRadius: radius.lg,
    backgroundColor: colors.surface,
  },
  header: { paddingBottom: spacing.xs },
});
