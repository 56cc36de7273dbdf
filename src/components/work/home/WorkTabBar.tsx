/*
 * Draws the bottom tab bar and reports presses by tab key. It keeps no state: the parent decides
 * which tab is active, and a press changes nothing here until the parent passes a new active key.
 * The unread count appears on the personal tab alone.
 */
import { Pressable, StyleSheet, Text, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { colors, font, Icon, textStyles } from '@/components/ui';
import { WORK_TAB_BAR_HEIGHT, WORK_TAB_ME, type WorkTab, type WorkTabKey } from '@/lib/work/home/tabs';

import { CountBadge } from './CountBadge';

/**
 * These are the filled names, used for the selected tab. The others get "-outline" added, so grid
 * becomes grid-outline, and a new icon needs both forms. A new tab key needs an entry here too.
 */
const ICONS = { work: 'grid', me: 'person' } as const;

interface WorkTabBarProps {
  tabs: readonly WorkTab[];
  active: WorkTabKey;
  unread: number;
  onPress: (key: WorkTabKey) => void;
}

export function WorkTabBar({ tabs, active, unread, onPress }: WorkTabBarProps) {
  const { bottom } = useSafeAreaInsets();
  return (
    <View role="tablist" style={[styles.bar, { paddingBottom: bottom }]}>
      {tabs.map(({ key, label }) => {
        const selected = key === active;
        const color = selected ? colors.primary : colors.inkSecondary;
        return (
          <Pressable
            key={key}
            role="tab"
            aria-label={label}
            aria-selected={selected}
            onPress={() => onPress(key)}
            style={styles.tab}
          >
            <View style={styles.icon}>
              <Icon name={selected ? ICONS[key] : `${ICONS[key]}-outline`} size={22} color={color} />
              {key === WORK_TAB_ME && <CountBadge count={unread} style={styles.badge} />}
            </View>
            <Text numberOfLines={1} style={[textStyles.micro, selected && styles.selected, { color }]}>
              {label}
            </Text>
          </Pressable>
        );
      })}
    </View>
  );
}

/**
 * The badge is positioned absolutely, so a count does not push the icon aside. The 22-wide icon is
 * centred in a 72-wide box and spans 25 to 47; a badge starting at 41 covers its last 6.
 */
const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    borderTopWidth: StyleSheet.hairlineWidth,
    borderTopColor: colors.border,
    backgroundColor: colors.surface,
  },
  tab: { flex: 1, height: WORK_TAB_BAR_HEIGHT, alignItems: 'center', justifyContent: 'center', gap: 2 },
  icon: { width: 72, alignItems: 'center' },
  badge: { position: 'absolute', top: -4, left: 41 },
  selected: { fontWeight: font.weight.semibold },
});
