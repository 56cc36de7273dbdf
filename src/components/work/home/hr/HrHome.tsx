/*
 * Chooses which HR panels, desks and menu entries an account gets to see. `access` yields the
 * visible menu, and from that menu come both the rights to the panels and the list of desks.
 * `view` then decides between figures and functions. The panels load their own data, so leaving
 * one out also spares its request.
 */
import { router } from 'expo-router';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { colors, textStyles } from '@/components/ui';
import { GroupedQuickMenu } from '@/components/work/home/GroupedQuickMenu';
import { blockStyles, HrPanel } from '@/components/work/kit';
import { pad2 } from '@/lib/format/time';
import { visibleMenu } from '@/lib/work/core/menu';
import { hrDesks, hrHomeRights } from '@/lib/work/home/hr/rules';
import type { DashboardProps } from '@/lib/work/home/types';

import { CasesPanel, HiringCard, PayrollPanel } from './HrFigures';

export function HrHome({ access, reloadKey, view }: DashboardProps) {
  // Worked out once and shared, so that panels and desks follow the same menu.
  const menu = visibleMenu('hr', access);
  // `hiring` shows the card, while `hiringCount` only decides whether it also asks for a number.
  const { cases, hiring, hiringCount, payroll } = hrHomeRights(access, menu);
  const desks = hrDesks(menu);
  // Both flags are true for any view other than `functions` and `data`; they are never both false.
  const figures = view !== 'functions';
  const functions = view !== 'data';

  // The notice is only for the `data` view with no panel allowed, which would otherwise be blank.
  // With functions on, the menu already fills the screen. Without `access` it says that rights are
  // still loading, because a missing right cannot be judged yet.
  return (
    <>
      {figures && cases && <CasesPanel reloadKey={reloadKey} />}
      {figures && hiring && <HiringCard reloadKey={reloadKey} counted={hiringCount} />}
      {figures && payroll && <PayrollPanel reloadKey={reloadKey} />}
      {!functions && !cases && !hiring && !payroll && (
        <HrPanel>
          <Text style={blockStyles.muted}>
            {access ? '当前账号没有可查看的人事待办和统计' : '正在加载工作权限…'}
          </Text>
        </HrPanel>
      )}
      {functions && desks.length > 0 && <Desks desks={desks} />}
      {functions && <GroupedQuickMenu workspace="hr" access={access} />}
    </>
  );
}

function Desks({ desks }: { desks: ReturnType<typeof hrDesks> }) {
  // The number in front is the position in the list, not part of the desk: index 0 is passed on as
  // 1. It shifts when a desk is hidden, so `key` is what identifies a row.
  return (
    <HrPanel title="人员办理">
      {desks.map(({ key, title, detail, route }, index) => (
        <Pressable
          key={key}
          role="link"
          onPress={() => router.push(route)}
          style={[blockStyles.divider, blockStyles.row]}
        >
          <Text style={styles.position}>{pad2(index + 1)}</Text>
          <View style={styles.texts}>
            <Text style={textStyles.label}>{title}</Text>
            <Text style={blockStyles.muted}>{detail}</Text>
          </View>
          <Text style={textStyles.bodyFaint}>›</Text>
        </Pressable>
      ))}
    </HrPanel>
  );
}

/**
 * Tabular digits keep the numbers equally wide, so the titles start in line.
 */
const styles = StyleSheet.create({
  position: { ...textStyles.labelBold, color: colors.primary, fontVariant: ['tabular-nums'] },
  texts: { flex: 1, gap: 2 },
});
