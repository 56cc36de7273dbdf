/*
 * Shows a staff member's profile in two sizes: a full card with contact, role, workspaces and
 * stores, and a pressable strip that leads to it. The profile with its loading and error state
 * comes from the parent as props, while the active account and its access are read from the work
 * store. Both forms take the same props, so a parent can swap one for the other, and both get the
 * displayed name from the same helper.
 */
import { router } from 'expo-router';
import { StyleSheet, Text, View } from 'react-native';

import { Avatar, Card, colors, Icon, spacing, textStyles } from '@/components/ui';
import { Hint, KV, Pill } from '@/components/work/kit';
import { ownStoresText, permissionRoleText } from '@/lib/work/home/labels';
import type { StaffProfile } from '@/lib/work/home/types';
import { accountWorkspaces, roleLabel, WORKSPACE_LABEL } from '@/lib/workSession/workspaces';
import { selectActiveAccount, useWorkStore } from '@/lib/workSession/workStore';

interface ProfileProps {
  profile: StaffProfile | null;
  loading: boolean;
  error: string;
}

/**
 * The order of the checks matters. A name that is there wins, even during a reload or beside an
 * error. Without one, loading wins over an error, so a retry shows the ellipsis instead of the
 * failure text. An empty name counts as missing and ends as 未填写姓名 when nothing is loading or
 * failed.
 */
function nameText({ profile, loading, error }: ProfileProps) {
  if (profile?.name) return profile.name;
  if (loading) return '…';
  return error ? '员工信息加载失败' : '未填写姓名';
}

export function WorkMeCard(props: ProfileProps) {
  const { profile, error } = props;
  const account = useWorkStore(selectActiveAccount);
  const access = useWorkStore((s) => s.access);
  // Without an active account the list is empty, so the workspaces row below joins to an empty
  // string.
  const workspaces = account ? accountWorkspaces(account) : [];

  return (
    <Card padded>
      <View style={[styles.line, styles.spaced]}>
        <Avatar uri={profile?.avatar} name={profile?.name || account?.businessName} size={56} />
        <View style={styles.texts}>
          <Text style={styles.name}>{nameText(props)}</Text>
          <Text style={textStyles.detailMuted}>{account?.businessName}</Text>
        </View>
      </View>
      {!!error && (
        <View role="alert" style={styles.spaced}>
          <Hint tone="warn">{error}</Hint>
        </View>
      )}
      <KV k="手机号" v={profile?.phone} />
      <KV k="岗位" v={account && roleLabel(account.role)} />
      <KV k="权限角色" v={permissionRoleText(access)} />
      <KV k="可进入工作台" v={workspaces.map((key) => WORKSPACE_LABEL[key]).join('、')} />
      <KV k="负责门店" v={ownStoresText(access?.stadiumIds)} />
    </Card>
  );
}

/** A short form of the card, for where the figures need the room. It opens the full card. */
export function WorkMeStrip(props: ProfileProps) {
  // Only the profile is taken out here. The strip has no alert for the error text, so a failed
  // load shows through the wording of nameText, and only when there is no name.
  const { profile } = props;
  const account = useWorkStore(selectActiveAccount);

  return (
    <Card padded role="button" onPress={() => router.push('/work/me')} style={styles.line}>
      <Avatar uri={profile?.avatar} name={profile?.name || account?.businessName} size={44} />
      <View style={styles.texts}>
        <View style={styles.words}>
          <Text numberOfLines={1} style={styles.name}>
            {nameText(props)}
          </Text>
          {!!account?.role && <Pill text={roleLabel(account.role)} tint={colors.primary} />}
        </View>
        <Text numberOfLines={1} style={textStyles.detailMuted}>
          {account?.businessName}
        </Text>
      </View>
      <View style={styles.words}>
        <Hint>员工信息</Hint>
        <Icon name="chevron-forward" size={16} color={colors.inkTertiary} />
      </View>
    </Card>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  spaced: { marginBottom: spacing.sm },
  texts: { flex: 1, gap: 2 },
  words: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  name: { ...textStyles.heading, flexShrink: 1 },
});
