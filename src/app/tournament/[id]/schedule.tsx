/*
 * Shows a tournament's courts and their matches for one day as a grid. The chosen day goes into
 * the getSchedule request, and the reply gives the grid's columns along with the list of days for
 * the chips. Picking a chip changes the choice, which leads to the next request.
 */
import { StyleSheet } from 'react-native';

import { CourtGrid } from '@/components/tournament/CourtGrid';
import { DayChip } from '@/components/tournament/DayChip';
import { TopBar } from '@/components/tournament/TopBar';
import { ChipRow, LoadFace, Screen, spacing } from '@/components/ui';
import { useScreenParams } from '@/lib/navigation/pane';
import { num } from '@/lib/read/fields';
import { getSchedule } from '@/lib/tournament/api';
import type { TournamentSchedule } from '@/lib/tournament/drawTypes';
import { weekdayShort } from '@/lib/tournament/labels';
import { useChoiceLoad } from '@/lib/tournament/useChoiceLoad';

export default function ScheduleScreen() {
  const id = num(useScreenParams().id);
  const { load, choice, choose, latest } = useChoiceLoad(({ date }) => getSchedule(id, date), {
    ids: [id],
    first: { date: '' },
    // The first request goes out with a blank date, and the day the reply names is then adopted,
    // so its chip is marked and the subtitle has a day to show. A day that was picked is kept over
    // the reply's.
    complete: ({ date }, reply: TournamentSchedule) => ({ date: date || reply.date }),
  });

  // The subtitle stays blank until the choice has a date, so no weekday is worked out from ''. The
  // double negation turns a length of 0 into false; a bare 0 would be rendered as a number.
  // Ordinals count from 1, so the first date in the reply is day 1.
  const header = (
    <TopBar title="赛程表" subtitle={choice.date && `${choice.date} 周${weekdayShort(choice.date)}`}>
      {!!latest?.dates.length && (
        <ChipRow inset={spacing.lg} style={styles.days}>
          {latest.dates.map((date, index) => (
            <DayChip
              key={date}
              day={date}
              ordinal={index + 1}
              selected={date === choice.date}
              onPress={() => choose({ date })}
            />
          ))}
        </ChipRow>
      )}
    </TopBar>
  );

  // No columns means no courts have been scheduled; the reply object itself exists even then, so
  // the test looks inside it.
  return (
    <Screen fullWidth header={header}>
      <LoadFace
        load={load}
        loadingText="加载赛程"
        isEmpty={({ columns }) => columns.length === 0}
        empty={{ icon: 'grid-outline', title: '暂未排场', text: '办赛方排出场次后这里会显示全场地赛程' }}
      >
        {({ columns }) => <CourtGrid columns={columns} />}
      </LoadFace>
    </Screen>
  );
}

const styles = StyleSheet.create({
  days: { marginBottom: spacing.md },
});
