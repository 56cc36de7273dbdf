/*
 * Draws an equally wide entry for each notification category, with its disc, title and unread
 * count. A press opens the notifications page with that category as a parameter. `summary` needs a
 * value for every listed category, because `unread` is read without a check.
 */
import { router } from 'expo-router';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { CountBadge, withUnread } from '@/components/chat/CountBadge';
import { colors, spacing, textStyles } from '@/components/ui';
import { CATEGORY_LOOKS } from '@/lib/notifications/labels';
import { NOTIFICATION_CATEGORIES, type NotificationSummary } from '@/lib/notifications/types';
import { requireAuth } from '@/lib/session/authStore';

import { CategoryDisc } from './CategoryDisc';

export function CategoryEntries({ summary }: { summary: NotificationSummary }) {
  // `requireAuth()` is asked on each press, and a falsy answer stops the navigation. The unread
  // count goes into the label as well as the badge, since the label stands for the whole entry to
  // a screen reader.
  return (
    <View style={styles.row}>
      {NOTIFICATION_CATEGORIES.map((category) => (
        <Pressable
          key={category}
          role="button"
          aria-label={withUnread(CATEGORY_LOOKS[category].title, summary[category].unread)}
          onPress={() => requireAuth() && router.push({ pathname: '/notifications', params: { category } })}
          style={styles.entry}
        >
          <View>
            <CategoryDisc category={category} size={50} />
            <CountBadge count={summary[category].unread} />
          </View>
          <Text style={textStyles.caption}>{CATEGORY_LOOKS[category].title}</Text>
        </Pressable>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    marginBottom: spacing.xs,
    paddingHorizontal: spacing.xs,
    paddingVertical: spacing.lg,
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: colors.border,
  },
  entry: { flex: 1, alignItems: 'center', gap: spacing.sm },
});
