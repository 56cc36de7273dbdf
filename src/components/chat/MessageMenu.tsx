/*
 * Floats a bar of actions near the spot where a message was pressed. The message and the state of
 * its transcript decide which actions there are, and a table gives each its label, icon and
 * colour. The width follows from the number of actions, so the place can be worked out before
 * anything is measured.
 */
import { Pressable, StyleSheet, Text, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { colors, Icon, Layer, radius, shadow, spacing, textStyles, type IconName } from '@/components/ui';
import { mediaOf, menuActions, type MenuAction } from '@/lib/chat/rules';
import type { ChatMessage } from '@/lib/chat/types';
import { useVoiceNotes } from '@/lib/chat/voiceNotes';
import { clamp } from '@/lib/format/number';

/**
 * Used for the item style as well as for the sum below; the bar stays inside the window only while
 * both agree.
 */
const ITEM_WIDTH = 66;
const PADDING = 4;
const WINDOW_MARGIN = 8;

/**
 * Typed as a record over the actions, so a new action does not compile until it has an entry.
 */
const ITEMS: Record<MenuAction, { label: string; icon: IconName; color?: string }> = {
  copy: { label: '复制', icon: 'copy-outline' },
  unfold: { label: '展开', icon: 'chevron-down' },
  fold: { label: '收起', icon: 'chevron-up' },
  transcribe: { label: '转文字', icon: 'text-outline' },
  quote: { label: '引用', icon: 'chatbox-ellipses-outline' },
  delete: { label: '删除', icon: 'trash-outline', color: colors.accent },
  recall: { label: '撤回', icon: 'arrow-undo-outline', color: colors.accent },
};

/** A message, and where in the window it was pressed. */
export interface PressedMessage {
  message: ChatMessage;
  /**
   * Where a coordinate is absent, the menu stands in the middle of the window, or is placed as if
   * pressed at a height of 200.
   */
  x?: number;
  y?: number;
}

interface MessageMenuProps extends PressedMessage {
  onChoose: (action: MenuAction) => void;
  onClose: () => void;
}

export function MessageMenu({ message, x, y, onChoose, onClose }: MessageMenuProps) {
  const windowWidth = useWindowDimensions().width;
  const insets = useSafeAreaInsets();
  const transcript = useVoiceNotes(({ transcripts }) => transcripts[mediaOf(message)]);
  const actions = menuActions(message, transcript);

  // Three actions make 3 × 66 + 8 = 206.
  const width = actions.length * ITEM_WIDTH + 2 * PADDING;
  const centred = (x ?? windowWidth / 2) - width / 2;
  // In a window 390 wide, that bar pressed at 350 would start at 247 and is held at 390 − 206 − 8
  // = 176; pressed at 50 it would start at −53 and is held at 8.
  const left = clamp(centred, WINDOW_MARGIN, windowWidth - width - WINDOW_MARGIN);
  // The bar starts 60 above the press so the finger does not cover it, but never higher than 44
  // below the top inset.
  const top = Math.max(insets.top + 44, (y ?? 200) - 60);

  return (
    <Layer label="消息菜单" animation="none" onClose={onClose}>
      <Pressable aria-hidden tabIndex={-1} onPress={onClose} style={styles.outside} />
      <View role="menu" style={[styles.bar, { left, top }]}>
        {actions.map((action) => {
          const { label, icon, color = colors.white } = ITEMS[action];
          return (
            <Pressable
              key={action}
              role="menuitem"
              onPress={() => {
                // The menu is told to close first, so whatever the action opens does not start out
                // beneath it.
                onClose();
                onChoose(action);
              }}
              style={styles.item}
            >
              <Icon name={icon} size={18} color={color} />
              <Text style={[textStyles.micro, { color }]}>{label}</Text>
            </Pressable>
          );
        })}
      </View>
    </Layer>
  );
}

/**
 * The outside area fills the layer and is drawn before the bar, so the bar lies on top and keeps
 * its own presses.
 */
const styles = StyleSheet.create({
  outside: { position: 'absolute', inset: 0, cursor: 'auto' },
  bar: {
    ...shadow.float,
    position: 'absolute',
    flexDirection: 'row',
    paddingHorizontal: PADDING,
    borderRadius: radius.md,
    backgroundColor: colors.ink,
  },
  item: { width: ITEM_WIDTH, alignItems: 'center', gap: 2, paddingVertical: spacing.sm },
});
