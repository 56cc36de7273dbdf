import { router } from 'expo-router';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { cardStyles } from '@/components/match/cardStyles';
import {
  Avatar,
  Button,
  Card,
  colors,
  Icon,
  IconLine,
  PillWrap,
  radius,
  spacing,
  TextPill,
  textStyles,
} from '@/components/ui';
import { Tag } from '@/components/venue/Tag';
import { shownBio, shownRegion } from '@/lib/buddy/labels';
import type { BallBuddy } from '@/lib/buddy/types';
import type { InviteState } from '@/lib/buddy/useInvitations';
import { handOverChat } from '@/lib/chat/target';
import { formatCount } from '@/lib/format/display';
import { requireAuth } from '@/lib/session/authStore';

const GENDER_BADGES = [
  null,
  { icon: 'male', label: '男', color: colors.primary },
  { icon: 'female', label: '女', color: colors.accent },
] as const;

interface BuddyCardProps {
  buddy: BallBuddy;
  inviteState: InviteState;
  onInvite: () => void;
}

export function BuddyCard({ buddy, inviteState, onInvite }: BuddyCardProps) {
  const { memberId, nickname } = buddy;
  const badge = GENDER_BADGES[buddy.gender];

  function greet() {
    if (requireAuth()) router.push(handOverChat({ role: 'member', peerMemberId: memberId }, nickname));
  }

  return (
    <Card padded role="article" aria-label={nickname} style={styles.card}>
      <Pressable role="link" onPress={() => router.push(`/member/${memberId}`)} style={styles.card}>
        <View style={cardStyles.row}>
          <View style={styles.portrait}>
            <Avatar size={64} uri={buddy.avatar} name={nickname} />
            {badge && (
              <View
                role="img"
                aria-label={badge.label}
                style={[styles.gender, { backgroundColor: badge.color }]}
              >
                <Icon name={badge.icon} size={11} color={colors.white} />
              </View>
            )}
          </View>
          <About buddy={buddy} />
        </View>
        <Signs buddy={buddy} />
      </Pressable>
      <View style={cardStyles.row}>
        <Button
          size="sm"
          variant="soft"
          icon="chatbubble-outline"
          title="打招呼"
          onPress={greet}
          style={styles.button}
        />
        {inviteState === 'invited' ? (
          <View role="button" aria-label="已邀请" aria-disabled style={[styles.button, styles.invited]}>
            <Icon name="checkmark" size={16} color={colors.teal} />
            <Text style={styles.invitedText}>已邀请</Text>
          </View>
        ) : (
          <Button
            size="sm"
            icon="tennisball-outline"
            title={inviteState === 'preparing' ? '邀请中…' : '约他打球'}
            disabled={inviteState === 'preparing'}
            onPress={onInvite}
            style={styles.button}
          />
        )}
      </View>
    </Card>
  );
}

function About({ buddy }: { buddy: BallBuddy }) {
  const { playSports, playCount, homeStadium } = buddy;
  const bio = shownBio(buddy.bio);
  return (
    <View style={styles.about}>
      <View style={cardStyles.line}>
        <Text numberOfLines={1} style={cardStyles.name}>
          {buddy.nickname}
        </Text>
        {!!buddy.roleLabel && <Tag text={buddy.roleLabel} color={colors.violet} />}
      </View>
      {!!bio && (
        <Text numberOfLines={2} style={textStyles.detailMuted}>
          {bio}
        </Text>
      )}
      {playSports.length > 0 && (
        <PillWrap style={styles.sports}>
          {playSports.map((sport) => (
            <Tag key={sport} text={sport} color={colors.primary} />
          ))}
          {playCount > 0 && (
            <Text style={textStyles.captionFaint}>{`打过 ${formatCount(playCount)} 次`}</Text>
          )}
        </PillWrap>
      )}
      {!!homeStadium && <IconLine icon="location-outline" text={`常去 ${homeStadium}`} />}
    </View>
  );
}

function Signs({ buddy }: { buddy: BallBuddy }) {
  const { activeLabel, postCount, followerCount } = buddy;
  const region = shownRegion(buddy.ipLocation);
  return (
    <PillWrap>
      {!!activeLabel && <TextPill icon="radio-button-on" text={activeLabel} tint={colors.teal} />}
      {!!region && <TextPill icon="globe-outline" text={region} />}
      {postCount > 0 && <TextPill text={`笔记 ${formatCount(postCount)}`} />}
      {followerCount > 0 && <TextPill text={`粉丝 ${formatCount(followerCount)}`} />}
    </PillWrap>
  );
}

const styles = StyleSheet.create({
  card: { gap: spacing.md },
  portrait: { alignSelf: 'flex-start' },
  gender: {
    position: 'absolute',
    right: -2,
    bottom: -2,
    width: 22,
    height: 22,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderRadius: radius.pill,
    borderColor: colors.surface,
  },
  about: { flex: 1, gap: 6 },
  sports: { alignItems: 'center' },
  button: { flex: 1 },
  invited: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    paddingHorizontal: spacing.md,
    borderRadius: radius.md,
    backgroundColor: colors.tealSoft,
  },
  invitedText: { ...textStyles.labelBold, color: colors.teal },
});
