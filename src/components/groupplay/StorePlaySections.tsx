import { StyleSheet, Text, View } from 'react-native';

import { MemberLink } from '@/components/community/MemberLink';
import { PlaceCard } from '@/components/location/PlaceCard';
import {
  Avatar,
  colors,
  Icon,
  InfoLine,
  ProgressBar,
  radius,
  spacing,
  textStyles,
  type IconName,
} from '@/components/ui';
import { Section } from '@/components/venue/Section';
import {
  durationText,
  filledPercent,
  formingHint,
  placesLeft,
  playEndMs,
  storePlayClosed,
  storePlayFace,
  waitlistText,
} from '@/lib/groupplay/storePlay';
import type { GroupPlayDetail, GroupPlayListing, GroupPlayMember } from '@/lib/groupplay/types';
import { useNow } from '@/lib/load/useNow';

import { PlayDescription } from './PlayDescription';
import { PlayHead } from './PlayHead';

export function StorePlaySections({
  play,
  listed,
}: {
  play: GroupPlayDetail;
  listed?: Partial<GroupPlayListing>;
}) {
  const { title, when, sport, storeName: name } = storePlayFace(play, listed);
  const now = useNow(10_000, playEndMs(play));
  const { address, lat, lon, spaceNames, members, maxCount } = play;
  return (
    <>
      <PlayHead
        title={title}
        sport={listed?.sportType}
        missing={placesLeft(play)}
        closed={storePlayClosed(play, now)}
      >
        <InfoLine icon="calendar-outline" text={when} />
        <PlaceCard label={name || '场馆'} place={{ name, address, lat, lon }} />
        {spaceNames.length > 0 && <InfoLine icon="grid-outline" text={`场地 · ${spaceNames.join('、')}`} />}
      </PlayHead>
      <Section
        title="报名进度"
        action={<Text style={textStyles.detailMuted}>{`已报名 ${play.useCount} · 总名额 ${maxCount}`}</Text>}
      >
        <ProgressBar percent={filledPercent(play)} style={styles.progress} />
        <Text style={textStyles.captionMuted}>{formingHint(play, now)}</Text>
      </Section>
      <Section
        title="已加入成员"
        action={<Text style={textStyles.detailMuted}>{`${members.length}/${maxCount}`}</Text>}
      >
        {members.length === 0 && <Text style={styles.nobody}>暂无成员信息</Text>}
        {members.map((member, index) => (
          <MemberRow key={`${member.memberId}-${index}`} member={member} />
        ))}
      </Section>
      <Section title="活动规则">
        <View style={styles.rules}>
          <RuleCell icon="people-outline" label="人数范围" value={`${play.minCount}-${maxCount}人`} />
          <RuleCell icon="time-outline" label="活动时长" value={durationText(play)} />
          <RuleCell icon="tennisball-outline" label="运动类型" value={sport} />
          <RuleCell icon="hourglass-outline" label="支持候补" value={waitlistText(play)} />
        </View>
      </Section>
      <PlayDescription text={play.des} />
    </>
  );
}

function MemberRow({ member }: { member: GroupPlayMember }) {
  const { avatar, name, introduction, platformMemberId } = member;
  return (
    <MemberLink memberId={platformMemberId} style={styles.member}>
      {avatar ? (
        <Avatar size={40} uri={avatar} />
      ) : (
        <View style={styles.faceless}>
          <Icon name="person" size={20} color={colors.inkTertiary} />
        </View>
      )}
      <View style={styles.words}>
        <Text numberOfLines={1} style={textStyles.subtitle}>
          {name}
        </Text>
        <Text numberOfLines={1} style={textStyles.captionFaint}>
          {introduction || '已报名该球局'}
        </Text>
      </View>
      {platformMemberId > 0 && <Icon name="chevron-forward" size={16} color={colors.inkDisabled} />}
    </MemberLink>
  );
}

function RuleCell({ icon, label, value }: { icon: IconName; label: string; value: string }) {
  if (!value) return null;
  return (
    <View style={styles.rule}>
      <Icon name={icon} size={18} color={colors.primary} />
      <View style={styles.words}>
        <Text style={textStyles.captionFaint}>{label}</Text>
        <Text style={textStyles.label}>{value}</Text>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  progress: { marginVertical: spacing.md },
  nobody: { ...textStyles.detailFaint, paddingTop: spacing.md },
  member: { flexDirection: 'row', alignItems: 'center', gap: spacing.md, paddingTop: spacing.md },
  faceless: {
    width: 40,
    height: 40,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: radius.pill,
    backgroundColor: colors.surfaceAlt,
  },
  words: { flex: 1, gap: 2 },
  rules: { flexDirection: 'row', flexWrap: 'wrap' },
  rule: { width: '50%', flexDirection: 'row', alignItems: 'center', gap: spacing.sm, paddingTop: spacing.md },
});
