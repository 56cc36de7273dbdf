/*
 * Shows one notification as a pressable row with a picture, a title line, an optional body and an
 * optional thumbnail. It keeps no state: a press passes the whole item to `onOpen`, and the row
 * looks read only once it is given an item with `isRead` set.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { Avatar, colors, Picture, radius, spacing, textStyles } from '@/components/ui';
import { notificationTime } from '@/lib/notifications/rules';
import type { MemberNotification } from '@/lib/notifications/types';

import { CategoryDisc } from './CategoryDisc';

/**
 * Shared by the avatar, the category disc and the thumbnail, so the texts line up whichever
 * picture a row has.
 */
const PICTURE_SIZE = 46;

interface NotificationRowProps {
  item: MemberNotification;
  /**
   * The day against which the time is written. The caller passes it in, so rows can share one
   * value.
   */
  today: Date;
  onOpen: (item: MemberNotification) => void;
}

export function NotificationRow({ item, today, onOpen }: NotificationRowProps) {
  // An avatar or a name alone is enough for `Avatar`; without both, the category disc takes its
  // place. Reading changes two things: the row fades to 0.68 and the dot goes away.
  return (
    <Pressable role="button" onPress={() => onOpen(item)} style={[styles.row, item.isRead && styles.read]}>
      <View>
        {item.actorAvatar || item.actorName ? (
          <Avatar uri={item.actorAvatar} name={item.actorName} size={PICTURE_SIZE} />
        ) : (
          <CategoryDisc category={item.category} size={PICTURE_SIZE} />
        )}
        {!item.isRead && <View role="img" aria-label="未读" style={styles.dot} />}
      </View>
      <View style={styles.lines}>
        <View style={styles.head}>
          <Text numberOfLines={1} style={styles.title}>
            {item.title}
          </Text>
          {item.isPinned && <Text style={styles.pinned}>置顶</Text>}
          <Text style={styles.time}>{notificationTime(item.createdAt, today)}</Text>
        </View>
        {!!item.body && (
          <Text numberOfLines={2} style={styles.body}>
            {item.body}
          </Text>
        )}
      </View>
      {!!item.image && <Picture uri={item.image} style={styles.thumbnail} />}
    </Pressable>
  );
}

/**
 * Only the title may shrink in the head, so a long one is cut and does not push out the pinned
 * mark or the time. The automatic left margin holds the time at the right edge. The dot is placed
 * against the view around the picture, and its border in the surface colour sets it apart from the
 * image.
 */
const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'flex-start',
    gap: spacing.md,
    marginHorizontal: spacing.lg,
    paddingVertical: 14,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: colors.border,
  },
  read: { opacity: 0.68 },
  dot: {
    position: 'absolute',
    right: -1,
    width: 12,
    height: 12,
    borderWidth: 2,
    borderColor: colors.surface,
    borderRadius: radius.pill,
    backgroundColor: colors.accent,
  },
  lines: { flex: 1, gap: spacing.xs },
  head: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  title: { ...textStyles.subtitle, flexShrink: 1 },
  pinned: {
    ...textStyles.tag,
    flexShrink: 0,
    paddingHorizontal: 5,
    color: colors.accent,
    borderRadius: 4,
    backgroundColor: colors.accentSoft,
  },
  time: { ...textStyles.microFaint, flexShrink: 0, marginLeft: 'auto' },
  body: { ...textStyles.detailMuted, lineHeight: 19 },
  thumbnail: { width: PICTURE_SIZE, height: PICTURE_SIZE, borderRadius: radius.sm },
});
