/*
 * Starts the sign-up for a tournament: it shows a summary and the refund note, then the events to
 * choose from. The whole page is drawn from one getTournament load, which repeats when
 * tournamentsChanged is announced. Nothing is submitted here; picking an event opens the entry
 * form with the tournament in the path and the event in the query.
 */
import { router } from 'expo-router';
import { Pressable, StyleSheet, Text, View } from 'react-native';

import { EventSignupCard } from '@/components/tournament/EventSignupCard';
import { Row } from '@/components/tournament/Row';
import { RefundNote } from '@/components/tournament/RefundNote';
import { AppHeader, Button, Card, Empty, LoadFace, Screen, spacing, textStyles } from '@/components/ui';
import { dial } from '@/lib/device/dial';
import { useLoad } from '@/lib/load/useLoad';
import { useScreenParams } from '@/lib/navigation/pane';
import { num } from '@/lib/read/fields';
import { tournamentsChanged } from '@/lib/tournament/actions';
import { getTournament } from '@/lib/tournament/api';
import type { TournamentDetail } from '@/lib/tournament/types';

export default function TournamentSignupScreen() {
  const id = num(useScreenParams().id);
  // The listener keeps the event cards current after a change announced elsewhere in the app, for
  // instance when the member comes back to this page from another one.
  const load = useLoad(() => getTournament(id), [id], { reloadOn: tournamentsChanged });

  // The header stands outside LoadFace and is drawn before the data arrives, hence the optional
  // title. The entry link needs both ids: tournament 7 and event 12 lead to
  // /tournament/7/entry?event_id=12. A tournament can load well and still have no events, so that
  // case is handled inside the loaded content, beneath the summary and links, instead of replacing
  // the page.
  return (
    <Screen scroll header={<AppHeader back title="报名" subtitle={load.data?.title} />}>
      <LoadFace load={load} loadingText="加载中" errorTitle="赛事不可用">
        {(tournament) => (
          <>
            <Summary tournament={tournament} />
            <RefundNote note={tournament.refundNote} />
            <View style={styles.links}>
              <Button
                title="查看比赛规则"
                variant="soft"
                onPress={() => router.push(`/tournament/${id}`)}
                style={styles.link}
              />
              <Button
                title="查看我的报名"
                variant="soft"
                onPress={() => router.push('/tournament/my')}
                style={styles.link}
              />
            </View>
            <Text role="heading" style={styles.label}>
              选择报名项目
            </Text>
            {tournament.events.map((ev) => (
              <EventSignupCard
                key={ev.eventId}
                ev={ev}
                onPress={() => router.push(`/tournament/${id}/entry?event_id=${ev.eventId}`)}
              />
            ))}
            {tournament.events.length === 0 && <Empty icon="trophy-outline" title="暂无可报名项目" />}
          </>
        )}
      </LoadFace>
    </Screen>
  );
}

/**
 * Condenses the tournament into labelled rows. The phone row is wrapped in a link that dials the
 * number, and it is dropped when there is no number, so there is nothing to press that would dial
 * a blank.
 */
function Summary({ tournament }: { tournament: TournamentDetail }) {
  const { title, matchDates, startDate, address, contactPhone, registrationNote } = tournament;
  // Several match days are joined into one value, so the days A and B read A、B. An empty list
  // joins to '', which is falsy, and the start date is shown in its place.
  return (
    <Card padded style={styles.summary}>
      <Text style={textStyles.heading}>{title}</Text>
      <Row label="比赛时间" value={matchDates.join('、') || startDate} />
      <Row label="比赛地点" value={address} />
      {!!contactPhone && (
        <Pressable role="link" onPress={() => dial(contactPhone)}>
          <Row link label="联系方式" value={contactPhone} />
        </Pressable>
      )}
      <Row label="报名说明" value={registrationNote} />
    </Card>
  );
}

/**
 * Both links take flex 1 and so share the row equally, whatever the length of their titles.
 */
const styles = StyleSheet.create({
  summary: { gap: spacing.sm },
  links: { flexDirection: 'row', gap: spacing.md },
  link: { flex: 1 },
  label: { ...textStyles.title, marginTop: spacing.xs },
});
