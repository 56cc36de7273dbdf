/*
 * Lists the member operations open to the current staff, one card per group, with each row leading
 * to its operation. Access and portal decide the groups. While access is unknown a pending notice
 * stands in their place, and known access that yields no groups gets an explanation instead.
 */
import { router } from 'expo-router';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { Card, colors, Empty, Icon, spacing, textStyles } from '@/components/ui';
import { AccessPending } from '@/components/work/core/AccessPending';
import { HeaderAction, Hint, WorkScreen } from '@/components/work/kit';
import { memberOpHref, OPERATION_RECORDS } from '@/lib/work/members/links';
import { visibleMemberOpGroups } from '@/lib/work/members/operations';
import { useWorkStore } from '@/lib/workSession/workStore';

export default function MemberOpsScreen() {
  const access = useWorkStore((s) => s.access);
  const portal = useWorkStore((s) => s.portal);
  // Runs on every render, also while access is still null, so visibleMemberOpGroups has to accept
  // null.
  const groups = visibleMemberOpGroups(access, portal);

  // Access is tested before the empty message, because no groups alone does not tell missing
  // rights from rights still loading. Each card takes the key of its first operation, so no two
  // groups may begin with the same one. The divider starts at the second row: a group of three
  // gets two lines.
  return (
    <WorkScreen
      title="会员操作"
      right={
        groups.length > 0 && (
          <HeaderAction
            label="操作记录"
            icon="time-outline"
            accessibilityLabel="查看会员操作记录"
            onPress={() => router.push(OPERATION_RECORDS)}
          />
        )
      }
    >
      {!access && <AccessPending />}
      {access && groups.length === 0 && (
        <Empty
          icon="lock-closed-outline"
          title="暂无可办理的会员操作"
          text="当前岗位没有会员操作权限，需要办理请联系负责人。"
        />
      )}
      {groups.map((group) => (
        <Card key={group[0]?.key} style={styles.group}>
          {group.map(({ key, label, hint }, index) => (
            <Pressable
              key={key}
              role="button"
              aria-label={label}
              onPress={() => router.push(memberOpHref(key))}
              style={[styles.row, index > 0 && styles.divided]}
            >
              <View style={styles.texts}>
                <Text style={textStyles.title}>{label}</Text>
                <Hint>{hint}</Hint>
              </View>
              <Icon name="chevron-forward" size={16} color={colors.inkTertiary} />
            </Pressable>
          ))}
        </Card>
      ))}
    </WorkScreen>
  );
}

const styles = StyleSheet.create({
  group: { paddingHorizontal: 14 },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm, paddingVertical: spacing.md },
  divided: { borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: colors.border },
  texts: { flex: 1, gap: 2 },
});
