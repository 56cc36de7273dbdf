/*
 * Shows a month with its number of tournaments per day, and below it the tournaments of the
 * selected day. Month and day form one choice, and a single getCalendar reply answers both halves:
 * days for the grid, items for the list. Turning the month or picking a day updates the choice,
 * which brings the next reply.
 */
import { router } from 'expo-router';
import { StyleSheet, Text, View } from 'react-native';

import { CountCalendar } from '@/components/tournament/CountCalendar';
import { StatusBadge } from '@/components/tournament/StatusBadge';
import { AppHeader, Card, colors, Icon, LoadFace, Screen, spacing, textStyles } from '@/components/ui';
import { monthOf, type Month } from '@/lib/format/calendar';
import { pad2 } from '@/lib/format/time';
import { useOpenedAt } from '@/lib/load/useNow';
import { getCalendar } from '@/lib/tournament/api';
import type { TournamentCalendar, TournamentCalendarItem } from '@/lib/tournament/types';
import { useChoiceLoad } from '@/lib/tournament/useChoiceLoad';

export default function TournamentCalendarScreen() {
  // Takes the month from the time the hook reports instead of reading the clock in each render, so
  // the starting month doesn't shift at an unrelated redraw.
  const thisMonth = monthOf(new Date(useOpenedAt()));
  // The month object is built anew on each render, so it is turned into text to serve as a key.
  // Equal months give equal text and keep the calendar as it is; a different month gives a new
  // key, and the calendar starts over in that month with no day picked.
  return <Calendar key={JSON.stringify(thisMonth)} thisMonth={thisMonth} />;
}

function Calendar({ thisMonth }: { thisMonth: Month }) {
  // The month is padded to two digits for the request: year 2030 and month 4 ask for '2030-04'.
  // The day travels separately and may be blank.
  const { load, choice, choose, latest } = useChoiceLoad(
    ({ year, month, day }) => getCalendar(`${year}-${pad2(month)}`, day),
    {
      first: { ...thisMonth, day: '' },
      // With no day asked for, the day the reply names becomes the selected one, so the grid and
      // the heading agree with the items listed.
      complete: (asked, reply: TournamentCalendar) => ({ ...asked, day: asked.day || reply.date }),
    },
  );

  // Changing the month blanks the day, since a day of the old month would not belong to the new
  // one, and the reply fills it in again. Picking a day leaves year and month alone. Before a
  // first reply the grid gets an empty list of days, and the heading uses a general word in place
  // of the date.
  return (
    <Screen scroll header={<AppHeader back title="赛事日历" />} contentStyle={styles.page}>
      <CountCalendar
        month={choice}
        days={latest?.days ?? []}
        selected={choice.day}
        onMonthChange={(month) => choose({ ...month, day: '' })}
        onPick={(day) => choose({ day })}
      />
      <Text role="heading" style={styles.title}>{`${choice.day || '当日'} 赛事`}</Text>
      <LoadFace
        load={load}
        loadingText="加载中"
        isEmpty={({ items }) => items.length === 0}
        empty={{ icon: 'calendar-outline', title: '这一天暂无赛事', text: '点日历上有数字的日期看看' }}
      >
        {({ items }) => items.map((item) => <DayRow key={item.tournamentId} item={item} />)}
      </LoadFace>
    </Screen>
  );
}

/**
 * Draws one tournament as a card that opens its page. The city line is left out when blank, and
 * the texts take the free width so that the badge and arrow stay at the right edge.
 */
function DayRow({ item: { tournamentId, title, cityName, status } }: { item: TournamentCalendarItem }) {
  return (
    <Card padded onPress={() => router.push(`/tournament/${tournamentId}`)} style={styles.row}>
      <View style={styles.texts}>
        <Text numberOfLines={2} style={textStyles.subtitle}>
          {title}
        </Text>
        {!!cityName && <Text style={textStyles.captionFaint}>{cityName}</Text>}
      </View>
      <View>
        <StatusBadge status={status} size="sm" />
      </View>
      <Icon name="chevron-forward" size={16} color={colors.inkTertiary} />
    </Card>
  );
}

const styles = StyleSheet.create({
  // The days are squares: any wider, and the month alone would fill the window.
  page: { maxWidth: 480 },
  title: { ...textStyles.title, marginTop: spacing.xs },
  row: { flexDirection: 'row', alignItems: 'center', gap: spacing.sm },
  texts: { flex: 1, gap: spacing.xs },
});
