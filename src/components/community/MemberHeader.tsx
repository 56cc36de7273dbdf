import { useState, type ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';

import {
  Avatar,
  Chip,
  colors,
  HIT_SLOP_TEXT,
  Icon,
  ImagePreviewModal,
  Pressable,
  radius,
  readableColumn,
  SideScroller,
  spacing,
  textStyles,
} from '@/components/ui';
import type { CommunityMember } from '@/lib/community/types';
import { useCopied } from '@/lib/device/useCopied';
import { formatCount } from '@/lib/format/display';

const ROLE_TINT = {
  talent: colors.accent,
  coach: colors.teal,
  caddie: colors.primary,
  user: colors.inkSecondary,
};

/** `children` are the buttons under it. */
export function MemberHeader({ member, children }: { member: CommunityMember; children: ReactNode }) {
  const [avatarOpen, setAvatarOpen] = useState(false);
  const { memberId, ipLocation } = member;
  const figures = [
    ['笔记', member.postCount],
    ['粉丝', member.followerCount],
    ['关注', member.followingCount],
  ] as const;

  return (
    <View style={styles.header}>
      <View style={styles.identity}>
        <Pressable
          role="button"
          aria-label="查看头像"
          disabled={!member.avatar}
          onPress={() => setAvatarOpen(true)}
        >
          <Avatar uri={member.avatar} name={member.nickname} size={72} ring />
        </Pressable>
        <View style={styles.names}>
          <View style={styles.line}>
            <Text role="heading" numberOfLines={1} style={styles.name}>
              {member.nickname}
            </Text>
            {!!member.roleLabel && (
              <Text style={[styles.role, { backgroundColor: ROLE_TINT[member.roleType] }]}>
                {member.roleLabel}
              </Text>
            )}
          </View>
          {(memberId > 0 || !!ipLocation) && (
            <View style={styles.line}>
              {memberId > 0 && <CopyableId memberId={memberId} />}
              {memberId > 0 && !!ipLocation && <Text style={textStyles.captionFaint}>·</Text>}
              {!!ipLocation && <Text numberOfLines={1} style={styles.place}>{`IP ${ipLocation}`}</Text>}
            </View>
          )}
        </View>
      </View>

      <View style={styles.figures}>
        {figures.map(([label, value], at) => (
          <View key={label} role="group" aria-label={label} style={[styles.figure, at > 0 && styles.divided]}>
            <Text style={textStyles.figure}>{formatCount(value)}</Text>
            <Text style={textStyles.captionFaint}>{label}</Text>
          </View>
        ))}
      </View>

      <Text numberOfLines={3} style={styles.bio}>
        {member.bio || '这个球友还没有填写简介'}
      </Text>
      {member.sports.length > 0 && (
        <SideScroller gap={spacing.sm}>
          {member.sports.map(({ name, level }) => (
            <Chip key={name} size="sm" label={level > 0 ? `${name} Lv.${level}` : name} />
          ))}
        </SideScroller>
      )}
      <View style={styles.buttons}>{children}</View>
      {avatarOpen && (
        <ImagePreviewModal urls={[member.avatar]} index={0} onClose={() => setAvatarOpen(false)} />
      )}
    </View>
  );
}

const COPIED_MS = 1500;

function CopyableId({ memberId }: { memberId: number }) {
  const { copied, copy } = useCopied(COPIED_MS);

  return (
    <Pressable role="button" hitSlop={HIT_SLOP_TEXT} onPress={() => copy(String(memberId))} style={styles.id}>
      <Text style={textStyles.captionFaint}>{copied ? '已复制' : `ID ${memberId}`}</Text>
      <Icon name={copied ? 'checkmark' : 'copy-outline'} size={12} color={colors.inkTertiary} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  header: {
    ...readableColumn,
    alignSelf: 'flex-start',
    gap: spacing.md,
    paddingHorizontal: spacing.lg,
    paddingBottom: spacing.lg,
  },
  identity: { flexDirection: 'row', alignItems: 'center', gap: spacing.lg },
  names: { flex: 1, gap: 6 },
  line: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  name: { ...textStyles.headline, flexShrink: 1 },
  role: {
    ...textStyles.tag,
    paddingHorizontal: spacing.sm,
    paddingVertical: 2,
    borderRadius: radius.pill,
    color: colors.white,
  },
  id: { flexDirection: 'row', alignItems: 'center', gap: spacing.xs },
  place: { ...textStyles.captionFaint, flexShrink: 1 },
  figures: { flexDirection: 'row', paddingVertical: spacing.xs },
  figure: { flex: 1, alignItems: 'center' },
  divided: { borderLeftWidth: StyleSheet.hairlineWidth, borderLeftColor: colors.borderStrong },
  bio: { ...textStyles.bodyMuted, lineHeight: 22 },
  buttons: { flexDirection: 'row', gap: spacing.md, marginTop: spacing.xs },
});
