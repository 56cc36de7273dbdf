import { StyleSheet, Text, View } from 'react-native';

import { PlaceCard } from '@/components/location/PlaceCard';
import {
  Avatar,
  Block,
  Card,
  colors,
  InfoLine,
  Picture,
  PillWrap,
  radius,
  SideScroller,
  spacing,
  TextPill,
  textStyles,
} from '@/components/ui';
import type { LessonView } from '@/lib/course/lessonView';
import type { ScheduleDetail } from '@/lib/course/types';

import { CoachRow } from './CoachRow';

const SHOWN_MEMBERS = 10;

interface LessonBodyProps {
  lesson: LessonView;
  detail: ScheduleDetail | null;
  /** Whether the detail, which mostly has a picture, is still loading. */
  loading: boolean;
  sportType?: string;
  clubName?: string;
  clubLogo?: string;
}

export function LessonBody({ lesson, detail, loading, sportType, clubName, clubLogo }: LessonBodyProps) {
  const { address = '', lat = 0, lon = 0 } = detail ?? {};
  const members = detail?.bookedMembers ?? [];
  return (
    <>
      {(loading || !!lesson.cover) && <Picture uri={lesson.cover} style={styles.cover} />}
      <Card padded style={styles.card}>
        <Text role="heading" style={textStyles.headline}>
          {lesson.title}
        </Text>
        {!!(sportType || clubName) && (
          <View style={styles.row}>
            {!!sportType && <TextPill text={sportType} tint={colors.primary} />}
            {!!clubName && !!clubLogo && <Picture uri={clubLogo} style={styles.logo} />}
            <Text numberOfLines={1} style={textStyles.detailMuted}>
              {clubName}
            </Text>
          </View>
        )}
        {lesson.coaches.map(({ name, avatar, intro }, index) => (
          <CoachRow key={index} size={36} name={name} avatar={avatar} note={intro} />
        ))}
        <InfoLine icon="calendar-outline" text={lesson.whenText} />
        <PlaceCard label={lesson.venueName || '场馆'} place={{ name: lesson.venueName, address, lat, lon }} />
        <InfoLine icon="grid-outline" text={detail?.spaceName} />
        <InfoLine icon="people-outline" text={lesson.placesText} />
      </Card>
      {members.length > 0 && (
        <Block title={`已报名 ${members.length} 人`}>
          <PillWrap>
            {members.slice(0, SHOWN_MEMBERS).map(({ name, avatar }, index) => (
              <Avatar key={index} size={40} uri={avatar} name={name} />
            ))}
          </PillWrap>
        </Block>
      )}
      {lesson.introLines.length > 0 && (
        <Block
          title="课程简介"
          aside={lesson.isAiIntro && <TextPill icon="sparkles" text="AI 整理" tint={colors.violet} />}
        >
          {lesson.introLines.map((line, index) => (
            <Text key={index} style={styles.prose}>{`•  ${line}`}</Text>
          ))}
          {lesson.isAiIntro && (
            <Text style={textStyles.captionFaint}>由 AI 根据班型与时长自动整理，具体以商家说明为准</Text>
          )}
        </Block>
      )}
      {!!detail?.content && (
        <Block title="课程详情">
          <Text style={styles.prose}>{detail.content}</Text>
        </Block>
      )}
      {!!detail?.images.length && (
        <Block title="课程图片">
          <SideScroller gap={spacing.sm}>
            {detail.images.map((uri, index) => (
              <Picture key={index} uri={uri} style={styles.thumbnail} />
            ))}
          </SideScroller>
        </Block>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  cover: { aspectRatio: 2, width: '100%', borderRadius: radius.lg, backgroundColor: colors.surfaceAlt },
  card: { gap: spacing.md },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  logo: { width: 20, height: 20, borderRadius: radius.pill },
  prose: { ...textStyles.bodyMuted, lineHeight: 24 },
  thumbnail: { width: 132, height: 96, borderRadius: radius.md },
});
