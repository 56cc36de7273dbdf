import { Tabs, type BottomTabNavigationOptions } from 'expo-router/js-tabs';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { BrandLogo } from '@/components/shell/BrandLogo';
import {
  AboveBar,
  colors,
  font,
  Icon,
  PageTitle,
  RaisedTabContext,
  spacing,
  textStyles,
} from '@/components/ui';
import { useChatBadge } from '@/lib/chat/badge';
import { badgeText } from '@/lib/format/display';
import { TAB_BAR_HEIGHT } from '@/lib/navigation/tabBar';

export default function TabsLayout() {
  const { bottom } = useSafeAreaInsets();
  const unreadCount = useChatBadge((state) => state.unreadCount);
  const badge = badgeText(unreadCount);

  return (
    <Tabs
      screenLayout={({ options, children }) => (
        <AboveBar>
          {!!options.title && <PageTitle text={options.title} />}
          <RaisedTabContext value={spacing.lg}>{children}</RaisedTabContext>
        </AboveBar>
      )}
      screenOptions={{
        headerShown: false,
        sceneStyle: styles.scene,
        tabBarActiveTintColor: colors.primary,
        tabBarInactiveTintColor: colors.inkTertiary,
        tabBarLabelPosition: 'below-icon',
        tabBarStyle: [styles.bar, { height: TAB_BAR_HEIGHT + bottom }],
        tabBarIconStyle: styles.icon,
        tabBarLabelStyle: styles.label,
      }}
    >
      <Tabs.Screen name="index" options={tab('首页', 'home', 24)} />
      <Tabs.Screen name="discover" options={tab('发现', 'compass', 25)} />
      <Tabs.Screen
        name="ai"
        options={{
          title: 'Ralvo',
          tabBarLabelStyle: styles.brandLabel,
          tabBarIcon: ({ focused }) => (
            <View style={[styles.ring, { opacity: focused ? 1 : 0.92 }]}>
              <BrandLogo size={50} style={styles.logo} />
            </View>
          ),
        }}
      />
      <Tabs.Screen
        name="message"
        options={{
          ...tab('消息', 'mail', 24),
          tabBarBadge: badge,
          tabBarBadgeStyle: [styles.badge, badge?.length === 3 && styles.longBadge],
          tabBarAccessibilityLabel: badge ? `消息，${badge} 条未读` : '消息',
        }}
      />
      <Tabs.Screen name="profile" options={tab('我的', 'person', 23)} />
    </Tabs>
  );
}

function tab(
  title: string,
  icon: 'home' | 'compass' | 'mail' | 'person',
  size: number,
): BottomTabNavigationOptions {
  return {
    title,
    tabBarAccessibilityLabel: title,
    tabBarIcon: ({ focused }) => (
      <Icon
        name={focused ? icon : `${icon}-outline`}
        size={size}
        color={focused ? colors.primary : colors.inkTertiary}
      />
    ),
  };
}

const styles = StyleSheet.create({
  scene: { backgroundColor: colors.bg },
  bar: { backgroundColor: colors.surface, borderColor: colors.border, paddingTop: 1, elevation: 0 },
  icon: { height: 28 },
  label: { fontFamily: 'System', fontSize: 10, lineHeight: 16, fontWeight: font.weight.medium },
  brandLabel: { fontFamily: 'System', fontSize: font.size.md, lineHeight: 16, fontWeight: font.weight.bold },
  // Stands on the icons' baseline and rises above the bar, cut out of it by a white ring.
  ring: { position: 'absolute', bottom: -2, borderRadius: 29, borderWidth: 4, borderColor: colors.surface },
  logo: { borderRadius: 25 },
  longBadge: { width: 32, end: -14 },
  badge: {
    ...textStyles.tag,
    fontFamily: 'System',
    backgroundColor: colors.accent,
    color: colors.white,
    fontWeight: font.weight.bold,
  },
});
