/*
 * Shows the matches of one tournament for a chosen day, court and progress. The three filters sit
 * in a single choice object, which is turned into a getOrderOfPlay request; the reply brings the
 * matches as well as the days and courts that can be picked next. The header is built from the
 * latest reply and the current choice, while the list is drawn from the load state, so a tap on a
 * chip goes through choose and comes back as new matches.
 */
import { StyleSheet, View } from 'react-native';

import { DayChip } from '@/components/tournament/DayChip';
import { MatchCard } from '@/components/tournament/MatchCard';
import { TopBar } from '@/components/tournament/TopBar';
import { CardList, Chip, ChipRow, LoadFace, Screen, Segmented, spacing } from '@/components/ui';
import { useScreenParams } from '@/lib/navigation/pane';
import { num } from '@/lib/read/fields';
import { getOrderOfPlay } from '@/lib/tournament/api';
import type { TournamentOrderOfPlay } from '@/lib/tournament/drawTypes';
import { MATCH_PROGRESS_OPTIONS } from '@/lib/tournament/filters';
import { useChoiceLoad } from '@/lib/tournament/useChoiceLoad';

export default function OrderOfPlayScreen() {
  const id = num(useScreenParams().id);
  // The request is built from the choice passed in, not from a variable of this component, and the
  // id is listed under ids because the fetcher also depends on it.
  const { load, choice, choose, latest } = useChoiceLoad(
    ({ date, court, progress }) => getOrderOfPlay(id, date, court, progress),
    {
      ids: [id],
      first: { date: '', court: '', progress: '' },
      // A blank date or court means "not picked", and the reply's own value then takes its place
      // so that the matching chip lights up. Asked with court '' and answered with court 'A2', the
      // choice ends with court 'A2'; a court that was picked stays as picked. Progress is kept as
      // asked, since '' may stay there.
      complete: (asked, reply: TournamentOrderOfPlay) => ({
        ...asked,
        date: asked.date || reply.date,
        court: asked.court || reply.court,
      }),
    },
  );

  // Choosing a day also blanks the court, because a court of the old day may not exist on the new
  // one; the reply then names the court. Choosing a court or a progress changes that one field.
  // Until a first reply exists there are no chips and no subtitle, but the progress control is
  // already there.
  const header = (
    <TopBar
      title="动态秩序表"
      subtitle={latest?.date && `第${latest.dayIndex}天 ${latest.weekdayText} ${latest.date}`}
    >
      <View style={styles.choices}>
        {latest && (
          <>
            {latest.dates.length > 0 && (
              <ChipRow inset={spacing.lg}>
                {latest.dates.map((date, index) => (
                  <DayChip
                    key={date}
                    withWeekday
                    day={date}
                    ordinal={index + 1}
                    selected={date === choice.date}
                    onPress={() => choose({ date, court: '' })}
                  />
                ))}
              </ChipRow>
            )}
            {latest.courts.length > 0 && (
              <ChipRow inset={spacing.lg}>
                {latest.courts.map((court) => (
                  <Chip
                    key={court}
                    size="sm"
                    label={court}
                    selected={court === choice.court}
                    onPress={() => choose({ court })}
                  />
                ))}
              </ChipRow>
            )}
          </>
        )}
        <View style={styles.progress}>
          <Segmented
            options={MATCH_PROGRESS_OPTIONS}
            value={choice.progress}
            onChange={(progress) => choose({ progress })}
          />
        </View>
      </View>
    </TopBar>
  );

  // The reply is an object even when it holds no matches, so emptiness has to be read from its
  // matches array.
  return (
    <Screen scroll header={header}>
      <LoadFace
        load={load}
        loadingText="加载中"
        isEmpty={({ matches }) => matches.length === 0}
        empty={{ icon: 'list-outline', title: '该场地暂无场次', text: '换个日期或场地看看' }}
      >
        {({ matches }) => (
          <CardList>
            {matches.map((match) => (
              <MatchCard key={match.matchId} match={match} metaMode="order" />
            ))}
          </CardList>
        )}
      </LoadFace>
    </Screen>
  );
}

const styles = StyleSheet.create({
  choices: { gap: spacing.md, paddingBottom: spacing.md },
  progress: { paddingHorizontal: spacing.lg },
});
