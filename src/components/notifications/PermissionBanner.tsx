import { useState } from 'react';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { colors, Icon, IconButton, radius, spacing, textStyles } from '@/components/ui';
import { useLoad } from '@/lib/load/useLoad';
import { enableNotifications, notificationsEnabled } from '@/lib/session/push';

/** Asks for the permission to notify, until it is given or the banner is closed. */
export function PermissionBanner() {
  const allowed = useLoad(notificationsEnabled, [], { reloadOnForeground: true });
  const [closed, setClosed] = useState(false);
  if (closed || allowed.data !== false) return null;

  return (
    <View style={styles.banner}>
      <Pressable
        role="button"
        onPress={() => enableNotifications().then(allowed.setData)}
        style={styles.offer}
      >
        <Icon name="notifications" size={20} color={colors.primary} />
        <View style={styles.lines}>
          <Text style={textStyles.label}>打开通知</Text>
          <Text style={textStyles.microMuted}>开启后第一时间收到约球邀请、报名和消息提醒</Text>
        </View>
        <Text style={textStyles.link}>去开启</Text>
      </Pressable>
      <IconButton
        icon="close"
        label="关闭"
        size={16}
        color={colors.inkTertiary}
        onPress={() => setClosed(true)}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  banner: {
    flexDirection: 'row',
    alignItems: 'center',
    marginTop: spacing.md,
    marginHorizontal: spacing.lg,
    borderRadius: radius.md,
    backgroundColor: colors.primarySoft,
  },
  offer: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: spacing.sm,
    padding: spacing.md,
    paddingRight: 0,
  },
  lines: { flex: 1, gap: 2 },
});
