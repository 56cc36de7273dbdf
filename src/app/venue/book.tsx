import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { BookingDayStrip } from '@/components/booking/BookingDayStrip';
import { CourtCheckout } from '@/components/booking/CourtCheckout';
import { CourtGrid } from '@/components/booking/CourtGrid';
import { DayLessons, DayPlays } from '@/components/booking/DayLists';
import {
  AppHeader,
  colors,
  Empty,
  IconButton,
  Loading,
  READABLE_WIDTH,
  Screen,
  spacing,
  TabRow,
} from '@/components/ui';
import { loadCourtDay, type CourtDay } from '@/lib/booking/courtDay';
import { initialDay, nextDays } from '@/lib/booking/days';
import { parseWishes, type FocusSpec } from '@/lib/booking/presets';
import { ALL_SERVICES, offeredTabs, openingTab } from '@/lib/booking/services';
import { useLoad } from '@/lib/load/useLoad';
import type { RouteParams } from '@/lib/navigation/matchPaneRoute';
import { useScreenParams } from '@/lib/navigation/pane';
import { num } from '@/lib/read/fields';
import { shareBooking } from '@/lib/share/shares';
import { getStadiumDetail } from '@/lib/venue/api';
import { offeredServices, type ServiceTab } from '@/lib/venue/rules';

export default function VenueBookScreen() {
  const params = useScreenParams();
  // Another address starts afresh: its day, its tab and its proposal.
  return <Booking key={JSON.stringify(params)} params={params} />;
}

function Booking({ params }: { params: Partial<RouteParams> }) {
  const venue = { id: num(params.id), name: params.name ?? '' };
  const [wishes] = useState(() => parseWishes(params));
  const [days] = useState(() => nextDays(7));
  const openingDay = initialDay(days, params.date, params.dateIndex);
  const [day, setDay] = useState(openingDay);
  const [chosenTab, setChosenTab] = useState<ServiceTab | null>(null);

  const detail = useLoad(() => getStadiumDetail(venue.id), [venue.id], { enabled: venue.id !== 0 });
  const offered = detail.data && offeredServices(detail.data);
  const services = detail.error ? ALL_SERVICES : offered;
  const tab = chosenTab ?? (offered ? openingTab(offered, params.tab) : 'space');
  const courts = useLoad(
    () => loadCourtDay(venue.id, day, day === openingDay ? wishes : null),
    [venue.id, day],
    {
      enabled: tab === 'space' && Boolean(services?.includes('space')),
    },
  );

  function share() {
    const coverUrl = detail.data?.coverImage || detail.data?.images[0];
    shareBooking({ stadiumId: venue.id, name: venue.name, tab, coverUrl });
  }

  const header = (
    <View style={styles.header}>
      <AppHeader
        back
        borderless
        title={venue.name || '预订'}
        right={venue.id !== 0 && <IconButton icon="share-outline" label="分享" onPress={share} />}
      />
      <View style={styles.choices}>
        {services && <TabRow options={offeredTabs(services)} value={tab} onChange={setChosenTab} />}
        <BookingDayStrip days={days} value={day} onChange={setDay} />
      </View>
    </View>
  );

  return (
    <Screen
      fullWidth
      header={header}
      footer={<CourtCheckout venue={venue} courtDay={courts.data} hidden={tab !== 'space'} />}
    >
      {tab === 'space' && (
        <Courts loading={detail.loading || courts.loading} courtDay={courts.data} focus={wishes.focus} />
      )}
      {tab === 'course' && <DayLessons venue={venue} day={day} />}
      {tab === 'play' && <DayPlays venue={venue} day={day} />}
    </Screen>
  );
}

interface CourtsProps {
  loading: boolean;
  courtDay: CourtDay | null;
  focus: FocusSpec | null;
}

function Courts({ loading, courtDay, focus }: CourtsProps) {
  if (loading) return <Loading />;
  if (!courtDay?.columns.length || !courtDay.times.length)
    return <Empty icon="grid-outline" title="该日暂无可预订场地" />;
  return <CourtGrid courtDay={courtDay} focus={focus} />;
}

const styles = StyleSheet.create({
  header: {
    borderBottomWidth: StyleSheet.hairlineWidth,
    borderBottomColor: colors.border,
    backgroundColor: colors.surface,
  },
  choices: { width: '100%', maxWidth: READABLE_WIDTH, alignSelf: 'center', gap: spacing.xs },
});
