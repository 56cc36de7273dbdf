/*
 * Draws the top of the profile page, either as a login prompt for a guest or as identity, edit
 * button and three counts for a member. The identity comes from the user passed in, while the
 * counts come from a separate load, so the name and avatar don't wait for the request. Both forms
 * share the block with a name and a second line.
 */
import { router } from 'expo-router';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { Avatar, Button, Card, colors, spacing, textStyles } from '@/components/ui';
import { getCommunityMember } from '@/lib/community/memberApi';
import { formatCount } from '@/lib/format/display';
import { useLoad } from '@/lib/load/useLoad';
import { openOwnPage } from '@/lib/profile/entries';
import { maskPhone } from '@/lib/session/passwordRules';
import type { User } from '@/lib/session/user';

export function GuestHeader() {
  return (
    <View style={styles.row}>
      <Avatar size={64} />
      <Names name="未登录" line="登录后体验全部功能" />
      <Button title="登录" size="sm" onPress={() => router.push('/login')} />
    </View>
  );
}

/**
 * The edit button sits beside the pressable identity, not inside it, so pressing it doesn't also
 * open the member's own page. The identity and the card with the counts both lead there.
 */
export function MemberHeader({ user }: { user: User }) {
  const { userId, avatar, nickname, phone } = user;
  // Depends on userId, so another account gets its own counts. An id of 0 or below switches the
  // request off, and the counts then stay dashes.
  const { data } = useLoad(() => getCommunityMember(userId), [userId], {
    enabled: userId > 0,
  });

  return (
    <>
      <View style={styles.row}>
        <Pressable role="link" onPress={openOwnPage} style={styles.identity}>
          <Avatar size={64} uri={avatar} name={nickname} />
          <Names name={nickname} line={maskPhone(phone)} />
        </Pressable>
        <Button
          title="编辑"
          icon="create-outline"
          variant="soft"
          size="sm"
          onPress={() => router.push('/profile/edit')}
        />
      </View>
      <Card flat onPress={openOwnPage} style={styles.stats}>
        <Stat label="笔记" count={data?.postCount} />
        <View style={styles.divider} />
        <Stat label="粉丝" count={data?.followerCount} />
        <View style={styles.divider} />
        <Stat label="关注" count={data?.followingCount} />
      </Card>
    </>
  );
}

/**
 * The second line is a prompt for guests and the masked phone number for members.
 */
function Names({ name, line }: { name: string; line: string }) {
  return (
    <View style={styles.names}>
      <Text numberOfLines={1} style={textStyles.figure}>
        {name}
      </Text>
      <Text style={textStyles.detailMuted}>{line}</Text>
    </View>
  );
}

/**
 * Undefined, which covers loading and failure, shows a dash, while a real 0 goes through
 * formatCount. A member without followers therefore looks different from one whose counts are not
 * there yet.
 */
function Stat({ label, count }: { label: string; count?: number }) {
  return (
    <View style={styles.stat}>
      <Text style={textStyles.heading}>{count === undefined ? '-' : formatCount(count)}</Text>
      <Text style={textStyles.captionFaint}>{label}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.md, marginBottom: spacing.sm },
  identity: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: spacing.md },
  names: { flex: 1, gap: spacing.xs },
  stats: { flexDirection: 'row', alignItems: 'center', paddingVertical: spacing.md },
  stat: { flex: 1, alignItems: 'center', gap: 2 },
  divider: { width: StyleSheet.hairlineWidth, height: 24, backgroundColor: colors.borderStrong },
});
