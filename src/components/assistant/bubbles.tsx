/*
 * Draws the entries of the conversation: the member's words on the right, the assistant's words or
 * cards on the left beside an avatar, and a placeholder while it works. A bubble gets only an id
 * and looks up its content in the store. The assistant's text is cleaned first and then searched
 * for page names in 「」, which become links through one table of pages.
 */
import { router } from 'expo-router';
import type { ReactNode } from 'react';
import { ActivityIndicator, Pressable, StyleSheet, Text, View } from 'react-native';

import { colors, Icon, radius, spacing, textStyles } from '@/components/ui';
import { cleanText } from '@/lib/assistant/rules';
import { useAssistant } from '@/lib/assistant/store';
import { openEntry, PROFILE_GROUPS } from '@/lib/profile/entries';
import { requireAuth } from '@/lib/session/authStore';

import { GroupView } from './GroupView';

/**
 * Shorter than React Native's default of 500 ms.
 */
const LONG_PRESS_MS = 280;
/**
 * Built once when the module loads. In a Map the later entry wins, so the two pages at the end
 * replace a profile entry with the same label. Bookings open only if requireAuth returns true.
 */
const PAGES = new Map<string, () => unknown>([
  ...PROFILE_GROUPS.flatMap(({ entries }) =>
    entries.map((entry) => [entry.label, () => openEntry(entry)] as const),
  ),
  ['我的预约', () => requireAuth() && router.push('/bookings')],
  ['赛事', () => router.push('/tournament')],
]);
const AVATAR_SIZE = 28;

/** How far from the edge the assistant's bubbles begin. */
export const AI_INDENT = AVATAR_SIZE + spacing.sm;

interface BubbleProps {
  id: number;
  today: Date;
  onHold: (text: string) => void;
}

/** Reads its own bubble from the store, so that a streamed answer redraws nothing else. */
export function Bubble({ id, today, onHold }: BubbleProps) {
  // The search starts at the newest message, where a streamed answer is usually found at once.
  const bubble = useAssistant((state) => state.messages.findLast((each) => each.id === id));
  // The id may no longer be in the store, for instance after the messages were replaced.
  if (!bubble) return null;

  // A bubble with a group shows its cards only; any text it has is not drawn.
  if (bubble.group) {
    return (
      <AIRow>
        <GroupView group={bubble.group} today={today} />
      </AIRow>
    );
  }

  const own = bubble.role === 'user';
  // Holding hands over the stored text, not the cleaned one on the screen.
  const words = (
    <Pressable
      tabIndex={-1}
      delayLongPress={LONG_PRESS_MS}
      onLongPress={() => onHold(bubble.text)}
      style={[styles.bubble, own ? styles.own : styles.answer]}
    >
      <Text selectable style={[styles.text, own && styles.ownText]}>
        {own ? bubble.text : withPages(cleanText(bubble.text))}
      </Text>
    </Pressable>
  );
  return own ? words : <AIRow>{words}</AIRow>;
}

/**
 * The parentheses make split keep the names: 看「赛事」吧 becomes 看, 「赛事」 and 吧. Without them the names
 * would vanish from the text.
 */
const PAGE_NAME = /(「[^」]+」)/;

/**
 * Makes links of the pages that a text names, such as 「我的订单」. Only the names are links, since TalkBack reads each part
 * of a text separately.
 */
export const withPages = (text: string) =>
  text.split(PAGE_NAME).map((part, index) => {
    // The brackets are cut off for the lookup but stay in the link's text. A bracketed name
    // without a page remains plain text.
    const open = PAGES.get(part.slice(1, -1));
    return open ? (
      <Text key={index} role="link" onPress={open} style={styles.page}>
        {part}
      </Text>
    ) : (
      part
    );
  });

export function WorkingBubble() {
  return (
    <AIRow>
      <View style={[styles.bubble, styles.answer, styles.working]}>
        <ActivityIndicator size="small" color={colors.primary} />
        <Text style={textStyles.detailMuted}>正在为你处理…</Text>
      </View>
    </AIRow>
  );
}

/**
 * GroupView returns a fragment, so its cards and texts are direct children of the column and take
 * their spacing from its gap.
 */
function AIRow({ children }: { children: ReactNode }) {
  return (
    <View style={styles.row}>
      <View style={styles.avatar}>
        <Icon name="sparkles" size={14} color={colors.white} />
      </View>
      <View style={styles.column}>{children}</View>
    </View>
  );
}

/**
 * AI_INDENT is the avatar's width plus this row's gap, so a change of the gap has to be made there
 * too.
 */
const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: spacing.sm },
  avatar: {
    width: AVATAR_SIZE,
    height: AVATAR_SIZE,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.pill,
    backgroundColor: colors.primary,
  },
  column: { flex: 1, maxWidth: 520, gap: spacing.sm },
  bubble: { paddingHorizontal: 14, paddingVertical: 10, borderRadius: radius.lg },
  answer: {
    alignSelf: 'flex-start',
    maxWidth: '94%',
    borderTopLeftRadius: 4,
    backgroundColor: colors.surface,
  },
  own: { alignSelf: 'flex-end', maxWidth: '80%', borderTopRightRadius: 4, backgroundColor: colors.primary },
  text: { ...textStyles.body, lineHeight: 22 },
  ownText: { color: colors.white },
  page: { color: colors.primary },
  working: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
});
