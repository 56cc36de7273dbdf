/*
 * Draws the icon of a notification category on a round background tinted from the same colour,
 * both looked up in `CATEGORY_LOOKS`. The icon takes half of `size`, so a disc of 50 holds an icon
 * of 25.
 */
import { StyleSheet, View } from 'react-native';

import { Icon, radius, tintBg } from '@/components/ui';
import { CATEGORY_LOOKS } from '@/lib/notifications/labels';
import type { NotificationCategory } from '@/lib/notifications/types';

export function CategoryDisc({ category, size }: { category: NotificationCategory; size: number }) {
  const { icon, color } = CATEGORY_LOOKS[category];
  return (
    <View style={[styles.disc, { width: size, height: size, backgroundColor: tintBg(color) }]}>
      <Icon name={icon} size={size / 2} color={color} />
    </View>
  );
}

const styles = StyleSheet.create({
  disc: { alignItems: 'center', justifyContent: 'center', borderRadius: radius.pill },
});
