/*
 * Draws one inbox entry with avatar, unread count, name, role, time and last message. A press and
 * a long press hand the whole conversation to the parent, which decides how to open or remove it.
 * In a split layout the row also compares itself with the page in the other pane and tints itself
 * when that page is this very chat.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { Avatar, colors, spacing, textStyles } from '@/components/ui';
import { conversationTime, ROLE_LABELS } from '@/lib/chat/inbox';
import { targetKey, targetOfParams } from '@/lib/chat/target';
import type { ChatConversation } from '@/lib/chat/types';
import { withBranchInView } from '@/lib/format/display';
import { useSplitHost } from '@/lib/navigation/pane';

import { CountBadge, withUnread } from './CountBadge';

interface ConversationRowProps {
  conversation: ChatConversation;
  onOpen: (conversation: ChatConversation) => void;
  onRemove: (conversation: ChatConversation) => void;
}

export function ConversationRow({ conversation, onOpen, onRemove }: ConversationRowProps) {
  const { name, avatar, role, lastMessage, lastAt, unread } = conversation;
  // Without a split host this is undefined, and the row is simply never tinted.
  const pane = useSplitHost()?.current;
  // The pathname is checked first because the params of other pages need not describe a chat. The
  // two sides are compared by key, since one comes from route params and the other from the inbox,
  // and they are never the same object.
  const inPane =
    pane?.pathname === '/chat' && targetKey(targetOfParams(pane.params)) === targetKey(conversation);
  // An empty last message falls back too, not just a missing one. The spoken label uses the same
  // text.
  const preview = lastMessage || '开始聊天';

  return (
    <Pressable
      role="button"
      aria-label={`${withUnread(name, unread)}，${preview}`}
      delayLongPress={350}
      onPress={() => onOpen(conversation)}
      onLongPress={() => onRemove(conversation)}
      style={({ pressed }) => [styles.row, pressed && styles.pressed, inPane && styles.inPane]}
    >
      <View>
        <Avatar uri={avatar} name={name} size={48} />
        <CountBadge count={unread} />
      </View>
      <View style={styles.lines}>
        <View style={styles.head}>
          <Text numberOfLines={1} style={styles.name}>
            {withBranchInView(name)}
          </Text>
          <Text style={styles.role}> · {ROLE_LABELS[role]}</Text>
          <Text style={styles.time}>{conversationTime(lastAt)}</Text>
        </View>
        <Text numberOfLines={1} style={textStyles.detailMuted}>
          {preview}
        </Text>
      </View>
    </Pressable>
  );
}

/**
 * Only the name may shrink, so a long one is cut short while role and time stay whole. The
 * automatic margin pushes the time to the far edge.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.md,
    paddingHorizontal: spacing.lg,
    paddingVertical: spacing.md,
    userSelect: 'none',
  },
  pressed: { backgroundColor: colors.surfaceAlt },
  inPane: { backgroundColor: colors.primarySoft },
  lines: { flex: 1, gap: spacing.xs },
  head: { flexDirection: 'row', alignItems: 'center' },
  name: { ...textStyles.subtitle, flexShrink: 1 },
  role: { ...textStyles.captionFaint, flexShrink: 0 },
  time: { ...textStyles.microFaint, flexShrink: 0, marginLeft: 'auto', paddingLeft: spacing.sm },
});
