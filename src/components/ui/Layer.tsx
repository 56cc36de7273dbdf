import { useEffect, useState, type ReactNode } from 'react';
import { Modal, Pressable, StyleSheet } from 'react-native';
import { create } from 'zustand';

import { useIsShown } from '@/lib/load/shown';
import { colors } from '@/lib/theme/tokens';

import { AboveBarContext, RaisedTabContext } from './bottomInset';
import { CameUpContext } from './openingFocus';
import { PressShield } from './PressShield';
import { ReloadScope } from './refresh';

/** Counts the layers that have come up, so that an open alert can move above a later one. */
export const useLayersShown = create(() => 0);

/** How many layers are open. What comes up by itself waits until there is none. */
export const useOpenLayers = create(() => 0);

interface LayerProps {
  visible?: boolean;
  animation?: 'fade' | 'slide' | 'none';
  /** What a screen reader calls it. */
  label?: string;
  /** The back key, or Escape in a browser. */
  onClose: () => void;
  children: ReactNode;
}

/**
 * A see-through modal over the whole window. The one opened last lies on top, and alerts above them all. It would also
 * cover a screen that is opened from it, so it hides until that screen is closed.
 */
export function Layer({ visible: open = true, animation = 'fade', label, onClose, children }: LayerProps) {
  const visible = useIsShown() && open;
  // A browser stacks modals in the order in which they were mounted, so every opening mounts a new one. Each keeps its
  // first animation: on a phone, another one would build the window anew, above later layers.
  const [openings, setOpenings] = useState({ visible, count: visible ? 1 : 0, animation });
  if (openings.visible !== visible) {
    setOpenings(visible ? { visible, count: openings.count + 1, animation } : { ...openings, visible });
  }
  const [lastShown, setLastShown] = useState(0);
  useEffect(() => {
    if (!visible) return;
    useOpenLayers.setState((count) => count + 1, true);
    return () => useOpenLayers.setState((count) => count - 1, true);
  }, [visible]);
  if (openings.count === 0) return null;

  function noteShown() {
    setLastShown(openings.count);
    useLayersShown.setState((count) => count + 1);
  }

  return (
    <Modal
      key={openings.count}
      transparent
      statusBarTranslucent
      navigationBarTranslucent
      visible={visible}
      animationType={openings.animation}
      // A browser gives the focus to the first part that can have it. That is the layer itself, so that its name is
      // read out.
      tabIndex={-1}
      aria-label={label}
      onShow={noteShown}
      onRequestClose={() => onClose()}
    >
      <PressShield isWindow shown={visible}>
        {/* A reload scope of its own: the page's header must not show a reload button for what is in here. */}
        <ReloadScope>
          <AboveBarContext value={false}>
            <RaisedTabContext value={0}>
              <CameUpContext value={lastShown === openings.count}>{children}</CameUpContext>
            </RaisedTabContext>
          </AboveBarContext>
        </ReloadScope>
      </PressShield>
    </Modal>
  );
}

/** Darkens everything below a layer. */
export function Backdrop({ onPress }: { onPress: () => void }) {
  return <Pressable aria-hidden tabIndex={-1} onPress={() => onPress()} style={styles.backdrop} />;
}

const styles = StyleSheet.create({
  backdrop: {
    position: 'absolute',
    inset: 0,
    backgroundColor: colors.overlay,
    cursor: 'auto',
  },
});
