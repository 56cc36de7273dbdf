/*
 * Shows a coach's profile with a bar for booking. What the listing screen handed over and the
 * fetched detail are merged into one view object, from which the price, the head card and most
 * blocks are drawn, so the page can have content while the detail is still loading. Booking passes
 * the coach's id and the optional slot on to the booking screen.
 */
import { router } from 'expo-router';
import { StyleSheet, Text, View } from 'react-native';

import { PriceBlock } from '@/components/course/PriceBlock';
import {
  AppHeader,
  Avatar,
  Block,
  BottomBar,
  Button,
  Card,
  colors,
  InfoLine,
  Loading,
  PillWrap,
  Placeholder,
  RetryLine,
  Screen,
  spacing,
  TextPill,
  textStyles,
} from '@/components/ui';
import { getCoachDetail } from '@/lib/coach/api';
import { coachView } from '@/lib/coach/rules';
import type { CoachListing } from '@/lib/coach/types';
import { yuan } from '@/lib/format/money';
import { joined } from '@/lib/format/text';
import { qs } from '@/lib/http/qs';
import { useLoad } from '@/lib/load/useLoad';
import { takeHandoff } from '@/lib/navigation/handoff';
import { useScreenParams } from '@/lib/navigation/pane';
import { num } from '@/lib/read/fields';
import { requireAuth } from '@/lib/session/authStore';

export default function CoachDetailScreen() {
  const { id = '', slot } = useScreenParams();
  const coachId = num(id);
  // An id of 0 counts as no coach: the request is switched off here and the placeholder is shown
  // further down.
  const load = useLoad(() => getCoachDetail(coachId), [coachId], { enabled: coachId !== 0 });
  const detail = load.data;
  // Merged again on each render, so the view picks up the detail once it arrives. Without a
  // handoff, as on a direct visit, it starts from an empty object and depends on the detail alone.
  const coach = coachView(takeHandoff<CoachListing>(`coach:${id}`) ?? {}, detail);
  // Navigates only when `requireAuth` returns a truthy value. The slot is passed on unread, so
  // that the booking screen can start with it chosen.
  const book = () => requireAuth() && router.push(`/coach/book${qs({ id, slot })}`);
  const bar = (
    <BottomBar row>
      <PriceBlock price={yuan(coach.pricePerHour)} below="/ 小时" />
      <Button size="lg" title="立即约课" onPress={book} />
    </BottomBar>
  );

  const header = <AppHeader back title="教练主页" />;
  // Only a missing coach or an id of 0 replaces the page. Other errors add a retry line above it
  // and leave what is already known in view.
  if (load.missing || coachId === 0) {
    return (
      <Screen header={header}>
        <Placeholder load={load} empty={{ icon: 'person-outline', title: '教练不存在' }} />
      </Screen>
    );
  }
  return (
    <Screen scroll header={header} footer={bar}>
      {!!load.error && <RetryLine error={load.error} onRetry={load.reload} />}
      <Card padded style={styles.head}>
        <Avatar size={72} uri={coach.avatar} name={coach.name} />
        <View style={styles.name}>
          <Text role="heading" style={textStyles.headline}>
            {coach.name}
          </Text>
          {!!coach.level && <TextPill text={`Lv.${coach.level}`} tint={colors.primary} />}
        </View>
        <Text style={textStyles.detailMuted}>{coach.facts}</Text>
        <View style={styles.stats}>
          {coach.stats.map(({ label, value }) => (
            <View key={label} style={styles.stat}>
              <Text style={textStyles.figure}>{value}</Text>
              <Text style={textStyles.captionFaint}>{label}</Text>
            </View>
          ))}
        </View>
      </Card>
      <Words title="擅长技术" words={coach.skills} tint={colors.primary} />
      <Words title="教学风格" words={coach.teachingStyles} tint={colors.teal} />
      {!!detail?.selfIntro && (
        <Block title="教练自述">
          <Text style={textStyles.bodyMuted}>{detail.selfIntro}</Text>
        </Block>
      )}
      {!!coach.placeName && (
        <Block title="服务地点">
          <InfoLine icon="location-outline" text={joined([coach.placeName, detail?.serviceAddress], '\n')} />
        </Block>
      )}
      {load.loading && <Loading />}
    </Screen>
  );
}

/**
 * Returns null for an empty list, so no title stands over an empty block. Each word is also its
 * React key, so the words within one list have to be distinct.
 */
function Words({ title, words, tint }: { title: string; words: string[]; tint: string }) {
  if (words.length === 0) return null;
  return (
    <Block title={title}>
      <PillWrap>
        {words.map((word) => (
          <TextPill key={word} text={word} tint={tint} />
        ))}
      </PillWrap>
    </Block>
  );
}

/**
 * The head centres its children, which would shrink the row of figures to its content. `alignSelf:
 * 'stretch'` gives it the full width, and `flex: 1` then divides that width equally.
 */
const styles = StyleSheet.create({
  head: { alignItems: 'center', gap: spacing.sm },
  name: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  stats: { alignSelf: 'stretch', flexDirection: 'row', marginTop: spacing.md },
  stat: { flex: 1, alignItems: 'center', gap: 2 },
});
