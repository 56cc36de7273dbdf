/*
 * Shows one entry of the staff directory as a card with role, state, contact line, store gaps,
 * place and region. It keeps no state. The configuring buttons call back to the owner, while the
 * call button dials the phone number directly.
 */
import { StyleSheet, Text, View } from 'react-native';

import { Avatar, Button, Card, colors, IconButton, spacing, textStyles } from '@/components/ui';
import { FilterRow, Hint, Pill } from '@/components/work/kit';
import { dial } from '@/lib/device/dial';
import { joined } from '@/lib/format/text';
import { contactLine, regionLine, STAFF_STATE_OPTIONS } from '@/lib/work/hq/staff/directory';
import { orgPlaceText, orgRoleText } from '@/lib/work/hq/staff/texts';
import type { StaffDirectoryEntry } from '@/lib/work/hq/staff/types';
import { workspaceStoreGapLabels } from '@/lib/work/hq/storeGaps';
import { roleLabel } from '@/lib/workSession/workspaces';

interface StaffCardProps {
  staff: StaffDirectoryEntry;
  /** The card has a button for each of these that is given. */
  onConfigure?: () => void;
  onMatchRole?: () => void;
}

/**
 * Has no entry for 'active', because the state pill is left out for active staff. Any further
 * state that gets a pill needs its tint here.
 */
const STATE_TINT = { disabled: colors.accent, left: colors.inkTertiary };

/**
 * Each store gap label becomes a warning line and also serves as its React key, so the labels of
 * one person must differ from each other. A person who has left gets an extra note, since the
 * account is restored on the desktop side and not from this card.
 */
export function StaffCard({ staff, onConfigure, onMatchRole }: StaffCardProps) {
  // The name can be empty. The avatar and the accessibility label then use the phone number, while
  // the heading shows a placeholder text.
  const { name, phone, state } = staff;
  // When neither the place nor the role in the organisation gives any text, this is empty and the
  // line is dropped instead of leaving a blank row.
  const place = joined([orgPlaceText(staff), orgRoleText(staff)]);

  return (
    <Card padded role="group" aria-label={name || phone} style={styles.card}>
      <Avatar uri={staff.avatar} name={name || phone} size={44} />
      <View style={styles.body}>
        <FilterRow>
          <Text style={textStyles.subtitle}>{name || '未填写姓名'}</Text>
          <Pill text={roleLabel(staff.role)} tint={colors.primary} />
          {state !== 'active' && <Pill text={STAFF_STATE_OPTIONS[state]} tint={STATE_TINT[state]} />}
        </FilterRow>
        <Text style={textStyles.detailMuted}>{contactLine(staff)}</Text>
        {workspaceStoreGapLabels(staff.workspaceStoreGaps).map((label) => (
          <Hint key={label} tone="warn">
            {label}
          </Hint>
        ))}
        {!!place && <Hint>{place}</Hint>}
        <Hint>{regionLine(staff)}</Hint>
        {state === 'left' && (
          <Hint lines={0}>账号已关闭；如需恢复，请在电脑端「员工管理」的离职员工里操作</Hint>
        )}
        {onConfigure && (
          <FilterRow style={styles.buttons}>
            <Button size="sm" variant="outline" title="配置账号" onPress={onConfigure} />
            {onMatchRole && <Button size="sm" variant="ghost" title="匹配权限" onPress={onMatchRole} />}
          </FilterRow>
        )}
      </View>
      <IconButton
        icon="call-outline"
        label={`拨打 ${phone}`}
        size={20}
        color={colors.primary}
        hitSlop={8}
        onPress={() => dial(phone)}
      />
    </Card>
  );
}

/**
 * The body takes the width left between the avatar and the call button, which keeps that button at
 * the right edge whatever the length of the text.
 */
const styles = StyleSheet.create({
  card: { flexDirection: 'row', alignItems: 'flex-start', gap: spacing.sm },
  body: { flex: 1, gap: 3 },
  buttons: { marginTop: spacing.xs },
});
