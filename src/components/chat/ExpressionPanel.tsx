/*
 * Shows a panel of fixed height with a grid of emojis or of stickers and reports what is pressed.
 * It keeps no state: the parent holds the tab, so the choice outlives the panel being closed and
 * opened again.
 */
import { Image, Pressable, ScrollView, StyleSheet, Text, View } from 'react-native';

import { font, spacing, TabRow } from '@/components/ui';
import { CHAT_EMOJIS } from '@/lib/chat/emojis';
import { CHAT_STICKERS, type ChatSticker } from '@/lib/chat/stickers';

/**
 * The literal values also make up the tab type, so a new entry widens it by itself. The grid below
 * treats whatever is not 'emoji' as stickers, so a third tab would need a branch of its own.
 */
const TABS = [
  { value: 'emoji', label: '小表情' },
  { value: 'sticker', label: '贴纸' },
] as const;

export type ExpressionTab = (typeof TABS)[number]['value'];

interface ExpressionPanelProps {
  tab: ExpressionTab;
  onTab: (tab: ExpressionTab) => void;
  onEmoji: (emoji: string) => void;
  onSticker: (sticker: ChatSticker) => void;
}

export function ExpressionPanel({ tab, onTab, onEmoji, onSticker }: ExpressionPanelProps) {
  // The scroll view is keyed by tab: a switch mounts a new one, which starts at the top.
  return (
    <View style={styles.panel}>
      <TabRow options={TABS} value={tab} onChange={onTab} />
      <ScrollView key={tab} contentContainerStyle={styles.grid}>
        {tab === 'emoji'
          ? CHAT_EMOJIS.map((emoji, place) => (
              <Pressable key={place} role="button" onPress={() => onEmoji(emoji)} style={styles.emojiCell}>
                <Text style={styles.emoji}>{emoji}</Text>
              </Pressable>
            ))
          : CHAT_STICKERS.map((sticker) => (
              <Pressable
                key={sticker.id}
                role="button"
                aria-label={sticker.name}
                onPress={() => onSticker(sticker)}
                style={styles.stickerCell}
              >
                <Image source={sticker.asset} resizeMode="contain" style={styles.sticker} />
              </Pressable>
            ))}
      </ScrollView>
    </View>
  );
}

/**
 * Eight emojis or five stickers fill a line: 8 × 12.49% is 99.92% and 5 × 19.99% is 99.95%.
 * Staying just under the full width keeps rounding from pushing the last cell onto the next line.
 */
const styles = StyleSheet.create({
  panel: { height: 280 },
  grid: { flexDirection: 'row', flexWrap: 'wrap', padding: spacing.sm },
  emojiCell: { width: '12.49%', height: 44, alignItems: 'center', justifyContent: 'center' },
  emoji: { fontSize: font.size.xxl },
  stickerCell: { width: '19.99%', aspectRatio: 1, maxHeight: 104, padding: 2 },
  sticker: { width: '100%', height: '100%' },
});
